// The function buttons: whose each is, and those that only start something.

#include "playwindow/common/ElementLog.h"
#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/LightHouseConfig.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "ui_PTZControlWnd.h"

#include <QtCore/QPointer>

#include <functional>

using namespace KestroPlayWindow;

// Gives the function buttons their owners and handles the clicks that start a task.
// InitFunctionButtons has to run before SetCamera, which uses the light, wiper, heater, cruise and
// video mode objects without a check. Most click handlers hand a CPTZCfgManager method and its
// arguments to m_camera.Start; onAsyncSetFinished takes a result by its kind and shows a failure
// or logs the success.
void CPTZControlWnd::InitFunctionButtons()
{
    using Panel = CPTZControlWnd;
    m_pVideoModes = std::make_unique<CVideoModes>(
        m_camera,
        std::vector<CVideoModes::ModeButton>{
            {m_pUi->m_pBtn3D, std::bind_front(&Panel::SignalOpen3DPos, this)},
            {m_pUi->m_pBtnManualTrack, std::bind_front(&Panel::SignalOpenManualTrack, this)},
            {m_pUi->m_pBtnRegionalExposure, std::bind_front(&Panel::SignalOpenRegionalExposure, this)},
            {m_pUi->m_pBtnRegionalFocus, std::bind_front(&Panel::SignalOpenRegionalFocus, this)},
            {m_pUi->m_pBtnManualPersonTrack, std::bind_front(&Panel::signalOpenManualPersonTrack, this)},
            {m_pUi->m_pBtnManualFaceSnap, std::bind_front(&Panel::SignalOpen3DPos, this)},
        });
    m_pLight = std::make_unique<CBlinkingButton>(m_pUi->m_pBtnLight, "LightOn.svg", "LightOff.svg");
    m_pWiper = std::make_unique<CBlinkingButton>(m_pUi->m_pBtnWiper, "WiperRight.svg", "WiperLeft.svg");
    m_pDeicing = std::make_unique<CHeater>(*this, m_pUi->m_pBtnDeicing, m_camera, CHeater::Lens);
    m_pPTDeicing = std::make_unique<CHeater>(*this, m_pUi->m_pBtnPTDeicing, m_camera, CHeater::PanTilt);
    m_pAutomaticCruise = std::make_unique<CAutomaticCruise>(m_pUi->m_pBtnAutomaticCruise, m_camera);
    m_pUi->m_pBtnManualRanging->setIcon(PanelIcon("manualRanging.svg"));
    SetFramed(m_pUi->m_pBtnManualRanging, false);
}

void CPTZControlWnd::OnClickBtnMenu()
{
    if (!m_camera.CanControl())
        return;
    // Pattern, patrol and 3D positioning are ended first, so that none of them is still moving the
    // camera when the menu is asked for.
    m_pSteering->StopActions(CPTZSteering::PatternAction | CPTZSteering::PatrolAction);
    m_pVideoModes->Close(CVideoModes::Position3D);
    m_camera.Start(&CPTZCfgManager::PostTask, CPTZCfgManager::Menu);
}

void CPTZControlWnd::OnClickBtnManualRanging()
{
    // The task needs the login handle and channel of the camera, so without one nothing starts.
    if (const kestro::ICamera* const pCamera = m_camera.Get())
        m_camera.Start(&CPTZCfgManager::SetManualRanging, true, pCamera->GetLoginHandle(0),
                       int(pCamera->GetChannelNo()));
}

void CPTZControlWnd::OnClickBtnCurise()
{
    const auto pHead = m_pPTZControl->GetHead();
    // The same button ends a patrol that is wanted and starts one otherwise. No head counts as not
    // patrolling.
    if (pHead && pHead->IsWanted(OneTouchPatrolling))
        m_pPTZControl->OneTouchCurise(false);
    else
        m_camera.Start(&CPTZCfgManager::OneTouchCurise, true);
}

void CPTZControlWnd::OnClickBtnLightHouse()
{
    if (!m_camera.CanControl())
        return;
    // exec() runs an event loop of its own, in which the panel can be destroyed and its child
    // dialog with it. Both are therefore checked again afterwards.
    const QPointer<CPTZControlWnd> pThis(this);
    const QPointer<CLightHouseConfig> pDialog = new CLightHouseConfig(this);
    // SetCamera emits this signal on each change, also to no camera. The rejected dialog then
    // starts nothing on the camera that follows.
    connect(this, &CPTZControlWnd::SetDefaultTableSig, pDialog, &QDialog::reject); // its camera goes
    const bool bAccepted = pDialog->exec() == QDialog::Accepted && pDialog;
    // Read before the dialog is deleted, which also happens before the task starts.
    const int iSeconds = bAccepted ? pDialog->GetLightHouseTime() : 0;
    delete pDialog;
    if (bAccepted && pThis)
        m_camera.Start(&CPTZCfgManager::OneTouchLightHouse, true, iSeconds);
}

void CPTZControlWnd::onAsyncSetFinished(AsyncResult enumType, bool bRet)
{
    // By AsyncResult.
    constexpr const char* FAILURES[] = {"AuxiliaryFocusFailed", "LensInitializationFailed",
                                        CONTROLLING_FAILED,     CONTROLLING_FAILED,
                                        CONTROLLING_FAILED,     CONTROLLING_FAILED};
    // The cast makes a negative value huge, so a kind outside the table gets an empty text instead
    // of a read past its end.
    if (!bRet)
        m_camera.ShowFailed(size_t(enumType) < std::size(FAILURES) ? FAILURES[enumType] : "");
    else if (m_camera.Get())
        CElementLog(*m_camera.Get()).Write(CElementLog::PTZOperated);
}

void CPTZControlWnd::onShowLastErrorInfo(QString strErrorInfo)
{
    if (m_camera.Get())
        ShowFailure(*m_camera.Get(), strErrorInfo, this);
}
