/*
 * Paints a round direction pad and turns mouse events on it into press and release signals of its
 * sections. A transparent graphics view lies over the widget, shows the blurred shadows and passes
 * the mouse events down. The handlers and setters write each section's status, and paintEvent
 * draws from it. While a direction is held, m_iPressed is its number and hovering rests; otherwise
 * it is -1. A hold is registered with CHeldMouse before the press is signalled, so that a lost
 * mouse still brings a release.
 */
#include "playwindow/ui/PTZ/PTZCloud.h"

#include "playwindow/common/HeldMouse.h"

#include <QtCore/QCoreApplication>
#include <QtGui/QIcon>
#include <QtGui/QMouseEvent>
#include <QtGui/QPainter>
#include <QtWidgets/QGraphicsBlurEffect>
#include <QtWidgets/QGraphicsPathItem>

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr int DIAMETER = 136;
constexpr int CENTER = DIAMETER / 2;
constexpr int DIRECTIONS_RADIUS = 58;
constexpr int INNER_RADIUS = 27;
constexpr int BUTTON_RADIUS = 16;
// Has to stay below INNER_RADIUS, or the square root for INNER_EDGE would be taken of a negative
// number.
constexpr double HALF_ARM = 19; // of the straight directions
constexpr double DISABLED_OPACITY = 0.4;

// Where the arms' edges meet the two circles, from the centre.
const double OUTER_EDGE = std::sqrt(DIRECTIONS_RADIUS * DIRECTIONS_RADIUS - HALF_ARM * HALF_ARM);
// About 19.2, nearly HALF_ARM itself, so the arms' edges cross close to the inner circle at 45
// degrees. OUTER_EDGE is about 54.8.
const double INNER_EDGE = std::sqrt(INNER_RADIUS * INNER_RADIUS - HALF_ARM * HALF_ARM);

// Degrees, counter-clockwise from three o'clock.
struct SectionShape
{
    // Becomes the object name by which a style sheet finds the section; its number is not that of
    // iSection.
    const char* szName;
    // Counts a grid of three by three in rows, from 1 at the top left to 9 at the bottom right;
    // "section1" is the upward arm, number 2.
    int iSection;
    QPointF ptStart;
    int iOuterStart;
    int iOuterSweep;
    QPointF ptInner;
    int iInnerStart;
    int iInnerSweep;
};

// Points have y downwards while angles run counter-clockwise. The first entry starts at (19,
// -54.8), follows the outer circle from 70 to 110 degrees, goes in to (-19, -19.2) and back along
// the inner circle from 135 to 45. The diagonals have an inner sweep of 0, as they end in a corner
// there. The angles are rounded; arcTo joins the small gaps with a line.
const SectionShape SECTION_SHAPES[] = {
    {"section1", 2, {HALF_ARM, -OUTER_EDGE}, 70, 40, {-HALF_ARM, -INNER_EDGE}, 135, -90},
    {"section2", 3, {OUTER_EDGE, -HALF_ARM}, 20, 50, {HALF_ARM, -INNER_EDGE}, 45, 0},
    {"section3", 6, {OUTER_EDGE, HALF_ARM}, -20, 40, {INNER_EDGE, -HALF_ARM}, 45, -90},
    {"section4", 9, {HALF_ARM, OUTER_EDGE}, -70, 50, {INNER_EDGE, HALF_ARM}, -45, 0},
    {"section5", 8, {-HALF_ARM, OUTER_EDGE}, -110, 40, {HALF_ARM, INNER_EDGE}, -45, -90},
    {"section6", 7, {-OUTER_EDGE, HALF_ARM}, -160, 50, {-HALF_ARM, INNER_EDGE}, -135, 0},
    {"section7", 4, {-OUTER_EDGE, -HALF_ARM}, 160, 40, {-INNER_EDGE, HALF_ARM}, -135, -90},
    {"section8", 1, {-HALF_ARM, -OUTER_EDGE}, 110, 50, {-INNER_EDGE, -HALF_ARM}, 135, 0},
};

struct CloudIcon
{
    const char* szFile;
    // Measured from the centre of the pad: (-12, -55) is (56, 13) from the widget's corner.
    QRect rcPlace;
};

const CloudIcon CLOUD_ICONS[] = {
    {"Middle.svg", {-12, -12, 24, 24}},  {"Bottom.svg", {-35, -35, 4, 4}},
    {"Bottom.svg", {31, -35, 4, 4}},     {"Bottom.svg", {31, 31, 4, 4}},
    {"Bottom.svg", {-35, 31, 4, 4}},     {"PtzUp.svg", {-12, -55, 24, 24}},
    {"PtzRight.svg", {31, -12, 24, 24}}, {"PtzDown.svg", {-12, 31, 24, 24}},
    {"PtzLeft.svg", {-55, -12, 24, 24}},
};

// By section; the centre has a second one while it is checked.
const char* const SECTION_TIPS[] = {"",
                                    QT_TRANSLATE_NOOP("CPTZCloud", "LeftUp"),
                                    QT_TRANSLATE_NOOP("CPTZCloud", "TurnUp"),
                                    QT_TRANSLATE_NOOP("CPTZCloud", "TurnUpToTheRight"),
                                    QT_TRANSLATE_NOOP("CPTZCloud", "TurningToTheLeft"),
                                    QT_TRANSLATE_NOOP("CPTZCloud", "StartAutoRotation"),
                                    QT_TRANSLATE_NOOP("CPTZCloud", "ToTheRightTurn"),
                                    QT_TRANSLATE_NOOP("CPTZCloud", "LeftDown"),
                                    QT_TRANSLATE_NOOP("CPTZCloud", "TurnDown"),
                                    QT_TRANSLATE_NOOP("CPTZCloud", "TurnDownToTheRight")};

QPainterPath Circle(double dRadius, const QPointF& ptCenter = {})
{
    QPainterPath path;
    path.addEllipse(ptCenter, dRadius, dRadius);
    return path;
}

// The square around a circle about the origin, which is what arcTo takes.
QRectF Around(double dRadius)
{
    return {-dRadius, -dRadius, 2 * dRadius, 2 * dRadius};
}

// The moveTo begins a new subpath, so that separate lines are not joined to each other.
void AddLine(QPainterPath& path, const QPointF& ptFrom, const QPointF& ptTo)
{
    path.moveTo(ptFrom);
    path.lineTo(ptTo);
}

// The sections lie about the origin, so mouse points are moved there before a hit test. (68, 68)
// becomes (0, 0), and (-1, -1) becomes (-69, -69), outside of them all.
QPoint FromCenter(const QPoint& ptPos)
{
    return ptPos - QPoint(CENTER, CENTER);
}

} // namespace

CPathWithStatus::CPathWithStatus(QWidget* pParent, const QString& strName) : QWidget(pParent)
{
    setObjectName(strName);
    // It carries a shape and colours but is painted by the pad; with no size it covers nothing and
    // catches no mouse.
    setFixedSize(0, 0);
}

QColor CPathWithStatus::GetColor() const
{
    // Indexed by the status, so the order here has to be that of the enum.
    const QColor* const aColors[] = {&m_colorNormal, &m_colorHover, &m_colorPress, &m_colorCheck,
                                     &m_colorDisable};
    return *aColors[m_enStatus];
}

// The path members are children of the pad as well. As members they go before the QWidget base
// does and take themselves off its list, so they are not deleted twice.
CPTZCloud::CPTZCloud(QWidget* pParent)
    : QFrame(pParent), m_xorPath(this, "m_xorPath"), m_circle3Path(this, "m_circle3Path"),
      m_circle4Path(this, "m_circle4Path")
{
    // Without tracking, moves would arrive just while a button is down, and nothing would light up
    // on hover.
    setMouseTracking(true);
    setAttribute(Qt::WA_TranslucentBackground);
    initGraphicsView();
    initPaths();
}

CPTZCloud::~CPTZCloud() = default;

void CPTZCloud::initGraphicsView()
{
    // As large as the view, so scene points equal widget points. Unlike the sections, the scene
    // has its origin in the corner.
    m_pScene = std::make_unique<QGraphicsScene>(QRectF(0, 0, DIAMETER, DIAMETER));
    // Has to be a direct child of the pad: the view finds it again through parentWidget().
    auto* pView = new CPTZGraphicsView(m_pScene.get(), this);
    pView->setFixedSize(DIAMETER, DIAMETER);
    pView->setRenderHint(QPainter::Antialiasing);
    pView->move(0, 0);
}

void CPTZCloud::initPaths()
{
    m_xorPath.m_area = Circle(CENTER).subtracted(Circle(DIRECTIONS_RADIUS));
    m_circle3Path.m_area = Circle(INNER_RADIUS);
    m_circle4Path.m_area = Circle(BUTTON_RADIUS);
    // Gives eight lines, two beside each arm, from the outer circle to the inner one.
    for (const double dSide : {-HALF_ARM, HALF_ARM}) {
        for (const double dEnd : {-1.0, 1.0}) {
            AddLine(m_cuttingLines, {dEnd * OUTER_EDGE, dSide}, {dEnd * INNER_EDGE, dSide});
            AddLine(m_cuttingLines, {dSide, dEnd * OUTER_EDGE}, {dSide, dEnd * INNER_EDGE});
        }
    }
    // The centre reaches to 16 and the directions begin near 27, so a click between them hits
    // nothing.
    AddSection(Center, "sectionCenter", Circle(BUTTON_RADIUS), {});
    for (const SectionShape& shape : SECTION_SHAPES) {
        QPainterPath border(shape.ptStart);
        border.arcTo(Around(DIRECTIONS_RADIUS), shape.iOuterStart, shape.iOuterSweep);
        // The border stays the outer arc alone; the copy goes on to the closed shape that is
        // filled and hit.
        QPainterPath area = border;
        area.lineTo(shape.ptInner);
        area.arcTo(Around(INNER_RADIUS), shape.iInnerStart, shape.iInnerSweep);
        area.lineTo(shape.ptStart);
        AddSection(shape.iSection, shape.szName, area, border);
    }
}

void CPTZCloud::AddSection(int iSection, const QString& strName, const QPainterPath& area,
                           const QPainterPath& border)
{
    // Shared, yet children too: the style sheet reaches them through their parent.
    const auto pSection = std::make_shared<CPathWithStatus>(this, strName);
    pSection->m_area = area;
    pSection->m_border = border;
    m_mapSections[iSection] = pSection;
}

// --- states ---

void CPTZCloud::setSectionChecked(int iSection, bool bChecked)
{
    // No signal is emitted from here, so a listener may call this while it handles one. An unknown
    // section is ignored.
    const auto it = m_mapSections.find(iSection);
    if (it == m_mapSections.end())
        return;
    it->second->m_enStatus = bChecked ? CPathWithStatus::Check : CPathWithStatus::Normal;
    // setHoverSection leaves the tip alone while the section stays the same, so the tip under the
    // mouse has to be renewed here.
    if (iSection == m_nHoverSection)
        setSectionToolTip(iSection, bChecked);
    update();
}

// Enabling puts a section back to Normal whatever it was before, checked too. Numbers that are not
// in the map are skipped.
void CPTZCloud::setSectionsEnabled(const std::vector<int>& vecSections, bool bEnabled)
{
    for (const int iSection : vecSections) {
        const auto it = m_mapSections.find(iSection);
        if (it != m_mapSections.end())
            it->second->m_enStatus = bEnabled ? CPathWithStatus::Normal : CPathWithStatus::Disable;
    }
    if (!vecSections.empty())
        update();
}

void CPTZCloud::setHoverSection(int iSection)
{
    if (std::exchange(m_nHoverSection, iSection) != iSection)
        setSectionToolTip(iSection,
                          iSection == Center && m_mapSections[Center]->m_enStatus == CPathWithStatus::Check);
}

void CPTZCloud::setSectionToolTip(int iSection, bool bChecked)
{
    // Outside of the sections iSection is -1; the empty text then clears the tip and keeps the
    // index within the table.
    const bool bKnown = iSection >= TopLeft && iSection <= BottomRight;
    setToolTip(!bKnown ? QString() : bChecked ? tr("StopAudoRotation") : tr(SECTION_TIPS[iSection]));
}

// --- mouse ---

// The direction under the mouse lights up, all others go out.
int CPTZCloud::HoverAt(const QPoint& ptPos)
{
    int iHit = -1;
    for (const auto& [iSection, pSection] : m_mapSections) {
        if (pSection->m_enStatus == CPathWithStatus::Disable)
            continue;
        // The first hit in the order of the numbers wins. The loop still goes on, since later
        // sections may have to lose their hover.
        const bool bHit = iHit < 0 && pSection->m_area.contains(FromCenter(ptPos));
        if (pSection->FollowsMouse()) // the checked centre keeps its look, but has a tip too
            pSection->m_enStatus = bHit ? CPathWithStatus::Hover : CPathWithStatus::Normal;
        if (bHit)
            iHit = iSection;
    }
    return iHit;
}

void CPTZCloud::ShowHover(int iSection)
{
    setHoverSection(iSection);
    update();
}

void CPTZCloud::onEnter(QEvent* pEvent)
{
    const auto* pEnter = dynamic_cast<QEnterEvent*>(pEvent);
    // While a direction is held it keeps its pressed look, wherever the mouse goes.
    if (pEnter && isEnabled() && m_iPressed < 0)
        ShowHover(HoverAt(pEnter->pos()));
}

void CPTZCloud::onMouseMove(QMouseEvent* pEvent)
{
    if (pEvent && isEnabled() && m_iPressed < 0)
        ShowHover(HoverAt(pEvent->pos()));
}

void CPTZCloud::onLeave(QEvent*)
{
    if (!isEnabled() || m_iPressed >= 0)
        return;
    // A point outside of every section, so this puts out whatever was lit.
    HoverAt({-1, -1});
    update();
}

void CPTZCloud::onMousePress(QMouseEvent* pEvent)
{
    if (!pEvent || !isEnabled() || pEvent->button() != Qt::LeftButton)
        return;
    // This just schedules the painting, so the status set further down is already in place when it
    // comes.
    update();
    const QPoint ptHit = FromCenter(pEvent->pos());
    const auto it = std::find_if(m_mapSections.begin(), m_mapSections.end(), [&](const auto& entry) {
        return entry.second->m_enStatus != CPathWithStatus::Disable && entry.second->m_area.contains(ptHit);
    });
    if (it == m_mapSections.end())
        return;
    const auto& [iSection, pSection] = *it;
    if (iSection == Center && pEvent->type() == QEvent::MouseButtonDblClick)
        return; // a double click means one change
    // The state comes first: a listener may set it back when the camera refuses.
    if (iSection != Center) {
        // Set before the signal, so that hover events that arrive while a listener runs are
        // already held off.
        m_iPressed = iSection;
        pSection->m_enStatus = CPathWithStatus::Press;
        // If the mouse is lost before its release arrives, LosePress ends the press instead.
        KestroPlayWindow::CHeldMouse::Instance().Hold(this, [this] { LosePress(); });
        emit signalPressSection(pEvent, iSection);
    } else if (pSection->m_enStatus == CPathWithStatus::Check) {
        // The centre is a switch: the first click checks it and signals a press, the next unchecks
        // it and signals a release. It is not held, so m_iPressed stays -1.
        pSection->m_enStatus = CPathWithStatus::Normal;
        emit signalReleaseSection(pEvent, iSection);
    } else {
        pSection->m_enStatus = CPathWithStatus::Check;
        emit signalPressSection(pEvent, iSection);
    }
}

void CPTZCloud::onMouseRelease(QMouseEvent* pEvent)
{
    if (!pEvent || !isEnabled() || pEvent->button() != Qt::LeftButton)
        return;
    // Tells whether the hold still stood; when it was lost before, LosePress has sent the release
    // already and no second one may follow.
    const bool bPressed = KestroPlayWindow::CHeldMouse::Instance().Release(this);
    const int iPressed = std::exchange(m_iPressed, -1);
    const int iHit = HoverAt(pEvent->pos());
    update();
    // The section under the mouse is named, not the one pressed: press 2 and let go on 3, and 3 is
    // signalled. Off the directions or on the centre it is 2. Listeners must not count on the same
    // number for both signals.
    if (bPressed)
        emit signalReleaseSection(pEvent, iHit < 0 || iHit == Center ? iPressed : iHit);
}

void CPTZCloud::LosePress()
{
    const int iPressed = std::exchange(m_iPressed, -1);
    HoverAt({-1, -1});
    update();
    // Stands in for the release that did not come, as listeners expect an event. It lives on the
    // stack, so the pointer is good just during the signal.
    QMouseEvent release(QEvent::MouseButtonRelease, {-1, -1}, Qt::LeftButton, Qt::NoButton, {});
    emit signalReleaseSection(&release, iPressed);
}

// The release of a pad that was disabled or hidden meanwhile never comes.
bool CPTZCloud::event(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::EnabledChange || pEvent->type() == QEvent::Hide) {
        KestroPlayWindow::CHeldMouse::Instance().Lose(this);
        // The mouse handlers do nothing on a disabled pad, so a section that was lit would stay
        // so.
        HoverAt({-1, -1});
    }
    return QFrame::event(pEvent);
}

// --- painting ---

void CPTZCloud::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    // The paths and icon places are measured from the centre, so the origin moves there.
    painter.translate(CENTER, CENTER);
    painter.setOpacity(isEnabled() ? 1 : DISABLED_OPACITY);
    painter.setPen(Qt::NoPen);
    // Painted from the bottom up: ring, disc, button, marked sections, lines, icons. A later fill
    // covers an earlier one.
    painter.fillPath(m_xorPath.m_area, m_xorPath.m_colorNormal);
    painter.fillPath(Circle(DIRECTIONS_RADIUS), m_circle3Path.m_colorNormal);
    painter.fillPath(m_circle4Path.m_area, m_circle4Path.m_colorNormal);

    for (const auto& [iSection, pSection] : m_mapSections) {
        // A normal section has no fill of its own; the disc shows in its place.
        if (pSection->m_enStatus == CPathWithStatus::Normal)
            continue;
        painter.fillPath(pSection->m_area, pSection->GetColor());
        if (pSection->FollowsMouse())
            painter.strokePath(pSection->m_border, QPen(pSection->m_colorForePress, 2));
    }
    // Comes after the fills, or a lit section would cover the lines at its edges.
    painter.strokePath(m_cuttingLines, m_colorCuttingLine);

    for (const CloudIcon& icon : CLOUD_ICONS) {
        const QString strPath = QStringLiteral(":/Kestro/PTZ/Images/Public/Component/PTZ/") + icon.szFile;
        painter.drawPixmap(icon.rcPlace, QIcon(strPath).pixmap(icon.rcPlace.size()));
    }
    // Happens once, on the first paint, for the scene has items afterwards. The shadows take their
    // colours then; a colour changed later does not reach them.
    if (m_pScene->items().isEmpty())
        initShadow();
}

void CPTZCloud::initShadow()
{
    const QPointF ptCenter(CENTER, CENTER);
    // Two pixels lower. What one circle leaves of the other is a thin crescent: below the edge for
    // an outer shadow, inside the upper edge for an inner one.
    const QPointF ptLower(CENTER, CENTER + 2);
    const auto addShadow = [this](const QPainterPath& shape, const QColor& color, int iBlur) {
        auto* pItem = m_pScene->addPath(shape, Qt::NoPen, color);
        // A new effect for each shape, as an effect belongs to one item; the item owns it and the
        // scene owns the item.
        auto* pBlur = new QGraphicsBlurEffect;
        pBlur->setBlurRadius(iBlur);
        pItem->setGraphicsEffect(pBlur);
    };
    const QPainterPath inner = Circle(INNER_RADIUS, ptCenter);
    const QPainterPath innerLower = Circle(INNER_RADIUS, ptLower);
    const QPainterPath outer = Circle(DIRECTIONS_RADIUS, ptCenter);
    const QPainterPath outerLower = Circle(DIRECTIONS_RADIUS, ptLower);
    addShadow(Circle(INNER_RADIUS + 1, ptCenter).subtracted(inner), m_colorCircle3OuterShadow, 3);
    addShadow(innerLower.subtracted(inner), m_colorCircle3OuterShadow, 4);
    addShadow(inner.subtracted(innerLower), m_colorCircle3InnerShadow, 2);
    addShadow(outerLower.subtracted(outer), m_colorCircle2OuterShadow, 3);
    addShadow(outer.subtracted(outerLower), m_colorCircle2InnerShadow, 3);
}

// --- the view above ---

CPTZGraphicsView::CPTZGraphicsView(QGraphicsScene* pScene, QWidget* pParent) : QGraphicsView(pScene, pParent)
{
    // A frame would shift every point by its width.
    setFrameShape(QFrame::NoFrame);
    setStyleSheet("background: transparent; border: none;");
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    setFocusPolicy(Qt::NoFocus);
    setMouseTracking(true);
    // Mouse events go to the viewport and not to the view, so the filter has to sit there.
    viewport()->installEventFilter(this);
}

bool CPTZGraphicsView::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    // The pad does not take the events away: apart from tool tips, they go on to the base filter
    // below.
    auto* pCloud = dynamic_cast<CPTZCloud*>(parentWidget());
    if (pWatched == viewport() && pCloud) {
        switch (pEvent->type()) {
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonDblClick: // the second press of two quick ones
            pCloud->onMousePress(static_cast<QMouseEvent*>(pEvent));
            break;
        case QEvent::MouseButtonRelease:
            pCloud->onMouseRelease(static_cast<QMouseEvent*>(pEvent));
            break;
        case QEvent::Enter:
            pCloud->onEnter(pEvent);
            break;
        case QEvent::Leave:
            pCloud->onLeave(pEvent);
            break;
        case QEvent::ToolTip: // the view would ask its scene, which has none
            return QCoreApplication::sendEvent(pCloud, pEvent);
        default:
            break;
        }
    }
    return QGraphicsView::eventFilter(pWatched, pEvent);
}

void CPTZGraphicsView::mouseMoveEvent(QMouseEvent* pEvent)
{
    // Moves come through this override and not through the filter, so the pad sees each of them
    // once.
    if (auto* pCloud = dynamic_cast<CPTZCloud*>(parentWidget()))
        pCloud->onMouseMove(pEvent);
    if (!pEvent->isAccepted())
        QGraphicsView::mouseMoveEvent(pEvent);
}
