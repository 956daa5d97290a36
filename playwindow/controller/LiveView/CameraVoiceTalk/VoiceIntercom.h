#pragma once
// Holds the process's one talk, and speaks what the camera's device needs for it: the device SDK, the
// consumer cloud or the Corvo platform. On the GUI thread.

#include "playwindow/common/DeviceLine.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/CorvoVoiceTalkMgr.h"

#include <kestro/kestro.h>

#include <QtCore/QObject>

#include <map>
#include <memory>
#include <string>

class QEventLoop;
class QWidget;

namespace NubraOpenSDKComm {
class CNubraOpenSDKPreview;
}

namespace KestroPlayWindow {

class CVoiceIntercom : public QObject
{
    Q_OBJECT

public:
    enum { CloudStream = 2 }; // the kind of voice stream whose end also ends the talk

    explicit CVoiceIntercom(QObject* pParent = nullptr);
    ~CVoiceIntercom() override;

    // False with the client's last error.
    bool StartVoice(kestro::UserID userID, kestro::ICamera* pCamera, const std::string& strSession,
                    bool bVoiceToDevice, QWidget* pParent);
    // For a window it waits, in an event loop without user input, until the cloud has ended the voice stream.
    void StopVoice(const std::string& strSession, bool bException, QWidget* pParent);
    void StopVoiceByUser(kestro::UserID userID, bool bException);
    void OnVoiceStreamEnded(int iKind, unsigned uCode);

    void SetTalkChannel(int iChannel, bool bUse);
    void SetVoiceChannel(int iChannel) { m_iVoiceChannel = iChannel; }

    bool IsTalking() const { return m_iSdkHandle != -1 || !m_strSession.empty() || m_corvo.IsStarted(); }
    bool IsAwaitingEnd() const { return m_pEndWait != nullptr; }
    kestro::UserID GetLastUserID() const { return m_lastUserID; } // a Corvo talk leaves it
    std::string GetDeviceGuid() const { return m_strDeviceGuid; } // only of a Corvo talk
    std::string GetSession() const { return m_strSession; }       // only of a cloud talk

signals:
    void SignalVoiceStarted(kestro::UserID userID, bool bVoiceToDevice);
    void SignalVoiceStopped(kestro::UserID userID, bool bException);
    void SignalAnalogChannelVoiceStarted(kestro::UserID userID);
    void SignalAnalogChannelVoiceStopped(kestro::UserID userID, bool bException);

private:
    bool StartCloudTalk(const kestro::ICamera& camera, const std::string& strSession);
    bool StartCorvoTalk(const kestro::ICamera& camera);
    bool StartSdkTalk(kestro::UserID userID, int iVoiceChannel);
    int VoiceChannelOf(const kestro::ICamera& camera, bool bVoiceToDevice) const;
    void StopCloudTalk(bool bWait);
    void StopSdkTalk(bool bException);

    int m_iTalkChannel = -1;
    bool m_bUseTalkChannel = false;
    int m_iVoiceChannel = 1;
    kestro::UserID m_lastUserID = -1;

    int m_iSdkHandle = -1;
    std::map<kestro::UserID, CDeviceLine> m_mapLines; // of the device SDK

    std::unique_ptr<NubraOpenSDKComm::CNubraOpenSDKPreview> m_pCloudPreview;
    std::string m_strSession;
    QEventLoop* m_pEndWait = nullptr;

    CCorvoVoiceTalkMgr m_corvo;
    std::string m_strDeviceGuid;
};

} // namespace KestroPlayWindow
