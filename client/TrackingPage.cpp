#include "TrackingPage.h"

#include "WatchState.h"

#include <QtCore/QTimer>
#include <QtGui/QIcon>
#include <QtWidgets/QGridLayout>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QLabel>
#include <QtWidgets/QPushButton>
#include <QtWidgets/QStackedWidget>
#include <QtWidgets/QToolButton>

namespace {

QToolButton* NewButton(const QString& strText, const char* szIcon, QWidget* pParent)
{
    auto* pButton = new QToolButton(pParent);
    pButton->setText(strText);
    pButton->setIcon(QIcon(szIcon));
    pButton->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    return pButton;
}

QString ListSome(const QStringList& lstNames)
{
    constexpr int MOST = 3;
    const QString strNames = lstNames.mid(0, MOST).join(", ");
    return lstNames.size() > MOST ? QString("%1 and %2 more").arg(strNames).arg(lstNames.size() - MOST)
                                  : strNames;
}

QString WarningOf(WatchState::State state, const QStringList& lstMissing)
{
    switch (state) {
    case WatchState::Watching:
        return lstMissing.isEmpty() ? QString() : "Not watching: " + ListSome(lstMissing);
    case WatchState::VehiclesOff:
        return "Vehicle watching is off";
    case WatchState::NoDevices:
        return "No device is chosen";
    default:
        return {};
    }
}

} // namespace

TrackingPage::TrackingPage(const AIModule& module, QWidget* pParent)
    : ClientPage(pParent), m_module(module), m_pWatchState(new WatchState(this))
{
    m_pStack = new QStackedWidget(this);
    m_pStack->addWidget(NewMessage());

    auto* pLayout = new QGridLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(NewTitleBar(), 0, 0);
    pLayout->addWidget(m_pStack, 1, 0);
    pLayout->addWidget(NewHint(), 1, 0, Qt::AlignCenter);
    pLayout->setRowStretch(1, 1);
    connect(m_pWatchState, &WatchState::Changed, this, &TrackingPage::ShowWatchState);

    if (m_module.IsLoaded())
        ShowMessage("Opening " + m_module.GetName(), "The cameras start in a moment.");
    else
        ShowMessage("The tracking module could not be loaded", m_module.GetError());
}

TrackingPage::~TrackingPage()
{
    Close();
}

void TrackingPage::Close()
{
    if (!m_pWidget)
        return;
    m_pWatchState->Forget();
    m_pWidget->onCloseBtnClicked();
    // Hidden first, or Qt goes on to read a child that the mouse held. While the module waited for its
    // devices, the page may have been closed again.
    if (m_pWidget)
        m_pWidget->hide();
    delete m_pWidget;
    ShowMessage(m_module.GetName() + " is closed", "No camera is being followed.", "Open");
}

void TrackingPage::showEvent(QShowEvent* pEvent)
{
    QWidget::showEvent(pEvent);
    if (m_module.IsLoaded() && !m_bShownBefore)
        QTimer::singleShot(0, this, &TrackingPage::Open); // the page is seen before the cameras start
    m_bShownBefore = true;
}

void TrackingPage::Open()
{
    if (!m_pWidget) {
        m_pWidget = m_module.Open(m_pStack);
        if (!m_pWidget) {
            ShowMessage(m_module.GetName() + " did not open", "Try again, or restart the client.", "Open");
            return;
        }
        m_pStack->addWidget(m_pWidget);
        m_pWatchState->Follow(*m_pWidget);
    }
    Restore();
}

// The module may close between a button's press and its release.
void TrackingPage::Configure()
{
    if (m_pWidget)
        m_pWidget->onConfigBtnClicked();
}

void TrackingPage::Minimise()
{
    if (!m_pWidget)
        return;
    m_pWidget->onMinmumBtnClicked();
    ShowMessage(m_module.GetName() + " is minimised", {}, "Show");
}

void TrackingPage::Restore()
{
    setFocus(); // or the stack would hand it from the message's button to the module's first
    m_pStack->setCurrentWidget(m_pWidget);
    m_pButtons->show();
    ShowWatchState();
}

void TrackingPage::ShowWatchState()
{
    const WatchState::State state = m_pWatchState->Get();
    const bool bShown = m_pWidget && m_pStack->currentWidget() == m_pWidget;
    const WatchState::Gap gap = m_pWatchState->GetGap();
    m_pWarning->setText(WarningOf(state, gap.lstDevices));
    m_pWarning->setVisible(!m_pWarning->text().isEmpty());
    m_pHint->setVisible(bShown && state == WatchState::NoDevices);
    if (m_pWidget && !bShown) {
        const bool bSomeWatch = state == WatchState::Watching && !gap.bWhole;
        m_pMessageText->setText(m_pWarning->text().isEmpty() ? "It keeps watching its cameras."
                                : bSomeWatch ? m_pWarning->text() + ". All others keep watching."
                                             : m_pWarning->text() + ". Nothing is being followed.");
    }
}

void TrackingPage::ShowMessage(const QString& strTitle, const QString& strText, const QString& strButton)
{
    m_pMessageTitle->setText(strTitle);
    m_pMessageText->setText(strText);
    m_pMessageButton->setText(strButton);
    m_pMessageButton->setVisible(!strButton.isEmpty());
    m_pStack->setCurrentIndex(0);
    m_pButtons->hide();
    ShowWatchState();
}

QWidget* TrackingPage::NewTitleBar()
{
    auto* pBar = new QFrame(this);
    pBar->setObjectName("PageTitle");
    auto* pLayout = new QHBoxLayout(pBar);
    pLayout->setContentsMargins(16, 0, 8, 0);
    pLayout->setSpacing(10);

    if (m_module.IsLoaded()) {
        auto* pIcon = new QLabel(pBar);
        pIcon->setPixmap(QIcon(m_module.GetIcon()).pixmap(20, 20));
        pLayout->addWidget(pIcon);
    }
    auto* pName = new QLabel(m_module.IsLoaded() ? m_module.GetName() : "Tracking", pBar);
    pName->setTextFormat(Qt::PlainText);
    pName->setObjectName("PageName");
    pLayout->addWidget(pName);
    m_pWarning = new QLabel(pBar);
    m_pWarning->setObjectName("PageWarning");
    m_pWarning->setTextFormat(Qt::PlainText);
    pLayout->addWidget(m_pWarning, 0, Qt::AlignVCenter);
    pLayout->addStretch();

    m_pButtons = new QWidget(pBar);
    auto* pButtons = new QHBoxLayout(m_pButtons);
    pButtons->setContentsMargins(0, 0, 0, 0);
    pButtons->setSpacing(4);
    auto* pConfigure = NewButton("Settings", ":/client/icons/configure.svg", m_pButtons);
    auto* pMinimise = NewButton("Minimise", ":/client/icons/minimise.svg", m_pButtons);
    auto* pClose = NewButton("Close", ":/client/icons/close.svg", m_pButtons);
    for (auto* pButton : {pConfigure, pMinimise, pClose})
        pButtons->addWidget(pButton);
    pLayout->addWidget(m_pButtons);

    connect(pConfigure, &QToolButton::clicked, this, &TrackingPage::Configure);
    connect(pMinimise, &QToolButton::clicked, this, &TrackingPage::Minimise);
    connect(pClose, &QToolButton::clicked, this, &TrackingPage::Close);
    return pBar;
}

QWidget* TrackingPage::NewHint()
{
    m_pHint = new QFrame(this);
    m_pHint->setObjectName("PageHint");
    auto* pText = new QLabel("Choose the devices to watch in the settings.", m_pHint);
    auto* pButton = new QPushButton("Settings", m_pHint);
    pButton->setObjectName("MessageButton");
    connect(pButton, &QPushButton::clicked, this, &TrackingPage::Configure);

    auto* pLayout = new QVBoxLayout(m_pHint);
    pLayout->setContentsMargins(32, 24, 32, 24);
    pLayout->setSpacing(16);
    pLayout->addWidget(pText);
    pLayout->addWidget(pButton, 0, Qt::AlignHCenter);
    return m_pHint;
}

QWidget* TrackingPage::NewMessage()
{
    auto* pMessage = new QWidget(this);
    m_pMessageTitle = new QLabel(pMessage);
    m_pMessageTitle->setObjectName("MessageTitle");
    m_pMessageText = new QLabel(pMessage);
    m_pMessageText->setObjectName("MessageText");
    m_pMessageText->setWordWrap(true);
    m_pMessageButton = new QPushButton(pMessage);
    m_pMessageButton->setObjectName("MessageButton");
    connect(m_pMessageButton, &QPushButton::clicked, this, &TrackingPage::Open);

    auto* pLayout = new QVBoxLayout(pMessage);
    pLayout->setSpacing(12);
    pLayout->addStretch(2);
    for (auto* pLabel : {m_pMessageTitle, m_pMessageText}) {
        pLabel->setTextFormat(Qt::PlainText);
        pLabel->setAlignment(Qt::AlignCenter);
        pLayout->addWidget(pLabel);
    }
    pLayout->addSpacing(8);
    pLayout->addWidget(m_pMessageButton, 0, Qt::AlignHCenter);
    pLayout->addStretch(3);
    return pMessage;
}
