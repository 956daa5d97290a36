// Requests to devices: the watch for number plates, and questions about devices and channels.
#include "support/TestMain.h"

#include "JSONStruct/Device/DeviceRecords.h"
#include "JSONStruct/Device/ResourceMessages.h"
#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"
#include "linkwell/VehicleTasks.h"
#include "site/Site.h"

#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>
#include <linkwell/linkwell.h>

using Fundra::Error::ErrorCode;

// The site is set up with two devices that differ in category and in whether they take tasks for
// number plates. Requests go through linkwell, and the site is then asked what the device has made
// of them.
class DeviceRequestsTest : public QObject
{
    Q_OBJECT

private:
    host::Site& site = host::Site::Instance();

    // Each device gets one camera, and with it one channel. The camera's id is made from the
    // device's, so tests can find it by name.
    void AddDevice(const char* guid, int category, bool vehicleTasks)
    {
        host::Device device;
        device.strGuid = guid;
        device.data.iDeviceCategory = category;
        device.bVehicleTasks = vehicleTasks;
        site.AddDevice(device);
        host::Camera camera;
        camera.strGuid = std::string("camera of ") + guid;
        camera.strAreaId = "area";
        camera.strDeviceGuid = guid;
        site.AddCamera(camera);
    }

    // Tells just whether the request was taken. The reply is dropped, and the reason for a refusal
    // is in GetLastError. The line has to bring its own line end, because a request without one is
    // refused.
    static bool Request(const char* device, const std::string& line, const std::string& body = {})
    {
        protocol::KapletPassThroughReq request(nullptr);
        protocol::KapletPassThroughRspData reply(nullptr);
        request.requestUrl = line;
        request.inBuffer = body;
        return linkwell::CDataStatisticsComm::kapletRequest(device, reply, request);
    }

private slots:
    // The area goes in first, as the cameras name it. dev-1 takes vehicle tasks, and dev-2, of
    // category 102, does not.
    void init()
    {
        site.Reset();
        site.AddArea({"area", "Area"});
        AddDevice("dev-1", 0, true);
        AddDevice("dev-2", 102, false);
    }
    void cleanupTestCase() { site.Reset(); }

    void onlyRunningDevicesWatchAndOnlyForListedPlates()
    {
        // The path names channel 1 and task 1. The command is added to it below, so starting and
        // stopping mean the same task.
        const std::string task = "PUT /Kaplet/Traffic/channels/1/vehicleMonitor/1/";
        Traitbook::VehicleMonitorTaskCtrl plates("");
        // The second plate has a letter outside ASCII, a space and quotes, which must come through
        // the JSON body unchanged.
        plates.vecPlates = {"AB123", "沪A \"7\""};

        // Nothing is watched before the task starts, so the answers after it are due to the
        // request.
        QVERIFY(!linkwell::IsPlateWatched("dev-1", "AB123"));
        QVERIFY(Request("dev-1", task + "startTask?format=json\r\n", plates.Make()));
        QVERIFY(linkwell::IsPlateWatched("dev-1", "AB123"));
        QVERIFY(linkwell::IsPlateWatched("dev-1", "沪A \"7\""));
        QVERIFY(!linkwell::IsPlateWatched("dev-1", "CD45"));

        // The same request, but this device has no vehicle tasks. It must refuse and must not keep
        // the plates either.
        QVERIFY(!Request("dev-2", task + "startTask?format=json\r\n", plates.Make()));
        QCOMPARE(Fundra::Error::GetLastError(), (ErrorCode{50, 23}));
        QVERIFY(!linkwell::IsPlateWatched("dev-2", "AB123"));

        // Stopping needs no body: the task in the path is enough, and its plates are forgotten.
        QVERIFY(Request("dev-1", task + "stopTask?format=json\r\n"));
        QVERIFY(!linkwell::IsPlateWatched("dev-1", "AB123"));
    }

    // Each row has one fault that is enough for a refusal. The first lacks just the line end,
    // while the others end properly and fail on the channel, the task, the command or the path.
    void aDeviceRefusesWhatItDoesNotUnderstand_data()
    {
        QTest::addColumn<QString>("line");
        QTest::newRow("no line end")
            << "PUT /Kaplet/Traffic/channels/1/vehicleMonitor/1/startTask?format=json";
        QTest::newRow("no such channel")
            << "PUT /Kaplet/Traffic/channels/9/vehicleMonitor/1/startTask?format=json\r\n";
        // The task number stands in the path and in the body, and the two have to agree.
        QTest::newRow("another task than the body's")
            << "PUT /Kaplet/Traffic/channels/1/vehicleMonitor/2/startTask?format=json\r\n";
        QTest::newRow("no such command")
            << "PUT /Kaplet/Traffic/channels/1/vehicleMonitor/1/run?format=json\r\n";
        QTest::newRow("another address") << "GET /index.html\r\n";
    }

    void aDeviceRefusesWhatItDoesNotUnderstand()
    {
        QFETCH(QString, line);
        // The body is the same for all rows, so the outcome depends on the line alone.
        QVERIFY(!Request("dev-1", line.toStdString(), Traitbook::VehicleMonitorTaskCtrl().Make()));
        QCOMPARE(Fundra::Error::GetLastError(), (ErrorCode{50, 23}));
    }

    void devicesAreListedByCategory()
    {
        protocol::DeviceQueryCondition condition(nullptr);
        // A device passes if its category is any one in the list. No device has 19, which must not
        // hide the one with 102, and dev-1 with category 0 is left out.
        condition.deviceCategoryFilterList = {102, 19};
        protocol::DeviceResponseListData reply(nullptr);
        QVERIFY(linkwell::CGetAllDeviceInfo::request(reply, condition));
        // A failed comparison leaves the test here, so the next line does not reach into an empty
        // list.
        QCOMPARE(reply.deviceResponseList.size(), std::size_t(1));
        QCOMPARE(reply.deviceResponseList[0].guid, std::string("dev-2"));
    }

    void aChannelThatIsGoneHasItsOwnError()
    {
        const auto camera = site.FindCamera("camera of dev-1");
        // Both ids are copied now, because they are still needed after the camera has been
        // removed.
        const std::string device = camera->GetDeviceGuid(), channel = camera->GetAlarmChannelGuid();
        protocol::ChannelInfoData reply(nullptr);
        QVERIFY(linkwell::CGetChannelInfoComm::request(reply, device, channel));
        QCOMPARE(reply.channelInfo.no, 1);
        site.RemoveCamera("camera of dev-1");
        QVERIFY(!linkwell::CGetChannelInfoComm::request(reply, device, channel));
        // The error comes from module 17 and not from module 50 as when a device refuses, so a
        // caller can tell a channel that is gone from a request that was not understood.
        QCOMPARE(Fundra::Error::GetLastError(), (ErrorCode{17, 4514}));
    }
};

PLAIN_TEST_MAIN(DeviceRequestsTest)
#include "DeviceRequestsTest.moc"
