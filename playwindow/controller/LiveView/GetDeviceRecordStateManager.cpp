#include "playwindow/controller/LiveView/GetDeviceRecordStateManager.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/DeviceFacts.h"

#include <ArvexSDK/WorkState.h>
#include <hubcore/DeviceManager.h>

#include <QtConcurrent/QtConcurrentRun>
#include <QtCore/QCoreApplication>

#include <tuple>

namespace KestroPlayWindow {

namespace {

constexpr int POLL_MS = 5000;

bool IsChannel(int iChannel, const std::string& strDeviceGUID)
{
    return iChannel >= 1 && !strDeviceGUID.empty();
}

// A device that cannot be asked leaves its channels as they are.
void AskDevice(const std::string& strDeviceGUID, std::map<int, bool>& mapChannels)
{
    const int iLogin = hubcore::CDeviceUserIDManager::getDeviceUserID(strDeviceGUID);
    if (iLogin == NoLogin)
        return;
    const ARVEX_DVR_WORK_STATE_COND condition;
    std::uint32_t uStatus = 0;
    const auto pState = std::make_unique<ARVEX_DVR_WORK_STATE>();
    if (!ARVEX_DVR_GetDeviceConfig(iLogin, ARVEX_DVR_GET_WORK_STATE, 0, &condition, sizeof condition,
                                   &uStatus, pState.get(), sizeof *pState))
        return;
    for (auto& [iChannel, bRecording] : mapChannels)
        bRecording = iChannel <= ARVEX_DVR_MAX_CHANNELS && pState->aChannels[iChannel - 1].byRecording == 1;
}

} // namespace

CGetDeviceRecordStateManager::CGetDeviceRecordStateManager()
{
    using Manager = CGetDeviceRecordStateManager;
    qRegisterMetaType<RecordStates>("std::map<string, std::map<int, bool>>");
    qRegisterMetaType<RecordStates>("RecordStates"); // as the signal names it
    connect(this, &Manager::signalUpdateDeviceRecordState, this, &Manager::onUpdateDeviceRecordState);
    connect(&m_timer, &QTimer::timeout, this, &Manager::onTimeUpdate);
    // It outlives the application, and with it the pool and the devices.
    connect(qApp, &QCoreApplication::aboutToQuit, this, &Manager::EndPass);
    m_timer.setSingleShot(true);
    m_timer.start(POLL_MS);
}

CGetDeviceRecordStateManager::~CGetDeviceRecordStateManager()
{
    m_timer.stop();
    EndPass();
}

void CGetDeviceRecordStateManager::AddDeviceChannel(int iChannel, const std::string& strDeviceGUID)
{
    if (!IsChannel(iChannel, strDeviceGUID))
        return;
    const std::lock_guard lock(m_mutex);
    WatchEntry& entry = m_mapWatched[strDeviceGUID][iChannel];
    entry.iChannel = iChannel;
    ++entry.iReferences;
}

void CGetDeviceRecordStateManager::RemoveDeviceChannel(int iChannel, const std::string& strDeviceGUID)
{
    const std::lock_guard lock(m_mutex);
    const auto itDevice = m_mapWatched.find(strDeviceGUID);
    if (itDevice == m_mapWatched.end())
        return;
    std::map<int, WatchEntry>& mapChannels = itDevice->second;
    if (const auto it = mapChannels.find(iChannel); it != mapChannels.end() && --it->second.iReferences < 1)
        mapChannels.erase(it);
    if (mapChannels.empty())
        m_mapWatched.erase(itDevice);
}

bool CGetDeviceRecordStateManager::GetChannelRecordState(int iChannel, const std::string& strDeviceGUID) const
{
    if (!IsChannel(iChannel, strDeviceGUID))
        return false;
    const std::lock_guard lock(m_mutex);
    const auto itDevice = m_mapWatched.find(strDeviceGUID);
    return itDevice != m_mapWatched.end() && itDevice->second.contains(iChannel) &&
           itDevice->second.at(iChannel).bRecording;
}

CGetDeviceRecordStateManager::RecordStates CGetDeviceRecordStateManager::WatchedChannels() const
{
    const std::lock_guard lock(m_mutex);
    RecordStates mapStates;
    for (const auto& [strDeviceGUID, mapChannels] : m_mapWatched)
        for (const auto& [iChannel, entry] : mapChannels)
            mapStates[strDeviceGUID][iChannel] = false;
    return mapStates;
}

void CGetDeviceRecordStateManager::onTimeUpdate()
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    if (pConfig && !WatchedChannels().empty()) {
        const bool bShow = pConfig->IsRecordStateShown();
        if (m_bCameraShow.exchange(bShow) != bShow)
            emit signalCameraShowChange(bShow);
        if (bShow) {
            EndPass();
            m_pass = QtConcurrent::run([this] { AskDevices(); });
            return; // its result starts the timer
        }
        Store(WatchedChannels());
    }
    if (!m_timer.isActive())
        m_timer.start(POLL_MS);
}

void CGetDeviceRecordStateManager::AskDevices()
{
    RecordStates mapStates = WatchedChannels();
    for (auto& [strDeviceGUID, mapChannels] : mapStates) {
        if (m_iStopRequest)
            return;
        AskDevice(strDeviceGUID, mapChannels);
    }
    emit signalUpdateDeviceRecordState(mapStates);
}

void CGetDeviceRecordStateManager::EndPass()
{
    m_iStopRequest = 1;
    m_pass.waitForFinished();
    m_iStopRequest = 0;
}

void CGetDeviceRecordStateManager::onUpdateDeviceRecordState(const RecordStates& mapChannelRecordState)
{
    Store(mapChannelRecordState);
    m_timer.start(POLL_MS);
}

// Receivers may call back, so they are told when the lock is free.
void CGetDeviceRecordStateManager::Store(const RecordStates& mapStates)
{
    std::vector<std::tuple<bool, int, std::string>> vecChanges;
    std::unique_lock lock(m_mutex);
    for (auto& [strDeviceGUID, mapChannels] : m_mapWatched) {
        const auto itDevice = mapStates.find(strDeviceGUID);
        for (auto& [iChannel, entry] : mapChannels) {
            if (itDevice == mapStates.end() || !itDevice->second.contains(iChannel))
                continue;
            const bool bRecording = itDevice->second.at(iChannel);
            if (std::exchange(entry.bRecording, bRecording) != bRecording)
                vecChanges.emplace_back(bRecording, entry.iChannel, strDeviceGUID);
        }
    }
    lock.unlock();
    for (const auto& [bRecording, iChannel, strDeviceGUID] : vecChanges)
        emit signalDeviceRecordStateChange(bRecording, iChannel, strDeviceGUID);
}

} // namespace KestroPlayWindow
