// The mechanism that every message stands on: one probe message with a field of each kind and rule.

#include "JSONStruct/CapabilityLeaves.h"
#include "JSONStruct/Fields.h"
#include "JSONStruct/Validators.h"
#include "Json.h"
#include "support/TestMain.h"

#include <Fundra/CodePage.h>
#include <functional>

namespace protocol {

// Serves as a nested object, as a list entry and as the entry of a map. The default of -1 tells a
// number that was never read from one that was read as 0.
struct Part : IReturnData
{
    RECORD(Part)
    int number = -1;
    std::string text;
    std::vector<int> numbers;
};

// One field for each type, without rules, so the tests see how plain values are converted.
struct Probe : IInboundData
{
    MESSAGE(Probe, "probe")
    int number = 0;
    std::uint32_t whole = 0;
    std::int64_t big = 0;
    float single = 0;
    double real = 0;
    bool flag = false;
    // Not empty at the start, so a wrong type that clears the text can be told from one that
    // leaves it alone.
    std::string text = "start";
    // The type is qualified because the member has the same name, which is also its JSON key.
    protocol::Part Part;
    std::vector<protocol::Part> Parts;
    std::vector<int> numbers;
    std::vector<std::string> texts;
    std::vector<bool> flags;
};

// One field for each rule; the rule itself stands beside the field's name in the FIELDS list.
struct Rules : ILPCData
{
    RECORD(Rules)
    std::vector<int> appended;
    std::vector<protocol::Part> Parts;
    int read = 0;
    int hidden = 0;
    std::string omitted;
    int textNumber = 0;
    std::string numberText;
    bool set = false;
    bool setAsText = false;
    bool there = false;
    int renamed = 0;
    int either = 0;
    // Stands in JSON as a list of Part objects: text supplies the key and number the value.
    std::map<std::string, int> map;
};

// The order of these lists is the order of the keys written, and the expected texts below depend
// on it. A rule in brackets changes how its one field is read, written or recorded.
FIELDS(Part, number, text, numbers)
FIELDS(Probe, number, whole, big, single, real, flag, text, Part, Parts, numbers, texts, flags)
FIELDS(Rules, (appended, append), (Parts, named("more") | append), (read, readOnly), (hidden, unrecorded),
       (omitted, omitEmpty), (textNumber, fromText), (numberText, fromNumber), (set, fromTrue),
       (setAsText, asTrue), (there, presence), (renamed, writtenAs("newName")),
       (either, named("@min") | orKey("min")), (map, &Part::text, &Part::number))

} // namespace protocol

using namespace protocol;
using testsupport::Json;
using testsupport::Text;

using Check = std::function<bool(std::string&)>;
// A std::function rather than a pointer, since one of the checks captures a text.
Q_DECLARE_METATYPE(Check)

class MessageTest : public QObject
{
    Q_OBJECT

private slots:
    void Reads_data();
    void Reads();
    void FollowsRules_data();
    void FollowsRules();
    void ReadsASecondObject();
    void ReadsWhatItWrote();
    void RecordsKeysAsListed();
    void IgnoresKeys_data();
    void IgnoresKeys();
    void CopiesAndMoves();
    void Validates_data();
    void Validates();
};

void MessageTest::Reads_data()
{
    QTest::addColumn<QByteArray>("json");
    QTest::addColumn<QByteArray>("written"); // of the same key alone

    const auto row = [](const char* json, const char* written) {
        QTest::newRow(json) << QByteArray(json) << QByteArray(written);
    };
    // Fractions are cut towards zero, so 3.9 gives 3 and -3.9 in the next row gives -3, there
    // under a key in capitals.
    row(R"({"number":3.9})", R"({"number":3})");
    row(R"({"NUMBER":-3.9})", R"({"number":-3})");
    // Values beyond the range stop at its end instead of wrapping.
    row(R"({"number":1e10})", R"({"number":2147483647})");
    row(R"({"number":true})", R"({"number":1})");
    row(R"({"number":"12"})", R"({"number":0})");
    row(R"({"number":null})", R"({"number":0})");
    // Both spellings match the field, and the first in the text wins.
    row(R"({"number":1,"Number":2})", R"({"number":1})");
    // A negative number wraps around in the unsigned field, while 1e12 below stops at the same
    // largest value.
    row(R"({"whole":-1})", R"({"whole":4294967295})");
    row(R"({"whole":4294967295})", R"({"whole":4294967295})");
    row(R"({"whole":1e12})", R"({"whole":4294967295})");
    row(R"({"big":10000000000.7})", R"({"big":10000000000})");
    // Unlike the 32-bit field, which takes true as 1, the 64-bit one reads it as 0.
    row(R"({"big":true})", R"({"big":0})");
    row(R"({"single":7.5})", R"({"single":7.5})");
    row(R"({"real":0.873})", R"({"real":0.873})");
    row(R"({"real":"1"})", R"({"real":0})");
    row(R"({"flag":true})", R"({"flag":true})");
    // 1.5 counts as 1 and so as true, whereas 2 in the next row is false.
    row(R"({"flag":1.5})", R"({"flag":true})");
    row(R"({"flag":2})", R"({"flag":false})");
    row(R"({"flag":"true"})", R"({"flag":false})");
    row(R"({"text":"\u4e2d"})", "{\"text\":\"\xe4\xb8\xad\"}");
    // A number is not turned into text: the field is cleared and loses its "start".
    row(R"({"text":5})", R"({"text":""})");
    row(R"({"Part":{"number":2}})", R"({"Part":{"number":2,"text":"","numbers":[]}})");
    // The 5 is no object but still takes a place, filled with the defaults of Part.
    row(R"({"Parts":[{"number":2},5]})",
        R"({"Parts":[{"number":2,"text":"","numbers":[]},{"number":-1,"text":"","numbers":[]}]})");
    // An object in place of a list gives its values as entries, and their names are dropped.
    row(R"({"Parts":{"a":{"text":"x"}}})", R"({"Parts":[{"number":-1,"text":"x","numbers":[]}]})");
    row(R"({"Parts":"x"})", R"({"Parts":[]})");
    // Entries are converted like single fields: 2.9 gives 2, the text 0 and true 1.
    row(R"({"numbers":[1,2.9,"3",true]})", R"({"numbers":[1,2,0,1]})");
    row(R"({"texts":["a",7,null]})", R"({"texts":["a","",""]})");
    row(R"({"flags":[true,1,"true"]})", R"({"flags":[true,true,false]})");
}

void MessageTest::Reads()
{
    QFETCH(QByteArray, json);
    Probe probe{Json(json)};
    // Exactly one key must be found, because that key then limits the text to its own field.
    QCOMPARE(probe.foundKeys.size(), 1);
    probe.ignoreMode = 1;
    probe.ignoreItems = {*probe.foundKeys.begin()};
    QTEST(Text(probe), "written");
}

void MessageTest::FollowsRules_data()
{
    QTest::addColumn<QByteArray>("json");
    QTest::addColumn<QByteArray>("written");
    QTest::addColumn<bool>("recorded");

    const auto row = [](const char* json, const char* written, bool recorded = true) {
        QTest::newRow(json) << QByteArray(json) << QByteArray(written) << recorded;
    };
    // FollowsRules reads each row twice, so an appending list holds its entry two times.
    row(R"({"appended":[1]})", R"("appended":[1,1])");
    row(R"({"more":[{"text":"x"}]})",
        R"("more":[{"number":-1,"text":"x","numbers":[]},{"number":-1,"text":"x","numbers":[]}])");
    // The bracket that closes "more" is followed directly by "hidden", so "read" has not been
    // written between them.
    row(R"({"read":4})", R"(],"hidden":0)");
    // The field is read and written as usual, but its key does not appear in foundKeys, hence the
    // false.
    row(R"({"hidden":4})", R"("hidden":4)", false);
    // The empty text leaves no key between its two neighbours.
    row(R"({"omitted":""})", R"("hidden":0,"textNumber")");
    row(R"({"omitted":"x"})", R"("omitted":"x")");
    row(R"({"textNumber":"30s"})", R"("textNumber":30)");
    row(R"({"textNumber":"99999999999"})", R"("textNumber":2147483647)");
    row(R"({"textNumber":30})", R"("textNumber":30)");
    // The number is 2^33 with a fraction: it exceeds 32 bits, and the fraction is cut.
    row(R"({"numberText":8589934592.9})", R"("numberText":"8589934592")");
    row(R"({"numberText":"42"})", R"("numberText":"42")");
    // The text "true" and the JSON value true both set the flag; other capitals do not.
    row(R"({"set":"true"})", R"("set":true)");
    row(R"({"set":true})", R"("set":true)");
    row(R"({"set":"TRUE"})", R"("set":false)");
    // True is written as the text "true", but false, in the next row, as a bare false.
    row(R"({"setAsText":"true"})", R"("setAsText":"true")");
    row(R"({"setAsText":1})", R"("setAsText":false)");
    // Being there is enough, even with null; an explicit false, in the next row, still reads as
    // false.
    row(R"({"there":null})", R"("there":true)");
    row(R"({"there":false})", R"("there":false)");
    // The old key is still read, but the new one is written; the next row reads the new one.
    row(R"({"renamed":3})", R"("newName":3)");
    row(R"({"newName":3})", R"("newName":3)");
    row(R"({"min":3})", R"("@min":3)");
    // The first name takes precedence over the alternative, even when it comes later in the text.
    row(R"({"min":3,"@min":4})", R"("@min":4)");
    // Entries come out sorted by key, and the later "b" replaces the earlier one. The "a" has no
    // number and keeps Part's -1.
    row(R"({"map":[{"text":"b","number":1},{"text":"a"},{"text":"b","number":2}]})",
        R"("map":[{"number":-1,"text":"a","numbers":[]},{"number":2,"text":"b","numbers":[]}])");
}

void MessageTest::FollowsRules()
{
    QFETCH(QByteArray, json);
    QFETCH(QByteArray, written);
    Rules rules{Json(json)};
    // The second read tells rules that append from those that replace.
    rules.FromJson(Json(json));
    QVERIFY2(Text(rules).contains(written), Text(rules));
    QTEST(!rules.foundKeys.empty(), "recorded");
}

void MessageTest::ReadsASecondObject()
{
    Probe probe(Json(R"({"number":1,"texts":["a"],"Part":{"number":1,"text":"x","numbers":[1]}})"));
    // A null tree changes nothing, not even the lists, which an object without their key would
    // empty.
    probe.FromJson(nullptr);
    QCOMPARE(probe.texts.size(), 1);

    // What is absent stays, but for lists; an item that is no object still empties those it holds.
    probe.FromJson(Json(R"({"flag":true,"Part":5})"));
    QCOMPARE(probe.number, 1);
    QVERIFY(probe.texts.empty());
    QCOMPARE(probe.Part.text, std::string("x"));
    QVERIFY(probe.Part.numbers.empty());
    // The found keys add up over the reads: number, texts and Part from the first, flag from the
    // second.
    QCOMPARE(probe.foundKeys.size(), 4);
}

void MessageTest::ReadsWhatItWrote()
{
    Probe probe;
    // Above 2147483647, so the field must not pass through a signed 32-bit number.
    probe.whole = 4000000000;
    // This value has no exact double, yet the text must be the same after another round.
    probe.big = std::numeric_limits<std::int64_t>::max();
    probe.real = std::numeric_limits<double>::max();
    probe.single = 0.1f;
    probe.flag = true;
    probe.flags = {true, false};
    probe.Parts.resize(2);
    probe.Parts[1].numbers = {1, 2};

    const QByteArray text = Text(probe);
    // Comparing texts covers each field that is written, without needing an operator== for the
    // messages.
    QCOMPARE(Text(Probe(Json(text))), text);

    // A tree made in memory marks true otherwise than a parsed one.
    const Json made(probe.ToJson());
    QCOMPARE(Text(Probe(made)), text);
}

void MessageTest::RecordsKeysAsListed()
{
    const Probe probe(Json(R"({"NUMBER":null,"Part":{"text":"x"},"other":1})"));
    // The key is recorded in the spelling of the FIELDS list, not in that of the text, and a null
    // value counts as found.
    QVERIFY(probe.foundKeys.contains("number"));
    QVERIFY(!probe.foundKeys.contains("NUMBER"));
    QVERIFY(!probe.foundKeys.contains("other"));
    // The nested message records its own keys, and the holder only the key under which it stands.
    QVERIFY(probe.foundKeys.contains("Part") && !probe.foundKeys.contains("text"));
    QVERIFY(probe.Part.foundKeys.contains("text"));
    QVERIFY(Probe().foundKeys.empty());

    // Code of a message's own may record a key again, by a text that stands elsewhere.
    Part part(Json(R"({"text":"x"})"));
    const std::string text = "text";
    // The same text at another address must not be added again, so keys are compared by content
    // and not by pointer.
    part.foundKeys.insert(text.c_str());
    QCOMPARE(part.foundKeys.size(), 1);
}

void MessageTest::IgnoresKeys_data()
{
    QTest::addColumn<int>("mode");
    QTest::addColumn<QByteArray>("keys");
    QTest::addColumn<QByteArray>("written");

    const char* all = R"({"number":-1,"text":"","numbers":[]})";
    // Mode 0 leaves out the listed keys. They are compared with their capitals, so "TEXT" does not
    // hide "text".
    QTest::newRow("leaves out") << 0 << QByteArray("number,TEXT,numbers") << QByteArray(R"({"text":""})");
    // Mode 1 writes only the listed keys, in the order of the fields and not of the list.
    QTest::newRow("writes only") << 1 << QByteArray("numbers,number")
                                 << QByteArray(R"({"number":-1,"numbers":[]})");
    QTest::newRow("writes nothing") << 1 << QByteArray() << QByteArray("{}");
    // In this mode the list has no effect, and all keys are written.
    QTest::newRow("another mode") << 2 << QByteArray("number") << QByteArray(all);
}

void MessageTest::IgnoresKeys()
{
    QFETCH(int, mode);
    QFETCH(QByteArray, keys);
    Part part;
    part.ignoreMode = mode;
    for (const QByteArray& key : keys.split(','))
        part.ignoreItems.push_back(key.toStdString());
    QTEST(Text(part), "written");

    // A holder's settings govern its own keys only.
    Probe probe;
    probe.ignoreMode = 1;
    probe.ignoreItems = {"Part"};
    QCOMPARE(Text(probe), QByteArray(R"({"Part":{"number":-1,"text":"","numbers":[]}})"));
}

void MessageTest::CopiesAndMoves()
{
    Probe source(Json(R"({"text":"a text beyond the small ones","texts":["a"]})"));
    // Set on the source to show that these settings go along with a copy and a move: if they did
    // not, the number would appear in the text.
    source.ignoreItems = {"number"};
    const Probe copy = source;
    QCOMPARE(Text(copy), Text(source));
    QCOMPARE(copy.foundKeys.size(), 2);

    const Probe moved = std::move(source);
    QCOMPARE(Text(moved), Text(copy));
    QCOMPARE(moved.foundKeys.size(), 2);
    // The source is read after the move on purpose: its lists have been handed over, but its found
    // keys stay, as the next line checks.
    QVERIFY(source.texts.empty());
    QCOMPARE(source.foundKeys.size(), 2);
}

void MessageTest::Validates_data()
{
    QTest::addColumn<Check>("check");
    QTest::addColumn<QByteArray>("error"); // empty when the check passes

    const auto row = [](const char* name, Check check, const char* error) {
        QTest::newRow(name) << check << QByteArray(error);
    };
    // Static, because the checks run in Validates after this function has returned, and because a
    // lambda can use a static without capturing it.
    static const Probe probe(Json(R"({"Number":1,"text":""})"));
    // Eleven Chinese characters take 33 bytes in UTF-8 but 22 in GBK.
    const std::string eleven = QString(11, QChar(0x4e2d)).toStdString();

    // A blank is content: only a text of length zero is refused.
    row("a blank", [](auto& e) { return CheckNotEmpty(e, "alias", " "); }, "");
    row("empty", [](auto& e) { return CheckNotEmpty(e, "alias", ""); }, "alias can't be empty!");
    row(
        "empty list", [](auto& e) { return CheckListNotEmpty(e, "ids", std::vector<int>()); },
        "ids can't be empty!");
    row("present", [](auto& e) { return CheckFieldExist(e, probe, "number", true); }, "");
    // The text had "Number", but the key is recorded as "number" and looked up exactly.
    row(
        "other capitals", [](auto& e) { return CheckFieldExist(e, probe, "Number", true); },
        "Number field not exist!");
    // "text" is present although its value is empty, so the first key reported missing is "flag".
    row(
        "first missing", [](auto& e) { return CheckFieldsExist(e, probe, {"text", "flag", "real"}); },
        "flag field not exist!");
    row("any", [](auto& e) { return CheckAnyField(e, probe); }, "");
    row("none", [](auto& e) { return CheckAnyField(e, Probe()); }, "no field exist!");
    // "ab1" begins with a match, but the pattern must cover the whole value.
    row(
        "whole value", [](auto& e) { return CheckMatchFormat(e, "no", "ab1", "[a-z]+"); },
        "no not match format!");
    // The error is in the local code page too: its two bytes above 7F form one GBK character.
    row(
        "unfit", [](auto& e) { return CheckName(e, "alias", "a/b"); },
        "alias contain invalid char [/:*?\xA1\xB0<>|].");
    row("32 bytes", [](auto& e) { return CheckName(e, "alias", std::string(32, 'a')); }, "");
    row(
        "33 bytes", [](auto& e) { return CheckName(e, "alias", std::string(33, 'a')); },
        "alias length is greater than 32.");
    // Passes the limit of 32 because length is counted in local bytes, 22 here, and not in the 33
    // of UTF-8.
    row("local bytes", [eleven](auto& e) { return CheckName(e, "alias", eleven); }, "");
    row("unknown", [](auto& e) { return CheckValueInSet(e, "mode", 3, {1, 2}); }, "Unknown mode value.");
    // The type is named because the literals alone would be deduced as pointers, not as strings.
    row("known", [](auto& e) { return CheckValueInSet<std::string>(e, "mode", "a", {"a"}); }, "");
    // Both ends of the range are allowed.
    row("bound", [](auto& e) { return CheckRange(e, "port", 65535, 1, 65535); }, "");
    row("below", [](auto& e) { return CheckRange(e, "port", 0, 1, 65535); }, "port is lesser than 1.");
    // A signed char must appear in the error as the number 5, not as the character with that code.
    row("above", [](auto& e) { return CheckRange<signed char>(e, "id", 6, -1, 5); }, "id is greater than 5.");
}

void MessageTest::Validates()
{
    QFETCH(Check, check);
    QFETCH(QByteArray, error);
    // The rows about names expect GBK, for the length limit as well as for the error text, so it
    // is set before the check runs.
    Fundra::SetLocalCodePage("GBK");
    std::string said;
    QCOMPARE(check(said), error.isEmpty());
    QCOMPARE(QByteArray::fromStdString(said), error);
    Fundra::SetLocalCodePage("UTF-8");
}

PLAIN_TEST_MAIN(MessageTest)
#include "MessageTest.moc"
