// What the client knows of its devices, and what devices refuse.
#include "support/TestMain.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/PtzUnit.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>
#include <hubcore/hubcore.h>

using Fundra::Error::ErrorCode;

// Each test asks the client libraries about a site with one device and one camera, which init
// builds anew. The site is a single object shared by the whole process, so a refusal or a changed
// state set by one test would otherwise reach the next.
class CapabilitiesTest : public QObject
{
    Q_OBJECT

private:
    host::Site& site = host::Site::Instance();
    int login = -1;

private slots:
    // Runs before each test, and one test calls it itself to add the device again. The area and
    // the device go in before the camera, which names both by id.
    void init()
    {
        site.Reset();
        site.AddArea({"area-1", "Yard"});
        host::Device device;
        device.strGuid = "dev-1";
        // The serial number and the firmware version, together with the channel, are what the
        // abilities are looked up by.
        device.data.strSerialNumber = "SN1";
        device.data.strFirmwareVersion = "V5";
        device.strVideoKey = "secret";
        site.AddDevice(device);
        host::Camera camera;
        camera.strGuid = "cam-1";
        camera.strAreaId = "area-1";
        camera.strDeviceGuid = "dev-1";
        camera.bPtz = true;
        site.AddCamera(camera);
        // Adding the device gives it a login, so the record is read back to learn it.
        site.GetDevice("dev-1", device);
        login = device.iLogin;
    }
    // Runs once after the last test and leaves the shared site empty before the process ends.
    void cleanupTestCase() { site.Reset(); }

    void addingADeviceFillsTheCache()
    {
        using namespace Traitbook;
        Track track;
        Preset preset;
        Patrol patrol;
        Pattern pattern;
        OptElement<std::string> status;
        // No login is passed here: the answers come from what was stored when init added the
        // device.
        QVERIFY(EventAbility::GetTrackAbility(track, "SN1", "V5", 1));
        QVERIFY(PTZAbility::GetPresetAbility(preset, "SN1", "V5", 1));
        QVERIFY(PTZAbility::GetPatrolAbility(patrol, "SN1", "V5", 1));
        QVERIFY(PTZAbility::GetPatternAbility(pattern, "SN1", "V5", 1));
        QVERIFY(PTZAbility::GetRemoveWiperStatusAbility(status, "SN1", "V5", 1));
        QVERIFY(preset.bPresent && preset.iMaxPresetNum.value_or(0) > 0 && pattern.bSupport);
        // Another firmware version is a miss even for the same serial number, so an updated device
        // does not get old answers. Channel 2 is a miss because no camera was added there.
        QVERIFY(!PTZAbility::GetPresetAbility(preset, "SN1", "V6", 1));
        QVERIFY(!PTZAbility::GetPresetAbility(preset, "SN1", "V5", 2));
    }

    void savedAbilitiesHoldUntilTheDeviceIsAddedAnew()
    {
        Traitbook::Preset preset;
        preset.iMaxPresetNum = 7;
        // Saving replaces the stored presets of this channel. The track ability under the same
        // serial number, version and channel must stay, as checked below.
        Traitbook::PTZAbility::SavePresetAbility("SN1", "V5", 1, preset);
        Traitbook::Preset known;
        QVERIFY(Traitbook::PTZAbility::GetPresetAbility(known, "SN1", "V5", 1));
        QCOMPARE(known.iMaxPresetNum.value_or(0), 7);
        Traitbook::Track track;
        QVERIFY(Traitbook::EventAbility::GetTrackAbility(track, "SN1", "V5", 1));
        QVERIFY(track.bTrackEnable);
        // Adding the device again fills the store afresh, which has to overwrite the 7.
        init();
        QVERIFY(Traitbook::PTZAbility::GetPresetAbility(known, "SN1", "V5", 1));
        QVERIFY(known.iMaxPresetNum.value_or(0) != 7);
    }

    // The third column is the expected model code: an error of the SDK leaves it at -1, while one
    // of module 72 is repeated there.
    void aRefusalSetsBothLastErrors_data()
    {
        QTest::addColumn<int>("module");
        QTest::addColumn<int>("code");
        QTest::addColumn<int>("modelCode");
        QTest::newRow("SDK") << 50 << 23 << -1;
        QTest::newRow("device model") << 72 << 0x100103 << 0x100103;
    }

    void aRefusalSetsBothLastErrors()
    {
        QFETCH(int, module);
        QFETCH(int, code);
        QFETCH(int, modelCode);
        // The refusal is used up by one request, so the second call below succeeds without
        // anything being undone.
        site.Refuse("GetPTZAbility", "cam-1", module, code);
        Traitbook::PTZAbility ability;
        unsigned error = 0;
        QVERIFY(!Traitbook::PTZAbility::GetPTZAbility(ability, error, login, 1));
        QCOMPARE(error, unsigned(code));
        // The extra parentheses keep the comma inside the braces from splitting the macro's
        // arguments.
        QCOMPARE(Fundra::Error::GetLastError(), (ErrorCode{module, code}));
        // Both start at 0, so the -1 expected in the first row shows that the call has written the
        // value.
        int model = 0, deviceError = 0;
        ARVEX_DVR_GetLastErrorModelCode(model, deviceError);
        QCOMPARE(model, modelCode);

        // Success does not clear the SDK's last error, so a caller may read it just after a call
        // that failed.
        QVERIFY(Traitbook::PTZAbility::GetPTZAbility(ability, error, login, 1));
        QVERIFY(ability.bPTZ);
        QCOMPARE(ARVEX_DVR_GetLastError(), unsigned(code)); // success leaves it
    }

    void aDeviceThatIsOfflineAnswersNothing()
    {
        // The login from init is still used. The request must fail all the same, with code 7
        // instead of the 23 of a refusal.
        site.SetDeviceOnline("dev-1", false);
        Traitbook::DeviceCap capability;
        QVERIFY(!Traitbook::DeviceCap::GetDeviceCapability(capability, login));
        QCOMPARE(Fundra::Error::GetLastError(), (ErrorCode{50, 7}));
    }

    void aDeviceChecksTheKeyOfItsVideo()
    {
        using Traitbook::ConfigCapXML;
        Traitbook::NetworkCap network;
        unsigned error = 0;
        // Whether the device can check a key at all is asked first. The check itself is the Set
        // call further down.
        QVERIFY(ConfigCapXML::GetCheckInfoCfg(network, error, login));
        QVERIFY(network.bCheckInfo);

        Traitbook::CheckInfoCfg config;
        Traitbook::ResponseStatus status;
        config.strSalt = Fundra::GuidUtil::CreateGuid();
        // The digest covers the first 32 of the salt's 36 characters, followed by the video key
        // that init gave the device. Both sides must cut the salt alike, or the right key would be
        // refused.
        config.strDigest = host::DigestKey(config.strSalt.substr(0, 32) + "secret");
        QVERIFY(ConfigCapXML::SetCheckInfoCfg(config, status, error, login));
        // A new salt with the old digest no longer matches, which shows that the device works the
        // digest out again for each salt.
        config.strSalt = Fundra::GuidUtil::CreateGuid();
        QVERIFY(!ConfigCapXML::SetCheckInfoCfg(config, status, error, login));
        QCOMPARE(ARVEX_DVR_GetLastError(), 1111u);
    }

    void theGroupManagerFindsCamerasOfTheirArea()
    {
        // The manager is asked right after it is made, with no call to load anything. A camera is
        // found by its area and id together, or by its id alone, but not under a wrong area.
        const hubcore::CGroupManagerDeletage groups;
        QVERIFY(groups.GetElement("area-1", "cam-1"));
        QVERIFY(!groups.GetElement("area-2", "cam-1"));
        QVERIFY(groups.GetElementByGuid("cam-1"));
        QVERIFY(!groups.GetElementByGuid("cam-2"));
        QCOMPARE(groups.GetGroupName("area-1"), std::string("Yard"));
    }
};

PLAIN_TEST_MAIN(CapabilitiesTest)
#include "CapabilitiesTest.moc"
