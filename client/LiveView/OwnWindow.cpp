#include "OwnWindow.h"

#include "CameraOffers.h"
#include "CellDownloads.h"
#include "DeviceMenu.h"
#include "OwnWindowStrip.h"
#include "RecentPast.h"
#include "client/KeepsKeyboard.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Notices.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/audio/AudioStreamPlayWnd.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayBackStateBarSupportTimeSlider.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"

#include "site/Elements.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QThread>
#include <QtCore/QTimer>
#include <QtPlatformHeaders/QXcbWindowFunctions>
#include <QtWidgets/QLabel>
#include <QtWidgets/QSizeGrip>
#include <QtWidgets/QToolButton>
#include <QtWidgets/QVBoxLayout>

using namespace KestroPlayWindow;
using Window = CStreamPlayWindow;

namespace {

constexpr int OWN_WINDOW_TYPE = 1;
constexpr int LOOK_AGAIN_MS = 20;
constexpr int PRESS_FOLLOWS_MS = 100; // at most, when a press has brought the window to the front

// As a dialog it stays in front of the client, whose panel steers its camera, and is minimised with it. To
// window managers it is a normal window, for some maximise no dialog. The title bar is its own, for the
// minimise button of a window manager's may take the whole client along.
constexpr Qt::WindowFlags OWN_FRAME = Qt::Dialog | Qt::FramelessWindowHint;

// A stand-alone window leaves the right to its owner, also when it plays on by itself.
class PermittedWindow : public Window
{
public:
    using Window::Window;

    bool StartLiveView(const std::string& strCameraGuid, int iStreamType, bool bFlag) override
    {
        if (HasRight(Viewdex::CPermissionManager::LiveView, strCameraGuid, this))
            return Window::StartLiveView(strCameraGuid, iStreamType, bFlag);
        StopLiveView();
        ShowEventTip(Tr("TheUserHasNoPermission"));
        return false;
    }
};

} // namespace

OwnWindow::OwnWindow(CLiveViewControllerPlugin* pCameras, QWidget* pParent)
    : QFrame(pParent, OWN_FRAME), m_pWindow(new PermittedWindow(LiveEntries(), PlaybackEntries(), pCameras,
                                                                nullptr, this, true, OWN_WINDOW_TYPE, false)),
      m_pStrip(new OwnWindowStrip(*m_pWindow, this)), m_pTitle(new KestroGUIToolkit::CFancyTitle(this)),
      m_iOuterLoops(std::min(thread()->loopLevel(), 1))
{
    setAttribute(Qt::WA_QuitOnClose, false);
    create();
    QXcbWindowFunctions::setWmWindowType(windowHandle(), QXcbWindowFunctions::Normal);
    m_pWindow->SetScaleType(Window::ScaleOfPicture);
    m_pWindow->SetShowStreamDetails(true);
    m_pWindow->m_bEnableDrag = false;
    m_pWindow->setAcceptDrops(false);
    m_pWindow->setMinimumSize(120, 70);

    auto* pPlaybackBar =
        new CStreamPlayBackStateBarSupportTimeSlider(m_pWindow->GetInstantPlaybackWnd(), false, this);
    pPlaybackBar->hide();
    connect(m_pWindow, &Window::SignalPlayTypeChanged, pPlaybackBar, &QWidget::setVisible);
    m_pWindow->BottomBar().LeaveSteering();

    FillTitle();
    auto* pFoot = new QHBoxLayout;
    pFoot->addWidget(m_pStrip, 1);
    pFoot->addWidget(new QSizeGrip(this), 0, Qt::AlignBottom);

    auto* pLayout = new QVBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(m_pTitle);
    pLayout->addWidget(m_pWindow, 1);
    pLayout->addWidget(pPlaybackBar);
    pLayout->addLayout(pFoot);
    ConnectWindow();
    resize(896, m_pTitle->height() + 504 + m_pStrip->sizeHint().height());
}

OwnWindow::~OwnWindow()
{
    delete m_pStrip;
    m_pWindow->disconnect(this);
    delete m_pWindow; // before the members that it asks
}

void OwnWindow::FillTitle()
{
    m_pTitle->setObjectName("dialogTitleBar");
    m_pTitle->setFixedHeight(32);
    auto* pName = new KestroGUIToolkit::CElidedLabel(m_pTitle);
    pName->setObjectName("dialogTitle");
    pName->setTextFormat(Qt::PlainText);
    pName->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
    connect(this, &QWidget::windowTitleChanged, pName, &QLabel::setText);

    auto* pLayout = new QHBoxLayout(m_pTitle);
    pLayout->setContentsMargins(12, 0, 2, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(pName, 1);
    const auto addButton = [&](const char* szIcon, const char* szTip, auto pfnClicked) {
        auto* pButton = new QToolButton(m_pTitle);
        pButton->setIcon(QIcon(szIcon));
        pButton->setToolTip(szTip);
        pButton->setFixedSize(28, 28);
        pButton->setFocusPolicy(Qt::NoFocus);
        connect(pButton, &QToolButton::clicked, this, pfnClicked);
        pLayout->addWidget(pButton);
    };
    addButton(":/client/LiveView/icons/cells-1.svg", "Maximise or restore", &OwnWindow::SwitchMaximized);
    addButton(":/client/icons/close.svg", "Close the window", &QWidget::close);
}

void OwnWindow::SwitchMaximized()
{
    setWindowState(windowState() ^ Qt::WindowMaximized);
}

void OwnWindow::ConnectWindow()
{
    AddDeviceMenu(*m_pWindow);
    KeepEntriesFitting(*m_pWindow);
    ConnectDownload(*m_pWindow);
    m_views.KeepFisheyeStatesOf(*m_pWindow);
    m_pWindow->SetToolBarAbilityFilter([this](ToolBarAbility& ability) { FitToDevice(ability, *m_pWindow); });
    connect(m_pWindow, &Window::signalGetMaximized, this, [this](bool* pbFullScreen, bool* pbOnePicture) {
        *pbFullScreen = isMaximized();
        *pbOnePicture = false;
    });
    connect(m_pWindow, &Window::SignalLiveViewPlayWindowDoubleClick, this,
            [this](int iX, int iY, bool bZeroChannel) {
                if (bZeroChannel)
                    m_views.SwitchZeroChannelZoom(*m_pWindow, {iX, iY});
                else
                    SwitchMaximized();
            });
    // The badges tell of the present: over a recording they would seem to belong to it.
    connect(m_pWindow, &Window::SignalPlayTypeChanged, this, [this](bool bPlayback) {
        m_pWindow->SetCameraStateBarEnabled(!bPlayback);
        m_pWindow->UpdateCameraStateBarPos();
    });
    connect(m_pWindow, &Window::signalStreamChangedLiveView, this,
            [this](const std::string& strGuid) { Play(strGuid); });
    connect(m_pWindow, &Window::SignalPlayClosedByBtn, this, &QWidget::close);
}

bool OwnWindow::Play(const std::string& strGuid)
{
    const auto pElement = host::Elements::Instance().Find(strGuid);
    if (!pElement)
        return false;
    m_strGuid = strGuid;
    setWindowTitle(QString::fromStdString(pElement->GetDisplayName()));
    if (!AsCamera(pElement.get()))
        return m_pWindow->GetAudioStreamPlayWnd()->StartAudioPreview(strGuid);
    return m_pWindow->StartLiveView(strGuid, AutomaticStream, false);
}

void OwnWindow::OnElementRemoved(const std::string& strGuid)
{
    if (strGuid != m_strGuid)
        return;
    close();
    m_pWindow->OnCameraRemoved(strGuid);
}

void OwnWindow::closeEvent(QCloseEvent*)
{
    m_pWindow->StopPreviewAndPlayback();
    for (QWidget* pChild : findChildren<QWidget*>())
        if (pChild->isModal() || pChild->windowType() == Qt::Popup)
            pChild->close();
    GoWhenLeftAlone();
}

// An inner event loop would delete it under the menu or button that has started that loop.
void OwnWindow::GoWhenLeftAlone()
{
    if (thread()->loopLevel() > m_iOuterLoops)
        QTimer::singleShot(LOOK_AGAIN_MS, this, &OwnWindow::GoWhenLeftAlone);
    else
        deleteLater(); // after the reports of the files that the close has finished
}

void OwnWindow::changeEvent(QEvent* pEvent)
{
    // The press selects by itself, and must find the picture unselected: it then moves no camera.
    if (pEvent->type() == QEvent::ActivationChange && isActiveWindow()) {
        KeepsKeyboard(*this);
        QTimer::singleShot(PRESS_FOLLOWS_MS, this, [this] {
            if (isActiveWindow() && !m_pWindow->IsSelected())
                m_pWindow->SetSelected(true);
        });
    } else if (pEvent->type() == QEvent::WindowStateChange)
        m_pTitle->SetOpenWidgetMoveEnable(!isMaximized());
    QFrame::changeEvent(pEvent);
}

bool OwnWindow::focusNextPrevChild(bool bNext)
{
    return KeepsKeyboard(*this) || QFrame::focusNextPrevChild(bNext);
}
