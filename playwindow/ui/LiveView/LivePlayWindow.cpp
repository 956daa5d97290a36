/*
 * Builds one cell of the live view and joins its preview, recorded playback, bars, menus and
 * on-screen steering. The constructor makes the parts in order of dependence and connects them
 * last. User actions go from bars and menus to this window and on to the preview controller, whose
 * state comes back as signals. For the layout, GetPictureRatio chooses a ratio, UpdateVideoLayout
 * places the pictures by it, and the on-screen controller gets the resulting rectangles. The
 * destructor ends mouse work and playback before it deletes the preview controller.
 */
#include "playwindow/ui/LiveView/LivePlayWindow.h"

#include "playwindow/common/Log.h"
#include "playwindow/common/SkyglassMotion.h"
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"
#include "playwindow/ui/LiveView/cell/CellGeometry.h"
#include "playwindow/ui/LiveView/cell/CellOverlays.h"
#include "playwindow/ui/LiveView/cell/CellPlayback.h"
#include "playwindow/ui/LiveView/cell/FisheyeExpansion.h"
#include "playwindow/ui/LiveView/cell/SkyglassView.h"
#include "playwindow/ui/LiveView/cell/ThermometryView.h"
#include "playwindow/ui/LiveView/onscreen/OnScreenPtzController.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include <Fundra/Fundra.h>
#include <Replora/PlaybackObserver.h>

#include <QtGui/QDrag>
#include <QtWidgets/QLabel>

#include <ctime>
#include <utility>

using namespace KestroPlayWindow;

namespace {

// The default argument is evaluated at each call, so the place is taken at the caller and not in
// this helper. The time is cast to int to match the %d of the format.
void LogMenuCreation(const char* szMoment, const Place& place = Place::current())
{
    LogError("PlayWindow",
             Fundra::StringUtil::FormatString("[tq82] creatMenu %s time_t:[%d].", szMoment,
                                              static_cast<int>(std::time(nullptr))),
             place);
}

} // namespace

CLivePlayWindow::CLivePlayWindow(const Traits& traits,
                                 const QList<CLiveViewMenuMgr::LiveViewActionType>& listLiveViewActions,
                                 const QList<PlaybackMenuParam::PlaybackActionType>& listPlaybackActions,
                                 CLiveViewControllerPlugin* pLiveViewPlugin,
                                 CLiveViewPlaybackPlugin* pPlaybackPlugin, QWidget* pParent,
                                 bool bSupportInstantPlayback, int iWindowType)
    : QFrame(pParent), m_traits(traits), m_pLiveViewPlugin(pLiveViewPlugin),
      m_listLiveViewActions(listLiveViewActions), m_iWindowType(iWindowType)
{
    setObjectName("m_pStreamPlayWindow_NotSelected");
    setMouseTracking(true);
    setFocusPolicy(Qt::StrongFocus);
    setContextMenuPolicy(Qt::CustomContextMenu);
    setAcceptDrops(true);
    setAttribute(Qt::WA_AcceptTouchEvents);
    // As a single shot the timer fires once after its last start; starting it again while it runs
    // puts OnWheelTimer off.
    m_wheelTimer.setSingleShot(true);
    connect(&m_wheelTimer, &QTimer::timeout, this, &CLivePlayWindow::OnWheelTimer);
    // Queued connections copy their arguments through Qt's meta-type system, which must know these
    // types by the names used in the signals.
    qRegisterMetaType<Replora::CPlaybackObserver::Param>("CPlaybackObserver::Param");
    qRegisterMetaType<std::string>("std::string");

    m_pLiveViewWindow = new QLabel(this);
    m_pLiveViewWindow->setObjectName("m_pLiveViewWindow");
    m_pLiveViewWindow->setMouseTracking(true);
    // With an ignored policy, the label's text or picture has no say in its size;
    // UpdateVideoLayout alone sets its geometry here.
    m_pLiveViewWindow->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);

    m_pLiveViewMenuMgr = new CLiveViewMenuMgr(this);
    m_pLiveViewMenuMgr->SetWindowType(iWindowType);

    // Made before the overlays, which take a reference to it.
    m_pPlayback =
        std::make_unique<CCellPlayback>(this, listPlaybackActions, pPlaybackPlugin, bSupportInstantPlayback);
    m_pOverlays = std::make_unique<CCellOverlays>(this, traits.windowClass.className(), m_pLiveViewMenuMgr,
                                                  *m_pPlayback, traits.iBarInset);
    m_pCloseBtn = m_pOverlays->pCloseBtn;
    // The bars are widgets of their own and get their own mouse events; the filter lets this
    // window see those, too.
    for (QWidget* pBar :
         {static_cast<QWidget*>(m_pOverlays->pToolBar), static_cast<QWidget*>(m_pOverlays->pStateBar),
          static_cast<QWidget*>(m_pCloseBtn), static_cast<QWidget*>(m_pOverlays->pTitle)})
        pBar->installEventFilter(this);

    LogMenuCreation("start");
    // The tool bar and the playback menu must exist by now, because CreateMenus hands the one to
    // the other.
    CreateMenus();
    LogMenuCreation("end");

    m_pOnScreenPtzController = new COnScreenPtzController(this, m_pLiveViewMenuMgr);
    // Gets the label and the filled menu manager, so both come before it. The Connect methods
    // below use this pointer, so it must be set before them.
    m_pLiveViewController =
        new CLiveViewController(this, m_pLiveViewWindow, m_pLiveViewMenuMgr, pLiveViewPlugin);
    CreateViews();

    CreateDoors();
    ConnectMenu();
    ConnectController();
    ConnectPlayback();
    CreateThermometry();
    ConnectOnScreenController();
}

CLivePlayWindow::~CLivePlayWindow()
{
    if (m_pDrag)
        QDrag::cancel(); // its event loop would wait for ever
    EndMouseWork();
    EndPatternRecording();
    // Ended while the overlays and the preview controller still exist.
    m_pPlayback->End();
    DestroyViews();
    m_pThermometry.reset();
    // The preview draws into a child of this window and calls others back: it ends before any of them goes.
    m_pLiveViewController->disconnect(this);
    // Deleted by hand, because Qt's own clean-up of children would come only after the members of
    // this window are gone. Signals it sends while it ends no longer reach the window.
    delete m_pLiveViewController;
}

void CLivePlayWindow::CreateMenus()
{
    // The exchange sets the flag and returns its former value, so a second call leaves the menus
    // and the bar as they are.
    if (std::exchange(m_bMenuCreated, true))
        return;
    // The live menu is filled before the bar gets it, and the bar has its menus and its configured
    // buttons before its type is set.
    m_pLiveViewMenuMgr->CreateMenu(m_listLiveViewActions);
    m_pOverlays->pToolBar->SetMenuManager(m_pLiveViewMenuMgr, m_pPlayback->pMenu);
    UpdateToolbarConfig();
    m_pOverlays->pToolBar->SetToolBarType(CStreamPlayStateBarSupportTimeSlider::LiveView);
}

void CLivePlayWindow::ConnectMenu()
{
    using Window = CLivePlayWindow;
    using Menu = CLiveViewMenuMgr;
    using Bar = CStreamPlayStateBarSupportTimeSlider;
    const Bar* pToolBar = m_pOverlays->pToolBar;
    connect(this, &QWidget::customContextMenuRequested, this, &Window::OnShowMenu);
    connect(m_pLiveViewMenuMgr, &Menu::SignalLiveViewActionTriggered, this,
            &Window::OnLiveViewActionTriggered);
    connect(m_pLiveViewMenuMgr, &Menu::siganlStreamTyperActionTriggered, this,
            &Window::onStreamTypeActionTriggered);
    connect(m_pLiveViewMenuMgr, &Menu::SignalLiveViewCheckActionTriggered, this,
            &Window::OnLiveViewCheckActionTriggered);
    connect(m_pLiveViewMenuMgr, &Menu::SignalBallLinkActionTriggered, this,
            [this](Menu::BallLinkActionType enType) {
                // Ending it needs no right.
                if (enType == Menu::BallLinkClose || m_pLiveViewController->MaySteer())
                    OnBallLinkActionTriggered(enType);
                else
                    m_pLiveViewMenuMgr->SetBallLinkChecked(Menu::BallLinkNone);
            });
    // This one bypasses the window and goes straight to the preview controller.
    connect(m_pLiveViewMenuMgr, &Menu::SignalMenuShow, m_pLiveViewController,
            &CLiveViewController::OnMenuShow);

    connect(m_pCloseBtn, &QPushButton::clicked, this, &Window::OnCloseBtnClicked);
    // The click is passed on as a signal of the window, so outside listeners hear it along with
    // onNubraContinuePlay, which is connected to that signal below.
    connect(m_pOverlays->pCenterPlayBtn, &QPushButton::clicked, this, &Window::signalBtnToPlay);
    connect(this, &Window::signalBtnToPlay, this, &Window::onNubraContinuePlay);
    connect(m_pOverlays->pStreamKey, &CStreamKeyConfigWindow::SignalStreamKeyCorrect, this,
            &Window::OnStreamKeyCorrect);
    connect(m_pOverlays->pStateBar, &CStreamPlayStateBar::signalSizeChange, this, &Window::onResizeTitle);
    connect(pToolBar, &Bar::SignalToolButtonPressed, this, &Window::OnToolBarButtonPressed);
    connect(pToolBar, &Bar::SignalChangedToolBarHeight, this, &Window::OnChangedToolBarHeight);
    // A pop-up of the bar has closed; the mouse may be elsewhere by now.
    connect(pToolBar, &Bar::SignalHideToolBarAndTopWidget, this, &Window::UpdateHoverControls);
}

void CLivePlayWindow::ConnectController()
{
    using Window = CLivePlayWindow;
    using Controller = CLiveViewController;
    const Controller* pController = m_pLiveViewController;
    // The first four may be emitted on threads of the client's libraries.
    connect(pController, &Controller::SignalUpdateVoiceTalkState, this, &Window::OnUpdateVoiceTalkState,
            Qt::QueuedConnection);
    connect(pController, &Controller::SignalUpdateLiveViewState, this, &Window::OnUpdateLiveViewState,
            Qt::QueuedConnection);
    // A signal passed on as a signal, but still queued, so listeners of this window get it on the
    // window's thread.
    connect(pController, &Controller::SignalUpdateCycleState, this, &Window::SignalUpdateSingalCycleState,
            Qt::QueuedConnection);
    connect(pController, &Controller::SignalRecordFinishFileState, this, &Window::SignalRecordFinishFileState,
            Qt::QueuedConnection);
    // Not queued like the four above: emitted on the window's thread, it runs at once, so the
    // other play and the recordings have ended before the controller goes on.
    connect(pController, &Controller::SignalLiveViewStarted, this, [this] {
        StopOtherPlay();
        EndPlayback();
    });
    connect(pController, &Controller::SignalShowErrorInfo, this, &Window::OnShowErrorInfo);
    connect(pController, &Controller::SignalShowErrorString, this, &Window::OnShowErrorString);
    connect(pController, &Controller::signalPlaySucceed, this, &Window::signalPlayResult);
    connect(pController, &Controller::SignalCustomPlayWindowToolBarChanged, this,
            &Window::OnChangedCustomPlayWindowToolBar);
}

void CLivePlayWindow::ConnectOnScreenController()
{
    using Window = CLivePlayWindow;
    using OnScreen = COnScreenPtzController;
    const OnScreen* pOnScreen = m_pOnScreenPtzController;
    // Handed over as functions and not as values, since the answers change with the panel and the
    // user's rights. They capture this window and must not be called once it is gone.
    m_pOnScreenPtzController->SetIsSteered([this] { return IsSteeredByPanel(); });
    m_pOnScreenPtzController->SetMaySteer([this] { return MaySteer(); });
    m_pOnScreenPtzController->SetShowLinkage([this] { ShowLinkage(); });
    // This connection runs the other way, from the window to the on-screen controller; those below
    // bring its gestures back.
    connect(this, &Window::SignalOpenManualTrack, pOnScreen, &OnScreen::OnManualTrackChange);
    connect(pOnScreen, &OnScreen::SignalDrawDigitalZoom, m_pLiveViewController,
            &CLiveViewController::OnDrawDigitalZoom);
    connect(pOnScreen, &OnScreen::SignalOnScreenPtzCtrl, this, &Window::OnPtzControl);
    connect(pOnScreen, &OnScreen::SignalEZoomCtrl, this, &Window::OnEZoomControl);
    connect(pOnScreen, &OnScreen::Signal3DPosition, this, &Window::On3DPositionControl);
    connect(pOnScreen, &OnScreen::SignalRegionalExposurePosition, this,
            &Window::OnRegionalExposurePositionControl);
    connect(pOnScreen, &OnScreen::SignalRegionalFocusPosition, this, &Window::OnRegionalFocusPositionControl);
    connect(pOnScreen, &OnScreen::SignalManualTrack, this, &Window::OnManualTrackControl);
    connect(pOnScreen, &OnScreen::signalManualPersonTrack, this, &Window::onManualPersonTrackControl);
    connect(pOnScreen, &OnScreen::SignalBallLinkage, this, &Window::OnBallLinkageControl);
    connect(pOnScreen, &OnScreen::SignalRestoreMouseCursor, this, &Window::OnRestoreMouseCursor);
}

kestro::ICamera* CLivePlayWindow::GetPreviewCamera() const
{
    return m_pLiveViewController->GetPreviewCamera();
}

// Its recordings show it, too. Those of another camera are named in the title from their search on.
kestro::ICamera* CLivePlayWindow::GetShownCamera() const
{
    // Gives the preview's camera unless the cell stands for another one. With live view shown, or
    // playback stopped for a stream key, that is so when CameraToPlayBack() differs: preview A and
    // playback B give null. With recordings shown, it takes a display that names an element and a
    // playback that doesn't play A; a display without a GUID still gives A.
    kestro::ICamera* const pCamera = GetPreviewCamera();
    const bool bOther = IsLiveViewShown() || m_pPlayback->bStoppedForStreamKey
                            ? CameraToPlayBack() != pCamera
                            : pCamera && !m_pPlayback->pDisplay->GetElementGuid().empty() &&
                                  !m_pPlayback->Plays(pCamera->GetGuid());
    return bOther ? nullptr : pCamera;
}

std::string CLivePlayWindow::GetWaitingCameraGuid() const
{
    // The GUID counts only while the play button is offered. isHidden() tells the button's own
    // state, so the answer doesn't change when a parent window is hidden.
    return m_pOverlays->pCenterPlayBtn->isHidden() ? std::string() : m_strReplayCameraGuid;
}

bool CLivePlayWindow::IsLiveViewWorking() const
{
    return m_pLiveViewController->GetPreview()->IsPreview();
}

bool CLivePlayWindow::IsPreviewing() const
{
    // A preview that has reported an error may still count as working; this stricter test leaves
    // it out.
    return IsLiveViewWorking() && !m_pLiveViewController->IsErrorReported();
}

std::string CLivePlayWindow::GetNubraSession() const
{
    return m_pLiveViewController->GetNubraSession();
}

void CLivePlayWindow::GetICameraQue(std::vector<kestro::ICamera*>& vecCameras) const
{
    m_pLiveViewController->GetCycleWrapper()->GetICameraQue(vecCameras);
}

std::string CLivePlayWindow::GetFirstCycleCameraText() const
{
    const kestro::ICamera* pCamera = m_pLiveViewController->GetFirstCycleCamera();
    return pCamera ? pCamera->GetId() : std::string();
}

int CLivePlayWindow::ClearPlugins()
{
    // The window, the playback and the preview controller each hold a plug-in pointer. All three
    // are dropped together, so none is used after its plug-in has gone.
    m_pLiveViewPlugin = nullptr;
    m_pPlayback->pPlugin = nullptr;
    m_pLiveViewController->ForgetPlugin();
    return 0;
}

bool CLivePlayWindow::CanShowToolBar() const
{
    return m_pOverlays->CanShowToolBar();
}

bool CLivePlayWindow::IsStreamKeyWindowHidden() const
{
    return m_pOverlays->pStreamKey->isHidden();
}

void CLivePlayWindow::UpdateCloseButton(bool bHover)
{
    m_pOverlays->UpdateCloseButton(bHover);
}

void CLivePlayWindow::DisableCloseBtn()
{
    // Only sets the flag; the button itself is not updated here.
    m_pOverlays->bCloseBtnDisabled = true;
}

void CLivePlayWindow::SetShowToolBar(bool bShow)
{
    m_pOverlays->bShowToolBar = bShow;
}

void CLivePlayWindow::SetCustomAction(QAction* pAction)
{
    // Set in both menus, so the action is there for live view as well as for recordings.
    m_pLiveViewMenuMgr->SetCustomAction(pAction);
    m_pPlayback->pMenu->SetCustomAction(pAction);
}

CPlaybackMenuManager& CLivePlayWindow::PlaybackMenu() const
{
    return *m_pPlayback->pMenu;
}

CStreamPlayStateBarSupportTimeSlider& CLivePlayWindow::BottomBar() const
{
    return *m_pOverlays->pToolBar;
}

bool CLivePlayWindow::IsMessageShown() const
{
    return !m_pOverlays->pEventTip->isHidden();
}

void CLivePlayWindow::SetEmptyText(const QString& strText)
{
    m_pLiveViewWindow->setText(strText);
}

void CLivePlayWindow::SetSelected(bool bSelected)
{
    m_bSelected = bSelected;
    // After each call exactly one of the two flags is true, so a cell that was deselected can be
    // told from one that was never touched only by the state before the first call.
    m_bOtherSelected = !bSelected;
    SelectViews(bSelected);
    // Deselecting ends here: the signal, the restored steering and the keyboard focus belong to
    // the selected cell alone. The flags and views are already up to date when listeners hear of
    // it.
    if (!bSelected)
        return;
    emit SignalPlayWindowSelected();
    onFishRestorePTZ();
    setFocus(Qt::MouseFocusReason);
}

void CLivePlayWindow::SetPTZControlWnd(CPTZControlWnd* pPTZControlWnd)
{
    // Null is ignored and the former panel stays; this method can't be used to take a panel away.
    if (!pPTZControlWnd)
        return;
    // Runs while m_pPTZControlWnd still holds the former panel.
    SteerViewsBy(pPTZControlWnd);
    m_pPTZControlWnd = pPTZControlWnd;
    m_pOnScreenPtzController->SetPTZControlWnd(pPTZControlWnd);
}

// --- layout ---

void CLivePlayWindow::SetScaleType(int iScaleType)
{
    m_iScaleType = iScaleType;
    UpdateVideoLayout();
}

void CLivePlayWindow::GetPictureRatio(int* pLiveW, int* pLiveH, int* pPlaybackW, int* pPlaybackH) const
{
    // A size of -1 x -1 means that no ratio is fixed; QSize calls it invalid.
    const QSize fixed = m_iScaleType == Scale4To3    ? QSize(4, 3)
                        : m_iScaleType == Scale16To9 ? QSize(16, 9)
                                                     : QSize(-1, -1);
    QSize live = fixed;
    // GetPictureSize writes straight into the size and may have changed it before it returns
    // false, so the fixed value is put back.
    if (m_iScaleType == ScaleOfPicture && IsLiveViewShown() &&
        !m_pLiveViewController->GetPreview()->GetPictureSize(live.rwidth(), live.rheight()))
        live = fixed;
    QSize playback = m_iScaleType == ScaleOfPicture ? m_pPlayback->PictureSize().value_or(fixed) : fixed;
    // A valid size of the other play overrides both. With ScaleOfPicture and a preview of 1920 x
    // 1080, live becomes 1920 x 1080, but if the other play has 704 x 576, live and playback both
    // become that.
    if (m_iScaleType == ScaleOfPicture && OtherPictureSize().isValid())
        live = playback = OtherPictureSize();
    *pLiveW = live.width();
    *pLiveH = live.height();
    *pPlaybackW = playback.width();
    *pPlaybackH = playback.height();
}

void CLivePlayWindow::CalcFitSize(int iRatioW, int iRatioH, int iAvailW, int iAvailH, int* pW, int* pH)
{
    const QSize size = FitSize({iRatioW, iRatioH}, {iAvailW, iAvailH});
    *pW = size.width();
    *pH = size.height();
}

QRect CLivePlayWindow::GetVideoRect() const
{
    // In coordinates of this window, so the corner need not be at 0, 0.
    return m_pLiveViewWindow->geometry();
}

QRect CLivePlayWindow::GetVideoRectAboveToolBar() const
{
    // A docked bar takes nothing off the picture here; otherwise the bar's height is used to cut
    // the rectangle.
    if (m_pOverlays->bDocked)
        return GetVideoRect();
    return PictureAboveToolBar(GetVideoRect(), size(), m_pOverlays->pToolBar->GetToolBarHeight());
}

void CLivePlayWindow::UpdateVideoLayout(bool bLive, bool bPlayback)
{
    QSize live, playback;
    GetPictureRatio(&live.rwidth(), &live.rheight(), &playback.rwidth(), &playback.rheight());
    // The playback is fitted into the whole window, the live picture only into the room that the
    // overlays leave.
    if (bPlayback && m_pPlayback->pDisplay)
        m_pPlayback->pDisplay->setGeometry(PictureRect(playback, size()));
    if (!bLive)
        return;
    // The label is placed first, because the thermometry and the on-screen rectangles below are
    // worked out from its new geometry. These parts are used unchecked, so no layout with bLive
    // may run before they exist.
    m_pLiveViewWindow->setGeometry(PictureRect(live, m_pOverlays->PictureRoom()));
    m_pFisheye->FillWindow();
    m_pThermometry->SetWindowSize(m_pLiveViewWindow->size());
    UpdateOnScreenGeometry();
}

void CLivePlayWindow::UpdateOnScreenGeometry()
{
    const QRect rcVideo = GetVideoRect();
    const QRect rcFree = GetVideoRectAboveToolBar();
    // Moves both rectangles into the label's own coordinates. A video at 0, 60 with 640 x 360 and
    // a free part at 0, 60 with 640 x 320 both start at 0, 0 afterwards and keep their sizes.
    m_pOnScreenPtzController->SetPictureRects(rcVideo.translated(-rcVideo.topLeft()),
                                              rcFree.translated(-rcVideo.topLeft()));
}

void CLivePlayWindow::resizeEvent(QResizeEvent*)
{
    // The overlays go first, because the layout asks them for the room of the picture.
    m_pOverlays->Place();
    UpdateVideoLayout();
}

void CLivePlayWindow::paintEvent(QPaintEvent* pEvent)
{
    // Only windows with this trait redraw the preview, and only while it runs and is on show; the
    // frame is painted in either case.
    if (m_traits.bRefreshesOnPaint && IsLiveViewWorking() && IsLiveViewShown())
        m_pLiveViewController->RefreshPlay();
    QFrame::paintEvent(pEvent);
}

void CLivePlayWindow::onResizeTitle()
{
    m_pOverlays->PlaceTitle();
}

void CLivePlayWindow::OnChangedToolBarHeight(int iChangedHeight)
{
    m_pOverlays->PlaceToolBar(iChangedHeight);
    // The picture keeps its place, but the part of it above the bar has changed, and so may have
    // what lies under the mouse.
    UpdateOnScreenGeometry();
    UpdateHoverControls();
}

void CLivePlayWindow::UpdateToolbarConfig()
{
    // Without a configuration the bar keeps the buttons that it has.
    if (const kestro::IToolbarConfig* pConfig = CLiveViewController::GetToolbarConfig())
        m_pOverlays->pToolBar->SetToolbarStruct(*pConfig->GetToolbar());
}

void CLivePlayWindow::SetToolBarType(int iType)
{
    m_pOverlays->pToolBar->SetToolBarType(iType);
    UpdateMenuEntries(); // the bar hides what it doesn't place
}

void CLivePlayWindow::OnChangedCustomPlayWindowToolBar(const ToolbarStruct& struToolbar)
{
    m_pOverlays->pToolBar->SetToolbarStruct(struToolbar);
    // After new buttons are set, the bar must be switched to what the cell shows: playback buttons
    // only for recordings of its own, the live bar in all other cases, including another play.
    if (m_pPlayback->IsShown() && !IsOtherPlaying()) {
        m_pOverlays->pToolBar->ShowPlaybackButtons();
        return;
    }
    ShowLiveToolBar();
}
