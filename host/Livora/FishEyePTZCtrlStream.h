/*
 * Declares the records for the presets and cruise paths of a fisheye view, and the class that
 * edits them for one camera. SetStream chooses the camera, and the public calls name a preset, or
 * a path and a point on it. Two private templates take the work itself as a callable.
 */
#pragma once
// Presets and routes of a fisheye camera's flat view, kept in memory. From any thread.

#include "kestro/Elements.h"

#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

namespace Livora {

struct FishEyePresetInfo
{
    int iIndex = 0; // from 0
    float fPan = 0;
    float fTilt = 0;
    std::uint16_t wZoom = 0;
};

struct FishEyeCruisePoint
{
    FishEyePresetInfo struPreset;
    std::uint8_t byDwell = 0;
    std::uint8_t bySpeed = 0;
};

struct FishEyeCruisePathInfo
{
    int iIndex = 0; // from 0
    std::vector<FishEyeCruisePoint> vecPoints;
};

class CFishEyePTZCtrlStream
{
public:
    void SetStream(kestro::ICamera* pCamera);

    bool AddPreset(const FishEyePresetInfo& preset);
    bool RemovePreset(int iIndex);
    bool GetAllPresets(std::vector<FishEyePresetInfo>& vecPresets, bool bReserved);

    bool GetAllCruisePaths(std::vector<FishEyeCruisePathInfo>& vecPaths, bool bReserved);
    bool AddPresetToCruise(int iPath, int iPoint, const FishEyePresetInfo& preset, bool bReserved);
    bool RemovePresetFromCurisePt(int iPath, int iPoint, bool bReserved);
    bool SetCruisePtDwell(int iPath, int iPoint, int iDwell, bool bReserved);
    bool SetCruisePtSpeed(int iPath, int iPoint, int iSpeed, bool bReserved);

private:
    template <class Use>
    bool Operate(const char* szOperation, Use use) const; // on what the camera remembers
    template <class Change>
    bool ChangePoint(const char* szOperation, int iPath, int iPoint, Change change);

    // Mutable, so that the const Operate can lock it too.
    mutable std::mutex m_mutex;
    // The camera is kept by its GUID, not by the pointer that SetStream receives.
    std::string m_strCameraGuid;
};

} // namespace Livora
