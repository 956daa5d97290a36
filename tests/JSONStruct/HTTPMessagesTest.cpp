// Replies around a result code, and the app-store lists.

#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"
#include "Json.h"
#include "support/TestMain.h"

#include <Fundra/Log.h>
#include <rapidjson/document.h>

using namespace protocol;
using Fundra::Error::ErrorCode;
using testsupport::Json;
using testsupport::Text;

namespace {

// Log lines since the last call.
int NewLogLines()
{
    // The log is one object for the whole process, so it is cleared after counting; otherwise the
    // next count would include these lines.
    auto& log = Fundra::details::CLog::Instance();
    const int count = int(log.Lines().size());
    log.Clear();
    return count;
}

// The smallest payload for RJReturnData. FromValue expects an object with a whole number under
// "n", since RapidJSON asserts on a missing member or another type.
struct Payload : IRJStruct
{
    void FromValue(const rapidjson::Value& value) override { number = value["n"].GetInt(); }
    rapidjson::Value ToValue(rapidjson::MemoryPoolAllocator<rapidjson::CrtAllocator>& allocator) override
    {
        rapidjson::Value value(rapidjson::kObjectType);
        // RapidJSON keeps a reference to the literal key instead of a copy, which holds because a
        // literal outlives the value.
        value.AddMember("n", number, allocator);
        return value;
    }
    int number = 0;
};

} // namespace

class HTTPMessagesTest : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls init before each test function and each row, so lines logged earlier are not
    // counted in the next one.
    void init() { NewLogLines(); }
    void ReadsCodes_data();
    void ReadsCodes();
    void ParsesReplies_data();
    void ParsesReplies();
    void CarriesThePayload();
    void SplitsTexts();
    void AppListsReadBothForms();
    void AppRecordsDepart();
};

void HTTPMessagesTest::ReadsCodes_data()
{
    QTest::addColumn<QByteArray>("text");
    QTest::addColumn<int>("first");
    QTest::addColumn<int>("second");
    QTest::addColumn<int>("logged");

    QTest::newRow("pair") << QByteArray("3-7") << 3 << 7 << 0;
    // The hyphen is both separator and sign: the first one here belongs to -1, the second
    // separates, the third belongs to -5.
    QTest::newRow("negative") << QByteArray("-1--5") << -1 << -5 << 0;
    // Each half is read like a number at the start of a text: the blank is skipped and reading
    // stops at the "x".
    QTest::newRow("around") << QByteArray(" 4x-5") << 4 << 5 << 0;
    // Two halves without digits give zeros and no log line. The rows below do not have exactly two
    // halves, and those are logged.
    QTest::newRow("letters") << QByteArray("a-b") << 0 << 0 << 0;
    QTest::newRow("one") << QByteArray("3") << 0 << 0 << 1;
    QTest::newRow("three") << QByteArray("1-2-3") << 0 << 0 << 1;
    QTest::newRow("unfinished") << QByteArray("3-") << 0 << 0 << 1;
    QTest::newRow("empty") << QByteArray() << 0 << 0 << 1;
}

void HTTPMessagesTest::ReadsCodes()
{
    QFETCH(QByteArray, text);
    const ErrorCode code = Str2ErrorCode(text.toStdString());
    QTEST(code.first, "first");
    QTEST(code.second, "second");
    QTEST(NewLogLines(), "logged");
    // Any code that was read, including the zeros of a malformed text, must survive being written
    // and read again.
    QCOMPARE(Str2ErrorCode(ErrorCode2Str(code)), code);
}

void HTTPMessagesTest::ParsesReplies_data()
{
    QTest::addColumn<QByteArray>("text");
    QTest::addColumn<bool>("succeeds");
    QTest::addColumn<int>("first"); // 9 before
    QTest::addColumn<int>("logged");

    QTest::newRow("code") << QByteArray(R"({"code":"3-7"})") << true << 3 << 0;
    // A missing code is no failure: the reply parses and keeps the 9 it had.
    QTest::newRow("no code") << QByteArray(R"({"msg":"x"})") << true << 9 << 0;
    QTest::newRow("code as number") << QByteArray(R"({"code":3})") << false << 0 << 1;
    // The text has two halves, so nothing is logged, but both read as 0, and the reply does not
    // succeed.
    QTest::newRow("code as words") << QByteArray(R"({"code":"not-good"})") << false << 0 << 0;
    QTest::newRow("no text") << QByteArray() << false << 9 << 0;
    QTest::newRow("no JSON") << QByteArray("{") << false << 9 << 1;
    // 100000 open brackets must be refused as an error; a parser that recursed into them without a
    // limit would exhaust the stack.
    QTest::newRow("too deep") << QByteArray(100000, '[') << false << 9 << 1;
}

void HTTPMessagesTest::ParsesReplies()
{
    QFETCH(QByteArray, text);
    // A reply may have no payload, so these rows need no data.
    ReturnData reply(nullptr);
    reply.code = {9, 9};
    QTEST(reply.Parse(text.toStdString()), "succeeds");
    QTEST(reply.code.first, "first");
    QTEST(NewLogLines(), "logged");

    // The second reply class must agree with the first on each row. The log was emptied by the
    // count above, so this count is its own.
    RJReturnData same(nullptr);
    same.code = {9, 9};
    QTEST(same.parse(text.toStdString()), "succeeds");
    QTEST(same.code.first, "first");
    QTEST(NewLogLines(), "logged");
}

void HTTPMessagesTest::CarriesThePayload()
{
    const auto door = std::make_shared<DoorNo>();
    ReturnData reply(door);
    // The key is found in capitals. In "-1-5" the first hyphen is a sign and the second the
    // separator, giving -1 and 5.
    QVERIFY(reply.Parse(R"({"CODE":"-1-5","msg":"m","data":{"max":4}})"));
    QCOMPARE(door->max, 4);
    // The inner parentheses keep the macro from splitting the argument at the comma.
    QCOMPARE(reply.code, (ErrorCode{-1, 5}));
    // Parsing and printing the text again drops its layout, so only content and key order are
    // compared.
    QCOMPARE(Json(QByteArray::fromStdString(reply.ToString())).Text(),
             QByteArray(R"({"code":"-1-5","msg":"m","data":{"min":0,"max":4}})"));

    const auto payload = std::make_shared<Payload>();
    RJReturnData other(payload);
    // This class takes keys exactly as spelled: "code" with 2-5 wins, although "CODE" stands
    // first.
    QVERIFY(other.parse(R"({"CODE":"1-5","code":"2-5","data":{"n":4}})"));
    QCOMPARE(other.toString(), std::string(R"({"code":"2-5","msg":"","data":{"n":4}})"));
}

void HTTPMessagesTest::SplitsTexts()
{
    // The vector starts filled to show that splitting replaces its contents. Empty pieces, from
    // the leading and the doubled comma, are dropped.
    std::vector<std::string> pieces{"old"};
    SplitString(pieces, ",open,,close", ',');
    QCOMPARE(pieces, (std::vector<std::string>{"open", "close"}));
    SplitString(pieces, ",,", ',');
    QVERIFY(pieces.empty());
    QCOMPARE(StringToInt(" 12x"), 12);
    QCOMPARE(StringToInt("x"), 0);
}

void HTTPMessagesTest::AppListsReadBothForms()
{
    const VelmoraAppListData apps(Json(R"([{"appName":"a"},{"appName":"b"}])"));
    QCOMPARE(apps.appList.size(), 2);
    // After the bare array, the list must also read the form that it writes itself; equal texts
    // prove that nothing was lost on the way.
    QCOMPARE(Text(VelmoraAppListData(Json(Text(apps)))), Text(apps));

    const AppVersionListData versions(Json(R"([{"appId":"a"}])"));
    QCOMPARE(Text(AppVersionListData(Json(Text(versions)))), Text(versions));
}

void HTTPMessagesTest::AppRecordsDepart()
{
    const VelmoraApp app(Json(R"({"commodityId":-3.5})"));
    // A number is accepted for this text field and cut towards zero, so -3.5 becomes "-3".
    QCOMPARE(app.commodityId, std::string("-3"));

    const CommodityAppIdData data(Json(R"({"enableFlag":"1","auditStatus":"2","packStatus":"3"})"));
    QCOMPARE(data.packStatus, std::string("3"));
    // auditStatus and packStatus are read but not written, while commodityAppId is written with
    // its default of 0.
    QCOMPARE(Text(data), QByteArray(R"({"commodityAppId":0,"enableFlag":"1"})"));
}

PLAIN_TEST_MAIN(HTTPMessagesTest)
#include "HTTPMessagesTest.moc"
