#include "PtzSide.h"

#include "CameraOffers.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"

#include "KestroGUIToolkit/Singletons.h"
#include "Viewdex/Permission.h"

#include <QtWidgets/QLabel>
#include <QtWidgets/QVBoxLayout>

namespace {

// Empty when the camera can be steered now.
QString Obstacle(const kestro::ICamera* pCamera)
{
    if (!pCamera)
        return "Select a picture to steer its camera";
    const QString strName = QString::fromStdString(pCamera->GetDisplayName());
    const kestro::CameraInfoData info = pCamera->GetCameraInfo();
    if (!info.bOnline || !info.bDeviceOnline)
        return strName + " is offline";
    if (!CanBeSteered(pCamera->GetGuid()))
        return strName + " is a fixed camera";
    using Permission = Viewdex::CPermissionManager;
    if (!KestroGUIToolkit::CObjectSingleton<Permission>::CreateInstance()->verityResPermission(
            Permission::CameraResource, Permission::PtzControl, pCamera->GetGuid(), nullptr,
            Permission::ShowNothing))
        return "You may not steer " + strName;
    return {};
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
    Follow(nullptr);
}

void PtzSide::Follow(const kestro::ICamera* pCamera)
{
    const QString strObstacle = Obstacle(pCamera);
    const bool bSteers = strObstacle.isEmpty();
    m_pLine->setText(bSteers ? QString::fromStdString(pCamera->GetDisplayName()) : strObstacle);
    setEnabled(bSteers); // not the panel, which disables itself during long requests
    // Else the wheel over its picture would still reach it.
    if (pCamera && m_pPanel->GetPTZControl()->GetCamera() == pCamera && !CanBeSteered(pCamera->GetGuid()))
        m_pPanel->SetCamera(nullptr, {});
}

void PtzSide::Unfold(bool bShow)
{
    m_pPanel->ShowFullView(bShow);
    setVisible(bShow);
}
