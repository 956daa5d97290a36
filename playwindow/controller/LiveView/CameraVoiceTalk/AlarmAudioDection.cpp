/*
 * Switches a device's audio detection on and off, both on request and for the length of a voice
 * talk. Changes are wrapped as orders and handed to a line kept for each login. Beside it, each
 * channel has a mark with the number of the talk that switched detection on, or 0 if none did. The
 * end of a talk switches detection off only if the mark still bears its number, so a setting that
 * was on before, or was chosen meanwhile, stays.
 */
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

bool Read(int iLogin, unsigned uChannel, bool& bEnabled)
{
    Traitbook::CAudioDectionCfg config;
    unsigned uError = 0;
    if (!Traitbook::JsonConfigApp::GetAudioDectioinCfg(config, uError, iLogin, static_cast<int>(uChannel)))
        return FailDetection("kz, GetAudioDectionCfg, Erroe:%d ", uError);
    bEnabled = config.bEnabled;
    return true;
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

// False means off, but also no camera or a failed query.
bool CAlarmAudioDection::IsAudioDetection(kestro::ICamera* pCamera) const
{
    bool bEnabled = false;
    return pCamera && Read(pCamera->GetLoginHandle(), DETECTION_CHANNEL, bEnabled) && bEnabled;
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

// The mark is shared, so that an order can hold on to it however late it runs. All orders for the
// same login and channel see the same one.
std::shared_ptr<int> CAlarmAudioDection::TalkOf(int iLogin, unsigned uChannel)
{
    auto& pTalk = m_mapDevices[iLogin].mapTalks[uChannel];
    if (!pTalk)
        pTalk = std::make_shared<int>(0);
    return pTalk;
}

bool CAlarmAudioDection::Ask(const kestro::ICamera* pCamera, bool bEnable, unsigned uChannel)
{
    if (!pCamera)
        return false;
    const int iLogin = pCamera->GetLoginHandle();
    DeviceOrder order;
    // The mark is changed only after the device has accepted the switch. After a failure it still
    // tells which talk detection belongs to.
    order.call = [=, pTalk = TalkOf(iLogin, uChannel)] {
        if (!Switch(iLogin, bEnable, uChannel))
            return false;
        *pTalk = 0; // whoever chooses means it to last
        return true;
    };
    return m_mapDevices[iLogin].line.Ask(std::move(order));
}

bool CAlarmAudioDection::StartWithTalk(const kestro::ICamera& camera, unsigned uChannel)
{
    const int iLogin = camera.GetLoginHandle();
    DeviceOrder order;
    // Each call takes a new number, also when detection turns out to be on already.
    order.call = [=, iTalk = ++m_iTalk, pTalk = TalkOf(iLogin, uChannel)] {
        // While the device has yet to accept the end of another talk's, it is not the device's own.
        bool bOn = false;
        // If talk 1 has left its mark, the query is skipped and talk 2 switches detection on again
        // and writes 2. The order that ends talk 1 then finds 2 instead of 1 and leaves detection
        // on.
        if (*pTalk == 0 && !Read(iLogin, uChannel, bOn))
            return false;
        // On without a mark means that no talk did it. The mark stays 0, so the end of this talk
        // will not switch it off.
        if (bOn)
            return true;
        if (!Switch(iLogin, true, uChannel))
            return false;
        *pTalk = iTalk;
        return true;
    };
    return m_mapDevices[iLogin].line.Ask(std::move(order));
}

void CAlarmAudioDection::EndWithTalk(const kestro::ICamera& camera, unsigned uChannel)
{
    using Talk = CCameraVoiceTalkController;
    // A weak pointer does not keep the camera alive, and it shows later whether the camera still
    // exists.
    const std::weak_ptr pCamera = hubcore::CGroupManagerDeletage().GetElementByGuid(camera.GetGuid());
    // Number and login are caught now, as a later talk changes m_iTalk. This must therefore be
    // called after the StartWithTalk it belongs to and before the next one.
    m_fnEnd = [=, this, iTalk = m_iTalk, iLogin = camera.GetLoginHandle()] {
        DeviceOrder order;
        order.call = [=, pTalk = TalkOf(iLogin, uChannel)] {
            if (*pTalk != iTalk)
                return true;
            // A failure counts as done once the camera is gone, so that the repeated order comes
            // to an end.
            if (!Switch(iLogin, false, uChannel) && !pCamera.expired())
                return false;
            *pTalk = 0;
            return true;
        };
        order.bRepeated = true; // for as long as the client has the camera
        m_mapDevices[iLogin].line.Send(std::move(order));
    };
    // Drops the connection of the previous call, so that the end of a talk is not handled twice.
    disconnect(m_talkEnds);
    m_talkEnds = connect(Talk::CreateInstance(), &Talk::SignalCameraVoiceTalkStateChanged, this,
                         [this](const std::string&, bool bTalk) {
                             if (!bTalk)
                                 OnTalkEnded();
                         });
}

void CAlarmAudioDection::OnTalkEnded()
{
    // The function is taken out before it is called. A second signal finds it empty and sends no
    // further order.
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
