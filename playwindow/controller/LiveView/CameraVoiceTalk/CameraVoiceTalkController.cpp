#include "playwindow/controller/LiveView/CameraVoiceTalk/CameraVoiceTalkController.h"

#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/VoiceIntercom.h"

#include <QtCore/QLoggingCategory>
#include <QtWidgets/QWidget>

using namespace KestroPlayWindow;

namespace {

// Quiet unless switched on: QT_LOGGING_RULES="playwindow.talk.debug=true".
Q_LOGGING_CATEGORY(talkLog, "playwindow.talk", QtInfoMsg)

} // namespace

CCameraVoiceTalkController::CCameraVoiceTalkController(QObject* pParent)
    : QObject(pParent), m_pIntercom(new CVoiceIntercom(this))
{
    using Talk = CCameraVoiceTalkController;
    connect(m_pIntercom, &CVoiceIntercom::SignalVoiceStarted, this, &Talk::OnVoiceStarted);
    connect(m_pIntercom, &CVoiceIntercom::SignalVoiceStopped, this, &Talk::OnVoiceStopped);
    connect(m_pIntercom, &CVoiceIntercom::SignalAnalogChannelVoiceStarted, this,
            &Talk::OnAnalogChannelVoiceStarted);
    connect(m_pIntercom, &CVoiceIntercom::SignalAnalogChannelVoiceStopped, this,
            &Talk::OnAnalogChannelVoiceStopped);
}

CCameraVoiceTalkController::~CCameraVoiceTalkController()
{
    StopCurrentVoiceTalk(nullptr); // while the cells can still be told
}

bool CCameraVoiceTalkController::StartVoiceTalk(kestro::ICamera* pCamera, QWidget* pParent,
                                                const std::string& strSession, bool bVoiceToDevice)
{
    if (!pCamera || IsAwaitingEnd())
        return false;
    m_pOwner = pParent;
    bool bHandOver = false;
    if (IsAnyVoiceTalk() && !IsSameTalk(*pCamera, strSession)) {
        MakeRoom(strSession, pParent);
        if (m_pOwner != pParent)
            return false; // its live view has ended meanwhile, and the camera may be gone
    } else if (IsAnyVoiceTalk() && m_strCameraGuid != pCamera->GetGuid()) {
        bHandOver = m_bVoiceToDevice && bVoiceToDevice; // the device's talk serves all its cameras
        Report(m_bVoiceToDevice, false);
        LogEnd();
    }

    m_strCameraGuid = pCamera->GetGuid();
    if (bHandOver)
        Report(true, true);
    else if (!StartIntercom(*pCamera, strSession, bVoiceToDevice))
        return false;
    m_log.emplace(*pCamera);
    m_log->Write(CElementLog::TalkStarted);
    return true;
}

bool CCameraVoiceTalkController::IsSameTalk(const kestro::ICamera& camera,
                                            const std::string& strSession) const
{
    return m_pIntercom->GetLastUserID() == camera.GetLoginHandle() &&
           (strSession.empty() || strSession == m_pIntercom->GetSession()) &&
           m_pIntercom->GetDeviceGuid() == camera.GetDeviceGuid();
}

void CCameraVoiceTalkController::MakeRoom(const std::string& strSession, QWidget* pParent)
{
    const auto trace = [userID = m_pIntercom->GetLastUserID()](const char* szStep) {
        qCDebug(talkLog).nospace() << "==tpr== CCameraVoiceTalkController::StartVoiceTalk GetLastUserID = "
                                   << userID << szStep;
    };
    LogEnd();
    trace(" StopVoice in");
    m_pIntercom->StopVoice(strSession, false, pParent);
    trace(" StopVoice out");
}

bool CCameraVoiceTalkController::StartIntercom(kestro::ICamera& camera, const std::string& strSession,
                                               bool bVoiceToDevice)
{
    const kestro::UserID userID = camera.GetLoginHandle();
    const bool bReplacesTalk = IsAnyVoiceTalk();
    qCDebug(talkLog) << "==tpr== CCameraVoiceTalkController::StartVoiceTalk StartVoice in iNewUserID ="
                     << userID;
    m_pIntercom->SetTalkChannel(m_iTalkChannel, m_bUseTalkChannel);
    if (!m_pIntercom->StartVoice(userID, &camera, strSession, bVoiceToDevice, nullptr)) {
        const QString strError = ErrorText(Fundra::Error::GetLastError());
        if (bReplacesTalk)
            ReportEnd();
        m_strCameraGuid.clear();
        emit SignalVoiceTalkFailed(strError, {}, tr("FailedToEnableVoiceTalk"));
        return false;
    }
    m_bVoiceToDevice = bVoiceToDevice;
    qCDebug(talkLog) << "==tpr== CCameraVoiceTalkController::StartVoiceTalk StartVoice out iNewUserID ="
                     << userID;
    return true;
}

void CCameraVoiceTalkController::EndTalkOf(const QObject* pWindow)
{
    if (!pWindow || pWindow != m_pOwner)
        return;
    m_pOwner = nullptr;
    if (!IsAnyVoiceTalk())
        return;
    LogEnd();
    m_pIntercom->StopVoice({}, false, nullptr);
}

void CCameraVoiceTalkController::StopVoiceTalk(kestro::ICamera* pCamera, const std::string& strSession,
                                               QWidget* pParent)
{
    if (!IsVoiceTalking(pCamera, m_bVoiceToDevice))
        return;
    LogEnd();
    m_pIntercom->StopVoice(strSession, false, pParent);
}

void CCameraVoiceTalkController::StopCurrentVoiceTalk(QWidget* pParent)
{
    if (IsAnyVoiceTalk())
        m_pIntercom->StopVoice({}, false, pParent);
}

void CCameraVoiceTalkController::StopVoiceTalkByUser(kestro::UserID userID, bool bException)
{
    if (IsAnyVoiceTalk() && userID == m_pIntercom->GetLastUserID())
        m_pIntercom->StopVoiceByUser(userID, bException);
}

bool CCameraVoiceTalkController::IsVoiceTalking(const kestro::ICamera* pCamera, bool bVoiceToDevice) const
{
    return IsAnyVoiceTalk() && pCamera && !m_strCameraGuid.empty() && pCamera->GetGuid() == m_strCameraGuid &&
           bVoiceToDevice == m_bVoiceToDevice;
}

bool CCameraVoiceTalkController::IsAnyVoiceTalk() const
{
    return m_pIntercom->IsTalking();
}

bool CCameraVoiceTalkController::IsAwaitingEnd() const
{
    return m_pIntercom->IsAwaitingEnd();
}

void CCameraVoiceTalkController::SetTalkChannel(int iChannel, bool bUse)
{
    m_iTalkChannel = iChannel;
    m_bUseTalkChannel = bUse;
}

void CCameraVoiceTalkController::SetVoiceChannel(int iChannel)
{
    m_pIntercom->SetVoiceChannel(iChannel);
}

void CCameraVoiceTalkController::NotifyVoiceTalkStopped(int iKind, unsigned uCode)
{
    m_pIntercom->OnVoiceStreamEnded(iKind, uCode);
}

void CCameraVoiceTalkController::OnVoiceStarted(kestro::UserID userID, bool bVoiceToDevice)
{
    if (userID == m_pIntercom->GetLastUserID())
        Report(bVoiceToDevice, true);
}

void CCameraVoiceTalkController::OnVoiceStopped(kestro::UserID userID, bool /*bException*/)
{
    if (userID == m_pIntercom->GetLastUserID())
        ReportEnd();
}

void CCameraVoiceTalkController::OnAnalogChannelVoiceStarted(kestro::UserID userID)
{
    if (userID == m_pIntercom->GetLastUserID())
        emit SignalAnalogChannelVoiceTalkStateChanged(m_strCameraGuid, true);
}

void CCameraVoiceTalkController::OnAnalogChannelVoiceStopped(kestro::UserID userID)
{
    if (userID == m_pIntercom->GetLastUserID())
        emit SignalAnalogChannelVoiceTalkStateChanged(m_strCameraGuid, false);
}

void CCameraVoiceTalkController::Report(bool bVoiceToDevice, bool bTalk)
{
    if (bVoiceToDevice)
        emit SignalCameraVoiceTalkStateChanged(m_strCameraGuid, bTalk);
    else
        emit SignalIPCameraVoiceTalkStateChanged(m_strCameraGuid, bTalk);
}

void CCameraVoiceTalkController::ReportEnd()
{
    Report(true, false);
    Report(false, false);
    emit SignalAnalogChannelVoiceTalkStateChanged(m_strCameraGuid, false);
}

void CCameraVoiceTalkController::LogEnd()
{
    if (m_log)
        m_log->Write(CElementLog::TalkStopped);
}
