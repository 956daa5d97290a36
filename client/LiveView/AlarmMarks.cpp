#include "AlarmMarks.h"

#include "playwindow/ui/LiveView/alarm/StreamPlayWindowAlarmListener.h"

#include "Viewdex/LogicModel.h"

#include "site/AlarmStates.h"
#include "site/Site.h"

#include <QtGui/QHelpEvent>
#include <QtGui/QPainter>
#include <QtWidgets/QAbstractItemView>
#include <QtWidgets/QToolTip>

namespace {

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

const Mark* MarkOf(const QModelIndex& index)
{
    const auto pCamera =
        host::Site::Instance().FindCamera(index.data(Viewdex::RoleElementGuid).toString().toStdString());
    for (const Mark& mark : MARKS)
        if (KestroPlayWindow::CStreamPlayWindowAlarmListener::Instance().HasCameraAlarm(pCamera.get(),
                                                                                        mark.type))
            return &mark;
    return nullptr;
}

} // namespace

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
    pPainter->drawEllipse(QPointF(option.rect.right() - 16, QRectF(option.rect).center().y()), pMark->dRadius,
                          pMark->dRadius);
    pPainter->restore();
}

bool AlarmMarks::helpEvent(QHelpEvent* pEvent, QAbstractItemView* pView, const QStyleOptionViewItem& option,
                           const QModelIndex& index)
{
    const Mark* pMark = pEvent->type() == QEvent::ToolTip ? MarkOf(index) : nullptr;
    if (!pMark)
        return QStyledItemDelegate::helpEvent(pEvent, pView, option, index);
    QToolTip::showText(pEvent->globalPos(), host::AlarmName(pMark->type), pView);
    return true;
}
