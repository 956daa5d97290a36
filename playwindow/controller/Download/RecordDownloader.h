#pragma once
// Fetches one recording straight from its device, over HTTP or HTTPS, on a thread of its own. The signal
// comes on the thread that notices the change. Any thread may ask and stop.

#include "playwindow/event/DownloadEvents.h"

#include <Fundra/Thread.h>
#include <Fundra/libcurlUtil.h>
#include <ULM/ULM.h>

#include <QtCore/QObject>

namespace KestroPlayWindow {

class CRecordDownloader : public QObject, public Fundra::CSingleBaseThreadNoAssert
{
    Q_OBJECT

public:
    CRecordDownloader() = default;
    ~CRecordDownloader() override;

    // Refused while downloading.
    bool SetRecordDownloadParam(const kestro::ICamera* pCamera, const std::string& strPlaybackUrl,
                                std::time_t tBegin, std::time_t tEnd, const std::string& strFileName,
                                const std::string& strRequestXml);
    void ResetParam();     // stops, and wants new parameters
    void UpdateFilePath(); // by camera and times, in the present download folder

    bool StartDownload(); // from the first byte
    void StopDownload(bool bElementGone, int iErrorModule, int iErrorCode);
    virtual bool NotifyStop();

    bool IsDownload() const { return m_bDownloading; }
    int GetProgress() const { return m_iProgress; }
    std::string GetFilePath() const;

    static std::uint64_t recvProgressFunc(void* pUserData, double dTotal, double dDone, double dUploadTotal,
                                          double dUploadDone);

signals:
    void signalUpdateDownloadState(const KestroPlayWindow::CPlaybackDownloadEvent& eventDownload);

protected:
    bool Run() override;

private:
    void ChoosePath(const std::string& strFileName);
    void Complete();
    void Notify(CPlaybackDownloadEvent::StateType state);
    void NotifyAboutFile(CPlaybackDownloadEvent::StateType state, int iPercent,
                         const Fundra::Error::ErrorCode& error = {4, 0});

    std::atomic<bool> m_bParamSet = false;
    std::atomic<bool> m_bStop = false;
    std::atomic<bool> m_bDownloading = false;
    std::atomic<bool> m_bComplete = false;
    std::atomic<int> m_iProgress = 0;

    mutable ULM_Mutex m_mutex; // for the rest
    std::time_t m_tBegin = 0;
    std::time_t m_tEnd = 0;
    Fundra::libcurlUtil::libcurlRequestParam m_request;
    kestro::CameraInfoData m_camera;
};

} // namespace KestroPlayWindow
