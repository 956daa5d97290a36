#pragma once
// Steers a camera: motion, lens, presets, patrols, patterns and what else its housing can do. All calls may
// come from any thread and take effect before they return. They go by the device's login, and so they still
// reach a camera that has left the client's list since it was set.

#include "kestro/Elements.h"

#include <cstdint>
#include <memory>
#include <mutex>
#include <string>

struct KB3DPTZCONTROL;
struct ARVEX_DVR_PRESET_NAME;
struct ARVEX_DVR_CRUISEPOINT_V50;
struct ARVEX_DVR_POINT_FRAME;

namespace Traitbook {
class CPTZPatrolListCfg;
}
namespace host {
struct Camera;
class PtzUnit;
} // namespace host

namespace Livora {

class CPTZCtrlStream
{
public:
    void SetStream(kestro::ICamera* pCamera);

    // 21 to 28 directions, 29 auto scan, 11 to 16 lens, 2 light, 3 wiper, 56 menu.
    // Any direction's stop ends the motion.
    bool Control(unsigned uCommand, bool bStop, int iSpeed);
    bool Control(const std::string& strSession, unsigned uCommand, bool bStop, int iSpeed);
    bool Control(KB3DPTZCONTROL* pControl, bool bStop);
    bool ManualTrack(float fLeft, float fTop, float fRight, float fBottom, int iType);
    bool SelZoomIn(ARVEX_DVR_POINT_FRAME* pFrame);

    bool Preset(unsigned uCommand, unsigned uPreset); // 8 set, 9 clear, 39 go to
    bool PresetNubra(unsigned uCommand, unsigned& uPreset);
    // Arrays of up to 300 names.
    bool GetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount, bool bReserved);
    bool SetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount);

    // 37 run, 38 stop, 33 delete a point.
    bool Cruise(unsigned uCommand, std::uint8_t byPatrol, std::uint8_t byPoint, std::uint16_t wValue,
                bool bReserved);
    bool getCruise(ARVEX_DVR_CRUISEPOINT_V50& cruise, int iPatrol, bool bReserved);
    bool setCruise(ARVEX_DVR_CRUISEPOINT_V50& cruise, int iPatrol);
    bool getCruiseByKaplet(Traitbook::CPTZPatrolListCfg& list);

    // 34 and 35 record on and off, 36 and 44 play on and off, 45 delete one, 46 delete all.
    bool Track(unsigned uCommand);
    bool TrackEx(unsigned uCommand, int iPattern);

    bool IsSupportRegionalExposure();
    bool IsSupportRegionalFocus();
    bool RegionalExposure(int iX1, int iY1, int iX2, int iY2);
    bool RegionalFocus(int iX1, int iY1, int iX2, int iY2);
    bool FocusOnePush();
    bool ResetLens();
    bool SupportSynchronizeFOV();
    bool SetSynchronizeFOV(bool bOn);
    bool OneTouchCurise(bool bOn);
    bool OneTouchLightHouse(bool bOn, int iSeconds);
    bool SetManualFaceSnap(bool bOn);
    bool GetManualFaceSnap(bool& bOn);

    // 1 on, 0 off, -1 the camera has none.
    int GetLinkageStatus();
    bool SetLinkageStatus(bool bOn);
    int GetManualDeicingStatus(unsigned& uError);
    int SetManualDeicingStatus(bool bOn); // 0 done, else the error: 3001 too little power, 3003 too warm
    int GetManualPTDeicingStatus(unsigned& uError);
    bool SetManualPTDeicingStatus(unsigned& uError, bool bOn);
    int GetAutomaticCruiseState(unsigned& uError);
    bool SetAutomaticCruise(unsigned& uError, int& iLockTime);

private:
    // The camera's unit, or null with the last error set: no camera, refused, or one that cannot move.
    std::shared_ptr<host::PtzUnit> Begin(const char* szOperation, const std::string& strArguments = {}) const;
    // One in the client's list, or one that was there when it was set.
    bool FindCamera(host::Camera& camera) const;
    bool Focus(const char* szOperation, const std::string& strArguments = {});
    bool Switch(const char* szOperation, int iSwitch, bool bOn);
    int State(const char* szOperation, int iSwitch);

    mutable std::mutex m_mutex; // guards the camera alone: a stop never waits for a slow read
    std::string m_strCameraGuid;
    bool m_bWasListed = false; // when it was set
};

bool TrackEx(kestro::ICamera* pCamera, unsigned uCommand, unsigned uPattern);

} // namespace Livora
