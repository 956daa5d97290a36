#include "playwindow/ui/LiveView/toolbar/StreamPlayBackStateBarSupportTimeSlider.h"

#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/LiveView/toolbar/TimeSegments.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include "ui_PlaybackToolAndTimeSlider.h"

#include <QtCore/QEvent>
#include <QtWidgets/QStyle>

#include <algorithm>

namespace KestroPlayWindow {

namespace {

using Bar = CStreamPlayBackStateBarSupportTimeSlider;
using Slider = KestroGUIToolkit::CMultiTimeSlider;

constexpr int FASTEST = 4;
constexpr int FIRST_SPAN = 9; // modes of the slider
constexpr int KEPT_SPAN = 14;

constexpr struct
{
    const char* szLabel;
    uint uSeconds;
} CLIP_LENGTHS[] = {{"10s", 10}, {"30s", 30}, {"60s", 60}, {"5min", 300}, {"15min", 900}};

QString SpeedText(int iStep)
{
    if (iStep < -FASTEST || iStep > FASTEST)
        return "1x";
    return QString(iStep < 0 ? "1/%1x" : "%1x").arg(1 << std::abs(iStep));
}

// The style sheet chooses a button's image by its name.
void ShowAs(QWidget& button, const char* szName, const QString& strToolTip)
{
    button.setToolTip(strToolTip);
    if (button.objectName() == szName)
        return;
    button.setObjectName(szName);
    button.style()->unpolish(&button);
    button.style()->polish(&button);
    button.update();
}

std::vector<Slider::Segment> SegmentsOf(CInstantPlaybackController* pController)
{
    CInstantPlaybackController::Files vecFiles;
    if (pController)
        pController->GetPlaybackFiles(vecFiles);
    return TimeSegmentsOf(vecFiles);
}

} // namespace

Bar::CStreamPlayBackStateBarSupportTimeSlider(CInstantPlaybackDisplayWnd* pDisplayWnd, bool /*bReserved*/,
                                              QWidget* pParent)
    : QFrame(pParent), m_pUi(std::make_unique<Ui::CPlaybackToolAndTimeSlider>()),
      m_pPlaybackController(pDisplayWnd ? pDisplayWnd->Controller() : nullptr)
{
    m_pUi->setupUi(this);
    setWindowFlag(Qt::FramelessWindowHint);
    for (const auto& [szLabel, uSeconds] : CLIP_LENGTHS)
        m_pUi->m_pComboBox->AddItem(szLabel, szLabel, uSeconds);
    m_pUi->m_pComboBox->setCurrentIndex(1);
    m_pUi->m_pComboBox->hide();
    m_pUi->m_pKeenSearchBtn->hide();
    m_pUi->m_pFullScreenBtn->hide();
    setFixedHeight(60);
    setContentsMargins(0, 0, 0, 0);

    m_pTimeSlider = m_pUi->m_pMultiTimeSlider;
    m_pTimeSlider->installEventFilter(this);
    m_pTimeSlider->setZoomBtnVisible(false);
    m_pTimeSlider->setFixedHeight(25);
    connect(m_pTimeSlider, &Slider::SignalMouseClick, this, &Bar::OnTimeSliderClicked);
    connect(m_pTimeSlider, &Slider::SignalCutTimeChanged, this, &Bar::SignalCutTimeChanged);
    if (m_pPlaybackController) {
        using Playback = CInstantPlaybackController;
        connect(m_pPlaybackController, &Playback::SignalUpdateOSDTime, this, &Bar::OnUpdateTimeSlider);
        connect(m_pPlaybackController, &Playback::SignalPlayStateChanged, this, &Bar::OnUpdatePlayBtnState);
        connect(m_pPlaybackController, &Playback::SignalSearchFileSucc, this, &Bar::OnPhasePlaybackFile);
    }
    ConnectButtons();
}

Bar::~CStreamPlayBackStateBarSupportTimeSlider() = default;

void Bar::ConnectButtons()
{
    using Volume = KestroGUIToolkit::CVolumeButton;
    const Ui::CPlaybackToolAndTimeSlider& ui = *m_pUi;
    const auto OnClick = [this](const QAbstractButton* pButton, void (Bar::*pfnSlot)()) {
        connect(pButton, &QAbstractButton::clicked, this, pfnSlot);
    };
    OnClick(ui.m_pSequenceBtn, &Bar::OnStartSequencePlayback);
    OnClick(ui.m_pReverseBtn, &Bar::OnReversePlayback);
    OnClick(ui.m_pFrameBtn, &Bar::OnStartFrame);
    OnClick(ui.m_pRevFrameBtn, &Bar::OnStartFrame);
    OnClick(ui.m_pSpeedDownBtn, &Bar::OnPlaySpeedDown);
    OnClick(ui.m_pSpeedUpBtn, &Bar::OnPlaySpeedUp);
    OnClick(ui.m_pZoonInBtn, &Bar::OnZoonOut); // named after the span, which grows as the scale shrinks
    OnClick(ui.m_pZoonOutBtn, &Bar::OnZoonIn);
    OnClick(ui.m_pStopBtn, &Bar::Stop);
    OnClick(ui.m_pKeenSearchBtn, &Bar::SignalClickedKeenSearch);
    OnClick(ui.m_pFullScreenBtn, &Bar::SignalClickedFullScreen);
    connect(ui.m_pComboBox, qOverload<int>(&QComboBox::currentIndexChanged), this,
            &Bar::OnPlaybackTimeChanged);
    connect(ui.m_pVoiceBtn, &Volume::SignalSoundOpened, this, &Bar::OnSoundOpened);
    connect(ui.m_pVoiceBtn, &Volume::SignalVolumeValueChanged, this, &Bar::OnVolumeValueChanged);
}

void Bar::AddCutTime(const QDateTime& dtBegin, const QDateTime& dtEnd)
{
    m_pTimeSlider->AddCutTime(dtBegin, dtEnd);
}

void Bar::SetPlaybackTime(uint uTime)
{
    const QSignalBlocker blocker(m_pUi->m_pComboBox);
    if (const int iIndex = m_pUi->m_pComboBox->findData(uTime); iIndex >= 0)
        m_pUi->m_pComboBox->setCurrentIndex(iIndex);
}

void Bar::OnPlaybackTimeChanged(int iIndex)
{
    emit SignalPlaybackTimeChanged(m_pUi->m_pComboBox->itemData(iIndex).toUInt());
}

void Bar::SetPlayControlVisible(bool bVisible)
{
    const Ui::CPlaybackToolAndTimeSlider& ui = *m_pUi;
    for (QWidget* pWidget :
         std::initializer_list<QWidget*>{ui.m_pRevFrameBtn, ui.m_pFrameBtn, ui.m_pReverseBtn,
                                         ui.m_pSpeedDownBtn, ui.m_pSpeedLabel, ui.m_pSpeedUpBtn})
        pWidget->setVisible(bVisible);
}

void Bar::Reset()
{
    if (m_pPlaybackController)
        m_pPlaybackController->ClearPlayback();
    m_pTimeSlider->ClearTime(0);
    m_pTimeSlider->ResetSpanMode(FIRST_SPAN);
    m_pTimeSlider->Reset();
}

bool Bar::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pWatched == m_pTimeSlider && pEvent->type() == QEvent::MouseButtonPress)
        emit SignalToolButtonPressed();
    return QFrame::eventFilter(pWatched, pEvent);
}

// --- steering ---

bool Bar::Runs(Direction enDirection) const
{
    return m_pPlaybackController && (enDirection == Forward ? m_pPlaybackController->IsSequencePlaybacking()
                                                            : m_pPlaybackController->IsReversePlaybacking());
}

bool Bar::Offers(int iEntry) const
{
    return m_pPlaybackController &&
           m_pPlaybackController->Offers(PlaybackMenuParam::PlaybackActionType(iEntry));
}

void Bar::Start(Direction enDirection, time_t tmFrom)
{
    if (enDirection == Forward)
        m_pPlaybackController->StartSequencePlayback(tmFrom, true);
    else
        m_pPlaybackController->StartReversePlayback(tmFrom, false);
}

bool Bar::TurnTo(Direction enDirection)
{
    const bool bOtherWay = Runs(enDirection == Forward ? Reverse : Forward);
    if (bOtherWay)
        Start(enDirection, m_pPlaybackController->GetOSDTime());
    return bOtherWay;
}

QDateTime Bar::StartTime() const
{
    const std::vector<Slider::Segment> vecSegments = SegmentsOf(m_pPlaybackController);
    if (vecSegments.empty())
        return {};
    return m_dtCurrent.isValid() ? m_dtCurrent : vecSegments.front().dtBegin;
}

void Bar::PlayOrPause(Direction enDirection)
{
    if (CInstantPlaybackController* pPlayback = m_pPlaybackController; pPlayback && !TurnTo(enDirection)) {
        if (pPlayback->IsPause())
            pPlayback->Pause(false);
        else if (pPlayback->IsFrame())
            pPlayback->Normal();
        else if (Runs(enDirection))
            pPlayback->Pause(true);
        else
            Start(enDirection, m_dtCurrent.isValid() ? m_dtCurrent.toSecsSinceEpoch() : -1);
    }
    OnUpdatePlayBtnState();
}

void Bar::OnStartFrame()
{
    if (!m_pPlaybackController || m_pPlaybackController->IsOperationBlocked())
        return;
    const Direction enDirection = sender() == m_pUi->m_pRevFrameBtn ? Reverse : Forward;
    TurnTo(enDirection); // also out of a pause
    if (Runs(enDirection)) {
        if (m_pPlaybackController->IsPause())
            m_pPlaybackController->Pause(false);
        m_pPlaybackController->Frame();
    }
    OnUpdatePlayBtnState();
}

void Bar::Stop()
{
    if (m_pPlaybackController) // keeps the files for the play button
        m_pPlaybackController->CBaseCameraPlaybackController::StopPlayback();
    OnUpdatePlayBtnState();
}

void Bar::ChangeSpeed(int iSteps)
{
    if (m_pPlaybackController)
        m_pPlaybackController->SetPlaySpeed(m_pPlaybackController->GetPlaybackSpeed() + iSteps);
    OnUpdatePlayBtnState();
}

void Bar::OnSoundOpened(bool bOpened)
{
    if (m_pPlaybackController && bOpened)
        m_pPlaybackController->OpenSound();
    else if (m_pPlaybackController)
        m_pPlaybackController->CloseSound();
}

void Bar::OnVolumeValueChanged(int iVolume)
{
    if (m_pPlaybackController)
        m_pPlaybackController->SetVolume(static_cast<unsigned short>(iVolume));
}

// --- the slider ---

void Bar::OnZoonOut()
{
    m_pTimeSlider->OnSlotZoomOut();
}

void Bar::OnZoonIn()
{
    m_pTimeSlider->OnSlotZoomIn();
}

void Bar::OnTimeSliderClicked(time_t tmClicked)
{
    if (m_pPlaybackController)
        m_pPlaybackController->JumpTo(tmClicked);
}

void Bar::OnUpdateTimeSlider(time_t tmPlay)
{
    m_pTimeSlider->SetPlayTime(0, tmPlay, false);
    m_pTimeSlider->SetCurrentTime(QDateTime::fromSecsSinceEpoch(tmPlay));
    OnUpdatePlayBtnState();
}

void Bar::OnPhasePlaybackFile()
{
    const std::vector<Slider::Segment> vecSegments = SegmentsOf(m_pPlaybackController);
    if (vecSegments.empty())
        return;
    const QDateTime dtEnd = std::ranges::max(vecSegments, {}, &Slider::Segment::dtEnd).dtEnd;
    QDateTime dtBegin = dtEnd;
    for (const Slider::Segment& segment : vecSegments)
        if (segment.dtBegin.toSecsSinceEpoch() != 0)
            dtBegin = std::min(dtBegin, segment.dtBegin);

    if (m_bResetSpan) {
        m_pTimeSlider->ResetSpanMode(FIRST_SPAN);
        m_pTimeSlider->Reset();
    } else {
        m_pTimeSlider->ResetByMode(KEPT_SPAN);
    }
    m_pTimeSlider->SetTimeRange(dtBegin.date(), dtEnd.date());
    m_pTimeSlider->AddTime(vecSegments, 0);
    m_pTimeSlider->SetCurrentTime(StartTime());
    m_pTimeSlider->OnUpdateTimeSlider();
}

// --- the buttons ---

void Bar::OnUpdatePlayBtnState()
{
    const Ui::CPlaybackToolAndTimeSlider& ui = *m_pUi;
    const CInstantPlaybackController* pPlayback = m_pPlaybackController;
    const bool bPlaying = pPlayback && pPlayback->IsEnable() && pPlayback->IsPlaybacking();
    const bool bPicture = Offers(PlaybackMenuParam::PlaybackActionScreenshot);
    ui.m_pRevFrameBtn->setEnabled(bPicture && pPlayback->IsSupportReversePlayback());
    ui.m_pReverseBtn->setEnabled(Offers(PlaybackMenuParam::PlaybackActionBackPlay) ||
                                 (Runs(Reverse) && Offers(PlaybackMenuParam::PlaybackActionPause)));
    ui.m_pStopBtn->setEnabled(Offers(PlaybackMenuParam::PlaybackActionStop));
    ui.m_pFrameBtn->setEnabled(bPicture); // it also leads out of a pause
    ui.m_pKeenSearchBtn->setVisible(bPlaying && m_bKeenSearchVisible);
    ui.m_pStopBtn->setToolTip(tr("Stop"));

    const bool bMoving = bPlaying && pPlayback->IsPlayingNormally();
    if (bMoving && Runs(Reverse))
        ShowAs(*ui.m_pReverseBtn, "m_pReverseBtnPause", tr("ReversePause?"));
    else
        ShowAs(*ui.m_pReverseBtn, "m_pReverseBtn", tr("BackPlay"));
    if (bMoving && !Runs(Reverse))
        ShowAs(*ui.m_pSequenceBtn, "m_pSequenceBtnPause", tr("Pause"));
    else
        ShowAs(*ui.m_pSequenceBtn, "m_pSequenceBtn", tr("PlayVideo"));
    OnUpdateSpeedSlider();
    UpdateVoiceButton();
}

void Bar::OnUpdateSpeedSlider()
{
    const int iStep = m_pPlaybackController ? m_pPlaybackController->GetPlaybackSpeed() : 0;
    m_pUi->m_pSpeedLabel->setText(SpeedText(iStep));
    m_pUi->m_pSpeedUpBtn->setEnabled(Offers(PlaybackMenuParam::PlaybackActionFastForward));
    m_pUi->m_pSpeedDownBtn->setEnabled(Offers(PlaybackMenuParam::PlaybackActionSlowForward));
}

void Bar::UpdateVoiceButton()
{
    KestroGUIToolkit::CVolumeButton& button = *m_pUi->m_pVoiceBtn;
    const QSignalBlocker blocker(button);
    button.setVisible(!m_pPlaybackController.isNull());
    if (!m_pPlaybackController) {
        button.CloseSound();
        return;
    }
    const bool bOpen = m_pPlaybackController->IsOpenSound();
    if (bOpen)
        button.OpenSound();
    else
        button.CloseSound();
    button.setEnabled(m_pPlaybackController->IsSoundEnabled());
    button.setToolTip(bOpen ? tr("Mute") : tr("CancelTheMute"));
    button.SetVolumeValue(m_pPlaybackController->GetVolume());
}

} // namespace KestroPlayWindow
