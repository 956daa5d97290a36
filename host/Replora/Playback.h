#pragma once
// Plays the recordings of one element into a window. Used on the GUI thread. The state changes inside the
// accepted call; the observers are told afterwards, in order. When a stop returns, no callback runs and none
// comes later. A test can fail a start on its way by refusing "ConnectPlayback".

#include "Avlume/Sharp.h"
#include "Replora/PlaybackFile.h"
#include "Replora/PlaybackObserver.h"
#include "windows/windows.h"

#include <Fundra/Observers.h>

#include <memory>
#include <vector>

class QImage;

namespace Avlume {
struct PTZInfo;
}

namespace Replora {

class CBasePlayback : public Avlume::CPlayBase,
                      public Fundra::CObserverableWrap<CBasePlayback, CPlaybackObserver>
{
public:
    using DrawFun = void (*)(long lPort, HDC hDC, void* pUser);
    using AudioDBFun = void (*)(float fLevel, void* pUser); // 0 to 100, for each frame
    using ThermometricDataFun = void (*)(long lPort, Avlume::AdditionDataInfo* pData, void* pUser);
    using DecodeFun = void (*)(long lPort, char* pBuffer, long lSize, FRAME_INFO* pFrame, void* pUser);

    ~CBasePlayback() override;

    // Keeps copies of the files. Refused without any.
    bool SetParams(HWND hWnd, const kestro::IElement* pElement, const std::vector<CPlaybackFile*>& vecFiles);
    void DisableParams(); // stops first
    bool IsEnable() const;

    // Over a running playback a start sends no STOPPED. It begins at normal speed, without sound and clip.
    bool StartSequencePlayback(const PlaybackParam& param, bool bNotify);
    bool StartReversePlayback(const PlaybackParam& param);
    void StopPlayback(bool bFailed = false, int iErrorModule = 4, int iErrorCode = 0, bool bNotify = false);
    // Both end pause and single frame, and start a playback that has stopped.
    bool SetPlaybackTime(std::time_t tTime, bool bSync, bool bKeepPause);
    bool SetPlaybackByFile(std::uint64_t uFileIndex, bool bSync);

    bool Pause(bool bPause);
    bool Frame(); // one frame on, in the direction of play
    bool Fast();  // the speed is 2 to the power of a step from -4 to 4
    bool Slow();
    bool Normal(); // also ends pause and single frame
    bool SetSpeedTo(int iStep, bool bNotify);
    int GetPlaybackSpeed() const;
    std::time_t GetOSDTime() const;              // -1: none
    const CPlaybackFile* GetCurPlayFile() const; // null: none
    bool IsGetStreamFromNAS() const;             // a network store delivers its own files

    bool IsPlaybacking() const;
    bool IsSequencePlaybacking() const;
    bool IsReversePlaybacking() const;
    bool IsConvertPlaybacking() const;
    bool IsPause() const;
    bool IsFrame() const;
    bool IsAbortToPlayback() const; // only by the answer "PlaybackAborting" = "1": stops here take no time

    bool Snapshot();
    bool SnapshowByType(const Avlume::SnapshotType& type);
    std::string GetLastSnapshotPath() const; // in the local code page
    void SetLastSnapshotPath(const std::string& strPath);
    bool StartClips();
    bool StopClips(); // the file is complete on return
    bool IsClips() const;

    bool OpenSound();
    bool CloseSound();
    bool IsOpenSound() const;
    bool SetVolume(unsigned short usVolume);
    unsigned short GetVolume() const;

    int GetPort() const; // both -1 when nothing plays
    int GetStreamHandle() const { return GetPort(); }
    bool GetPictureSize(unsigned& uWidth, unsigned& uHeight) const;
    QImage LastFrame() const; // as last shown, with all that was drawn on it
    void RefreshPlay();
    void ClearAllBuffer();
    bool DisplayOnAnotherWindow(int iIndex, HWND hWnd, bool bShow);
    bool SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom);
    bool SetRegion(const std::vector<Avlume::Sharp>& vecShapes, int iReserved);
    // A null function ends the calls.
    bool RegisterDrawFun(DrawFun pFun, void* pUser, unsigned uReserved = 0);
    bool RegisterAudioDBCBFun(AudioDBFun pFun, void* pUser);

    bool ReisterPlaybackThermometricDataFun(long lPort, ThermometricDataFun pFun, void* pUser);
    bool OpenShowRegion();
    bool CloseShowRegion();
    bool GetTemperatureData(Avlume::TemperatureData& data, int iWidth, int iHeight, float fX, float fY);

    // The site only takes note of these.
    void SetNubraSession(const std::string& strSession);
    void NubraPlayCallback(int iResult, int iErrorModule, int iErrorCode);
    void SetSelectInfoToDraw(bool bDraw, int iSelection);

protected:
    CBasePlayback();

    struct Private;
    const std::unique_ptr<Private> m_p;
};

class CPlaybackCamera : public CBasePlayback
{
public:
    explicit CPlaybackCamera(bool /*bSoftwareDecoding*/) {}

    // With its flag set, a camera that is panorama and PTZ in one shows that view from the next start on.
    void SetSkyglassPlayBackParam(const kestro::ICamera::SkyglassPlayBackStruct& view);
    void setDeviceIsSkyglass(bool bSkyglass);
    bool GetPTZInfo(Avlume::PTZInfo& info) const;

    void ClearPlaybackCamera() { DisableParams(); }
    void ClearFiles() { DisableParams(); }

    // No recorder of the site offers these: they refuse.
    bool SetPlaybackCamera(const kestro::IElement*) { return Refuse("SetPlaybackCamera"); }
    bool SetSmartPlayControl(const std::vector<CPlaybackFile*>&) { return Refuse("SetSmartPlayControl"); }
    bool SetSmartPlayControlMode(bool) { return Refuse("SetSmartPlayControlMode"); }
    bool SetSmartPlayControlSpeed(int, int) { return Refuse("SetSmartPlayControlSpeed"); }
    bool SetPlaySmartFileIndex(std::uint64_t) { return Refuse("SetPlaySmartFileIndex"); }
    bool CancelSmartPlayControl() { return Refuse("CancelSmartPlayControl"); }
    bool SDKFrame(std::time_t) { return Refuse("SDKFrame"); }
    bool CancelSDKFrame(std::time_t) { return Refuse("CancelSDKFrame"); }
    bool SetFrameStatus(bool) { return Refuse("SetFrameStatus"); }
    bool Rotate(int) { return Refuse("Rotate"); }
    bool RegisterDecodeCallBackExMendFun(DecodeFun, void*)
    {
        return Refuse("RegisterDecodeCallBackExMendFun");
    }
    bool IsSDKFrame() const { return false; }
    bool IsWaitingWhenNoFile() const { return false; }

private:
    bool Refuse(const char* szOperation);
};

class CPlaybackTask : public CBasePlayback
{
public:
    explicit CPlaybackTask(bool /*bSoftwareDecoding*/) {}
};

// Searches and plays in one call, and tells nobody how it goes on.
class CAccessDevicePlaybackCamera : private CBasePlayback
{
public:
    bool startPlaybackForAccessDeviceByTime(const kestro::ICamera* pCamera, const std::time_t& tBegin,
                                            const std::time_t& tEnd, HWND hWnd);
    void stopPlaybackForAccessDevice();

    using CBasePlayback::GetPictureSize;
    using CBasePlayback::IsPlaybacking;
    using CBasePlayback::LastFrame;
};

} // namespace Replora
