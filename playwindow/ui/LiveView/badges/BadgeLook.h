#pragma once
// What all badges over a picture share: their pictures, and a dark ground with an icon and perhaps a text.

#include <QtGui/QColor>
#include <QtGui/QPainterPath>
#include <QtGui/QPixmap>

class QWidget;

namespace KestroPlayWindow {

constexpr int NO_BADGE_ALARM = 300000; // the type of a badge that has had none
constexpr int BADGE_ICON_SIZE = 24;
constexpr QColor BADGE_TEXT_COLOR(245, 37, 44, 255);

inline constexpr char RECORD_BADGE_ICON[] = ":/Kestro/Icon/Images/Public/Icon/device_record.svg";
inline constexpr char AUDIO_BADGE_ICON[] = ":/Kestro/Icon/Images/Public/Icon/AudioAlarm.svg";
inline constexpr char LIGHT_BADGE_ICON[] = ":/Kestro/Icon/Images/Public/Icon/LightAlarm.svg";
inline constexpr char AUDIO_BADGE_TEXT[] = "Kestro_Client.f4e65cb5a92f4a89aa04825c1e40681a.msg";
inline constexpr char LIGHT_BADGE_TEXT[] = "Kestro_Client.c89206fe6dfb43afa0b44c6f7edc681e.msg";

// The path for a target, perimeter or motion alarm; for all others the given one.
const char* AlarmIconOf(int iAlarmType, const char* szOther);

struct BadgeLook
{
    QRect rcGround;
    QPixmap icon;
    QRect rcIcon;
    QString strText = {}; // with one the ground is a pill, else round
    QRect rcText = {};
    QColor textColor = BADGE_TEXT_COLOR;

    QPainterPath Outline() const;
    void Paint(QWidget* pBadge) const;
};

} // namespace KestroPlayWindow
