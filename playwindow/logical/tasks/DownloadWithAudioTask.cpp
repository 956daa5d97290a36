#include "playwindow/logical/tasks/DownloadWithAudioTask.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/controller/Download/CameraDownloadController.h"
#include "playwindow/controller/Playback/SearchTargetFileController.h"

#include <ULM/ULM.h>

namespace KestroPlayWindow {

DownloadWithAudioTask::DownloadWithAudioTask(CSearchCameraFileController* pSearch,
                                             const kestro::ICamera* pCamera,
                                             const kestro::IAudioInput* pAudioInput, std::time_t tBegin,
                                             std::time_t tEnd, std::string strName,
                                             const std::string& strComponent, const std::string& strGuid,
                                             QWidget* pParentWidget, QObject* pParent, bool bOption,
                                             bool bSecondOption, const std::string& strTargetCondition)
    : CChannelSpanTask({.closeHint = CloseHint::UnlessNotOffered, .bRecombines = true}, *pCamera, tBegin,
                       tEnd, std::move(strName), strComponent, strGuid, pParentWidget, pParent),
      m_pCameraController(new CCameraDownloadController(this)),
      m_pTargetSearch(strTargetCondition.empty() ? nullptr : new CSearchTargetFileController(this)),
      m_strAudioGuid(pAudioInput ? pAudioInput->GetGuid() : ""), m_bOption(bOption),
      m_bSecondOption(bSecondOption), m_strTargetCondition(strTargetCondition)
{
    Attach(m_pCameraController, pSearch, Qt::AutoConnection);
}

DownloadWithAudioTask::~DownloadWithAudioTask()
{
    Detach();
}

protocol::ProgressD DownloadWithAudioTask::GetProgressInfo()
{
    try {
        return CChannelSpanTask::GetProgressInfo();
    } catch (...) {
        return Progress(0, 0, {});
    }
}

bool DownloadWithAudioTask::PrepareTransfer()
{
    const auto* pCamera = FindElement<kestro::ICamera>();
    if (!m_pCameraController->SetParams(pCamera, m_bOption, RecordFileFormat(),
                                        CPlayWindowContext::Instance().GetLocalDataManager(),
                                        m_bSecondOption))
        return false;
    m_pCameraController->ReAllocSession(pCamera, m_tBegin, m_tEnd);
    return !HasTargetCondition() || SearchTargetFiles(*pCamera);
}

bool DownloadWithAudioTask::StartTransfer()
{
    const auto pAudioInput = m_strAudioGuid.empty()
                                 ? nullptr
                                 : std::dynamic_pointer_cast<kestro::IAudioInput>(LookUp(m_strAudioGuid));
    return (pAudioInput || m_strAudioGuid.empty()) &&
           m_pCameraController->StartDownloadByTime(m_vecFiles, m_tBegin, m_tEnd, m_strName,
                                                    pAudioInput.get(), {});
}

bool DownloadWithAudioTask::SearchTargetFiles(const kestro::ICamera& camera)
{
    using namespace Fundra::TimeUtil;
    const Replora::SearchFilesTargetTime time{TimeT2LocalTimeStrISO(m_tBegin), TimeT2LocalTimeStrISO(m_tEnd)};
    const Replora::SearchFilesTargetCond condition{camera.GetChannelNo(), m_strTargetCondition, {time}};
    m_pTargetSearch->SearchRecordFilesTarget({&camera, TimeT2StrDatetime(std::time(nullptr)), {condition}});
    while (m_pTargetSearch->IsSearching() && !IsStopped())
        ULM_Sleep(50);
    KeepFiles(m_pTargetSearch->GetSearchTargetFiles());
    m_pTargetSearch->ClearSearch();
    if (!IsStopped() && m_vecFiles.empty())
        Fail(Tr("NoFileFound"));
    return !IsStopped();
}

} // namespace KestroPlayWindow
