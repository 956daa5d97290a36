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

const char* const PRESET_FAILED = QT_TRANSLATE_NOOP("QObject", "SettingThePresetFailed");

// What it moves until it is stopped.
unsigned PartsOf(int iCommand)
{
    switch (iCommand) {
    case PTZ_ZOOM_IN:
    case PTZ_ZOOM_OUT:
        return DeviceOrder::Zoom;
    case PTZ_FOCUS_NEAR:
    case PTZ_FOCUS_FAR:
        return DeviceOrder::Focus;
    case PTZ_IRIS_OPEN:
    case PTZ_IRIS_CLOSE:
        return DeviceOrder::Iris;
    default:
        return IsDirection(iCommand) || iCommand == PTZ_AUTO_SCAN ? DeviceOrder::Head : DeviceOrder::Nothing;
    }
}

} // namespace

CPTZControl::CPTZControl(QWidget* pMessageParent, bool bFishEye, QWidget* pPanel)
    : m_pMessageParent(pMessageParent), m_pPanel(pPanel), m_pStream(std::make_shared<Stream>()),
      m_pFishEyeStream(std::make_shared<Livora::CFishEyePTZCtrlStream>()),
      m_pWanted(std::make_shared<std::atomic_bool>(true)), m_bFishEye(bFishEye)
{
    RegisterPTZRecords();
    using Control = CPTZControl;
    Serve(Request::Write, &Control::signalSetDevicePatrol, &Info::onSetDevicePatrol);
    Serve(Request::Write, &Control::signalDelDevicePatrolByNo, &Info::onDelDevicePatrolByNo);
    Serve(Request::Read, &Control::signalGetDevicePatrol, &Info::onGetDevicePatrol);
    Serve(Request::Read, &Control::signalGetDevicePatrolByNo, &Info::onGetDevicePatrolByNo);
    Serve(Request::Read, &Control::signalGetDevicePreset, &Info::onGetDevicePreset);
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
    m_mapStartRefused.clear();
    return true;
}

void CPTZControl::SetFishEyeMode(bool bFishEye)
{
    m_bFishEye = bFishEye;
}

// --- commands ---

DeviceOrder CPTZControl::MakeOrder(unsigned uParts, Entry entry, const char* szFailure, StreamCall call) const
{
    const auto answer = [=, pCamera = m_pHead->Camera(),
                         pParent = m_pMessageParent](bool bAccepted, Fundra::Error::ErrorCode error) {
        if (!bAccepted && szFailure)
            ShowFailure(*pCamera, error, QObject::tr(szFailure), pParent);
        if (bAccepted && entry == Entry::Log)
            CElementLog(*pCamera).Write(CElementLog::PTZOperated);
    };
    return {[pStream = m_pStream, call = std::move(call)]() mutable { return call(*pStream); }, answer,
            uParts};
}

bool CPTZControl::Run(unsigned uParts, Entry entry, const char* szFailure, StreamCall call)
{
    return m_bAllowed && m_pHead && m_pHead->Ask(MakeOrder(uParts, entry, szFailure, std::move(call)));
}

bool CPTZControl::Start(unsigned uParts, StreamCall call)
{
    if (!m_bAllowed || !m_pHead)
        return false;
    const auto pRefused = m_mapStartRefused[uParts] = std::make_shared<std::atomic_bool>(false);
    DeviceOrder order =
        MakeOrder(uParts, Entry::Log, CONTROLLING_FAILED, [=, pMoving = m_pHead->pMoving](Stream& stream) {
            *pRefused = !call(stream);
            if (!*pRefused)
                *pMoving |= uParts;
            return !*pRefused;
        });
    order.enKind = DeviceOrder::Begins;
    m_pHead->Send(std::move(order));
    return true;
}

bool CPTZControl::Stop(unsigned uParts, StreamCall call)
{
    if (!m_pHead)
        return false;
    const auto pCamera = m_pHead->Camera();
    const auto pMoving = m_pHead->pMoving;
    const auto pStartRefused = m_mapStartRefused[uParts];
    const auto mayStand = [=] { return pStartRefused && *pStartRefused && !(*pMoving & uParts); };
    DeviceOrder order = MakeOrder(uParts, Entry::None, nullptr, [=, iTries = 0](Stream& stream) mutable {
        // A camera that has refused to start may have lost only the answer, or refuses whatever it is told.
        constexpr int iPatience = 5;
        if (!call(stream))
            return mayStand() && pCamera->GetLoginHandle(0) != NoLogin && ++iTries == iPatience;
        *pMoving &= ~uParts;
        return true;
    });
    order.answer = [=, pParent = m_pMessageParent](bool bAccepted, Fundra::Error::ErrorCode error) {
        if (!bAccepted && !mayStand())
            ShowFailure(*pCamera, error, QObject::tr(CONTROLLING_FAILED), pParent);
    };
    order.enKind = DeviceOrder::Ends;
    m_pHead->Send(std::move(order));
    return true;
}

bool CPTZControl::IsRepeatedDirection(int iCommand, bool bStop, int iSpeed)
{
    const bool bStart = IsDirection(iCommand) && !bStop;
    const auto pRefused = m_mapStartRefused[DeviceOrder::Head];
    const bool bRepeated = bStart && iCommand == m_iLastDirection && iSpeed == m_iLastSpeed &&
                           !(pRefused && *pRefused); // a refused one must go out again
    m_iLastDirection = bStart ? iCommand : 0;
    m_iLastSpeed = bStart ? iSpeed : -1;
    return bRepeated;
}

bool CPTZControl::Control(int iCommand, int iStop, int iSpeed, const std::string& strSession)
{
    const bool bStop = iStop == 1;
    const auto call = [=](Stream& stream) {
        return strSession.empty() ? stream.Control(unsigned(iCommand), bStop, iSpeed)
                                  : stream.Control(strSession, unsigned(iCommand), bStop, iSpeed);
    };
    if (!m_bAllowed && !bStop)
        return false;
    if (IsRepeatedDirection(iCommand, bStop, iSpeed))
        return true;
    const unsigned uParts = PartsOf(iCommand);
    if (bStop && uParts != DeviceOrder::Nothing)
        return Stop(uParts, call);
    return IsMotion(iCommand) ? Start(uParts, call)
                              : Run(uParts, bStop ? Entry::None : Entry::Log, CONTROLLING_FAILED, call);
}

bool CPTZControl::Control3D(KB3DPTZCONTROL* pControl, int iStop)
{
    return Run(DeviceOrder::View, iStop == 1 ? Entry::None : Entry::Log, CONTROLLING_FAILED,
               [&](Stream& stream) { return stream.Control(pControl, iStop == 1); });
}

bool CPTZControl::Preset(unsigned uCommand, unsigned uPreset)
{
    return Run(uCommand == PTZ_GO_TO_PRESET ? DeviceOrder::View : DeviceOrder::Nothing, Entry::Log,
               CONTROLLING_FAILED, [=](Stream& stream) { return stream.Preset(uCommand, uPreset); });
}

bool CPTZControl::PresetNubra(unsigned uCommand, unsigned& uPreset)
{
    return Run(uCommand == PTZ_GO_TO_PRESET ? DeviceOrder::View : DeviceOrder::Nothing, Entry::None,
               PRESET_FAILED, [&](Stream& stream) { return stream.PresetNubra(uCommand, uPreset); });
}

bool CPTZControl::SetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount)
{
    return Run(DeviceOrder::Nothing, Entry::Log, PRESET_FAILED,
               [=](Stream& stream) { return stream.SetPresetName(pNames, iCount); });
}

bool CPTZControl::GetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount)
{
    return m_pHead && m_pHead->Ask(MakeOrder(DeviceOrder::Nothing, Entry::Log, nullptr, [=](Stream& stream) {
        return stream.GetPresetName(pNames, iCount, false);
    }));
}

void CPTZControl::AskForPresetNames(int iCount,
                                    std::function<void(const ARVEX_DVR_PRESET_NAME* pNames)> answer)
{
    if (!m_pHead)
        return;
    const auto pNames = std::make_shared<std::vector<ARVEX_DVR_PRESET_NAME>>(MAX_PRESETS);
    DeviceOrder order =
        MakeOrder(DeviceOrder::Nothing, Entry::Log, nullptr, [=, pWanted = m_pWanted](Stream& stream) {
            return *pWanted && stream.GetPresetName(pNames->data(), iCount, false);
        });
    order.answer = [=, pWanted = m_pWanted, log = std::move(order.answer)](bool bRead, auto error) {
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
        return Stop(DeviceOrder::View, call);
    const bool bRun = uCommand == PTZ_RUN_PATROL;
    return Run(bRun ? DeviceOrder::View : DeviceOrder::Nothing,
               bRun || uCommand == PTZ_SET_PATROL_POINT ? Entry::Log : Entry::None, CONTROLLING_FAILED, call);
}

bool CPTZControl::Track(unsigned uCommand)
{
    return OperatePattern(uCommand, [=](Stream& stream) { return stream.Track(uCommand); });
}

bool CPTZControl::TrackEx(unsigned uCommand, int iPattern)
{
    return OperatePattern(uCommand, [=](Stream& stream) { return stream.TrackEx(uCommand, iPattern); });
}

bool CPTZControl::OperatePattern(unsigned uCommand, StreamCall call)
{
    switch (uCommand) {
    case PTZ_STOP_PATTERN:
        return Stop(DeviceOrder::View, std::move(call));
    case PTZ_STOP_RECORDING:
        return Stop(DeviceOrder::Recording, std::move(call));
    case PTZ_PLAY_PATTERN:
        return Run(DeviceOrder::View, Entry::Log, CONTROLLING_FAILED, std::move(call));
    case PTZ_RECORD_PATTERN:
        return Run(DeviceOrder::Recording, Entry::Log, CONTROLLING_FAILED, std::move(call));
    default:
        return Run(DeviceOrder::Nothing, Entry::None, CONTROLLING_FAILED, std::move(call));
    }
}

bool CPTZControl::ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType)
{
    return Run(DeviceOrder::View, Entry::Log, QT_TRANSLATE_NOOP("QObject", "ManualTrackingFailed"),
               [=](Stream& stream) { return stream.ManualTrack(fStartX, fStartY, fEndX, fEndY, iType); });
}

bool CPTZControl::SelZoomIn(ARVEX_DVR_POINT_FRAME* pFrame)
{
    return Run(DeviceOrder::View, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.SelZoomIn(pFrame); });
}

bool CPTZControl::RegionalExposure(int iX1, int iY1, int iX2, int iY2)
{
    return Run(DeviceOrder::Nothing, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.RegionalExposure(iX1, iY1, iX2, iY2); });
}

bool CPTZControl::RegionalFocus(int iX1, int iY1, int iX2, int iY2)
{
    return Run(DeviceOrder::Nothing, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.RegionalFocus(iX1, iY1, iX2, iY2); });
}

bool CPTZControl::FocusOnePush()
{
    return Run(DeviceOrder::Nothing, Entry::Log, QT_TRANSLATE_NOOP("QObject", "AuxiliaryFocusFailed"),
               [](Stream& stream) { return stream.FocusOnePush(); });
}

bool CPTZControl::ResetLens()
{
    return Run(DeviceOrder::View, Entry::Log, QT_TRANSLATE_NOOP("QObject", "LensInitializationFailed"),
               [](Stream& stream) { return stream.ResetLens(); });
}

bool CPTZControl::CallMenu()
{
    return Run(DeviceOrder::Nothing, Entry::Log, CONTROLLING_FAILED, [](Stream& stream) {
        return stream.Control(PTZ_MENU, false, -1) || stream.Preset(PTZ_GO_TO_PRESET, MENU_PRESET);
    });
}

bool CPTZControl::OneTouchCurise(bool bOn)
{
    const auto call = [=](Stream& stream) { return stream.OneTouchCurise(bOn); };
    return bOn ? Run(DeviceOrder::View | DeviceOrder::OneTouchPatrol, Entry::Log, CONTROLLING_FAILED, call)
               : Stop(DeviceOrder::View, call);
}

bool CPTZControl::OneTouchLightHouse(bool bOn, int iSeconds)
{
    return Run(DeviceOrder::View, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.OneTouchLightHouse(bOn, iSeconds); });
}

bool CPTZControl::SetManualFaceSnap(bool bOn)
{
    return Run(DeviceOrder::Nothing, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.SetManualFaceSnap(bOn); });
}

bool CPTZControl::SetSynchronizeFOV(bool bOn)
{
    return Run(DeviceOrder::View, Entry::Log, CONTROLLING_FAILED,
               [=](Stream& stream) { return stream.SetSynchronizeFOV(bOn); });
}

bool CPTZControl::IsSupportRegionalExposure()
{
    return Run(DeviceOrder::Nothing, Entry::None, CONTROLLING_FAILED,
               [](Stream& stream) { return stream.IsSupportRegionalExposure(); });
}

bool CPTZControl::IsSupportRegionalFocus()
{
    return Run(DeviceOrder::Nothing, Entry::None, CONTROLLING_FAILED,
               [](Stream& stream) { return stream.IsSupportRegionalFocus(); });
}

bool CPTZControl::SupportSynchronizeFOV()
{
    return Run(DeviceOrder::Nothing, Entry::None, CONTROLLING_FAILED,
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
    return Run(DeviceOrder::Nothing, Entry::None, nullptr,
               [=](Stream& stream) { return stream.SetLinkageStatus(bOn); });
}

bool CPTZControl::GetManualDeicingStatus(unsigned& uError)
{
    return m_pHead && m_pStream->GetManualDeicingStatus(uError) == 1;
}

int CPTZControl::SetManualDeicingStatus(bool bOn)
{
    return m_pHead && m_bAllowed ? m_pStream->SetManualDeicingStatus(bOn) : -1;
}

bool CPTZControl::GetManualPTDeicingStatus(unsigned& uError)
{
    return m_pHead && m_pStream->GetManualPTDeicingStatus(uError) == 1;
}

bool CPTZControl::SetManualPTDeicingStatus(unsigned& uError, bool bOn)
{
    return Run(DeviceOrder::Nothing, Entry::None, nullptr,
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
void CPTZControl::Serve(Request request, void (CPTZControl::*pfnAsked)(Args...),
                        void (Info::*pfnWork)(Args...))
{
    connect(this, pfnAsked, this, [=, this](Args... args) {
        DeviceOrder order;
        order.call = [=, pInfo = MakeInfo()] {
            ((*pInfo).*pfnWork)(args...);
            return true; // its answer says more
        };
        if (!m_pHead)
            order.call();
        else if (request == Request::Read)
            m_pHead->Reads().Send(std::move(order));
        else
            m_pHead->Send(std::move(order));
    });
}

template <class... Args>
void CPTZControl::Relay(Request request, const Info& info, void (Info::*pfnAnswer)(Args...),
                        void (CPTZControl::*pfnFinish)(Args...))
{
    connect(&info, pfnAnswer, this, [=, this, pWanted = m_pWanted](Args... args) {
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
