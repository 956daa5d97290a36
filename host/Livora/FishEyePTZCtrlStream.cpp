#include "Livora/FishEyePTZCtrlStream.h"

#include "site/Site.h"

#include <algorithm>
#include <map>
#include <mutex>

namespace Livora {

namespace {

struct FishEyeMemory
{
    std::map<int, FishEyePresetInfo> presets;
    std::map<int, std::vector<FishEyeCruisePoint>> paths;
};

// What each camera's flat view remembers; a camera that is added anew begins with nothing.
class FishEyeMemories
{
public:
    static FishEyeMemories& Instance()
    {
        static FishEyeMemories memories;
        return memories;
    }

    template <class Use>
    void With(const std::string& strGuid, Use use)
    {
        const std::lock_guard lock(m_mutex);
        use(m_memories[strGuid]);
    }

private:
    FishEyeMemories()
    {
        QObject::connect(&host::Site::Instance(), &host::Site::cameraAdded, [this](const QString& strGuid) {
            With(strGuid.toStdString(), [](FishEyeMemory& memory) { memory = {}; });
        });
    }

    std::mutex m_mutex;
    std::map<std::string, FishEyeMemory> m_memories;
};

} // namespace

void CFishEyePTZCtrlStream::SetStream(kestro::ICamera* pCamera)
{
    const std::lock_guard lock(m_mutex);
    m_strCameraGuid = pCamera ? pCamera->GetGuid() : std::string();
}

template <class Use>
bool CFishEyePTZCtrlStream::Operate(const char* szOperation, Use use) const
{
    std::string strGuid;
    {
        const std::lock_guard lock(m_mutex);
        strGuid = m_strCameraGuid;
    }
    if (!host::Site::Instance().Call(szOperation, strGuid))
        return false;
    FishEyeMemories::Instance().With(strGuid, use);
    return true;
}

bool CFishEyePTZCtrlStream::AddPreset(const FishEyePresetInfo& preset)
{
    return Operate("FishEyeAddPreset",
                   [&](FishEyeMemory& memory) { memory.presets[preset.iIndex] = preset; });
}

bool CFishEyePTZCtrlStream::RemovePreset(int iIndex)
{
    return Operate("FishEyeRemovePreset", [=](FishEyeMemory& memory) { memory.presets.erase(iIndex); });
}

bool CFishEyePTZCtrlStream::GetAllPresets(std::vector<FishEyePresetInfo>& vecPresets, bool)
{
    vecPresets.clear();
    return Operate("FishEyeGetAllPresets", [&](const FishEyeMemory& memory) {
        for (const auto& [iIndex, preset] : memory.presets)
            vecPresets.push_back(preset);
    });
}

bool CFishEyePTZCtrlStream::GetAllCruisePaths(std::vector<FishEyeCruisePathInfo>& vecPaths, bool)
{
    vecPaths.clear();
    return Operate("FishEyeGetAllCruisePaths", [&](const FishEyeMemory& memory) {
        for (const auto& [iPath, vecPoints] : memory.paths)
            vecPaths.push_back({iPath, vecPoints});
    });
}

template <class Change>
bool CFishEyePTZCtrlStream::ChangePoint(const char* szOperation, int iPath, int iPoint, Change change)
{
    return Operate(szOperation, [&](FishEyeMemory& memory) {
        std::vector<FishEyeCruisePoint>& vecPoints = memory.paths[iPath];
        const auto uPoint = static_cast<std::size_t>(std::max(iPoint, 0));
        vecPoints.resize(std::max(vecPoints.size(), uPoint + 1));
        change(vecPoints[uPoint]);
    });
}

bool CFishEyePTZCtrlStream::AddPresetToCruise(int iPath, int iPoint, const FishEyePresetInfo& preset, bool)
{
    return ChangePoint("FishEyeAddPresetToCruise", iPath, iPoint,
                       [&](FishEyeCruisePoint& point) { point.struPreset = preset; });
}

// The points behind it keep their places; a path ends at its first empty point.
bool CFishEyePTZCtrlStream::RemovePresetFromCurisePt(int iPath, int iPoint, bool)
{
    return ChangePoint("FishEyeRemovePresetFromCurisePt", iPath, iPoint,
                       [](FishEyeCruisePoint& point) { point = {}; });
}

bool CFishEyePTZCtrlStream::SetCruisePtDwell(int iPath, int iPoint, int iDwell, bool)
{
    return ChangePoint("FishEyeSetCruisePtDwell", iPath, iPoint,
                       [=](FishEyeCruisePoint& point) { point.byDwell = static_cast<std::uint8_t>(iDwell); });
}

bool CFishEyePTZCtrlStream::SetCruisePtSpeed(int iPath, int iPoint, int iSpeed, bool)
{
    return ChangePoint("FishEyeSetCruisePtSpeed", iPath, iPoint,
                       [=](FishEyeCruisePoint& point) { point.bySpeed = static_cast<std::uint8_t>(iSpeed); });
}

} // namespace Livora
