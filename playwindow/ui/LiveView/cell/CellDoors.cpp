#include "playwindow/ui/LiveView/cell/CellDoors.h"

#include "playwindow/common/Notices.h"
#include "playwindow/common/SdkError.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/ui/PTZ/Private/PTZHead.h"

#include <ArvexSDK/ArvexSDK.h>
#include <ArvexSDK/AuxiliaryControl.h>

#include <QtCore/QLoggingCategory>
#include <QtCore/QPointer>
#include <QtWidgets/QMenu>

#include <algorithm>

namespace KestroPlayWindow {

namespace {

// Quiet unless switched on: QT_LOGGING_RULES="playwindow.doors.debug=true".
Q_LOGGING_CATEGORY(doorLog, "playwindow.doors", QtInfoMsg)

using MenuMgr = CLiveViewMenuMgr;

struct DoorEntry
{
    MenuMgr::LiveViewActionType enType;
    LockCommand enCommand;
    const char* szName;
};
constexpr DoorEntry DOOR_ENTRIES[] = {
    {MenuMgr::ActionOpenDoor, LockOpen, "OpenDoor"},
    {MenuMgr::ActionCloseDoor, LockClose, "CloseDoor"},
    {MenuMgr::ActionDoorAlwaysOpen, LockAlwaysOpen, "AlwaysOpen"},
    {MenuMgr::ActionDoorAlwaysClose, LockAlwaysClose, "AlwaysClose"},
};

struct LockEntry
{
    MenuMgr::LiveViewActionType enType;
    LockOrder order;
};
constexpr LockEntry LOCK_ENTRIES[] = {
    {MenuMgr::ActionOpenLock, {0, LockOpen}},
    {MenuMgr::ActionOpenLock1, {0, LockOpen}},
    {MenuMgr::ActionOpenLock2, {1, LockOpen}},
    {MenuMgr::ActionLockOperationOpen, {0, LockOpen}},
    {MenuMgr::ActionLockOperationClose, {0, LockClose}},
    {MenuMgr::ActionLockOperationAlwaysOpen, {0, LockAlwaysOpen}},
    {MenuMgr::ActionLockOperationRecovery, {0, LockAlwaysClose}},
};

} // namespace

CCellDoors::CCellDoors(QWidget* pWindow, const CLiveViewController& controller, CLiveViewMenuMgr& menu)
    : QObject(pWindow), m_pWindow(pWindow), m_controller(controller), m_menu(menu)
{
}

void CCellDoors::Start(const kestro::ICamera& camera)
{
    if (std::exchange(m_strCameraGuid, camera.GetGuid()) != camera.GetGuid())
        m_facts.locks = {};
    AskForLocks(camera);
    m_menu.SetElecState(false);
    m_menu.SetSirenState(false);
    const QSignalBlocker blocker(this); // whoever shows the facts hears of the start itself
    UpdateLinkFacts();
}

bool CCellDoors::HasStarted() const
{
    const kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    return pCamera && pCamera->GetGuid() == m_strCameraGuid;
}

DoorFacts CCellDoors::GetFacts() const
{
    const kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    DoorFacts facts = m_facts;
    facts.bDoorLinked = pCamera && IsDoorLinked(pCamera->GetLinkedAccessPoint());
    if (!HasStarted())
        facts.locks = {};
    return facts;
}

void CCellDoors::AskForLocks(const kestro::ICamera& camera)
{
    const auto pHead = CPTZHead::Of(const_cast<kestro::ICamera&>(camera));
    pHead->Reads().Query([=] { return LockAbility::Of(*pHead->Camera()); },
                         [pThis = QPointer(this), strGuid = camera.GetGuid()](const LockAbility& locks) {
                             if (!pThis || pThis->m_strCameraGuid != strGuid ||
                                 std::exchange(pThis->m_facts.locks, locks) == locks)
                                 return;
                             emit pThis->SignalFactsChanged();
                             if (pThis->HasStarted())
                                 emit pThis->SignalToolBarAbilityChanged();
                         });
}

void CCellDoors::UpdateLinkFacts(bool bAskDevices)
{
    const bool bHadDoors = m_facts.bSiteHasDoors;
    if (bAskDevices && m_menu.GetAction(MenuMgr::ActionLinkToAccessControlPoint))
        m_facts.bSiteHasDoors = HasSiteDoors([pThis = QPointer(this)] {
            if (pThis)
                pThis->UpdateLinkFacts();
        });
    emit SignalFactsChanged();
    if (m_facts.bSiteHasDoors != bHadDoors && HasStarted()) // else the start tells
        emit SignalToolBarAbilityChanged();
}

std::optional<DoorOrder> CCellDoors::DoorOrderOf(MenuMgr::LiveViewActionType enActionType) const
{
    const auto* pEntry = std::ranges::find(DOOR_ENTRIES, enActionType, &DoorEntry::enType);
    const kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    if (pEntry == std::end(DOOR_ENTRIES) || !pCamera)
        return {};
    const kestro::LinkedAccessPointData point = pCamera->GetLinkedAccessPoint();
    if (point.strTarget.empty() && point.strDoorGuid.empty())
        return {};
    return DoorOrder{CommandText(pEntry->enCommand), point, Tr(pEntry->szName)};
}

std::optional<LockOrder> CCellDoors::LockOrderOf(MenuMgr::LiveViewActionType enActionType) const
{
    const auto* pEntry = std::ranges::find(LOCK_ENTRIES, enActionType, &LockEntry::enType);
    return pEntry == std::end(LOCK_ENTRIES) || !HasStarted() ? std::nullopt : std::optional(pEntry->order);
}

void CCellDoors::LinkAccessPoint()
{
    const kestro::ICamera* pAsked = m_controller.GetPreviewCamera();
    if (!pAsked)
        return;
    const std::string strCameraGuid = pAsked->GetGuid();
    const QPointer<CLinkageAccessPoint> pDialog = new CLinkageAccessPoint(m_pWindow);
    m_pDialog = pDialog;
    connect(pDialog, &CLinkageAccessPoint::signalDoorActionClicked, this,
            &CCellDoors::signalDoorActionClicked);
    if (const kestro::LinkedAccessPointData point = pAsked->GetLinkedAccessPoint(); IsDoorLinked(point))
        pDialog->SetAccessPoint({point.strLinkKey, point.strPointKey});

    const int iResult = pDialog->exec();
    if (!pDialog)
        return; // it went with the window
    const CLinkageAccessPoint::Keys keys = pDialog->GetAccessPoint();
    delete pDialog;
    if (iResult != QDialog::Accepted)
        return;
    kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    if (pCamera && pCamera->GetGuid() == strCameraGuid)
        SaveLink(*pCamera, keys);
    else
        ShowInformation(Tr("SaveFailed"), m_pWindow);
}

bool CCellDoors::IsOtherDoorChosen() const
{
    const kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    if (!m_pDialog || !pCamera)
        return false;
    const kestro::LinkedAccessPointData point = pCamera->GetLinkedAccessPoint();
    // By the door alone: it may have moved to another area.
    return !IsDoorLinked(point) || m_pDialog->GetAccessPoint().second != point.strPointKey;
}

void CCellDoors::SaveLink(kestro::ICamera& camera, const CLinkageAccessPoint::Keys& keys)
{
    kestro::LinkedAccessPointData point = camera.GetLinkedAccessPoint();
    const bool bSame = keys == std::pair(point.strLinkKey, point.strPointKey);
    std::tie(point.strLinkKey, point.strPointKey) = keys;
    ShowInformation(bSame || camera.SetLinkedAccessPoint(point) ? Tr("Saved") : Tr("SaveFailed"), m_pWindow);
    UpdateLinkFacts();
}

// What the entry shall show then. A click has flipped its mark already: after a refusal it goes back.
bool CCellDoors::Switch(const kestro::ICamera* pCamera, MenuMgr::LiveViewActionType enEntry, bool bOn,
                        const char* szFailure)
{
    const unsigned uType =
        enEntry == MenuMgr::ActionElectricLock ? ARVEX_DVR_ELECTRIC_LOCK : ARVEX_DVR_ALARM_LAMP;
    if (pCamera && ARVEX_DVR_AlarmHostAssistantControl(pCamera->GetLoginHandle(), uType, 1, bOn))
        return bOn;
    if (pCamera) {
        utilon::ReportSDKError("ARVEX_DVR_AlarmHostAssistantControl");
        ShowInformationAndEvent(Tr(szFailure) + ErrorText(Fundra::Error::GetOwnLastError()), m_pWindow);
    }
    const QAction* pEntry = m_menu.GetAction(enEntry);
    return pEntry && pEntry->data().toBool();
}

void CCellDoors::SetElectricLock(const kestro::ICamera* pCamera, bool bOpen)
{
    m_menu.SetElecState(Switch(pCamera, MenuMgr::ActionElectricLock, bOpen,
                               bOpen ? "UnlockingTheElectricLockFailed" : "LockingTheElectricLockFailed"));
}

void CCellDoors::SetAlarmLampState(const kestro::ICamera* pCamera, bool bOn)
{
    m_menu.SetSirenState(Switch(pCamera, MenuMgr::ActionAlarmLamp, bOn,
                                bOn ? "TurningOnTheAlarmLampFailed" : "TurningOffAlarmLampFailed"));
}

void CCellDoors::TakeSwitchesOutOfMenu()
{
    if (!m_controller.GetPreviewCamera())
        return;
    m_menu.RemoveElecLockAction();
    m_menu.RemoveAlarmLampAction();
    qCDebug(doorLog).nospace() << "[Dorwick]: The siren status is [" << false << "]";
}

bool CCellDoors::GetOtherStatus(int iLogin, int iStatus, bool& bStatus)
{
    ARVEX_DVR_OTHER_STATUS status;
    unsigned uReturned = 0;
    if (!ARVEX_DVR_GetDVRConfig(iLogin, ARVEX_DVR_GET_OTHER_STATUS, ARVEX_DVR_ALL_CHANNELS, &status,
                                sizeof(status), uReturned)) {
        utilon::ReportSDKError("ARVEX_DVR_GetDVRConfig");
        return false;
    }
    if ((iStatus != 0 && iStatus != 1) || status.byStatus[iStatus] > 1)
        return false;
    bStatus = status.byStatus[iStatus];
    return true;
}

} // namespace KestroPlayWindow
