#include "playwindow/controller/Playback/Base/PlaybackAbility.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/SdkError.h"
#include "playwindow/controller/Playback/Base/PlaybackAbilityManager.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>

#include <algorithm>

namespace KestroPlayWindow {

namespace {

constexpr int aiListedDeviceTypes[] = {2,    18,   61,   66,   67,   87,   88,   93,   94,   118,
                                       119,  171,  172,  2020, 2100, 2102, 2104, 2106, 2108, 2405,
                                       2406, 2407, 2408, 2501, 2502, 2503, 2504, 2601, 6301, 6302};

// The device counts the mounts the other way round.
int MountTypeOf(int iDeviceMount)
{
    return iDeviceMount <= 2 ? 3 - iDeviceMount : -1;
}

void Merge(Traitbook::RecordAbility::Search& known, const Traitbook::RecordAbility::Search& answer)
{
    known = {known.bSupport || answer.bSupport, answer.struHuman, answer.struObject};
}

} // namespace

void CPlaybackAbility::InitCameraAbility(const kestro::ICamera* pCamera, QWidget* pParent)
{
    if (m_bInitialised)
        return;
    m_flags = {};
    if (!pCamera || pCamera->GetGuid().empty())
        return;
    const bool bAnswered = InitRecordAbility(pCamera, pParent);
    const kestro::CameraDeviceData device = pCamera->GetDeviceData();
    m_flags.bListedDeviceType = CheckListedDeviceType(device.iDeviceKind);
    m_bCloudDevice = IsConsumerCloud(device);
    if (m_bCloudDevice) {
        m_bInitialised = true;
    } else if (const int iLogin = pCamera->GetLoginHandle(0); iLogin != NoLogin) {
        ReadFishEye(iLogin, static_cast<int>(pCamera->GetChannelNo()));
        m_bInitialised = bAnswered;
    }
}

bool CPlaybackAbility::InitRecordAbility(const kestro::ICamera* pCamera, QWidget* /*pParent*/)
{
    m_flags = {};
    if (!pCamera)
        return false;
    const kestro::CameraDeviceData device = pCamera->GetDeviceData();
    if (IsConsumerCloud(device))
        return true;
    m_flags.bReversePlayback = CPlaybackAbilityManager::IsSupportedAccessKind(device.iAccessMode);
    const int iFirstLogin = pCamera->GetLoginHandle(0);
    const int iSecondLogin = pCamera->GetLoginHandle(1);
    if (iFirstLogin != NoLogin)
        ReadFirstLogin(iFirstLogin, static_cast<int>(pCamera->GetChannelNo()));
    if (iSecondLogin != NoLogin)
        ReadSecondLogin(iSecondLogin);
    return iFirstLogin != NoLogin || iSecondLogin != NoLogin;
}

void CPlaybackAbility::ResetAbility()
{
    m_flags = {};
    m_traversingPlane = {m_traversingPlane.bSupport, {}, {}};
    m_intrusion = {m_intrusion.bSupport, {}, {}};
    m_bInitialised = false;
}

bool CPlaybackAbility::CheckListedDeviceType(int iDeviceType)
{
    return std::ranges::binary_search(aiListedDeviceTypes, iDeviceType);
}

void CPlaybackAbility::ReadFirstLogin(int iLogin, int iChannel)
{
    using namespace Traitbook;
    if (BasicCapability basic; BasicCapability::GetBasicCapability(basic, iLogin))
        m_flags.bMotionSearch = basic.bMotionSearch;

    if (RecordAbility record; RecordAbility::GetRecordAbility(record, iLogin)) {
        m_flags.bTag = record.bTag;
        m_flags.bTranscodingPlayback = record.bPlayConvert;
        m_flags.bRecordAbilityFlag = record.bRecordFlag;
        m_flags.bTraversingPlaneSearch = record.struTraversingPlane.bSupport;
        m_flags.bIntrusionSearch = record.struIntrusion.bSupport;
        m_traversingPlane = record.struTraversingPlane;
        m_intrusion = record.struIntrusion;
        m_vecResolutions =
            Resolutions(record.vecPlayConvertResolution.begin(), record.vecPlayConvertResolution.end());
    }

    if (PrivacyAbility privacy; PrivacyAbility::GetRecordPrivacyAbility(privacy, iLogin))
        m_flags.bRecordPrivacy = privacy.bRecordPrivacy;
    else
        Fundra::details::CLog::Instance().Error("", "Traitbook::PrivacyAbility Failed.", LOG4CXX_LOCATION);

    if (ChannelInputAbility input; ChannelInputAbility::GetChannelInputAbility(input, iLogin, iChannel))
        m_flags.bPOS = std::ranges::find(input.vecInputs, "POS") != input.vecInputs.end();
}

void CPlaybackAbility::ReadSecondLogin(int iLogin)
{
    if (Traitbook::RecordAbility record; Traitbook::RecordAbility::GetRecordAbility(record, iLogin)) {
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
    m_flags.bFishEye = ability.bSupport;
    m_flags.iFishEyeMountType = MountTypeOf(config.byMountType);
}

} // namespace KestroPlayWindow
