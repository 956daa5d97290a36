/*
 * Builds the live-view page and connects its parts: what is chosen in the tree plays in the grid
 * or in a window of its own, and the PTZ panel follows whichever picture was selected last. Own
 * windows are children of the page and are looked up as such whenever they are needed.
 * m_pSelectedOwnWindow decides whom the panel follows: a window sets it when selected, and a
 * selected cell clears it. Removed cameras and alarms are passed on to the cells and to the own
 * windows alike.
 */
#include "LiveViewPage.h"

#include "AlarmMarks.h"
#include "CameraTree.h"
#include "CellGrid.h"
#include "OwnWindow.h"
#include "PtzSide.h"
#include "playwindow/LiveViewPlugins.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PlayWindowsPtzMgr.h"

#include "KestroGUIToolkit/Singletons.h"
#include "KestroGUIToolkit/Tools.h"
#include "KestroGUIToolkit/Widgets.h"
#include "hubcore/hubcore.h"

#include "site/AlarmStates.h"
#include "site/Elements.h"
#include "site/Site.h"

#include <QtGui/QIcon>
#include <QtWidgets/QButtonGroup>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QLabel>
#include <QtWidgets/QLineEdit>
#include <QtWidgets/QToolButton>

// Finds the cameras for the cells.
class CameraFinder : public CLiveViewControllerPlugin
{
public:
    kestro::IElement* FindElement(const std::string& strElementId) override
    {
        return m_groups.GetElementByGuid(strElementId).get(); // the site keeps it
    }

private:
    const hubcore::CGroupManagerDeletage m_groups;
};

LiveViewPage::LiveViewPage(QWidget* pParent)
    : ClientPage(pParent), m_pCameras(std::make_unique<CameraFinder>())
{
    setStyleSheet(KestroGUIToolkit::CFile::ReadAll({"LiveView.qss"}, ":/client/LiveView"));

    // The order matters: the grid takes the tree as its drag source, and NewTitleBar and
    // NewCameraList further down use the tree, the grid and the PTZ side.
    m_pTree = new CameraTree(this);
    m_pTree->setItemDelegate(new AlarmMarks(m_pTree));
    m_pGrid = new CellGrid(m_pCameras.get(), m_pTree, this);
    m_pPtzSide = new PtzSide(this);
    m_pPtzManager = new CPlayWindowsPtzMgr(this);
    m_pPtzManager->SetPTZControlWnd(m_pPtzSide->GetPanel()); // first: the cells take it when they are bound
    m_pPtzManager->SetPlayWindows(m_pGrid->GetCells());

    auto* pBelow = new QHBoxLayout;
    pBelow->setSpacing(0);
    pBelow->addWidget(NewCameraList());
    pBelow->addWidget(m_pGrid, 1);
    pBelow->addWidget(m_pPtzSide);
    auto* pLayout = new QVBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(NewTitleBar());
    pLayout->addLayout(pBelow, 1);

    connect(m_pTree, &CameraTree::CameraChosen, m_pGrid, &CellGrid::Play);
    connect(m_pTree, &CameraTree::DoorStationChosen, m_pGrid, &CellGrid::PlayBackDoorStation);
    connect(m_pTree, &CameraTree::OwnWindowChosen, this, &LiveViewPage::ShowOwnWindow);
    connect(m_pTree, &CameraTree::MicrophoneChosen, m_pGrid, &CellGrid::PlayBackMicrophone);
    connect(&host::Elements::Instance(), &host::Elements::aboutToBeRemoved, m_pGrid,
            [this](const QString& strGuid) { m_pGrid->OnCameraRemoved(strGuid.toStdString()); });
    connect(m_pGrid, &CellGrid::PlayingChanged, this, [this] { m_pTree->SetPlaying(m_pGrid->GetPlaying()); });
    connect(new host::AlarmStates(this), &host::AlarmStates::changed, this,
            [this](const std::string& strChannelGuid, kestro::Alarm::AlarmType type, bool bStart) {
                for (CStreamPlayWindowWithTask* pCell : m_pGrid->GetCells())
                    pCell->OnUpdateAlarmState(strChannelGuid, {}, type, bStart, host::AlarmName(type));
                for (const OwnWindow* pOwn : OwnWindows())
                    pOwn->GetPlayWindow().OnUpdateAlarmState(strChannelGuid, {}, type, bStart,
                                                             host::AlarmName(type));
                // The alarm marks are painted by the tree's delegate, so the visible rows must be
                // drawn again.
                m_pTree->viewport()->update();
            });
    connect(&host::Site::Instance(), &host::Site::cameraAboutToBeRemoved, this,
            &LiveViewPage::OnCameraRemoved);
    // This connection is direct while UpdatePtzSide is queued, so the pointer is already null when
    // the panel looks for its picture, and it finds the cell.
    connect(m_pGrid, &CellGrid::CellSelected, this, [this] { m_pSelectedOwnWindow.clear(); });
    // Queued: the manager hears of the same changes, and must have bound the panel first.
    for (const auto signal : {&CellGrid::CellSelected, &CellGrid::PlayingChanged})
        connect(m_pGrid, signal, this, &LiveViewPage::UpdatePtzSide, Qt::QueuedConnection);
    for (const CStreamPlayWindowWithTask* pCell : m_pGrid->GetCells())
        connect(pCell, &CLivePlayWindow::SignalPlayTypeChanged, this, &LiveViewPage::UpdatePtzSide,
                Qt::QueuedConnection);
}

// The cells and own windows hold the bare pointer to m_pCameras. Left to QObject, the children
// would be deleted only after the members, and so would outlive it; hence they go here.
LiveViewPage::~LiveViewPage()
{
    qDeleteAll(OwnWindows());
    delete m_pPtzManager;
    delete m_pPtzSide;
    delete m_pGrid;
}

QWidget* LiveViewPage::GetPtzSide() const
{
    return m_pPtzSide;
}

void LiveViewPage::EndWork()
{
    m_pPtzSide->GetPanel()->SetCamera(nullptr, {}); // no camera is left turning
    m_pGrid->StopAll();
    for (OwnWindow* pOwn : OwnWindows())
        pOwn->close();
}

// A closed window stays in this list until it is really deleted, which it puts off while an inner
// event loop runs.
QList<OwnWindow*> LiveViewPage::OwnWindows() const
{
    return findChildren<OwnWindow*>(QString(), Qt::FindDirectChildrenOnly);
}

void LiveViewPage::ShowOwnWindow(const std::string& strGuid)
{
    for (OwnWindow* pOwn : OwnWindows()) {
        // A hidden window has been closed and only waits for its deletion, so it is passed over
        // and a new one opens.
        if (pOwn->isVisible() && pOwn->GetGuid() == strGuid) {
            pOwn->raise();
            pOwn->activateWindow();
            return;
        }
    }
    OpenOwnWindow(strGuid);
}

// Opens another window even if one plays the same camera already; ShowOwnWindow is the way to
// reuse one. The result belongs to the page and deletes itself after it is closed, so callers
// should not keep the bare pointer.
OwnWindow* LiveViewPage::OpenOwnWindow(const std::string& strGuid)
{
    auto* pOwn = new OwnWindow(m_pCameras.get(), this);
    if (!pOwn->Play(strGuid)) {
        delete pOwn;
        return nullptr;
    }
    // The new window is among them already, as the constructor made it a child of the page.
    QVector<CStreamPlayWindow*> vecWindows;
    for (const OwnWindow* pEach : OwnWindows())
        vecWindows.append(&pEach->GetPlayWindow());
    m_pPtzManager->SetPlayWindows(vecWindows);

    using Window = CStreamPlayWindow;
    Window* pWindow = &pOwn->GetPlayWindow();
    connect(pWindow, &Window::SignalPlayWindowSelected, this, [this, pWindow] {
        m_pSelectedOwnWindow = pWindow;
        UpdatePtzSide();
    });
    connect(pWindow, &Window::SignalUpdateLiveViewState, this, &LiveViewPage::UpdatePtzSide,
            Qt::QueuedConnection);
    connect(pWindow, &Window::SignalPlayTypeChanged, this, &LiveViewPage::UpdatePtzSide,
            Qt::QueuedConnection);
    // The panel goes back to the cells.
    connect(
        pOwn, &QObject::destroyed, m_pGrid,
        [this] {
            // The pointer is null if the window that went was the selected one, or if the panel
            // followed a cell anyway. If another own window is selected, it keeps the panel.
            if (!m_pSelectedOwnWindow)
                m_pGrid->GetSelected().SetSelected(true);
        },
        Qt::QueuedConnection);
    // Both signals come for every element or camera; the window compares the id with its own and
    // ignores the others.
    const auto forget = [pOwn](const QString& strGone) { pOwn->OnElementRemoved(strGone.toStdString()); };
    connect(&host::Elements::Instance(), &host::Elements::aboutToBeRemoved, pOwn, forget);
    connect(&host::Site::Instance(), &host::Site::cameraAboutToBeRemoved, pOwn, forget);
    // Over the cells, so that tree and panel stay free, and a step aside from the former window.
    const int iStep = 24 * ((vecWindows.size() - 1) % 8);
    // Made smaller by the same step, so that it does not reach past the grid's lower right corner
    // as far as its minimum size allows: a grid of 800 by 600 and a step of 48 leave 752 by 552.
    pOwn->resize(pOwn->size().boundedTo(m_pGrid->size() - QSize(iStep, iStep)));
    pOwn->move(m_pGrid->mapToGlobal({iStep, iStep}));
    pOwn->show();
    pOwn->raise(); // has the window manager tell where it stands: its badges are placed by that
    pWindow->SetSelected(true);
    return pOwn;
}

QWidget* LiveViewPage::NewTitleBar()
{
    auto* pBar = new QFrame(this);
    pBar->setObjectName("PageTitle");
    auto* pLayout = new QHBoxLayout(pBar);
    pLayout->setContentsMargins(16, 0, 8, 0);
    pLayout->setSpacing(4);
    auto* pName = new QLabel("Live view", pBar);
    pName->setObjectName("PageName");
    pLayout->addWidget(pName);
    pLayout->addStretch();

    const auto addButton = [&](const QString& strIcon, const QString& strTip) {
        auto* pButton = new QToolButton(pBar);
        pButton->setIcon(QIcon(":/client/LiveView/icons/" + strIcon));
        pButton->setIconSize({20, 20});
        pButton->setToolTip(strTip);
        pButton->setCheckable(true);
        pLayout->addWidget(pButton);
        return pButton;
    };
    auto* pLayouts = new QButtonGroup(this);
    for (const int iCells : {1, 4, 9}) {
        const QString strTip = iCells == 1 ? "One picture" : QString("%1 pictures").arg(iCells);
        // The id of each button is its number of cells, so idClicked can go straight to ShowCells.
        pLayouts->addButton(addButton(QString("cells-%1.svg").arg(iCells), strTip), iCells);
    }
    connect(pLayouts, &QButtonGroup::idClicked, m_pGrid, &CellGrid::ShowCells);
    // A click, since setChecked would not emit idClicked: it marks the button and lays out the
    // grid in one go, and so must follow the connection.
    pLayouts->button(4)->click();

    pLayout->addSpacing(12);
    QToolButton* pOwn = addButton("own-window.svg", "Own window");
    pOwn->setCheckable(false);
    // Stays disabled until a signal of the grid finds a camera in the selected cell.
    pOwn->setEnabled(false);
    connect(pOwn, &QToolButton::clicked, this, [this] {
        if (const kestro::ICamera* pCamera = m_pGrid->GetSelected().GetShownCamera())
            OpenOwnWindow(pCamera->GetGuid());
    });
    for (const auto signal : {&CellGrid::CellSelected, &CellGrid::PlayingChanged})
        connect(m_pGrid, signal, pOwn,
                [this, pOwn] { pOwn->setEnabled(m_pGrid->GetSelected().GetShownCamera() != nullptr); });
    QToolButton* pPtz = addButton("ptz.svg", "PTZ control");
    // Connected before it is checked, so that the first toggled signal already reaches the PTZ
    // side and the two start in agreement.
    connect(pPtz, &QToolButton::toggled, m_pPtzSide, &PtzSide::Unfold);
    pPtz->setChecked(true);
    return pBar;
}

QWidget* LiveViewPage::NewCameraList()
{
    auto* pList = new QFrame(this);
    pList->setObjectName("CameraList");
    auto* pSearch = new KestroGUIToolkit::CLocationViewWidget(pList);
    pSearch->SetView(m_pTree);
    // The line edit is made by the search widget, so it is fetched as its child. Opening all
    // branches at each change of the text keeps matches from hiding in folded groups.
    connect(pSearch->findChild<QLineEdit*>(), &QLineEdit::textChanged, m_pTree, &QTreeView::expandAll);

    auto* pLayout = new QVBoxLayout(pList);
    pLayout->setContentsMargins(12, 12, 0, 8);
    pLayout->setSpacing(8);
    auto* pSearchRow = new QHBoxLayout;
    pSearchRow->setContentsMargins(0, 0, 12, 0);
    pSearchRow->addWidget(pSearch);
    pLayout->addLayout(pSearchRow);
    pLayout->addWidget(m_pTree, 1);
    return pList;
}

// The pointer clears itself when the own window's picture is deleted, so this falls back to the
// selected cell.
void LiveViewPage::UpdatePtzSide()
{
    const CLivePlayWindow& selected = m_pSelectedOwnWindow ? *m_pSelectedOwnWindow : m_pGrid->GetSelected();
    m_pPtzSide->Follow(selected);
}

void LiveViewPage::OnCameraRemoved(const QString& strGuid)
{
    const std::string strCameraGuid = strGuid.toStdString();
    m_pGrid->OnCameraRemoved(strCameraGuid);
    CPTZControlWnd& panel = *m_pPtzSide->GetPanel();
    // The panel may steer a camera that no cell shows, such as one in an own window, so it is
    // asked directly. The signal comes before the removal, while the camera can still tell its id;
    // afterwards the panel would be left with a pointer to nothing.
    const kestro::ICamera* pSteered = panel.GetPTZControl()->GetCamera();
    if (pSteered && pSteered->GetId() == strCameraGuid)
        panel.SetCamera(nullptr, {});
}
