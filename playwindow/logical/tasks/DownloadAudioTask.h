#pragma once
// Downloads a span of an audio input's recordings.

#include "playwindow/logical/tasks/SpanTask.h"

namespace KestroPlayWindow {

class CAudioDownloadController;

class DownloadAudioTask : public CChannelSpanTask
{
    Q_OBJECT

public:
    DownloadAudioTask(CSearchCameraFileController* pSearch, const kestro::IAudioInput* pAudioInput,
                      std::time_t tBegin, std::time_t tEnd, std::string strName,
                      const std::string& strComponent, const std::string& strGuid, QWidget* pParentWidget,
                      QObject* pParent, bool bOption);
    ~DownloadAudioTask() override;

private:
    bool PrepareTransfer() override;
    bool StartTransfer() override;
    void OnFileWritten(const Avlume::VideoFileInfo& file) override;

    CAudioDownloadController* const m_pAudioController;
};

} // namespace KestroPlayWindow
