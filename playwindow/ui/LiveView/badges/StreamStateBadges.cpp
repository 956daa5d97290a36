#include "playwindow/ui/LiveView/badges/StreamStateBadges.h"

#include <KestroGUIToolkit/Tools.h>

using namespace KestroPlayWindow;

namespace {

constexpr char OTHER_ALARM_ICON[] = ":/Kestro/MainView/Images/MainView/AlarmState_sli.svg";

void Float(QWidget& badge)
{
    badge.setWindowFlags(Qt::Tool | Qt::FramelessWindowHint);
    badge.setAttribute(Qt::WA_TranslucentBackground);
}

BadgeLook RoundLook(const QRect& rcBadge, const QPixmap& icon)
{
    const QRect rcInner = rcBadge.adjusted(1, 1, -1, -1);
    return {rcInner, icon, rcInner};
}

BadgeLook PillLook(const QRect& rcBadge, const QPixmap& icon, const QString& strText)
{
    return {rcBadge, icon, QRect(5, 1, BADGE_ICON_SIZE, BADGE_ICON_SIZE), strText,
            QRect(29, 0, rcBadge.right() - 35, BADGE_ICON_SIZE)};
}

} // namespace

CStreamAlarmBadge::CStreamAlarmBadge(const char* szIcon, QWidget* pParent) : QLabel(pParent), m_icon(szIcon)
{
    Float(*this);
    setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Minimum);
    setFixedHeight(BADGE_ICON_SIZE);
}

void CStreamAlarmBadge::Resize(int iSize, bool bShowText, int iTextWidth)
{
    m_bTextMode = bShowText;
    setFixedSize(bShowText ? QSize(iSize + iTextWidth, iSize + 2) : QSize(iSize, iSize));
    if (!bShowText)
        setToolTip(KestroGUIToolkit::PlainToolTip(m_strText));
}

void CStreamAlarmBadge::paintEvent(QPaintEvent*)
{
    if (!m_bActive)
        hide();
    else
        (m_bTextMode ? PillLook(rect(), m_icon, m_strText) : RoundLook(rect(), m_icon)).Paint(this);
}

CStreamAlarmStateBar::CStreamAlarmStateBar(QWidget* pParent)
    : CStreamAlarmBadge(AlarmIconOf(NO_BADGE_ALARM, OTHER_ALARM_ICON), pParent),
      m_pLabAlarmState(new QLabel(this)), m_pLabAlarmText(new QLabel(this))
{
    m_pLabAlarmState->setObjectName("m_pLabAlarmState");
    m_pLabAlarmState->setFixedSize(BADGE_ICON_SIZE, BADGE_ICON_SIZE);
    m_pLabAlarmState->hide();
    m_pLabAlarmText->setTextFormat(Qt::PlainText);
    m_pLabAlarmText->setMinimumSize(50, BADGE_ICON_SIZE);
    m_pLabAlarmText->setMaximumSize(120, BADGE_ICON_SIZE);
    m_pLabAlarmText->hide();
}

void CStreamAlarmStateBar::SetAlarmInfo(const int& iAlarmType, const QString& strText)
{
    m_icon = QPixmap(AlarmIconOf(iAlarmType, OTHER_ALARM_ICON));
    m_bActive = true;
    m_strText = strText;
    m_pLabAlarmText->setText(strText);
    update();
}

void CStreamAlarmStateBar::SetSizeMode(int iSize, bool bShowText)
{
    m_pLabAlarmState->setFixedSize(iSize, iSize);
    Resize(iSize, bShowText, 15 + m_pLabAlarmText->fontMetrics().horizontalAdvance(m_strText));
}

CStreamSwitchedAlarmBadge::CStreamSwitchedAlarmBadge(const char* szIcon, const QString& strText,
                                                     QWidget* pParent)
    : CStreamAlarmBadge(szIcon, pParent)
{
    m_strText = strText;
}

void CStreamSwitchedAlarmBadge::SetSizeMode(int iSize, bool bShowText)
{
    Resize(iSize, bShowText, QFontMetrics(QFont("Microsoft YaHei", 12)).horizontalAdvance(m_strText));
}

CStreamAudioAlarmStateBar::CStreamAudioAlarmStateBar(QWidget* pParent)
    : CStreamSwitchedAlarmBadge(AUDIO_BADGE_ICON, tr(AUDIO_BADGE_TEXT), pParent)
{
}

CStreamLightAlarmStateBar::CStreamLightAlarmStateBar(QWidget* pParent)
    : CStreamSwitchedAlarmBadge(LIGHT_BADGE_ICON, tr(LIGHT_BADGE_TEXT), pParent)
{
}

CStreamDeviceChannelRecordStateBar::CStreamDeviceChannelRecordStateBar(QWidget* pParent) : QLabel(pParent)
{
    Float(*this);
}

void CStreamDeviceChannelRecordStateBar::paintEvent(QPaintEvent* pEvent)
{
    QLabel::paintEvent(pEvent);
    RoundLook(rect(), QPixmap(RECORD_BADGE_ICON)).Paint(this);
}
