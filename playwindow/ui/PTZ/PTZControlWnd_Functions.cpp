// The function buttons: what the mouse does on the picture, the lens, the heaters and the automatic cruise.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/ElementLog.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/SdkError.h"
#include "playwindow/ui/PTZ/LightHouseConfig.h"
#include "playwindow/ui/PTZ/PTZControl.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/BlinkingButton.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "ui_PTZControlWnd.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <Traitbook/Traitbook.h>
#include <kestro/Errors.h>

#include <QtWidgets/QStyle>

#include <utility>

using namespace KestroPlayWindow;

namespace {

constexpr unsigned NO_PATROL = 4502;

const char* const CONFIRM_HEATER =
    QT_TRANSLATE_NOOP("CPTZControlWnd", "ConfirmToEnableTheDe-icingHeaterNoteEnableTheDe-icingHeaterWhenThe"
                                        "TemperatureIsLowerThan0DegreeOrTheDevicesTemperatureMayBeHighAnd"
                                        "CauseException");
const char* const HEATER_POWER =
    QT_TRANSLATE_NOOP("CPTZControlWnd", "TheDe-icingHeaterIsOnlySupportedUnderPOE+24VACOr12VDCPowerSupply");
const char* const HEATER_POWER_MODE = QT_TRANSLATE_NOOP(
    "CPTZControlWnd", "ManualDe-icingHeaterIsNotSupportedSwitchPOEModeToPOE+24VACOr12VDCPowerSupplyMode");

enum HeaterResult { HeaterDone = 0, HeaterNeedsPower = 3001, HeaterTooWarm = 3003 };

// By VideoMode.
struct VideoModeFacts
{
    const char* szButton;
    void (CPTZControlWnd::*pfnSignal)(bool);
};
const VideoModeFacts VIDEO_MODES[] = {
    {"m_pBtn3D", &CPTZControlWnd::SignalOpen3DPos},
    {"m_pBtnManualTrack", &CPTZControlWnd::SignalOpenManualTrack},
    {"m_pBtnRegionalExposure", &CPTZControlWnd::SignalOpenRegionalExposure},
    {"m_pBtnRegionalFocus", &CPTZControlWnd::SignalOpenRegionalFocus},
    {"m_pBtnManualPersonTrack", &CPTZControlWnd::signalOpenManualPersonTrack},
};

// By AsyncResult.
const char* const JOB_FAILURES[] = {QT_TRANSLATE_NOOP("QObject", "AuxiliaryFocusFailed"),
                                    QT_TRANSLATE_NOOP("QObject", "LensInitializationFailed"),
                                    CONTROLLING_FAILED,
                                    CONTROLLING_FAILED,
                                    CONTROLLING_FAILED,
                                    CONTROLLING_FAILED};

} // namespace

CPTZCfgManager& CPTZControlWnd::Manager()
{
    CPTZCfgManager& manager = CPTZCfgManager::Instance();
    // Another panel may have had its turn.
    manager.SetPTZCtrlStream(m_pPTZControl->GetStream(), m_pPTZControl->GetHead());
    return manager;
}

void CPTZControlWnd::PostTask(int iTaskType)
{
    if (m_camera.Get())
        Manager().PostTask(iTaskType);
}

void CPTZControlWnd::AskForState(int iTaskType)
{
    if (m_camera.bFullView)
        PostTask(iTaskType);
}

bool CPTZControlWnd::IsRefusedOnCloud()
{
    const bool bRefused = m_camera.Get() && IsConsumerCloud(m_pPTZControl->GetDeviceData());
    if (bRefused)
        m_camera.ShowFailed(kestro::errors::NotOverTheCloud, CONTROLLING_FAILED);
    return bRefused;
}

// --- what the mouse does on the picture ---

void CPTZControlWnd::SetVideoMode(VideoMode enMode, bool bOn)
{
    m_abVideoModes[enMode] = bOn;
    SetFramed(findChild<QPushButton*>(VIDEO_MODES[enMode].szButton), bOn);
}

void CPTZControlWnd::UpdateManualPersonTrackButton()
{
    SetVideoMode(PersonTrackMode, m_abVideoModes[PersonTrackMode]);
}

void CPTZControlWnd::ChangeVideoMode(VideoMode enMode, bool bOn)
{
    m_enAsked = VideoModeCount; // a later choice counts more than an answer on its way
    SetVideoMode(enMode, bOn);
    const auto pfnSignal = VIDEO_MODES[enMode].pfnSignal;
    emit(this->*pfnSignal)(bOn);
}

void CPTZControlWnd::ToggleVideoMode(VideoMode enMode)
{
    if (!IsRefusedOnCloud())
        ChangeVideoMode(enMode, m_camera.CanControl() && !m_abVideoModes[enMode]);
}

// Switches on only when the camera offers it.
void CPTZControlWnd::AskForVideoMode(VideoMode enMode, int iTaskType)
{
    if (m_abVideoModes[enMode] || !m_camera.CanControl())
        ChangeVideoMode(enMode, false);
    else if (m_camera.Get() && m_pPTZControl->GetDeviceData().iDeviceCategory == CloudCategory)
        m_camera.ShowFailed(kestro::errors::NotOverTheCloud, CONTROLLING_FAILED);
    else {
        m_enAsked = enMode;
        PostTask(iTaskType);
    }
}

void CPTZControlWnd::FinishVideoMode(VideoMode enMode, bool bOffered)
{
    if (m_enAsked != enMode)
        return;
    if (bOffered)
        ChangeVideoMode(enMode, true);
    else
        m_camera.ShowFailed(CONTROLLING_FAILED);
}

void CPTZControlWnd::OnClickBtn3D()
{
    ToggleVideoMode(Position3DMode);
}

void CPTZControlWnd::OnClickManualTrack()
{
    ToggleVideoMode(ManualTrackMode);
}

void CPTZControlWnd::OnClickBtnRegionalExposure()
{
    AskForVideoMode(ExposureMode, CPTZCfgManager::RegionalExposure);
}

void CPTZControlWnd::onSetRegionalExposureFinished(bool bRet)
{
    FinishVideoMode(ExposureMode, bRet);
}

void CPTZControlWnd::OnClickBtnRegionalFocus()
{
    AskForVideoMode(FocusMode, CPTZCfgManager::RegionalFocus);
}

void CPTZControlWnd::onSetRegionalFocusFinished(bool bRet)
{
    FinishVideoMode(FocusMode, bRet);
}

void CPTZControlWnd::OnClickBtnManualPersonTrack()
{
    if (m_abVideoModes[PersonTrackMode])
        ChangeVideoMode(PersonTrackMode, false);
    else if (m_camera.CanControl() && m_camera.Get()) {
        m_enAsked = PersonTrackMode;
        Manager().SetManualPersonTrack(m_camera.Get()->GetLoginHandle(0));
    }
}

void CPTZControlWnd::onSetManualPersonTrackFinished(bool bRet, QString strInfo)
{
    if (m_enAsked != PersonTrackMode)
        return;
    if (bRet)
        ChangeVideoMode(PersonTrackMode, true);
    else
        ShowInformation(strInfo, this);
}

// --- face capture; persons are not followed meanwhile ---

void CPTZControlWnd::OnClickBtnManualFaceSnap()
{
    if (m_camera.CanControl())
        Manager().SetManualFaceSnapStatus(!m_bFaceCapture);
}

void CPTZControlWnd::onSetManualFaceSnapFinished(bool bRet)
{
    if (!bRet) {
        m_camera.ShowFailed(CONTROLLING_FAILED);
        return;
    }
    emit SignalOpen3DPos(!m_bFaceCapture);
    ShowFaceCapture(!m_bFaceCapture);
    m_camera.SyncState(CPTZWndCameraMap::FunctionsChanged);
}

void CPTZControlWnd::onGetManualFaceSnapStatusFinished(bool bSuccess)
{
    ShowFaceCapture(bSuccess);
}

void CPTZControlWnd::ShowFaceCapture(bool bOn)
{
    m_bFaceCapture = bOn;
    SetFramed(m_pUi->m_pBtnManualFaceSnap, bOn);
    m_pUi->m_pBtnManualPersonTrack->setEnabled(!bOn);
    if (bOn && m_abVideoModes[PersonTrackMode])
        ChangeVideoMode(PersonTrackMode, false);
}

// --- jobs that the button only starts ---

void CPTZControlWnd::ClickBtnOneKeyFocus()
{
    if (m_camera.CanControl())
        PostTask(CPTZCfgManager::OneKeyFocus);
}

void CPTZControlWnd::ClickBtnResetPosition()
{
    if (m_camera.CanControl())
        PostTask(CPTZCfgManager::LensReset);
}

void CPTZControlWnd::OnClickBtnMenu()
{
    if (!m_camera.CanControl())
        return;
    m_pSteering->StopActions(CPTZSteering::PatternAction | CPTZSteering::PatrolAction);
    if (m_abVideoModes[Position3DMode])
        ChangeVideoMode(Position3DMode, false);
    PostTask(CPTZCfgManager::Menu);
}

void CPTZControlWnd::OnClickBtnSynchronizeFOV()
{
    if (m_camera.CanControl())
        Manager().SynchronizeFOV(true);
}

void CPTZControlWnd::OnClickBtnManualRanging()
{
    if (m_camera.CanControl() && m_camera.Get())
        Manager().SetManualRanging(true, m_camera.Get()->GetLoginHandle(0),
                                   int(m_camera.Get()->GetChannelNo()));
}

void CPTZControlWnd::OnClickBtnCurise()
{
    const auto pHead = m_pPTZControl->GetHead();
    if (pHead && pHead->IsWanted(OneTouchPatrolling))
        m_pPTZControl->OneTouchCurise(false);
    else if (pHead && m_camera.CanControl())
        Manager().OneTouchCurise(true);
}

void CPTZControlWnd::OnClickBtnLightHouse()
{
    if (!m_camera.CanControl())
        return;
    const QPointer<CPTZControlWnd> pThis(this);
    const kestro::ICamera* const pCamera = m_camera.Get();
    const QPointer<CLightHouseConfig> pDialog = new CLightHouseConfig(this);
    const bool bAccepted = pDialog->exec() == QDialog::Accepted && pDialog;
    const int iSeconds = bAccepted ? pDialog->GetLightHouseTime() : 0;
    delete pDialog;
    if (bAccepted && pThis && pCamera == m_camera.Get() && m_camera.CanControl())
        Manager().OneTouchLightHouse(true, iSeconds);
}

void CPTZControlWnd::onAsyncSetFinished(AsyncResult enumType, bool bRet)
{
    if (bRet) {
        if (m_camera.Get())
            CElementLog(*m_camera.Get()).Write(CElementLog::PTZOperated);
        return;
    }
    m_camera.ShowFailed(size_t(enumType) < std::size(JOB_FAILURES) ? JOB_FAILURES[enumType] : "");
}

void CPTZControlWnd::onShowLastErrorInfo(QString strErrorInfo)
{
    if (m_camera.Get())
        ShowFailure(*m_camera.Get(), strErrorInfo, this);
}

// --- icons that take turns while their function is on ---

void CPTZControlWnd::OnUpdateLightIcon()
{
    m_pLight->Blink();
}

void CPTZControlWnd::OnUpdateWiperIcon()
{
    m_pWiper->Blink();
}

void CPTZControlWnd::OnUpdateDeicingIcon()
{
    m_pDeicing->Blink();
}

void CPTZControlWnd::OnUpdatePTDeicingIcon()
{
    m_pPTDeicing->Blink();
}

// --- heaters ---

struct CPTZControlWnd::DeicingFacts
{
    int iKind; // tells the panels
    const char* szReadFailed;
    int (*pfnSwitch)(CPTZControl& control, bool bOn);
};

void CPTZControlWnd::OnClickBtnDeicing()
{
    if (!IsRefusedOnCloud() && m_camera.CanControl())
        PostTask(CPTZCfgManager::ChangeDeicing);
}

void CPTZControlWnd::OnClickBtnPTDeicing()
{
    if (!IsRefusedOnCloud() && m_camera.CanControl())
        PostTask(CPTZCfgManager::ChangePTDeicing);
}

void CPTZControlWnd::onChangeDeicingStateFinished(bool bRet, uint uErrorCode)
{
    ChangeDeicing({CPTZWndCameraMap::DeicingChanged, QT_TR_NOOP("LensDeicingFailedToOevwIEkfl"),
                   [](CPTZControl& control, bool bOn) { return control.SetManualDeicingStatus(bOn); }},
                  bRet, uErrorCode);
}

void CPTZControlWnd::onChangePTDeicingStateFinished(bool bRet, uint uErrorCode)
{
    const auto change = [](CPTZControl& control, bool bOn) {
        unsigned uError = 0;
        if (control.SetManualPTDeicingStatus(uError, bOn))
            return int(HeaterDone);
        return uError == 0 ? -1 : int(uError);
    };
    ChangeDeicing({CPTZWndCameraMap::PTDeicingChanged, QT_TR_NOOP("YuntaiDeicingFailedTnJJIwHrJ"), change},
                  bRet, uErrorCode);
}

void CPTZControlWnd::ChangeDeicing(const DeicingFacts& facts, bool bOn, uint uErrorCode)
{
    using KestroGUIToolkit::CWarningDlg;
    if (!bOn && uErrorCode != 0) {
        ShowInformation(tr(facts.szReadFailed) + ErrorText({utilon::SdkModule, int(uErrorCode)}), this);
        return;
    }
    if (!bOn && !m_camera.IsConfirmed(tr("Information"), tr(CONFIRM_HEATER)))
        return;
    switch (facts.pfnSwitch(*m_pPTZControl, !bOn)) {
    case HeaterDone:
        m_camera.SyncState(facts.iKind);
        break;
    case HeaterNeedsPower:
        CWarningDlg::ShowMessageInfo(tr("Information"), tr(bOn ? HEATER_POWER : HEATER_POWER_MODE), this);
        break;
    case HeaterTooWarm:
        CWarningDlg::ShowMessageInfo(tr("Information"), tr("TheCurrentTemperaturVpxWstJO"), this);
        break;
    default:
        if (bOn)
            m_camera.ShowFailed(CONTROLLING_FAILED);
        else
            ShowInformation(tr("FailedToEnableManualDe-icingHeater") +
                                QString::fromStdString(Viewdex::CErrorInfoMgr::Instance().GetErrorInfo()),
                            this);
    }
}

void CPTZControlWnd::onGetDeicingStateFinished(bool bSuccess)
{
    m_pDeicing->SetOn(bSuccess);
}

void CPTZControlWnd::onGetManualPTDeicingStatusFinished(bool bSuccess)
{
    m_pPTDeicing->SetOn(bSuccess);
}

// --- automatic cruise: the button's look follows its name ---

void CPTZControlWnd::OnClickBtnAutomaticCruise()
{
    if (m_camera.CanControl())
        PostTask(CPTZCfgManager::SetAutomaticCruise);
}

void CPTZControlWnd::ShowAutomaticCruise(bool bRunning)
{
    QPushButton* pButton = m_pUi->m_pBtnAutomaticCruise;
    pButton->setObjectName(bRunning ? "m_pBtnAutomaticCruiseSel" : "m_pBtnAutomaticCruise");
    pButton->setIcon({});
    pButton->setStyleSheet({});
    pButton->style()->unpolish(pButton); // rules go by the name
    pButton->style()->polish(pButton);
}

void CPTZControlWnd::onGetAutomiticCruiseStateFinished(int iState)
{
    // While the cruise is off, its lock tells when it begins.
    if (iState == 0 && m_camera.bFullView)
        m_pCruiseTimer->start();
    else
        m_pCruiseTimer->stop();
    ShowAutomaticCruise(iState > 0);
    m_pUi->m_pBtnAutomaticCruise->setCheckable(iState > 0);
    if (iState < 0) {
        m_pUi->m_pBtnAutomaticCruise->setIcon(PanelIcon("DangerousGasDetect.svg"));
        m_pUi->m_pBtnAutomaticCruise->setStyleSheet("QPushButton{border: none; image: none;}");
    }
}

void CPTZControlWnd::OnUpdateAutomaticCruise()
{
    if (!m_camera.Get() || !m_pUi->m_pBtnAutomaticCruise->isVisible() || !m_pCruiseAnswer.expired())
        return;
    const auto pAsked = std::make_shared<bool>();
    m_pCruiseAnswer = pAsked;
    m_pPTZControl->GetHead()->Reads().Query(
        [pCamera = m_pPTZControl->GetHead()->Camera()] {
            return Traitbook::ConfigCapXML::GetLockPTZXML(pCamera->GetLoginHandle(0),
                                                          int(pCamera->GetChannelNo())) > 0;
        },
        [=, pThis = QPointer<CPTZControlWnd>(this)](bool bRuns) {
            if (pThis && pThis->m_pCruiseAnswer.lock() == pAsked) // the same camera is still selected
                pThis->ShowAutomaticCruise(bRuns);
        });
}

// The lock time tells what was asked: 0 to start, more to stop.
void CPTZControlWnd::onSetAutomaticCruiseFinished(bool bRet, uint uErrorCode, int iLockTime)
{
    if (!bRet && uErrorCode == NO_PATROL)
        ShowInformation(tr("Kestro_Client.pspadffkvb3434.msg"), this);
    else if (!bRet && iLockTime < 0)
        m_camera.ShowFailed(CONTROLLING_FAILED);
    if (iLockTime < 0)
        return;
    if (!bRet)
        ShowInformation(iLockTime == 0 ? tr("Kestro_Client.MVbddkf121zza.msg")
                                       : tr("Kestro_Client.csknskasq22.msg"),
                        this);
    ShowAutomaticCruise(iLockTime == 0);
    m_camera.SyncState(CPTZWndCameraMap::FunctionsChanged); // done or not, the camera has the last word
}
