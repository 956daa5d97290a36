// The entries of a stand-alone window that differ from a cell's. Device commands go out as tasks.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/controller/LiveView/DeviceCfgController.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/audio/AudioStreamPlayWnd.h"
#include "playwindow/ui/LiveView/cell/CellDoors.h"

using namespace KestroPlayWindow;
using Menu = CLiveViewMenuMgr;

void CStreamPlayWindow::ConnectDeviceTasks()
{
    using Manager = CDeviceCfgManager;
    const Manager* pManager = &Manager::Instance();
    for (const auto signal : {&Manager::SignalUnlockDoorFinished, &Manager::SignalDoorOperateFinished})
        connect(pManager, signal, this, [this](const QString& strTipInfo, quint64 uAsker) {
            if (uAsker == m_uAsker)
                onShowAsyncUnlockDoor(strTipInfo);
        });
}

// --- which entries show ---

void CStreamPlayWindow::UpdateMenuEntries()
{
    CLivePlayWindow::UpdateMenuEntries();
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || pCamera->GetDeviceData().iDeviceClass == AccessControlGateway)
        return;
    for (const auto enType : {Menu::ActionSmartRule, Menu::ActionFisheyeExpansion, Menu::ActionBallLinkage,
                              Menu::ActionExhaustGasInfo})
        LiveMenu().SetActionVisible(enType, !IsVideoIntercom(pCamera->GetDeviceData()));
}

void CStreamPlayWindow::UpdateMenuByDeviceType()
{
    CheckLiveViewCapability();
    if (const kestro::ICamera* pCamera = GetPreviewCamera())
        LiveMenu().SetSmartRuleState(pCamera->GetCameraInfo().iSmartRuleShown != 1);
    UpdateBallLinkageState();
}

void CStreamPlayWindow::CheckLiveViewCapability()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return;
    const kestro::CameraDeviceData device = pCamera->GetDeviceData();
    const bool bPlainCamera = device.iDeviceClass != AccessControlGateway && !IsVideoIntercom(device);
    for (const auto enType : {Menu::ActionFisheyeExpansion, Menu::ActionBallLinkage})
        LiveMenu().SetActionVisible(enType, bPlainCamera);
    if (bPlainCamera)
        LogInfo("PlayWindow",
                Fundra::StringUtil::FormatString("struCameraDeviceData=[%d]", device.iDeviceCategory));
}

void CStreamPlayWindow::onShowPlaybackToolBar()
{
    for (int i = Menu::ActionNone; i < Menu::ActionCount; ++i) {
        if (const QAction* pEntry = LiveMenu().GetAction(i); pEntry && pEntry->isVisible()) {
            m_listHiddenForPlayback.append(Menu::LiveViewActionType(i));
            LiveMenu().SetActionVisible(Menu::LiveViewActionType(i), false);
        }
    }
}

void CStreamPlayWindow::RestoreLiveEntries()
{
    if (m_listHiddenForPlayback.isEmpty())
        return;
    for (const auto enType : std::exchange(m_listHiddenForPlayback, {}))
        LiveMenu().SetActionVisible(enType, true);
    UpdateToolBarButtonState(); // the rules have the last word
}

// --- what they do ---

void CStreamPlayWindow::OnLiveViewActionTriggered(Menu::LiveViewActionType enumActionType, int iRelayTime,
                                                  uint iVoiceChannel)
{
    CDeviceCfgManager& manager = CDeviceCfgManager::Instance();
    switch (LiveMenu().GetAction(enumActionType) ? enumActionType : Menu::ActionNone) {
    case Menu::ActionAutoTracking:
        manager.PostTrackEnableTask(m_pLiveViewController);
        break;
    case Menu::ActionAudio:
        manager.PostVoiceTalkTask(m_pLiveViewController, int(iVoiceChannel));
        break;
    case Menu::ActionIPTwoWayAudio:
        manager.PostIPVoiceTalkTask(m_pLiveViewController, false);
        break;
    case Menu::ActionChannelVoiceTalk:
        manager.PostAnalogVoiceTalkTask(m_pLiveViewController);
        break;
    case Menu::ActionBallLinkage:
        break; // the entries of its submenu do the work
    case Menu::ActionAudioRecord:
        if (m_pAudioWnd)
            m_pAudioWnd->SwitchAudioRecord();
        break;
    case Menu::ActionSmartRule:
        onSmartRuleActionTriggered();
        break;
    default:
        CLivePlayWindow::OnLiveViewActionTriggered(enumActionType, iRelayTime, iVoiceChannel);
    }
}

void CStreamPlayWindow::onShowTrackEnableResult(int iTrack)
{
    if (iTrack == CLiveViewController::TrackOff || iTrack == CLiveViewController::TrackOn)
        LiveMenu().SetAutoTrackingState(iTrack == CLiveViewController::TrackOff);
}

void CStreamPlayWindow::onSmartRuleActionTriggered()
{
    kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return;
    const int iFormer = pCamera->GetCameraInfo().iSmartRuleShown;
    if (!pCamera->SetSmartRuleShown(iFormer == 0))
        return;
    LiveMenu().SetSmartRuleState(iFormer);
    m_pLiveViewController->OpenSmartRule(iFormer == 0);
}

void CStreamPlayWindow::onBallLinkActionTriggered(Menu::BallLinkActionType enumActionType)
{
    OnBallLinkActionTriggered(enumActionType);
}

// --- doors ---

void CStreamPlayWindow::OnDoorActionTriggered(Menu::LiveViewActionType enumActionType)
{
    PostDoorOrder(Doors().DoorOrderOf(enumActionType));
}

void CStreamPlayWindow::PostDoorOrder(const std::optional<DoorOrder>& order)
{
    if (order)
        CDeviceCfgManager::Instance().PostDoorOperateTask(order->strCommand, order->point,
                                                          order->strActionName, m_uAsker);
}

void CStreamPlayWindow::UnlockDoor(int iLock, int iCommand)
{
    if (const kestro::ICamera* pCamera = GetPreviewCamera())
        CDeviceCfgManager::Instance().PostUnlockDoorTask(UnlockDoorParam::Of(*pCamera), iLock, iCommand,
                                                         m_uAsker);
}

void CStreamPlayWindow::onShowAsyncUnlockDoor(const QString& strTipInfo)
{
    ShowInformation(strTipInfo, this);
}
