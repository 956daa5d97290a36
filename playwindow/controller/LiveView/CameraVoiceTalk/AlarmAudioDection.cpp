#include "playwindow/controller/LiveView/CameraVoiceTalk/AlarmAudioDection.h"

#include "playwindow/controller/LiveView/CameraVoiceTalk/CameraVoiceTalkController.h"

#include <Fundra/Fundra.h>
#include <Traitbook/Audio.h>
#include <Traitbook/JsonConfigApp.h>

#include <QtCore/QLoggingCategory>

namespace {

Q_LOGGING_CATEGORY(detectionLog, "playwindow.talk.detection", QtInfoMsg)

constexpr int DETECTION_CHANNEL = 1;

bool FailDetection(const char* szFormat, unsigned uError)
{
    Fundra::details::CLog::Instance().Error(
        "PlayWindow", Fundra::StringUtil::FormatString(szFormat, static_cast<int>(uError)), LOG4CXX_LOCATION);
    return false;
}

bool Switch(const kestro::ICamera* pCamera, bool bEnable, unsigned uChannel)
{
    if (!pCamera)
        return false;
    unsigned uError = 0;
    if (!Traitbook::JsonConfigApp::SetAudioDectioinCfg(Traitbook::CAudioDectionCfg(), uError,
                                                       pCamera->GetLoginHandle(), bEnable,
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
    return Switch(pCamera, true, uChannel);
}

bool CAlarmAudioDection::StopAudioDection(kestro::ICamera* pCamera, unsigned uChannel)
{
    return Switch(pCamera, false, uChannel);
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
