#pragma once
// Runs a play window's slow device operations away from the GUI thread and reports their outcome. Tasks are
// posted on the GUI thread; a controller that goes meanwhile is left alone.

#include "playwindow/common/DoorCommands.h"
#include "playwindow/common/Lifeline.h"

#include <Fundra/Singleton.h>

#include <QtCore/QObject>

#include <functional>
#include <memory>

class CLiveViewController;

namespace Fundra {
class CTask;
}

namespace KestroPlayWindow {

class CDeviceChannel;

class CDeviceCfgManager : public QObject, public Fundra::CSingleton<CDeviceCfgManager>
{
    Q_OBJECT
public:
    // The tip is the action's translated name. All windows hear each result: it carries the asker's number.
    void PostDoorOperateTask(const std::string& strCommand, const kestro::LinkedAccessPointData& point,
                             const QString& strTip, quint64 uAsker = 0);
    void PostUnlockDoorTask(const UnlockDoorParam& param, int iDoor, int iCommand, quint64 uAsker = 0);
    void PostNetAppAbilityTask(int iLogin);
    void PostTrackEnableTask(CLiveViewController* pController);

    // The tasks' work, on a thread of the pool.
    void DoorOperate(const std::string& strCommand, const kestro::LinkedAccessPointData& point,
                     const QString& strTip, quint64 uAsker = 0);
    void UnlockDoor(const UnlockDoorParam& param, int iDoor, int iCommand, quint64 uAsker = 0);
    void GetNetAppAbility(int iLogin);

    // On the GUI thread, where the controller lives; only its device requests go to the pool.
    void TrackEnable(CLiveViewController* pController);

    // Two-way audio belongs to the GUI thread too: these tasks run there, in a later turn.
    void PostVoiceTalkTask(CLiveViewController* pController, int iVoiceChannel);
    void PostAnalogVoiceTalkTask(CLiveViewController* pController);
    void PostIPVoiceTalkTask(CLiveViewController* pController, bool bDeviceTalk);
    void VoiceTalk(CLiveViewController* pController, int iVoiceChannel);
    void IPVoiceTalk(CLiveViewController* pController, bool bDeviceTalk);

signals:
    void SignalUnlockDoorFinished(QString strTipInfo, quint64 uAsker);
    void SignalDoorOperateFinished(QString strTipInfo, quint64 uAsker);
    // The result is a CLiveViewController::TrackState, read back. All windows of the camera follow it.
    void SignalTrackEnableFinished(int iResult, const std::string& strCameraGuid);
    void SignalGetNetAppAbilityFinished(bool bShow);

private:
    void Post(const std::function<void()>& work);
    void PostToPool(const std::shared_ptr<Fundra::CTask>& pTask);
    void PostToGuiThread(const std::shared_ptr<Fundra::CTask>& pTask);
    int FinishTracking(const CDeviceChannel& channel, int iResult, const std::string& strCameraGuid);

    CLifeline m_lifeline; // the pool may outlive the manager when the process ends
};

} // namespace KestroPlayWindow
