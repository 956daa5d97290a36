#include "Replora/DownloadTransfer.h"

#include "site/Elements.h"
#include "site/Errors.h"
#include "site/Site.h"
#include "site/transfer/Pace.h"
#include "site/transfer/RecordingFile.h"
#include <Fundra/CodePage.h>
#include <Fundra/StringUtil.h>
#include <ULM/ULM.h>

#include <algorithm>

namespace Replora {

CDownloadTransfer::Job CDownloadTransfer::RecordingJob(const std::string& strGuid,
                                                       const std::vector<host::Recording>& vecRecordings,
                                                       const std::string& strName, bool bSound)
{
    Job job;
    job.strSubject = strGuid;
    if (!vecRecordings.empty()) {
        job.tBegin = vecRecordings.front().tBegin;
        job.tEnd = vecRecordings.back().tEnd;
    }
    job.fnWrite = [=, this]() -> Naming {
        const std::shared_ptr<Fundra::CWholeFile> pFile =
            Avlume::ClaimDownload(strName, bSound ? "wav" : "mp4");
        if (!pFile) {
            host::Fail(host::FileNotWritten);
            return {};
        }
        SetResult(pFile->Path());
        const auto write = bSound ? host::WriteSound : host::WriteRecording;
        if (!write(strGuid, vecRecordings, Fundra::UTF8ToLocal(pFile->UnfinishedPath()),
                   [this](double dFraction) { return GoOn(dFraction); }))
            return {};
        return [pFile] { return pFile->Finish(); };
    };
    return job;
}

bool CDownloadTransfer::Start(Job job)
{
    if (!host::Site::Instance().Call("StartDownload", job.strSubject))
        return false;
    if (m_bDownloading)
        return host::Fail(host::AlreadyRuns);
    EndThread(); // the last transfer may still be telling its end
    {
        const std::lock_guard lock(m_mutex);
        m_strSubject = job.strSubject;
        m_result = {{}, {}, job.tBegin, job.tEnd};
    }
    m_job = std::move(job);
    m_begin = std::chrono::steady_clock::now();
    m_uPercent = 0;
    m_bDownloading = true;
    return BeginThread(0);
}

void CDownloadTransfer::StopDownload(bool bElementGone, int iErrorModule, int iErrorCode)
{
    {
        const std::lock_guard lock(m_mutex);
        m_bElementGone = bElementGone;
        m_stopError = {iErrorModule, iErrorCode};
    }
    m_bDownloading = false;
}

std::string CDownloadTransfer::Subject() const
{
    const std::lock_guard lock(m_mutex);
    return m_strSubject;
}

std::uint64_t CDownloadTransfer::GetTotalFileSize() const
{
    return Fundra::CWholeFile::SizeSoFar(GetLastDownloadFileInfo().strPath);
}

Avlume::VideoFileInfo CDownloadTransfer::GetLastDownloadFileInfo() const
{
    const std::lock_guard lock(m_mutex);
    return m_result;
}

void CDownloadTransfer::SetResult(const std::string& strPath)
{
    const std::lock_guard lock(m_mutex);
    m_result.strPath = strPath;
}

bool CDownloadTransfer::IsWanted() const
{
    if (!m_bDownloading || IsThreadEnding())
        return false;
    if (host::Elements::Instance().Reach(m_job.strSubject))
        return true;
    // Not as an error of the device's library, which would suggest that it has no stream left.
    return host::Fail(Fundra::Error::GetLastError() == host::ChannelGone ? host::ChannelGone
                                                                         : host::NotLoggedIn);
}

bool CDownloadTransfer::GoOn(double dFraction)
{
    const auto isTooFast = [this] {
        const std::chrono::duration<double, std::milli> spent = std::chrono::steady_clock::now() - m_begin;
        const unsigned uLimit = m_uSpeedLimit;
        return uLimit > 0 && static_cast<double>(GetTotalFileSize()) * 8 > uLimit * spent.count();
    };
    while (isTooFast() && IsWanted())
        ULM_Sleep(10);
    if (!host::Pace(m_job.tEnd - m_job.tBegin, m_begin).WaitFor(dFraction, [this] { return IsWanted(); }))
        return false;
    const unsigned uPercent = std::min(static_cast<unsigned>(dFraction * 100), 99U);
    if (m_uPercent.exchange(uPercent) != uPercent)
        Notify(DownloadStates::PROGRESS);
    return true;
}

bool CDownloadTransfer::Run()
{
    Notify(DownloadStates::STARTED);
    Naming fnName;
    if (host::Site::Instance().Call("Transfer", m_job.strSubject) && IsWanted())
        fnName = m_job.fnWrite();
    // Whoever clears the flag decides how the transfer ends: this thread, or a stop.
    const bool bStopped = !m_bDownloading.exchange(false);
    const bool bNamed = fnName && !bStopped && (fnName() || host::Fail(host::FileNotWritten));
    fnName = {};
    if (bNamed)
        Finish();
    else
        Abandon(!bStopped);
    return false;
}

void CDownloadTransfer::Finish()
{
    Notify(DownloadStates::FILE_WRITTEN);
    if (m_job.fnRecombine) {
        Notify(DownloadStates::RECOMBINATION_STARTED);
        if (m_job.fnRecombine())
            Notify(DownloadStates::RECOMBINATION_FINISHED);
        else
            Notify(DownloadStates::RECOMBINATION_FAILED, Fundra::Error::GetLastError());
    }
    m_uPercent = 100;
    Notify(DownloadStates::FINISHED);
}

void CDownloadTransfer::Abandon(bool bFailed)
{
    SetResult({});
    m_uPercent = 0;
    std::unique_lock lock(m_mutex);
    const bool bElementGone = m_bElementGone;
    const Fundra::Error::ErrorCode stopError = m_stopError;
    lock.unlock();

    if (bFailed)
        return Notify(DownloadStates::FAILED, Fundra::Error::GetLastError());
    if (bElementGone)
        Notify(DownloadStates::FAILED, host::ChannelGone);
    else
        Notify(DownloadStates::STOPPED, stopError);
    host::Site::Instance().Call(
        "StopDownload", m_job.strSubject,
        Fundra::StringUtil::FormatString("%d %d %d", bElementGone, stopError.first, stopError.second));
}

void CDownloadTransfer::Notify(DownloadStates::State state, const Fundra::Error::ErrorCode& error) const
{
    DownloadNotification notification;
    notification.iState = state;
    notification.iFileIndex = 0;
    notification.iPercent = state == DownloadStates::FILE_WRITTEN ? 100 : static_cast<int>(m_uPercent);
    notification.strFilePath = GetLastDownloadFileInfo().strPath;
    notification.tBegin = m_job.tBegin;
    notification.tEnd = m_job.tEnd;
    notification.iErrorModule = error.first;
    notification.iErrorCode = error.second;
    m_job.fnNotify(notification);
}

} // namespace Replora
