/*
 * Turns mouse, wheel, touch and resize events on a recording's picture into panorama moves,
 * temperature tips and redraws, and wires the window to its controller and menu. Movements run
 * through MoveView to the panorama, which gets the current controller with them. A new size is
 * stored by the base class, whose signal leads back here and on to the controller's temperature
 * data. Menu and controller may be set in either order, since both setters pass the menu on;
 * setting one anew first cuts the former's connections to this window.
 */
#include "playwindow/ui/Playback/BasePlaybackDisplayWnd.h"

#include "playwindow/common/HeldMouse.h"
#include "playwindow/common/TemperatureTip.h"
#include "playwindow/controller/Playback/Base/BaseCameraPlaybackController.h"
#include "playwindow/controller/Playback/Base/PlaybackThermometricData.h"
#include "playwindow/ui/Playback/draw/AudioDBDataDelegate.h"
#include "playwindow/ui/Playback/draw/DigitalZoomDelegate.h"
#include "playwindow/ui/Playback/draw/RuleSearchDelegate.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"
#include "playwindow/ui/Playback/tags/PlaybackEditTag.h"

#include <QtGui/QMouseEvent>

namespace KestroPlayWindow {

using Controller = CBaseCameraPlaybackController;
using Display = CBasePlaybackDisplayWnd;

CBasePlaybackDisplayWnd::CBasePlaybackDisplayWnd(CPlaybackMenuManager* pMenu, QWidget* pParent)
    : CBasePlayDisplayWnd(pParent), m_panorama(this), m_snapshotDialogs(this, staticMetaObject.className())
{
    Display::SetPlaybackMenuManager(pMenu);
    AddDrawDelegate(new CDigitalZoomDelegate(this));
    AddDrawDelegate(new CAudioDBDataDelegate(this));
    AddDrawDelegate(new CRuleSearchDelegate(this));
    connect(this, &Display::SignalPlaybackDisplayWndSizeChanged, this,
            &Display::OnPlaybackDisplayWndSizeChanged);
    connect(this, &Display::SignalPlaybackSkyglassStateChanged, this,
            &Display::OnPlaybackSkyglassStateChanged);
    setAttribute(Qt::WA_AcceptTouchEvents);
}

// The base destructor runs after this one and stops the draw delegates, so the pointer to the
// controller stays in place here.
CBasePlaybackDisplayWnd::~CBasePlaybackDisplayWnd()
{
    // A controller that ends with the window still signals and changes the menu.
    if (const Controller* pController = CameraController())
        pController->disconnect(this);
    DestroyEditTag();
}

// Null also when the base class holds a controller of another kind, so callers test the result or
// rely on an earlier test.
Controller* CBasePlaybackDisplayWnd::CameraController() const
{
    return qobject_cast<Controller*>(GetPlaybackController());
}

CPlaybackMenuManager* CBasePlaybackDisplayWnd::PlaybackMenu() const
{
    return m_pPlaybackMenu;
}

// The former menu is disconnected even when the same one is set again; otherwise one click would
// run its entry twice. The base class gets the menu too, for the popup and the zoom state.
void CBasePlaybackDisplayWnd::SetPlaybackMenuManager(CPlaybackMenuManager* pMenu)
{
    if (!pMenu)
        return;
    if (m_pPlaybackMenu)
        m_pPlaybackMenu->disconnect(this);
    SetMenuManager(pMenu);
    m_pPlaybackMenu = pMenu;
    connect(pMenu, &CPlaybackMenuManager::SignalPlaybackMenuTriggered, this,
            &Display::OnBasePlaybackDisplayMenu);
    if (Controller* pController = CameraController())
        pController->SetPlaybackMenuManager(pMenu);
}

// The former controller must be cut off before the base class replaces the pointer, because
// CameraController() reads it. With null or a controller of another kind the work ends there and
// nothing new is connected.
void CBasePlaybackDisplayWnd::SetPlaybackController(QObject* pNewController)
{
    if (const Controller* pFormer = CameraController())
        pFormer->disconnect(this);
    CBasePlayDisplayWnd::SetPlaybackController(pNewController);
    Controller* pController = CameraController();
    if (!pController)
        return;
    pController->SetPlayWindow(this);
    pController->SetPlaybackMenuManager(PlaybackMenu());
    connect(pController, &Controller::SignalSwitchFile, this, &Display::OnResetDigitalZoomState);
    connect(pController, &Controller::SignalPlaybackStopped, this, &Display::OnCloseAllDraw);
    // The panorama hears of changes by two routes: this signal ends in
    // OnPlaybackSkyglassStateChanged, which sends a switch command, while
    // signalSkyglassStateFromDev only updates the flag.
    connect(pController, &Controller::SignalSkyglassStateChanged, this, &Display::OnResetSkyglassState);
    connect(pController, &Controller::signalSkyglassStateFromDev, this, &Display::onChangeSkyglassIsExpand);
    connect(pController, &Controller::signalStateAnalyzeResult, this, &Display::signalAnalyzeResult);
    connect(pController, &Controller::signalPlayBackToolBarShow, this, &Display::signalPlayBackToolBarShow);
    // The new controller's temperature data may not know the picture size yet, and no resize need
    // follow to tell it.
    OnPlaybackDisplayWndSizeChanged();
}

void CBasePlaybackDisplayWnd::SetSyncPlaybackController(QObject* pController)
{
    m_pSyncController = pController;
}

// --- panoramic view ---

bool CBasePlaybackDisplayWnd::SwitchPanoramicView(int iCommand, const Avlume::SkyglassSwitchParam& block)
{
    return m_panorama.Switch(CameraController(), iCommand, block);
}

// The view counts as open only if the switch succeeded.
void CBasePlaybackDisplayWnd::OpenPanoramicView()
{
    m_panorama.SetOpen(SwitchPanoramicView(Avlume::SKYGLASS_SWITCH_VIEW, SkyglassMotion::SwitchBlock(true)));
}

// The answer is inverted: a switch that succeeds gives false and the view counts as closed, while
// one that fails leaves it marked as open.
void CBasePlaybackDisplayWnd::ClosePanoramicView()
{
    m_panorama.SetOpen(
        !SwitchPanoramicView(Avlume::SKYGLASS_SWITCH_VIEW, SkyglassMotion::SwitchBlock(false)));
}

void CBasePlaybackDisplayWnd::OnPlaybackSkyglassStateChanged(bool bState)
{
    if (bState)
        OpenPanoramicView();
    else
        ClosePanoramicView();
}

void CBasePlaybackDisplayWnd::MoveSkyglassView(const SkyglassTransformParam* pMove)
{
    m_panorama.Move(CameraController(), pMove);
}

void CBasePlaybackDisplayWnd::MoveView(const std::optional<SkyglassMotion::Move>& move)
{
    if (!move)
        return;
    const SkyglassTransformParam transform = SkyglassMotion::TransformOf(*move);
    MoveSkyglassView(&transform);
}

// --- events ---

bool CBasePlaybackDisplayWnd::event(QEvent* pEvent)
{
    // With the panorama open, touches are consumed even if they yield no move. Qt would otherwise
    // make mouse events of an unaccepted touch, and the drag would move the view as well.
    if (SkyglassMotion::IsTouch(*pEvent) && m_panorama.IsOpen()) {
        MoveView(SkyglassMotion::OfPinch(*pEvent));
        pEvent->accept();
        return true;
    }
    if (pEvent->type() == QEvent::Resize) {
        SetDisplaySize(width(), height());
        RefreshPicture();
    }
    return CBasePlayDisplayWnd::event(pEvent);
}

// Without a controller the press ends here, which is what lets ShowTemperatureAt use the
// controller unchecked.
void CBasePlaybackDisplayWnd::mousePressEvent(QMouseEvent* pEvent)
{
    const Controller* pController = CameraController();
    if (!pController)
        return;
    const auto nothingLost = [] {};                                    // the view stays where it is
    if (m_panorama.IsOpen() && !CHeldMouse::Instance().IsHeldBy(this)) // else by the zoom's frame
        CHeldMouse::Instance().Hold(this, nothingLost, pEvent->button());
    m_panorama.BeginDrag(pEvent->pos());
    if (pController->IsThermometricShown())
        ShowTemperatureAt(pEvent->pos());
    CBasePlayDisplayWnd::mousePressEvent(pEvent);
}

void CBasePlaybackDisplayWnd::mouseMoveEvent(QMouseEvent* pEvent)
{
    // The hold is taken in mousePressEvent while the panorama is open; without it a move is just
    // passed on.
    if (CHeldMouse::Instance().IsHeldBy(this))
        MoveView(m_panorama.DragTo(pEvent->pos()));
    CBasePlayDisplayWnd::mouseMoveEvent(pEvent);
}

void CBasePlaybackDisplayWnd::mouseReleaseEvent(QMouseEvent* pEvent)
{
    CHeldMouse::Instance().Release(this, pEvent->button());
    CBasePlayDisplayWnd::mouseReleaseEvent(pEvent);
}

// The window around it knows what a double click is; here its second press begins nothing.
void CBasePlaybackDisplayWnd::mouseDoubleClickEvent(QMouseEvent* pEvent)
{
    pEvent->ignore();
}

void CBasePlaybackDisplayWnd::wheelEvent(QWheelEvent* pEvent)
{
    const QPoint ptAngle = pEvent->angleDelta();
    // A vertical turn goes first, a sideways one counts when there is none: (0, 120) gives 120,
    // (-120, 0) gives -120.
    MoveView(SkyglassMotion::OfWheel(ptAngle.y() != 0 ? ptAngle.y() : ptAngle.x()));
    CBasePlayDisplayWnd::wheelEvent(pEvent);
}

void CBasePlaybackDisplayWnd::paintEvent(QPaintEvent* pEvent)
{
    RefreshPicture();
    CBasePlayDisplayWnd::paintEvent(pEvent);
}

// Runs on each resize and paint, and does nothing unless the controller is playing.
void CBasePlaybackDisplayWnd::RefreshPicture()
{
    if (Controller* pController = CameraController(); pController && pController->IsPlaybacking())
        pController->RefreshPlay();
}

// --- temperatures ---

void CBasePlaybackDisplayWnd::OnPlaybackDisplayWndSizeChanged()
{
    int iWidth = 0, iHeight = 0;
    GetDisplaySize(iWidth, iHeight);
    if (const Controller* pController = CameraController())
        pController->GetThermometricData()->SetPictureSize(iWidth, iHeight);
}

// The position goes to the controller as a share of the window: x = 160 in a width of 640 gives
// 0.25. The cast to float matters, as integer division would give 0 for points inside the window.
// Without a reading the tip gets null, and an empty text takes down a tip that still shows.
void CBasePlaybackDisplayWnd::ShowTemperatureAt(const QPoint& pt)
{
    Controller& controller = *CameraController();
    QMap<int, QPolygon> mapRegions;
    controller.GetRealRects(mapRegions);
    Avlume::TemperatureData reading;
    const bool bRead = controller.GetTemperatureData(reading, width(), height(), float(pt.x()) / width(),
                                                     float(pt.y()) / height());
    const TemperatureTip tip{staticMetaObject.className(), "xYyCxaTr", false};
    const QString strText = tip.At(pt, bRead ? &reading : nullptr, mapRegions, [&](int iRule) {
        return controller.GetThermometricData()->GetRuleTemperature(iRule);
    });
    if (strText.isEmpty())
        KestroGUIToolkit::CToolTip::HideText();
    else
        KestroGUIToolkit::CToolTip::ShowText(mapToGlobal(pt), strText, this);
}

} // namespace KestroPlayWindow
