// The panel and its camera: binding, abilities, and what is refreshed with them.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/BlinkingButton.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "ui_PTZControlWnd.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <algorithm>

using namespace KestroPlayWindow;

namespace {

// Binds the panel to a camera and brings what depends on it into line. SetCamera ends what the
// former camera was doing, hands the new one to m_pPTZControl, clears the buttons and lists, and
// then loads the abilities from the device or the cache. From the abilities
// OnUpdateAfterGetAbility fills the lists and asks for the states of the buttons.
constexpr int SPEEDS = 7;
constexpr int CLOUD_SPEEDS = 2;

// The listed channels of such a device are steered like any other camera.
bool IsSteeredAsSkyglass(kestro::ICamera& camera)
{
    const kestro::CameraAbilityData ability = camera.GetAbility();
    if (camera.GetDeviceData().iDeviceKind != SkyglassDevice && !ability.bSkyglass)
        return IsSkyglassChannel(camera);
    // The list holds channel numbers as text: with {"2"}, channel 2 gives false and channel 3
    // true.
    return std::ranges::count(ability.vecSkyglassChannels, std::to_string(camera.GetChannelNo())) == 0;
}

} // namespace

bool CPTZControlWnd::SetCamera(kestro::ICamera* pCamera, const std::string& strNubraSession)
{
    // Stored before the early return, so a repeated call with the same camera still renews the
    // session.
    m_camera.strNubraSession = strNubraSession;
    if (CPTZControl::IsCameraValid(pCamera) && pCamera == m_camera.Get())
        return true;
    m_pPresets->Reset();
    m_pSteering->EndMotions(); // of the camera before
    m_pPTZControl->SetCamera(pCamera);
    // Read back from m_camera: a camera that was not taken counts as none from here on.
    pCamera = m_camera.Get();

    // A cloud camera loads no abilities below, so without this it would keep those of the camera
    // before.
    m_camera.capabilities = {};
    m_pSteering->SetSkyglass(pCamera && IsSteeredAsSkyglass(*pCamera));
    m_pAutomaticCruise->Reset();
    m_pVideoModes->ShowFaceCapture(false);
    for (CBlinkingButton* pButton : std::initializer_list<CBlinkingButton*>{
             m_pLight.get(), m_pWiper.get(), m_pDeicing.get(), m_pPTDeicing.get()})
        pButton->SetOn(false);
    // Comes before the exit for no camera, so that an empty panel is not left in the map.
    CPTZWndCameraMap::Instance().RemovePTZWnd(this);
    if (pCamera || !m_camera.IsFishEye())
        m_pUi->m_pTabWidget->setCurrentIndex(0);
    if (!pCamera)
        m_pUi->m_pContentFrame->setEnabled(m_camera.IsFishEye());
    m_pUi->m_pFrameButton->setEnabled(pCamera);
    m_pUi->m_pTabWidget->setEnabled(pCamera || m_camera.IsFishEye());
    emit SetDefaultTableSig(); // the lists of the camera before go in any case
    if (!pCamera)
        return true;

    CPTZWndCameraMap::Instance().AddPTZWnd(this);
    QSlider* pSpeed = m_pUi->m_pSliderSpeed;
    // bCloud still describes the former camera here, so this has to stay above its update. A value
    // from the two-step cloud scale is not kept.
    if (!m_camera.bCloud)
        m_iSpeed = pSpeed->value(); // for the next camera that has as many
    m_camera.bCloud = IsConsumerCloud(m_pPTZControl->GetDeviceData());
    pSpeed->setRange(1, m_camera.bCloud ? CLOUD_SPEEDS : SPEEDS);
    // With m_iSpeed 4, a cloud camera is given 5, which the slider cuts to its maximum of 2. The
    // next ordinary camera gets 4 again.
    pSpeed->setValue(m_camera.bCloud ? m_iSpeed + 1 : m_iSpeed);
    // Stays true for a cloud camera and after asking the device; a cache without the camera's
    // abilities makes it false.
    bool bKnown = true;
    if (!m_camera.bCloud && !m_bUseAbilityCache)
        m_camera.capabilities.LoadFromDevice(
            *pCamera, [this](const QString& strError, const char* szMessage) {
                emit SignalShowLastErrorInfoGetAbilityFailed(strError, tr(szMessage));
            });
    else if (!m_camera.bCloud)
        bKnown = m_camera.capabilities.LoadFromCache(*pCamera);

    if (!bKnown)
        emit SignalNeedGetAbilityFromDevice();
    if (m_camera.bFullView && bKnown)
        emit SignalUpdateAbility();
    else if (m_camera.bFullView)
        OnUpdateAfterGetAbility(); // nothing new is known: the lists take their usual sizes
    return true;
}

void CPTZControlWnd::OnUpdateAfterGetAbility()
{
    const std::vector<std::string>& vecWiper = m_camera.capabilities.removeWiperStatus.vecOptions;
    // A list of just "false" makes the button steady; {"true", "false"} does not.
    m_pWiper->SetSteady(vecWiper.size() == 1 && vecWiper.front() == "false");
    m_pPatterns->Reset(m_camera.capabilities.pattern);
    m_pPatrols->Reset();
    emit UpdateTableSig();
    AskForStates();
}

void CPTZControlWnd::AskForStates()
{
    m_camera.AskForState(CPTZCfgManager::GetManualFaceSnapStatus);
    emit UpdateBtnsStateSig();
}

void CPTZControlWnd::OnUpdateBtnsState()
{
    for (const int iKind : {CPTZWndCameraMap::AutoScanChanged, CPTZWndCameraMap::LightChanged,
                            CPTZWndCameraMap::WiperChanged, CPTZWndCameraMap::TracksChanged})
        OnPTZStateNotify(iKind, -1);
    for (const CVideoModes::Mode enMode :
         {CVideoModes::Position3D, CVideoModes::ManualTrack, CVideoModes::PersonTrack})
        m_pVideoModes->UpdateFrame(enMode);
    for (const int iTask : {CPTZCfgManager::GetDeicingState, CPTZCfgManager::GetPTDeicingState,
                            CPTZCfgManager::GetAutomaticCruiseState})
        m_camera.AskForState(iTask);
}

void CPTZControlWnd::OnSetTablesDefault()
{
    OnPTZStateNotify(CPTZWndCameraMap::AutoScanChanged, -1);
    m_pPresets->Reset();
    m_pPatterns->Reset({});
    m_pPatrols->Reset();
}

void CPTZControlWnd::OnTabChanged(int)
{
    // RetryPresets reads again only if the last reading failed, so changing tabs does not ask the
    // device each time.
    const bool bPresets = m_pUi->m_pTabWidget->currentWidget() == m_pUi->m_pTabPreset;
    if (m_pPTZControl->IsAllowed() && (bPresets || m_camera.IsFishEye())) // a view's patrol turns to them
        RetryPresets();
    m_pPatrols->Open();
}

void CPTZControlWnd::OnShowLastErrorInfoGetAbilityFailed(QString strErrorInfo, QString strUiInfo)
{
    // The message is headed with the camera's name, so without a camera it is dropped.
    if (m_camera.Get())
        KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowLastErrorInfo(
            strErrorInfo, QString::fromStdString(m_camera.Get()->GetDisplayName()), strUiInfo, this);
}
