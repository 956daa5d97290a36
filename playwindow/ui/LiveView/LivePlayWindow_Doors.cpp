// Doors, locks, the alarm lamp and the camera's alarms.

#include "playwindow/common/Notices.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/alarm/StreamPlayWindowAlarmListener.h"
#include "playwindow/ui/LiveView/cell/CellDoors.h"
#include "playwindow/ui/LiveView/cell/CellEntries.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"

#include <QtWidgets/QMenu>

using namespace KestroPlayWindow;

void CLivePlayWindow::CreateDoors()
{
    using Window = CLivePlayWindow;
    using Menu = CLiveViewMenuMgr;
    m_pDoors = new CCellDoors(this, *m_pLiveViewController, *m_pLiveViewMenuMgr);
    connect(m_pDoors, &CCellDoors::SignalFactsChanged, this, &Window::UpdateDoorEntries);
    connect(m_pDoors, &CCellDoors::SignalToolBarAbilityChanged, this, &Window::SignalToolBarAbilityChanged);
    connect(m_pDoors, &CCellDoors::signalDoorActionClicked, this, &Window::OnBtnDoorActionBtnClicked);
    connect(m_pLiveViewMenuMgr, &Menu::SignalLiveViewActionToggled, this, &Window::OnLiveViewActionToggled);
    connect(m_pLiveViewMenuMgr, &Menu::SignalDoorActionTriggered, this, &Window::OnDoorActionTriggered);
    if (const QMenu* pMenu = m_pLiveViewMenuMgr->GetMainMenu())
        connect(pMenu, &QMenu::aboutToShow, this, &Window::OnGetOtherStatus);
    connect(m_pOverlays->pToolBar, &CStreamPlayStateBarSupportTimeSlider::SignalAbilityChanged, this,
            &Window::UpdateMenuEntries);
}

void CLivePlayWindow::UpdateDoorEntries()
{
    const DoorFacts doors = m_pDoors->GetFacts();
    const LockAbility& locks = doors.locks;
    CStreamPlayStateBarSupportTimeSlider& bar = *m_pOverlays->pToolBar;
    bar.SetOpenLockVisible(locks.enKind == LockAbility::OneLock);
    bar.SetIntercomLockVisible(locks.enKind == LockAbility::TwoLocks);
    bar.SetDoorOperationVisible(locks.bOpen, locks.bClose, locks.bAlwaysOpen, locks.bRecovery);
    bar.SetDoorActionVisible(doors.bDoorLinked);
    EntriesOfDoors(doors).ApplyTo(*m_pLiveViewMenuMgr);
}

ToolBarAbility CLivePlayWindow::GetToolBarAbility() const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return {};
    const LiveViewMenuFacts facts(*pCamera, m_pLiveViewController->UpdateTrackMenu());
    ToolBarAbility ability = ToolBarAbilityOf(facts, pCamera->GetAbility(), m_pDoors->GetFacts());
    ability.strDeviceGuid = pCamera->GetDeviceGuid();
    return ability;
}

void CLivePlayWindow::OnDoorActionTriggered(CLiveViewMenuMgr::LiveViewActionType enumActionType)
{
    if (const auto order = m_pDoors->DoorOrderOf(enumActionType))
        ShowInformation(SendDoorCommand(*metaObject(), order->strCommand, order->point, order->strActionName),
                        this);
}

void CLivePlayWindow::OnBtnDoorActionBtnClicked(CLinkageAccessPoint::DoorActionType enumDoorActionType)
{
    if (enumDoorActionType < CLinkageAccessPoint::DoorOpen ||
        enumDoorActionType > CLinkageAccessPoint::DoorAlwaysClose)
        return;
    if (m_pDoors->IsOtherDoorChosen())
        ShowInformation(Tr("SaveTheChosenDoorFirst"), this); // the command would move the saved one
    else
        OnDoorActionTriggered(
            CLiveViewMenuMgr::LiveViewActionType(CLiveViewMenuMgr::ActionOpenDoor + int(enumDoorActionType)));
}

void CLivePlayWindow::UnlockDoor(int iLock, int iCommand)
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return;
    const QString strNotice = SendLockCommand(*metaObject(), UnlockDoorParam::Of(*pCamera), iLock, iCommand);
    if (!strNotice.isEmpty())
        ShowInformation(strNotice, this);
}

void CLivePlayWindow::OnLiveViewActionToggled(CLiveViewMenuMgr::LiveViewActionType enumActionType,
                                              bool bToggle)
{
    if (!m_pLiveViewMenuMgr->GetAction(enumActionType))
        return;
    if (enumActionType == CLiveViewMenuMgr::ActionElectricLock)
        SetElectricLock(bToggle);
    else if (enumActionType == CLiveViewMenuMgr::ActionAlarmLamp)
        SetAlarmLampState(bToggle);
}

void CLivePlayWindow::SetElectricLock(bool bOpen)
{
    m_pDoors->SetElectricLock(GetShownCamera(), bOpen);
}

void CLivePlayWindow::SetAlarmLampState(bool bOn)
{
    m_pDoors->SetAlarmLampState(GetShownCamera(), bOn);
}

void CLivePlayWindow::OnGetOtherStatus()
{
    m_pDoors->TakeSwitchesOutOfMenu();
}

bool CLivePlayWindow::GetOtherStatus(long lUserID, EnumOtherStatus enumStatus, bool& bStatus) const
{
    return CCellDoors::GetOtherStatus(static_cast<int>(lUserID), enumStatus, bStatus);
}

bool CLivePlayWindow::IsStateBarAlarm(kestro::Alarm::AlarmType enumAlarmType)
{
    return CStreamPlayWindowAlarmListener::IsStateBarAlarm(enumAlarmType);
}

void CLivePlayWindow::OnUpdateAlarmState(kestro::StrGUID guidAlarmChannel, std::string /*strAlarmPID*/,
                                         kestro::Alarm::AlarmType enumAlarmType, bool bStart,
                                         QString strAlarmName)
{
    CStreamPlayWindowAlarmListener::Instance().UpdateAlarmState(guidAlarmChannel, enumAlarmType, bStart,
                                                                strAlarmName);
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (pCamera && !guidAlarmChannel.empty() && pCamera->GetAlarmChannelGuid() == guidAlarmChannel &&
        IsStateBarAlarm(enumAlarmType))
        emit SignalCameraAlarmChanged(enumAlarmType, strAlarmName, bStart);
}

void CLivePlayWindow::ReportStandingAlarms(kestro::ICamera* pCamera)
{
    QList<QVariant> listAlarms;
    CStreamPlayWindowAlarmListener::Instance().GetCameraAlarms(pCamera, listAlarms);
    for (const QVariant& entry : qAsConst(listAlarms))
        if (const auto alarm = entry.value<AlarmParam>(); IsStateBarAlarm(alarm.enumAlarmType))
            emit SignalCameraAlarmChanged(alarm.enumAlarmType, alarm.strAlarmName, true);
}
