/*
 * Runs the transfer of one recording on a worker thread and tells its course by a signal. The
 * parameters come first: they build the request and reserve a file path that no other downloader
 * in this process holds. The thread then works on a copy of the request, while the progress
 * callback turns byte counts into percent and notices a stop. Completion, a requested stop and
 * failure each try to clear the same downloading flag, and the one that finds it still set tells
 * the end.
 */
#include "playwindow/controller/Download/RecordDownloader.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/Log.h"
#include "playwindow/controller/Download/RecordRequest.h"
#include "playwindow/controller/Download/WholeRecording.h"

#include <Fundra/WholeFile.h>
#include <Traitbook/NetPort.h>
#include <kestro/Errors.h>

#include <map>

namespace KestroPlayWindow {

namespace {

using Fundra::StringUtil::FormatString;
using Fundra::StringUtil::StringReplaceInvalidChar;

constexpr int Attempts = 3;

// A file is made only when its first byte comes, so downloads tell each other which paths they have chosen.
// What another client writes shows on the disk.
std::mutex s_mutexPaths;
std::map<const CRecordDownloader*, std::string> s_mapPaths;

// The check and the entry happen under one lock, so two downloaders cannot both find the same path
// free. The holder's own entry does not count against it, but a file on the disk does. A new path
// replaces the holder's old one, so each downloader holds one path at most.
bool HoldPath(const CRecordDownloader* pHolder, const std::string& strPath)
{
    const std::lock_guard lock(s_mutexPaths);
    const auto holdsIt = [&](const auto& held) { return held.first != pHolder && held.second == strPath; };
    if (std::ranges::any_of(s_mapPaths, holdsIt) || Fundra::CWholeFile::IsTaken(strPath))
        return false;
    s_mapPaths[pHolder] = strPath;
    return true;
}

std::string NameByTimes(const std::string& strCamera, std::time_t tBegin, std::time_t tEnd)
{
    using Fundra::TimeUtil::TimeT2StrShortDatetime;
    return StringReplaceInvalidChar(strCamera) + TimeT2StrShortDatetime(tBegin) + "-" +
           TimeT2StrShortDatetime(tEnd);
}

} // namespace

CRecordDownloader::~CRecordDownloader()
{
    // The flag comes before the end of the thread, because the progress callback reads it to abort
    // a transfer that is still going on. The path is given back last, when the transfer no longer
    // needs it.
    m_bStop = true;
    EndThread();
    const std::lock_guard lock(s_mutexPaths);
    s_mapPaths.erase(this);
}

bool CRecordDownloader::SetRecordDownloadParam(const kestro::ICamera* pCamera,
                                               const std::string& strPlaybackUrl, std::time_t tBegin,
                                               std::time_t tEnd, const std::string& strFileName,
                                               const std::string& strRequestXml)
{
    if (!pCamera)
        return false;
    if (m_bDownloading) {
        LogInfo("", "CRecordDownloader::IsDownload");
        Fundra::Error::SetLastError(kestro::errors::AlreadyRuns);
        return false;
    }
    EndThread(); // the last transfer may still be telling its end

    const kestro::CameraDeviceData device = pCamera->GetDeviceData();
    LogInfo("", FormatString("[Log2.0][CAudioDownloadTask::downloadByPlaybackURLAnd8000] [strDeviceIP:%s]",
                             device.strAddress.c_str()));
    DevicePorts ports;
    Traitbook::NetPort::getUpnpInfo(ports.iHttp, ports.iHttps, ports.iRtsp, device.strAddress,
                                    pCamera->GetLoginHandle(0));

    // Held to the end, so that camera, times and request change together. ChoosePath takes the
    // lock on the paths inside this one; taking the two in the opposite order elsewhere could
    // deadlock.
    const std::lock_guard lock(m_mutex);
    m_camera = pCamera->GetCameraInfo();
    m_tBegin = tBegin;
    m_tEnd = tEnd;
    m_request = RecordRequest(device.strAddress, ports, strPlaybackUrl, strRequestXml);
    m_request.strUserName = device.strUserName;
    m_request.strPassword = device.strPassword;
    m_request.pUserData = this;
    m_request.pfnProgress = recvProgressFunc;
    m_request.pfnNewJudge = NewRecordingJudge;
    ChoosePath(strFileName);
    m_bParamSet = true;
    return true;
}

// The caller must hold m_mutex. A name such as ".." or an empty one, or a path that is taken, is
// replaced by camera and times with "-1", then "-2" and so on, until a path is free.
void CRecordDownloader::ChoosePath(const std::string& strFileName)
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    const std::string strFolder = pConfig ? pConfig->GetDownloadFolder() : "";
    std::string strName = StringReplaceInvalidChar(strFileName);
    // Names that mean a folder count as taken, also before the download folder is made.
    for (int iNumber = 1;
         strName.find_first_not_of('.') == std::string::npos || !HoldPath(this, strFolder + strName);
         ++iNumber)
        strName = NameByTimes(m_camera.strName, m_tBegin, m_tEnd) + "-" + std::to_string(iNumber) + ".mp4";
    m_request.strFilePath = strFolder + strName;
}

void CRecordDownloader::ResetParam()
{
    StopDownload(true, 14, 0);
    m_bParamSet = false;
}

void CRecordDownloader::UpdateFilePath()
{
    const std::lock_guard lock(m_mutex);
    ChoosePath(NameByTimes(m_camera.strName, m_tBegin, m_tEnd) + ".mp4");
}

std::string CRecordDownloader::GetFilePath() const
{
    const std::lock_guard lock(m_mutex);
    return m_request.strFilePath;
}

bool CRecordDownloader::StartDownload()
{
    if (!m_bParamSet)
        return false;
    // An earlier thread has to end before the flags are reset. If m_bStop were cleared first, that
    // thread would miss its stop and run on beside the new one.
    m_bStop = true;
    EndThread();
    m_iProgress = 0;
    m_bStop = false;
    m_bComplete = false;
    m_bDownloading = true;
    // Both are told before the thread begins, so that they come ahead of whatever the transfer
    // reports.
    Notify(CPlaybackDownloadEvent::PROGRESS);
    Notify(CPlaybackDownloadEvent::STARTED);
    return BeginThread(0);
}

void CRecordDownloader::StopDownload(bool, int iErrorModule, int iErrorCode)
{
    try {
        if (m_bDownloading.exchange(false)) { // or the transfer has just completed
            Fundra::Error::SetLastError(iErrorModule, iErrorCode);
            NotifyStop();
        }
        EndThread();
    } catch (const std::exception& exception) { // destructors stop, too
        LogError("", exception.what());
    }
    LogInfo("", "CRecordDownloader::StopDownload end the Thread");
}

bool CRecordDownloader::NotifyStop()
{
    // Read before the stop flag is set, because Run puts the progress back to 0 once the aborted
    // request returns.
    const int iReached = m_iProgress;
    m_bStop = true;
    m_bDownloading = false;
    NotifyAboutFile(CPlaybackDownloadEvent::STOPPED, iReached);
    return true;
}

bool CRecordDownloader::Run()
{
    LogError("", "[log2.0]CRecordDownloader:Run start");
    // The lock is held for the copy only. During the transfer other threads may ask for the path,
    // and the callback itself needs the mutex to tell about the file.
    std::unique_lock lock(m_mutex);
    Fundra::libcurlUtil::libcurlRequestParam request = m_request;
    lock.unlock();

    // Each attempt checks the path again, since a file may have appeared there since it was
    // chosen. A new path goes into both the shared request and the local copy, so the
    // notifications name the file that is really written.
    for (int iLeft = Attempts; iLeft > 0; --iLeft) {
        if (!HoldPath(this, request.strFilePath)) { // another client was faster
            UpdateFilePath();
            request.strFilePath = GetFilePath();
        }
        LogError("", FormatString("[log2.0]CRecordDownloader:libcurlRequest start[retry:%d]", iLeft));
        const bool bFetched = Fundra::libcurlUtil::libcurlRequest(request);
        if (!bFetched)
            m_iProgress = 0; // the file is gone
        if (bFetched || m_bStop) {
            LogError("", "[log2.0]CRecordDownloader:Run:download success");
            return false;
        }
    }
    const Fundra::Error::ErrorCode error = Fundra::Error::GetLastError();
    LogError("", FormatString("[log2.0]CRecordDownloader:Run:download failed[retry:%d]", 0));
    // A stop that comes just now has told its own end.
    if (m_bDownloading.exchange(false))
        NotifyAboutFile(CPlaybackDownloadEvent::FAILED, 0, error);
    return false;
}

std::uint64_t CRecordDownloader::recvProgressFunc(void* pUserData, double dTotal, double dDone, double,
                                                  double)
{
    enum { GoOn = 0, Abort = 1 };
    auto* const pDownloader = static_cast<CRecordDownloader*>(pUserData);
    if (!pDownloader)
        return Abort;
    // The total is 0 as long as the length is not known, and no percentage can be formed from it.
    if (dTotal == 0)
        return GoOn;
    if (pDownloader->m_bStop)
        return Abort;
    // An answer below 512 bytes is too small for a recording. Without this check a reply of 200
    // bytes would reach 100 percent and be told as finished.
    if (dTotal < SmallestRecording)
        return GoOn;
    // The cast cuts off the fraction, so 1999 of 2000 bytes give 99, and 100 is reached only when
    // all the bytes are there.
    const int iProgress = static_cast<int>(dDone * 100 / dTotal);
    if (iProgress < 100) {
        pDownloader->m_iProgress = iProgress;
        return GoOn;
    }
    pDownloader->Complete();
    return pDownloader->m_bComplete ? GoOn : Abort; // it has just been stopped
}

void CRecordDownloader::Complete()
{
    // The callback may come again with all bytes done. Only the call that clears the flag tells
    // the end; later ones find m_bComplete set and let the transfer go on.
    if (!m_bDownloading.exchange(false))
        return;
    m_bComplete = true;
    m_iProgress = 100;
    NotifyAboutFile(CPlaybackDownloadEvent::FILE_WRITTEN, 100);
    Notify(CPlaybackDownloadEvent::FINISHED);
    LogWarning("", FormatString("CRecordDownloader::recvProgressFunc iProgress: %d", 100));
}

void CRecordDownloader::Notify(CPlaybackDownloadEvent::StateType state)
{
    Replora::CDownloaderObserver::Param param;
    param.iState = state;
    emit signalUpdateDownloadState(CPlaybackDownloadEvent(param));
}

void CRecordDownloader::NotifyAboutFile(CPlaybackDownloadEvent::StateType state, int iPercent,
                                        const Fundra::Error::ErrorCode& error)
{
    Replora::CDownloaderObserver::Param param;
    param.iState = state;
    param.iFileIndex = 0;
    param.iPercent = iPercent;
    param.iErrorModule = error.first;
    param.iErrorCode = error.second;
    {
        // The lock ends with this block, before the signal. A slot that is called directly may
        // therefore ask for the file path.
        const std::lock_guard lock(m_mutex);
        param.camera = m_camera;
        param.strFilePath = m_request.strFilePath;
        param.tBegin = m_tBegin;
        param.tEnd = m_tEnd;
    }
    emit signalUpdateDownloadState(CPlaybackDownloadEvent(param));
}

} // namespace KestroPlayWindow
