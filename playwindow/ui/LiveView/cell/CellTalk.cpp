#include "playwindow/ui/LiveView/cell/CellTalk.h"

#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

#include <QtWidgets/QWidget>

namespace KestroPlayWindow {

void SwitchTalkWithDetection(CLiveViewController& controller, unsigned uVoiceChannel, QWidget* pWindow)
{
    const bool bDetecting = controller.IsAudioDetection();
    if (!bDetecting && controller.IsAnyVoiceTalk()) {
        ShowInformationAndEvent(pWindow->metaObject()->tr("TheDeviceIsUnderTwo-wayAudio", nullptr), pWindow);
        return;
    }
    controller.SetAudioDectionSwitching(bDetecting);
    if (bDetecting || controller.SetAudioDection(false, uVoiceChannel)) {
        const QPointer<CLiveViewController> pAlive(&controller);
        controller.SetVoiceChannel(static_cast<int>(uVoiceChannel));
        const bool bSwitched = controller.StartVoiceTalk(true);
        if (!pAlive)
            return;
        // Left on after a refused talk, detection would be out of step with every later one.
        if (bDetecting || !bSwitched)
            controller.SetAudioDection(true, uVoiceChannel);
    }
    controller.SetAudioDectionSwitching(false);
}

unsigned AudioChannelCount(const kestro::CameraDeviceData& device)
{
    constexpr unsigned uMost = 100;
    const auto uCount = static_cast<unsigned>(device.iAudioChannelCount);
    return uCount > uMost ? 2 : uCount;
}

} // namespace KestroPlayWindow
