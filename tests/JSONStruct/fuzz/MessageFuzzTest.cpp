// Runs the fuzz target with spoilt documents for a bounded time: cut off, with values of other kinds, huge
// numbers, deep nesting, other capitals. And compares all messages with the table of what was agreed.

#include "MessageFuzz.cpp"
#include "support/TestMain.h"
#include "tests/JSONStruct/Filler.h"

#include <QtCore/QElapsedTimer>
#include <QtCore/QFile>
#include <random>

namespace {

#ifdef __SANITIZE_ADDRESS__
// In milliseconds, because SurvivesSpoiltDocuments compares it with QElapsedTimer::elapsed.
constexpr int duration = 60'000;
#else
constexpr int duration = 1'000;
#endif

// Damages a JSON text at random places, and what comes out need not parse any more. The seed is
// fixed, so a run repeats the same draws; how far it gets depends on the time allowed.
class Spoiler
{
public:
    std::string operator()(std::string text)
    {
        // Below(4) gives 0 to 3 and the loop includes zero, so a text gets one to four changes.
        for (int changes = Below(4); changes >= 0; --changes)
            Change(text);
        return text;
    }

    // The bound must be at least 1: with 0 the subtraction would wrap round to the largest size_t.
    std::size_t Below(std::size_t bound)
    {
        return std::uniform_int_distribution<std::size_t>(0, bound - 1)(m_random);
    }

private:
    void Change(std::string& text)
    {
        // An earlier change may have cut the text at place 0, and Below cannot draw from nothing.
        if (text.empty())
            return;
        const std::size_t place = Below(text.size());
        switch (Below(5)) {
        case 0:
            text.resize(place);
            break;
        case 1:
            text[place] = static_cast<char>(Below(256));
            break;
        case 2:
            text[place] = static_cast<char>(std::toupper(static_cast<unsigned char>(text[place])));
            break;
        // Draws 3 and 4 both land here, so this is twice as likely as each other change.
        default:
            ReplaceValue(text, place);
        }
    }

    // The value behind the next colon, up to the next comma.
    void ReplaceValue(std::string& text, std::size_t place)
    {
        // Stays under the 1000 levels that cJSON accepts by default, with room for the document
        // around it.
        static const std::string deep = std::string(900, '[') + std::string(900, ']');
        static const std::string values[] = {"null",
                                             "true",
                                             "false",
                                             "\"true\"",
                                             "\"9\"",
                                             "[]",
                                             "{}",
                                             "[1,\"a\",{}]",
                                             "1e999",
                                             "-1e999",
                                             "1e10",
                                             "-1",
                                             "0.1",
                                             "9223372036854775807",
                                             "{\"a\":{\"x\":1}}",
                                             deep};
        // In {"a":12,"b":3} with place 0 the colon is at 4 and the comma at 7, so the two
        // characters from 5 on are replaced. Without a colon the second search starts at npos and
        // finds nothing, so one check covers both.
        const std::size_t colon = text.find(':', place);
        const std::size_t comma = text.find(',', colon);
        if (comma != std::string::npos)
            text.replace(colon + 1, comma - colon - 1, values[Below(std::size(values))]);
    }

    std::mt19937 m_random{20240501};
};

// Ends the program when the message does not survive.
void Feed(std::size_t choice, const std::string& text)
{
    // High byte first, as the target reads them: choice 300 becomes 1 and 44, and 1 * 256 + 44 is
    // 300 again.
    const std::string input = std::string{char(choice / 256), char(choice % 256)} + text;
    LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(input.data()), input.size());
}

// In the order of the makers.
const std::vector<std::string> names = [] {
    std::vector<std::string> all;
#undef MESSAGE_TYPE
// Must skip the abstract types just as AddMaker does, or an index into names would belong to
// another maker.
#define MESSAGE_TYPE(Type)                                                                                   \
    if (!std::is_abstract_v<protocol::Type>)                                                                 \
        all.push_back(#Type);
#include "MessageTypes.inc"
    return all;
}();

// Nothing for an unknown one.
std::string WrittenWhenEmpty(const std::string& name)
{
    if (name == "ReplyStatus") // the only one that travels as text
        return protocol::ReplyStatus().ToJsonString();
    // An unknown name gives an empty text, which cJSON does not parse, so its row in the table
    // fails.
    const auto place = std::ranges::find(names, name);
    return place == names.end() ? ""
                                : Written(*makers[static_cast<std::size_t>(place - names.begin())](nullptr));
}

} // namespace

class MessageFuzzTest : public QObject
{
    Q_OBJECT

private slots:
    void WritesTheAgreedKeys();
    void SurvivesSpoiltDocuments();
};

void MessageFuzzTest::WritesTheAgreedKeys()
{
    QFile table(QFINDTESTDATA("../messages.tsv"));
    // The first line holds no message; reading it here skips it and also fails on an empty file.
    QVERIFY(table.open(QIODevice::ReadOnly) && !table.readLine().isEmpty());
    do {
        const QByteArrayList columns = table.readLine().trimmed().split('\t');
        const std::string name = columns.at(0).toStdString();
        const Tree written = Parsed(WrittenWhenEmpty(name));
        // These are set to 0 before the comparison, so the table holds 0 for them too. A key that
        // the message does not write is passed over.
        for (const QByteArray& key : columns.at(2).split(' ')) // numbers without an agreed beginning
            if (cJSON* number = cJSON_GetObjectItem(written.get(), key))
                cJSON_SetNumberValue(number, 0);
        const std::unique_ptr<char, decltype(&cJSON_free)> text(cJSON_PrintUnformatted(written.get()),
                                                                &cJSON_free);
        // Compared as text, so the order of the keys counts as well.
        QVERIFY2(text && columns.at(1) == text.get(), (name + " writes " + (text ? text.get() : "")).c_str());
    } while (!table.atEnd());
}

void MessageFuzzTest::SurvivesSpoiltDocuments()
{
    std::vector<std::string> documents;
    testsupport::Filler fill;
    for (const Maker make : makers) {
        const MessagePointer message = make(nullptr);
        fill("", *message, protocol::standard);
        const std::string document = Written(*message);
        // Intact documents have to survive first. Each is stored at the index of its maker, which
        // the loop below relies on.
        QCOMPARE(Written(*make(Parsed(document).get())), document);
        documents.push_back(document);
    }

    Spoiler spoil;
    QElapsedTimer timer;
    for (timer.start(); timer.elapsed() < duration;) {
        const std::size_t choice = spoil.Below(makers.size());
        const std::string text = spoil(documents[choice]);
        Feed(choice, text);
        // The same text goes to a message drawn at random, which mostly meets keys meant for
        // another one.
        Feed(spoil.Below(makers.size()), text);
        Feed(choice, spoil(R"({"code":"4-1625","msg":"Too short","data":)" + documents[choice] + "}"));
    }
}

PLAIN_TEST_MAIN(MessageFuzzTest)
#include "MessageFuzzTest.moc"
