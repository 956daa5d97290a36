#include "playwindow/controller/LiveView/CameraVoiceTalk/AlarmAudioDection.h"

#include "playwindow/common/Log.h"
#include "playwindow/controller/LiveView/CameraVoiceTalk/CameraVoiceTalkController.h"

#include <Fundra/Fundra.h>
#include <Traitbook/Audio.h>
#include <Traitbook/JsonConfigApp.h>
#include <hubcore/hubcore.h>

#include <QtCore/QLoggingCategory>

#include <utility>

using KestroPlayWindow::DeviceOrder;
using KestroPlayWindow::LogError;
using KestroPlayWindow::Place;

namespace {

Q_LOGGING_CATEGORY(detectionLog, "playwindow.talk.detection", QtInfoMsg)

constexpr int DETECTION_CHANNEL = 1;

bool FailDetection(const char* szFormat, unsigned uError, const Place& place = Place::current())
{
    LogError("PlayWindow", Fundra::StringUtil::FormatString(szFormat, static_cast<int>(uError)), place);
    return false;
}

bool Switch(int iLogin, bool bEnable, unsigned uChannel)
{
    unsigned uError = 0;
    if (!Traitbook::JsonConfigApp::SetAudioDectioinCfg(Traitbook::CAudioDectionCfg(), uError, iLogin, bEnable,
                                                       static_cast<int>(uChannel)))
        return FailDetection("kz, SetAudioDectionCfg, Erroe:%d ", uError);
    qCDebug(detectionLog) << "SetAudioDectionCfg Success!";
    return true;
}

} // namespace

bool CAlarmAudioDection::IsAudioDetection(kestro::ICamera* pCamera) const
{
    if (!pCamera)
        return false;
    Traitbook::CAudioDectionCfg config;
    unsigned uError = 0;
    if (!Traitbook::JsonConfigApp::GetAudioDectioinCfg(config, uError, pCamera->GetLoginHandle(),
                                                       DETECTION_CHANNEL))
        return FailDetection("kz, GetAudioDectionCfg, Erroe:%d ", uError);
    return config.bEnabled;
}

bool CAlarmAudioDection::StartAudioDection(kestro::ICamera* pCamera, QWidget* /*pParent*/, unsigned uChannel,
                                           bool /*bReserved*/)
{
    return Ask(pCamera, true, uChannel);
}

bool CAlarmAudioDection::StopAudioDection(kestro::ICamera* pCamera, unsigned uChannel)
{
    return Ask(pCamera, false, uChannel);
}

DeviceOrder CAlarmAudioDection::MakeOrder(int iLogin, bool bEnable, unsigned uChannel)
{
    const int iOrder = ++m_iOrders;
    auto& pLast = m_mapDevices[iLogin].mapLastAccepted[uChannel];
    if (!pLast)
        pLast = std::make_shared<std::atomic_int>(0);
    DeviceOrder order;
    order.call = [=, pLast = pLast] {
        if (*pLast > iOrder)
            return true; // an end that is repeated: a later choice counts more
        const bool bAccepted = Switch(iLogin, bEnable, uChannel);
        if (bAccepted)
            *pLast = iOrder;
        return bAccepted;
    };
    return order;
}

bool CAlarmAudioDection::Ask(const kestro::ICamera* pCamera, bool bEnable, unsigned uChannel)
{
    const int iLogin = pCamera ? pCamera->GetLoginHandle() : 0;
    return pCamera && m_mapDevices[iLogin].line.Ask(MakeOrder(iLogin, bEnable, uChannel));
}

void CAlarmAudioDection::EndWithTalk(const kestro::ICamera& camera, unsigned uChannel)
{
    using Talk = CCameraVoiceTalkController;
    const std::weak_ptr pCamera = hubcore::CGroupManagerDeletage().GetElementByGuid(camera.GetGuid());
    m_fnEnd = [=, this, iLogin = camera.GetLoginHandle()] {
        DeviceOrder order = MakeOrder(iLogin, false, uChannel);
        order.bRepeated = true; // for as long as the client has the camera
        order.call = [=, call = order.call] { return call() || pCamera.expired(); };
        m_mapDevices[iLogin].line.Send(std::move(order));
    };
    disconnect(m_talkEnds);
    m_talkEnds = connect(Talk::CreateInstance(), &Talk::SignalCameraVoiceTalkStateChanged, this,
                         [this](const std::string&, bool bTalk) {
                             if (!bTalk)
                                 OnTalkEnded();
                         });
}

void CAlarmAudioDection::OnTalkEnded()
{
    if (const auto fnEnd = std::exchange(m_fnEnd, nullptr))
        fnEnd();
}

bool CAlarmAudioDection::IsAlarmForAudioDection(int iLogin) const
{
    Traitbook::AlarmForAudioDection alarm;
    return Traitbook::AlarmForAudioDection::GetAlarmForAudioDection(alarm, 0, iLogin, 0) && alarm.bSupported;
}

bool CAlarmAudioDection::StartVoiceTalk(kestro::ICamera* pCamera, QWidget* pParent, bool bVoiceToDevice)
{
    return CCameraVoiceTalkController::CreateInstance()->StartVoiceTalk(pCamera, pParent, {}, bVoiceToDevice);
}
