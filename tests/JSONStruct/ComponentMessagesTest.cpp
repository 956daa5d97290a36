// The component messages that depart from the standard.

#include "JSONStruct/Component/ComponentMessages.h"
#include "Json.h"
#include "support/TestMain.h"

using namespace protocol;
using testsupport::Json;
using testsupport::Text;

using Rewrite = QByteArray (*)(const QByteArray& text);
// Lets a table column hold a function pointer, so that a row picks its message type by naming an
// instance of Reread.
Q_DECLARE_METATYPE(Rewrite)

class ComponentMessagesTest : public QObject
{
    Q_OBJECT

private slots:
    void Rewrites_data();
    void Rewrites();
};

namespace {

// The text as the message writes it back, and the keys that it found.
template <class Message>
QByteArray Reread(const QByteArray& text)
{
    const Message message{Json(text)};
    QByteArray result = Text(message);
    // The keys follow the order in which the fields are written, not that of the text read: the
    // plug-in row reads PluginID first and still expects FrameID first.
    for (const char* key : message.foundKeys)
        result.append('|').append(key);
    return result;
}

} // namespace

void ComponentMessagesTest::Rewrites_data()
{
    QTest::addColumn<Rewrite>("rewrite");
    QTest::addColumn<QByteArray>("read");
    QTest::addColumn<QByteArray>("written");
    const auto row = [](const char* name, Rewrite rewrite, const char* read, const char* written) {
        QTest::newRow(name) << rewrite << QByteArray(read) << QByteArray(written);
    };

    // 5368709120 is 5 times 2^30, so a size kept in 32 bits would come back changed.
    row("files beyond 4 GiB", Reread<ProgressD>, R"({"filePath":"p","fileSize":5368709120})",
        R"({"notifyIndex":0,"guid":"","name":"","taskType":"","updateType":"","progress":0,"fileSize":5368709120,)"
        R"("filePath":"p","firstErrorCode":0,"secondErrorCode":0,"component":""}|fileSize|filePath)");
    // The 7 is no object, yet it yields an entry with empty texts, so the list keeps its length.
    row("operations", Reread<OperateDownloadRequestData>,
        R"({"operationList":[{"guid":"g","operationType":"pause"},7]})",
        R"({"component":"","operationList":[{"guid":"g","operationType":"pause"},{"guid":"","operationType":""}]})"
        R"(|operationList)");
    // The expected text ends without a bar: both fields are read, but neither key is recorded.
    row("components found without a trace", Reread<LoadComponentsRequestData>,
        R"({"componentList":[{"id":"a"}],"timeOut":30})",
        R"({"componentList":[{"id":"a","arguments":"","filePath":""}],"timeOut":30})");
    // "id" and "id " are two different keys. This message reads and writes the one with the blank
    // and records neither.
    row("page with a blank in its key", Reread<SystemConfigPageChangedRequestData>, R"({"id":"a","id ":"b"})",
        R"({"id ":"b"})");
    // The counterpart takes the key without the blank, although the other one comes first in the
    // text.
    row("page without", Reread<SystemConfigPageSaveRequestData>, R"({"id ":"b","id":"a"})",
        R"({"id":"a","save":false})");
    // The blank belongs to the key in the text written and in the key recorded as well.
    row("streams with a blank in their key", Reread<SystemConfigPageSaveResponseData>,
        R"({"needGetStream ":true})",
        R"({"result":false,"needReboot":false,"needGetStream ":true,"needSearchRecord":false,)"
        R"("needSearchEvent":false,"needSearchVca":false,"playPerformanceChanged":false}|needGetStream )");
    row("frame before plug-in", Reread<ShowTIPWndRequestData>, R"({"PluginID":"p","FrameID":"f"})",
        R"({"FrameID":"f","PluginID":"p"}|FrameID|PluginID)");
    // A message without fields passes over what it is given and writes an empty object.
    row("no fields", Reread<GetZorvConnectWebRequestState>, R"({"isOpened":true})", "{}");
}

void ComponentMessagesTest::Rewrites()
{
    QFETCH(Rewrite, rewrite);
    QFETCH(QByteArray, read);
    // QTEST compares with the column "written" of the current row.
    QTEST(rewrite(read), "written");
}

PLAIN_TEST_MAIN(ComponentMessagesTest)
#include "ComponentMessagesTest.moc"
