/*
 * Builds the client's window, switches its pages and brings the client to an orderly end. A page's
 * enum value serves as its button id, its place in the navigation and its index in the stack, so a
 * click leads straight to its page. Notices go from the information manager to the notice page
 * and, unless they are mere events, to a popup. Closing asks about unfinished downloads, then
 * Leave ends the pages' work, reports unsaved settings and quits. The destructor deletes the pages
 * while the libraries still exist.
 */
#include "MainWindow.h"

#include "DownloadPage.h"
#include "KeepsKeyboard.h"
#include "LiveView/LiveViewPage.h"
#include "NoticePage.h"
#include "NoticePopups.h"
#include "TitleBar.h"
#include "TrackingPage.h"

#include "KestroGUIToolkit/Dialogs.h"
#include "KestroGUIToolkit/Singletons.h"
#include "KestroGUIToolkit/Tools.h"
#include "mindware/mindware.h"

#include "site/Site.h"

#include <QtCore/QTimer>
#include <QtGui/QCloseEvent>
#include <QtGui/QIcon>
#include <QtWidgets/QApplication>
#include <QtWidgets/QButtonGroup>
#include <QtWidgets/QFrame>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QStackedWidget>
#include <QtWidgets/QToolButton>

#include <utility>

namespace {

constexpr int LAST_WORD_MS = 15'000; // nobody may be there to read it

// A notice would go with the window.
void TellUnsavedSettings(QWidget& window)
{
    if (KestroGUIToolkit::CUiSingleton<mindware::CClientConfigManager>::Instance()->IsSaved())
        return;
    // Started before the dialog, whose modal event loop lets it fire. It closes whichever modal
    // widget is active then, so leaving does not hang on an unattended screen.
    QTimer::singleShot(LAST_WORD_MS, &window, [] {
        if (QWidget* pDialog = QApplication::activeModalWidget())
            pDialog->close();
    });
    KestroGUIToolkit::CWarningDlg::ShowMessageInfo(
        "Settings", "Your last changes could not be saved. The next start finds the settings before them.",
        &window);
}

} // namespace

MainWindow::MainWindow(const AIModule& module)
    : m_pNavigation(new QButtonGroup(this)), m_pPages(new QStackedWidget(this)),
      m_pDownloads(new DownloadPage(this)), m_pNotices(new NoticePage(this)),
      m_pPopups(new NoticePopups(this))
{
    setObjectName("ClientWindow");
    setWindowTitle("Client");
    setStyleSheet(KestroGUIToolkit::CFile::ReadAll({"window.qss"}, ":/client"));

    const host::Site& site = host::Site::Instance();
    auto* pTitle = new TitleBar(QString::fromStdString(site.Answer("SiteName", "Demonstration site")),
                                QString::fromStdString(site.Answer("UserName", "Guard")), this);

    auto* pNavigation = new QFrame(this);
    pNavigation->setObjectName("Navigation");
    m_pNavigationLayout = new QVBoxLayout(pNavigation);
    m_pNavigationLayout->setContentsMargins(0, 8, 0, 8);
    m_pNavigationLayout->setSpacing(4);
    // The stretch comes first and AddPage inserts the buttons before it, which keeps them together
    // at the top.
    m_pNavigationLayout->addStretch();

    const bool bModule = module.IsLoaded();
    // Pages are added in the order of the enum, so that each lands at the index equal to its
    // value. A loaded module lends the first page its name and icon.
    AddPage(Tracking, bModule ? module.GetName() : "Tracking",
            bModule ? module.GetIcon() : ":/client/icons/tracking.svg", new TrackingPage(module, this));
    auto* pLiveView = new LiveViewPage(this);
    m_pPopups->KeepClear(pLiveView->GetPtzSide());
    AddPage(LiveView, "Live view", ":/client/LiveView/icons/live.svg", pLiveView);
    AddPage(Downloads, "Downloads", ":/client/icons/downloads.svg", m_pDownloads);
    AddPage(Notices, "Notices", ":/client/icons/notices.svg", m_pNotices);
    connect(m_pNavigation, &QButtonGroup::idClicked, this, [this](int iPage) {
        QWidget* const pPage = m_pPages->widget(iPage);
        // Has to be read before the switch, which may itself give the page a focus widget. A page
        // that had one keeps it; otherwise a button that got it by chance loses it to the page, so
        // that a key press does not set it off.
        const bool bHadKeyboard = pPage->focusWidget();
        m_pPages->setCurrentIndex(iPage);
        if (!bHadKeyboard && qobject_cast<QAbstractButton*>(pPage->focusWidget()))
            pPage->setFocus(); // the stack has handed it to the page's first button
    });

    auto* pBelow = new QHBoxLayout;
    pBelow->setSpacing(0);
    pBelow->addWidget(pNavigation);
    pBelow->addWidget(m_pPages, 1);
    auto* pLayout = new QVBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(pTitle);
    pLayout->addLayout(pBelow, 1);

    auto* pInformation = KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance();
    connect(pInformation, &Viewdex::CInformationMgr::SignalNotice, this, &MainWindow::ShowNotice);
    // What was said before there was a window, once this one is shown.
    QTimer::singleShot(0, this, [this, vecEarlier = pInformation->Notices()] {
        for (const Viewdex::Notice& notice : vecEarlier)
            ShowNotice(notice);
    });
}

MainWindow::~MainWindow()
{
    // The pages go before the libraries end, and what they still have to say finds no page to show it.
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->disconnect(this);
    // Left to Qt, the pages would go in the destructor of QWidget, which runs after m_libraries is
    // already gone.
    delete m_pPages;
}

void MainWindow::ShowPage(Page page)
{
    // A real click checks the button and emits idClicked, which switches the page; setChecked
    // would do only the first.
    m_pNavigation->button(page)->click();
}

bool MainWindow::IsLossAccepted()
{
    const int iDownloads = m_pDownloads->CountUnfinished();
    if (iDownloads == 0)
        return true;
    const QString strText = iDownloads == 1
                                ? "A download is not finished. If you leave, it ends and leaves no file."
                                : QString("%1 downloads are not finished. If you leave, they end and leave "
                                          "no files.")
                                      .arg(iDownloads);
    // Only an answer of 1 lets the client go; any other result keeps it open.
    return KestroGUIToolkit::CWarningDlg::CheckMessageInfo("Leave the client", strText, this) == 1;
}

void MainWindow::closeEvent(QCloseEvent* pEvent)
{
    // While Leave is already at work, a second close asks nothing more, and Leave returns at once.
    if (m_bLeaving || IsLossAccepted())
        Leave();
    else
        pEvent->ignore();
}

void MainWindow::changeEvent(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::ActivationChange && isActiveWindow())
        KeepsKeyboard(*this);
    QWidget::changeEvent(pEvent);
}

bool MainWindow::focusNextPrevChild(bool bNext)
{
    // When KeepsKeyboard returns true, Tab is taken as handled and the focus does not move on from
    // here.
    return KeepsKeyboard(*this) || QWidget::focusNextPrevChild(bNext);
}

void MainWindow::Leave()
{
    // Sets the flag and reads its old value in one step, so a second call made while a page waits
    // does not end the pages twice.
    if (std::exchange(m_bLeaving, true))
        return; // a page waits for its devices, and lets events through
    // The tracking page comes last, for it may wait seconds for a silent device.
    for (int iPage = m_pPages->count() - 1; iPage >= 0; --iPage) {
        // Runs from index 3 down to 0; a page that is no ClientPage has nothing to end and is
        // passed over.
        if (auto* pPage = qobject_cast<ClientPage*>(m_pPages->widget(iPage)))
            pPage->EndWork();
    }
    // Asked after the pages have ended, so that a save that failed during their last work counts
    // too, and before hide, since the dialog belongs to this window. A window nobody sees gets no
    // dialog.
    if (isVisible())
        TellUnsavedSettings(*this);
    hide();
    QCoreApplication::quit(); // whatever other window may still be open
}

void MainWindow::ShowNotice(const Viewdex::Notice& notice)
{
    m_pNotices->Add(notice);
    // Events are only listed on the page; other kinds pop up as well.
    if (notice.kind != Viewdex::Notice::Kind::Event)
        m_pPopups->Show(notice);
}

void MainWindow::AddPage(Page page, const QString& strName, const QString& strIcon, QWidget* pPage)
{
    auto* pButton = new QToolButton(this);
    pButton->setText(strName);
    pButton->setIcon(QIcon(strIcon));
    pButton->setIconSize({24, 24});
    pButton->setToolButtonStyle(Qt::ToolButtonTextUnderIcon);
    pButton->setCheckable(true);
    // The id given here is what idClicked hands back as the stack index, so it must match the
    // index in insertWidget below.
    m_pNavigation->addButton(pButton, page);
    m_pNavigationLayout->insertWidget(page, pButton);
    m_pPages->insertWidget(page, pPage);
}
