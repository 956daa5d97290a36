// Configurations of devices: what is written is read again, and nothing else is taken.
#include "support/TestMain.h"

#include "site/Site.h"

#include <ArvexSDK/ArvexSDK.h>

#include <array>

// Each test talks through the SDK to one device with cameras on channels 1 and 2. Channel 3 stays
// free, because the refusals need one that does not exist.
class ConfigurationTest : public QObject
{
    Q_OBJECT

private:
    host::Site& site = host::Site::Instance();
    int login = -1;

    // The channel number also goes into the camera's id, so a second camera does not clash with
    // the first.
    void AddCamera(int channel)
    {
        host::Camera camera;
        camera.strGuid = "cam-" + std::to_string(channel);
        camera.strDeviceGuid = "dev";
        camera.iChannel = channel;
        camera.bPtz = true;
        site.AddCamera(camera);
    }

private slots:
    // The site outlives each test, so it is emptied first. The login is known once the device has
    // been added and is read back from the site.
    void init()
    {
        site.Reset();
        host::Device device;
        device.strGuid = "dev";
        site.AddDevice(device);
        site.GetDevice("dev", device);
        login = device.iLogin;
        AddCamera(1);
        AddCamera(2);
    }
    void cleanupTestCase() { site.Reset(); }

    void eachChannelKeepsItsOwn()
    {
        ARVEX_DVR_TRACK track;
        track.byEnable = 1;
        // A reserved byte is set too, to show that the structure is stored as a whole and not just
        // the fields somebody knows.
        track.byReserved[62] = 7;
        QVERIFY(ARVEX_DVR_SetDVRConfig(login, ARVEX_DVR_SET_TRACK, 1, &track, sizeof(track)));
        unsigned returned = 0;
        // Cleared so that the values checked next must come from the device and not from what was
        // sent.
        track = {};
        QVERIFY(ARVEX_DVR_GetDVRConfig(login, ARVEX_DVR_GET_TRACK, 1, &track, sizeof(track), returned));
        QVERIFY(returned == sizeof(track) && track.byEnable == 1 && track.byReserved[62] == 7);
        // Not cleared this time: the call has to overwrite the 1 and the 7 left from channel 1
        // with the untouched values of channel 2, and fill in the size as well.
        QVERIFY(ARVEX_DVR_GetDVRConfig(login, ARVEX_DVR_GET_TRACK, 2, &track, sizeof(track), returned));
        QVERIFY(track.dwSize == sizeof(track) && track.byEnable == 0 && track.byReserved[62] == 0);
    }

    // Each row spoils one part of a valid request, which has the reading command, channel 1 or 2
    // and 68 bytes. The casts matter, since QFETCH needs exactly the type the column was declared
    // with.
    void refusesWhatItDoesNotKnow_data()
    {
        QTest::addColumn<unsigned>("command");
        QTest::addColumn<int>("channel");
        QTest::addColumn<unsigned>("size");
        QTest::newRow("command") << 1u << 1 << 68u;
        QTest::newRow("command that writes") << unsigned(ARVEX_DVR_SET_TRACK) << 1 << 68u;
        QTest::newRow("channel") << unsigned(ARVEX_DVR_GET_TRACK) << 3 << 68u;
        // One byte too few is refused as a whole, not answered in part.
        QTest::newRow("size") << unsigned(ARVEX_DVR_GET_TRACK) << 1 << 67u;
    }

    void refusesWhatItDoesNotKnow()
    {
        QFETCH(unsigned, command);
        QFETCH(int, channel);
        QFETCH(unsigned, size);
        // Larger than any size in the rows, so an answer given by mistake would still stay inside
        // the buffer.
        std::array<char, 80> buffer{};
        // Starts at 1 to show that a refusal sets the count to 0.
        unsigned returned = 1;
        QVERIFY(!ARVEX_DVR_GetDVRConfig(login, command, channel, buffer.data(), size, returned));
        QCOMPARE(returned, 0u);
        QCOMPARE(ARVEX_DVR_GetLastError(), 23u);
        // Writing is tried with the next command number and the same channel and size, and must be
        // refused as well.
        QVERIFY(!ARVEX_DVR_SetDVRConfig(login, command + 1, channel, buffer.data(), size));
    }
};

PLAIN_TEST_MAIN(ConfigurationTest)
#include "ConfigurationTest.moc"
