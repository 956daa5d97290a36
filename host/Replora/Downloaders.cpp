#include "Replora/Downloaders.h"

#include "site/Elements.h"
#include "site/Errors.h"
#include "site/Site.h"
#include "site/transfer/RecordingFile.h"
#include <Fundra/CodePage.h>
#include <Fundra/StringUtil.h>
#include <QtCore/QDir>
#include <QtCore/QFileInfo>
#include <QtCore/QTemporaryDir>

#include <algorithm>

namespace Replora {

namespace {

using Fundra::StringUtil::FormatString;

std::vector<host::Recording> Within(const std::vector<CPlaybackFile*>& vecFiles, std::time_t tBegin,
                                    std::time_t tEnd)
{
    std::vector<host::Recording> vecRecordings;
    for (const CPlaybackFile* pFile : vecFiles) {
        const host::Recording part{std::max(tBegin, pFile->GetStreamBegTime()),
                                   std::min(tEnd, pFile->GetStreamEndTime())};
        if (part.tBegin < part.tEnd)
            vecRecordings.push_back(part);
    }
    std::ranges::sort(vecRecordings, {}, &host::Recording::tBegin);
    return vecRecordings;
}

bool WriteSoundBeside(const std::string& strVideoPath, const std::string& strAudioGuid,
                      const std::vector<host::Recording>& vecRecordings)
{
    if (!host::Site::Instance().Call("Recombine", strAudioGuid) ||
        !host::Elements::Instance().Reach(strAudioGuid))
        return false;
    const Avlume::NewFile pFile = Avlume::ClaimDownload(
        QFileInfo(QString::fromStdString(strVideoPath)).completeBaseName().toStdString(), "wav");
    if (!pFile)
        return host::Fail(host::FileNotWritten);
    return host::WriteSound(strAudioGuid, vecRecordings, Fundra::UTF8ToLocal(pFile->UnfinishedPath()),
                            [](double) { return true; }) &&
           (pFile->Finish() || host::Fail(host::FileNotWritten));
}

// Pictures that get their names together. Until then they are in a folder of their own, which goes with them.
class WaitingPictures
{
public:
    explicit WaitingPictures(const std::string& strFolder)
        : m_strFolder(strFolder), m_folder(PrepareIn(QString::fromStdString(strFolder)))
    {
    }

    bool Add(const std::string& strName, const std::string& strCameraGuid, std::time_t tTime)
    {
        m_vecNames.push_back(strName);
        Fundra::CWholeFile file(PathOf(m_vecNames.size()));
        return ((m_folder.isValid() && file.Open()) || host::Fail(host::FileNotWritten)) &&
               host::WritePicture(strCameraGuid, tTime, file) &&
               (file.Finish() || host::Fail(host::FileNotWritten));
    }

    bool Name() const
    {
        for (std::size_t i = 0; i < m_vecNames.size(); ++i) {
            const Avlume::NewFile pFile = Avlume::ClaimFile(m_strFolder, m_vecNames[i], "jpg");
            if (!pFile || !pFile->FinishWith(PathOf(i + 1)))
                return false;
        }
        return true;
    }

private:
    static QString PrepareIn(const QString& strFolder)
    {
        QDir().mkpath(strFolder);
        return strFolder + "unfinished.part-XXXXXX";
    }
    std::string PathOf(std::size_t uNumber) const
    {
        return m_folder.filePath(QString("%1.jpg").arg(uNumber)).toStdString();
    }

    const std::string m_strFolder;
    const QTemporaryDir m_folder;
    std::vector<std::string> m_vecNames;
};

} // namespace

CBaseDownloader::~CBaseDownloader()
{
    EndThread();
}

bool CBaseDownloader::SetAudioDownloadParams(const kestro::IAudioInput* pAudioInput)
{
    m_source = CameraInfoOf(PlaybackInfoOf(*pAudioInput));
    return host::Site::Instance().Call("SetDownloadParams", m_source.strGuid);
}

void CBaseDownloader::setNubraSession(const std::string& strSession)
{
    host::Site::Instance().Call("setNubraSession", m_source.strGuid, strSession.empty() ? "none" : "open");
}

void CBaseDownloader::NubraPlayCallback(int iType, int iErrorModule, int iErrorCode)
{
    host::Site::Instance().Call("NubraPlayCallback", Subject(),
                                FormatString("%d %d %d", iType, iErrorModule, iErrorCode));
}

bool CBaseDownloader::SetDownloadSpeed(unsigned uKilobitsPerSecond)
{
    if (!host::Site::Instance().Call("SetDownloadSpeed", Subject(), std::to_string(uKilobitsPerSecond)))
        return false;
    SetSpeedLimit(uKilobitsPerSecond);
    return true;
}

bool CBaseDownloader::StartDownloadByTime(const Files& vecFiles, std::time_t tBegin, std::time_t tEnd,
                                          const std::string& strFileName,
                                          const kestro::IAudioInput* pAudioInput, const std::string&)
{
    const std::vector<host::Recording> vecRecordings = Within(vecFiles, tBegin, tEnd);
    Job job = RecordingJob(m_source.strGuid, vecRecordings, strFileName,
                           m_source.iElementType == kestro::ELEMENT_AUDIO_INPUT);
    if (pAudioInput) {
        job.fnRecombine = [this, vecRecordings, strAudioGuid = pAudioInput->GetGuid()] {
            return WriteSoundBeside(GetLastDownloadFileInfo().strPath, strAudioGuid, vecRecordings);
        };
    }
    job.fnNotify = [this, source = m_source](const DownloadNotification& notification) {
        NotifyObservers(
            [&](CDownloaderObserver& observer) { observer.UpdateDownload({notification, source}); });
    };
    return Start(std::move(job));
}

bool CBaseDownloader::StartDownloadByTimeWndIndex(int, const Files& vecFiles, std::time_t tBegin,
                                                  std::time_t tEnd, const std::string& strFileName,
                                                  const kestro::IAudioInput* pAudioInput)
{
    return StartDownloadByTime(vecFiles, tBegin, tEnd, strFileName, pAudioInput, {});
}

bool CBaseDownloader::StartDownload(const Files& vecFiles, const std::vector<std::uint64_t>&,
                                    const std::vector<Avlume::VideoFileInfo>& vecInfos)
{
    const std::string strName =
        vecInfos.empty()
            ? m_source.strName
            : QFileInfo(QString::fromStdString(vecInfos.front().strPath)).completeBaseName().toStdString();
    return StartDownloadByTime(vecFiles, 0, std::time(nullptr), strName, nullptr, {});
}

bool CDownloaderCamera::SetParams(const kestro::ICamera* pCamera, bool, int iFileFormat,
                                  kestro::ILocalDataManager*, bool)
{
    m_source = pCamera->GetCameraInfo();
    m_pCamera = host::Site::Instance().FindCamera(m_source.strGuid);
    return host::Site::Instance().Call("SetDownloadParams", m_source.strGuid, std::to_string(iFileFormat));
}

bool CDownloaderCamera::ReAllocSession(const kestro::ICamera* pCamera, std::time_t, std::time_t)
{
    return pCamera && host::Site::Instance().Call("ReAllocSession", pCamera->GetGuid());
}

CTaskVideoDownloader::~CTaskVideoDownloader()
{
    EndThread();
}

bool CTaskVideoDownloader::SetParams(const kestro::ITask* pTask)
{
    m_pTask = std::dynamic_pointer_cast<kestro::ITask>(host::Elements::Instance().Find(pTask->GetGuid()));
    return m_pTask || host::Fail(host::ChannelGone);
}

bool CTaskVideoDownloader::StartDownloadByTime(const std::vector<CPlaybackFile*>& vecFiles,
                                               std::time_t tBegin, std::time_t tEnd,
                                               const std::string& strFileName)
{
    if (!m_pTask)
        return host::Fail(host::ChannelGone);
    Job job = RecordingJob(m_pTask->GetGuid(), Within(vecFiles, tBegin, tEnd), strFileName, false);
    job.fnNotify = [this, task = m_pTask->GetTaskInfo()](const DownloadNotification& notification) {
        NotifyObservers(
            [&](CTaskDownloaderObserver& observer) { observer.UpdateDownload({notification, task}); });
    };
    return Start(std::move(job));
}

bool CTaskVideoDownloader::getHeader(void* pHeader, int iLength) const
{
    QFile file(QString::fromStdString(GetDownloadPath()));
    return file.exists() && file.open(QIODevice::ReadOnly) &&
           file.read(static_cast<char*>(pHeader), iLength) == iLength;
}

CPictureDownloader::~CPictureDownloader()
{
    EndThread();
}

bool CPictureDownloader::StartDownload(const PictureDownloadParam& param)
{
    Job job;
    job.strSubject = param.camera.strGuid;
    job.fnWrite = [this, param]() -> Naming {
        SetResult(param.strFolder);
        // A process can open only about a thousand files, so each is closed and waits for its name.
        const auto pWaiting = std::make_shared<WaitingPictures>(param.strFolder + "/");
        double dDone = 0;
        for (const auto& [strName, iTime] : param.vecPictures)
            if (!GoOn(dDone++ / static_cast<double>(param.vecPictures.size())) ||
                !pWaiting->Add(strName, param.camera.strGuid, iTime))
                return {};
        return [pWaiting] { return pWaiting->Name(); };
    };
    job.fnNotify = [this, camera = param.camera](const DownloadNotification& notification) {
        NotifyObservers(
            [&](CPictureDownloaderObserver& observer) { observer.UpdateDownload({notification, camera}); });
    };
    return Start(std::move(job));
}

} // namespace Replora
