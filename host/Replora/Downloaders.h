#pragma once
// Fetch recordings, sound and pictures from the devices into new files; recordings and sound go into the
// download folder. They add the extension, and a number where the name is taken. Nothing that they are given
// need outlive the call. A test can refuse "StartDownload", or "Transfer" for a failure on the way.

#include "Replora/DownloadTransfer.h"
#include "Replora/PlaybackFile.h"

#include "kestro/LocalData.h"
#include <Fundra/Observers.h>

#include <memory>

namespace Replora {

class CBaseDownloader : public CDownloadTransfer,
                        public Fundra::CObserverableWrap<CBaseDownloader, CDownloaderObserver>
{
public:
    using Files = std::vector<CPlaybackFile*>;

    ~CBaseDownloader() override;

    bool SetAudioDownloadParams(const kestro::IAudioInput* pAudioInput); // its sound is what is downloaded
    void setNubraSession(const std::string& strSession);
    void NubraPlayCallback(int iType, int iErrorModule, int iErrorCode);
    bool SetDownloadSpeed(unsigned uKilobitsPerSecond); // 0: as fast as the device gives

    // What the files hold of the span, as one file. With an audio input its sound is left beside the video.
    bool StartDownloadByTime(const Files& vecFiles, std::time_t tBegin, std::time_t tEnd,
                             const std::string& strFileName, const kestro::IAudioInput* pAudioInput,
                             const std::string& strText);
    bool StartDownloadByTimeWndIndex(int iWindow, const Files& vecFiles, std::time_t tBegin, std::time_t tEnd,
                                     const std::string& strFileName, const kestro::IAudioInput* pAudioInput);
    // The whole files, under the name of the first record's path, or of the element.
    bool StartDownload(const Files& vecFiles, const std::vector<std::uint64_t>& vecSizes,
                       const std::vector<Avlume::VideoFileInfo>& vecInfos);

protected:
    kestro::CameraInfoData m_source;
};

class CDownloaderCamera : public CBaseDownloader
{
public:
    // Devices hand out MP4 whatever format is asked for.
    bool SetParams(const kestro::ICamera* pCamera, bool bOption, int iFileFormat,
                   kestro::ILocalDataManager* pLocalDataManager, bool bSecondOption);
    const kestro::ICamera* GetCamera() const { return m_pCamera.get(); }
    bool ReAllocSession(const kestro::ICamera* pCamera, std::time_t tBegin, std::time_t tEnd);

private:
    std::shared_ptr<const kestro::ICamera> m_pCamera;
};

class CDownloaderAudio : public CBaseDownloader
{
};

class CTaskVideoDownloader : public CDownloadTransfer,
                             public Fundra::CObserverableWrap<CTaskVideoDownloader, CTaskDownloaderObserver>
{
public:
    ~CTaskVideoDownloader() override;

    bool SetParams(const kestro::ITask* pTask);
    const kestro::ITask* getCurTask() const { return m_pTask.get(); }
    bool StartDownloadByTime(const std::vector<CPlaybackFile*>& vecFiles, std::time_t tBegin,
                             std::time_t tEnd, const std::string& strFileName);

    std::string GetDownloadPath() const { return GetLastDownloadFileInfo().strPath; }
    std::uint64_t GetFileSize() const { return GetTotalFileSize(); }
    bool getHeader(void* pHeader, int iLength) const; // the first bytes of the downloaded file

private:
    std::shared_ptr<const kestro::ITask> m_pTask;
};

struct PictureDownloadParam
{
    std::vector<std::pair<std::string, int>> vecPictures; // name, and time in seconds since 1970
    kestro::CameraInfoData camera;
    bool bFlag = false;
    std::string strFolder;
    int iKind = 0;
};

class CPictureDownloader : public CDownloadTransfer,
                           public Fundra::CObserverableWrap<CPictureDownloader, CPictureDownloaderObserver>
{
public:
    ~CPictureDownloader() override;

    bool StartDownload(const PictureDownloadParam& param);
};

} // namespace Replora
