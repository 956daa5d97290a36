/*
 * Finds, keeps and hands over the recordings of a download by time span, and wires the transfer
 * controller that camera and audio input downloads share. The list of files comes from the
 * submitter's search or from one started here, and KeepFiles turns it into copies that the task
 * owns. Events of the controller run through onUpdateDownload into the common HandleNotification.
 * The controller is used unchecked after Attach, so nothing may call these methods before it or
 * after Detach.
 */
#include "playwindow/logical/tasks/SpanTask.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/controller/Playback/SearchCameraFileController.h"

namespace KestroPlayWindow {

namespace {

// The base keeps one CameraInfoData whatever the element is; an element that is no camera gets its
// record by way of its playback info.
kestro::CameraInfoData RecordOf(const kestro::IElement& element)
{
    if (const auto* pCamera = dynamic_cast<const kestro::ICamera*>(&element))
        return pCamera->GetCameraInfo();
    return Replora::CameraInfoOf(Replora::PlaybackInfoOf(element));
}

} // namespace

CSpanTask::CSpanTask(const Manners& manners, const kestro::IElement& element, std::time_t tBegin,
                     std::time_t tEnd, std::string strName, std::string strComponent, std::string strGuid,
                     QWidget* pParentWidget, QObject* pParent)
    : CTransferTask(manners, RecordOf(element), std::move(strName), std::move(strComponent),
                    std::move(strGuid), pParentWidget, pParent),
      m_tBegin(tBegin), m_tEnd(tEnd)
{
}

CSpanTask::~CSpanTask()
{
    qDeleteAll(m_vecFiles);
}

void CSpanTask::KeepFiles(const Files& vecFiles)
{
    // The exchange empties the member before the old copies are deleted, so it holds no dangling
    // pointers meanwhile.
    qDeleteAll(std::exchange(m_vecFiles, {}));
    // Null entries and files for which Duplicate gives null are dropped: the kept list holds no
    // null but may be shorter than the one passed in.
    for (const Replora::CPlaybackFile* pFile : vecFiles)
        if (Replora::CPlaybackFile* pCopy =
                pFile ? pFile->Duplicate(pFile->GetStreamBegTime(), pFile->GetStreamEndTime()) : nullptr)
            m_vecFiles.push_back(pCopy);
}

void CSpanTask::EndSearch()
{
    // The flag falls before the signal goes out, so a slot that asks IsSearchPending already gets
    // false.
    m_bSearchPending = false;
    emit SignalSearchEnded();
}

int CSpanTask::RecordFileFormat()
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    // Without a configuration the answer is 0, which differs from the AVI value 1, so nothing is
    // converted.
    return pConfig ? pConfig->GetRecordFileFormat() : 0;
}

void CChannelSpanTask::Attach(CBaseDownloadController* pController, CSearchCameraFileController* pSearch,
                              Qt::ConnectionType connection)
{
    m_pController = pController;
    connect(pController, &CBaseDownloadController::SignalPlaybackDownloadEvent, this,
            &CChannelSpanTask::onUpdateDownload, connection);
    if (pSearch)
        UseSearch(pSearch);
    // The cast gives null for an audio input and for an element that is gone, so only an existing
    // camera is observed. The weak pointer lets Detach unregister without keeping the camera
    // alive.
    if (const auto pCamera = std::dynamic_pointer_cast<kestro::ICamera>(LookUp(m_element.strGuid))) {
        pCamera->RegisterObserver(this);
        m_pObserved = pCamera;
    }
}

void CChannelSpanTask::Detach()
{
    // Unregistering comes first, since UpdateElementState uses the controller that is deleted
    // below.
    if (const auto pCamera = m_pObserved.lock())
        pCamera->UnregisterObserver(this);
    stop();
    delete m_pController;
}

void CChannelSpanTask::UseSearch(CSearchCameraFileController* pSearch)
{
    m_pSearch = pSearch;
    connect(pSearch, &CSearchCameraFileController::SignalNubraPlay, m_pController,
            &CBaseDownloadController::NubraPlayCallback);
}

CSpanTask::Files CChannelSpanTask::GetFoundFiles()
{
    Files vecFiles;
    // A search deleted in the meantime reads as null here: the list is then empty and the session
    // keeps its former value.
    if (m_pSearch) {
        m_pSearch->GetFiles(vecFiles);
        m_strNubraSession = m_pSearch->GetNubraSession();
    }
    return vecFiles;
}

bool CChannelSpanTask::StartSearch()
{
    UseSearch(new CSearchCameraFileController(this));
    connect(m_pSearch, &CSearchCameraFileController::SignalSearchFileComplete, this,
            &CChannelSpanTask::EndSearch);
    // Set before the search begins; set afterwards, it would overwrite an end that is signalled
    // during the call.
    m_bSearchPending = true;
    if (m_element.iElementType == kestro::ELEMENT_AUDIO_INPUT) {
        const auto* pAudioInput = FindElement<kestro::IAudioInput>();
        return m_pSearch->SearchAudioRecordFiles(pAudioInput, m_tBegin, m_tEnd);
    }
    return m_pSearch->SearchRecordFiles(FindElement<kestro::ICamera>(), m_tBegin, m_tEnd);
}

void CChannelSpanTask::StopTransfer()
{
    m_pController->StopDownload(false, 4, 0);
}

void CChannelSpanTask::AwaitEnd()
{
    m_pController->AwaitEnd();
}

void CChannelSpanTask::UpdateElementState(const Param& param)
{
    if (param.iChange != ELEMENT_REMOVED || param.strId != m_element.strGuid)
        return;
    // Marked as stopped first, so that a STOPPED event of the controller is taken for this start's
    // and reported.
    SetStopped();
    m_pController->StopDownload(true, 4, 0);
}

protocol::ProgressD CChannelSpanTask::GetProgressInfo()
{
    return Progress(m_pController->GetTotalDownloadPos(), m_pController->GetTotalFileSize(),
                    m_pController->GetLastDownloadFileName());
}

} // namespace KestroPlayWindow
