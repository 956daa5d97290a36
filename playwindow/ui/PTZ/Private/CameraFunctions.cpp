/*
 * Switches de-icing heaters and the automatic cruise, and keeps their buttons in line with the
 * camera. Both work in two steps: a click sends a request through the panel's camera, and a later
 * call brings the outcome, to Change for a heater and to TakeSwitched for the cruise. While the
 * cruise is off in full view, a timer also polls its lock, and an answer that arrives after
 * polling has ended is dropped.
 */
#include "playwindow/ui/PTZ/Private/CameraFunctions.h"

#include "playwindow/common/Notices.h"
#include "playwindow/common/SdkError.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"

#include <Traitbook/Traitbook.h>

#include <QtWidgets/QStyle>

namespace KestroPlayWindow {

namespace {

constexpr int HEATER_BLINK_MS = 50;
constexpr int CRUISE_POLL_MS = 1000;
constexpr unsigned NO_PATROL = 4502;
// This name is also the state: IsShownOn compares the button's object name with it, and style
// rules select by it. It has to match the style sheet.
constexpr const char* RUNNING_BUTTON = "m_pBtnAutomaticCruiseSel";

enum HeaterResult { HeaterDone = 0, HeaterNeedsPower = 3001, HeaterTooWarm = 3003 };

} // namespace

CHeater::CHeater(CBasicPTZWnd& panel, QPushButton* pButton, const CPanelCamera& camera, Place enPlace)
    : CBlinkingButton(pButton, enPlace == Lens ? "Deicing.svg" : "PTDeicing.svg",
                      enPlace == Lens ? "DeicingRight.svg" : "PTDeicing.svg", HEATER_BLINK_MS),
      m_panel(panel), m_camera(camera), m_enPlace(enPlace)
{
}

void CHeater::AskForChange()
{
    if (!m_camera.IsRefusedOnCloud())
        m_camera.SwitchOver(IsOn(), &CPTZCfgManager::PostTask,
                            m_enPlace == Lens ? CPTZCfgManager::ChangeDeicing
                                              : CPTZCfgManager::ChangePTDeicing);
}

int CHeater::Switch(bool bOn)
{
    CPTZControl& control = *m_panel.GetPTZControl();
    if (m_enPlace == Lens)
        return control.SetManualDeicingStatus(bOn);
    unsigned uError = 0;
    if (control.SetManualPTDeicingStatus(uError, bOn))
        return HeaterDone;
    // A failure that brings no error code becomes -1, because 0 would be read as HeaterDone. The
    // code 3001 passes through and reaches its own case in Change.
    return uError == 0 ? -1 : int(uError);
}

void CHeater::Change(bool bOn, unsigned uErrorCode)
{
    using Panel = CPTZControlWnd;
    const QString strTitle = Panel::tr("Information");
    const auto refuse = [&](const char* szReason) {
        KestroGUIToolkit::CWarningDlg::ShowMessageInfo(strTitle, Panel::tr(szReason), &m_panel);
    };
    // An error counts only when the heater was not reported on. With bOn true the state is taken
    // as known, and the heater is switched off whatever the code says.
    if (!bOn && uErrorCode != 0) {
        const char* const szUnread =
            m_enPlace == Lens ? "LensDeicingFailedToOevwIEkfl" : "YuntaiDeicingFailedTnJJIwHrJ";
        m_camera.Tell(Panel::tr(szUnread) + ErrorText({utilon::SdkModule, int(uErrorCode)}));
        return;
    }
    SetOn(bOn); // somebody else may have switched it
    if (!bOn && !m_camera.CanControl())
        return;
    // Only switching on needs the right to control and a confirmation. With bOn true both checks
    // are passed over and Switch(false) follows at once.
    if (!bOn && !m_camera.IsConfirmed(strTitle, Panel::tr("ConfirmToEnableTheDe-icingHeaterNoteEnableTheDe-"
                                                          "icingHeaterWhenTheTemperatureIsLowerThan0DegreeOr"
                                                          "TheDevicesTemperatureMayBeHighAndCauseException")))
        return;
    switch (Switch(!bOn)) {
    case HeaterDone:
        // The button still shows the state from before the switch, set by SetOn above, so the
        // change has to be announced here.
        m_camera.SyncState(m_enPlace == Lens ? CPTZWndCameraMap::DeicingChanged
                                             : CPTZWndCameraMap::PTDeicingChanged);
        break;
    case HeaterNeedsPower:
        refuse(bOn ? "TheDe-icingHeaterIsOnlySupportedUnderPOE+24VACOr12VDCPowerSupply"
                   : "ManualDe-icingHeaterIsNotSupportedSwitchPOEModeToPOE+24VACOr12VDCPowerSupplyMode");
        break;
    case HeaterTooWarm:
        refuse("TheCurrentTemperaturVpxWstJO");
        break;
    default:
        // bOn is the state before the attempt, so true means that switching off has failed.
        if (bOn)
            m_camera.ShowFailed(CONTROLLING_FAILED);
        else
            m_camera.Tell(Panel::tr("FailedToEnableManualDe-icingHeater") +
                          QString::fromStdString(Viewdex::CErrorInfoMgr::Instance().GetErrorInfo()));
    }
}

CAutomaticCruise::CAutomaticCruise(QPushButton* pButton, const CPanelCamera& camera)
    : m_pButton(pButton), m_camera(camera)
{
    m_timer.setInterval(CRUISE_POLL_MS);
    m_timer.callOnTimeout([this] { Poll(); });
}

bool CAutomaticCruise::IsShownOn() const
{
    return m_pButton->objectName() == RUNNING_BUTTON;
}

void CAutomaticCruise::SwitchOver()
{
    // What the button shows decides the direction, without asking the camera first. A stale look
    // would therefore send the wrong request.
    if (IsShownOn())
        m_camera.SwitchOver(true, &CPTZCfgManager::EndAutomaticCruise);
    else
        m_camera.Start(&CPTZCfgManager::PostTask, CPTZCfgManager::SetAutomaticCruise);
}

void CAutomaticCruise::Poll()
{
    // m_pAsked is held from the question to its answer, so a device slower than the timer never
    // has two of these queries pending. A hidden button asks nothing.
    if (!m_camera.Get() || !m_pButton->isVisible() || m_pAsked)
        return;
    m_pAsked = std::make_shared<bool>();
    const auto pHead = CPTZHead::Of(*m_camera.Get());
    // The reading part captures the camera and not this object. The answering part holds a weak
    // pointer and tests it before it touches any member: EndPolling or destruction drops the only
    // owner, so a late answer returns early. A newer question makes a new pointer and does not
    // revive the old one.
    pHead->Reads().Query(
        [pCamera = pHead->Camera()] {
            return Traitbook::ConfigCapXML::GetLockPTZXML(pCamera->GetLoginHandle(0),
                                                          int(pCamera->GetChannelNo())) > 0;
        },
        [this, pAsked = std::weak_ptr(m_pAsked)](bool bRuns) {
            if (pAsked.expired())
                return; // another camera is selected, or the panel has gone
            m_pAsked.reset();
            Show(bRuns);
        });
}

void CAutomaticCruise::EndPolling()
{
    m_timer.stop();
    m_pAsked.reset();
}

void CAutomaticCruise::Reset()
{
    EndPolling();
    Show(false);
}

void CAutomaticCruise::Show(bool bRunning)
{
    m_pButton->setObjectName(bRunning ? RUNNING_BUTTON : "m_pBtnAutomaticCruise");
    m_pButton->setIcon({});
    m_pButton->setStyleSheet({});
    // Qt does not reapply name-based style rules when an object name changes, so the button is
    // unpolished and polished again.
    m_pButton->style()->unpolish(m_pButton); // rules go by the name
    m_pButton->style()->polish(m_pButton);
}

void CAutomaticCruise::ShowState(int iState)
{
    // While the cruise is off, its lock tells when it begins.
    if (iState == 0 && m_camera.bFullView)
        m_timer.start();
    else
        m_timer.stop();
    // Show clears the icon and the style sheet, so the look for a negative state can only be set
    // after it.
    Show(iState > 0);
    m_pButton->setCheckable(iState > 0);
    if (iState < 0) {
        m_pButton->setIcon(PanelIcon("DangerousGasDetect.svg"));
        m_pButton->setStyleSheet("QPushButton{border: none; image: none;}");
    }
}

void CAutomaticCruise::TakeSwitched(bool bDone, unsigned uErrorCode, int iLockTime)
{
    using Panel = CPTZControlWnd;
    if (!bDone && uErrorCode == NO_PATROL)
        m_camera.Tell(Panel::tr("Kestro_Client.pspadffkvb3434.msg"));
    else if (!bDone && iLockTime < 0)
        m_camera.ShowFailed(CONTROLLING_FAILED);
    // A negative lock time does not tell which way the cruise was to go, so the button and the
    // synced state stay as they are.
    if (iLockTime < 0)
        return;
    if (!bDone)
        m_camera.Tell(
            Panel::tr(iLockTime == 0 ? "Kestro_Client.MVbddkf121zza.msg" : "Kestro_Client.csknskasq22.msg"));
    Show(iLockTime == 0);
    m_camera.SyncState(CPTZWndCameraMap::FunctionsChanged); // done or not, the camera has the last word
}

} // namespace KestroPlayWindow
