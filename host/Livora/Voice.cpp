#include "Livora/Voice.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/Voices.h"

#include <array>
#include <condition_variable>
#include <utility>

namespace Livora {

namespace {

constexpr long StreamHandle = 1;
constexpr int VoiceChannel = 1;

void SendSilence(const std::stop_token& stop, CEStreamCtrl::VoiceDataFun pFun, void* pUser)
{
    constexpr std::chrono::milliseconds interval(200);
    constexpr std::array<unsigned char, 1600> silence{};
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any pause;
    do
        pFun(silence.data(), silence.size(), pUser);
    while (!pause.wait_for(lock, stop, interval, [&] { return stop.stop_requested(); }));
}

} // namespace

CEStreamCtrl::~CEStreamCtrl()
{
    Close();
}

bool CEStreamCtrl::InitVoiceTalkServe()
{
    return host::Site::Instance().Call("InitVoiceTalkServe", {});
}

long CEStreamCtrl::StartGetVoiceTalkStream(const std::string& strDevice)
{
    Close();
    if (!host::CallDevice("StartGetVoiceTalkStream", strDevice))
        return -1;
    m_strDeviceGuid = strDevice;
    return StreamHandle;
}

bool CEStreamCtrl::StartVoiceTalk(long lHandle)
{
    if (!Call("CorvoStartVoiceTalk", lHandle))
        return false;
    host::Voices::EndTalk(std::exchange(m_iTalk, host::Voices::BeginTalk(m_strDeviceGuid, VoiceChannel)));
    return true;
}

bool CEStreamCtrl::SetVoiceTalkCallBack(long lHandle, VoiceDataFun pFun, void* pUser)
{
    if (!Call("SetVoiceTalkCallBack", lHandle))
        return false;
    m_thread = {};
    if (pFun)
        m_thread = std::jthread(SendSilence, pFun, pUser);
    return true;
}

long CEStreamCtrl::GetVoiceTalkCallBackHandle(long lHandle)
{
    return Call("GetVoiceTalkCallBackHandle", lHandle) ? m_iTalk : -1;
}

bool CEStreamCtrl::StopVoiceTalk(long lHandle)
{
    if (!IsOpen(lHandle) || !host::Site::Instance().Tell("CorvoStopVoiceTalk", m_strDeviceGuid))
        return false;
    Close();
    return true;
}

bool CEStreamCtrl::IsOpen(long lHandle) const
{
    return (lHandle == StreamHandle && !m_strDeviceGuid.empty()) || host::Fail(host::NothingPlays);
}

bool CEStreamCtrl::Call(const char* szOperation, long lHandle) const
{
    return IsOpen(lHandle) && host::CallDevice(szOperation, m_strDeviceGuid);
}

void CEStreamCtrl::Close()
{
    m_thread = {};
    host::Voices::EndTalk(std::exchange(m_iTalk, -1));
    m_strDeviceGuid.clear();
}

bool CVoiceCapture::startCaptureVoice(long lHandle)
{
    return host::Site::Instance().Call("startCaptureVoice",
                                       host::Voices::DeviceOfTalk(static_cast<int>(lHandle)));
}

void CVoiceCapture::stopCaptureVoice()
{
    host::Site::Instance().Call("stopCaptureVoice", {});
}

bool CVoicePlay::initPlayHandle()
{
    m_bOpen = host::Site::Instance().Call("initPlayHandle", {});
    return m_bOpen;
}

int CVoicePlay::processVoiceData(const unsigned char* pData, unsigned uLength)
{
    return m_bOpen && pData && uLength > 0 ? 1 : 0;
}

void CVoicePlay::stopPlayVoice()
{
    host::Site::Instance().Call("stopPlayVoice", {});
    m_bOpen = false;
}

} // namespace Livora
