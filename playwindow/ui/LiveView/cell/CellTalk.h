#pragma once
// What a window does about two-way audio. It keeps nothing: the talk is the process's, detection the
// device's.

class CLiveViewController;
class QWidget;

namespace kestro {
struct CameraDeviceData;
}

namespace KestroPlayWindow {

// Starts the device's talk together with the camera's audio detection, which is as before when the talk has
// ended; or ends the camera's talk.
// Texts take the window's context; the window may be gone afterwards.
void SwitchTalkWithDetection(CLiveViewController& controller, unsigned uVoiceChannel, QWidget* pWindow);

// How many the menu offers; a number that no device has counts as two.
unsigned AudioChannelCount(const kestro::CameraDeviceData& device);

} // namespace KestroPlayWindow
