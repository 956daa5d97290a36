#include "playwindow/ui/LiveView/badges/BadgeLook.h"

#include <QtGui/QPainter>
#include <QtWidgets/QWidget>

#include <algorithm>
#include <vector>

namespace KestroPlayWindow {

namespace {

constexpr QColor GROUND_COLOR(0, 0, 0, 153);

const struct
{
    const char* szIcon;
    std::vector<int> vecTypes;
} ALARM_ICONS[] = {
    {":/Kestro/Icon/Images/Public/Icon/target_alarm.svg",
     {100101, 100102, 100103, 100104, 100110, 100114, 100501, 100503, 100504, 100509, 100112}},
    {":/Kestro/Icon/Images/Public/Icon/perimeter_alarm.svg",
     {100001, 100002, 100003, 100004, 209023, 209022, 209024, 209500, 209501, 209502,
      209503, 209026, 209037, 201092, 1103,   1104,   205003, 205004, 205016, 205015}},
    {":/Kestro/Icon/Images/Public/Icon/motion_alarm.svg", {3}},
};

} // namespace

const char* AlarmIconOf(int iAlarmType, const char* szOther)
{
    for (const auto& [szIcon, vecTypes] : ALARM_ICONS)
        if (std::ranges::find(vecTypes, iAlarmType) != vecTypes.end())
            return szIcon;
    return szOther;
}

QPainterPath BadgeLook::Outline() const
{
    QPainterPath outline;
    if (strText.isEmpty())
        outline.addEllipse(rcGround);
    else
        outline.addRoundedRect(rcGround, 13, 100, Qt::AbsoluteSize);
    return outline;
}

void BadgeLook::Paint(QWidget* pBadge) const
{
    QPainter painter(pBadge);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    painter.setBrush(GROUND_COLOR);
    painter.setPen(GROUND_COLOR);
    painter.drawPath(Outline());
    if (!icon.isNull())
        painter.drawPixmap(QRect(rcIcon.topLeft(), icon.size().scaled(rcIcon.size(), Qt::KeepAspectRatio)),
                           icon);
    painter.setPen(textColor);
    painter.drawText(rcText, Qt::AlignLeft | Qt::AlignVCenter, strText);
}

} // namespace KestroPlayWindow
