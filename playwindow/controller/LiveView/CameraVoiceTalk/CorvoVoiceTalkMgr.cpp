#include "playwindow/controller/LiveView/CameraVoiceTalk/CorvoVoiceTalkMgr.h"

#include "playwindow/common/Log.h"

#include <Fundra/Fundra.h>
#include <Livora/Voice.h>

#include <chrono>
#include <thread>

namespace KestroPlayWindow {

namespace {

constexpr std::chrono::milliseconds STREAM_SETTLES(500);
constexpr int PLAYED = 1;

bool FailCloudTalk(const char* szText, const Place& place = Place::current())
{
    LogError("PlayWindow", szText, place);
    return false;
}

} // namespace

CCorvoVoiceTalkMgr::CCorvoVoiceTalkMgr() = default;
CCorvoVoiceTalkMgr::~CCorvoVoiceTalkMgr() = default;

bool CCorvoVoiceTalkMgr::Init()
{
    Release();
    m_pEStreamCtrl = std::make_unique<Livora::CEStreamCtrl>();
    m_pVoiceCapture = std::make_unique<Livora::CVoiceCapture>();
    m_pVoicePlay = std::make_unique<Livora::CVoicePlay>();
    return m_pVoicePlay->initPlayHandle();
}

void CCorvoVoiceTalkMgr::Release()
{
    if (m_bStarted)
        stopVoiceTalk();
    m_pEStreamCtrl.reset();
    m_pVoicePlay.reset();
    m_pVoiceCapture.reset();
    m_lStreamHandle = -1;
}

bool CCorvoVoiceTalkMgr::startVoiceTalk(const std::string& strDevice)
{
    m_bStarted = false;
    if (!m_pEStreamCtrl || !m_pEStreamCtrl->InitVoiceTalkServe())
        return FailCloudTalk("Corvo voice talk : init server failed");
    m_lStreamHandle = m_pEStreamCtrl->StartGetVoiceTalkStream(strDevice);
    if (m_lStreamHandle == -1)
        return FailCloudTalk("Corvo voice talk : StartGetVoiceTalkStream failed");

    const auto giveUp = [this](const char* szText) {
        FailCloudTalk(szText);
        m_pEStreamCtrl->StopVoiceTalk(m_lStreamHandle);
        return false;
    };
    if (!m_pEStreamCtrl->StartVoiceTalk(m_lStreamHandle))
        return giveUp("Corvo voice talk : StartVoiceTalk failed");
    std::this_thread::sleep_for(STREAM_SETTLES);
    if (!SetVoiceTalkCallBack(m_lStreamHandle))
        return giveUp("Corvo voice talk : setVoiceCallBack failed");

    const long lCaptureHandle = m_pEStreamCtrl->GetVoiceTalkCallBackHandle(m_lStreamHandle);
    LogInfo("PlayWindow", Fundra::StringUtil::FormatString("Start Capture Voice, Get Handle is [%d]",
                                                           static_cast<int>(lCaptureHandle)));
    if (lCaptureHandle == -1)
        return FailCloudTalk("Corvo voice talk: Get Handle Error!");
    if (!m_pVoiceCapture->startCaptureVoice(lCaptureHandle))
        FailCloudTalk("capture voice failed");
    m_bStarted = true;
    LogInfo("PlayWindow", "--------------Corvo Voice start Complete!!");
    return true;
}

bool CCorvoVoiceTalkMgr::stopVoiceTalk()
{
    LogInfo("PlayWindow", "Corvo voice talk : stopVoiceTalk");
    if (!m_pEStreamCtrl)
        return FailCloudTalk("Corvo voice talk :  StopVoiceTalk,  m_pEStreamCtrl = nullptr");
    const bool bStopped = m_pEStreamCtrl->StopVoiceTalk(m_lStreamHandle);
    if (!bStopped)
        m_pEStreamCtrl.reset(); // takes the stream with it
    m_pVoicePlay->stopPlayVoice();
    m_pVoiceCapture->stopCaptureVoice();
    m_bStarted = false;
    return bStopped || FailCloudTalk("Corvo voice talk : StopVoiceTalk failed");
}

bool CCorvoVoiceTalkMgr::SetVoiceTalkCallBack(long lHandle)
{
    return m_pEStreamCtrl && m_pEStreamCtrl->SetVoiceTalkCallBack(lHandle, VoiceDataPlayBack, this);
}

int CCorvoVoiceTalkMgr::VoiceDataPlayBack(const unsigned char* pData, unsigned uLength, void* pUser)
{
    if (!pUser)
        return -1;
    const int iResult =
        static_cast<CCorvoVoiceTalkMgr*>(pUser)->m_pVoicePlay->processVoiceData(pData, uLength);
    if (iResult != PLAYED)
        FailCloudTalk("play corvo voice error");
    return iResult;
}

} // namespace KestroPlayWindow
