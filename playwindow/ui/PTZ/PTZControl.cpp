#include "playwindow/ui/PTZ/PTZControl.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/ElementLog.h"
#include "playwindow/common/Notices.h"
#include "playwindow/ui/PTZ/PTZCfgManager.h"
#include "playwindow/ui/PTZ/PTZCommands.h"

#include <Fundra/Fundra.h>
#include <hubcore/hubcore.h>

#include <QtWidgets/QPushButton>

namespace KestroPlayWindow {

namespace {

const char* const PRESET_FAILED = QT_TRANSLATE_NOOP("QObject", "SettingThePresetFailed");

// The client may drop a camera while the worker still asks about it.
std::shared_ptr<kestro::ICamera> Hold(kestro::ICamera* pCamera)
{
    if (!pCamera)
        return {};
    const auto pElement = hubcore::CGroupManagerDeletage().GetElementByGuid(pCamera->GetGuid());
    if (dynamic_cast<kestro::ICamera*>(pElement.get()) == pCamera)
        return {pElement, pCamera};
    return {std::shared_ptr<void>(), pCamera}; // unknown to the client: its owner keeps it
}

} // namespace

CPTZControl::CPTZControl(QWidget* pMessageParent, bool bFishEye, QWidget* pPanel)
    : m_pMessageParent(pMessageParent), m_pPanel(pPanel),
      m_pStream(std::make_shared<Livora::CPTZCtrlStream>()),
      m_pFishEyeStream(std::make_shared<Livora::CFishEyePTZCtrlStream>()), m_bFishEye(bFishEye)
{
    RegisterPTZRecords();
    m_infoConfig.SetPTZCtrlStream(m_pStream);
    m_infoConfig.SetFishEyePTZCtrlStream(m_pFishEyeStream);
    m_infoConfig.SetFishEyeMode(bFishEye);
    m_infoConfig.moveToThread(&m_thread);

    using Control = CPTZControl;
    using Info = CPTZInfoConfig;
    const Info* pInfo = &m_infoConfig;
    connect(this, &Control::signalSetDevicePatrol, pInfo, &Info::onSetDevicePatrol);
    connect(this, &Control::signalGetDevicePatrol, pInfo, &Info::onGetDevicePatrol);
    connect(this, &Control::signalGetDevicePatrolByNo, pInfo, &Info::onGetDevicePatrolByNo);
    connect(this, &Control::signalGetDevicePreset, pInfo, &Info::onGetDevicePreset);
    connect(this, &Control::signalDelDevicePatrolByNo, pInfo, &Info::onDelDevicePatrolByNo);
    connect(pInfo, &Info::signalSetDevicePatrolFinish, this, &Control::signalSetDevicePatrolFinish);
    connect(pInfo, &Info::signalGetDevicePatrolFinish, this, &Control::signalGetDevicePatrolFinish);
    connect(pInfo, &Info::signalGetDevicePatrolByNoFinish, this, &Control::signalGetDevicePatrolByNoFinish);
    connect(pInfo, &Info::signalGetDevicePresetFinish, this, &Control::signalGetDevicePresetFinish);
    connect(pInfo, &Info::signalDelDevicePatrolByNoFinish, this, &Control::signalDelDevicePatrolByNoFinish);
    connect(pInfo, &Info::signalGetAllDevicePresetFinish, this, &Control::signalGetAllDevicePresetFinish);
    connect(pInfo, &Info::signalGetAllFishEyePresetFinish, this, &Control::signalGetAllFishEyePresetFinish);
}

CPTZControl::~CPTZControl()
{
    CPTZCfgManager::Instance().ClearPTZCtrlStream(m_pStream);
    m_thread.quit();
    m_thread.wait();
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
    if (pCamera == m_pCamera.get())
        return true;
    m_infoConfig.SetCamera(nullptr); // no request may meet one camera with the other's stream
    m_pCamera = Hold(pCamera);
    CPTZCfgManager::Instance().ClearPTZCtrlStream(m_pStream);
    m_pStream = std::make_shared<Livora::CPTZCtrlStream>();
    m_pStream->SetStream(pCamera);
    m_pFishEyeStream = std::make_shared<Livora::CFishEyePTZCtrlStream>();
    m_pFishEyeStream->SetStream(pCamera);
    CPTZCfgManager::Instance().SetPTZCtrlStream(m_pStream);
    if (pCamera)
        m_deviceData = WithoutSecrets(pCamera->GetDeviceData());
    m_iLastDirection = 0;
    m_iLastSpeed = -1;
    m_infoConfig.SetPTZCtrlStream(m_pStream);
    m_infoConfig.SetFishEyePTZCtrlStream(m_pFishEyeStream);
    m_infoConfig.SetCamera(m_pCamera);
    return true;
}

void CPTZControl::SetFishEyeMode(bool bFishEye)
{
    m_bFishEye = bFishEye;
    m_infoConfig.SetFishEyeMode(bFishEye);
}

// --- commands ---

template <class Call>
bool CPTZControl::Run(Entry entry, const char* szFailure, Call call)
{
    return m_bAllowed && Send(entry, szFailure, call);
}

template <class Call>
bool CPTZControl::Send(Entry entry, const char* szFailure, Call call)
{
    if (!m_pCamera)
        return false;
    if (!call(*m_pStream)) {
        if (szFailure)
            ShowFailure(*m_pCamera, QObject::tr(szFailure), m_pMessageParent);
        return false;
    }
    if (entry == Entry::Log)
        CElementLog(*m_pCamera).Write(CElementLog::PTZOperated);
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
    if (!m_bAllowed && !(bStop && IsMotion(iCommand)))
        return false;
    if (IsRepeatedDirection(iCommand, bStop, iSpeed))
        return true;
    const bool bDone = Send(bStop ? Entry::None : Entry::Log, CONTROLLING_FAILED, [&](auto& stream) {
        return strSession.empty() ? stream.Control(unsigned(iCommand), bStop, iSpeed)
                                  : stream.Control(strSession, unsigned(iCommand), bStop, iSpeed);
    });
    if (!bDone)
        m_iLastDirection = 0; // a refused one must go out again
    return bDone;
}

bool CPTZControl::Control3D(KB3DPTZCONTROL* pControl, int iStop)
{
    return Run(iStop == 1 ? Entry::None : Entry::Log, CONTROLLING_FAILED,
               [&](auto& stream) { return stream.Control(pControl, iStop == 1); });
}

bool CPTZControl::Preset(unsigned uCommand, unsigned uPreset)
{
    return Run(Entry::Log, CONTROLLING_FAILED,
               [&](auto& stream) { return stream.Preset(uCommand, uPreset); });
}

bool CPTZControl::PresetNubra(unsigned uCommand, unsigned& uPreset)
{
    return Run(Entry::None, PRESET_FAILED,
               [&](auto& stream) { return stream.PresetNubra(uCommand, uPreset); });
}

bool CPTZControl::SetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount)
{
    return Run(Entry::Log, PRESET_FAILED, [&](auto& stream) { return stream.SetPresetName(pNames, iCount); });
}

bool CPTZControl::GetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount)
{
    return Send(Entry::Log, nullptr,
                [&](auto& stream) { return stream.GetPresetName(pNames, iCount, false); });
}

bool CPTZControl::Cruise(unsigned uCommand, std::uint8_t byPatrol, std::uint8_t byPoint, std::uint16_t wValue)
{
    const bool bLog = uCommand == PTZ_RUN_PATROL || uCommand == PTZ_SET_PATROL_POINT;
    return Run(bLog ? Entry::Log : Entry::None, CONTROLLING_FAILED,
               [&](auto& stream) { return stream.Cruise(uCommand, byPatrol, byPoint, wValue, false); });
}

bool CPTZControl::Track(unsigned uCommand)
{
    const bool bLog = uCommand == PTZ_RECORD_PATTERN || uCommand == PTZ_PLAY_PATTERN;
    return Run(bLog ? Entry::Log : Entry::None, CONTROLLING_FAILED,
               [&](auto& stream) { return stream.Track(uCommand); });
}

bool CPTZControl::TrackEx(unsigned uCommand, int iPattern)
{
    const bool bLog = uCommand == PTZ_RECORD_PATTERN || uCommand == PTZ_PLAY_PATTERN;
    return Run(bLog ? Entry::Log : Entry::None, CONTROLLING_FAILED,
               [&](auto& stream) { return stream.TrackEx(uCommand, iPattern); });
}

bool CPTZControl::ManualTrack(float fStartX, float fStartY, float fEndX, float fEndY, int iType)
{
    return Run(Entry::Log, QT_TRANSLATE_NOOP("QObject", "ManualTrackingFailed"),
               [&](auto& stream) { return stream.ManualTrack(fStartX, fStartY, fEndX, fEndY, iType); });
}

bool CPTZControl::SelZoomIn(ARVEX_DVR_POINT_FRAME* pFrame)
{
    return Run(Entry::Log, CONTROLLING_FAILED, [&](auto& stream) { return stream.SelZoomIn(pFrame); });
}

bool CPTZControl::RegionalExposure(int iX1, int iY1, int iX2, int iY2)
{
    return Run(Entry::Log, CONTROLLING_FAILED,
               [&](auto& stream) { return stream.RegionalExposure(iX1, iY1, iX2, iY2); });
}

bool CPTZControl::RegionalFocus(int iX1, int iY1, int iX2, int iY2)
{
    return Run(Entry::Log, CONTROLLING_FAILED,
               [&](auto& stream) { return stream.RegionalFocus(iX1, iY1, iX2, iY2); });
}

bool CPTZControl::FocusOnePush()
{
    return Run(Entry::Log, QT_TRANSLATE_NOOP("QObject", "AuxiliaryFocusFailed"),
               [](auto& stream) { return stream.FocusOnePush(); });
}

bool CPTZControl::ResetLens()
{
    return Run(Entry::Log, QT_TRANSLATE_NOOP("QObject", "LensInitializationFailed"),
               [](auto& stream) { return stream.ResetLens(); });
}

bool CPTZControl::CallMenu()
{
    return Run(Entry::Log, CONTROLLING_FAILED, [](auto& stream) {
        return stream.Control(PTZ_MENU, false, -1) || stream.Preset(PTZ_GO_TO_PRESET, MENU_PRESET);
    });
}

bool CPTZControl::OneTouchCurise(bool bOn)
{
    return Run(Entry::Log, CONTROLLING_FAILED, [=](auto& stream) { return stream.OneTouchCurise(bOn); });
}

bool CPTZControl::OneTouchLightHouse(bool bOn, int iSeconds)
{
    return Run(Entry::Log, CONTROLLING_FAILED,
               [=](auto& stream) { return stream.OneTouchLightHouse(bOn, iSeconds); });
}

bool CPTZControl::SetManualFaceSnap(bool bOn)
{
    return Run(Entry::Log, CONTROLLING_FAILED, [=](auto& stream) { return stream.SetManualFaceSnap(bOn); });
}

bool CPTZControl::SetSynchronizeFOV(bool bOn)
{
    return Run(Entry::Log, CONTROLLING_FAILED, [=](auto& stream) { return stream.SetSynchronizeFOV(bOn); });
}

bool CPTZControl::IsSupportRegionalExposure()
{
    return Run(Entry::None, CONTROLLING_FAILED,
               [](auto& stream) { return stream.IsSupportRegionalExposure(); });
}

bool CPTZControl::IsSupportRegionalFocus()
{
    return Run(Entry::None, CONTROLLING_FAILED, [](auto& stream) { return stream.IsSupportRegionalFocus(); });
}

bool CPTZControl::SupportSynchronizeFOV()
{
    return Run(Entry::None, CONTROLLING_FAILED, [](auto& stream) { return stream.SupportSynchronizeFOV(); });
}

// --- queries and switches ---

bool CPTZControl::ControlDirect(unsigned uCommand, bool bStop, int iSpeed, const std::string& strSession)
{
    return m_pStream->Control(strSession, uCommand, bStop, iSpeed);
}

int CPTZControl::GetLinkageStatus()
{
    return m_pCamera ? m_pStream->GetLinkageStatus() : -1;
}

bool CPTZControl::SetLinkageStatus(bool bOn)
{
    return Run(Entry::None, nullptr, [=](auto& stream) { return stream.SetLinkageStatus(bOn); });
}

bool CPTZControl::GetManualDeicingStatus(unsigned& uError)
{
    return m_pCamera && m_pStream->GetManualDeicingStatus(uError) == 1;
}

int CPTZControl::SetManualDeicingStatus(bool bOn)
{
    return m_pCamera && m_bAllowed ? m_pStream->SetManualDeicingStatus(bOn) : -1;
}

bool CPTZControl::GetManualPTDeicingStatus(unsigned& uError)
{
    return m_pCamera && m_pStream->GetManualPTDeicingStatus(uError) == 1;
}

bool CPTZControl::SetManualPTDeicingStatus(unsigned& uError, bool bOn)
{
    return Run(Entry::None, nullptr,
               [&](auto& stream) { return stream.SetManualPTDeicingStatus(uError, bOn); });
}

bool CPTZControl::GetManualFaceSnap()
{
    bool bOn = false;
    return m_pCamera && m_pStream->GetManualFaceSnap(bOn) && bOn;
}

bool CPTZControl::GetPTZPatrol(long lPatrol, ARVEX_DVR_CRUISEPOINT_V50& record, int iReserved)
{
    if (!m_pCamera || IsConsumerCloud(m_deviceData))
        return false;
    if (m_pStream->getCruise(record, int(lPatrol), iReserved != 0))
        return true;
    int iModule = 0;
    int iCode = 0;
    Viewdex::CErrorInfoMgr::Instance().GetErrorCode(iModule, iCode);
    Fundra::details::CLog::Instance().Error(
        "PlayWindow",
        Fundra::StringUtil::FormatString("Failed to get patrol information. Error code is %d-%d", iModule,
                                         iCode),
        LOG4CXX_LOCATION);
    return false;
}

bool CPTZControl::GetAllFishEyeCruisePaths(std::vector<Livora::FishEyeCruisePathInfo>& vecPaths)
{
    return m_pFishEyeStream->GetAllCruisePaths(vecPaths, true);
}

// --- requests ---

void CPTZControl::BeginRequest()
{
    if (!m_thread.isRunning())
        m_thread.start();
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
