#include "playwindow/ui/PTZ/PTZControl.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/ElementLog.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/PTZCfgManager.h"
#include "playwindow/ui/PTZ/PTZCommands.h"

#include <Fundra/Fundra.h>
#include <hubcore/hubcore.h>

#include <QtWidgets/QPushButton>

namespace KestroPlayWindow {

namespace {

using enum HeadCommand::Kind;

const char* const PRESET_FAILED = QT_TRANSLATE_NOOP("QObject", "SettingThePresetFailed");

} // namespace

CPTZControl::CPTZControl(QWidget* pMessageParent, bool bFishEye, QWidget* pPanel)
    : m_pMessageParent(pMessageParent), m_pPanel(pPanel), m_pStream(std::make_shared<Stream>()),
      m_pFishEyeStream(std::make_shared<Livora::CFishEyePTZCtrlStream>()),
      m_pWanted(std::make_shared<std::atomic_bool>(true)), m_bFishEye(bFishEye)
{
    RegisterPTZRecords();
    using Control = CPTZControl;
    Serve(&Control::signalSetDevicePatrol, &Info::onSetDevicePatrol);
    Serve(&Control::signalDelDevicePatrolByNo, &Info::onDelDevicePatrolByNo);
    Serve(&Control::signalGetDevicePatrol, &Info::onGetDevicePatrol);
    Serve(&Control::signalGetDevicePatrolByNo, &Info::onGetDevicePatrolByNo);
    Serve(&Control::signalGetDevicePreset, &Info::onGetDevicePreset);
}

CPTZControl::~CPTZControl()
{
    *m_pWanted = false;
    CPTZCfgManager::Instance().ClearPTZCtrlStream(m_pStream);
}

bool CPTZControl::IsCameraValid(kestro::ICamera* pCamera)
{
    return pCamera && !pCamera->GetGuid().empty();
}

bool CPTZControl::IsNoPTZChannel(kestro::ICamera* pCamera)
{
    return IsCameraValid(pCamera) && pCamera->GetChannelData().iChannelType == ZeroChannel;
}

bool CPTZControl::SetCamera(kestro::ICamera* pCamera)
{
    if (!IsCameraValid(pCamera) || IsNoPTZChannel(pCamera))
        pCamera = nullptr;
    if (pCamera == GetCamera())
        return true;
    *std::exchange(m_pWanted, std::make_shared<std::atomic_bool>(true)) = false;
    if (std::exchange(m_iWaiting, 0) > 0)
        m_pPanel->setEnabled(true);
    m_pHead = pCamera ? CPTZHead::Of(*pCamera) : nullptr;
    CPTZCfgManager::Instance().ClearPTZCtrlStream(m_pStream);
    m_pStream = std::make_shared<Stream>();
    m_pStream->SetStream(pCamera);
    m_pFishEyeStream = std::make_shared<Livora::CFishEyePTZCtrlStream>();
    m_pFishEyeStream->SetStream(pCamera);
    CPTZCfgManager::Instance().SetPTZCtrlStream(m_pStream, m_pHead);
    if (pCamera)
        m_deviceData = WithoutSecrets(pCamera->GetDeviceData());
    m_iLastDirection = 0;
    m_iLastSpeed = -1;
    return true;
}

void CPTZControl::SetFishEyeMode(bool bFishEye)
{
    m_bFishEye = bFishEye;
}

// --- commands ---

HeadCommand CPTZControl::MakeCommand(HeadCommand::Kind enKind, Entry entry, const char* szFailure,
                                     StreamCall call) const
{
    HeadCommand command;
    command.enKind = enKind;
    if (call)
        command.call = [pStream = m_pStream, call = std::move(call)] { return call(*pStream); };
    command.answer = [=, pCamera = m_pHead->Camera(),
                      pParent = m_pMessageParent](bool bAccepted, Fundra::Error::ErrorCode error) {
        if (!bAccepted && szFailure)
            ShowFailure(*pCamera, error, QObject::tr(szFailure), pParent);
        if (bAccepted && entry == Entry::Log)
            CElementLog(*pCamera).Write(CElementLog::PTZOperated);
    };
    return command;
}

bool CPTZControl::Run(HeadCommand::Kind enKind, Entry entry, const char* szFailure, StreamCall call)
{
    return Switch(true, enKind, entry, szFailure, std::move(call));
}

// Whoever may not steer may still switch off.
bool CPTZControl::Switch(bool bOn, HeadCommand::Kind enKind, Entry entry, const char* szFailure,
                         StreamCall call)
{
    return (m_bAllowed || !bOn) && m_pHead &&
           m_pHead->Ask(MakeCommand(enKind, entry, szFailure, std::move(call)));
}

bool CPTZControl::Begin(HeadAction enAction, int iNumber, StreamCall call, int iSpeed,
                        const std::string& strSession)
{
    if (!m_bAllowed || !m_pHead)
        return false;
    HeadCommand command = MakeCommand(HeadCommand::Begins, Entry::Log, CONTROLLING_FAILED, std::move(call));
    command.enAction = enAction;
    command.iNumber = iNumber;
    command.iSpeed = iSpeed;
    command.strSession = strSession;
    if (!IsHeld(enAction))
        return m_pHead->Ask(std::move(command));
    command.answer = [pThis = QPointer(this), tell = std::move(command.answer)](bool bAccepted, auto error) {
        if (!bAccepted && pThis)
            pThis->m_iLastDirection = 0; // it must go out again
        tell(bAccepted, error);
    };
    m_pHead->Send(std::move(command));
    return true;
}

bool CPTZControl::End(HeadAction enAction, int iNumber, int iSpeed, const std::string& strSession)
{
    if (!m_pHead)
        return false;
    HeadCommand command = MakeCommand(HeadCommand::Ends, Entry::None, CONTROLLING_FAILED, nullptr);
    command.enAction = enAction;
    command.iNumber = iNumber;
    command.iSpeed = iSpeed;
    command.strSession = strSession;
    m_pHead->Send(std::move(command));
    return true;
}

bool CPTZControl::IsRepeatedDirection(int iCommand, bool bStop, int iSpeed)
{
    const bool bStart = IsDirection(iCommand) && !bStop;
    const bool bRepeated = bStart && iCommand == m_iLastDirection && iSpeed == m_iLastSpeed;
    m_iLastDirection = bStart ? iCommand : 0;
    m_iLastSpeed = bStart ? iSpeed : -1;
    return bRepeated;
}

bool CPTZControl::Control(int iCommand, int iStop, int iSpeed, const std::string& strSession)
{
    const bool bStop = iStop == 1;
    if (!m_bAllowed && !bStop)
        return false;
    if (IsRepeatedDirection(iCommand, bStop, iSpeed))
        return true;
    const HeadAction enAction = ActionOf(iCommand);
    if (enAction != NoAction && bStop)
        return End(enAction, iCommand, iSpeed, strSession);
    const auto call = [=](Stream& stream) {
        return strSession.empty() ? stream.Control(unsigned(iCommand), bStop, iSpeed)
                                  : stream.Control(strSession, unsigned(iCommand), bStop, iSpeed);
    };
    if (enAction != NoAction)
        return Begin(enAction, iCommand, call, iSpeed, strSession);
    return Switch(!bStop, Stays, bStop ? Entry::None : Entry::Log, CONTROLLING_FAILED, call);
}

bool CPTZControl::Control3D(KB3DPTZCONTROL* pControl, int iStop)
{
    return Run(Moves, iStop == 1 ? Entry::None : Entry::Log, CONTROLLING_FAILED,
               [&](Stream& stream) { return stream.Control(pControl, iStop == 1); });
}

bool CPTZControl::Preset(unsigned uCommand, unsigned uPreset)
{
    return Run(uCommand == PTZ_GO_TO_PRESET ? Moves : Stays, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.Preset(uCommand, uPreset); });
}

bool CPTZControl::PresetNubra(unsigned uCommand, unsigned& uPreset)
{
    return Run(uCommand == PTZ_GO_TO_PRESET ? Moves : Stays, Entry::None, PRESET_FAILED,
               [&](Stream& stream) { return stream.PresetNubra(uCommand, uPreset); });
}

bool CPTZControl::SetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount)
{
    return Run(Stays, Entry::Log, PRESET_FAILED,
               [=](Stream& stream) { return stream.SetPresetName(pNames, iCount); });
}

bool CPTZControl::GetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount)
{
    return m_pHead && m_pHead->Ask(MakeCommand(Stays, Entry::Log, nullptr, [=](Stream& stream) {
        return stream.GetPresetName(pNames, iCount, false);
    }));
}

void CPTZControl::AskForPresetNames(int iCount,
                                    std::function<void(const ARVEX_DVR_PRESET_NAME* pNames)> answer)
{
    if (!m_pHead)
        return;
    const auto pNames = std::make_shared<std::vector<ARVEX_DVR_PRESET_NAME>>(MAX_PRESETS);
    HeadCommand read = MakeCommand(Stays, Entry::Log, nullptr, [=, pWanted = m_pWanted](Stream& stream) {
        return *pWanted && stream.GetPresetName(pNames->data(), iCount, false);
    });
    DeviceOrder order;
    order.call = [call = std::move(read.call)] { return call().value_or(false); };
    order.answer = [=, pWanted = m_pWanted, log = std::move(read.answer)](bool bRead, auto error) {
        log(bRead, error);
        if (bRead && *pWanted)
            answer(pNames->data());
    };
    m_pHead->Reads().Send(std::move(order));
}

bool CPTZControl::Cruise(unsigned uCommand, std::uint8_t byPatrol, std::uint8_t byPoint, std::uint16_t wValue)
{
    const auto call = [=](Stream& stream) {
        return stream.Cruise(uCommand, byPatrol, byPoint, wValue, false);
    };
    if (uCommand == PTZ_STOP_PATROL)
        return End(Patrolling, byPatrol);
    if (uCommand == PTZ_RUN_PATROL)
        return Begin(Patrolling, byPatrol, call);
    return Run(Stays, uCommand == PTZ_SET_PATROL_POINT ? Entry::Log : Entry::None, CONTROLLING_FAILED, call);
}

bool CPTZControl::Track(unsigned uCommand, int iPattern)
{
    return OperatePattern(uCommand, iPattern, [=](Stream& stream) { return stream.Track(uCommand); });
}

bool CPTZControl::TrackEx(unsigned uCommand, int iPattern)
{
    return OperatePattern(uCommand, iPattern,
                          [=](Stream& stream) { return stream.TrackEx(uCommand, iPattern); });
}

bool CPTZControl::OperatePattern(unsigned uCommand, int iPattern, StreamCall call)
{
    switch (uCommand) {
    case PTZ_STOP_PATTERN:
        return End(PlayingPattern, iPattern);
    case PTZ_STOP_RECORDING:
        return End(RecordingPattern, iPattern);
    case PTZ_PLAY_PATTERN:
        return Begin(PlayingPattern, iPattern, std::move(call));
    case PTZ_RECORD_PATTERN:
        return Begin(RecordingPattern, iPattern, std::move(call));
    default:
        return Run(Stays, Entry::None, CONTROLLING_FAILED, std::move(call));
    }
}

bool CPTZControl::ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType)
{
    return Run(Moves, Entry::Log, QT_TRANSLATE_NOOP("QObject", "ManualTrackingFailed"),
               [=](Stream& stream) { return stream.ManualTrack(fStartX, fStartY, fEndX, fEndY, iType); });
}

bool CPTZControl::SelZoomIn(ARVEX_DVR_POINT_FRAME* pFrame)
{
    return Run(Moves, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.SelZoomIn(pFrame); });
}

bool CPTZControl::RegionalExposure(int iX1, int iY1, int iX2, int iY2)
{
    return Run(Stays, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.RegionalExposure(iX1, iY1, iX2, iY2); });
}

bool CPTZControl::RegionalFocus(int iX1, int iY1, int iX2, int iY2)
{
    return Run(Stays, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.RegionalFocus(iX1, iY1, iX2, iY2); });
}

bool CPTZControl::FocusOnePush()
{
    return Run(Stays, Entry::Log, QT_TRANSLATE_NOOP("QObject", "AuxiliaryFocusFailed"),
               [](Stream& stream) { return stream.FocusOnePush(); });
}

bool CPTZControl::ResetLens()
{
    return Run(Moves, Entry::Log, QT_TRANSLATE_NOOP("QObject", "LensInitializationFailed"),
               [](Stream& stream) { return stream.ResetLens(); });
}

bool CPTZControl::CallMenu()
{
    return Run(Stays, Entry::Log, CONTROLLING_FAILED, [](Stream& stream) {
        return stream.Control(PTZ_MENU, false, -1) || stream.Preset(PTZ_GO_TO_PRESET, MENU_PRESET);
    });
}

bool CPTZControl::OneTouchCurise(bool bOn)
{
    return bOn ? Begin(OneTouchPatrolling, 0, [](Stream& stream) { return stream.OneTouchCurise(true); })
               : End(OneTouchPatrolling, 0);
}

bool CPTZControl::OneTouchLightHouse(bool bOn, int iSeconds)
{
    return Run(bOn ? Moves : Stays, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.OneTouchLightHouse(bOn, iSeconds); });
}

bool CPTZControl::SetManualFaceSnap(bool bOn)
{
    return Switch(bOn, Stays, Entry::Log, CONTROLLING_FAILED,
                  [=](Stream& stream) { return stream.SetManualFaceSnap(bOn); });
}

bool CPTZControl::SetSynchronizeFOV(bool bOn)
{
    return Run(bOn ? Moves : Stays, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.SetSynchronizeFOV(bOn); });
}

bool CPTZControl::IsSupportRegionalExposure()
{
    return Run(Stays, Entry::None, CONTROLLING_FAILED,
               [](Stream& stream) { return stream.IsSupportRegionalExposure(); });
}

bool CPTZControl::IsSupportRegionalFocus()
{
    return Run(Stays, Entry::None, CONTROLLING_FAILED,
               [](Stream& stream) { return stream.IsSupportRegionalFocus(); });
}

bool CPTZControl::SupportSynchronizeFOV()
{
    return Run(Stays, Entry::None, CONTROLLING_FAILED,
               [](Stream& stream) { return stream.SupportSynchronizeFOV(); });
}

// --- queries and switches ---

bool CPTZControl::ControlDirect(unsigned uCommand, bool bStop, int iSpeed, const std::string& strSession)
{
    return m_pStream->Control(strSession, uCommand, bStop, iSpeed);
}

int CPTZControl::GetLinkageStatus()
{
    return m_pHead ? m_pStream->GetLinkageStatus() : -1;
}

bool CPTZControl::SetLinkageStatus(bool bOn)
{
    if (!m_pHead || (bOn && !m_bAllowed))
        return false;
    HeadCommand command = MakeCommand(bOn ? Begins : Ends, Entry::None, nullptr, nullptr);
    command.enAction = Linked;
    return m_pHead->Ask(std::move(command));
}

bool CPTZControl::GetManualDeicingStatus(unsigned& uError)
{
    return m_pHead && m_pStream->GetManualDeicingStatus(uError) == 1;
}

int CPTZControl::SetManualDeicingStatus(bool bOn)
{
    return m_pHead && (m_bAllowed || !bOn) ? m_pStream->SetManualDeicingStatus(bOn) : -1;
}

bool CPTZControl::GetManualPTDeicingStatus(unsigned& uError)
{
    return m_pHead && m_pStream->GetManualPTDeicingStatus(uError) == 1;
}

bool CPTZControl::SetManualPTDeicingStatus(unsigned& uError, bool bOn)
{
    return Switch(bOn, Stays, Entry::None, nullptr,
                  [&](Stream& stream) { return stream.SetManualPTDeicingStatus(uError, bOn); });
}

bool CPTZControl::GetManualFaceSnap()
{
    bool bOn = false;
    return m_pHead && m_pStream->GetManualFaceSnap(bOn) && bOn;
}

bool CPTZControl::GetPTZPatrol(long lPatrol, ARVEX_DVR_CRUISEPOINT_V50& record, int iReserved)
{
    if (!m_pHead || IsConsumerCloud(m_deviceData))
        return false;
    if (m_pStream->getCruise(record, int(lPatrol), iReserved != 0))
        return true;
    int iModule = 0;
    int iCode = 0;
    Viewdex::CErrorInfoMgr::Instance().GetErrorCode(iModule, iCode);
    LogError("PlayWindow", Fundra::StringUtil::FormatString(
                               "Failed to get patrol information. Error code is %d-%d", iModule, iCode));
    return false;
}

bool CPTZControl::GetAllFishEyeCruisePaths(std::vector<Livora::FishEyeCruisePathInfo>& vecPaths)
{
    return m_pFishEyeStream->GetAllCruisePaths(vecPaths, true);
}

// --- requests ---

template <class... Args>
void CPTZControl::Serve(void (CPTZControl::*pfnAsked)(Args...), void (Info::*pfnWork)(Args...))
{
    connect(this, pfnAsked, this, [=, this](Args... args) {
        DeviceOrder order;
        order.call = [=, pInfo = MakeInfo()] {
            ((*pInfo).*pfnWork)(args...);
            return true; // its answer says more
        };
        if (m_pHead)
            m_pHead->Reads().Send(std::move(order)); // a write of many calls must hold no stop up
        else
            order.call();
    });
}

template <class... Args>
void CPTZControl::Relay(Request request, const Info& info, void (Info::*pfnAnswer)(Args...),
                        void (CPTZControl::*pfnFinish)(Args...))
{
    // The answer names its camera, which may have been removed meanwhile.
    auto pCamera = m_pHead ? m_pHead->Camera() : nullptr;
    connect(&info, pfnAnswer, this, [=, this, pWanted = m_pWanted, pHeld = std::move(pCamera)](Args... args) {
        if (*pWanted && m_iWaiting > 0 && --m_iWaiting == 0)
            m_pPanel->setEnabled(true);
        if (*pWanted || request == Request::Write)
            emit(this->*pfnFinish)(args...);
    });
}

// One for each request, so that it goes on with the camera that it began with.
std::shared_ptr<CPTZInfoConfig> CPTZControl::MakeInfo()
{
    using Control = CPTZControl;
    const auto pInfo = std::make_shared<Info>();
    pInfo->SetCamera(m_pHead ? m_pHead->Camera() : nullptr);
    pInfo->SetPTZCtrlStream(m_pStream);
    pInfo->SetFishEyePTZCtrlStream(m_pFishEyeStream);
    pInfo->SetFishEyeMode(m_bFishEye);
    pInfo->SetWanted(m_pWanted);
    Relay(Request::Write, *pInfo, &Info::signalSetDevicePatrolFinish, &Control::signalSetDevicePatrolFinish);
    Relay(Request::Write, *pInfo, &Info::signalDelDevicePatrolByNoFinish,
          &Control::signalDelDevicePatrolByNoFinish);
    Relay(Request::Read, *pInfo, &Info::signalGetDevicePatrolFinish, &Control::signalGetDevicePatrolFinish);
    Relay(Request::Read, *pInfo, &Info::signalGetDevicePatrolByNoFinish,
          &Control::signalGetDevicePatrolByNoFinish);
    Relay(Request::Read, *pInfo, &Info::signalGetDevicePresetFinish, &Control::signalGetDevicePresetFinish);
    Relay(Request::Read, *pInfo, &Info::signalGetAllDevicePresetFinish,
          &Control::signalGetAllDevicePresetFinish);
    Relay(Request::Read, *pInfo, &Info::signalGetAllFishEyePresetFinish,
          &Control::signalGetAllFishEyePresetFinish);
    pInfo->moveToThread(nullptr); // used and deleted on the line's
    return pInfo;
}

void CPTZControl::BeginRequest()
{
    ++m_iWaiting;
    m_pPanel->setEnabled(false);
}

void CPTZControl::SetDevicePatrol(kestro::ICamera* pICamera, int iPatrolPresetCap,
                                  const CruisePathStruct& path)
{
    if (!m_bAllowed)
        return;
    if (auto* pConfirmBtn = m_pPanel->findChild<QPushButton*>("m_pConfirmBtn"))
        pConfirmBtn->setText(QObject::tr("Saving"));
    BeginRequest();
    emit signalSetDevicePatrol(pICamera, iPatrolPresetCap, path);
}

void CPTZControl::GetDevicePatrol(kestro::ICamera* pICamera, int iCruiseCount,
                                  const Traitbook::Patrol& capability)
{
    if (IsConsumerCloud(m_deviceData))
        return;
    BeginRequest();
    emit signalGetDevicePatrol(pICamera, iCruiseCount, capability);
}

void CPTZControl::GetDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo,
                                      const Traitbook::Patrol& capability)
{
    if (IsConsumerCloud(m_deviceData))
        return;
    BeginRequest();
    emit signalGetDevicePatrolByNo(pICamera, iCruiseNo, capability);
}

void CPTZControl::GetDevicePreset(kestro::ICamera* pICamera, const Traitbook::Preset& capability, int iType)
{
    BeginRequest();
    emit signalGetDevicePreset(pICamera, capability, iType);
}

void CPTZControl::DelDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo,
                                      const Traitbook::Patrol& capability)
{
    if (!m_bAllowed)
        return;
    BeginRequest();
    emit signalDelDevicePatrolByNo(pICamera, iCruiseNo, capability);
}

} // namespace KestroPlayWindow
