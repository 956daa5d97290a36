// Two-way audio with the live camera, and its audio detection. The talk itself is the process's.

#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/AlarmAudioDection.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/CameraVoiceTalkController.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/VoiceIntercom.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <Traitbook/Audio.h>

using namespace KestroPlayWindow;
using Talk = CCameraVoiceTalkController;

// Works as a switch: if this kind of talk is already running with the camera, it is stopped and
// the result is true. So true means the request was carried out, not that a talk is now running.
bool CLiveViewController::StartVoiceTalk(bool bVoiceToDevice)
{
    kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !Talk::Instance())
        return false;
    if (IsVoiceTalking(pCamera, bVoiceToDevice)) {
        StopVoiceTalk(pCamera, GetNubraSession(), m_pParentWnd);
        return true;
    }
    StopVoiceTalk(pCamera, {}, nullptr); // of the other kind
    if (!HasRight(Viewdex::CPermissionManager::TwoWayAudio, *pCamera, m_pParentWnd))
        return false;
    // The talk controller is shared, and StartAnalogVoiceTalk may have left a channel set in it.
    // It has to be reset before the talk begins.
    Talk::Instance()->SetTalkChannel(-1, false);
    return BeginVoiceTalk(*pCamera, bVoiceToDevice);
}

// An analog channel's talk is run as a talk to the device, with an audio channel chosen
// beforehand. A running device talk with this camera is therefore stopped here, just as in
// StartVoiceTalk.
bool CLiveViewController::StartAnalogVoiceTalk()
{
    kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !Talk::Instance())
        return false;
    if (IsVoiceTalking(pCamera, true)) {
        StopVoiceTalk(pCamera, GetNubraSession(), m_pParentWnd);
        return true;
    }
    if (!HasRight(Viewdex::CPermissionManager::TwoWayAudio, *pCamera, m_pParentWnd))
        return false;
    Traitbook::CSingleVideoInputChannelNode input;
    const bool bRead = Traitbook::CSingleVideoInputChannelNode::GetSingleVideoInputCfg(
        input, pCamera->GetLoginHandle(), pCamera->GetChannelData().iSdkChannelNo);
    // Two cases end here: the read failed, and the device's error text is shown, or it succeeded
    // without listing an audio channel, and that text stays empty because there is no error to
    // quote.
    if (!bRead || input.vecAudioChannels.empty()) {
        emit SignalShowErrorString(bRead ? QString() : ErrorText(Fundra::Error::GetLastError()),
                                   QString::fromStdString(pCamera->GetDisplayName()),
                                   tr("DeviceNotSupportediDbsFCJu"));
        return false;
    }
    // Of several audio channels the first is taken. This must precede BeginVoiceTalk, which is not
    // told the channel.
    Talk::Instance()->SetTalkChannel(input.vecAudioChannels.front(), true);
    return BeginVoiceTalk(*pCamera, true);
}

// Every cell hears the process's talk controller: only the one that asked tells of a failure.
bool CLiveViewController::BeginVoiceTalk(kestro::ICamera& camera, bool bVoiceToDevice)
{
    Talk* pTalk = Talk::Instance();
    // Lasts only for the call below, so failures of talks begun by other cells are not reported
    // here.
    const QMetaObject::Connection relay =
        connect(pTalk, &Talk::SignalVoiceTalkFailed, this, &CLiveViewController::SignalShowErrorString);
    // After this call only locals may be used, which is why the result and the connection are kept
    // in them.
    const bool bStarted = pTalk->StartVoiceTalk(&camera, m_pParentWnd, GetNubraSession(), bVoiceToDevice);
    QObject::disconnect(relay); // this controller may be gone by now
    return bStarted;
}

void CLiveViewController::EndOwnVoiceTalk()
{
    if (Talk* pTalk = Talk::Instance())
        pTalk->EndTalkOf(parent());
}

// The end of a stream is passed on only while the talk controller is waiting for one; otherwise it
// is ignored.
void CLiveViewController::OnVoiceStreamEnded(unsigned uCode)
{
    if (const Talk* pTalk = Talk::Instance(); pTalk && pTalk->IsAwaitingEnd())
        NotifyVoiceTalkStopped(CVoiceIntercom::CloudStream, uCode);
}

void CLiveViewController::StopVoiceTalk(kestro::ICamera* pCamera, const std::string& strSession,
                                        QWidget* pWnd)
{
    if (Talk* pTalk = Talk::Instance())
        pTalk->StopVoiceTalk(pCamera, strSession, pWnd);
}

void CLiveViewController::StopCurrentVoiceTalk(QWidget* pWnd)
{
    if (Talk* pTalk = Talk::Instance())
        pTalk->StopCurrentVoiceTalk(pWnd);
}

// Without a talk controller nobody is talking, so callers need no check of their own.
bool CLiveViewController::IsVoiceTalking(const kestro::ICamera* pCamera, bool bVoiceToDevice) const
{
    return Talk::Instance() && Talk::Instance()->IsVoiceTalking(pCamera, bVoiceToDevice);
}

bool CLiveViewController::IsAnyVoiceTalk() const
{
    return Talk::Instance() && Talk::Instance()->IsAnyVoiceTalk();
}

void CLiveViewController::SetVoiceChannel(int iChannel)
{
    if (Talk* pTalk = Talk::Instance())
        pTalk->SetVoiceChannel(iChannel);
}

void CLiveViewController::NotifyVoiceTalkStopped(int iKind, unsigned uCode)
{
    if (Talk* pTalk = Talk::Instance())
        pTalk->NotifyVoiceTalkStopped(iKind, uCode);
}

// Note the sense of the flag: true ends the detection. Both ways use the camera that is live at
// the time of the call, so a stop after a change of camera is addressed to the new one.
bool CLiveViewController::SetAudioDection(bool bStop, unsigned uChannel)
{
    CAlarmAudioDection* pDetection = CAlarmAudioDection::CreateInstance();
    return bStop ? pDetection->StopAudioDection(GetPreviewCamera(), uChannel)
                 : pDetection->StartAudioDection(GetPreviewCamera(), m_pParentWnd, uChannel, true);
}

bool CLiveViewController::IsAudioDetection() const
{
    return CAlarmAudioDection::CreateInstance()->IsAudioDetection(GetPreviewCamera());
}
