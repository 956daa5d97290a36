/*
 * Keeps a holder of badges in a window's top right corner for the camera in preview. StartPolling
 * registers the channel with the shared record poller and goes through FollowDisplaySwitch and
 * SetShown to ShowCameraStateBar, which fills in the badges. Later events change single badges
 * through ShowBadge. These paths end in UpdatePosition, the one place here that makes the holder
 * visible. The holder is created only when badges are first to be shown or a count-down is set, so
 * other methods must expect it to be null.
 */
#include "playwindow/ui/LiveView/standalone/WindowBadges.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/controller/LiveView/GetDeviceRecordStateManager.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/ui/LiveView/alarm/StreamPlayWindowAlarmListener.h"
#include "playwindow/ui/LiveView/badges/CameraStateParentBar.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"

#include <QtCore/QLoggingCategory>

#include <algorithm>
#include <utility>

namespace KestroPlayWindow {

namespace {

// Quiet unless switched on: QT_LOGGING_RULES="playwindow.badges.debug=true".
Q_LOGGING_CATEGORY(badgeLog, "playwindow.badges", QtInfoMsg)

using Bars = CCameraStateParentBar;

enum { UnrecordedChannel = 4 }; // channel type
enum { UnlimitedCloud = 2 };    // access mode

CGetDeviceRecordStateManager& Poller()
{
    return *CGetDeviceRecordStateManager::Instance();
}

// In a window 300 wide, a holder 40 wide below a title of 32 goes to x 300 - 58 - 10 - 1 = 231 and
// y 42. Holders narrower than 58 are placed as if they were that wide.
QPoint HolderPosition(int iWindowWidth, int iHolderWidth, int iTop)
{
    const int iMargin = iWindowWidth > 130 ? 10 : 5;
    return {iWindowWidth - std::max(iHolderWidth, 58) - iMargin - 1, iMargin + iTop};
}

} // namespace

CWindowBadges::CWindowBadges(QWidget* pWindow, const CLiveViewController& controller,
                             const CCellOverlays& overlays)
    : m_pWindow(pWindow), m_controller(controller), m_overlays(overlays)
{
}

CWindowBadges::~CWindowBadges()
{
    Unregister();
    // The member is emptied before the delete, so code that runs meanwhile finds no holder.
    delete std::exchange(m_pHolder, nullptr);
}

Bars& CWindowBadges::CreateHolder()
{
    if (!m_pHolder)
        m_pHolder = new Bars(m_pWindow);
    return *m_pHolder;
}

// --- polling ---

void CWindowBadges::StartPolling()
{
    const kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    // No camera counts as a zero channel and so leaves through the branch below; after it pCamera
    // is not null.
    const int iKind = pCamera ? pCamera->GetChannelData().iChannelType : ZeroChannel;
    if (iKind == ZeroChannel || iKind == UnrecordedChannel) {
        StopPolling();
        return;
    }
    // In this order, so that the poller keeps what it knows of a channel that stays.
    const Channel channel{int(pCamera->GetChannelNo()), pCamera->GetDeviceGuid()};
    Poller().AddDeviceChannel(channel.iNumber, channel.strDeviceGuid);
    Unregister();
    // Set only now, because Unregister empties this member and would otherwise take off the new
    // channel.
    m_registered = channel;
    FollowDisplaySwitch(Poller().IsCameraShow());
}

// The remembered siren, light and count-down are dropped too, so they do not turn up on the next
// camera.
void CWindowBadges::StopPolling()
{
    Unregister();
    m_bPolling = m_bSiren = m_bLight = m_bCountDown = false;
    if (m_pHolder)
        m_pHolder->SetCountDownRunning(false);
    SetShown(false);
}

void CWindowBadges::Unregister()
{
    // The exchange empties the member, so a second call does nothing and each registration is
    // removed once.
    if (const auto channel = std::exchange(m_registered, std::nullopt))
        Poller().RemoveDeviceChannel(channel->iNumber, channel->strDeviceGuid);
}

void CWindowBadges::FollowDisplaySwitch(bool bShow)
{
    // Without a registered channel the badges stay off even when the display is switched on.
    m_bPolling = bShow && m_registered;
    SetShown(m_bPolling);
}

// --- what shows ---

void CWindowBadges::SetShown(bool bShown)
{
    // Set before the badges are filled in, since that ends in UpdatePosition, which reads this
    // flag.
    m_bShown = bShown;
    if (bShown) {
        ShowCameraStateBar();
    } else if (m_pHolder) {
        m_pHolder->HideAllStateBars();
        m_pHolder->hide();
    }
}

void CWindowBadges::ShowCameraStateBar()
{
    Bars& holder = CreateHolder();
    // The poller knows the recording state; siren, light and count-down come from the members,
    // which are kept even while there is no holder. This restores the badges after
    // HideAllStateBars.
    holder.SetStateBarVisible(
        Bars::RecordBar,
        m_registered && Poller().GetChannelRecordState(m_registered->iNumber, m_registered->strDeviceGuid));
    holder.SetStateBarVisible(Bars::AudioAlarmBar, m_bSiren);
    holder.SetStateBarVisible(Bars::LightAlarmBar, m_bLight);
    holder.SetStateBarVisible(Bars::CountDownBar, m_bCountDown);
    ShowActiveAlarm();
}

void CWindowBadges::SetEnabled(bool bEnabled)
{
    m_bEnabled = bEnabled;
    UpdatePosition();
}

void CWindowBadges::ShowBadge(int iType, bool bVisible)
{
    if (m_pHolder)
        m_pHolder->SetStateBarVisible(iType, bVisible);
    UpdatePosition();
}

void CWindowBadges::ShowRecordState(bool bRecording, int iChannel, const std::string& strDeviceGuid)
{
    const kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    // Reports for other cameras are ignored. Channel number and device must both match, as the
    // number alone may occur on several devices.
    if (!pCamera || int(pCamera->GetChannelNo()) != iChannel || pCamera->GetDeviceGuid() != strDeviceGuid)
        return;
    // While camera or device is offline the badge stays as it is.
    if (const kestro::CameraInfoData info = pCamera->GetCameraInfo(); info.bOnline && info.bDeviceOnline)
        ShowBadge(Bars::RecordBar, bRecording);
}

void CWindowBadges::ShowAlarm(kestro::Alarm::AlarmType enType, const QString& strName, bool bStart)
{
    if (!m_pHolder)
        return;
    if (!bStart) {
        // The end of one alarm does not clear the badge directly; the listener is asked what is
        // still active.
        ShowActiveAlarm(); // another may go on
        return;
    }
    m_pHolder->SetAlarmType(int(enType), strName);
    ShowBadge(Bars::AlarmBar, true);
}

void CWindowBadges::ShowActiveAlarm()
{
    QList<QVariant> listAlarms;
    CStreamPlayWindowAlarmListener::Instance().GetCameraAlarms(m_controller.GetPreviewCamera(), listAlarms);
    if (m_pHolder && !listAlarms.isEmpty()) {
        // With several alarms at once, the last in the list gives the badge its type and name.
        const auto alarm = listAlarms.last().value<AlarmParam>();
        m_pHolder->SetAlarmType(int(alarm.enumAlarmType), alarm.strAlarmName);
    }
    ShowBadge(Bars::AlarmBar, !listAlarms.isEmpty());
}

void CWindowBadges::ShowSiren(bool bOn)
{
    m_bSiren = bOn;
    ShowBadge(Bars::AudioAlarmBar, bOn);
}

void CWindowBadges::ShowLight(bool bOn)
{
    m_bLight = bOn;
    ShowBadge(Bars::LightAlarmBar, bOn);
}

void CWindowBadges::SetCountDownVisible(bool bVisible)
{
    qCDebug(badgeLog) << "QLD bVisible is " << bVisible;
    const kestro::ICamera* pCamera = m_controller.GetPreviewCamera();
    const kestro::CameraDeviceData device = pCamera ? pCamera->GetDeviceData() : kestro::CameraDeviceData();
    // Only devices of the cloud category whose access mode is not UnlimitedCloud have a
    // count-down; for others nothing changes.
    if (device.iDeviceCategory != CloudCategory || device.iAccessMode == UnlimitedCloud)
        return;
    m_bCountDown = bVisible;
    // Creates the holder if need be, which ShowBadge would not do, and so the pointer can be used
    // on the next line.
    CreateHolder().SetStateBarVisible(Bars::CountDownBar, bVisible);
    m_pHolder->SetCountDownRunning(bVisible);
    UpdatePosition();
}

// --- where ---

void CWindowBadges::UpdatePosition()
{
    if (!m_pHolder)
        return;
    // All of these must hold; a holder without a visible badge is hidden as well.
    const bool bShow = m_bPolling && m_bShown && m_bEnabled && m_controller.GetPreviewCamera() &&
                       m_pHolder->HasVisibleStateBar();
    m_pHolder->setVisible(bShow);
    if (!bShow)
        return;
    // Comes before the move, because the position is worked out from the holder's width.
    m_pHolder->AdjustToWindowSize(m_pWindow->size());
    // Either bar at the top is enough to push the badges down, by the title's height in both
    // cases.
    const bool bBelowTitle = m_overlays.pTitle->isVisible() || m_overlays.pStateBar->isVisible();
    m_pHolder->move(HolderPosition(m_pWindow->width(), m_pHolder->width(),
                                   bBelowTitle ? m_overlays.pTitle->height() : 0));
    m_pHolder->raise();
}

} // namespace KestroPlayWindow
