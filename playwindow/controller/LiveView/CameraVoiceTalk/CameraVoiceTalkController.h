#pragma once
// The one place that knows which camera the operator talks with. There is at most one talk in the process:
// a new one takes the running one over or ends it. It belongs to the window that began it: others may show
// the same camera and go. On the GUI thread.

#include "playwindow/common/ElementLog.h"

#include <KestroGUIToolkit/Singletons.h>

#include <QtCore/QObject>

#include <optional>
#include <string>

class QWidget;

namespace KestroPlayWindow {
class CVoiceIntercom;
}

using KestroGUIToolkit::CObjectSingleton;

class CCameraVoiceTalkController : public QObject, public CObjectSingleton<CCameraVoiceTalkController>
{
    Q_OBJECT

public:
    explicit CCameraVoiceTalkController(QObject* pParent = nullptr);
    ~CCameraVoiceTalkController() override;

    // A talk is with the device itself, or with the camera behind it. Where a window is given, the talk is
    // its own, and the end of a cloud talk is awaited in an event loop: the caller may be gone afterwards.
    bool StartVoiceTalk(kestro::ICamera* pCamera, QWidget* pParent, const std::string& strSession,
                        bool bVoiceToDevice);
    // Also calls off its start that still waits. It never waits itself: no event loop may run while a
    // picture, its camera or its window goes.
    void EndTalkOf(const QObject* pWindow);
    // Of either kind, and of whichever window.
    void StopVoiceTalk(kestro::ICamera* pCamera, const std::string& strSession, QWidget* pParent);
    void StopCurrentVoiceTalk(QWidget* pParent);
    void StopVoiceTalkByUser(kestro::UserID userID, bool bException);

    bool IsVoiceTalking(const kestro::ICamera* pCamera, bool bVoiceToDevice) const;
    bool IsAnyVoiceTalk() const;
    bool IsAwaitingEnd() const;

    // Both for the next start. The talk channel, when it is used, replaces every other.
    void SetTalkChannel(int iChannel, bool bUse);
    void SetVoiceChannel(int iChannel);
    void NotifyVoiceTalkStopped(int iKind, unsigned uCode);

signals:
    void SignalCameraVoiceTalkStateChanged(const std::string& strCameraGuid, bool bTalk);
    void SignalIPCameraVoiceTalkStateChanged(const std::string& strCameraGuid, bool bTalk);
    void SignalAnalogChannelVoiceTalkStateChanged(const std::string& strCameraGuid, bool bTalk);
    void SignalVoiceTalkFailed(const QString& strErrorInfo, const QString& strObjectName,
                               const QString& strUnitInfo);

public slots:
    void OnVoiceStarted(kestro::UserID userID, bool bVoiceToDevice);
    void OnVoiceStopped(kestro::UserID userID, bool bException);
    void OnAnalogChannelVoiceStarted(kestro::UserID userID);
    void OnAnalogChannelVoiceStopped(kestro::UserID userID);

private:
    bool IsSameTalk(const kestro::ICamera& camera, const std::string& strSession) const;
    void MakeRoom(const std::string& strSession, QWidget* pParent);
    bool StartIntercom(kestro::ICamera& camera, const std::string& strSession, bool bVoiceToDevice);
    void Report(bool bVoiceToDevice, bool bTalk);
    void ReportEnd();
    void LogEnd();

    KestroPlayWindow::CVoiceIntercom* const m_pIntercom;

    // Of the talk that runs, or ran last.
    std::string m_strCameraGuid;
    std::optional<KestroPlayWindow::CElementLog> m_log;
    bool m_bVoiceToDevice = false;
    const QObject* m_pOwner = nullptr; // the window that asked for it last; only compared

    int m_iTalkChannel = -1;
    bool m_bUseTalkChannel = false;
};
