/*
 * Switches a camera's two-way audio on or off and tells how many audio channels to offer. Starting
 * goes through a fixed chain: no other talk in the process, the user's right, then the detection,
 * and the talk itself last. A step that fails ends the chain.
 */
#include "playwindow/ui/LiveView/cell/CellTalk.h"

#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/AlarmAudioDection.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <QtWidgets/QWidget>

namespace KestroPlayWindow {

void SwitchTalkWithDetection(CLiveViewController& controller, unsigned uVoiceChannel, QWidget* pWindow)
{
    kestro::ICamera* pCamera = controller.GetPreviewCamera();
    if (!pCamera)
        return;
    if (controller.IsVoiceTalking(pCamera, true) || controller.IsVoiceTalking(pCamera, false)) {
        controller.StopVoiceTalk(pCamera, controller.GetNubraSession(), pWindow);
        return;
    }
    if (controller.IsAnyVoiceTalk()) {
        ShowInformationAndEvent(pWindow->metaObject()->tr("TheDeviceIsUnderTwo-wayAudio", nullptr), pWindow);
        return;
    }
    if (!HasRight(Viewdex::CPermissionManager::TwoWayAudio, *pCamera, pWindow))
        return;
    CAlarmAudioDection& detection = *CAlarmAudioDection::CreateInstance();
    const unsigned uHeard = pCamera->GetChannelNo(); // wherever the voice goes
    // Comes before the talk, so a failure here leaves no talk to be undone.
    if (!detection.StartWithTalk(*pCamera, uHeard)) {
        ShowFailure(*pCamera, pWindow->metaObject()->tr("FailedToEnableVoiceTalk", nullptr), pWindow);
        return;
    }
    detection.EndWithTalk(*pCamera, uHeard);
    // The controller may be destroyed while the talk is being started, so it is touched afterwards
    // only through this pointer.
    const QPointer<CLiveViewController> pAlive(&controller);
    controller.SetAudioDectionSwitching(true);
    controller.SetVoiceChannel(static_cast<int>(uVoiceChannel));
    // Without a talk nobody would report its end, so the detection is told here.
    if (!controller.StartVoiceTalk(true))
        detection.OnTalkEnded();
    if (pAlive)
        pAlive->SetAudioDectionSwitching(false);
}

unsigned AudioChannelCount(const kestro::CameraDeviceData& device)
{
    constexpr unsigned uMost = 100;
    // The unsigned type catches negative counts too, as they turn into huge numbers: -1 and 101
    // both give 2, while 0 and 100 stay.
    const auto uCount = static_cast<unsigned>(device.iAudioChannelCount);
    return uCount > uMost ? 2 : uCount;
}

} // namespace KestroPlayWindow
