#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayToolBar.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QEvent>
#include <QtWidgets/QVBoxLayout>

#include <utility>

namespace KestroPlayWindow {

namespace {

constexpr int ROW_HEIGHT = 24;
constexpr int PLAYBACK_SPAN = 13;

} // namespace

bool CStreamPlayStateBarSupportTimeSlider::IsToolBarEnabled()
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    return pConfig && pConfig->IsPlayWindowToolBarEnabled();
}

CStreamPlayStateBarSupportTimeSlider::CStreamPlayStateBarSupportTimeSlider(CLiveViewMenuMgr* pLiveViewMenu,
                                                                           QWidget* pParent)
    : QFrame(pParent), m_pTimeSlider(new KestroGUIToolkit::CMultiTimeSlider(this, true)),
      m_pToolBar(new CStreamPlayToolBar(pLiveViewMenu, this))
{
    m_pTimeSlider->SetShowSimplifyMode();
    m_pTimeSlider->SetSpanType(PLAYBACK_SPAN);
    m_pTimeSlider->setFixedHeight(m_pTimeSlider->GetHintHeight());
    m_pTimeSlider->CloseSynTime();
    m_pTimeSlider->setZoomBtnVisible(true);
    m_pTimeSlider->installEventFilter(this);
    m_pTimeSlider->hide();
    m_pToolBar->setFixedHeight(ROW_HEIGHT);

    auto* pLayout = new QVBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(m_pTimeSlider);
    pLayout->addWidget(m_pToolBar);

    connect(m_pTimeSlider, &KestroGUIToolkit::CMultiTimeSlider::SignalMouseClick, this,
            &CStreamPlayStateBarSupportTimeSlider::signalTaskPlaybackSetTime);
    connect(m_pToolBar, &CStreamPlayToolBar::SignalToolButtonPressed, this,
            [this] { emit SignalToolButtonPressed(); });
    connect(m_pToolBar, &CStreamPlayToolBar::signalFisheyeModeBtnClicked, this,
            &CStreamPlayStateBarSupportTimeSlider::signalFisheyeModeBtnClicked);
    connect(m_pToolBar, &CStreamPlayToolBar::signalHideToolBar, this, &QWidget::hide);
    connect(m_pToolBar, &CStreamPlayToolBar::signalOpenAudio, this,
            &CStreamPlayStateBarSupportTimeSlider::signalOpenAudio);
    connect(m_pToolBar, &CStreamPlayToolBar::signalOpenLight, this,
            &CStreamPlayStateBarSupportTimeSlider::signalOpenLight);
    connect(this, &CStreamPlayStateBarSupportTimeSlider::signalHideAudio, m_pToolBar,
            &CStreamPlayToolBar::signalHideAudio);
    connect(this, &CStreamPlayStateBarSupportTimeSlider::signalHideLight, m_pToolBar,
            &CStreamPlayToolBar::signalHideLight);
    connect(m_pToolBar, &CStreamPlayToolBar::signalHideToolBarAndTopWidget, this,
            &CStreamPlayStateBarSupportTimeSlider::SignalHideToolBarAndTopWidget);
}

void CStreamPlayStateBarSupportTimeSlider::SetMenuManager(CLiveViewMenuMgr* pLiveViewMenu)
{
    m_pToolBar->SetMenuManager(pLiveViewMenu);
}

void CStreamPlayStateBarSupportTimeSlider::SetToolbarStruct(const kestro::ToolbarStruct& struToolbar)
{
    m_pToolBar->SetToolbarStruct(struToolbar);
}

void CStreamPlayStateBarSupportTimeSlider::SetToolBarType(int iType)
{
    if (m_bLockToolBarType)
        return;
    m_iToolBarType = iType;
    m_pTimeSlider->setVisible(HasSlider());
    // Without the client's toolbar there is room for the slider alone.
    m_pToolBar->setVisible(!HasSlider() || IsToolBarEnabled());
    m_pToolBar->SetToolBarType(iType);
    emit SignalChangedToolBarHeight(GetToolBarHeight());
}

int CStreamPlayStateBarSupportTimeSlider::GetToolBarHeight() const
{
    if (!IsToolBarEnabled())
        return m_iToolBarType == LiveView ? 0 : ROW_HEIGHT;
    const bool bOneRow = !HasSlider() && m_iToolBarType >= LiveView && m_iToolBarType <= SingleButton;
    return bOneRow ? ROW_HEIGHT : 2 * ROW_HEIGHT;
}

void CStreamPlayStateBarSupportTimeSlider::SetTimeRange(const QDate& dateBegin, const QDate& dateEnd)
{
    m_pTimeSlider->Reset();
    m_pTimeSlider->SetTimeRange(dateBegin, dateEnd);
    m_bResetSpan = true;
}

void CStreamPlayStateBarSupportTimeSlider::SetRecordVisible(bool bVisible)
{
    m_pToolBar->SetRecordActionVisible(bVisible);
}

void CStreamPlayStateBarSupportTimeSlider::SetCancelAlarmVisible(bool bVisible)
{
    m_pToolBar->SetCancelAlarmVisible(bVisible);
}

void CStreamPlayStateBarSupportTimeSlider::SetToolBarAbility(const ToolBarAbility& ability)
{
    m_pToolBar->SetLiveLayoutParam({ability, ability.bAudibleWarning, ability.bLightAlarm});
    emit SignalAbilityChanged();
}

void CStreamPlayStateBarSupportTimeSlider::SetOpenLockVisible(bool bVisible)
{
    m_pToolBar->SetOpenLockVisible(bVisible);
}

void CStreamPlayStateBarSupportTimeSlider::SetIntercomLockVisible(bool bVisible)
{
    m_pToolBar->SetIntercomLockVisible(bVisible);
}

void CStreamPlayStateBarSupportTimeSlider::SetDoorOperationVisible(bool bOpen, bool bClose, bool bAlwaysOpen,
                                                                   bool bAlwaysClose)
{
    m_pToolBar->SetDoorOperationVisible(bOpen, bClose, bAlwaysOpen, bAlwaysClose);
}

void CStreamPlayStateBarSupportTimeSlider::SetDoorActionVisible(bool bVisible)
{
    m_pToolBar->SetDoorActionVisible(bVisible);
}

void CStreamPlayStateBarSupportTimeSlider::SetDoorActionEnabled(bool bEnabled)
{
    m_pToolBar->SetDoorActionButtonVisible(bEnabled);
}

bool CStreamPlayStateBarSupportTimeSlider::IsMouseEnterExtend() const
{
    return m_pToolBar->IsMouseInExtendedArea();
}

void CStreamPlayStateBarSupportTimeSlider::OnUpdateTimeSlider(time_t tmPlay)
{
    m_pTimeSlider->SetPlayTime(0, tmPlay, false);
    if (std::exchange(m_bResetSpan, false)) {
        m_pTimeSlider->SetSpanType(PLAYBACK_SPAN);
        m_pTimeSlider->SetCurrentTime(QDateTime::fromSecsSinceEpoch(tmPlay));
    }
}

bool CStreamPlayStateBarSupportTimeSlider::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    // A press on the slider selects the cell like one on the bar.
    if (pWatched == m_pTimeSlider && pEvent->type() == QEvent::MouseButtonPress)
        emit SignalToolButtonPressed();
    return QFrame::eventFilter(pWatched, pEvent);
}

} // namespace KestroPlayWindow
