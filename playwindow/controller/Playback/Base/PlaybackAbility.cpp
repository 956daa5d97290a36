/*
 * Asks the device behind one camera what it can do in playback and keeps the answers in members,
 * from which the getters reply. The camera is first copied into an AskedCamera; ReadCamera then
 * spreads the questions over threads and waits for them. Those threads share m_flags without a
 * lock, which works because each writes members of its own. A question that fails leaves its flags
 * untouched, so InitCameraAbility and InitRecordAbility clear them beforehand.
 */
#include "playwindow/controller/Playback/Base/PlaybackAbility.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/SdkError.h"
#include "playwindow/controller/Playback/Base/PlaybackAbilityManager.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <thread>
#include <vector>

namespace KestroPlayWindow {

namespace {

// Must stay in ascending order, because CheckListedDeviceType looks numbers up by binary search.
constexpr int aiListedDeviceTypes[] = {2,    18,   61,   66,   67,   87,   88,   93,   94,   118,
                                       119,  171,  172,  2020, 2100, 2102, 2104, 2106, 2108, 2405,
                                       2406, 2407, 2408, 2501, 2502, 2503, 2504, 2601, 6301, 6302};

// The device counts the mounts the other way round.
int MountTypeOf(int iDeviceMount)
{
    // Mounts 0, 1 and 2 become 3, 2 and 1; a higher number gives -1, the same as the default of
    // iFishEyeMountType.
    return iDeviceMount <= 2 ? 3 - iDeviceMount : -1;
}

void Merge(Traitbook::RecordAbility::Search& known, const Traitbook::RecordAbility::Search& answer)
{
    // Support is kept once either login has it, while the human and object parts are taken from
    // the later answer.
    known = {known.bSupport || answer.bSupport, answer.struHuman, answer.struObject};
}

// One after the other, a slow device would take half a minute for them.
void AskTogether(std::initializer_list<std::function<void()>> questions)
{
    // The questions capture by reference, and what they capture stays valid since each jthread
    // joins in its destructor before this function returns. An exception leaving a question would
    // end the process.
    std::vector<std::jthread> vecThreads; // which it waits for
    for (const auto& question : questions)
        vecThreads.emplace_back(question);
}

} // namespace

AskedCamera::AskedCamera(const kestro::ICamera& camera)
    : device(WithoutSecrets(camera.GetDeviceData())), iChannel(static_cast<int>(camera.GetChannelNo())),
      iFirstLogin(camera.GetLoginHandle(0)), iSecondLogin(camera.GetLoginHandle(1))
{
}

void CPlaybackAbility::InitCameraAbility(const kestro::ICamera* pCamera, QWidget* /*pParent*/)
{
    if (m_bInitialised)
        return;
    // A missing camera or an empty GUID leaves the defaults and m_bInitialised unset, so the next
    // call tries again.
    m_flags = {};
    if (pCamera && !pCamera->GetGuid().empty())
        ReadCamera(AskedCamera(*pCamera));
}

bool CPlaybackAbility::InitRecordAbility(const kestro::ICamera* pCamera, QWidget* /*pParent*/)
{
    m_flags = {};
    return pCamera && ReadRecordAbility(AskedCamera(*pCamera));
}

void CPlaybackAbility::ResetAbility()
{
    m_flags = {};
    // Of the two searches only the support bit outlives the reset, until the first login's next
    // answer replaces it.
    m_traversingPlane = {m_traversingPlane.bSupport, {}, {}};
    m_intrusion = {m_intrusion.bSupport, {}, {}};
    m_bInitialised = false;
    m_panoramic.reset();
}

void CPlaybackAbility::AskAll(const AskedCamera& camera)
{
    // This neither checks m_bInitialised nor clears old flags, so for another camera ResetAbility
    // has to come first. Without a first login m_panoramic is not set here, and IsPanoramic asks
    // later.
    AskTogether({[&] { ReadCamera(camera); },
                 [&] {
                     if (camera.iFirstLogin != NoLogin)
                         m_panoramic = CPlaybackAbilityManager::GetPanoramicAbility(camera.iFirstLogin,
                                                                                    camera.iChannel);
                 }});
}

bool CPlaybackAbility::IsPanoramic(const kestro::ICamera* pCamera)
{
    // A false is remembered like a true, also after a null camera or a failed question, until
    // ResetAbility.
    if (!m_panoramic)
        m_panoramic = CPlaybackAbilityManager::GetPanoramicAbility(pCamera);
    return *m_panoramic;
}

void CPlaybackAbility::ReadCamera(const AskedCamera& camera)
{
    m_flags.bListedDeviceType = CheckListedDeviceType(camera.device.iDeviceKind);
    m_bCloudDevice = IsConsumerCloud(camera.device);
    AskTogether({[&] { ReadRecordAbility(camera); },
                 [&] {
                     if (!m_bCloudDevice && camera.iFirstLogin != NoLogin)
                         ReadFishEye(camera.iFirstLogin, camera.iChannel);
                 }});
    // A camera with only a second login does not count as read, so InitCameraAbility asks it
    // again.
    m_bInitialised = m_bCloudDevice || camera.iFirstLogin != NoLogin;
}

bool CPlaybackAbility::ReadRecordAbility(const AskedCamera& camera)
{
    if (IsConsumerCloud(camera.device))
        return true;
    m_flags.bReversePlayback = CPlaybackAbilityManager::IsSupportedAccessKind(camera.device.iAccessMode);
    if (camera.iFirstLogin != NoLogin)
        ReadFirstLogin(camera.iFirstLogin, camera.iChannel);
    // Has to follow the first login, because Merge builds on the searches that ReadFirstLogin
    // assigns.
    if (camera.iSecondLogin != NoLogin)
        ReadSecondLogin(camera.iSecondLogin);
    // Tells that there was a login to ask, not that the device answered.
    return camera.iFirstLogin != NoLogin || camera.iSecondLogin != NoLogin;
}

bool CPlaybackAbility::CheckListedDeviceType(int iDeviceType)
{
    return std::ranges::binary_search(aiListedDeviceTypes, iDeviceType);
}

void CPlaybackAbility::ReadFirstLogin(int iLogin, int iChannel)
{
    using namespace Traitbook;
    const auto searches = [&] {
        if (BasicCapability basic; BasicCapability::GetBasicCapability(basic, iLogin))
            m_flags.bMotionSearch = basic.bMotionSearch;
    };
    const auto records = [&] {
        RecordAbility record;
        if (!RecordAbility::GetRecordAbility(record, iLogin))
            return;
        m_flags.bTag = record.bTag;
        m_flags.bTranscodingPlayback = record.bPlayConvert;
        m_flags.bRecordAbilityFlag = record.bRecordFlag;
        m_flags.bTraversingPlaneSearch = record.struTraversingPlane.bSupport;
        m_flags.bIntrusionSearch = record.struIntrusion.bSupport;
        m_traversingPlane = record.struTraversingPlane;
        m_intrusion = record.struIntrusion;
        m_vecResolutions =
            Resolutions(record.vecPlayConvertResolution.begin(), record.vecPlayConvertResolution.end());
    };
    const auto masks = [&] {
        if (PrivacyAbility privacy; PrivacyAbility::GetRecordPrivacyAbility(privacy, iLogin))
            m_flags.bRecordPrivacy = privacy.bRecordPrivacy;
        else
            LogError("", "Traitbook::PrivacyAbility Failed.");
    };
    const auto inputs = [&] {
        if (ChannelInputAbility input; ChannelInputAbility::GetChannelInputAbility(input, iLogin, iChannel))
            m_flags.bPOS = std::ranges::find(input.vecInputs, "POS") != input.vecInputs.end();
    };
    AskTogether({searches, records, masks, inputs});
}

void CPlaybackAbility::ReadSecondLogin(int iLogin)
{
    if (Traitbook::RecordAbility record; Traitbook::RecordAbility::GetRecordAbility(record, iLogin)) {
        // m_flags is left alone, so the search flags keep the first login's answer and only the
        // merged getters show the second.
        Merge(m_traversingPlane, record.struTraversingPlane);
        Merge(m_intrusion, record.struIntrusion);
    }
}

void CPlaybackAbility::ReadFishEye(int iLogin, int iChannel)
{
    Traitbook::FishEyeAbility ability;
    if (!Traitbook::FishEyeAbility::GetFishEyeAbility(ability, iLogin, iChannel))
        return;
    ARVEX_DVR_FISHEYE_MOUNT config;
    unsigned uReturned = 0;
    if (!ARVEX_DVR_GetDVRConfig(iLogin, ARVEX_DVR_GET_FISHEYE_MOUNT, iChannel, &config, sizeof(config),
                                uReturned)) {
        utilon::ReportSDKError("ARVEX_DVR_GetDVRConfig");
        return;
    }
    // Written only after both questions have succeeded, so support and mount type change together
    // or not at all.
    m_flags.bFishEye = ability.bSupport;
    m_flags.iFishEyeMountType = MountTypeOf(config.byMountType);
}

} // namespace KestroPlayWindow
