#include "PtzSide.h"

#include "CameraOffers.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include "KestroGUIToolkit/Singletons.h"
#include "KestroGUIToolkit/Tools.h"
#include "Viewdex/Permission.h"

#include <QtWidgets/QLabel>
#include <QtWidgets/QVBoxLayout>

namespace {

constexpr int LINE_WIDTH = 290; // in the 300 of the style sheet

QString WhyNothingMoves(const CLivePlayWindow& selected)
{
    const kestro::ICamera* const pCamera = selected.GetPreviewCamera();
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
    const kestro::ICamera* const pCamera = selected.GetPreviewCamera();
    const QString strObstacle = WhyNothingMoves(selected);
    QString strLine = strObstacle;
    if (strLine.isEmpty()) {
        strLine = QString::fromStdString(pCamera->GetDisplayName());
        HasRight(*pCamera) ? strLine.append(WhenSteered(pCamera->GetGuid()))
                           : strLine.prepend("You may not steer ");
    }
    m_pLine->setText(m_pLine->fontMetrics().elidedText(strLine, Qt::ElideRight, LINE_WIDTH));
    m_pLine->setToolTip(KestroGUIToolkit::PlainToolTip(strLine));
    // Not the panel, which disables itself during long requests, and lets whoever has lost the right end what
    // runs.
    setEnabled(strObstacle.isEmpty() || m_pPanel->IsAnythingRunning());
    // Else the wheel over its picture would still reach it.
    if (pCamera && m_pPanel->GetPTZControl()->GetCamera() == pCamera && !CanBeSteered(pCamera->GetGuid()))
        m_pPanel->SetCamera(nullptr, {});
}

void PtzSide::Unfold(bool bShow)
{
    m_pPanel->ShowFullView(bShow);
    setVisible(bShow);
}
