#pragma once
// Switches a camera's audio detection and tells whether it is on. The calls wait for the device, but for the
// end of one that a talk has switched on: that ends with it, whoever ends the talk.

#include "playwindow/common/DeviceLine.h"

#include <KestroGUIToolkit/Singletons.h>

#include <QtCore/QObject>

#include <functional>
#include <map>
#include <memory>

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
    // For the talk that is to begin. A detection that was on before is the device's own, and stays on.
    bool StartWithTalk(const kestro::ICamera& camera, unsigned uChannel);
    void EndWithTalk(const kestro::ICamera& camera, unsigned uChannel);
    void OnTalkEnded();

    bool IsAlarmForAudioDection(int iLogin) const; // whether that device can raise the alarm at all
    bool StartVoiceTalk(kestro::ICamera* pCamera, QWidget* pParent, bool bVoiceToDevice);

private:
    struct Device
    {
        KestroPlayWindow::CDeviceLine line;
        // By channel: the talk that has switched it on, or 0. Only the line's calls look at it.
        std::map<unsigned, std::shared_ptr<int>> mapTalks;
    };

    std::shared_ptr<int> TalkOf(int iLogin, unsigned uChannel);
    bool Ask(const kestro::ICamera* pCamera, bool bEnable, unsigned uChannel);

    std::map<int, Device> m_mapDevices; // by login
    int m_iTalk = 0;                    // the last one's number
    std::function<void()> m_fnEnd;      // of the detection that belongs to the talk
    QMetaObject::Connection m_talkEnds;
};
