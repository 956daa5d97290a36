#pragma once
// Downloads a span of a camera's recordings.

#include "playwindow/logical/tasks/SpanTask.h"

namespace KestroPlayWindow {

class CCameraDownloadController;

class DownloadTask : public CChannelSpanTask
{
    Q_OBJECT

public:
    DownloadTask(CSearchCameraFileController* pSearch, const kestro::ICamera* pCamera, std::time_t tBegin,
                 std::time_t tEnd, std::string strName, const std::string& strComponent,
                 const std::string& strGuid, QWidget* pParentWidget, QObject* pParent, bool bOption,
                 const std::string& strExtraText);
    ~DownloadTask() override;

private:
    bool PrepareTransfer() override;
    bool StartTransfer() override;

    CCameraDownloadController* const m_pCameraController;
    const bool m_bOption;
    const std::string m_strExtraText;
};

} // namespace KestroPlayWindow
