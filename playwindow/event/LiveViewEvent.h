#pragma once
// One notice about the live view of a camera.

#include "playwindow/event/ErrorEvent.h"

#include <Livora/Livora.h>

#include <QtCore/QMetaType>

#include <string>

namespace KestroPlayWindow {

class CLiveViewEvent : public CErrorEvent
{
public:
    using StreamInfo = Livora::CPreviewObserver::StreamInfo;

    CLiveViewEvent();
    explicit CLiveViewEvent(const Livora::CPreviewObserver::Param& param);
    CLiveViewEvent(int iType, const std::string& strCameraGuid, const std::string& strFilePath,
                   int iErrorModule, int iErrorCode);

    int GetType() const { return m_iType; } // Livora::CPreviewObserver::Kind
    std::string GetCameraGuid() const { return m_strCameraGuid; }
    std::string GetFilePath() const { return m_strFilePath; }
    bool GetFlag() const { return m_bFlag; }
    int GetStatusValue() const { return m_iStatusValue; }
    const StreamInfo* GetStreamInfo() const { return &m_struStreamInfo; }

private:
    int m_iType = Livora::CPreviewObserver::STOPPED;
    std::string m_strCameraGuid;
    std::string m_strFilePath;
    bool m_bFlag = true;
    int m_iStatusValue = 0;
    StreamInfo m_struStreamInfo;
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(KestroPlayWindow::CLiveViewEvent)
