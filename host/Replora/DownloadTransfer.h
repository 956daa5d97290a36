#pragma once
// What all downloaders have in common: one transfer at a time on a thread of its own, its position and its
// end. Any thread may ask and stop. Its files get their names when it finishes; one that is stopped or fails
// leaves none and stands at 0.

#include "Replora/DownloadObservers.h"

#include "Avlume/Files.h"
#include <Fundra/Error.h>
#include <Fundra/Thread.h>

#include <chrono>
#include <functional>
#include <vector>

namespace host {
struct Recording;
}

namespace Replora {

class CDownloadTransfer : private Fundra::CSingleBaseThreadNoAssert
{
public:
    bool IsDownload() const { return m_bDownloading; }
    // Does not wait for the device: the transfer ends on its own thread, as stopped with that error pair, or
    // as failed when its element is gone.
    void StopDownload(bool bElementGone, int iErrorModule, int iErrorCode);
    void AwaitEnd() { EndThread(); } // of a transfer that was stopped or stands at 100

    unsigned GetTotalDownloadPos() const { return m_uPercent; } // 100 only when all is done
    unsigned GetCurDownloadPos() const { return m_uPercent; }   // of the file, and there is only one
    std::uint64_t GetTotalFileSize() const;                     // so far
    Avlume::VideoFileInfo GetLastDownloadFileInfo() const;

protected:
    // Gives the files that were written their names. It owns them: those without a name go with it.
    using Naming = std::function<bool()>;

    struct Job
    {
        std::string strSubject;  // the element's GUID
        std::time_t tBegin = -1; // of the recording
        std::time_t tEnd = -1;
        std::function<Naming()> fnWrite;   // nothing: ended early; on a failure the last error is set
        std::function<bool()> fnRecombine; // may be empty
        std::function<void(const DownloadNotification&)> fnNotify;
    };

    using CSingleBaseThreadNoAssert::EndThread; // for the destructor of whoever holds the observers

    // All but the notification.
    Job RecordingJob(const std::string& strGuid, const std::vector<host::Recording>& vecRecordings,
                     const std::string& strName, bool bSound);
    bool Start(Job job);
    std::string Subject() const;
    void SetSpeedLimit(unsigned uKilobitsPerSecond) { m_uSpeedLimit = uKilobitsPerSecond; }

    // For the job's functions.
    void SetResult(const std::string& strPath); // UTF-8
    bool GoOn(double dFraction);                // keeps the pace and tells the progress

private:
    bool Run() override;
    bool IsWanted() const;
    void Finish();
    void Abandon(bool bFailed);
    void Notify(DownloadStates::State state, const Fundra::Error::ErrorCode& error = {4, 0}) const;

    std::atomic<bool> m_bDownloading = false;
    std::atomic<unsigned> m_uPercent = 0;
    std::atomic<unsigned> m_uSpeedLimit = 0; // 0: none

    // Of the transfer's thread while it runs.
    Job m_job;
    std::chrono::steady_clock::time_point m_begin;

    mutable std::mutex m_mutex; // for the rest
    std::string m_strSubject;
    Avlume::VideoFileInfo m_result;
    bool m_bElementGone = false;
    Fundra::Error::ErrorCode m_stopError{4, 0};
};

} // namespace Replora
