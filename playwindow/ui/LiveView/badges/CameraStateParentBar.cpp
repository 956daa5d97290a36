#include "playwindow/ui/LiveView/badges/CameraStateParentBar.h"

#include "playwindow/ui/LiveView/badges/CameraStateBars.h"

#include <QtCore/QEvent>
#include <QtWidgets/QHBoxLayout>

#include <algorithm>

namespace {

using Badge = CCameraStateBaseBar;

constexpr int SPACING = 3;
constexpr int LOW_WINDOW = 100;

Badge* NewBadge(int iType, QWidget* pHolder)
{
    switch (iType) {
    case CCameraStateParentBar::RecordBar:
        return new CCameraRecordStateBar(pHolder);
    case CCameraStateParentBar::AlarmBar:
        return new CCameraAlarmStateBar(pHolder);
    case CCameraStateParentBar::AudioAlarmBar:
        return new CCameraAudioAlarmStateBar(pHolder);
    case CCameraStateParentBar::LightAlarmBar:
        return new CCameraLightAlarmStateBar(pHolder);
    case CCameraStateParentBar::CountDownBar:
        return new CNubraCountDownStateBar(pHolder);
    default:
        return nullptr;
    }
}

} // namespace

CCameraStateParentBar::CCameraStateParentBar(QWidget* pLiveWindow) : QWidget(pLiveWindow)
{
    hide();
    setPalette(Qt::black); // shines through the badges' ground instead of the picture
    setAutoFillBackground(true);
    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(SPACING);
    pLayout->setSizeConstraint(QLayout::SetMinimumSize);
}

Badge* CCameraStateParentBar::Find(int iType) const
{
    const auto it = m_mapStateBars.find(iType);
    return it == m_mapStateBars.end() ? nullptr : it->second;
}

Badge* CCameraStateParentBar::CreateStateBar(int iType)
{
    if (Badge* pBadge = Find(iType))
        return pBadge;
    Badge* pBadge = NewBadge(iType, this);
    if (pBadge) {
        pBadge->hide();
        layout()->addWidget(pBadge);
        m_mapStateBars[iType] = pBadge;
    }
    return pBadge;
}

void CCameraStateParentBar::SetStateBarVisible(int iType, bool bVisible)
{
    if (Badge* pBadge = bVisible ? CreateStateBar(iType) : Find(iType)) {
        pBadge->m_bWantedVisible = bVisible;
        pBadge->setVisible(bVisible);
    }
}

void CCameraStateParentBar::SetAlarmType(int iAlarmType, const QString& strText)
{
    static_cast<CCameraAlarmStateBar*>(CreateStateBar(AlarmBar))->SetAlarm(iAlarmType, strText);
}

void CCameraStateParentBar::SetCountDownRunning(bool bRunning)
{
    auto* pCountDown = static_cast<CNubraCountDownStateBar*>(Find(CountDownBar));
    if (pCountDown && bRunning)
        pCountDown->StartCountDown();
    else if (pCountDown)
        pCountDown->ResetCountDown();
}

void CCameraStateParentBar::HideAllStateBars()
{
    for (const auto& [iType, pBadge] : m_mapStateBars)
        SetStateBarVisible(iType, false);
}

void CCameraStateParentBar::HideStateBars()
{
    for (const auto& [iType, pBadge] : m_mapStateBars)
        pBadge->hide();
}

void CCameraStateParentBar::RestoreStateBars()
{
    for (const auto& [iType, pBadge] : m_mapStateBars)
        pBadge->setVisible(pBadge->m_bWantedVisible);
}

bool CCameraStateParentBar::HasVisibleStateBar() const
{
    return std::ranges::any_of(m_mapStateBars,
                               [](const auto& each) { return each.second->m_bWantedVisible; });
}

int CCameraStateParentBar::GetStateBarsWidth() const
{
    int iWidth = 0;
    for (const auto& [iType, pBadge] : m_mapStateBars)
        if (const int iContent = pBadge->GetContentWidth(); iContent > 0)
            iWidth += iContent + SPACING;
    return iWidth;
}

void CCameraStateParentBar::AdjustToWindowSize(const QSize& window)
{
    const int iMode = window.height() < LOW_WINDOW           ? Badge::SmallIcon
                      : GetStateBarsWidth() > window.width() ? Badge::IconOnly
                                                             : Badge::IconAndText;
    for (const auto& [iType, pBadge] : m_mapStateBars)
        pBadge->SetDisplayMode(iType == CountDownBar ? Badge::IconAndText : iMode);
    FitToStateBars();
}

QSize CCameraStateParentBar::sizeHint() const
{
    QSize size(-SPACING, 0);
    for (const auto& [iType, pBadge] : m_mapStateBars)
        if (pBadge->m_bWantedVisible)
            size = {size.width() + pBadge->width() + SPACING, std::max(size.height(), pBadge->height())};
    return size.expandedTo({1, 1});
}

void CCameraStateParentBar::FitToStateBars()
{
    layout()->activate();
    setFixedSize(sizeHint());
    layout()->setGeometry(rect());
    // The picture is drawn into a window of its own, which would not shine through.
    QRegion shape;
    for (const auto& [iType, pBadge] : m_mapStateBars)
        if (pBadge->m_bWantedVisible)
            shape +=
                QRegion(pBadge->GetLook().Outline().toFillPolygon().toPolygon()).translated(pBadge->pos());
    if (shape != mask())
        setMask(shape);
}

bool CCameraStateParentBar::event(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::LayoutRequest) // a badge has a new text
        FitToStateBars();
    return QWidget::event(pEvent);
}
