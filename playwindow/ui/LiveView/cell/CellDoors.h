#pragma once
// A window's doors: links one to its camera, knows what the door and lock entries ask for, and switches the
// device's electric lock and alarm lamp. Door and lock commands are the window's to send, at once or as
// tasks.

#include "playwindow/common/DoorCommands.h"
#include "playwindow/ui/LiveView/door/DoorFacts.h"
#include "playwindow/ui/LiveView/door/LinkageAccessPoint.h"
#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"

#include <optional>

class CLiveViewController;

namespace KestroPlayWindow {

struct DoorOrder
{
    std::string strCommand;
    kestro::LinkedAccessPointData point;
    QString strActionName;
};

struct LockOrder
{
    int iLock = 0;
    int iCommand = LockOpen;
};

class CCellDoors : public QObject
{
    Q_OBJECT
public:
    // A child of the window, in whose words it speaks.
    CCellDoors(QWidget* pWindow, const CLiveViewController& controller, CLiveViewMenuMgr& menu);

    // When a camera has started: asks its device, once, and takes lock and lamp as off.
    void Start(const kestro::ICamera& camera);
    void UpdateLinkFacts(bool bAskDevices = true); // others may have linked a door or added a device
    DoorFacts GetFacts() const;

    // Nothing for other entries, without a linked door, and for locks before their camera has started.
    std::optional<DoorOrder> DoorOrderOf(CLiveViewMenuMgr::LiveViewActionType enActionType) const;
    std::optional<LockOrder> LockOrderOf(CLiveViewMenuMgr::LiveViewActionType enActionType) const;

    // Runs the dialog; the window may be gone when it returns.
    void LinkAccessPoint();
    bool IsOtherDoorChosen() const; // in the dialog, than the one that is saved

    // Of the camera's device; nothing happens without a camera.
    void SetElectricLock(const kestro::ICamera* pCamera, bool bOpen);
    void SetAlarmLampState(const kestro::ICamera* pCamera, bool bOn);
    void TakeSwitchesOutOfMenu();
    // Status 0 or 1 of the device; false leaves the result as it is.
    static bool GetOtherStatus(int iLogin, int iStatus, bool& bStatus);

signals:
    void SignalFactsChanged(); // or read again
    void SignalToolBarAbilityChanged();
    void signalDoorActionClicked(CLinkageAccessPoint::DoorActionType enumDoorActionType); // in the dialog

private:
    QString Tr(const char* szKey) const { return m_pWindow->metaObject()->tr(szKey, nullptr); }
    void AskForLocks(const kestro::ICamera& camera);
    bool HasStarted() const; // else the locks that are known are those of the camera before
    void SaveLink(kestro::ICamera& camera, const CLinkageAccessPoint::Keys& keys);
    bool Switch(const kestro::ICamera* pCamera, CLiveViewMenuMgr::LiveViewActionType enEntry, bool bOn,
                const char* szFailure);

    QWidget* const m_pWindow;
    const CLiveViewController& m_controller;
    CLiveViewMenuMgr& m_menu;
    std::string m_strCameraGuid; // the last one that started
    DoorFacts m_facts;
    QPointer<CLinkageAccessPoint> m_pDialog;
};

} // namespace KestroPlayWindow
