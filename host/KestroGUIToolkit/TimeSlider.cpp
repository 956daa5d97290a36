#include "KestroGUIToolkit/TimeSlider.h"

#include <QtCore/QLocale>
#include <QtGui/QMouseEvent>
#include <QtGui/QPainter>

#include <algorithm>

namespace KestroGUIToolkit {

namespace {

constexpr qint64 Hour = 3600;
constexpr qint64 Day = 24 * Hour;
constexpr qint64 ShortestSpan = 300;
constexpr int ButtonWidth = 20;
constexpr int TrackHeight = 7;
constexpr int LabelDistance = 56;

// The smallest step of whole minutes or hours whose labels don't touch.
qint64 StepFor(double dSecondsPerPixel)
{
    constexpr qint64 Steps[] = {60, 300, 600, 1800, Hour, 2 * Hour, 4 * Hour, 6 * Hour, 12 * Hour};
    for (const qint64 iStep : Steps)
        if (iStep >= dSecondsPerPixel * LabelDistance)
            return iStep;
    return Day;
}

// Each day's steps count from its own midnight: labels read whole hours in every time zone, and no day is
// named twice or left out when the clocks change.
std::vector<qint64> TicksBetween(qint64 iBegin, qint64 iEnd, qint64 iStep)
{
    std::vector<qint64> vecTicks;
    QDate date = QDateTime::fromSecsSinceEpoch(iBegin).date();
    for (qint64 iTick = date.startOfDay().toSecsSinceEpoch(); iTick <= iEnd;) {
        date = date.addDays(1);
        const qint64 iNextDay = date.startOfDay().toSecsSinceEpoch();
        for (; iTick + iStep / 2 < iNextDay; iTick += iStep) // a longer day ends without touching the next
            if (iTick >= iBegin && iTick <= iEnd)
                vecTicks.push_back(iTick);
        iTick = iNextDay;
    }
    return vecTicks;
}

} // namespace

CMultiTimeSlider::CMultiTimeSlider(QWidget* pParent, bool)
    : QFrame(pParent), m_iCentre(QDateTime::currentSecsSinceEpoch()), m_iSpan(Day),
      m_pZoomInBtn(new QToolButton(this)), m_pZoomOutBtn(new QToolButton(this))
{
    m_pZoomInBtn->setText(QStringLiteral("+"));
    m_pZoomOutBtn->setText(QStringLiteral("−"));
    connect(m_pZoomInBtn, &QToolButton::clicked, this, &CMultiTimeSlider::OnSlotZoomIn);
    connect(m_pZoomOutBtn, &QToolButton::clicked, this, &CMultiTimeSlider::OnSlotZoomOut);
    for (QToolButton* pButton : {m_pZoomInBtn, m_pZoomOutBtn}) {
        pButton->setAutoRaise(true);
        pButton->resize(ButtonWidth, ButtonWidth);
        pButton->hide();
    }
}

void CMultiTimeSlider::setZoomBtnVisible(bool bVisible)
{
    m_pZoomInBtn->setVisible(bVisible);
    m_pZoomOutBtn->setVisible(bVisible);
}

void CMultiTimeSlider::SetSpanType(int iMode)
{
    m_iSpan = iMode == 9 ? Hour / 3 : iMode == 13 ? 2 * Hour : Day;
    update();
}

void CMultiTimeSlider::SetTimeRange(const QDate& dateBegin, const QDate& dateEnd)
{
    const qint64 iBegin = dateBegin.startOfDay().toSecsSinceEpoch();
    const qint64 iEnd = dateEnd.addDays(1).startOfDay().toSecsSinceEpoch();
    m_iCentre = (iBegin + iEnd) / 2;
    update();
}

void CMultiTimeSlider::SetCurrentTime(const QDateTime& dtCentre)
{
    m_iCentre = dtCentre.toSecsSinceEpoch();
    update();
}

void CMultiTimeSlider::SetPlayTime(int, time_t tmPlay, bool bCentre)
{
    m_iPlayTime = tmPlay;
    if (bCentre || std::abs(m_iPlayTime - m_iCentre) > m_iSpan / 2) // the mark stays in sight
        m_iCentre = tmPlay;
    update();
}

void CMultiTimeSlider::AddTime(const std::vector<Segment>& vecSegments, int)
{
    m_vecSegments.insert(m_vecSegments.end(), vecSegments.begin(), vecSegments.end());
    update();
}

void CMultiTimeSlider::ClearTime(int)
{
    m_vecSegments.clear();
    update();
}

void CMultiTimeSlider::Reset()
{
    m_vecSegments.clear();
    m_iPlayTime = -1;
    m_cut.reset();
    m_iCentre = QDateTime::currentSecsSinceEpoch();
    update();
}

void CMultiTimeSlider::ResetByMode(int iMode)
{
    Reset();
    SetSpanType(iMode);
}

void CMultiTimeSlider::AddCutTime(const QDateTime& dtBegin, const QDateTime& dtEnd)
{
    m_cut = {dtBegin.toSecsSinceEpoch(), dtEnd.toSecsSinceEpoch()};
    update();
}

void CMultiTimeSlider::OnSlotZoomIn()
{
    Zoom(0.5);
}

void CMultiTimeSlider::OnSlotZoomOut()
{
    Zoom(2);
}

void CMultiTimeSlider::Zoom(double dFactor)
{
    m_iSpan = std::clamp(static_cast<qint64>(m_iSpan * dFactor), ShortestSpan, 31 * Day);
    update();
}

int CMultiTimeSlider::ScaleWidth() const
{
    return std::max(1, width() - (m_pZoomInBtn->isHidden() ? 0 : 2 * ButtonWidth));
}

double CMultiTimeSlider::PixelOf(qint64 iSecond) const
{
    return ScaleWidth() * (0.5 + static_cast<double>(iSecond - m_iCentre) / m_iSpan);
}

void CMultiTimeSlider::PaintScale(QPainter& painter) const
{
    QFont font = painter.font();
    font.setPixelSize(10);
    painter.setFont(font);
    const qint64 iStep = StepFor(static_cast<double>(m_iSpan) / ScaleWidth());
    for (const qint64 iTick : TicksBetween(m_iCentre - m_iSpan / 2, m_iCentre + m_iSpan / 2, iStep)) {
        const double dX = PixelOf(iTick);
        painter.setPen(QColor(0x55, 0x60, 0x70));
        painter.drawLine(QPointF(dX, height() - TrackHeight - 4), QPointF(dX, height() - TrackHeight - 1));
        painter.setPen(QColor(0x9a, 0xa5, 0xb4));
        const QDateTime dtTick = QDateTime::fromSecsSinceEpoch(iTick);
        const QString strLabel = QLocale::c().toString(dtTick, iStep >= Day ? "MM-dd" : "HH:mm");
        const double dHalf = painter.fontMetrics().horizontalAdvance(strLabel) / 2.0;
        if (dX >= dHalf && dX + dHalf <= ScaleWidth()) // half a time would be misread
            painter.drawText(QRectF(dX - LabelDistance / 2.0, 0, LabelDistance, height() - TrackHeight - 4),
                             Qt::AlignCenter, strLabel);
    }
}

void CMultiTimeSlider::paintEvent(QPaintEvent* pEvent)
{
    QFrame::paintEvent(pEvent);
    QPainter painter(this);
    painter.fillRect(rect(), QColor(0x12, 0x17, 0x1e));
    painter.setClipRect(0, 0, ScaleWidth(), height());

    const double dTop = height() - TrackHeight;
    painter.fillRect(QRectF(0, dTop, ScaleWidth(), TrackHeight), QColor(0x1f, 0x27, 0x31));
    for (const Segment& segment : m_vecSegments) {
        const double dLeft = PixelOf(segment.dtBegin.toSecsSinceEpoch());
        const double dRight = PixelOf(segment.dtEnd.toSecsSinceEpoch());
        const QBrush brush = segment.brush.style() == Qt::NoBrush ? QColor(0x3b, 0x82, 0xd6) : segment.brush;
        // A short file stays visible on a long scale.
        painter.fillRect(QRectF(dLeft, dTop, std::max(1.0, dRight - dLeft), TrackHeight), brush);
    }
    if (m_cut)
        painter.fillRect(QRectF(QPointF(PixelOf(m_cut->first), 0), QPointF(PixelOf(m_cut->second), height())),
                         QColor(0xff, 0xff, 0xff, 50));
    PaintScale(painter);
    if (m_iPlayTime >= 0)
        painter.fillRect(QRectF(PixelOf(m_iPlayTime) - 1, 0, 2, height()), QColor(0xff, 0xb3, 0x3b));
}

void CMultiTimeSlider::mousePressEvent(QMouseEvent* pEvent)
{
    if (pEvent->button() != Qt::LeftButton || pEvent->x() >= ScaleWidth()) {
        QFrame::mousePressEvent(pEvent);
        return;
    }
    const double dPart = (pEvent->x() + 0.5) / ScaleWidth() - 0.5;
    const qint64 iSecond = m_iCentre + static_cast<qint64>(dPart * m_iSpan);
    if (!m_cut || !(pEvent->modifiers() & Qt::ShiftModifier)) {
        emit SignalMouseClick(iSecond);
        return;
    }
    (2 * iSecond < m_cut->first + m_cut->second ? m_cut->first : m_cut->second) = iSecond;
    update();
    emit SignalCutTimeChanged(m_cut->first, m_cut->second);
}

void CMultiTimeSlider::wheelEvent(QWheelEvent* pEvent)
{
    Zoom(pEvent->angleDelta().y() > 0 ? 0.8 : 1.25);
    pEvent->accept();
}

void CMultiTimeSlider::resizeEvent(QResizeEvent* pEvent)
{
    QFrame::resizeEvent(pEvent);
    const int iTop = (height() - ButtonWidth) / 2;
    m_pZoomOutBtn->move(width() - 2 * ButtonWidth, iTop);
    m_pZoomInBtn->move(width() - ButtonWidth, iTop);
}

} // namespace KestroGUIToolkit
