// The access-control messages that depart from the standard.

#include "JSONStruct/AccessControl/AcsAbility.h"
#include "JSONStruct/AccessControl/EventRecords.h"
#include "JSONStruct/AccessControl/PersonRecords.h"
#include "Json.h"
#include "support/TestMain.h"

using namespace protocol;
using testsupport::Json;
using testsupport::Text;

namespace {

// What a message writes of the text that it read, as far as the expected keys go.
using Rewriter = QByteArray (*)(const QByteArray& text, const Json& expected);

template <class Message>
QByteArray Rewrite(const QByteArray& text, const Json& expected)
{
    Message message{Json(text)};
    message.ignoreMode = 1;
    const cJSON* item = nullptr;
    cJSON_ArrayForEach(item, static_cast<const cJSON*>(expected))
    {
        message.ignoreItems.emplace_back(item->string);
    }
    return Text(message);
}

} // namespace

Q_DECLARE_METATYPE(Rewriter)

class AccessControlMessagesTest : public QObject
{
    Q_OBJECT

private slots:
    void ReadsAndWrites_data();
    void ReadsAndWrites();
    void BasicCapabilityHoldsItsTwoRecordsOnly();
    void BareOptionsFillEmptyOnesOnly();
    void PersonKnowsWhichListsItHad();
    void GroupLeavesItsTemplateOut();
    void HostRecordsItsBackupOnlyWhenThere();
    void EventCountsRecordNoKeys();
    void FaceSearchPrintsItself();
    void ReplyStatusTravelsAsText();
};

void AccessControlMessagesTest::ReadsAndWrites_data()
{
    QTest::addColumn<Rewriter>("rewrite");
    QTest::addColumn<QByteArray>("text");
    QTest::addColumn<QByteArray>("expected");

    const auto add = [](const char* name, Rewriter rewrite, const char* text, const char* expected) {
        QTest::newRow(name) << rewrite << QByteArray(text) << QByteArray(expected);
    };
    // Orders that no reader of the headers would guess.
    add("event", Rewrite<Info>, R"({"major":5,"minor":75,"FaceTemp":36.5,"fX":1,"fY":2})",
        R"({"major":5,"minor":75,"fX":1,"fY":2,"FaceTemp":36.5})");
    add("person capability", Rewrite<UserInfoCapPer>, R"({"maxBelongGroup":4,"enable":"true"})",
        R"({"enable":"true","maxBelongGroup":4,"callNumbers":false})");
    add("linkage", Rewrite<EventLinkage>,
        R"({"EventList":[{"Index":"1","SubEventNameList":["a",5]}],"isSupportDoor":{"opt":"true"}})",
        R"({"isSupportDoor":{"opt":"true"},"isSupportRecordVideo":{"opt":""},"eventSourceID":{"min":0,"max":0},)"
        R"("EventList":[{"Index":"1","mainEventName":"","SubEventNameList":["a",""]}]})");
    add("door", Rewrite<DoorCap>, R"({"leaderCardMode":{"opt":"1"},"superPassword":{"max":8}})",
        R"({"superPassword":{"min":0,"max":8},"leaderCardMode":{"opt":"1"},"lockInputCheck":""})");
    add("week plan", Rewrite<WeekPlan>, R"({"purePwdVerifyEnable":"true","TimeAccuracy":{"hour":"1"}})",
        R"({"purePwdVerifyEnable":"true","TimeAccuracy":{"hour":"1","minute":"","second":""}})");
    add("common ability", Rewrite<CommonAcsAbility>, R"({"alarmInNum":2.9,"FloorRes":{"relayNum":3}})",
        R"({"FloorRes":{"floorNum":0,"distractControllerNum":0,"relayNum":3,"isThroughDoorElevator":false},)"
        R"("alarmInNum":2})");

    add("call numbers there", Rewrite<UserInfoCapPer>, R"({"callNumbers":{"@opt":"x"}})",
        R"({"callNumbers":true})");
    add("no call numbers", Rewrite<UserInfoCapPer>, R"({"callNumbers":false})", R"({"callNumbers":false})");
    add("verify options", Rewrite<UserInfoCapPer>, R"({"onlyVerify":{"@opt":[true,1,0,"x"]}})",
        R"({"onlyVerify":{"@opt":[true,true,false,false]}})");
    add("limits as text", Rewrite<MultiDoorInterlock>,
        R"({"maxInterlockDoorNum":"12 doors","minDelayTime":7.9})",
        R"({"maxInterlockDoorNum":12,"minDelayTime":7})");

    // Flags that arrive as text, and come back as they were written.
    add("week plan by text", Rewrite<UserRightWeekPlanAbility>, R"({"authenticationTimesEnabled":"true"})",
        R"({"authenticationTimesEnabled":true})");
    add("week plan by flag", Rewrite<UserRightWeekPlanAbility>, R"({"authenticationTimesEnabled":true})",
        R"({"authenticationTimesEnabled":true})");
    add("ability", Rewrite<AcsAbility>, R"({"isThroughDoorElevator":"true","isDoorSecurityModule":"True"})",
        R"({"isThroughDoorElevator":true,"isDoorSecurityModule":false})");
    add("card", Rewrite<Card>, R"({"isSupportCardModify":"true"})", R"({"isSupportCardModify":"true"})");
    add("reader", Rewrite<CardReaderCfg>, R"({"isSupportOfflineSendPermission":true})",
        R"({"isSupportOfflineSendPermission":"true"})");
    add("reader capability", Rewrite<CardReaderCfgCap>, R"({"isSupportOfflineSendPermission":"no"})",
        R"({"isSupportOfflineSendPermission":false})");

    add("either spelling", Rewrite<CardReaderCfg>,
        R"({"cardReaderType":{"@opt":"x"},"swipeInterval":{"@min":5},"faceQuality":{"@min":5}})",
        R"({"cardReaderType":{"opt":"x"},"swipeInterval":{"min":5,"max":0},"faceQuality":{"min":0,"max":0}})");
    add("bare options", Rewrite<CardReaderCfg>, R"({"livingBodyDetect":"1","enableLiveDetAntiAttack":"0"})",
        R"({"enableLiveDetAntiAttack":{"opt":"0"},"livingBodyDetect":{"opt":"1"}})");
}

void AccessControlMessagesTest::ReadsAndWrites()
{
    QFETCH(Rewriter, rewrite);
    QFETCH(QByteArray, text);
    QFETCH(QByteArray, expected);
    QCOMPARE(rewrite(text, Json(expected)), expected);
    QCOMPARE(rewrite(expected, Json(expected)), expected);
}

void AccessControlMessagesTest::BasicCapabilityHoldsItsTwoRecordsOnly()
{
    const BasicCap capability{Json(R"({"min":1,"max":9,"HardwareCapability":{"USBNum":"2"}})")};
    const Json written(capability.ToJson());
    QCOMPARE(cJSON_GetArraySize(written), 2);
    QVERIFY(cJSON_HasObjectItem(written, "SoftwareCapability"));
    QVERIFY(written.Text().contains(R"("USBNum":"2")"));
}

void AccessControlMessagesTest::BareOptionsFillEmptyOnesOnly()
{
    LivingBodyDetect detect(Json(R"("1")"));
    QCOMPARE(detect.opt, std::string("1"));
    detect.FromJson(Json(R"("2")"));
    QCOMPARE(detect.opt, std::string("1"));
    detect.FromJson(Json(R"({"opt":""})"));
    QCOMPARE(detect.opt, std::string());
    QCOMPARE(int(detect.foundKeys.size()), 1);
    QVERIFY(LivingBodyDetect().foundKeys.empty());
}

void AccessControlMessagesTest::PersonKnowsWhichListsItHad()
{
    UserInfoCfg person(Json(R"({"floorNumbers":[3,5],"gender":"male"})"));
    QVERIFY(person.hasFloorNumbers && !person.hasCallNumbers);
    QVERIFY(Text(person).endsWith(R"("checkUser":false,"floorNumbers":[3,5],"gender":"male"})"));

    person.FromJson(Json(R"({"callNumbers":[]})"));
    QVERIFY(person.hasFloorNumbers && person.hasCallNumbers);
    QVERIFY(Text(person).endsWith(R"("checkUser":false,"gender":"male"})"));
}

void AccessControlMessagesTest::GroupLeavesItsTemplateOut()
{
    AuthGroupCfg group;
    QVERIFY(!Text(group).contains("templateNo"));
    group.templateNo = 5;
    QVERIFY(
        Text(group).contains(R"("enableOfflineVerifyMode":false,"templateNo":5,"GroupCombinationList":[])"));
}

void AccessControlMessagesTest::HostRecordsItsBackupOnlyWhenThere()
{
    AcsHostCfg host(Json(R"({"enableRS485Backup":{"opt":"false"}})"));
    QVERIFY(!host.foundKeys.contains("enableRS485Backup"));
    QVERIFY(Text(host).startsWith(R"({"enableRS485Backup":{"opt":"false"})"));
    host.FromJson(Json(R"({"enableRS485Backup":{}})"));
    QVERIFY(!host.foundKeys.contains("enableRS485Backup"));
    host.enableRS485Backup.opt = "true";
    host.FromJson(Json("{}"));
    QVERIFY(!host.foundKeys.contains("enableRS485Backup"));
    host.FromJson(Json(R"({"enableRS485Backup":{}})"));
    QVERIFY(host.foundKeys.contains("enableRS485Backup"));
}

void AccessControlMessagesTest::EventCountsRecordNoKeys()
{
    const AcsEventTotalNumData reply(Json(R"({"AcsEventTotalNum":{"totalNum":12}})"));
    QCOMPARE(reply.AcsEventTotalNum.totalNum, 12);
    QVERIFY(reply.foundKeys.empty() && reply.AcsEventTotalNum.foundKeys.empty());
    QVERIFY(AcsEventTotalNumCond(Json(R"({"major":1,"name":"a","picEnable":true})")).foundKeys.empty());
}

void AccessControlMessagesTest::FaceSearchPrintsItself()
{
    const SearchFaceByPer search(Json(R"({"maxResults":30,"EnabledGDPR":true})"));
    QVERIFY(search.foundKeys.contains("maxResults") && !search.foundKeys.contains("EnabledGDPR"));
    const std::string text = search.ToJsonString();
    QVERIFY(text.find('\n') != std::string::npos);
    QCOMPARE(Json(QByteArray::fromStdString(text)).Text(), Text(search));
}

void AccessControlMessagesTest::ReplyStatusTravelsAsText()
{
    ReplyStatus status(R"({"statusCode":4,"subStatusCode":"badXmlContent","errorMsg":7})");
    QCOMPARE(status.statusCode, 4);
    status.Parse("no json");
    status.Parse("");
    status.ignoreItems = {"errorMsg"};
    QCOMPARE(
        Json(QByteArray::fromStdString(status.ToJsonString())).Text(),
        QByteArray(R"({"requestURL":"","statusCode":4,"statusString":"","subStatusCode":"badXmlContent",)"
                   R"("errorCode":0})"));
}

PLAIN_TEST_MAIN(AccessControlMessagesTest)
#include "AccessControlMessagesTest.moc"
