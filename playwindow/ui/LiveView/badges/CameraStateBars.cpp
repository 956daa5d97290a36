#include "playwindow/ui/LiveView/badges/CameraStateBars.h"

#include <KestroGUIToolkit/Tools.h>

#include <algorithm>
#include <utility>

using namespace KestroPlayWindow;

namespace {

constexpr int SMALL_ICON_SIZE = 15;
constexpr int PILL_MARGIN = 5;

} // namespace

CCameraStateBaseBar::CCameraStateBaseBar(QWidget* pParent) : QWidget(pParent)
{
    setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
}

void CCameraStateBaseBar::SetIconAndText(const QPixmap& icon, const QString& strText)
{
    m_icon = icon;
    m_strText = strText;
    if (!strText.isEmpty())
        setToolTip(KestroGUIToolkit::PlainToolTip(strText)); // an alarm's name is the device's
    UpdateFixedSize();
    update();
}

void CCameraStateBaseBar::SetDisplayMode(int iMode)
{
    if (std::exchange(m_iDisplayMode, iMode) == iMode)
        return;
    if (iMode >= IconAndText && iMode <= TextOnly)
        m_iIconSize = iMode == TextOnly ? 0 : iMode == SmallIcon ? SMALL_ICON_SIZE : BADGE_ICON_SIZE;
    if (m_bWantedVisible)
        show();
    UpdateFixedSize();
    update();
}

int CCameraStateBaseBar::TextWidth() const
{
    return m_strText.isEmpty() ? 0 : fontMetrics().horizontalAdvance(m_strText) + (m_icon.isNull() ? 10 : 12);
}

int CCameraStateBaseBar::GetContentWidth() const
{
    return m_bWantedVisible ? IconWidth() + TextWidth() : 0;
}

QSize CCameraStateBaseBar::sizeHint() const
{
    if (m_iDisplayMode != IconAndText || m_strText.isEmpty())
        return {IconWidth(), m_iIconSize};
    return {IconWidth() + TextWidth(), std::max(m_iIconSize, fontMetrics().height())};
}

BadgeLook CCameraStateBaseBar::GetLook() const
{
    const QSize size = sizeHint();
    BadgeLook look{{{}, size}, m_icon, {0, (size.height() - m_iIconSize) / 2, m_iIconSize, m_iIconSize}};
    if ((m_iDisplayMode != IconAndText && m_iDisplayMode != TextOnly) || m_strText.isEmpty())
        return look;
    look.rcIcon.moveLeft(PILL_MARGIN);
    const int iTextLeft = m_icon.isNull() ? PILL_MARGIN : look.rcIcon.right() + 2;
    look.strText = m_strText;
    look.rcText = {iTextLeft, 0, size.width() - iTextLeft, size.height()};
    look.textColor = m_textColor;
    return look;
}

void CCameraStateBaseBar::paintEvent(QPaintEvent*)
{
    GetLook().Paint(this);
}

CCameraRecordStateBar::CCameraRecordStateBar(QWidget* pParent) : CCameraStateBaseBar(pParent)
{
    SetIconAndText(QPixmap(RECORD_BADGE_ICON), {});
    setToolTip(tr("Recording"));
}

void CCameraAlarmStateBar::SetAlarm(int iAlarmType, const QString& strText)
{
    if (std::exchange(m_iAlarmType, iAlarmType) != iAlarmType)
        SetIconAndText(GetAlarmPixmap(iAlarmType), strText);
}

QPixmap CCameraAlarmStateBar::GetAlarmPixmap(int iAlarmType)
{
    return {AlarmIconOf(iAlarmType, ":/Kestro/Icon/Images/Public/Icon/AlarmState_sli.svg")};
}

CCameraAudioAlarmStateBar::CCameraAudioAlarmStateBar(QWidget* pParent) : CCameraStateBaseBar(pParent)
{
    SetIconAndText(QPixmap(AUDIO_BADGE_ICON), tr(AUDIO_BADGE_TEXT));
}

CCameraLightAlarmStateBar::CCameraLightAlarmStateBar(QWidget* pParent) : CCameraStateBaseBar(pParent)
{
    SetIconAndText(QPixmap(LIGHT_BADGE_ICON), tr(LIGHT_BADGE_TEXT));
}

CNubraCountDownStateBar::CNubraCountDownStateBar(QWidget* pParent) : CCameraStateBaseBar(pParent)
{
    SetDisplayMode(TextOnly);
    m_textColor = QColor(247, 242, 243, 255);
    m_timer.setTimerType(Qt::PreciseTimer);
    connect(&m_timer, &QTimer::timeout, this, &CNubraCountDownStateBar::onCountDownTime);
}

void CNubraCountDownStateBar::StartCountDown()
{
    if (!m_timer.isActive())
        m_timer.start(1000);
    ShowRemaining(ALL_SECONDS);
}

void CNubraCountDownStateBar::ResetCountDown()
{
    m_timer.stop();
    ShowRemaining(ALL_SECONDS);
}

void CNubraCountDownStateBar::onCountDownTime()
{
    ShowRemaining(std::max(m_iRemaining - 1, 0));
    if (m_iRemaining == 0)
        m_timer.stop();
}

void CNubraCountDownStateBar::ShowRemaining(int iSeconds)
{
    m_iRemaining = iSeconds;
    SetIconAndText({}, FormatCountDown(iSeconds));
}

QString CNubraCountDownStateBar::FormatCountDown(int iSeconds)
{
    const auto TwoDigits = [](int iValue) { return QString::number(iValue).rightJustified(2, '0'); };
    return QString("%1:%2:%3")
        .arg(TwoDigits(iSeconds / 3600), TwoDigits(iSeconds % 3600 / 60), TwoDigits(iSeconds % 60));
}
