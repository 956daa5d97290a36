/*
 * Paints a tree row as usual, then adds a dot at its right end when the row's camera has one of
 * the alarms in MARKS. The row's text is shortened beforehand in initStyleOption, which the base
 * class calls while painting, so name and dot don't overlap. The tooltip goes through the same two
 * steps to find out what the row could not say in full.
 */
#include "AlarmMarks.h"

#include "playwindow/ui/LiveView/alarm/StreamPlayWindowAlarmListener.h"

#include "KestroGUIToolkit/Tools.h"
#include "Viewdex/LogicModel.h"

#include "site/AlarmStates.h"
#include "site/Site.h"

#include <QtGui/QHelpEvent>
#include <QtGui/QPainter>
#include <QtWidgets/QAbstractItemView>
#include <QtWidgets/QApplication>
#include <QtWidgets/QToolTip>

namespace {

constexpr int ROOM = 24; // for a dot, beside the name

struct Mark
{
    kestro::Alarm::AlarmType type;
    QRgb color;
    double dRadius;
};

// The gravest first. Motion is everywhere all the time, so it stays quiet.
constexpr Mark MARKS[] = {
    {host::LineCrossingAlarm, 0xff5a4d, 4.5},
    {host::MotionAlarm, 0xc9973f, 2.5},
};

auto CameraOf(const QModelIndex& index)
{
    return host::Site::Instance().FindCamera(index.data(Viewdex::RoleElementGuid).toString().toStdString());
}

// The first alarm in the order of MARKS wins: a camera with both line crossing and motion gets the
// line-crossing mark alone.
const Mark* MarkOf(const QModelIndex& index)
{
    const auto pCamera = CameraOf(index);
    for (const Mark& mark : MARKS)
        if (KestroPlayWindow::CStreamPlayWindowAlarmListener::Instance().HasCameraAlarm(pCamera.get(),
                                                                                        mark.type))
            return &mark;
    return nullptr;
}

} // namespace

void AlarmMarks::initStyleOption(QStyleOptionViewItem* pOption, const QModelIndex& index) const
{
    QStyledItemDelegate::initStyleOption(pOption, index);
    if (!CameraOf(index))
        return; // nothing else raises alarms
    // The text is cut here to ROOM less than the style would give it: with 150 pixels for text,
    // the name is elided to fit 126.
    const QStyle* pStyle = pOption->widget ? pOption->widget->style() : QApplication::style();
    const int iWidth =
        pStyle->subElementRect(QStyle::SE_ItemViewItemText, pOption, pOption->widget).width() - ROOM;
    pOption->text = pOption->fontMetrics.elidedText(pOption->text, Qt::ElideRight, iWidth);
}

void AlarmMarks::paint(QPainter* pPainter, const QStyleOptionViewItem& option, const QModelIndex& index) const
{
    QStyledItemDelegate::paint(pPainter, option, index);
    const Mark* pMark = MarkOf(index);
    if (!pMark)
        return;
    pPainter->save();
    pPainter->setRenderHint(QPainter::Antialiasing);
    pPainter->setPen(Qt::NoPen);
    pPainter->setBrush(QColor(pMark->color));
    // The centre lies 16 pixels in from the right edge, so the larger dot, of radius 4.5, stays
    // within the 24 pixels of ROOM. QRectF keeps the half pixel that the centre of a QRect would
    // lose.
    pPainter->drawEllipse(QPointF(option.rect.right() - 16, QRectF(option.rect).center().y()), pMark->dRadius,
                          pMark->dRadius);
    pPainter->restore();
}

bool AlarmMarks::helpEvent(QHelpEvent* pEvent, QAbstractItemView* pView, const QStyleOptionViewItem& option,
                           const QModelIndex& index)
{
    if (pEvent->type() != QEvent::ToolTip)
        return QStyledItemDelegate::helpEvent(pEvent, pView, option, index);
    // The option is filled in again as for painting, since only a comparison with the elided text
    // tells whether the full name is worth a line.
    QStyleOptionViewItem shown = option;
    initStyleOption(&shown, index);
    const QString strName = index.data().toString();
    QStringList lstLines;
    if (shown.text != strName)
        lstLines << strName;
    if (const QString strState = index.data(Qt::ToolTipRole).toString(); !strState.isEmpty())
        lstLines << strState;
    if (const Mark* pMark = MarkOf(index))
        lstLines << host::AlarmName(pMark->type);
    QToolTip::showText(pEvent->globalPos(), KestroGUIToolkit::PlainToolTip(lstLines.join('\n')), pView);
    return true;
}
