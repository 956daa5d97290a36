#pragma once
// Switches a camera's audio detection and tells whether it is on. The calls wait for the device.

#include <KestroGUIToolkit/Singletons.h>

#include <QtCore/QObject>

class QWidget;

namespace kestro {
class ICamera;
}

class CAlarmAudioDection : public QObject, public KestroGUIToolkit::CObjectSingleton<CAlarmAudioDection>
{
public:
    bool IsAudioDetection(kestro::ICamera* pCamera) const; // on channel 1; false when it cannot be read
    bool StartAudioDection(kestro::ICamera* pCamera, QWidget* pParent, unsigned uChannel, bool bReserved);
    bool StopAudioDection(kestro::ICamera* pCamera, unsigned uChannel);

    bool IsAlarmForAudioDection(int iLogin) const; // whether that device can raise the alarm at all
    bool StartVoiceTalk(kestro::ICamera* pCamera, QWidget* pParent, bool bVoiceToDevice);
};
