#pragma once
// Switches a camera's audio detection and tells whether it is on. The calls wait for the device, but for the
// end of one that belongs to a talk: that ends with it, whoever ends the talk.

#include "playwindow/common/DeviceLine.h"

#include <KestroGUIToolkit/Singletons.h>

#include <QtCore/QObject>

#include <map>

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
    void EndWithTalk(const kestro::ICamera& camera, unsigned uChannel); // the one that is to begin
    void OnTalkEnded();

    bool IsAlarmForAudioDection(int iLogin) const; // whether that device can raise the alarm at all
    bool StartVoiceTalk(kestro::ICamera* pCamera, QWidget* pParent, bool bVoiceToDevice);

private:
    bool Ask(const kestro::ICamera* pCamera, bool bEnable, unsigned uChannel);

    std::map<int, KestroPlayWindow::CDeviceLine> m_mapLines; // by login: a late end must not undo a new start
    std::function<void()> m_fnEnd;                           // of the detection that belongs to the talk
    QMetaObject::Connection m_talkEnds;
};
