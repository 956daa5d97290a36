#include "playwindow/controller/LiveView/CameraVoiceTalk/VoiceIntercom.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/SdkError.h"

#include <ArvexSDK/VoiceCom.h>
#include <Fundra/Fundra.h>
#include <NubraOpenSDKComm/NubraOpenSDKPreview.h>
#include <kestro/Errors.h>

#include <QtCore/QEventLoop>
#include <QtCore/QTimer>

#include <utility>

namespace KestroPlayWindow {

namespace {

constexpr int CORVO_ACCESS = 3;
constexpr int IP_CAMERA_CHANNEL = 1; // channel type
constexpr int END_WAIT_MS = 1000;

// The SDK plays the voice itself. A talk that has ended may still call for as long as its device takes to
// close it.
void IgnoreVoiceData(int /*iHandle*/, const unsigned char* /*pData*/, unsigned /*uLength*/, void* /*pUser*/)
{
}

bool Fail(const Fundra::Error::ErrorCode& error)
{
    Fundra::Error::SetLastError(error);
    return false;
}

} // namespace

CVoiceIntercom::CVoiceIntercom(QObject* pParent) : QObject(pParent)
{
    qRegisterMetaType<kestro::UserID>("kestro::UserID");
}

CVoiceIntercom::~CVoiceIntercom()
{
    StopVoice({}, false, nullptr);
}

bool CVoiceIntercom::StartVoice(kestro::UserID userID, kestro::ICamera* pCamera,
                                const std::string& strSession, bool bVoiceToDevice, QWidget* pParent)
{
    if (!pCamera)
        return false;
    const kestro::CameraDeviceData device = pCamera->GetDeviceData();
    const bool bCloud = IsConsumerCloud(device);
    if (bCloud || device.iAccessMode == CORVO_ACCESS) {
        if (!(bCloud ? StartCloudTalk(*pCamera, strSession) : StartCorvoTalk(*pCamera)))
            return false;
        emit SignalVoiceStarted(m_lastUserID, bVoiceToDevice);
        return true;
    }

    if (userID == NoLogin)
        return Fail(kestro::errors::NotLoggedIn);
    const int iVoiceChannel = VoiceChannelOf(*pCamera, bVoiceToDevice);
    StopVoice(strSession, false, pParent);
    if (!StartSdkTalk(userID, iVoiceChannel))
        return false;
    if (m_bUseTalkChannel)
        emit SignalAnalogChannelVoiceStarted(userID);
    else
        emit SignalVoiceStarted(userID, bVoiceToDevice);
    return true;
}

bool CVoiceIntercom::StartCloudTalk(const kestro::ICamera& camera, const std::string& strSession)
{
    if (strSession.empty())
        return Fail(kestro::errors::NoCloudSession);
    if (!m_pCloudPreview)
        m_pCloudPreview = std::make_unique<NubraOpenSDKComm::CNubraOpenSDKPreview>();
    m_lastUserID = camera.GetLoginHandle();
    if (!m_pCloudPreview->StartVoiceTalk(strSession, camera.GetDeviceData().strSerialNumber,
                                         static_cast<int>(camera.GetChannelNo())))
        return false;
    m_strSession = strSession;
    return true;
}

bool CVoiceIntercom::StartCorvoTalk(const kestro::ICamera& camera)
{
    LogInfo("PlayWindow", "Corvo start Voice!");
    m_strDeviceGuid.clear();
    m_corvo.Init();
    if (!m_corvo.startVoiceTalk(camera.GetCameraInfo().strPlatform)) {
        const Fundra::Error::ErrorCode reason = Fundra::Error::GetLastError(); // tidying up may fail too
        m_corvo.stopVoiceTalk();
        return Fail(reason);
    }
    m_strDeviceGuid = camera.GetDeviceGuid();
    return true;
}

int CVoiceIntercom::VoiceChannelOf(const kestro::ICamera& camera, bool bVoiceToDevice) const
{
    if (m_bUseTalkChannel)
        return m_iTalkChannel;
    if (bVoiceToDevice)
        return m_iVoiceChannel;
    // A recorder numbers the voices of its network cameras on from its voice channel.
    const kestro::CameraDeviceData device = camera.GetDeviceData();
    if (device.iVoiceChannelNo == 0 || camera.GetChannelData().iChannelType != IP_CAMERA_CHANNEL)
        return 0;
    return device.iVoiceChannelNo - device.iFirstChannelNo + static_cast<int>(camera.GetChannelNo());
}

bool CVoiceIntercom::StartSdkTalk(kestro::UserID userID, int iVoiceChannel)
{
    DeviceOrder order;
    order.call = [=, this] {
        m_iSdkHandle = ARVEX_DVR_StartVoiceCom_V30(userID, iVoiceChannel, 1, IgnoreVoiceData, this);
        if (m_iSdkHandle == -1)
            utilon::ReportSDKError("ARVEX_DVR_StartVoiceCom_V30");
        return m_iSdkHandle != -1;
    };
    if (m_mapLines[userID].Ask(std::move(order))) { // behind the end of the device's last talk
        m_lastUserID = userID;
        return true;
    }
    const auto [iModule, iCode] = Fundra::Error::GetOwnLastError();
    LogError("PlayWindow", Fundra::StringUtil::FormatString(
                               "xqv, ARVEX_DVR_StartVoiceCom_V30 error:%d %d,userID:%d, noVoiceChannel:%d",
                               iModule, iCode, userID, iVoiceChannel));
    return false;
}

void CVoiceIntercom::StopVoice(const std::string& /*strSession*/, bool bException, QWidget* pParent)
{
    if (m_corvo.IsStarted()) {
        m_corvo.stopVoiceTalk(); // the talk is over whatever the platform answers
        m_strDeviceGuid.clear();
        emit SignalVoiceStopped(m_lastUserID, bException);
    } else if (!m_strSession.empty()) {
        StopCloudTalk(pParent != nullptr);
    } else {
        StopSdkTalk(bException);
    }
}

void CVoiceIntercom::StopVoiceByUser(kestro::UserID userID, bool bException)
{
    if (!m_strSession.empty())
        StopCloudTalk(false);
    else if (userID == m_lastUserID)
        StopSdkTalk(bException);
}

void CVoiceIntercom::StopCloudTalk(bool bWait)
{
    if (m_pCloudPreview->StopVoiceTalk(std::exchange(m_strSession, {})) && bWait) {
        QEventLoop wait;
        QTimer::singleShot(END_WAIT_MS, &wait, &QEventLoop::quit);
        m_pEndWait = &wait;
        wait.exec(QEventLoop::ExcludeUserInputEvents);
        m_pEndWait = nullptr;
    }
    emit SignalVoiceStopped(m_lastUserID, false);
}

void CVoiceIntercom::StopSdkTalk(bool bException)
{
    if (m_iSdkHandle == -1)
        return;
    DeviceOrder order;
    order.call = [iHandle = std::exchange(m_iSdkHandle, -1)] { return ARVEX_DVR_StopVoiceCom(iHandle); };
    m_mapLines[m_lastUserID].Send(std::move(order));
    emit SignalVoiceStopped(m_lastUserID, bException);
}

void CVoiceIntercom::OnVoiceStreamEnded(int iKind, unsigned uCode)
{
    if (m_pEndWait)
        m_pEndWait->quit();
    if (uCode != 0 || iKind != CloudStream || m_strSession.empty())
        return;
    m_strSession.clear();
    emit SignalVoiceStopped(m_lastUserID, false);
}

void CVoiceIntercom::SetTalkChannel(int iChannel, bool bUse)
{
    m_iTalkChannel = iChannel;
    m_bUseTalkChannel = bUse;
}

} // namespace KestroPlayWindow
