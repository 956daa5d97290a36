/*
 * Puts the controls of one play window into a row and keeps them in step with it. The controls
 * call the window, and its signals, like those of its playback controller and the record state
 * poller, lead back to ShowStates. That reads the state afresh rather than from the signal, so it
 * may run at any time and in any order. ShowWhatFits then decides what the present width has room
 * for, and it runs again on each resize. The siren and light badges are the exception: they follow
 * signals of the bottom bar and the window, not ShowStates.
 */
#include "OwnWindowStrip.h"

#include "CameraOffers.h"
#include "playwindow/controller/LiveView/GetDeviceRecordStateManager.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/alarm/StreamPlayWindowAlarmListener.h"
#include "playwindow/ui/LiveView/badges/StreamStateBadges.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include "agorant/LocalData.h"

#include <QtWidgets/QCheckBox>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QSlider>
#include <QtWidgets/QToolButton>

#include <algorithm>

using namespace KestroPlayWindow;
using Window = CStreamPlayWindow;
using Poller = CGetDeviceRecordStateManager;

namespace {

// The two values Dock passes to SetToolBarMode.
enum { DockedMode = 0, FloatingMode = 10 };

} // namespace

OwnWindowStrip::OwnWindowStrip(Window& window, QWidget* pParent)
    : QFrame(pParent), m_window(window), m_pSound(new QToolButton(this)),
      m_pVolume(new QSlider(Qt::Horizontal, this)), m_pDock(new QCheckBox("Dock toolbar", this)),
      m_pGoods(new QCheckBox("Goods", this)), m_pBadges(new QWidget(this)),
      m_pRecordBadge(new CStreamDeviceChannelRecordStateBar(this)),
      m_pAlarmBadge(new CStreamAlarmStateBar(this)), m_pSirenBadge(new CStreamAudioAlarmStateBar(this)),
      m_pLightBadge(new CStreamLightAlarmStateBar(this))
{
    setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed); // the frame may be narrower
    m_pSound->setIconSize({20, 20});
    // With 65535 as the top, a single step of 1024 crosses the range in 64 steps and a page step
    // of 8192 in 8.
    m_pVolume->setRange(0, 65535);
    m_pVolume->setSingleStep(1024);
    m_pVolume->setPageStep(8192);
    m_pVolume->setFixedWidth(110);
    m_pVolume->setToolTip("Volume");
    m_pRecordBadge->setFixedSize(BADGE_ICON_SIZE, BADGE_ICON_SIZE);
    m_pRecordBadge->setToolTip("The device is recording");
    m_pSirenBadge->SetSizeMode(BADGE_ICON_SIZE, false);
    m_pLightBadge->SetSizeMode(BADGE_ICON_SIZE, false);

    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(8, 5, 10, 5);
    pLayout->setSpacing(8);
    pLayout->addWidget(m_pSound);
    pLayout->addWidget(m_pVolume);
    pLayout->addWidget(m_pDock);
    pLayout->addWidget(m_pGoods);
    pLayout->addStretch();
    pLayout->addWidget(m_pBadges);
    auto* pBadgeRow = new QHBoxLayout(m_pBadges);
    pBadgeRow->setContentsMargins(0, 0, 0, 0);
    pBadgeRow->setSpacing(8);
    for (QWidget* pBadge :
         std::initializer_list<QWidget*>{m_pRecordBadge, m_pAlarmBadge, m_pSirenBadge, m_pLightBadge}) {
        // Qt::Widget clears any window flags a badge has set for itself, so it sits in the row as
        // a plain child. The explicit hide keeps it hidden when the row is shown, until its own
        // state calls for it.
        pBadge->setWindowFlags(Qt::Widget);
        pBadge->hide();
        pBadgeRow->addWidget(pBadge);
    }
    // Only now, when the controls are built and laid out, may signals reach ShowStates, which
    // touches nearly all of them. The call after it fills in the state the window already has.
    ConnectWindow();
    ShowStates();
}

void OwnWindowStrip::ConnectWindow()
{
    connect(m_pSound, &QToolButton::clicked, &m_window, &Window::SwitchSound);
    connect(m_pVolume, &QSlider::valueChanged, &m_window, &Window::SetVolume);
    connect(m_pDock, &QCheckBox::toggled, this, &OwnWindowStrip::Dock);
    connect(m_pGoods, &QCheckBox::toggled, &m_window, &Window::SetGoodsInfoShown);

    connect(&m_window, &Window::SignalUpdateLiveViewState, this, [this](const CLiveViewEvent& event) {
        // The check box keeps the guard's choice while the picture is stopped, so a new start can
        // apply it again.
        if (event.GetType() == CPreviewObserver::STARTED && m_pGoods->isChecked())
            m_window.SetGoodsInfoShown(true); // each stop ends them
        ShowStates();
    });
    connect(&m_window, &Window::SignalPlayTypeChanged, this, &OwnWindowStrip::ShowStates);
    connect(m_window.GetInstantPlaybackWnd()->Controller(),
            &CInstantPlaybackController::SignalPlayStateChanged, this, &OwnWindowStrip::ShowStates);
    connect(&m_window, &Window::SignalUpdatePlaybackSoundState, this, &OwnWindowStrip::ShowStates);
    connect(&m_window, &Window::SignalCameraAlarmChanged, this, &OwnWindowStrip::ShowStates);
    connect(Poller::Instance(), &Poller::signalDeviceRecordStateChange, this, &OwnWindowStrip::ShowStates);

    using Bar = CStreamPlayStateBarSupportTimeSlider;
    const Bar* pBar = &m_window.BottomBar();
    // ShowStates does not set these two badges, so what the signals last said stays until the next
    // one.
    connect(pBar, &Bar::signalOpenAudio, this, [this](bool bOn) { Switch(*m_pSirenBadge, bOn); });
    connect(pBar, &Bar::signalOpenLight, this, [this](bool bOn) { Switch(*m_pLightBadge, bOn); });
    connect(&m_window, &Window::signalHideAudio, m_pSirenBadge, &QWidget::hide);
    connect(&m_window, &Window::signalHideLight, m_pLightBadge, &QWidget::hide);
}

// The client's setting only allows docking; each window has its own choice.
void OwnWindowStrip::Dock(bool bDocked)
{
    agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
    // Writes the settings only if docking is asked for and was not yet allowed: exchange sets the
    // flag and returns its old value. Unchecking the box never clears it, as another window may be
    // docked.
    if (bDocked && !std::exchange(settings.bToolBarDocked, true))
        agorant::CLocalDataManagerDelegate::SetSettings(settings);
    m_window.SetToolBarMode(bDocked ? DockedMode : FloatingMode);
}

void OwnWindowStrip::ShowStates()
{
    const bool bSound = m_window.IsOpenSound();
    // Live pictures can be switched to sound at any time, recordings only if their controller has
    // sound enabled.
    m_pSound->setEnabled(m_window.IsLiveViewShown() ||
                         m_window.GetInstantPlaybackWnd()->Controller()->IsSoundEnabled());
    m_pSound->setIcon(QIcon(bSound ? ":/Symbols/speaker.svg" : ":/Symbols/speaker-off.svg"));
    m_pSound->setToolTip(bSound ? "Sound off" : "Sound on");
    m_pVolume->setEnabled(bSound);
    // A slider being dragged is left alone, or it would jump under the mouse. The blocker keeps
    // setValue from emitting valueChanged, which would send the volume just read back to the
    // window through SetVolume.
    if (!m_pVolume->isSliderDown()) {
        const QSignalBlocker blocker(m_pVolume);
        m_pVolume->setValue(m_window.GetVolume());
    }

    kestro::ICamera* pCamera = m_window.GetPreviewCamera();
    // Without a camera the poller is not asked and the badge is hidden.
    m_pRecordBadge->setVisible(pCamera && Poller::Instance()->GetChannelRecordState(
                                              int(pCamera->GetChannelNo()), pCamera->GetDeviceGuid()));
    QList<QVariant> listAlarms;
    CStreamPlayWindowAlarmListener::Instance().GetCameraAlarms(pCamera, listAlarms);
    // last() needs a list that is not empty. Of several alarms the badge shows the last in the
    // list; with none it keeps its old text but is hidden below.
    if (!listAlarms.isEmpty()) {
        const auto alarm = listAlarms.last().value<AlarmParam>();
        m_pAlarmBadge->SetAlarmInfo(int(alarm.enumAlarmType), alarm.strAlarmName);
        m_pAlarmBadge->SetSizeMode(BADGE_ICON_SIZE, true);
    }
    m_pAlarmBadge->setVisible(!listAlarms.isEmpty());
    // Must follow the badges' visibility, since hidden badges do not count in the size hint of
    // their row.
    ShowWhatFits();
}

void OwnWindowStrip::Switch(CStreamSwitchedAlarmBadge& badge, bool bOn)
{
    badge.SetAlarmActive(bOn);
    badge.setVisible(bOn);
    ShowWhatFits();
}

// Nothing is cut off: a narrow strip leaves things out, the badges first, which the picture has too.
void OwnWindowStrip::ShowWhatFits()
{
    const QMargins margins = layout()->contentsMargins();
    // The sound button is never left out, so its width is taken off first. Say the strip is 300
    // wide and the button 26: 300 - 8 - 10 - 26 leaves 256. The volume takes 8 + 110, leaving 138;
    // a dock box of 100 takes 108, leaving 30; a goods box of 60 would need 68, so it is hidden,
    // and so are the badges after it.
    int iRoom = width() - margins.left() - margins.right() - m_pSound->sizeHint().width();
    const kestro::ICamera* pCamera = m_window.GetPreviewCamera();
    const bool bGoods = pCamera && SeesGoods(pCamera->GetGuid());
    for (QWidget* pWidget : std::initializer_list<QWidget*>{m_pVolume, m_pDock, m_pGoods, m_pBadges}) {
        // Leaves before any room is taken, so a camera without goods gives that width to the
        // badges.
        if (pWidget == m_pGoods && !bGoods) {
            pWidget->hide();
            continue;
        }
        const bool bOfPresent = pWidget == m_pGoods || pWidget == m_pBadges;
        // The volume is wanted whatever plays. Docking is wanted unless IsOtherPlaying, and goods
        // and badges need the live view besides, since they tell of the present.
        const bool bWanted = pWidget == m_pVolume ||
                             (!m_window.IsOtherPlaying() && (m_window.IsLiveViewShown() || !bOfPresent));
        // The minimum width counts because the slider's fixed 110 does not show in its size hint.
        // Room is taken even for a widget that is not wanted now, and once it is below zero it
        // stays so, which hides whatever comes later in the list.
        iRoom -= layout()->spacing() + std::max(pWidget->sizeHint().width(), pWidget->minimumWidth());
        pWidget->setVisible(bWanted && iRoom >= 0);
    }
}
