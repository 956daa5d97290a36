// Directions, lens, light and wiper: from the panel's buttons, its keys and the picture.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "playwindow/ui/PTZ/Private/PTZWndCameraMap.h"
#include "ui_PTZControlWnd.h"

#include <QtCore/QTimer>
#include <QtGui/QKeyEvent>

#include <map>
#include <utility>

using namespace KestroPlayWindow;

namespace {

using Panel = CPTZControlWnd;

const std::pair<int, Panel::PtzControlType> ARROW_KEYS[] = {
    {Qt::Key_Left, Panel::PtzLeft},
    {Qt::Key_Up, Panel::PtzUp},
    {Qt::Key_Right, Panel::PtzRight},
    {Qt::Key_Down, Panel::PtzDown},
};

// A held key repeats itself as releases and presses.
Panel::PtzControlType ArrowOf(const QKeyEvent& event)
{
    for (const auto& [iKey, enType] : ARROW_KEYS)
        if (iKey == event.key() && !event.isAutoRepeat())
            return enType;
    return Panel::PtzNone;
}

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

// --- a motion lasts from its start to exactly one stop ---

int CPTZControlWnd::SpeedOf(int iSpeed) const
{
    return iSpeed < 1 ? m_pUi->m_pSliderSpeed->value() : iSpeed;
}

void CPTZControlWnd::BeginMotion(int iCommand)
{
    if (!CanControl())
        return;
    const int iSpeed = SpeedOf(0);
    if (IsFishEye()) {
        m_motion = {Motion::FishEye, iCommand, {}, false};
        emit SignalPTZControlStart(iCommand, iSpeed);
    } else if (IsSkyglassSteered()) {
        m_motion = {Motion::Skyglass, iCommand, {}, false};
        emit SignalSkyglassControl(iCommand, iSpeed);
    } else {
        StartDeviceMotion(iCommand, iSpeed, m_strNubraSession);
    }
}

bool CPTZControlWnd::StartDeviceMotion(int iCommand, int iSpeed, const std::string& strSession)
{
    if (!m_pPTZControl->IsAllowed())
        return false;
    StopActions(AllActions);
    const bool bStarted = m_pPTZControl->Control(iCommand, 0, SpeedOf(iSpeed), strSession);
    m_motion = {Motion::Device, iCommand, strSession, !bStarted};
    return bStarted;
}

bool CPTZControlWnd::EndMotion(int iCommand)
{
    const Motion motion = std::exchange(m_motion, {});
    if (iCommand == 0)
        iCommand = motion.iCommand;
    switch (motion.enRoute) {
    case Motion::None:
        break;
    case Motion::FishEye:
        emit SignalPTZControlStop();
        break;
    case Motion::Skyglass:
        emit SignalSkyglassControlStop();
        break;
    case Motion::Device:
        if (!motion.bRefused)
            return m_pPTZControl->Control(iCommand, 1, SpeedOf(0), motion.strSession);
        // Perhaps only the answer was lost; the user knows of the failure already.
        m_pPTZControl->ControlDirect(unsigned(iCommand), true, SpeedOf(0), motion.strSession);
        break;
    }
    return true;
}

void CPTZControlWnd::changeEvent(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::EnabledChange) {
        // Turns grey only for long requests: short ones would make it flicker.
        setUpdatesEnabled(isEnabled());
        if (isEnabled()) {
            m_pGreyTimer->stop();
        } else {
            EndMotion();
            m_pGreyTimer->start();
        }
    }
    CBasicPTZWnd::changeEvent(pEvent);
}

void CPTZControlWnd::hideEvent(QHideEvent* pEvent)
{
    EndMotion();
    CBasicPTZWnd::hideEvent(pEvent);
}

// --- from the panel ---

void CPTZControlWnd::onPressSection(QMouseEvent*, int iSection)
{
    if (iSection == CPTZCloud::Center)
        OnAutoTurn();
    else
        BeginMotion(SECTION_COMMANDS[iSection]);
}

void CPTZControlWnd::onReleaseSection(QMouseEvent*, int iSection)
{
    if (iSection == CPTZCloud::Center)
        OnAutoTurn();
    else
        EndMotion(SECTION_COMMANDS[iSection]);
}

void CPTZControlWnd::ConnectLensButtons()
{
    for (const auto& [szName, iCommand] : LENS_BUTTONS)
        findChild<QPushButton*>(szName)->installEventFilter(this);
}

bool CPTZControlWnd::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    const int iLensCommand = LensCommandOf(*pWatched);
    const bool bPress =
        pEvent->type() == QEvent::MouseButtonPress || pEvent->type() == QEvent::MouseButtonDblClick;
    if (iLensCommand != 0 && (bPress || pEvent->type() == QEvent::MouseButtonRelease) &&
        static_cast<QMouseEvent*>(pEvent)->button() == Qt::LeftButton) {
        if (!bPress)
            EndMotion();
        else if (static_cast<QWidget*>(pWatched)->isEnabled())
            BeginMotion(iLensCommand);
    }
    return CBasicPTZWnd::eventFilter(pWatched, pEvent);
}

void CPTZControlWnd::keyPressEvent(QKeyEvent* pEvent)
{
    if (const PtzControlType enType = ArrowOf(*pEvent); enType != PtzNone)
        PtzControl(enType, false, -1, -1, false, {});
    CBasicPTZWnd::keyPressEvent(pEvent);
}

void CPTZControlWnd::keyReleaseEvent(QKeyEvent* pEvent)
{
    // Another arrow may have taken over meanwhile.
    const PtzControlType enType = ArrowOf(*pEvent);
    if (enType != PtzNone && m_motion.iCommand == CommandOf(enType))
        PtzControl(enType, true, -1, -1, false, {});
    CBasicPTZWnd::keyReleaseEvent(pEvent);
}

// --- what runs by itself ---

void CPTZControlWnd::StopActions(int iActions)
{
    if ((iActions & AutoScanAction) && m_pPTZControl->IsAutoScanRunning()) {
        m_pPTZControl->SetAutoScanState(false); // the next command ends it
        SyncState(CPTZWndCameraMap::AutoScanChanged);
    }
    if ((iActions & PatternAction) && m_pPTZControl->IsPatternRunning())
        StopPattern();
    if ((iActions & PatrolAction) && (IsFishEye() || m_pPTZControl->IsPatrolRunning())) {
        if (!IsFishEye())
            StopPatrol();
        emit SinalStopPratrol();
    }
}

void CPTZControlWnd::OnAutoTurn()
{
    if (IsFishEye()) {
        emit SignalPTZAutoScanClicked(SpeedOf(0));
        return;
    }
    if (CanControl()) {
        ToggleAutoScan(m_strNubraSession);
        emit SignalPTZAutoScanClicked(0);
    }
    OnPTZStateNotify(CPTZWndCameraMap::AutoScanChanged, -1);
}

bool CPTZControlWnd::ToggleAutoScan(const std::string& strSession)
{
    const bool bStart = !m_pPTZControl->IsAutoScanRunning();
    if (IsSkyglassSteered()) {
        emit SignalSkyglassAutoScanClicked(bStart ? SpeedOf(0) : 0);
    } else {
        if (bStart)
            StopActions(PatternAction | PatrolAction);
        if (!m_pPTZControl->Control(PTZ_AUTO_SCAN, bStart ? 0 : 1, SpeedOf(0), strSession))
            return false;
    }
    m_pPTZControl->SetAutoScanState(bStart);
    SyncState(CPTZWndCameraMap::AutoScanChanged);
    return true;
}

// --- light and wiper ---

bool CPTZControlWnd::ToggleLight(const std::string& strSession)
{
    const bool bOn = m_pPTZControl->IsLightOn();
    if (!m_pPTZControl->Control(PTZ_LIGHT, bOn ? 1 : 0, SpeedOf(0), strSession))
        return false;
    m_pPTZControl->SetLightState(!bOn);
    SyncState(CPTZWndCameraMap::LightChanged);
    return true;
}

bool CPTZControlWnd::ToggleWiper(const std::string& strSession)
{
    const bool bOn = m_pPTZControl->IsWiperOn();
    if (!m_pPTZControl->Control(PTZ_WIPER, bOn ? 1 : 0, SpeedOf(0), strSession))
        return false;
    m_pPTZControl->SetWiperState(!bOn);
    SyncState(CPTZWndCameraMap::WiperChanged);
    return true;
}

void CPTZControlWnd::OnClickBtnLight()
{
    if (CanControl())
        ToggleLight(m_strNubraSession);
}

void CPTZControlWnd::OnClickBtnWiper()
{
    if (CanControl())
        ToggleWiper(m_strNubraSession);
}

// --- from the picture and the keys ---

bool CPTZControlWnd::PtzControl(PtzControlType enumCommand, bool bStop, int iNumber, int iSpeed,
                                bool bNeedJudge3DPTZAbility, const std::string& strNubraSession)
{
    const int iCommand = CommandOf(enumCommand);
    if (bStop && IsMotion(iCommand))
        return EndMotion(iCommand);
    kestro::ICamera* const pCamera = GetCamera();
    if (!pCamera || (strNubraSession.empty() && pCamera->GetLoginHandle(0) == NoLogin))
        return false;
    if (enumCommand == PtzOneKeyFocus || enumCommand == PtzLensReset) {
        enumCommand == PtzOneKeyFocus ? ClickBtnOneKeyFocus() : ClickBtnResetPosition();
        return true;
    }
    if (enumCommand == PtzPlayPatternByNumber) {
        const QVariant vPattern = m_pUi->m_pPatternView->currentIndex().siblingAtColumn(2).data(
            KestroGUIToolkit::RolePatternNumber);
        if (!vPattern.isValid())
            return false;
        StopActions(PatternAction);
        return PlayPattern(vPattern.toInt());
    }

    const bool bZoom = iCommand == PTZ_ZOOM_IN || iCommand == PTZ_ZOOM_OUT;
    if (bNeedJudge3DPTZAbility && (IsDirection(iCommand) || bZoom) && IsChannel3DPTZ(*pCamera))
        return true; // steered by three-dimensional commands instead
    if (IsMotion(iCommand))
        return StartDeviceMotion(iCommand, iSpeed, strNubraSession);
    if (iCommand == PTZ_AUTO_SCAN)
        return ToggleAutoScan(strNubraSession);
    if (iCommand == PTZ_LIGHT)
        return ToggleLight(strNubraSession);
    if (iCommand == PTZ_WIPER)
        return ToggleWiper(strNubraSession);
    if (!strNubraSession.empty())
        return false;
    if (iCommand == PTZ_GO_TO_PRESET) {
        StopActions(AllActions);
        return m_pPTZControl->Preset(PTZ_GO_TO_PRESET, unsigned(iNumber));
    }
    if (iCommand == PTZ_RUN_PATROL)
        return RunPatrol(iNumber);
    return iCommand == PTZ_PLAY_PATTERN && PlayCurrentPattern();
}

void CPTZControlWnd::SelZoomIn(int iXStart, int iYStart, int iXEnd, int iYEnd)
{
    StopActions(AllActions);
    ARVEX_DVR_POINT_FRAME frame{iXStart, iYStart, iXEnd, iYEnd, 0};
    m_pPTZControl->SelZoomIn(&frame);
}

bool CPTZControlWnd::IsSupport3DPTZ(KB3DPTZCONTROL* pControl, bool bStop)
{
    kestro::ICamera* const pCamera = GetCamera();
    if (!pControl || bStop || !pCamera || pCamera->GetLoginHandle(0) == NoLogin || !IsAny3DPTZ(*pCamera))
        return false;
    StopActions(AllActions);
    return m_pPTZControl->Control3D(pControl, 0);
}

void CPTZControlWnd::ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType)
{
    m_pPTZControl->ManualTrack(fStartX, fStartY, fEndX, fEndY, iType);
}

void CPTZControlWnd::RegionalExposure(int iXStart, int iYStart, int iXEnd, int iYEnd)
{
    m_pPTZControl->RegionalExposure(iXStart, iYStart, iXEnd, iYEnd);
}

void CPTZControlWnd::RegionalFocus(int iXStart, int iYStart, int iXEnd, int iYEnd)
{
    m_pPTZControl->RegionalFocus(iXStart, iYStart, iXEnd, iYEnd);
}

int CPTZControlWnd::GetLinkageStatus()
{
    return m_pPTZControl->GetLinkageStatus();
}

void CPTZControlWnd::SetLinkageStatus(bool bOn)
{
    m_pPTZControl->SetLinkageStatus(bOn);
}
