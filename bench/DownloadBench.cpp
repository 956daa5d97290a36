// What downloads cost: a file of 200 MB against libcurl alone, how soon a waiting download starts, how long
// commands hold the GUI thread, and what the idle pool takes.

#include "playwindow/controller/Download/RecordDownloader.h"
#include "playwindow/controller/Download/RecordRequest.h"
#include "tests/playwindow/logical/DownloadRig.h"

#include <Traitbook/NetPort.h>

#include <QtCore/QDeadlineTimer>
#include <QtCore/QElapsedTimer>
#include <QtCore/QTemporaryFile>
#include <QtWidgets/QApplication>

#include <curl/curl.h>
#include <future>

using namespace download;

namespace {

constexpr qint64 FileBytes = 200'000'000;
// Far above each limit that Judge is given, so a run that fails loses to a good one in std::min
// and fails the check if no good one comes. Divided by the 100 downloads of JudgeAdmission it is
// still 1e7.
constexpr double Failed = 1e9;

bool Judge(const std::string& strWhat, double dValue, double dAllowed)
{
    std::printf("%s: %.2f (at most %g)%s\n", strWhat.c_str(), dValue, dAllowed,
                dValue <= dAllowed ? "" : "  TOO MUCH");
    return dValue <= dAllowed;
}

double Milliseconds(const std::function<bool()>& fnWork)
{
    QElapsedTimer timer;
    timer.start();
    // The condition of the ternary runs to its end before the timer is read, so the time covers
    // the whole work. Work that returns false yields Failed instead of a short time that would
    // pass.
    return fnWork() ? static_cast<double>(timer.nsecsElapsed()) / 1e6 : Failed;
}

bool Await(const std::function<bool()>& fnDone)
{
    // Events are processed between the checks, because the awaited state may depend on this
    // thread's event loop. After 30 s the loop gives up, and the condition is asked once more, so
    // one that came true at the last moment still counts.
    for (const QDeadlineTimer deadline(30'000); !fnDone() && !deadline.hasExpired(); ULM_Sleep(1))
        QCoreApplication::processEvents();
    return fnDone();
}

double Bare(const Rig& rig, const std::string& strCamera)
{
    const kestro::CameraDeviceData device = Element(strCamera)->GetDeviceData();
    DevicePorts ports;
    Traitbook::NetPort::getUpnpInfo(ports.iHttp, ports.iHttps, ports.iRtsp, device.strAddress, 0);
    const std::string strUrl = RecordRequest(device.strAddress, ports, rig.Stream(strCamera), {}).strUrl;
    const std::string strPath = rig.Folder().filePath("bare").toStdString();
    const double dTime = Milliseconds([&] {
        std::FILE* pFile = std::fopen(strPath.c_str(), "wb");
        CURL* pCurl = curl_easy_init();
        curl_easy_setopt(pCurl, CURLOPT_URL, strUrl.c_str());
        curl_easy_setopt(pCurl, CURLOPT_PROXY, "");
        curl_easy_setopt(pCurl, CURLOPT_HTTPAUTH, CURLAUTH_DIGEST);
        curl_easy_setopt(pCurl, CURLOPT_USERNAME, device.strUserName.c_str());
        curl_easy_setopt(pCurl, CURLOPT_PASSWORD, device.strPassword.c_str());
        curl_easy_setopt(pCurl, CURLOPT_SSL_VERIFYPEER,
                         0L); // this process's own server; the yardstick does less
        // Without a write callback of its own, libcurl writes the body to this FILE with fwrite.
        curl_easy_setopt(pCurl, CURLOPT_WRITEDATA, pFile);
        // libcurl also reports CURLE_OK for an HTTP error page, so the length written has to match
        // too.
        const bool bWhole = curl_easy_perform(pCurl) == CURLE_OK && std::ftell(pFile) == FileBytes;
        curl_easy_cleanup(pCurl);
        // fclose stands first so that the file is closed after a failed transfer as well. It
        // writes out what is still buffered, which belongs to the measured time.
        return std::fclose(pFile) == 0 && bWhole;
    });
    ULM_DeleteFile(strPath);
    return dTime;
}

double ByDownloader(const Rig& rig, const std::string& strCamera)
{
    // Declared before the downloader and so destroyed after it, since the slot below refers to it.
    // The slot has no receiver object, so it runs in the thread that emits, while this one is
    // blocked in get() and handles no events.
    std::promise<bool> finished;
    CRecordDownloader downloader;
    QObject::connect(&downloader, &CRecordDownloader::signalUpdateDownloadState,
                     [&](const CPlaybackDownloadEvent& event) {
                         if (event.GetState() == event.FINISHED || event.GetState() == event.FAILED)
                             finished.set_value(event.GetState() == event.FINISHED);
                     });
    downloader.SetRecordDownloadParam(Element(strCamera), rig.Stream(strCamera), rig.m_tBegin,
                                      rig.m_tBegin + 2, "big", {});
    // If the start is refused, && skips get(), which would otherwise wait for a final state that
    // may not come.
    const double dTime =
        Milliseconds([&] { return downloader.StartDownload() && finished.get_future().get(); });
    ULM_DeleteFile(downloader.GetFilePath());
    return dTime;
}

bool JudgeTransfer(const std::string& strCamera, const std::string& strScheme)
{
    const Rig rig;
    QTemporaryFile prepared;
    // An index and pictures, as far as the downloader looks.
    QByteArray boxes;
    // QDataStream writes big-endian by default. Each box is a length that includes its own header,
    // then a type: 8 and 199,999,992 bytes add up to the 200,000,000 of the file.
    QDataStream(&boxes, QIODevice::WriteOnly)
        << quint32(8) << quint32(0x6D6F6F76) << quint32(FileBytes - 8) << quint32(0x6D646174);
    // Only 16 bytes are written, and resize extends the file to its full length. The rig's folder
    // must exist before Bare opens a file in it.
    if (!prepared.open() || prepared.write(boxes) != 16 || !prepared.resize(FileBytes) ||
        !rig.Folder().mkpath("."))
        return false;
    Site().SetAnswer("PreparedDownload", prepared.fileName().toStdString());
    double dBare = Failed;
    double dOurs = Failed;
    // Both ways take turns, and the best of three counts for each, so a disturbance in one round
    // does not decide the ratio.
    for (int iRound = 0; iRound < 3; ++iRound) {
        dBare = std::min(dBare, Bare(rig, strCamera));
        dOurs = std::min(dOurs, ByDownloader(rig, strCamera));
    }
    // Were dBare left at Failed, the division would give almost zero and pass, hence the check.
    // With 500 ms for libcurl alone, the downloader may take 600 ms.
    return Judge("200 MB by " + strScheme + ", times libcurl alone", dBare < Failed ? dOurs / dBare : Failed,
                 1.2);
}

bool JudgeAdmission()
{
    constexpr int Downloads = 100;
    Rig rig;
    Site().SetAnswer("DownloadHold", "0");
    // The mean over all adds is judged, so the hundred may take 1000 ms together. A count other
    // than 100 makes the result Failed.
    const double dTime = Milliseconds([&] {
        for (int i = 0; i < Downloads; ++i)
            rig.Add("cam-gate");
        return rig.m_vecGuids.size() == Downloads;
    });
    return Judge("ms until a download is admitted", dTime / Downloads, 10);
}

bool JudgeQueue()
{
    Rig rig;
    Site().SetAnswer("DownloadHold", "0");
    for (int i = 0; i < 17; ++i)
        rig.Add("cam-gate");
    // Sixteen transfers have begun and the seventeenth download is still waiting. Only from this
    // state does the pause below show how soon a freed place is taken.
    if (!Await([] { return Site().CountCalls("Transfer") == 16; }))
        return false;
    Rig::Command(rig.m_vecGuids.front(), "pause");
    // The clock starts after the pause command has returned; the time of commands themselves is
    // judged in JudgeCommands. A timeout in Await becomes Failed.
    return Judge("ms until a waiting download starts",
                 Milliseconds([] { return Await([] { return Site().CountCalls("Transfer") == 17; }); }), 100);
}

bool JudgeCommands()
{
    Rig rig;
    Site().SetAnswer("DownloadPace", "1");
    double dLongest = 0;
    for (const bool bFromDevice : {false, true}) {
        const std::string strGuid = bFromDevice ? rig.AddFromDevice("cam-lobby") : rig.Add("cam-gate", 60);
        for (const std::string strCommand : {"pause", "continue", "delete"}) {
            // Pause and delete wait until there is a file, so that they meet a download at work.
            // Continue follows its pause at once.
            if (strCommand != "continue" && !Await([&] { return !rig.Files().isEmpty(); }))
                return false;
            // The longest of the six commands counts, not their mean, since a single slow one is
            // enough to freeze the window.
            dLongest = std::max(dLongest, Milliseconds([&] {
                                    Rig::Command(strGuid, strCommand);
                                    return true;
                                }));
        }
    }
    return Judge("ms that a command holds the GUI thread", dLongest, 100);
}

bool JudgeIdlePool()
{
    // Called before the clock is read, so that what this first call sets up is not charged to the
    // idle time.
    Downloads();
    const std::clock_t begin = std::clock();
    ULM_Sleep(10'000);
    // std::clock counts the CPU time of the whole process. Over 10 s, 0.05 s of it are 0.5 %,
    // hence the factor 10.
    return Judge("% of a core for the idle pool",
                 static_cast<double>(std::clock() - begin) * 10 / CLOCKS_PER_SEC, 0.5);
}

} // namespace

int main(int argc, char** argv)
{
    const QApplication application(argc, argv);
    Site(); // it outlives the downloads
    // The braces fix the order from left to right: the idle pool is measured before any download
    // has run. Each check runs even if an earlier one failed.
    const bool abGood[] = {JudgeIdlePool(),
                           JudgeTransfer("cam-staff", "HTTP"),
                           JudgeTransfer("cam-lobby", "HTTPS"),
                           JudgeAdmission(),
                           JudgeQueue(),
                           JudgeCommands()};
    return std::ranges::count(abGood, false) == 0 ? 0 : 1;
}
