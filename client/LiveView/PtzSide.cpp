#include "PtzSide.h"

#include "CameraOffers.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/LiveView/toolbar/StreamPlayStateBarSupportTimeSlider.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include "KestroGUIToolkit/Singletons.h"
#include "KestroGUIToolkit/Tools.h"
#include "Viewdex/Permission.h"

#include <QtWidgets/QAction>
#include <QtWidgets/QLabel>
#include <QtWidgets/QVBoxLayout>

namespace {

constexpr int LINE_WIDTH = 290; // in the 300 of the style sheet

QString WhyNothingMoves(const CLivePlayWindow& selected)
{
    const kestro::ICamera* const pCamera = selected.GetShownCamera();
    if (!pCamera)
        return "Select a picture to steer its camera";
    const QString strName = QString::fromStdString(pCamera->GetDisplayName());
    const kestro::CameraInfoData info = pCamera->GetCameraInfo();
    if (!info.bOnline || !info.bDeviceOnline)
        return strName + " is offline";
    if (!CanBeSteered(pCamera->GetGuid()))
        return strName + " is a fixed camera";
    return selected.IsLiveViewShown() ? QString() : strName + " is not shown live";
}

const QAction& PanoramaEntry(const CLivePlayWindow& window)
{
    return *window.LiveMenu().GetAction(CLiveViewMenuMgr::ActionPanoramicView);
}

// Inside its picture.
bool ShowsView(const CLivePlayWindow& window)
{
    return window.IsFishEyeExpanded() || PanoramaEntry(window).data().toBool();
}

bool HasRight(const kestro::ICamera& camera)
{
    using Permission = Viewdex::CPermissionManager;
    return KestroGUIToolkit::CObjectSingleton<Permission>::CreateInstance()->verityResPermission(
        Permission::CameraResource, Permission::PtzControl, camera.GetGuid(), nullptr,
        Permission::ShowNothing);
}

} // namespace

PtzSide::PtzSide(QWidget* pParent)
    : QFrame(pParent), m_pLine(new QLabel(this)), m_pPanel(new CPTZControlWnd(this, false, false, true))
{
    m_pLine->setObjectName("PtzLine");
    m_pLine->setTextFormat(Qt::PlainText);
    auto* pLayout = new QVBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(m_pLine);
    pLayout->addWidget(m_pPanel, 1);

    m_pPanel->SetCamera(nullptr, {}); // it then shows that it has none
    setEnabled(false);
}

void PtzSide::Follow(const CLivePlayWindow& selected)
{
    // Views open and close without a word to whoever selects the window.
    using Bar = KestroPlayWindow::CStreamPlayStateBarSupportTimeSlider;
    constexpr auto QUEUED_ONCE = Qt::ConnectionType(Qt::QueuedConnection | Qt::UniqueConnection);
    connect(&selected.BottomBar(), &Bar::SignalChangedToolBarHeight, this, &PtzSide::FollowAgain,
            QUEUED_ONCE);
    connect(&PanoramaEntry(selected), &QAction::changed, this, &PtzSide::FollowAgain, QUEUED_ONCE);
    // At once, for with these the panel is bound anew.
    connect(&selected, &CLivePlayWindow::SignalUpdateLiveViewState, this, &PtzSide::FollowAgain,
            Qt::UniqueConnection);
    m_pSelected = &selected;

    const bool bTurns = BindPanel(selected);
    const kestro::ICamera* const pCamera = selected.GetPreviewCamera();
    const QString strObstacle = WhyNothingMoves(selected);
    QString strLine = strObstacle;
    if (strLine.isEmpty()) {
        strLine = QString::fromStdString(pCamera->GetDisplayName());
        if (!HasRight(*pCamera))
            strLine.prepend("You may not steer ");
        else if (!bTurns)
            strLine.append(WhenSteered(pCamera->GetGuid()));
    }
    m_pLine->setText(m_pLine->fontMetrics().elidedText(strLine, Qt::ElideRight, LINE_WIDTH));
    m_pLine->setToolTip(KestroGUIToolkit::PlainToolTip(strLine));
    // Not the panel, which disables itself during long requests, and lets whoever has lost the right end what
    // runs.
    setEnabled((strObstacle.isEmpty() && bTurns) || m_pPanel->IsAnythingRunning());
}

void PtzSide::FollowAgain()
{
    if (m_pSelected)
        Follow(*m_pSelected);
}

// The window's owner has bound the panel to its camera, whatever that can do.
bool PtzSide::BindPanel(const CLivePlayWindow& selected) const
{
    kestro::ICamera* const pCamera = selected.GetPreviewCamera();
    if (!pCamera)
        return false;
    const bool bMotors = HasMotors(pCamera->GetGuid());
    const bool bTurns = bMotors || ShowsView(selected);
    const kestro::ICamera* const pBound = m_pPanel->GetPTZControl()->GetCamera();
    if (!bTurns && pBound == pCamera) {
        m_pPanel->SetCamera(nullptr, {}); // else the wheel over its picture would still reach it
    } else if (bTurns && !bMotors && !pBound) {
        m_pPanel->SetCamera(pCamera, selected.GetNubraSession());
        m_pPanel->SetContentEnabled(selected.MaySteer());
    }
    // Of these, an open view has only what the panel shows for a fisheye's.
    if (m_pPanel->GetPTZControl()->GetCamera())
        for (const char* const szOfMotors : {"m_pFrameButton", "m_pTabWidget", "m_pBtnFocusPointAdd",
                                             "m_pBtnFocusPointSub", "m_pBtnApertureAdd", "m_pBtnApertureSub"})
            m_pPanel->findChild<QWidget*>(szOfMotors)->setEnabled(bMotors || selected.IsFishEyeExpanded());
    return bTurns;
}

void PtzSide::Unfold(bool bShow)
{
    m_pPanel->ShowFullView(bShow);
    setVisible(bShow);
}
