#pragma once
// Switches a camera's audio detection and tells whether it is on. The calls wait for the device, but for the
// end of one that belongs to a talk: that ends with it, whoever ends the talk.

#include "playwindow/common/DeviceLine.h"

#include <KestroGUIToolkit/Singletons.h>

#include <QtCore/QObject>

#include <atomic>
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
    void EndWithTalk(const kestro::ICamera& camera, unsigned uChannel); // the one that is to begin
    void OnTalkEnded();

    bool IsAlarmForAudioDection(int iLogin) const; // whether that device can raise the alarm at all
    bool StartVoiceTalk(kestro::ICamera* pCamera, QWidget* pParent, bool bVoiceToDevice);

private:
    struct Device
    {
        KestroPlayWindow::CDeviceLine line; // a late end must not undo a new start
        std::map<unsigned, std::shared_ptr<std::atomic_int>> mapLastAccepted; // by channel
    };

    KestroPlayWindow::DeviceOrder MakeOrder(int iLogin, bool bEnable, unsigned uChannel);
    bool Ask(const kestro::ICamera* pCamera, bool bEnable, unsigned uChannel);

    std::map<int, Device> m_mapDevices; // by login
    int m_iOrders = 0;
    std::function<void()> m_fnEnd; // of the detection that belongs to the talk
    QMetaObject::Connection m_talkEnds;
};
