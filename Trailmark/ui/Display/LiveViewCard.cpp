/*
 * Shows one device in up to two play windows, with labels for its name and plate. SetCamera looks
 * up the cameras linked to the device and hands each window an id through Play, which leaves a
 * window alone if it already plays that camera. An empty id stops a window, so an empty device
 * record clears the card. SetShowMode and SetPlate touch only the labels.
 */
#include "Trailmark/ui/Display/LiveViewCard.h"

#include "Trailmark/model/AppRscManager.h"
#include "Trailmark/model/CameraModel.h"
#include "Trailmark/ui/AlarmText.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "ui_LiveViewCard.h"

#include <QtWidgets/QPushButton>
#include <QtWidgets/QStyle>

namespace Trailmark {

namespace {

// An empty id never counts as already playing, so it gets past the early return, stops the window
// and starts nothing. For another camera the old picture is stopped before the new one starts.
void Play(CStreamPlayWindowWithTask& window, const std::string& strCameraId)
{
    constexpr int iStreamType = 2;
    if (!strCameraId.empty() && LiveViewCard::getPlayingCameraId(&window) == strCameraId)
        return;
    window.StopLiveView();
    if (!strCameraId.empty())
        window.StartLiveView(strCameraId, iStreamType, false);
}

} // namespace

LiveViewCard::LiveViewCard(CLiveViewControllerPlugin* pPlugin, QWidget* pParent)
    : QWidget(pParent), m_ui(std::make_unique<Ui::LiveViewCard>())
{
    m_ui->setupUi(this);
    m_pMainWnd = CreatePlayWindow(pPlugin, m_ui->widgetLive1);
    m_pLinkedWnd = CreatePlayWindow(pPlugin, m_ui->widgetLive2);
    // Only possible once both windows exist, since SetCamera uses the two pointers.
    Clear();
}

LiveViewCard::~LiveViewCard() = default;

CStreamPlayWindowWithTask* LiveViewCard::CreatePlayWindow(CLiveViewControllerPlugin* pPlugin,
                                                          QWidget* pContainer)
{
    using LiveView = CLiveViewMenuMgr;
    using Playback = KestroPlayWindow::PlaybackMenuParam;
    auto* const pWindow = new CStreamPlayWindowWithTask(
        {LiveView::ActionStopLiveView, LiveView::ActionScreenshot, LiveView::ActionRecording,
         LiveView::ActionPTZControl, LiveView::ActionDigitalZoom, LiveView::ActionSound},
        {Playback::PlaybackActionScreenshot}, pPlugin, nullptr, this, false, 1, false);
    pWindow->m_pCloseBtn->setStyleSheet(
        "QPushButton#m_pCloseBtn{ border-image:url(:/MixedTargetOperation/Images/"
        "MixedTargetDetectionAlarm/operation/CloseView.svg); }");
    pWindow->m_pCloseBtn->setToolTip(tr("Close"));
    pWindow->m_bEnableDrag = false;
    pWindow->m_bSyncBallLinkage = false;
    pWindow->SetShowToolBar(true);
    connect(pWindow, &CStreamPlayWindowWithTask::SignalPlayWindowSelected, this,
            &LiveViewCard::onPlayWindowSelected);
    connect(pWindow, &CStreamPlayWindowWithTask::SignalPlayClosedByBtn, this,
            &LiveViewCard::onPreviewClosedByBtn);

    // Adding the window to this layout makes the container its parent in place of the card, so it
    // is shown, hidden and deleted with the container.
    auto* const pLayout = new QHBoxLayout(pContainer);
    pLayout->setContentsMargins(4, 4, 4, 4);
    pLayout->addWidget(pWindow);
    return pWindow;
}

// A null window and a window without a preview camera both give an empty id, which Play never
// takes for a match.
std::string LiveViewCard::getPlayingCameraId(const CStreamPlayWindowWithTask* pWindow)
{
    const kestro::ICamera* const pCamera = pWindow ? pWindow->GetPreviewCamera() : nullptr;
    return pCamera ? pCamera->GetId() : std::string();
}

void LiveViewCard::SetCamera(const DevInfo& device)
{
    m_devInfo = device;
    m_ui->labelCamera->setText(device.name);
    m_ui->labelPlate->setText(AlarmText(device.plate));

    std::vector<std::string> vecIds =
        CAppRscManager::Instance().GetCameraModel()->findLinkedCameras(device.id);
    const bool bTwo = vecIds.size() > 1;
    // An empty record hides both frames. A device without linked cameras keeps the first frame
    // visible and leaves the second as it was, and the scale type stays too.
    const bool bNoDevice = device.id.empty(); // beyond an end of the list: an empty frame
    m_ui->widgetLive1->setVisible(!bNoDevice);
    if (bNoDevice || !vecIds.empty())
        m_ui->widgetLive2->setVisible(bTwo);
    // Two pictures fill their frames, while a single one is scaled by the picture.
    if (!vecIds.empty())
        m_pMainWnd->SetScaleType(bTwo ? CStreamPlayWindowWithTask::ScaleFill
                                      : CStreamPlayWindowWithTask::ScaleOfPicture);
    // Makes both indexes below valid: one id gets an empty second, which stops the linked window,
    // no ids give two empty ones, and a third or later id is dropped.
    vecIds.resize(2);
    Play(*m_pLinkedWnd, vecIds[1]);
    Play(*m_pMainWnd, vecIds[0]);
}

void LiveViewCard::SetShowMode(int iMode)
{
    // Modes outside 1 to 3 leave the card as it is.
    if (iMode < SideCard || iMode > MainCard)
        return;
    m_ui->labelPlate->setVisible(iMode == MainCardWithPlate);
    m_ui->labelCamera->setProperty("MainDevice", iMode != SideCard);
    // A style sheet does not notice a changed property by itself; polishing applies its rules for
    // MainDevice again.
    m_ui->labelCamera->style()->polish(m_ui->labelCamera);
}

// Shows the plate label whatever the mode; the next SetShowMode decides anew. The stored device
// record is not changed.
void LiveViewCard::SetPlate(const std::string& strPlate)
{
    m_ui->labelPlate->setText(AlarmText(strPlate));
    m_ui->labelPlate->show();
}

} // namespace Trailmark
