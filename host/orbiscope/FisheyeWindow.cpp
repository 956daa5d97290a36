/*
 * Lays out a fixed set of views in one window, steers the selected one and saves pictures of those
 * on show. setState is the hub: it picks the layout, gives the views their projections, chooses
 * the selected view and places them; a new mounting goes through it as well. PTZ commands reach
 * the selected view through Steer, whose signal leads to OnViewSteered, which keeps the motion
 * timer running just as long as some view scans or cruises. Double clicks and menu choices are
 * only signalled; showing one view alone takes a call of showAlone.
 */
#include "orbiscope/FisheyeWindow.h"

#include "Avlume/Files.h"
#include "KestroGUIToolkit/Icons.h"
#include "KestroGUIToolkit/Menus.h"
#include "orbiscope/FisheyeView.h"
#include "orbiscope/FrameFeed.h"
#include "site/Errors.h"

#include <Fundra/CodePage.h>

#include <QtGui/QContextMenuEvent>
#include <QtGui/QPainter>

#include <algorithm>
#include <cmath>

namespace orbiscope {

namespace {

using Avlume::PlayPort;

constexpr int MotionMilliseconds = 40;
constexpr int Border = 1; // around each view
// Of all views together: the caller waits for them, and the circle holds no more detail.
constexpr double SnapshotPixels = 1920 * 1080;

enum Icon { SnapshotIcon = 110, FullScreenIcon = 118, FisheyeIcon = 133 };

bool SwitchFishEye(const char* szOperation, unsigned uPort, bool bOn)
{
    const std::shared_ptr<PlayPort> port = PlayPort::Call(szOperation, uPort);
    if (port)
        port->SetFisheye(bOn);
    return port != nullptr;
}

bool MovesByItself(const FisheyeView* pView)
{
    return pView->Motion().IsScanning() || pView->Motion().IsCruising();
}

} // namespace

Orbiscope::Orbiscope(unsigned uPort, QWidget* pParent) : QWidget(pParent)
{
    setAttribute(Qt::WA_NoMousePropagation); // the window below may be in the middle of an operation
    setCursor(Qt::ArrowCursor);
    // The views are made once, and layouts only show or hide them. They must exist before the feed
    // receives them and before setState, which sets the layout and the selected view that other
    // methods use without a test. The feed starts last.
    std::generate_n(std::back_inserter(m_vecViews), MostViews, [this] { return NewView(); });
    m_pFeed = std::make_unique<FrameFeed>(m_vecViews);
    m_motionTimer.setInterval(MotionMilliseconds);
    connect(&m_motionTimer, &QTimer::timeout, this, &Orbiscope::AdvanceViews);
    setState({});
    m_pFeed->Start(uPort);
}

Orbiscope::~Orbiscope() = default;

FisheyeView* Orbiscope::NewView()
{
    auto* view = new FisheyeView(this);
    connect(view, &FisheyeView::signalPressed, this, [this, view] { OnViewPressed(view); });
    connect(view, &FisheyeView::signalSteered, this, &Orbiscope::OnViewSteered);
    connect(view, &FisheyeView::signalDoubleClicked, this, [this, view] {
        if (m_pAlone)
            emit signalNormal();
        else
            emit signalMaximized(view);
    });
    return view;
}

// --- frames ---

bool Orbiscope::enableFishEye(unsigned uPort)
{
    return SwitchFishEye("enableFishEye", uPort, true);
}

bool Orbiscope::disableFishEye(unsigned uPort)
{
    return SwitchFishEye("disableFishEye", uPort, false);
}

bool Orbiscope::setDecodeTypeFishEye(unsigned uPort, int iType)
{
    return PlayPort::Call("setDecodeTypeFishEye", uPort, std::to_string(iType)) != nullptr;
}

void Orbiscope::refreshLiveview(unsigned uPort, int iDecodeType)
{
    m_pFeed->Start(uPort);
    if (enableFishEye(uPort) && iDecodeType != -1)
        setDecodeTypeFishEye(uPort, iDecodeType);
}

void Orbiscope::stopAllLiveview()
{
    m_pFeed->Stop();
    for (FisheyeView* view : m_vecViews)
        view->Steer([](ViewMotion& motion) { motion.Scan(0); });
}

// --- layout ---

void Orbiscope::getAllWnd(std::vector<QWidget*>& vecViews) const
{
    vecViews.assign(m_vecViews.begin(), m_vecViews.end());
}

void Orbiscope::getState(FisheyeStateInfo& state) const
{
    state.iDisplayMode = m_pLayout->iDisplayMode;
    state.enumMount = m_mount;
    state.iSelectedView = int(std::ranges::find(m_vecViews, m_pSelected) - m_vecViews.begin());
    // One entry for each view of the layout, also for those that cannot turn, because setState
    // compares the length with the view count.
    state.vecViews.clear();
    for (int i = 0; i < m_pLayout->ViewCount(); ++i)
        state.vecViews.push_back(m_vecViews[i]->Motion().Position());
}

void Orbiscope::setState(const FisheyeStateInfo& state)
{
    m_pLayout = &FindLayout(state.iDisplayMode);
    m_mount = state.enumMount;
    const int count = m_pLayout->ViewCount();
    // Ptz views are taken to come last: with 4 views of which 3 are Ptz, the first is number 1,
    // and views 1 to 3 get first positions 0 to 2 of 3.
    const int firstPtz = count - m_pLayout->PtzCount();
    const bool known = std::ssize(state.vecViews) == count;
    for (int i = 0; i < MostViews; ++i) {
        Projection projection{m_pLayout->KindOf(i), m_mount};
        if (i >= firstPtz && i < count)
            projection.position =
                known ? state.vecViews[i] : FirstPosition(i - firstPtz, count - firstPtz, m_mount);
        m_vecViews[i]->SetProjection(projection);
    }
    // A layout without Ptz views has firstPtz equal to count, one past its end; the clamp turns
    // that into the last view.
    m_pSelected = m_vecViews[std::clamp(known ? state.iSelectedView : firstPtz, 0, count - 1)];
    showAlone(nullptr);
    // SetProjection sends no signal, so the timer and m_bSelectedMoves are brought in line here.
    OnViewSteered();
}

void Orbiscope::onMountTypeChanged(MountType::Type enumType)
{
    FisheyeStateInfo state;
    // The positions are left out, so setState chooses first positions that suit the new mounting.
    state.iDisplayMode = m_pLayout->iDisplayMode;
    state.enumMount = enumType;
    setState(state);
}

void Orbiscope::showAlone(QWidget* pView)
{
    m_pAlone = pView;
    PlaceViews();
}

void Orbiscope::PlaceViews()
{
    const QMargins border(Border, Border, Border, Border);
    for (int i = 0; i < MostViews; ++i) {
        FisheyeView* const view = m_vecViews[i];
        const bool shown = m_pAlone ? view == m_pAlone : i < m_pLayout->ViewCount();
        if (shown)
            view->setGeometry((m_pAlone ? rect() : m_pLayout->Place(i, rect())) - border);
        view->setVisible(shown);
    }
    m_pFeed->AskAgain();
    update();
}

void Orbiscope::resizeEvent(QResizeEvent*)
{
    PlaceViews();
}

void Orbiscope::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.fillRect(rect(), Qt::black);
    // Only the outline: bars that lie over the view let its ground shine through.
    painter.setPen(QColor(255, 196, 61));
    // drawRect puts its right and bottom lines one pixel outside the rectangle, so only left and
    // top are moved out: a view over columns 1 to 100 gets lines at 0 and 101.
    if (!m_pAlone && m_pLayout->ViewCount() > 1)
        painter.drawRect(m_pSelected->geometry().adjusted(-Border, -Border, 0, 0));
}

// --- mouse ---

void Orbiscope::OnViewPressed(FisheyeView* pView)
{
    const bool changed = std::exchange(m_pSelected, pView) != pView;
    // Stored at once for the new view; otherwise OnViewSteered would compare it with the old
    // view's motion and could report an end that never happened.
    m_bSelectedMoves = MovesByItself(pView);
    update();
    emit signalMousePress();
    if (changed)
        emit signalSelWndChange();
}

void Orbiscope::mousePressEvent(QMouseEvent*)
{
    emit signalMousePress();
}

void Orbiscope::contextMenuEvent(QContextMenuEvent* pEvent)
{
    bool fullScreen = false;
    bool onePicture = false;
    // Listeners must fill both flags before emit returns, so they need a direct connection. Left
    // unanswered, the flags keep the full-screen entry in the menu.
    emit signalGetMaximized(&fullScreen, &onePicture);

    auto* menu = new KestroGUIToolkit::CMenu(this);
    menu->setAttribute(Qt::WA_DeleteOnClose);
    const auto add = [&](Icon icon, const QString& text, void (Orbiscope::*signal)()) {
        using Icons = KestroGUIToolkit::CUiSingleton<KestroGUIToolkit::CIconManager>;
        menu->addAction(Icons::Instance()->GetIconCacheByType(icon), text, this, signal);
    };
    add(SnapshotIcon, tr("Screenshot"), &Orbiscope::signalSnapshot);
    if (fullScreen || !onePicture)
        add(FullScreenIcon, fullScreen ? tr("ExitFullScreen") : tr("FullScreen"),
            &Orbiscope::signalFullScreen);
    add(FisheyeIcon, tr("CloseFisheyeExpansion"), &Orbiscope::signalCloseFisheye);
    menu->popup(pEvent->globalPos());
}

// Serves widgets on which this window is installed as a filter: a context menu asked for there is
// this window's, and wheel turns are swallowed.
bool Orbiscope::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pEvent->type() == QEvent::ContextMenu) {
        contextMenuEvent(static_cast<QContextMenuEvent*>(pEvent));
        pEvent->accept();
        return true;
    }
    return pEvent->type() == QEvent::Wheel || QWidget::eventFilter(pWatched, pEvent);
}

// --- the selected view ---

void Orbiscope::PTZControl(PTZCtrlCmd::Cmd command, int iSpeed)
{
    m_pSelected->Steer([=](ViewMotion& motion) { motion.Step(command, iSpeed); });
}

void Orbiscope::PTZAutoScan(int iSpeed)
{
    m_pSelected->Steer([=](ViewMotion& motion) { motion.Scan(motion.IsScanning() ? 0 : iSpeed); });
    emit signalSelWndChange(); // it may have taken a cruise's place
}

bool Orbiscope::isAutoScan() const
{
    return m_pSelected->Motion().IsScanning();
}

void Orbiscope::setPTZ(const WndCtrlParam& position)
{
    m_pSelected->Steer([&](ViewMotion& motion) { motion.SetPosition(position); });
}

void Orbiscope::getPTZ(WndCtrlParam& position) const
{
    position = m_pSelected->Motion().Position();
}

bool Orbiscope::startCurise(const std::vector<FisheyeCruiseInfo>& vecPoints)
{
    // Stays false if the view cannot turn, as Steer then does not call the function.
    bool started = false;
    m_pSelected->Steer([&](ViewMotion& motion) { started = motion.Cruise(vecPoints); });
    return started;
}

void Orbiscope::stopCurise()
{
    m_pSelected->Steer(&ViewMotion::EndCruise);
}

bool Orbiscope::isCurise() const
{
    return m_pSelected->Motion().IsCruising();
}

void Orbiscope::OnViewSteered()
{
    m_pFeed->AskAgain();
    if (std::ranges::none_of(m_vecViews, MovesByItself)) {
        m_motionTimer.stop();
    } else if (!m_motionTimer.isActive()) {
        // The clock starts afresh with the timer, or the first step would cover the whole rest
        // before it.
        m_motionClock.start();
        m_motionTimer.start();
    }
    // The left side stores the new value and yields the old one, the right side reads the new: the
    // signal comes only when the selected view has just stopped.
    if (std::exchange(m_bSelectedMoves, MovesByItself(m_pSelected)) && !m_bSelectedMoves)
        emit signalSelWndChange();
}

void Orbiscope::AdvanceViews()
{
    const float seconds = float(m_motionClock.restart()) / 1000;
    for (FisheyeView* view : m_vecViews)
        if (MovesByItself(view))
            view->Steer([=](ViewMotion& motion) { motion.Advance(seconds); });
}

// --- snapshots ---

void Orbiscope::setCapturePath(const std::string& strFolder, const std::string& strPrefix)
{
    m_strCaptureFolder = strFolder;
    m_strCapturePrefix = strPrefix;
}

std::vector<QString> Orbiscope::snapshot()
{
    std::vector<QString> paths;
    const QImage circle = m_pFeed->Newest();
    if (!host::Site::Instance().Call("FisheyeSnapshot", m_pFeed->CameraGuid()))
        return paths;
    if (circle.isNull()) {
        host::Fail(host::NothingPlays);
        return paths;
    }
    // The root, because the factor applies to both sides: a window of 960 by 540 has a quarter of
    // the pixels and is scaled by 2, one of 3840 by 2160 by 0.5.
    const double scale = std::sqrt(SnapshotPixels / std::max(width() * height(), 1));
    for (const FisheyeView* view : m_vecViews) {
        // isHidden() speaks of the view alone, so views of the layout are saved even while the
        // window itself is not shown.
        if (view->isHidden())
            continue;
        const std::string path = Avlume::NewPicturePath(m_strCaptureFolder, m_strCapturePrefix);
        if (Avlume::SavePicture(view->Render(circle, view->size() * scale), path))
            paths.push_back(QString::fromStdString(Fundra::LocalToUTF8(path)));
    }
    return paths;
}

} // namespace orbiscope
