/*
 * Tests downloads that fetch a recording as one file over HTTP or HTTPS, from the address that
 * RecordRequest builds down to the bytes that stay on disk. Tests of the download centre order a
 * download through Rig, wait until its story of reported states matches, and then compare the
 * folder and the notices. Tests of the request itself call curl::libcurlRequest and let RudeServer
 * answer on the loopback address with whatever bytes the test chooses.
 */
#include "DownloadRig.h"
#include "playwindow/controller/Download/RecordDownloader.h"
#include "playwindow/controller/Download/RecordRequest.h"
#include "playwindow/controller/Download/WholeRecording.h"
#include "support/TestMain.h"

#include <Avlume/VideoReader.h>
#include <Avlume/VideoWriter.h>
#include <Fundra/WholeFile.h>
#include <Traitbook/NetPort.h>

#include <arpa/inet.h>
#include <cstring>
#include <thread>
#include <unistd.h>

using namespace download;
namespace curl = Fundra::libcurlUtil;

// A macro because QTRY_COMPARE returns from the function it stands in when it fails; inside a
// helper function the test would go on after the failure. The story is asked for anew at each try,
// while the event loop runs and delivers the reports.
#define AWAIT_STORY(rig, guid, story) QTRY_COMPARE(rig.Story(guid), QString(story))

namespace {

// Gives every request the same bytes, then so many zeros, and hangs up.
class RudeServer
{
public:
    // Port 0 lets the system pick a free port, and getsockname reads it back for the URL. If one
    // of the three calls fails, m_strUrl stays empty. The thread starts in the body, when the
    // members it uses are already initialised.
    explicit RudeServer(const QByteArray& answer, int iZeros = 0) : m_iSocket(socket(AF_INET, SOCK_STREAM, 0))
    {
        sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t uLength = sizeof address;
        auto* const pAddress = reinterpret_cast<sockaddr*>(&address);
        if (bind(m_iSocket, pAddress, uLength) == 0 && listen(m_iSocket, 4) == 0 &&
            getsockname(m_iSocket, pAddress, &uLength) == 0)
            m_strUrl = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        m_thread = std::thread([this, answer, iZeros] {
            // Serves one client at a time. The loop ends when accept fails, which the destructor
            // brings about.
            for (int iClient = 0; (iClient = accept(m_iSocket, nullptr, nullptr)) >= 0; close(iClient)) {
                // recv gets one byte less than the array holds, so the text always ends in a zero
                // and strstr stops there.
                char acRequest[4096] = {};
                if (recv(iClient, acRequest, sizeof acRequest - 1, 0) > 0 &&
                    std::strstr(acRequest, "Authorization"))
                    m_bGotLogin = true;
                // MSG_NOSIGNAL turns a write to a client that has hung up into an error; otherwise
                // SIGPIPE would end the whole test process.
                send(iClient, answer.constData(), static_cast<std::size_t>(answer.size()), MSG_NOSIGNAL);
                const QByteArray zeros(1 << 20, '\0');
                // Zeros go out in blocks of 1 MiB, so 200 << 20 means 200 blocks. A failed send
                // leaves iLeft above zero, and m_bSentAll then stays false.
                int iLeft = iZeros;
                while (iLeft > 0 && send(iClient, zeros.constData(), zeros.size(), MSG_NOSIGNAL) > 0)
                    iLeft -= zeros.size();
                m_bSentAll = iLeft <= 0;
            }
        });
    }
    ~RudeServer()
    {
        // The order matters: shutdown wakes the thread from accept, join waits until it no longer
        // uses the socket, and only then may close give the descriptor's number back to the
        // system.
        shutdown(m_iSocket, SHUT_RDWR);
        m_thread.join();
        close(m_iSocket);
    }

    std::string m_strUrl;
    std::atomic<bool> m_bGotLogin = false;
    std::atomic<bool> m_bSentAll = false;

private:
    const int m_iSocket;
    std::thread m_thread;
};

// Gives a recording of 50 pictures that are 40 ms apart, the last at 1960 ms, as bytes in memory,
// because the folder disappears on return. The result is empty if the file cannot be opened.
QByteArray Film()
{
    const QTemporaryDir folder;
    const QString strPath = folder.filePath("film.mp4");
    QImage picture(64, 48, QImage::Format_RGB32);
    picture.fill(Qt::darkGreen);
    Avlume::VideoWriter writer;
    writer.Open(strPath.toStdString(), picture.size(), 0);
    for (int iFrame = 0; iFrame < 50; ++iFrame)
        writer.Write(picture, iFrame * 40);
    writer.Close();
    QFile file(strPath);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

} // namespace

// Qt Test runs the private slots in the order of their declaration. A slot whose name ends in
// _data fills the table for its namesake, which then runs once for each row.
class DeviceDownloadTest : public QObject
{
    Q_OBJECT

private slots:
    // Downloads that nobody has ended go on until then. This stays the first test: exit handlers run in
    // reverse order, and this one must run after those that the first request registers.
    void requestsWorkWhileTheProcessEnds()
    {
        Rig(); // makes the site and the log, which a request needs
        // atexit takes a plain function, so the lambda captures nothing and finds out the port by
        // itself. LoginRefused is the good outcome: without a user name, it shows that the request
        // got as far as the server's answer. By then no test is running to report to, hence
        // qFatal.
        std::atexit([] {
            int iHttp = 0, iHttps = 0, iRtsp = 0;
            Traitbook::NetPort::getUpnpInfo(iHttp, iHttps, iRtsp, "127.0.1.20", 0);
            curl::libcurlRequestParam request;
            request.strUrl = "https://127.0.1.20:" + std::to_string(iHttps);
            if (curl::libcurlRequest(request) || Fundra::Error::GetOwnLastError() != curl::LoginRefused)
                qFatal("A request fails while the process ends");
        });
    }

    void urls()
    {
        const std::string strStream = "x://old:1/Streaming/tracks/1?a=b&c=d";
        const std::string strPath = "/Kaplet/ContentMgmt/download";
        QCOMPARE(RecordRequest("10.1.1.1", {}, strStream, {}).strUrl,
                 "http://10.1.1.1:80" + strPath +
                     "?playbackURI=rtsp://10.1.1.1:554/Streaming/tracks/1?a=b&c=d");
        // An IPv6 address gets its brackets once, whether or not it came with them. A stream
        // address without a scheme leaves nothing but host and port.
        for (const char* szAddress : {"fe80::1", "[fe80::1]"})
            QCOMPARE(RecordRequest(szAddress, {80, 443, 555}, "no scheme", {}).strUrl,
                     "https://[fe80::1]:443" + strPath + "?playbackURI=[fe80::1]:555");
        // A request with a body has no query, since the body names the recording.
        QCOMPARE(RecordRequest("a", {81}, strStream, "<x/>").strUrl, "http://a:81" + strPath);
    }

    void byHttpsAndHttpAndWithABody()
    {
        Rig rig;
        RecordDownloadTaskOtherParam withBody;
        // The address stands inside XML here, where a bare & would break the document.
        withBody.strRequestXml =
            "<playbackURI>" +
            QString::fromStdString(rig.Stream("cam-corridor")).toHtmlEscaped().toStdString() +
            "</playbackURI>";
        // The list is built before the first wait, so the three downloads run side by side. Two of
        // them ask for film.mp4, and three files must come out all the same. The slash in
        // ../up.mp4 becomes an underscore, which keeps that file in the folder.
        for (const std::string& strGuid : {rig.AddFromDevice("cam-lobby"), rig.AddFromDevice("cam-staff"),
                                           rig.AddFromDevice("cam-corridor", "../up.mp4", withBody)})
            AWAIT_STORY(rig, strGuid, "add autoStop");
        QCOMPARE(rig.Files().size(), 3);
        QVERIFY(rig.Files().contains("film.mp4") && rig.Files().contains(".._up.mp4"));
        for (const QString& strName : rig.Files()) {
            Avlume::VideoReader reader;
            QVERIFY(reader.Open(rig.Folder().filePath(strName).toStdString()));
            QVERIFY(reader.Begin() == rig.m_tBegin && reader.Milliseconds() == 2000);
            QVERIFY(Rig::NoticeTexts().contains(strName));
        }
        const std::string strPassword = Element("cam-lobby")->GetDeviceData().strPassword;
        // Searched after the downloads, so that the lines they wrote are included.
        for (const Fundra::details::LogLine& line : Fundra::details::CLog::Instance().Lines())
            QCOMPARE(line.message.find(strPassword), std::string::npos);
    }

    void slowDeviceSendsWhileItWrites()
    {
        Rig rig;
        // An undisturbed copy, against which the interrupted and continued one is compared byte by
        // byte at the end.
        const std::string strWhole = rig.AddFromDevice("cam-staff", "whole.mp4");
        AWAIT_STORY(rig, strWhole, "add autoStop");

        Site().SetAnswer("DownloadUnfinished", "1");
        Site().SetAnswer("DownloadHold", "60");
        const std::string strGuid = rig.AddFromDevice("cam-staff", "growing.mp4");
        // Waits for the first bytes, so that the device goes offline in the middle of the
        // transfer. SizeSoFar takes the final name, although the file is still called
        // growing.mp4.part.
        QTRY_VERIFY(Fundra::CWholeFile::SizeSoFar(rig.Folder().filePath("growing.mp4").toStdString()) > 0);
        QCOMPARE(rig.Files(), QStringList({"growing.mp4.part", "whole.mp4"}));
        Site().SetDeviceOnline(Element("cam-staff")->GetDeviceGuid(), false);
        AWAIT_STORY(rig, strGuid, "add exceptionStop"); // though no length shows that it was cut short
        QCOMPARE(rig.Files(), QStringList("whole.mp4"));

        Site().SetDeviceOnline(Element("cam-staff")->GetDeviceGuid(), true);
        Site().SetAnswer("DownloadHold", "");
        Rig::Command(strGuid, "continue");
        AWAIT_STORY(rig, strGuid, "add exceptionStop autoStop");
        QFile whole(rig.Folder().filePath("whole.mp4")), growing(rig.Folder().filePath("growing.mp4"));
        QVERIFY(whole.open(QIODevice::ReadOnly) && growing.open(QIODevice::ReadOnly));
        QVERIFY(whole.readAll() == growing.readAll());
    }

    void batchGetsNamesOfItsOwn()
    {
        Rig rig;
        const RecordDownloadRequest request{
            Element("cam-lobby"), rig.Stream("cam-lobby"), rig.m_tBegin, rig.m_tBegin + 2, "a.mp4", "test"};
        // Spent on the first batch, which therefore adds nothing. In the second batch the empty
        // entry is passed over and the other three are added.
        Site().Refuse("AddDownload", "", 4, 1);
        Downloads().addDownloadRecordTasks({request});
        Downloads().addDownloadRecordTasks({request, {}, request, request});
        QTRY_COMPARE(rig.m_vecGuids.size(), 3U);
        for (const std::string& strGuid : rig.m_vecGuids)
            AWAIT_STORY(rig, strGuid, "add autoStop");
        // The three requests are alike, yet the files need different names. At most one can be
        // a.mp4; the others consist of the camera's name, two times and a number.
        QCOMPARE(rig.Files().filter(QRegularExpression(R"(^(a|Lobby\d{14}-\d{14}_[12])\.mp4$)")).size(), 3);
        QCOMPARE(Site().CountCalls("DeviceDownload"), 3);
    }

    void leavesNamesToOtherClients()
    {
        Rig rig;
        // Rig only names its folder. The lock file below needs it to exist.
        QVERIFY(rig.Folder().mkpath("."));
        Fundra::CWholeFile other(rig.Folder().filePath("film.mp4").toStdString());
        QVERIFY(other.Open()); // its lock counts as another process's
        const std::string strGuid = rig.AddFromDevice("cam-staff");
        AWAIT_STORY(rig, strGuid, "add autoStop");
        QCOMPARE(rig.Files().filter(QRegularExpression(R"(-1\.mp4$)")).size(), 1);

        // Taken only after the name was chosen, while the download waits for its turn.
        CRecordDownloader downloader;
        QVERIFY(downloader.SetRecordDownloadParam(Element("cam-staff"), rig.Stream("cam-staff"), rig.m_tBegin,
                                                  rig.m_tBegin + 2, "late.mp4", {}));
        // Takes the name between its choice in SetRecordDownloadParam and the start. GetFilePath
        // is asked again at the end, because the downloader has to move to another name.
        Fundra::CWholeFile late(downloader.GetFilePath());
        QVERIFY(late.Open() && downloader.StartDownload());
        QTRY_COMPARE(downloader.GetProgress(), 100);
        QVERIFY(QFile::exists(QString::fromStdString(downloader.GetFilePath())));
    }

    void silentDownloadTellsOnlyBySignal()
    {
        Rig rig;
        QSignalSpy files(&Downloads(), &DownloadInterface::signalChangeFile);
        // The rig hears no reports in this test, so the id comes from the service's own signal.
        // Rig's destructor needs it to delete the download.
        const auto learnGuid = [&rig](const protocol::ProgressD& item) { rig.m_vecGuids = {item.guid}; };
        connect(&Downloads(), &DownloadInterface::signalDownloadProgressStatus, &rig, learnGuid);
        rig.AddFromDevice("cam-staff", "quiet.mp4", {true, 0, 1, {}, {}});
        QTRY_VERIFY(files.size() == 1 && !rig.m_vecGuids.empty());
        QVERIFY(rig.m_mapLast.empty());
        QCOMPARE(rig.Files(), QStringList("quiet.mp4"));
        Downloads().addDownlaodRecordTask(nullptr, {}, 0, 0, {}, {}, true, 0, {}); // ends the silence
    }

    void pauseLosesTheFileAndOfflineFails()
    {
        Rig rig;
        Site().SetAnswer("DownloadHold", "60");
        const std::string strGuid = rig.AddFromDevice("cam-lobby");
        const std::string strFile = rig.Folder().filePath("film.mp4").toStdString();
        QTRY_VERIFY(Fundra::CWholeFile::SizeSoFar(strFile) > 0);
        Rig::Command(strGuid, "pause"); // the server is silent now
        // Compared without waiting: the partial file must be gone by the time the pause command
        // returns.
        QCOMPARE(rig.Files(), QStringList());
        Rig::Command(strGuid, "continue");
        QTRY_VERIFY(Fundra::CWholeFile::SizeSoFar(strFile) > 0);
        Site().SetDeviceOnline("dev-office", false);
        AWAIT_STORY(rig, strGuid, "add manualStop exceptionStop");
        QCOMPARE(rig.Files(), QStringList());
        QVERIFY(Rig::NoticeTexts().contains("does not answer"));

        Site().SetDeviceOnline("dev-office", true);
        Site().SetAnswer("DownloadHold", "");
        Rig::Command(strGuid, "continue");
        AWAIT_STORY(rig, strGuid, "add manualStop exceptionStop autoStop");
        QCOMPARE(rig.Files(), QStringList("film.mp4"));
    }

    // The row's name is the cause that failures() sets up. The last one is appended to the stream
    // address itself: its line break would add a header line to the request, so the address must
    // be refused.
    void failures_data()
    {
        QTest::addColumn<QString>("reason");
        QTest::newRow("404") << "does not hand out";
        QTest::newRow("folder") << "cannot be written";
        QTest::newRow("short") << "too short";
        QTest::newRow("page") << "damaged";
        QTest::newRow("half") << "damaged"; // and its length says so, too
        QTest::newRow(" HTTP/1.1\r\nX: y") << "address is not valid";
    }

    void failures()
    {
        QFETCH(QString, reason);
        const std::string strCause = QTest::currentDataTag();
        Rig rig;
        QTemporaryFile prepared;
        const QByteArray film = Film();
        // The page has 15 * 99 = 1485 bytes and gets as far as the check of its content, while 511
        // bytes are already refused for their length.
        const QByteArray content = strCause == "page"   ? QByteArray("<!DOCTYPE html>").repeated(99)
                                   : strCause == "half" ? film.left(film.size() / 2)
                                                        : QByteArray(511, 'x');
        // Flushed, because the site reads the file by its name and must find the whole content.
        QVERIFY(prepared.open() && prepared.write(content) && prepared.flush());
        if (strCause == "404")
            Site().Refuse("DeviceDownload", "", 4, 1, -1);
        // /dev/null is no folder, so nothing can be created beneath it, whatever rights the
        // process has.
        if (strCause == "folder")
            Rig::Configure("/dev/null/", 0);
        else if (strCause != "404")
            Site().SetAnswer("PreparedDownload", prepared.fileName().toStdString());
        const std::string strGuid =
            rig.AddFromDevice("cam-staff", "a.mp4", {}, strCause[0] == ' ' ? strCause : "");
        AWAIT_STORY(rig, strGuid, "add exceptionStop");
        QTRY_VERIFY(Rig::NoticeTexts().contains(reason));
        QVERIFY(!Rig::NoticeTexts().contains("a.mp4") && rig.Files().isEmpty());
    }

    void continuesAfreshOnceTheReasonIsMended()
    {
        Rig rig;
        Rig::Configure("/dev/null/", 0);
        const std::string strGuid = rig.AddFromDevice("cam-staff");
        AWAIT_STORY(rig, strGuid, "add exceptionStop");
        // The folder is read from the settings again when a download continues, so the file lands
        // in the new one.
        Rig::Configure(rig.Folder().path() + "/", 0);
        Rig::Command(strGuid, "continue");
        AWAIT_STORY(rig, strGuid, "add exceptionStop autoStop");
        QCOMPARE(rig.Files(), QStringList("film.mp4"));
    }

    void onlyWholeRecordingsAreKept()
    {
        const QByteArray film = Film(), half = film.left(film.size() / 2);
        // In MP4 a box begins with four bytes of length before its type, so 4 less than the
        // position of "moof" is a clean cut between two boxes.
        const QByteArray firstSecond = film.left(film.lastIndexOf("moof") - 4);
        const QByteArray length = "\r\nContent-Length: ";
        // Status line and body of answers that must leave no file. In the second the length agrees
        // with the half film, so only the judge can notice. The third has the whole film but the
        // wrong status. The last consists of whole boxes and merely lacks the rest.
        const std::pair<QByteArray, QByteArray> bad[] = {
            {"200 OK", half},
            {"200 OK" + length + QByteArray::number(half.size()), half},
            {"206 Partial Content" + length + QByteArray::number(film.size()), film},
            {"200 OK", film + "<html>"},
            {"200 OK", film + QByteArray(4096, '\0')},
            {"200 OK", film.left(film.indexOf("moof") - 4)}, // no picture
            {"200 OK", film.mid(film.indexOf("moof") - 4)},  // no index
            {"200 OK", firstSecond},
        };
        const QTemporaryDir folder;
        curl::libcurlRequestParam request;
        // Without a judge the request keeps any bytes that come with 200 OK, as
        // requestTrustsNobody shows with 600 letters.
        request.pfnNewJudge = NewRecordingJudge;
        request.strFilePath = folder.filePath("film.mp4").toStdString();
        const auto keeps = [&](const QByteArray& head, const QByteArray& body) {
            const RudeServer server("HTTP/1.1 " + head + "\r\n\r\n" + body);
            request.strUrl = server.m_strUrl;
            return curl::libcurlRequest(request);
        };
        for (const auto& [head, body] : bad) {
            QVERIFY2(!keeps(head, body), head);
            QCOMPARE(QDir(folder.path()).entryList(QDir::Files), QStringList());
        }
        {
            // Without a length the end is unknown, so the judge has to stop the transfer once
            // zeros follow the film.
            const RudeServer server("HTTP/1.1 200 OK\r\n\r\n" + film, 200 << 20);
            request.strUrl = server.m_strUrl;
            QVERIFY(!curl::libcurlRequest(request));
            QVERIFY(!server.m_bSentAll); // it does not wait for the end
        }
        // Not every device's writer ends a file with an index of its pieces.
        for (const QByteArray& good : {film, QByteArray(firstSecond).replace("Lavf", "Cam1")}) {
            // "Lavf" is the mark of libavformat, which closes such files with an index; its
            // absence proves a cut. Under another writer's mark the same bytes must pass.
            QVERIFY(keeps("200 OK", good));
            QVERIFY(Avlume::VideoReader().Open(request.strFilePath));
            QVERIFY(QFile::remove(QString::fromStdString(request.strFilePath)));
        }
    }

    void requestTrustsNobody()
    {
        Rig rig;
        curl::libcurlRequestParam request;
        request.strUserName = "operator";
        request.strPassword = "wrong";
        request.strFilePath = rig.Folder().filePath("a").toStdString();
        // Success gives the empty code without asking for the last error, which may stem from an
        // earlier request.
        const auto errorOf = [&](const std::string& strUrl) {
            request.strUrl = strUrl;
            return curl::libcurlRequest(request) ? Fundra::Error::ErrorCode()
                                                 : Fundra::Error::GetOwnLastError();
        };
        int iHttp = 0, iHttps = 0, iRtsp = 0;
        QVERIFY(Traitbook::NetPort::getUpnpInfo(iHttp, iHttps, iRtsp, "127.0.1.20", 0));
        // A refused login shows that the certificate was accepted first; under the other address
        // the certificate must stop the request before that.
        QCOMPARE(errorOf("https://127.0.1.20:" + std::to_string(iHttps)), curl::LoginRefused);
        // The same server under an address that its certificate does not name.
        QCOMPARE(errorOf("https://[::ffff:127.0.1.20]:" + std::to_string(iHttps)), curl::CertificateRefused);
        QCOMPARE(errorOf("file:///etc/hosts"), curl::AddressRefused);

        const QByteArray page(600, 'x');
        // The body has 600 bytes, so a length of 601 means a connection lost one byte early. The
        // redirect must not be followed. The good answer stays last, because each round begins by
        // checking that the folder is empty.
        const std::pair<QByteArray, Fundra::Error::ErrorCode> cases[] = {
            {"200 OK\r\nContent-Length: 601", curl::NoConnection},
            {"500 Error\r\nContent-Length: 600", curl::StatusRefused},
            {"302 Moved\r\nLocation: /other", curl::StatusRefused},
            {"401 Login\r\nWWW-Authenticate: Basic realm=\"a\"", curl::LoginRefused},
            {"200 OK", {}},
        };
        for (const auto& [head, error] : cases) {
            QCOMPARE(rig.Files(), QStringList());
            const RudeServer server("HTTP/1.1 " + head + "\r\n\r\n" + page);
            QCOMPARE(errorOf(server.m_strUrl), error);
            // The request carries a name and password throughout, but must not send them over
            // plain HTTP, even when the server asks for Basic.
            QVERIFY(!server.m_bGotLogin);
        }
        QCOMPARE(QFileInfo(rig.Folder().filePath("a")).size(), 600);
    }
};

TEST_MAIN(DeviceDownloadTest)
#include "DeviceDownloadTest.moc"
