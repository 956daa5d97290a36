#pragma once
// Downloads a span of a camera's recordings with the sound of an audio input. With a target condition it
// takes only what a search for that target finds, anew at each start.

#include "playwindow/logical/tasks/SpanTask.h"

namespace KestroPlayWindow {

class CCameraDownloadController;
class CSearchTargetFileController;

class DownloadWithAudioTask : public CChannelSpanTask
{
    Q_OBJECT

public:
    DownloadWithAudioTask(CSearchCameraFileController* pSearch, const kestro::ICamera* pCamera,
                          const kestro::IAudioInput* pAudioInput, std::time_t tBegin, std::time_t tEnd,
                          std::string strName, const std::string& strComponent, const std::string& strGuid,
                          QWidget* pParentWidget, QObject* pParent, bool bOption, bool bSecondOption,
                          const std::string& strTargetCondition);
    ~DownloadWithAudioTask() override;

    protocol::ProgressD GetProgressInfo() override; // never throws
    bool HasTargetCondition() const { return m_pTargetSearch != nullptr; }

private:
    bool PrepareTransfer() override;
    bool StartTransfer() override;
    bool SearchTargetFiles(const kestro::ICamera& camera); // false: stopped, or nothing found

    CCameraDownloadController* const m_pCameraController;
    CSearchTargetFileController* const m_pTargetSearch;
    const std::string m_strAudioGuid; // empty: no sound
    const bool m_bOption;
    const bool m_bSecondOption;
    const std::string m_strTargetCondition;
};

} // namespace KestroPlayWindow
