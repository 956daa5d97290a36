#pragma once
// The panoramic view of a Skyglass camera: a cut-out of its wide picture that is turned and zoomed inside the
// player. It belongs to the play port, and ends with the port's stream.

#include <cstdint>

struct SkyglassTransformParam
{
    const float* pValues = nullptr; // four, see Avlume::SkyglassValue
    void* pReserved = nullptr;
};

namespace Avlume {

enum SkyglassValue { SKYGLASS_PAN = 0, SKYGLASS_TILT = 1, SKYGLASS_ZOOM = 3 };

enum SkyglassCommand { SKYGLASS_SWITCH_VIEW = 1177 };

struct SkyglassSwitchParam
{
    std::uint8_t byEnable = 0;
    std::uint8_t byReserved[3] = {};
    std::int32_t aiValues[4] = {};
};
static_assert(sizeof(SkyglassSwitchParam) == 20);

// Where the view looks: radians to the right and down from the picture's middle, and a factor from 1 to 8.
struct PTZInfo
{
    float fPan = 0;
    float fTilt = 0;
    float fZoom = 1;
};

// From any thread. The player must have been told that its device is a Skyglass.
class CSkyglassCtrl
{
public:
    // Switched on, the view begins in the middle.
    bool SkyglassSetParam(int iPort, int iCommand, void* pParam);
    // Adds the values to the view: pan goes round, tilt and zoom stop at their ends.
    bool SkyglassRotate(int iPort, const SkyglassTransformParam* pMove);
};

} // namespace Avlume
