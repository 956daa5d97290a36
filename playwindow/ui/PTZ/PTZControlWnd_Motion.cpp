// Directions, lens, light and wiper: from the panel's buttons, its keys and the picture.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/HeldMouse.h"
#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZSteering.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "ui_PTZControlWnd.h"

#include <QtCore/QTimer>
#include <QtGui/QKeyEvent>
#include <QtWidgets/QPushButton>

#include <map>
#include <utility>

using namespace KestroPlayWindow;

namespace {

using Panel = CPTZControlWnd;

// Turns clicks on the direction cloud and lens buttons, arrow keys and calls from the picture into
// PTZ commands for m_pSteering. A motion has a beginning and an end, and much of the code sees to
// it that the end comes even when the release is not seen: a timer watches the keys, CHeldMouse
// the lens buttons, and hiding or disabling the panel ends all motions. Light, wiper and scanning
// are toggles instead, and may be switched off without the right to control.
const std::pair<int, Panel::PtzControlType> ARROW_KEYS[] = {
    {Qt::Key_Left, Panel::PtzLeft},
    {Qt::Key_Up, Panel::PtzUp},
    {Qt::Key_Right, Panel::PtzRight},
    {Qt::Key_Down, Panel::PtzDown},
};

Panel::PtzControlType ArrowOf(const QKeyEvent& event)
{
    for (const auto& [iKey, enType] : ARROW_KEYS)
        if (iKey == event.key())
            return enType;
    return Panel::PtzNone;
}

// A held key repeats: one that is silent for longer has been released, though perhaps into another window.
constexpr int FIRST_REPEAT_MS = 1000;
// Shorter than the first wait, since keyboards pause after the press before they begin to repeat.
constexpr int NEXT_REPEAT_MS = 500;
// Also serves as a mark: keyPressEvent knows a pending release by this interval, so it has to
// differ from the other two.
constexpr int REPEATED_PRESS_MS = 30; // after its release, at most

// PtzNone is left out on purpose of the lookup: it yields 0, which the key handlers take as no
// arrow. One-key focus and lens reset are absent as well, and PtzControl handles them by their
// type.
const std::map<Panel::PtzControlType, int> COMMANDS = {
    {Panel::PtzFocusAdd, PTZ_FOCUS_NEAR},  {Panel::PtzFocusSub, PTZ_FOCUS_FAR},
    {Panel::PtzZoomAdd, PTZ_ZOOM_IN},      {Panel::PtzZoomSub, PTZ_ZOOM_OUT},
    {Panel::PtzIrisAdd, PTZ_IRIS_OPEN},    {Panel::PtzIrisSub, PTZ_IRIS_CLOSE},
    {Panel::PtzLight, PTZ_LIGHT},          {Panel::PtzWiper, PTZ_WIPER},
    {Panel::PtzAutoScan, PTZ_AUTO_SCAN},   {Panel::PtzUp, PTZ_UP},
    {Panel::PtzUpRight, PTZ_UP_RIGHT},     {Panel::PtzRight, PTZ_RIGHT},
    {Panel::PtzDownRight, PTZ_DOWN_RIGHT}, {Panel::PtzDown, PTZ_DOWN},
    {Panel::PtzDownLeft, PTZ_DOWN_LEFT},   {Panel::PtzLeft, PTZ_LEFT},
    {Panel::PtzUpLeft, PTZ_UP_LEFT},       {Panel::PtzCallPreset, PTZ_GO_TO_PRESET},
    {Panel::PtzRunPatrol, PTZ_RUN_PATROL}, {Panel::PtzPlayPattern, PTZ_PLAY_PATTERN},
};

// 0: the control is more than one command.
int CommandOf(Panel::PtzControlType enType)
{
    const auto it = COMMANDS.find(enType);
    return it == COMMANDS.end() ? 0 : it->second;
}

// By the cloud's sections, numbered like a telephone's keys.
constexpr int SECTION_COMMANDS[] = {0,        PTZ_UP_LEFT,   PTZ_UP,    PTZ_UP_RIGHT,
                                    PTZ_LEFT, PTZ_AUTO_SCAN, PTZ_RIGHT, PTZ_DOWN_LEFT,
                                    PTZ_DOWN, PTZ_DOWN_RIGHT};

// The names have to match the object names in the form: ConnectLensButtons finds the buttons by
// them and uses the result unchecked, and the event filter recognises them by the same names.
const std::pair<const char*, int> LENS_BUTTONS[] = {
    {"m_pBtnFocusDistanceAdd", PTZ_ZOOM_IN}, {"m_pBtnFocusDistanceSub", PTZ_ZOOM_OUT},
    {"m_pBtnFocusPointAdd", PTZ_FOCUS_NEAR}, {"m_pBtnFocusPointSub", PTZ_FOCUS_FAR},
    {"m_pBtnApertureAdd", PTZ_IRIS_OPEN},    {"m_pBtnApertureSub", PTZ_IRIS_CLOSE},
};

// 0: no lens button.
int LensCommandOf(const QObject& button)
{
    for (const auto& [szName, iCommand] : LENS_BUTTONS)
        if (button.objectName() == szName)
            return iCommand;
    return 0;
}

} // namespace

void CPTZControlWnd::changeEvent(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::EnabledChange) {
        // Turns grey only for long requests: short ones would make it flicker.
        setUpdatesEnabled(isEnabled());
        // While updates are off, the panel keeps the look it had before it was disabled.
        if (isEnabled()) {
            m_pGreyTimer->stop();
        } else {
            // A disabled widget gets no more mouse or key events, so the release that would end a
            // motion may not arrive.
            m_pSteering->EndMotions();
            m_pGreyTimer->start();
        }
    }
    CBasicPTZWnd::changeEvent(pEvent);
}

void CPTZControlWnd::hideEvent(QHideEvent* pEvent)
{
    // A hidden panel won't see the release either.
    m_pSteering->EndMotions();
    CBasicPTZWnd::hideEvent(pEvent);
}

// --- from the panel ---

void CPTZControlWnd::BeginMotion(int iCommand)
{
    // The right to control is asked for at the beginning only. An end goes through without it, so
    // a motion can't be left running because the right has gone.
    if (m_camera.CanControl())
        m_pSteering->BeginMotion(iCommand, m_camera.strNubraSession);
}

void CPTZControlWnd::onPressSection(QMouseEvent* pEvent, int iSection)
{
    if (pEvent && pEvent->type() != QEvent::MouseButtonRelease)
        setFocus(Qt::MouseFocusReason); // from now on the arrow keys steer, too
    if (iSection == CPTZCloud::Center)
        OnAutoTurn();
    else
        OnSectionMouseEvent(pEvent, iSection);
}

void CPTZControlWnd::onReleaseSection(QMouseEvent* pEvent, int iSection)
{
    onPressSection(pEvent, iSection); // the event tells which it is
}

void CPTZControlWnd::OnSectionMouseEvent(QMouseEvent* pEvent, int iSection)
{
    // Section 3 gives PTZ_UP_RIGHT. A section above 9, or a negative one, which the cast makes
    // huge, gives 0.
    const int iCommand = size_t(iSection) < std::size(SECTION_COMMANDS) ? SECTION_COMMANDS[iSection] : 0;
    if (!IsDirection(iCommand) || !pEvent || pEvent->button() != Qt::LeftButton)
        return;
    if (pEvent->type() == QEvent::MouseButtonRelease)
        m_pSteering->EndMotion(iCommand);
    else
        BeginMotion(iCommand);
}

void CPTZControlWnd::ConnectLensButtons()
{
    for (const auto& [szName, iCommand] : LENS_BUTTONS)
        findChild<QPushButton*>(szName)->installEventFilter(this);
}

bool CPTZControlWnd::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pEvent->type() == QEvent::FocusOut)
        ReleaseArrowKey(); // its release will go elsewhere

    // The filter also sits on widgets that had the focus when an arrow key was pressed; for those
    // this is 0 and the mouse part is skipped.
    const int iLensCommand = LensCommandOf(*pWatched);
    // Qt reports the second press of a quick pair as a double click. Without it that press would
    // start no motion.
    const bool bPress =
        pEvent->type() == QEvent::MouseButtonPress || pEvent->type() == QEvent::MouseButtonDblClick;
    if (iLensCommand != 0 && (bPress || pEvent->type() == QEvent::MouseButtonRelease) &&
        static_cast<QMouseEvent*>(pEvent)->button() == Qt::LeftButton) {
        auto* const pButton = static_cast<QPushButton*>(pWatched);
        // Captured by value, because CHeldMouse keeps the function after this call has returned.
        const auto end = [=, this] { m_pSteering->EndMotion(iLensCommand); };
        if (!bPress) {
            // The answer of Release decides whether the motion is ended here; otherwise ending it
            // is left to the function given to Hold.
            if (CHeldMouse::Instance().Release(pButton))
                end();
        } else if (pButton->isEnabled()) {
            // An event filter sees the press before the button does, so the check for a disabled
            // button has to be made here.
            BeginMotion(iLensCommand);
            CHeldMouse::Instance().Hold(pButton, [=] {
                end();
                // In this case the button has received no release and would stay drawn as pressed.
                pButton->setDown(false);
            });
        }
    }
    // The event still goes on to the button, which draws itself as pressed or released.
    return CBasicPTZWnd::eventFilter(pWatched, pEvent);
}

void CPTZControlWnd::keyPressEvent(QKeyEvent* pEvent)
{
    const int iCommand = CommandOf(ArrowOf(*pEvent));
    // The timer running with the short interval means that a release came at most 30 ms ago and
    // has not yet taken effect.
    const bool bReleased = m_pKeyTimer->isActive() && m_pKeyTimer->interval() == REPEATED_PRESS_MS;
    const bool bRepeats = bReleased || pEvent->isAutoRepeat(); // not every keyboard marks it
    // An example for a keyboard that doesn't mark repeats: Up is held, a release comes and starts
    // the 30 ms, and 5 ms later Up is pressed again. That counts as a repeat: the timer goes to
    // 500 ms and the camera keeps moving without a stop in between.
    if (bRepeats && iCommand != 0 && iCommand == m_iArrowCommand) {
        m_pKeyTimer->start(NEXT_REPEAT_MS);
    } else if (iCommand != 0 && !pEvent->isAutoRepeat() && m_camera.CanControl()) {
        // A different arrow came within the 30 ms. The former motion has to end now, before
        // m_iArrowCommand is overwritten and its command lost.
        if (bReleased)
            ReleaseArrowKey();
        // Set before the motion begins, so that a focus change from here on knows what to release.
        m_iArrowCommand = iCommand;
        // Keys come up from the child that has the focus.
        (focusWidget() ? focusWidget() : this)->installEventFilter(this);
        BeginMotion(m_iArrowCommand);
        m_pKeyTimer->start(FIRST_REPEAT_MS);
    }
    CBasicPTZWnd::keyPressEvent(pEvent);
}

void CPTZControlWnd::keyReleaseEvent(QKeyEvent* pEvent)
{
    // Another arrow may have taken over meanwhile. Or it is a repeat, whose press follows at once.
    if (m_iArrowCommand != 0 && CommandOf(ArrowOf(*pEvent)) == m_iArrowCommand && !pEvent->isAutoRepeat())
        m_pKeyTimer->start(REPEATED_PRESS_MS);
    CBasicPTZWnd::keyReleaseEvent(pEvent);
}

void CPTZControlWnd::ReleaseArrowKey()
{
    // The release is being dealt with now, so the timer must not bring it a second time.
    m_pKeyTimer->stop();
    // The command is cleared before the motion ends, so a second call finds 0. IsHeld covers a
    // motion that has ended in another way, for example because the panel was hidden.
    if (const int iCommand = std::exchange(m_iArrowCommand, 0); m_pSteering->IsHeld(iCommand))
        m_pSteering->EndMotion(iCommand);
}

void CPTZControlWnd::OnAutoTurn()
{
    // A running scan can be ended without the right to control; starting one needs it.
    const bool bEnd = m_pSteering->IsScanning();
    const bool bMay = bEnd || m_camera.CanControl();
    if (bMay && m_camera.IsFishEye()) {
        m_pSteering->SetViewScanning(!bEnd); // the window that shows the view may know better
        // A fisheye view does the turning itself, so it is sent the slider's speed. On the
        // device's path the steering does the work and the signal carries 0.
        emit SignalPTZAutoScanClicked(m_pUi->m_pSliderSpeed->value());
    } else if (bMay) {
        m_pSteering->ToggleAutoScan(m_camera.strNubraSession);
        emit SignalPTZAutoScanClicked(0);
    }
    // Reached on each path, also when the click was refused.
    OnPTZStateNotify(CPTZWndCameraMap::AutoScanChanged, -1);
}

void CPTZControlWnd::OnClickBtnLight()
{
    // Switching off is open to everyone; switching on needs the right to control.
    if (m_pPTZControl->IsLightOn() || m_camera.CanControl())
        m_pSteering->ToggleLight(m_camera.strNubraSession);
}

void CPTZControlWnd::OnClickBtnWiper()
{
    if (m_pPTZControl->IsWiperOn() || m_camera.CanControl())
        m_pSteering->ToggleWiper(m_camera.strNubraSession);
}

// --- from the picture and the keys ---

bool CPTZControlWnd::PtzControl(PtzControlType enumCommand, bool bStop, int iNumber, int iSpeed,
                                bool bNeedJudge3DPTZAbility, const std::string& strNubraSession)
{
    // Types without a single command give 0 and are told apart by enumCommand further down.
    const int iCommand = CommandOf(enumCommand);
    // Comes before the checks for a camera and a login, so that a motion can be ended after either
    // has gone. The end of a direction takes the session along, that of a lens motion does not.
    if (bStop && IsMotion(iCommand))
        return IsDirection(iCommand) ? m_pSteering->EndDirection(iCommand, strNubraSession)
                                     : m_pSteering->EndMotion(iCommand);
    kestro::ICamera* const pCamera = m_camera.Get();
    // A session takes the place of a login: one of the two is enough.
    if (!pCamera || (strNubraSession.empty() && pCamera->GetLoginHandle(0) == NoLogin))
        return false;
    if (enumCommand == PtzOneKeyFocus || enumCommand == PtzLensReset) {
        enumCommand == PtzOneKeyFocus ? ClickBtnOneKeyFocus() : ClickBtnResetPosition();
        return true;
    }
    if (enumCommand == PtzPlayPatternByNumber)
        return m_pPatterns->PlaySelected();

    const bool bZoom = iCommand == PTZ_ZOOM_IN || iCommand == PTZ_ZOOM_OUT;
    // True tells the caller that the command is dealt with, though nothing is sent from here. Lens
    // commands other than zoom go on as usual.
    if (bNeedJudge3DPTZAbility && (IsDirection(iCommand) || bZoom) && IsChannel3DPTZ(*pCamera))
        return true; // steered by three-dimensional commands instead
    // Motions are begun with the caller's speed; the commands after this one are toggles or single
    // calls and take none.
    if (IsMotion(iCommand))
        return m_pSteering->BeginDeviceMotion(iCommand, iSpeed, strNubraSession);
    if (iCommand == PTZ_AUTO_SCAN)
        return m_pSteering->ToggleAutoScanAsDirection(strNubraSession);
    if (iCommand == PTZ_LIGHT)
        return m_pSteering->ToggleLight(strNubraSession);
    if (iCommand == PTZ_WIPER)
        return m_pSteering->ToggleWiper(strNubraSession);
    // Presets, patrols and patterns are not offered through a session, so from here on a login is
    // what counts.
    if (!strNubraSession.empty())
        return false;
    if (iCommand == PTZ_GO_TO_PRESET)
        return m_pSteering->GoToPreset(iNumber);
    if (iCommand == PTZ_RUN_PATROL)
        return m_pSteering->RunPatrol(iNumber);
    // A command that no branch has taken ends up here and gives false.
    return iCommand == PTZ_PLAY_PATTERN && m_pPatterns->PlayRecorded();
}

void CPTZControlWnd::SelZoomIn(int iXStart, int iYStart, int iXEnd, int iYEnd)
{
    // A running patrol or scan is stopped first, so that it does not move the camera away from the
    // chosen area.
    m_pSteering->StopActions(CPTZSteering::AllActions);
    ARVEX_DVR_POINT_FRAME frame{iXStart, iYStart, iXEnd, iYEnd, 0};
    m_pPTZControl->SelZoomIn(&frame);
}

bool CPTZControlWnd::IsSupport3DPTZ(KB3DPTZCONTROL* pControl, bool bStop)
{
    kestro::ICamera* const pCamera = m_camera.Get();
    // A stop is answered with false even where the camera supports 3D control: just the start is
    // handled here.
    if (!pControl || bStop || !pCamera || pCamera->GetLoginHandle(0) == NoLogin || !IsAny3DPTZ(*pCamera))
        return false;
    m_pSteering->StopActions(CPTZSteering::AllActions);
    return m_pPTZControl->Control3D(pControl, 0);
}
