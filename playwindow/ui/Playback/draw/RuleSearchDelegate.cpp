#include "playwindow/ui/Playback/draw/RuleSearchDelegate.h"

#include <QtCore/QEvent>
#include <QtCore/QLineF>
#include <QtWidgets/QToolButton>

#include <algorithm>
#include <cmath>

namespace KestroPlayWindow {

namespace {

constexpr int REACH = 5; // pixels: of the handles, and between rule and button
constexpr QSize BUTTON_SIZE(48, 48);

Avlume::Sharp LookOf(int iRuleType)
{
    const bool bLine = iRuleType == CRuleSearchDelegate::Line;
    Avlume::Sharp look;
    look.iType = bLine ? Avlume::Sharp::LINE : Avlume::Sharp::POLYGON;
    look.uColor = bLine ? 0x00C0FF : 0x00FF00;
    look.iWidth = 3;
    look.byText = 1;
    return look;
}

QPolygonF FirstRule(int iRuleType)
{
    if (iRuleType == CRuleSearchDelegate::Region)
        return QVector<QPointF>{{0.25, 0.25}, {0.25, 0.75}, {0.75, 0.75}, {0.75, 0.25}};
    if (iRuleType == CRuleSearchDelegate::Line)
        return QVector<QPointF>{{0.25, 0.25}, {0.75, 0.75}};
    return {};
}

QPointF PointOf(const Avlume::SharpPoint& pt)
{
    return QPointF(pt.x, pt.y);
}

double Distance(const QPointF& ptA, const QPointF& ptB)
{
    return QLineF(ptA, ptB).length();
}

bool IsOnLine(const QPointF& pt, const QPointF& ptA, const QPointF& ptB)
{
    const double dLength = Distance(ptA, ptB);
    const QPointF ptAlong = ptB - ptA;
    const QPointF ptOff = pt - ptA;
    return dLength > Distance(pt, ptA) && dLength > Distance(pt, ptB) &&
           std::abs(ptAlong.x() * ptOff.y() - ptAlong.y() * ptOff.x()) / dLength < REACH;
}

// Keeps its shape and stops at the picture's edges.
QPolygonF Moved(const QPolygonF& rule, const QPointF& ptWay)
{
    const QRectF rc = rule.boundingRect();
    return rule.translated(std::min(std::max(ptWay.x(), -rc.left()), 1 - rc.right()),
                           std::min(std::max(ptWay.y(), -rc.top()), 1 - rc.bottom()));
}

QPointF Rightmost(const QPolygonF& rule)
{
    QPointF ptFound;
    for (const QPointF& pt : rule)
        if (pt.x() > ptFound.x())
            ptFound = pt;
    return ptFound;
}

} // namespace

CRuleSearchDelegate::~CRuleSearchDelegate()
{
    delete m_pSearchBtn;
}

void CRuleSearchDelegate::SetRuleType(int iType)
{
    const std::lock_guard lock(m_mutex);
    m_iRuleType = iType;
}

bool CRuleSearchDelegate::StartDraw(QWidget* pWidget)
{
    if (!CMouseDrawDelegate::StartDraw(pWidget))
        return false;
    if (!m_pSearchBtn)
        CreateButton();
    // Qt paints no child of a widget that shows video.
    m_pSearchBtn->setParent(pWidget->parentWidget());
    m_look = LookOf(m_iRuleType);
    ShowRule(FirstRule(m_iRuleType));
    PlaceButton(m_rule.boundingRect().bottomRight(), false);
    return true;
}

void CRuleSearchDelegate::CreateButton()
{
    m_pSearchBtn = new QToolButton;
    m_pSearchBtn->setFixedSize(BUTTON_SIZE);
    m_pSearchBtn->setIconSize(BUTTON_SIZE);
    m_pSearchBtn->setIcon(QIcon(":/Kestro/Icon/Images/Public/Icon/KeenSearchBtn.png"));
    m_pSearchBtn->setToolTip(tr("Search"));
    connect(m_pSearchBtn, &QToolButton::clicked, this, &CRuleSearchDelegate::SignalClickedSearchBtn);
}

void CRuleSearchDelegate::PlaceButton(const QPointF& ptFraction, bool bKeepInside)
{
    if (!m_pSearchBtn)
        return;
    QPoint pt = PointOf(PixelOf(ptFraction)).toPoint() + QPoint(REACH, 0);
    const QSize room = Widget()->size() - BUTTON_SIZE;
    if (bKeepInside && pt.x() > room.width())
        pt.setX(room.width() - REACH);
    if (bKeepInside && pt.y() > room.height())
        pt.setY(room.height() - REACH);
    m_pSearchBtn->move(Widget()->mapToParent(pt));
    m_pSearchBtn->show();
    m_pSearchBtn->raise();
}

void CRuleSearchDelegate::ShowRule(const QPolygonF& rule)
{
    m_rule = rule;
    Avlume::Sharp shape = m_look;
    for (const QPointF& pt : rule)
        shape.vecPoints.push_back(PixelOf(pt));
    {
        const std::lock_guard lock(m_mutex);
        m_vecPixels = shape.vecPoints;
    }
    emit SignalDrawDigitalZoom(rule.isEmpty() ? QVector<Avlume::Sharp>() : QVector<Avlume::Sharp>{shape});
}

void CRuleSearchDelegate::ResetDraw()
{
    m_iCorner = -1;
    m_bGrabbed = false;
    ShowRule({});
    if (m_pSearchBtn)
        m_pSearchBtn->hide();
}

void CRuleSearchDelegate::DrawOnDC(long, HDC hDC)
{
    const std::lock_guard lock(m_mutex);
    if (m_vecPixels.empty() || (m_iRuleType != Region && m_iRuleType != Line))
        return;
    const Avlume::Sharp look = LookOf(m_iRuleType);
    const HPEN hPen = CreatePen(PS_SOLID, look.iWidth, look.uColor);
    SelectObject(hDC, hPen);
    DrawOutline(hDC, m_vecPixels);
    for (const Avlume::SharpPoint& pt : m_vecPixels)
        Ellipse(hDC, pt.x - REACH, pt.y - REACH, pt.x + REACH, pt.y + REACH);
    DeleteObject(hPen);
}

void CRuleSearchDelegate::Press(const QPointF& ptPress)
{
    const auto itCorner = std::ranges::find_if(
        m_vecPixels, [&](const Avlume::SharpPoint& pt) { return Distance(PointOf(pt), ptPress) < REACH; });
    m_iCorner = itCorner == m_vecPixels.end() ? -1 : int(itCorner - m_vecPixels.begin());
    m_bGrabbed =
        m_rule.containsPoint(FractionOf(ptPress), Qt::WindingFill) ||
        (m_vecPixels.size() == 2 && IsOnLine(ptPress, PointOf(m_vecPixels[0]), PointOf(m_vecPixels[1])));
    m_ruleAtPress = m_rule;
}

void CRuleSearchDelegate::Drag(const QPointF& ptPress, const QPointF& ptNow)
{
    if (m_iCorner >= 0) {
        QPolygonF rule = m_rule;
        rule[m_iCorner] = FractionInside(ptNow);
        ShowRule(rule);
    } else if (m_bGrabbed) {
        ShowRule(Moved(m_ruleAtPress, FractionOf(ptNow - ptPress)));
    }
    PlaceButton(Rightmost(m_rule), true);
}

void CRuleSearchDelegate::Release(const QPointF& ptPress, const QPointF& ptRelease)
{
    if (GoesBack(ptPress, ptRelease))
        ShowWholePicture();
}

void CRuleSearchDelegate::Cancel()
{
    ShowRule(m_ruleAtPress);
    PlaceButton(Rightmost(m_rule), true);
}

void CRuleSearchDelegate::Watch(const QEvent& event)
{
    if (event.type() != QEvent::Resize)
        return;
    m_look = LookOf(Region); // a line too
    ShowRule(m_rule);
    PlaceButton(Rightmost(m_rule), false);
}

} // namespace KestroPlayWindow
