/*
 * Wraps the base window's live view steps so that badges, a dockable tool bar, goods labels and
 * the microphone's window follow what the camera does. Stream events reach OnCameraEvent, which
 * starts the badge polling, switches the countdown and reports the first picture. The badge
 * methods and slots only pass their calls on to m_pBadges. Changes of the bar meet in
 * UpdateHoverControls, which settles docking before anything is placed. The controller and the
 * overlays belong to the base, so the destructor has to let go of them before the base is
 * destroyed.
 */
#include "playwindow/ui/LiveView/StreamPlayWindow.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/GetDeviceRecordStateManager.h"
#include "playwindow/controller/LiveView/GoodsInfoOverlay.h"
#include "playwindow/ui/LiveView/audio/AudioStreamPlayWnd.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"
#include "playwindow/ui/LiveView/standalone/WindowBadges.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayToolBar.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Utilon/Utilon.h>

#include <QtCore/QLoggingCategory>
#include <QtCore/QScopedValueRollback>
#include <QtWidgets/QLabel>

using namespace KestroPlayWindow;
using Self = CStreamPlayWindow;
using Bar = CStreamPlayStateBarSupportTimeSlider;

namespace {

// Quiet unless switched on: QT_LOGGING_RULES="playwindow.window.debug=true".
Q_LOGGING_CATEGORY(windowLog, "playwindow.window", QtInfoMsg)

enum { DeviceTimeout = 7 }; // the SDK's error
enum { PreviewUsage = 26 }; // kind of an uploaded event

// Counts up from 1, so two windows of one run never share a number. The counter has no lock
// because widgets are built on the GUI thread.
quint64 NewAsker()
{
    static quint64 s_uLast = 0;
    return ++s_uLast;
}

// Holds either a valid time with error 0, or an invalid time with the SDK's last error.
struct DeviceClock
{
    QDateTime dtNow; // invalid: not read
    unsigned uError = 0;
};

// The parent may be gone when it returns.
DeviceClock RunWithChaseDialog(int iLogin, QWidget* pParent)
{
    // The work gets only the login handle, by value. It touches nothing of the window, which may
    // be closed while the dialog waits.
    return KestroGUIToolkit::CWaitWatcher().Run(
        [iLogin] {
            const QDateTime dtNow = CCellPlayback::DeviceTime(iLogin);
            // The error is fetched right after the query and in the same lambda, before a later
            // SDK call can replace it.
            return DeviceClock{dtNow, dtNow.isValid() ? 0 : ARVEX_DVR_GetLastError()};
        },
        pParent);
}

} // namespace

// The base is built first, so its controller and overlays can already be handed to the badges in
// the initialiser list. The options passed to the base stay fixed for the window's life.
CStreamPlayWindow::CStreamPlayWindow(const QList<CLiveViewMenuMgr::LiveViewActionType>& listLiveViewActions,
                                     const QList<PlaybackMenuParam::PlaybackActionType>& listPlaybackActions,
                                     CLiveViewControllerPlugin* pLiveViewPlugin,
                                     CLiveViewPlaybackPlugin* pPlaybackPlugin, QWidget* pParent,
                                     bool bSupportInstantPlayback, int iWindowType, bool /*bReserved*/)
    : CLivePlayWindow({.windowClass = staticMetaObject,
                       .iBarInset = 0,
                       .iWheelZoomMs = 500,
                       .bChecksRights = false,
                       .bAsksDevicesOnPress = false,
                       .bRefreshesOnPaint = false,
                       .bPlaybackHidesStreamKey = false,
                       .bDragsOtherPlay = true,
                       .bTakesLinkageOver = false},
                      listLiveViewActions, listPlaybackActions, pLiveViewPlugin, pPlaybackPlugin, pParent,
                      bSupportInstantPlayback, iWindowType),
      m_uAsker(NewAsker()), m_pGoodsOverlay(std::make_unique<CGoodsInfoOverlay>()),
      m_pBadges(std::make_unique<CWindowBadges>(this, *m_pLiveViewController, Overlays()))
{
    // Lets eventFilter see the surface's resizes, which the goods overlay has to follow.
    VideoSurface().installEventFilter(this);
    ConnectBadges();
    ConnectDeviceTasks();

    const Bar* pToolBar = Overlays().pToolBar;
    connect(this, &Self::signalHideAudio, pToolBar, &Bar::signalHideAudio);
    connect(this, &Self::signalHideLight, pToolBar, &Bar::signalHideLight);
    // The bar hides itself after its alarm popup; docked, it must stay.
    connect(pToolBar->findChild<CStreamPlayToolBar*>(), &CStreamPlayToolBar::signalHideToolBar, this,
            &Self::onHideTopWidgetAndToolBar);
    connect(pToolBar, &Bar::SignalChangedToolBarHeight, this, [this] {
        if (Overlays().bDocked)
            UpdateVideoLayout(); // its height comes off the picture's room
    });
    // The display can be null, and then there is no playback bar to listen for.
    if (const CInstantPlaybackDisplayWnd* pDisplay = GetInstantPlaybackWnd())
        connect(pDisplay, &CInstantPlaybackDisplayWnd::signalPlayBackToolBarShow, this,
                &Self::onShowPlaybackToolBar);
    connect(this, &Self::SignalToolBarAbilityChanged, this, [this] {
        if (IsLiveViewShown()) // else the bar is told when it comes back
            UpdateToolBarButtonState();
    });
    connect(this, &Self::SignalPlayTypeChanged, this, [this](bool bPlayback) {
        if (!bPlayback)
            RestoreLiveEntries();
    });
}

// Everything that needs the base's controller or overlays is undone here, while both still exist.
// The goods overlay is unregistered first, because the controller was given a bare pointer to it.
CStreamPlayWindow::~CStreamPlayWindow()
{
    SetGoodsInfoShown(false);
    // The member is null before the delete starts, so a call back into this window during it finds
    // no half-destroyed audio window.
    delete std::exchange(m_pAudioWnd, nullptr);
    // QObject would cut these connections only in its own destructor. By then this class's members
    // are gone, and a late signal would run a slot on a dead m_pBadges.
    CGetDeviceRecordStateManager::Instance()->disconnect(this);
    // The base's parts still signal while they go.
    Overlays().pToolBar->disconnect(this);
    Overlays().pToolBar->findChild<CStreamPlayToolBar*>()->disconnect(this);
    Overlays().pStateBar->disconnect(this);
    disconnect(this, &Self::SignalPlayTypeChanged, this, nullptr);
    // Goes after the disconnects, since the slots that were cut off above use it.
    m_pBadges.reset();
}

// --- live view ---

bool CStreamPlayWindow::StartLiveView(const std::string& strCameraGuid, int iStreamType, bool bFlag)
{
    // Taken before the base starts, so the time needed to connect counts towards the wait that
    // ReportFirstPicture measures.
    m_llLiveStartMs = QDateTime::currentMSecsSinceEpoch();
    LiveMenu().SetBallLinkChecked(CLiveViewMenuMgr::BallLinkNone);
    {
        // The flag holds only during the base's start. The rollback also resets it on the early
        // return, and the inner block ends it before StopOtherPlay runs.
        const QScopedValueRollback starting(m_bStartingLiveView, true);
        if (!CLivePlayWindow::StartLiveView(strCameraGuid, iStreamType, bFlag))
            return false;
    }
    // Reached only after a successful start, so a failed one does not stop the microphone from
    // here.
    StopOtherPlay();
    if (!IsLiveViewShown())
        GotoLiveView(false); // the microphone had not taken the place of recordings yet
    UpdateTitleName();
    LiveMenu().UpdateSmartRuleState();
    return true;
}

void CStreamPlayWindow::StopLiveView()
{
    // Comes before the base's stop, while the controller still has the preview to unregister the
    // goods labels from. UpdateHoverControls follows the stop because a docked bar gives up its
    // room once live view no longer works.
    EndCameraWork();
    CLivePlayWindow::StopLiveView();
    UpdateHoverControls();
}

// Used both when live view stops and when the shown camera is removed. Running it twice for one
// camera does no harm to the labels, as SetGoodsInfoShown unregisters only once.
void CStreamPlayWindow::EndCameraWork()
{
    SetGoodsInfoShown(false);
    m_pBadges->StopPolling();
}

// The stop may be reported when live view is already working again. The polling and the alarm
// signs are reset in either case, but the labels, the tip and the painting are left alone if
// something plays.
void CStreamPlayWindow::SetLiveViewStopState(kestro::ICamera* pCamera)
{
    CLivePlayWindow::SetLiveViewStopState(pCamera);
    m_pBadges->StopPolling(); // a camera that plays by now reports its connection after this
    emit signalHideAudio();
    emit signalHideLight();
    if (IsLiveViewWorking())
        return;
    SetGoodsInfoShown(false);
    ClearEventTip();
    VideoSurface().setUpdatesEnabled(true); // or the last picture would be back after a microphone
}

void CStreamPlayWindow::OnPlaybackElementRemoved(const std::string& strGuid)
{
    // IsOtherPlaying is asked first because m_pAudioWnd is null until its first use. Microphone
    // and camera are checked apart, as the GUID may belong to either.
    if (IsOtherPlaying() && m_pAudioWnd->GetAudioInput()->GetGuid() == strGuid)
        StopOtherPlay();
    // Has to run before the base handles the removal, after which GetPreviewCamera may no longer
    // name this camera.
    if (const kestro::ICamera* pCamera = GetPreviewCamera(); pCamera && pCamera->GetGuid() == strGuid)
        EndCameraWork();
    CLivePlayWindow::OnPlaybackElementRemoved(strGuid);
}

void CStreamPlayWindow::OnCameraEvent(kestro::ICamera& camera, int iType)
{
    switch (iType) {
    case CPreviewObserver::STARTED:
        UpdateToolBarButtonState();
        break;
    case CPreviewObserver::STREAM_CONNECTED:
        m_pBadges->StartPolling();
        break;
    case CPreviewObserver::STREAM_LOST:
        // A lost stream ends its countdown too, while a connection that failed only hides the
        // state bar.
        SetCountDownVisible(false);
        [[fallthrough]];
    case CPreviewObserver::CONNECT_FAILED:
        SetCameraStateBarShown(false);
        break;
    case CPreviewObserver::PLAYING: {
        // The two calls take opposite senses: a stored 1 gives the menu false and the controller
        // true, and other values give the reverse. Both must change together.
        const bool bRuleShown = camera.GetCameraInfo().iSmartRuleShown == 1;
        LiveMenu().SetSmartRuleState(!bRuleShown);
        m_pLiveViewController->OpenSmartRule(bRuleShown);
        SetCountDownVisible(true);
        break;
    }
    case CPreviewObserver::PICTURE_SIZE_KNOWN:
        ReportFirstPicture(camera);
        break;
    case CPreviewObserver::RESTART_WANTED:
    case CPreviewObserver::CLOUD_TIME_LIMIT:
        // The two events share one call: a wanted restart shows the countdown and the time limit
        // hides it.
        SetCountDownVisible(iType == CPreviewObserver::RESTART_WANTED);
        break;
    }
}

// Reports one wait per start. A size that becomes known again later finds the start time at 0 and
// returns.
void CStreamPlayWindow::ReportFirstPicture(const kestro::ICamera& camera)
{
    using Uploader = utilon::CEventUploadMgr;
    if (m_llLiveStartMs == 0)
        return;
    // Reading the start time also clears it. A start at 10000 with the picture at 11200 gives 1200
    // ms, of which only the level from getConsumptionLevel is uploaded.
    const qint64 llWaited = QDateTime::currentMSecsSinceEpoch() - std::exchange(m_llLiveStartMs, 0);
    const bool bCloud = IsConsumerCloud(camera.GetDeviceData());
    Uploader::uploadEvent(
        PreviewUsage,
        {{"operation_type", bCloud ? "CloudPreviewGetPictureSucc" : "PreviewGetPictureSucc"},
         {"operation_duration", std::to_string(Uploader::getConsumptionLevel(llWaited))}},
        false);
}

void CStreamPlayWindow::OnShowErrorInfo(int iFirstErrorCode, int iSecondErrorCode)
{
    CLivePlayWindow::OnShowErrorInfo(iFirstErrorCode, iSecondErrorCode);
    emit signalUploadPrevieErrorCode(iFirstErrorCode, iSecondErrorCode);
}

void CStreamPlayWindow::OnStreamTypeSaved(const kestro::ICamera& camera)
{
    emit signalStreamChangedLiveView(camera.GetGuid(), Viewdex::CItemType::Camera);
}

void CStreamPlayWindow::ShowTitleOf(const kestro::IElement& element)
{
    // The base fills the title first and the details are hidden afterwards. SetShowStreamDetails
    // only stores its flag, so a change shows with the next title.
    CLivePlayWindow::ShowTitleOf(element);
    if (!m_bShowStreamDetails)
        Overlays().pTitle->SetStreamInfoVisible(false);
}

// Showing succeeds only if a camera is in preview and the controller accepts the overlay. Hiding
// returns true even if nothing was shown, and the exchanged flag keeps it from unregistering
// twice.
bool CStreamPlayWindow::SetGoodsInfoShown(bool bShow)
{
    if (bShow) {
        m_bGoodsShown =
            GetPreviewCamera() && m_pLiveViewController->RegisterGoodsInfoDataFun(m_pGoodsOverlay.get());
        return m_bGoodsShown;
    }
    if (std::exchange(m_bGoodsShown, false))
        m_pLiveViewController->UnregisterGoodsInfoDataFun();
    return true;
}

// The user can close the window or change the camera while the dialog waits. The GUID is therefore
// copied beforehand, and the camera reference is not used again after the wait.
std::optional<QDateTime> CStreamPlayWindow::ReadDeviceClock(const kestro::ICamera& camera)
{
    const QPointer<Self> pThis(this);
    const std::string strGuid = camera.GetGuid();
    const DeviceClock clock = RunWithChaseDialog(camera.GetLoginHandle(), this);
    // pThis is tested first, so no member is touched once the window is gone. An answer for a
    // camera that has been replaced is dropped.
    const kestro::ICamera* pCamera = pThis && GetPreviewCamera() ? CameraToPlayBack() : nullptr;
    if (!pCamera || pCamera->GetGuid() != strGuid)
        return std::nullopt;
    // Any error but a timeout passes on an invalid time inside the optional. An empty optional
    // means that the window or camera has changed, or that the timeout was already shown to the
    // user.
    if (clock.uError != DeviceTimeout)
        return clock.dtNow;
    m_pLiveViewController->GetPreview()->pauseAnalyze(false);
    if (IsLiveViewShown() && !Playback().bStoppedForStreamKey)
        Playback().SetCamera(nullptr); // the live picture stays, with all that it offers
    ShowInformation(
        QString::fromStdString(pCamera->GetDisplayName()) + tr("DeviceOfflineOrConnectionTimeout"), this);
    LogInfo("PlayWindow", "Failed to GetDevTime,the Device is timeout");
    return std::nullopt;
}

// --- the bar ---

void CStreamPlayWindow::SetToolBarMode(int iMode)
{
    m_dock.SetMode(iMode);
    UpdateHoverControls();
}

// Once docked it keeps its room while the stream is lost: the picture shall not jump.
void CStreamPlayWindow::DockToolBar()
{
    bool& bDocked = Overlays().bDocked;
    // Docking begins only with the preview flag set, but goes on without it. If the flag drops
    // while bDocked is true, the last term still holds, and the bar undocks only when one of the
    // other three conditions fails.
    const bool bDock = m_dock.IsWanted() && IsLiveViewWorking() && IsLiveViewShown() &&
                       (bDocked || m_pLiveViewController->GetPreviewFlag());
    // This runs with each UpdateHoverControls, so the layout is redone only when the docked state
    // really changes.
    if (std::exchange(bDocked, bDock) != bDock)
        UpdateVideoLayout();
}

// Showing is a request that UpdateHoverControls decides on, while hiding takes effect at once.
void CStreamPlayWindow::ShowToolBar(bool bShow)
{
    if (bShow)
        UpdateHoverControls();
    else
        Overlays().pToolBar->hide();
}

void CStreamPlayWindow::UpdateHoverControls()
{
    DockToolBar();
    CLivePlayWindow::UpdateHoverControls();
    UpdateCameraStateBarPos();
}

void CStreamPlayWindow::ShowLiveToolBar()
{
    // A microphone has none of the camera's abilities, so its bar is set by type alone and the
    // ability update is skipped.
    if (IsOtherPlaying()) {
        SetToolBarType(Bar::SingleButton);
        return;
    }
    CLivePlayWindow::ShowLiveToolBar();
    UpdateToolBarButtonState();
}

// The owner's filter runs last and can overrule what the camera's records say. It is tested first
// because calling an empty std::function throws.
void CStreamPlayWindow::UpdateToolBarButtonState()
{
    ToolBarAbility ability = GetToolBarAbility();
    ability.bExhaustGas = ability.bShieldedArea; // both are of any plain camera
    if (m_abilityFilter)
        m_abilityFilter(ability);
    Overlays().pToolBar->SetToolBarAbility(ability);
    UpdateHoverControls();
}

// --- badges ---

void CStreamPlayWindow::ConnectBadges()
{
    using Poller = CGetDeviceRecordStateManager;
    // The poller is one shared instance that is not tied to this window's camera. The device GUID
    // and resource number are passed on with a record state so that the badges can match it.
    connect(Poller::Instance(), &Poller::signalCameraShowChange, this, &Self::onCameraShowChange);
    connect(Poller::Instance(), &Poller::signalDeviceRecordStateChange, this,
            &Self::onDeviceRecordStateChange);
    connect(this, &Self::SignalCameraAlarmChanged, m_pBadges.get(), &CWindowBadges::ShowAlarm);
    connect(Overlays().pStateBar, &CStreamPlayStateBar::signalSizeChange, this, &Self::onTimeUpdateStateBar);
    connect(Overlays().pToolBar, &Bar::signalOpenAudio, this, &Self::onShowAudioAlarmSign);
    connect(Overlays().pToolBar, &Bar::signalOpenLight, this, &Self::onShowLightAlarmSign);
}

void CStreamPlayWindow::ShowCameraStateBar()
{
    m_pBadges->ShowCameraStateBar();
}

void CStreamPlayWindow::SetCameraStateBarShown(bool bShown)
{
    m_pBadges->SetShown(bShown);
}

void CStreamPlayWindow::SetCountDownVisible(bool bVisible)
{
    m_pBadges->SetCountDownVisible(bVisible);
}

void CStreamPlayWindow::UpdateCameraStateBarPos()
{
    m_pBadges->UpdatePosition();
}

void CStreamPlayWindow::SetCameraStateBarEnabled(bool bEnabled)
{
    m_pBadges->SetEnabled(bEnabled);
}

void CStreamPlayWindow::onShowAudioAlarmSign(bool bOpen)
{
    m_pBadges->ShowSiren(bOpen);
}

void CStreamPlayWindow::onShowLightAlarmSign(bool bOpen)
{
    m_pBadges->ShowLight(bOpen);
}

void CStreamPlayWindow::onCameraShowChange(bool bShowState)
{
    m_pBadges->FollowDisplaySwitch(bShowState);
}

void CStreamPlayWindow::onDeviceRecordStateChange(bool bRecording, int iResourceNo,
                                                  const std::string& strDeviceGUID)
{
    m_pBadges->ShowRecordState(bRecording, iResourceNo, strDeviceGUID);
}

// --- events ---

bool CStreamPlayWindow::event(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::Move)
        qCDebug(windowLog)
            << "CStreamPlayWindow::event================================================QEvent::Move";
    return CLivePlayWindow::event(pEvent);
}

bool CStreamPlayWindow::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    // The surface's events do not go to the base's filter. Returning false lets the surface handle
    // them itself.
    if (pWatched != &VideoSurface())
        return CLivePlayWindow::eventFilter(pWatched, pEvent);
    if (pEvent->type() == QEvent::Resize)
        m_pGoodsOverlay->SetSize(VideoSurface().width(), VideoSurface().height());
    return false;
}

void CStreamPlayWindow::resizeEvent(QResizeEvent* pEvent)
{
    CLivePlayWindow::resizeEvent(pEvent);
    UpdateCameraStateBarPos();
    // The audio window is sized by hand to cover the whole window, and it does not exist before
    // its first use.
    if (m_pAudioWnd)
        m_pAudioWnd->resize(size());
}
