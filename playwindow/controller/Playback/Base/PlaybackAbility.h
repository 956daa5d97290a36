#pragma once
// What the device of one camera can do during playback: asked once, answered from memory afterwards.

#include <Traitbook/PlaybackAbilities.h>
#include <kestro/kestro.h>

#include <QtCore/QVector>

#include <optional>

class QWidget;

namespace KestroPlayWindow {

struct PlaybackAbilityFlags
{
    bool bReversePlayback = false;
    bool bTag = false;
    bool bMotionSearch = false;
    bool bTranscodingPlayback = false;
    bool bTraversingPlaneSearch = false;
    bool bIntrusionSearch = false;
    bool bFishEye = false;
    int iFishEyeMountType = -1; // 1 to 3
    bool bListedDeviceType = false;
    bool bRecordAbilityFlag = false;
    bool bPOS = false;
    bool bRecordPrivacy = false;

    bool HasVCASearch() const { return bMotionSearch || bTraversingPlaneSearch || bIntrusionSearch; }
};

// By what a device is asked about its camera, which may have gone before the answer.
struct AskedCamera
{
    explicit AskedCamera(const kestro::ICamera& camera);

    kestro::CameraDeviceData device;
    int iChannel;
    int iFirstLogin;
    int iSecondLogin;
};

class CPlaybackAbility
{
public:
    using Resolutions = QVector<Traitbook::VideoResolutionEntryOfPlayConvert>;

    // Both wait for the device, on any thread, and never touch the window.
    void InitCameraAbility(const kestro::ICamera* pCamera, QWidget* pParent); // once until the next reset
    bool InitRecordAbility(const kestro::ICamera* pCamera, QWidget* pParent);
    void ResetAbility();
    void AskAll(const AskedCamera& camera);           // the same and whether it is panoramic; waits, too
    bool IsPanoramic(const kestro::ICamera* pCamera); // asks the device unless that is known
    static bool CheckListedDeviceType(int iDeviceType);

    bool IsSupportReversePlayback() const { return m_flags.bReversePlayback; }
    bool IsSupportTag() const { return m_flags.bTag; }
    bool IsSupportMotionSearch() const { return m_flags.bMotionSearch; }
    bool IsSupportTranscodingPlayback() const { return m_flags.bTranscodingPlayback; }
    bool IsSupportTraversingPlaneSearch() const { return m_flags.bTraversingPlaneSearch; }
    bool IsSupportIntrusionSearch() const { return m_flags.bIntrusionSearch; }
    bool IsSupportVCASearch() const { return m_flags.HasVCASearch(); }
    bool IsSupportFishEye() const { return m_flags.bFishEye; }
    int GetFishEyeMountType() const { return m_flags.iFishEyeMountType; }
    bool IsListedDeviceType() const { return m_flags.bListedDeviceType; }
    bool IsSupportRecordAbilityFlag() const { return m_flags.bRecordAbilityFlag; }
    bool IsListedDeviceTypeOrRecordAbilityFlag() const
    {
        return IsListedDeviceType() || IsSupportRecordAbilityFlag();
    }
    bool IsSupportPOS() const { return m_flags.bPOS; }
    bool IsSupportRecordPrivacy() const { return m_flags.bRecordPrivacy; }
    bool IsCloudDevice() const { return m_bCloudDevice; }
    Resolutions GetPlayConvertResolutions() const { return m_vecResolutions; }
    // What either of the camera's two logins offers.
    Traitbook::RecordAbility::Search GetMergedTraversingPlaneSearch() const { return m_traversingPlane; }
    Traitbook::RecordAbility::Search GetMergedIntrusionSearch() const { return m_intrusion; }

    PlaybackAbilityFlags GetAbilityFlags() const { return m_flags; }
    void SetAbilityFlags(const PlaybackAbilityFlags& flags) { m_flags = flags; }
    void SetCloudDevice(bool bCloudDevice) { m_bCloudDevice = bCloudDevice; }
    void SetFishEyeMountType(int iMountType) { m_flags.iFishEyeMountType = iMountType; }

private:
    void ReadCamera(const AskedCamera& camera);
    bool ReadRecordAbility(const AskedCamera& camera);
    void ReadFirstLogin(int iLogin, int iChannel);
    void ReadSecondLogin(int iLogin);
    void ReadFishEye(int iLogin, int iChannel);

    Traitbook::RecordAbility::Search m_traversingPlane;
    Traitbook::RecordAbility::Search m_intrusion;
    PlaybackAbilityFlags m_flags;
    Resolutions m_vecResolutions;
    bool m_bCloudDevice = false;
    bool m_bInitialised = false;
    std::optional<bool> m_panoramic;
};

} // namespace KestroPlayWindow
