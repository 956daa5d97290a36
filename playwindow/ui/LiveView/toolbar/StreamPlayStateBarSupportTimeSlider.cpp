/*
 * Puts a time slider above a row of tool buttons and keeps both in step with a playback.
 * SetToolBarType is the centre: it stores the type, works out which of the two rows shows, has the
 * button row lay itself out and announces the height to the owner. During instant playback the
 * controller's signals drive the bar: found files fill the slider and switch the type, play times
 * move it, and a click on it goes back as a jump. Many of the other setters and signals just pass
 * between the owner and the button row.
 */
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayToolBar.h"
#include "playwindow/ui/LiveView/toolbar/TimeSegments.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QEvent>
#include <QtWidgets/QVBoxLayout>

#include <utility>

namespace KestroPlayWindow {

namespace {

// GetToolBarHeight counts the slider as one more such row, so slider and buttons together are
// announced as 48.
constexpr int ROW_HEIGHT = 24;
// Set at construction and again with the first play time after a reset, which undoes any zooming
// in between.
constexpr int PLAYBACK_SPAN = 13;

} // namespace

// A missing configuration counts as a disabled toolbar.
bool CStreamPlayStateBarSupportTimeSlider::IsToolBarEnabled()
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    return pConfig && pConfig->IsPlayWindowToolBarEnabled();
}

CStreamPlayStateBarSupportTimeSlider::CStreamPlayStateBarSupportTimeSlider(
    CLiveViewMenuMgr* pLiveViewMenu, CPlaybackMenuManager* pPlaybackMenu,
    CInstantPlaybackDisplayWnd* pDisplayWnd, QWidget* pParent)
    : QFrame(pParent), m_pTimeSlider(new KestroGUIToolkit::CMultiTimeSlider(this, true)),
      m_pToolBar(new CStreamPlayToolBar(pLiveViewMenu, pPlaybackMenu, this)),
      m_pPlaybackController(pDisplayWnd ? pDisplayWnd->Controller() : nullptr)
{
    m_pTimeSlider->SetShowSimplifyMode();
    m_pTimeSlider->SetSpanType(PLAYBACK_SPAN);
    m_pTimeSlider->setFixedHeight(m_pTimeSlider->GetHintHeight());
    m_pTimeSlider->CloseSynTime();
    m_pTimeSlider->setZoomBtnVisible(true);
    m_pTimeSlider->installEventFilter(this);
    // Hidden to match the initial type LiveView, for which HasSlider is false; SetToolBarType
    // shows it later.
    m_pTimeSlider->hide();
    m_pToolBar->setFixedHeight(ROW_HEIGHT);

    auto* pLayout = new QVBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(m_pTimeSlider);
    pLayout->addWidget(m_pToolBar);

    connect(m_pTimeSlider, &KestroGUIToolkit::CMultiTimeSlider::SignalMouseClick, this,
            &CStreamPlayStateBarSupportTimeSlider::OnTimeSliderClicked);
    // The controller is looked up once, at construction. Without a display nothing is connected,
    // and the slider is fed through the public slots instead.
    if (m_pPlaybackController) {
        using Bar = CStreamPlayStateBarSupportTimeSlider;
        using Playback = CInstantPlaybackController;
        connect(m_pPlaybackController, &Playback::SignalUpdateOSDTime, this, &Bar::OnUpdateTimeSlider);
        connect(m_pPlaybackController, &Playback::SignalPlaybackStopped, this, &Bar::OnStopPlayBack);
        connect(m_pPlaybackController, &Playback::SignalSearchFileSucc, this, &Bar::OnPhasePlaybackFile);
    }
    connect(m_pToolBar, &CStreamPlayToolBar::SignalToolButtonPressed, this,
            [this] { emit SignalToolButtonPressed(); });
    connect(m_pToolBar, &CStreamPlayToolBar::signalFisheyeModeBtnClicked, this,
            &CStreamPlayStateBarSupportTimeSlider::signalFisheyeModeBtnClicked);
    connect(m_pToolBar, &CStreamPlayToolBar::signalHideToolBar, this, &QWidget::hide);
    connect(m_pToolBar, &CStreamPlayToolBar::signalOpenAudio, this,
            &CStreamPlayStateBarSupportTimeSlider::signalOpenAudio);
    connect(m_pToolBar, &CStreamPlayToolBar::signalOpenLight, this,
            &CStreamPlayStateBarSupportTimeSlider::signalOpenLight);
    // These two run the other way: the owner emits them on this bar and they travel down to the
    // buttons.
    connect(this, &CStreamPlayStateBarSupportTimeSlider::signalHideAudio, m_pToolBar,
            &CStreamPlayToolBar::signalHideAudio);
    connect(this, &CStreamPlayStateBarSupportTimeSlider::signalHideLight, m_pToolBar,
            &CStreamPlayToolBar::signalHideLight);
    connect(m_pToolBar, &CStreamPlayToolBar::signalHideToolBarAndTopWidget, this,
            &CStreamPlayStateBarSupportTimeSlider::OnHideToolBarAndTopWidget);
}

void CStreamPlayStateBarSupportTimeSlider::SetMenuManager(CLiveViewMenuMgr* pLiveViewMenu,
                                                          CPlaybackMenuManager* pPlaybackMenu)
{
    m_pToolBar->SetMenuManager(pLiveViewMenu, pPlaybackMenu);
}

void CStreamPlayStateBarSupportTimeSlider::SetTaskMenuManager(TaskLiveviewMenuMgr* pLiveViewMenu,
                                                              TaskPlaybackMenuMgr* pPlaybackMenu)
{
    m_pToolBar->SetTaskMenuManager(pLiveViewMenu, pPlaybackMenu);
}

void CStreamPlayStateBarSupportTimeSlider::SetToolbarStruct(const kestro::ToolbarStruct& struToolbar)
{
    m_pToolBar->SetToolbarStruct(struToolbar);
}

void CStreamPlayStateBarSupportTimeSlider::SetToolBarType(int iType, bool bSupportReverse, bool bRestricted)
{
    // Once locked, the bar ignores further types, including the one from ShowPlaybackButtons, and
    // no height is emitted either.
    if (m_bLockToolBarType)
        return;
    // Stored first, because HasSlider and GetToolBarHeight below both read it.
    m_iToolBarType = iType;
    m_pTimeSlider->setVisible(HasSlider());
    // Without the client's toolbar there is room for the slider alone.
    m_pToolBar->setVisible(!HasSlider() || IsToolBarEnabled());
    m_pToolBar->SetToolBarType(iType, bSupportReverse, bRestricted);
    if (iType == InstantPlayback && m_pPlaybackController)
        m_pPlaybackController->ShowControls(); // of which the layout knows nothing
    // Emitted after each accepted change, even if the height is the same as before.
    emit SignalChangedToolBarHeight(GetToolBarHeight());
}

// TaskPlayback has the slider in any case, InstantPlayback just as long as this bar steers the
// playback itself.
bool CStreamPlayStateBarSupportTimeSlider::HasSlider() const
{
    return m_iToolBarType == TaskPlayback ||
           (m_iToolBarType == InstantPlayback && m_pToolBar->bSteersPlayback);
}

void CStreamPlayStateBarSupportTimeSlider::LeaveSteering()
{
    // Takes effect with the next SetToolBarType: HasSlider then turns false for InstantPlayback,
    // and the button row leaves out its steering buttons.
    m_pToolBar->bSteersPlayback = false;
}

// With the toolbar enabled, LiveView gives 24, InstantPlayback 48 while it steers and 24 after
// LeaveSteering, TaskPlayback 48. A number outside the enum, such as 6, gives 48 too. With the
// toolbar disabled, LiveView gives 0 and everything else 24.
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
    // The new range says nothing about the position, so the next play time has to centre the
    // slider again.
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

void CStreamPlayStateBarSupportTimeSlider::SetManualThermometryVisible(bool bVisible)
{
    m_pToolBar->SetManualThermometryVisible(bVisible);
}

void CStreamPlayStateBarSupportTimeSlider::SetManualThermometryEnabled(bool bEnabled)
{
    m_pToolBar->SetManualThermometryEnabled(bEnabled);
}

void CStreamPlayStateBarSupportTimeSlider::SetToolBarAbility(const ToolBarAbility& ability)
{
    m_pToolBar->SetLiveLayoutParam({ability, ability.bAudibleWarning, ability.bLightAlarm});
    // Must follow the layout call: in the live layout that call hides the entries first, and
    // showing them again any earlier would be undone.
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
    // The exchange lets the first play time after a reset alone centre the slider. Later ones just
    // move the play mark, so a stretch that the user has scrolled to stays in view.
    if (std::exchange(m_bResetSpan, false)) {
        m_pTimeSlider->SetSpanType(PLAYBACK_SPAN);
        m_pTimeSlider->SetCurrentTime(QDateTime::fromSecsSinceEpoch(tmPlay));
    }
}

void CStreamPlayStateBarSupportTimeSlider::onTaskSearchFileSucceed(
    const std::vector<Replora::CPlaybackFile*>& vsFiles)
{
    // Row 0 is the one that SetPlayTime uses as well. Without clearing it, the segments of the
    // previous search would stay beside the new ones; an empty list leaves the row empty.
    m_pTimeSlider->ClearTime(0);
    m_pTimeSlider->AddTime(TimeSegmentsOf(vsFiles), 0);
}

void CStreamPlayStateBarSupportTimeSlider::OnPhasePlaybackFile()
{
    if (!m_pPlaybackController->GetElement())
        return; // the start has failed meanwhile
    std::vector<Replora::CPlaybackFile*> vecFiles;
    m_pPlaybackController->GetPlaybackFiles(vecFiles);
    onTaskSearchFileSucceed(vecFiles);
    // Comes after the slider has been filled, so that it appears with its segments in place.
    ShowPlaybackButtons();
}

void CStreamPlayStateBarSupportTimeSlider::ShowPlaybackButtons()
{
    // A cloud device is passed as the restricted case, for which the button row is told to hide
    // the play controls. Without a controller the type stays as it is.
    if (m_pPlaybackController)
        SetToolBarType(InstantPlayback, m_pPlaybackController->IsSupportReversePlayback(),
                       m_pPlaybackController->IsCloudDevice());
}

// The window changes the type when it leaves the playback.
void CStreamPlayStateBarSupportTimeSlider::OnStopPlayBack()
{
    m_bResetSpan = true;
    // In any other type the height follows with the coming type change. A bar that is live already
    // gets no such change, so it announces its height here.
    if (m_iToolBarType == LiveView && !m_bLockToolBarType)
        emit SignalChangedToolBarHeight(GetToolBarHeight());
}

void CStreamPlayStateBarSupportTimeSlider::OnTimeSliderClicked(time_t tmClicked)
{
    if (m_pPlaybackController)
        m_pPlaybackController->JumpTo(tmClicked);
    // Emitted with or without a controller, so a task playback, which has none here, learns of the
    // click as well.
    emit signalTaskPlaybackSetTime(tmClicked);
}

bool CStreamPlayStateBarSupportTimeSlider::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    // A press on the slider selects the cell like one on the bar.
    if (pWatched == m_pTimeSlider && pEvent->type() == QEvent::MouseButtonPress)
        emit SignalToolButtonPressed();
    // The press is only reported, not consumed, so the slider still handles it as a click.
    return QFrame::eventFilter(pWatched, pEvent);
}

} // namespace KestroPlayWindow
