// The controller's part in the live-view menu: it follows the stream, the camera and two-way audio.

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceLine.h"
#include "playwindow/controller/LiveView/DeviceChannel.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "playwindow/controller/LiveView/LiveViewMenuRules.h"

#include <Traitbook/Traitbook.h>

#include <QtCore/QLoggingCategory>

using namespace KestroPlayWindow;

namespace {

// Quiet unless switched on: QT_LOGGING_RULES="playwindow.menu.debug=true".
Q_LOGGING_CATEGORY(menuLog, "playwindow.menu", QtInfoMsg)

enum { AbilityUnsupported = 23 };

} // namespace

// Looks first for a stored answer, kept per serial number, firmware version and channel, so a
// device with new firmware is asked afresh. Without one it asks the device through the login
// handle and holds up the caller until that returns.
bool CLiveViewController::CanTrack(const kestro::ICamera& camera)
{
    const kestro::CameraDeviceData device = camera.GetDeviceData();
    const auto iChannel = static_cast<int>(camera.GetChannelNo());
    Traitbook::Track track;
    if (Traitbook::EventAbility::GetTrackAbility(track, device.strSerialNumber, device.strFirmwareVersion,
                                                 iChannel))
        return track.bTrackEnable;
    const std::string strGuid = camera.GetGuid();
    // After a failed question the same camera is not asked again until the guid is cleared, which
    // UpdateMenuOnPlaySucceed and OnMenuShow do. Only one guid is kept, so a failure at another
    // camera takes its place.
    if (m_strUnaskedCameraGuid == strGuid)
        return false;

    Traitbook::EventAbility ability;
    unsigned uError = 0;
    const bool bAnswered =
        Traitbook::EventAbility::GetEventAbility(ability, uError, camera.GetLoginHandle(), iChannel);
    // AbilityUnsupported counts as an answer: the ability is saved as it stands and the device is
    // not asked next time. Any other failure is not saved, since it says nothing lasting about the
    // device.
    if (!bAnswered && uError != AbilityUnsupported) {
        m_strUnaskedCameraGuid = strGuid; // the client stands still while it asks
        return false;
    }
    Traitbook::EventAbility::SaveTrackAbility(device.strSerialNumber, device.strFirmwareVersion, iChannel,
                                              ability.struTrack);
    return ability.struTrack.bTrackEnable;
}

// Greys entries only; whether they are visible stays as it was. MenuWhilePlaying enables them
// again as its rules allow.
void CLiveViewController::DisableMenuAtFirst()
{
    if (!m_pMenuMgr)
        return;
    using Menu = ILiveViewMenu;
    for (const Menu::LiveViewActionType action :
         {Menu::ActionScreenshot, Menu::ActionPrintSnapshot, Menu::ActionSendCaptureFileEmail,
          Menu::ActionRecording, Menu::ActionPTZControl, Menu::ActionAutoTracking, Menu::ActionAudio,
          Menu::ActionChannelVoiceTalk, Menu::ActionIPTwoWayAudio, Menu::ActionSound,
          Menu::ActionCameraStatus, Menu::ActionRemoteConfiguration, Menu::ActionVCAConfig,
          Menu::ActionSynchronization, Menu::ActionInstantPlayback, Menu::ActionTemperatureInformation,
          Menu::ActionShieldedArea, Menu::ActionExhaustGasInfo})
        m_pMenuMgr->SetActionEnabled(action, false);
}

// A null pCamera is allowed: the facts then keep their defaults, with bCamera false, and the rules
// fall back to what holds for a picture of unknown origin.
void CLiveViewController::UpdateMenuOnPlaySucceed(kestro::ICamera* pCamera)
{
    LiveViewMenuFacts facts;
    if (pCamera) {
        // Comes before the facts are built, because they copy the device data and would not follow
        // a later change.
        ReadCameraRecords(*pCamera);
        m_strUnaskedCameraGuid.clear();
        // UpdateTrackMenu works on GetPreviewCamera(), not on pCamera, so the tracking fact
        // belongs to this camera only while the two are the same.
        facts = LiveViewMenuFacts(*pCamera, UpdateTrackMenu());
    }
    if (!m_pMenuMgr)
        return;
    // Sets visibility and enabling only. The checked states are not part of the rules and follow
    // one by one below.
    MenuWhilePlaying(facts).ApplyTo(*m_pMenuMgr);
    if (pCamera) {
        m_pMenuMgr->SetAudioState(IsVoiceTalking(pCamera, true));
        m_pMenuMgr->SetIPTwoWayAudioState(IsVoiceTalking(pCamera, false));
        if (IsVoiceTalking(pCamera, true) || IsVoiceTalking(pCamera, false)) // begun in another cell
            emit SignalUpdateVoiceTalkState(true);
        m_pMenuMgr->SetCameraStatusText(tr("CameraStatus"));
        // Has to follow ApplyTo, which enables the tracking entry for a single camera and would
        // undo the lock AskForTracking puts on it. On a zero channel the rules leave the entry
        // grey, so the answer must not enable it either.
        if (facts.bTracking)
            AskForTracking(*pCamera, facts.iChannelType != ZeroChannel);
    }
    m_pMenuMgr->SetManualTemperatureDisplayState(false);
    m_pMenuMgr->SetTemperatureInfoState(false);
    m_pMenuMgr->SetShieldedAreaState(false);
    m_pMenuMgr->SetExhaustGasInfoState(false);
    if (m_pPreview->IsOpenSound())
        m_pMenuMgr->SetSoundState(true);
    UpdateRecordMenuState();
}

void CLiveViewController::UpdateMenuOnPlayStopped()
{
    if (!m_pMenuMgr)
        return;
    // The rules grey the entries but leave their checked states alone; without the resets below, a
    // recording or zoom that has ended would still look switched on.
    MenuWhenStopped().ApplyTo(*m_pMenuMgr);
    m_pPreview->CloseShowRegion();
    m_pMenuMgr->SetTemperatureInfoState(false);
    m_pMenuMgr->SetRecordState(false);
    m_pMenuMgr->SetAudioState(false);
    m_pMenuMgr->SetPTZControlState(false);
    m_pMenuMgr->SetDigitalZoomState(false);
    m_pMenuMgr->SetSoundState(false);
    m_pMenuMgr->SetShieldedAreaState(false);
    m_pMenuMgr->SetExhaustGasInfoState(false);
}

void CLiveViewController::UpdateRecordMenuState()
{
    // Outside a preview the mark is left as it is.
    if (m_pMenuMgr && m_pPreview->IsPreview())
        m_pMenuMgr->SetRecordState(m_pPreview->IsRecord());
}

// The answer is returned even when there is no menu to show it in.
bool CLiveViewController::UpdateTrackMenu()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera)
        return false;
    const bool bTracking = CanTrack(*pCamera);
    qCDebug(menuLog) << "struTrack.bTrackEnable is" << bTracking;
    if (m_pMenuMgr)
        m_pMenuMgr->SetActionVisible(ILiveViewMenu::ActionAutoTracking, bTracking);
    return bTracking;
}

void CLiveViewController::OnMenuShow()
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!m_pMenuMgr || !pCamera)
        return;
    // Gives a camera that failed to answer one new chance each time the menu opens.
    m_strUnaskedCameraGuid.clear();
    const bool bTracking = CanTrack(*pCamera);
    qCDebug(menuLog) << "show menu bTrackEnable" << bTracking;
    m_pMenuMgr->SetActionVisible(ILiveViewMenu::ActionAutoTracking, bTracking);
    m_pMenuMgr->SetActionVisible(ILiveViewMenu::ActionPanoramicView, m_bIsSkyglass);
    // With false the entry keeps its present enabling: it stays usable while the question runs, or
    // grey if the rules made it so.
    if (bTracking)
        AskForTracking(*pCamera, false);
}

// What has been switched meanwhile is newer than the answer.
void CLiveViewController::AskForTracking(const kestro::ICamera& camera, bool bEnable)
{
    const std::string strGuid = camera.GetGuid();
    // For a different camera the mark goes back to the value that ShowTracking uses for TrackOff,
    // so it does not show the previous camera's state. For the same camera the last known state
    // stays until the answer.
    if (std::exchange(m_strTrackingCameraGuid, strGuid) != strGuid)
        m_pMenuMgr->SetAutoTrackingState(true);
    if (bEnable)
        m_pMenuMgr->SetActionEnabled(ILiveViewMenu::ActionAutoTracking, false); // until it has answered
    // The answer may arrive after the controller is gone or the cell shows something else, so it
    // carries a guid, a guarded pointer and the switch count at the time of asking.
    CDeviceLine().Query([channel = CDeviceChannel(camera)] { return channel.ReadTracking(); },
                        [strGuid, bEnable, pThis = QPointer(this),
                         iSwitches = m_iTrackingSwitches](CDeviceChannel::TrackState enState) {
                            // An answer for a camera that is no longer live must not touch the
                            // entry, which by now speaks for another picture.
                            if (!pThis || !pThis->m_pMenuMgr || !pThis->IsLive(strGuid))
                                return;
                            if (bEnable)
                                pThis->m_pMenuMgr->SetActionEnabled(ILiveViewMenu::ActionAutoTracking, true);
                            // Asked at count 4 and switched once meanwhile, the count is 5 and the
                            // state read is dropped. The entry has been enabled before this check,
                            // or it would stay locked.
                            if (pThis->m_iTrackingSwitches == iSwitches)
                                pThis->ShowTracking(enState);
                        });
}

void CLiveViewController::OnTrackingSwitched(int iState, const std::string& strCameraGuid)
{
    if (!IsLive(strCameraGuid))
        return;
    // Outdates the questions still under way before the new state is shown.
    ++m_iTrackingSwitches;
    ShowTracking(iState);
}

void CLiveViewController::ShowTracking(int iState)
{
    // The menu's flag runs the other way: true stands for tracking off. An unknown state leaves
    // the mark alone.
    if (m_pMenuMgr && iState != TrackUnknown)
        m_pMenuMgr->SetAutoTrackingState(iState == TrackOff);
}

// An empty guid matches nothing, not even a live camera whose own guid is empty.
bool CLiveViewController::IsLive(const std::string& strCameraGuid) const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera && !strCameraGuid.empty() && pCamera->GetGuid() == strCameraGuid;
}

// The callers pass at most one true, so a talk of one kind that begins clears the marks of the
// other two, and one that ends clears all three. The signal goes out even without a menu.
void CLiveViewController::ShowVoiceTalkState(bool bDevice, bool bCamera, bool bChannel)
{
    if (m_pMenuMgr) {
        m_pMenuMgr->SetAudioState(bDevice);
        m_pMenuMgr->SetIPTwoWayAudioState(bCamera);
        m_pMenuMgr->SetChannelVoiceTalkState(bChannel);
    }
    emit SignalUpdateVoiceTalkState(bDevice || bCamera || bChannel);
}

void CLiveViewController::OnUpdateVoiceTalkState(const std::string& strCameraGuid, bool bTalk)
{
    if (IsLive(strCameraGuid))
        ShowVoiceTalkState(bTalk, false, false);
}

void CLiveViewController::OnUpdateIPVoiceTalkState(const std::string& strCameraGuid, bool bTalk)
{
    if (IsLive(strCameraGuid))
        ShowVoiceTalkState(false, bTalk, false);
}

void CLiveViewController::OnUpdateAnalogChannelTalkState(const std::string& strCameraGuid, bool bTalk)
{
    if (IsLive(strCameraGuid))
        ShowVoiceTalkState(false, false, bTalk);
}
