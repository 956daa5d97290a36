/*
 * Checks that the device model mirrors the devices of the simulated site and ticks those it is
 * asked to. The site is emptied first, so that the row counts come from the devices added here
 * alone. Ticks are set by device id and read back as indexes, whose data roles give id and name.
 */
#include "support/TestMain.h"

#include "site/Site.h"

#include <agorant/agorant.h>

class DeviceModelTest : public QObject
{
    Q_OBJECT

private slots:
    void ticksExactlyTheKnownDevices()
    {
        host::Site::Instance().Reset();
        for (const char* szId : {"a", "b", "c"})
            AddDevice(szId);
        agorant::CDeviceModel model({true, {Viewdex::VideoDeviceNodeType::VideoDevice}, true}, nullptr);
        QCOMPARE(model.rowCount(), 3);
        QVERIFY(model.getCheckedDevices().isEmpty());

        // An unknown id is passed over and a repeated one ticks once. The answer follows the rows,
        // not the request: c, a comes back as a, c.
        model.setCheckedDevices({"c", "unknown", "a", "a"});
        QCOMPARE(Checked(model), (QStringList{"a", "c"}));
        QCOMPARE(model.getCheckedDevices()[1].data(707).toString(), QString("Device c"));

        AddDevice("d");
        QCOMPARE(model.rowCount(), 4);
        // The new list replaces the old ticks, so a and c are cleared.
        model.setCheckedDevices({"d"});
        QCOMPARE(Checked(model), QStringList{"d"});
    }

private:
    static void AddDevice(const std::string& strId)
    {
        host::Device device;
        device.strGuid = strId;
        device.data.strDeviceName = "Device " + strId;
        host::Site::Instance().AddDevice(device);
    }

    static QStringList Checked(const agorant::CDeviceModel& model)
    {
        QStringList lstIds;
        for (const QModelIndex& index : model.getCheckedDevices())
            lstIds << index.data(706).toString();
        return lstIds;
    }
};

TEST_MAIN(DeviceModelTest)
#include "DeviceModelTest.moc"
