// The device messages that depart from the standard.

#include "JSONStruct/Device/AlarmPanelMessages.h"
#include "JSONStruct/Device/AnalysisMessages.h"
#include "JSONStruct/Device/Capabilities.h"
#include "JSONStruct/Device/DeviceRecords.h"
#include "JSONStruct/Device/ResourceMessages.h"
#include "JSONStruct/Device/ServerMessages.h"
#include "JSONStruct/Device/StreamMessages.h"
#include "Json.h"
#include "support/TestMain.h"

#include <Fundra/CodePage.h>

using namespace protocol;
using testsupport::Json;
using testsupport::Text;

using Rewrite = QByteArray (*)(const QByteArray& text);
using Check = bool (*)(const QByteArray& text, std::string& error);
// Both kinds of function pointer travel through table columns, which hold values of registered
// types; QFETCH takes them out again by the same type.
Q_DECLARE_METATYPE(Rewrite)
Q_DECLARE_METATYPE(Check)

class DeviceMessagesTest : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test runs a slot ending in _data before the slot of the same name, which then runs once
    // for each row.
    void Rewrites_data();
    void Rewrites();
    void Validates_data();
    void Validates();
    void VersionsAreLocalForOneEncoding();
    void ZonesTellTheirAlarmAsText();
};

namespace {

// Reads the same tree twice into one message. Lists that append show their entries doubled, and
// those that replace or are held by key show them once.
template <class Message>
QByteArray ReadTwice(const QByteArray& text)
{
    const Json json(text);
    Message message(json);
    message.FromJson(json);
    return Text(message);
}

// Binds the message type, so that messages of different types fit the one signature Check.
template <class Message>
bool Valid(const QByteArray& text, std::string& error)
{
    return Message(Json(text)).Validate(error);
}

} // namespace

void DeviceMessagesTest::Rewrites_data()
{
    QTest::addColumn<Rewrite>("rewrite");
    QTest::addColumn<QByteArray>("read");
    QTest::addColumn<QByteArray>("written"); // a part of the whole
    const auto row = [](const char* name, Rewrite rewrite, const char* read, const char* written) {
        QTest::newRow(name) << rewrite << QByteArray(read) << QByteArray(written);
    };

    // The number is turned into text, sign included; a value that is already text, as in the next
    // row, is kept.
    row("detector type from a number", ReadTwice<Zone>, R"({"detectorType":-3})", R"("detectorType":"-3")");
    row("detector type from a text", ReadTwice<Zone>, R"({"detectorType":"4"})", R"("detectorType":"4")");
    // The expected part spans two neighbouring keys, so a remark written between them would break
    // the match.
    row("silent fields", ReadTwice<DeviceResponse>, R"({"serialNo":"s","remark":"r","loginMode":1})",
        R"("serialNo":"s","loginMode":1)");

    // Two spellings are accepted, but one is written. The next row feeds the written spelling
    // back, and the precise model is tested in the same two ways.
    row("video inputs", ReadTwice<SoftHardwareCapabilities>, R"({"iVideoInNum":4})", R"("videoInNum":4)");
    row("video inputs as written", ReadTwice<SoftHardwareCapabilities>, R"({"videoInNum":4})",
        R"("videoInNum":4)");
    row("precise model", ReadTwice<TivraCoordinationModelParam>, R"({"SuperPrecisionMPID":"x"})",
        R"("strSuperPrecisionMPID":"x")");
    row("precise model as written", ReadTwice<TivraCoordinationModelParam>,
        R"({"strSuperPrecisionMPID":"x"})", R"("strSuperPrecisionMPID":"x")");

    // Channels 2, 1, 2 come out as 1, 2: sorted and one per number. The last entry for 2 replaces
    // the first one whole, so its missing channelSupportSilence ends as false, not as the earlier
    // true.
    row("channels by number", ReadTwice<DetectorCapability>,
        R"({"channelDetectorCapList":[{"channelNo":2,"channelSupportSilence":true},{"channelNo":1},
            {"channelNo":2}]})",
        R"([{"channelSupportSilence":false,"channelNo":1},{"channelSupportSilence":false,"channelNo":2}])");
    // Labels are sorted by the bytes of their key, so "B" (66) comes before "a" (97). Of the two
    // entries for "a" the later one wins with "2".
    row("labels by key", ReadTwice<TivraDescription>,
        R"({"mapLabel":[{"strKey":"a","strValue":"1"},{"strKey":"B"},{"strKey":"a","strValue":"2"}],
            "mapLabelChild":[{"strKey":"c","mapValueChild":[{"strKey":"d","strValue":"3"}]}]})",
        R"("mapLabel":[{"strKey":"B","strValue":""},{"strKey":"a","strValue":"2"}],)"
        R"("mapLabelChild":[{"strKey":"c","mapValueChild":[{"strKey":"d","strValue":"3"}]}])");

    // The part begins at the opening brace with name, so the empty guid has been left out, while
    // the empty name and ID are written. The single channel appears twice after two reads.
    row("channels of a task grow, empty texts are left out", ReadTwice<TaskInfo>,
        R"({"guid":"","TaskChannelInfoList":[{"streamID":"s"}]})",
        R"({"name":"","ID":"","channelNo":0,"relateChannelNo":0,"TaskChannelInfoList":[)"
        R"({"channelNo":0,"recordID":0,"taskChannelType":0,"streamID":"s","ruleInfoList":[]},)"
        R"({"channelNo":0,"recordID":0,"taskChannelType":0,"streamID":"s","ruleInfoList":[]}],"taskType":-1})");
    // The part covers the seam between two entries, which exists only if the second read appended
    // to the list.
    row("coordination models grow", ReadTwice<DeviceTivraModelData>,
        R"({"TivraCoordinationModelParamList":[{"MPID":"m"}]})", R"("ApplicationMode":-1},{"MPID":"m")");
    row("PTZ channels grow", ReadTwice<VideoCapabilities>, R"({"IsSkyglassPTZChannel":["1"]})",
        R"("IsSkyglassPTZChannel":["1","1"])");

    row("keys with blanks", ReadTwice<CorvoRecFindResult>, R"({" RecFileInfoList":[{" FileName ":"f"}]})",
        R"({" RecFileInfoList":[{" FileName ":"f")");
    // From "3000 ms" the leading number is taken, and a plain number is accepted beside it. The
    // closing brace shows that no key follows.
    row("limits from text and number", ReadTwice<CMSearchProfile>,
        R"({"maxSearchTimeout":"3000 ms","maxConcurrentSearches":2})",
        R"("maxSearchTimeout":3000,"maxConcurrentSearches":2})");
    // The message has no object around its list: the top of the tree is the array itself. Without
    // hosts it stays an empty array, as the next row shows.
    row("hosts are a bare array", ReadTwice<CorvoEventHosts>, R"([{"id":1},{"id":2}])", R"([{"id":1,)");
    row("no hosts", ReadTwice<CorvoEventHosts>, "[]", "[]");
}

void DeviceMessagesTest::Rewrites()
{
    QFETCH(Rewrite, rewrite);
    QFETCH(QByteArray, read);
    QFETCH(QByteArray, written);
    const QByteArray text = rewrite(read);
    // Looks for a part of the text, since most messages write many more keys than a row is about;
    // on failure the whole text is printed.
    QVERIFY2(text.contains(written), text);
}

void DeviceMessagesTest::Validates_data()
{
    QTest::addColumn<Check>("check");
    QTest::addColumn<QByteArray>("text");
    QTest::addColumn<QByteArray>("error"); // empty for a valid message
    const auto row = [](const char* name, Check check, const char* text, const char* error) {
        QTest::newRow(name) << check << QByteArray(text) << QByteArray(error);
    };

    // The key is found in capitals too. The list needs an entry, but the entry itself may be an
    // empty text.
    row("door", Valid<DoorControl>, R"({"CMD":"ALWAYSOPEN","guidList":[""]})", "");
    row("door without command", Valid<DoorControl>, R"({"guidList":["a"]})", "cmd field not exist!");
    // The command is checked before the list: this row has no guidList either, and the error is
    // still about cmd.
    row("door with empty command", Valid<DoorControl>, R"({"cmd":""})", "cmd can't be empty!");
    // Commands are compared with their capitals: "open" is unknown, while "OPEN" in the next row
    // gets as far as the list.
    row("door in small letters", Valid<DoorControl>, R"({"cmd":"open"})", "Unknown cmd value.");
    row("no door", Valid<DoorControl>, R"({"cmd":"OPEN"})", "guidList field not exist!");
    // The key is present, so the error is not that it is missing; a text where a list belongs
    // reads as an empty list.
    row("door not in a list", Valid<DoorControl>, R"({"cmd":"OPEN","guidList":"a"})",
        "guidList can't be empty!");
    row("state of no door", Valid<DoorStatusReq>, "{}", "guidList field not exist!");
    row("partition", Valid<PartitionControl>, R"({"cmd":"bypassRecover","guidList":["a"]})", "");
    row("zone takes any command", Valid<ZoneControl>, "{}", "");
    row("relay", Valid<RelayControl>, R"({"cmd":"close","noList":[1]})", "");
    row("relay without number", Valid<RelayControl>, R"({"cmd":"close"})", "noList field not exist!");
    // False is a valid state: what counts is that the key was found, not its value.
    row("alarm output", Valid<AlarmOutputControl>, R"({"enable":false})", "");
    row("alarm output without state", Valid<AlarmOutputControl>, R"({"alarmOutPort":3})",
        "enable field not exist!");

    row("channel without fisheye", Valid<ChannelExtra>, "{}", "");
    row("unknown fisheye", Valid<ChannelExtra>, R"({"fishEyeType":4})", "Unknown fishEyeType value.");
    // 3 passes as a fisheye type, so the check goes on to the nested skyglassInfo and refuses its
    // type there.
    row("unknown linkage", Valid<ChannelExtra>, R"({"fishEyeType":3,"skyglassInfo":{"type":2}})",
        "Unknown type value.");

    // A modification needs at least one field, whichever it is; the next row, with none, is
    // refused.
    row("door place", Valid<DoorModification>, R"({"location":"north"})", "");
    row("no change of a door", Valid<DoorModification>, "{}", "no field exist!");
    row("long door name", Valid<DoorModification>, R"({"name":"123456789012345678901234567890123"})",
        "name not match format!");
    row("nameless card reader", Valid<CardReaderModification>, R"({"name":""})", "name can't be empty!");
    row("stream server port", Valid<SmsModificationReq>, R"({"port":80})", "");
    // An absent ip passes in the row before, but one that is given must not be empty.
    row("stream server without address", Valid<SmsModificationReq>, R"({"alias":"s","ip":""})",
        "ip can't be empty!");
    // Here a missing list is reported as empty, unlike for DoorStatusReq, which reports the field
    // as missing.
    row("no stream server", Valid<SmsGuidList>, "{}", "guidList can't be empty!");
}

void DeviceMessagesTest::Validates()
{
    QFETCH(Check, check);
    QFETCH(QByteArray, text);
    QFETCH(QByteArray, error);
    std::string reason;
    // One column serves both checks: an empty error means that the message must be valid.
    QCOMPARE(check(text, reason), error.isEmpty());
    QCOMPARE(QByteArray::fromStdString(reason), error);
}

void DeviceMessagesTest::VersionsAreLocalForOneEncoding()
{
    // A failing QCOMPARE returns from the slot at once, so a guard restores the code page for the
    // tests that follow. It stands before the change so that it also covers a failure there.
    const auto utf8 = qScopeGuard([] { Fundra::SetLocalCodePage("UTF-8"); });
    QVERIFY(Fundra::SetLocalCodePage("ISO-8859-1"));

    DeviceResponse device(Json(R"({"softwareVersion":"é"})"));
    // Without encodeType the text stays UTF-8, where é takes two bytes.
    QCOMPARE(device.softwareVersion, std::string("é"));
    device.FromJson(Json(R"({"encodeType":6,"softwareVersion":"é"})"));
    // With encodeType 6 the text is converted to the local code page, where é is the single byte
    // E9.
    QCOMPARE(device.softwareVersion, std::string("\xE9"));
    // This read brings no softwareVersion, so the text that is already local must stay as it is
    // and not be converted a second time.
    device.FromJson(Json(R"({"alias":"gate"})"));
    QCOMPARE(device.softwareVersion, std::string("\xE9"));
}

void DeviceMessagesTest::ZonesTellTheirAlarmAsText()
{
    SecurityCPZoneStatus zone(Json(R"({"id":1})"));
    // While isAlarming has not been read, the text is empty, which keeps "unknown" apart from
    // "false".
    QCOMPARE(zone.isAlarmingText, std::string());
    zone.FromJson(Json(R"({"isAlarming":true})"));
    QCOMPARE(zone.isAlarmingText, std::string("true"));
    // The number 0 counts as a state that was given, so the text becomes "false" and not empty.
    zone.FromJson(Json(R"({"isAlarming":0})"));
    QCOMPARE(zone.isAlarmingText, std::string("false"));
}

PLAIN_TEST_MAIN(DeviceMessagesTest)
#include "DeviceMessagesTest.moc"
