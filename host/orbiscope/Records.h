#pragma once
// What the fisheye library and its users hand each other.

#include <cstdint>
#include <string>
#include <vector>

namespace orbiscope {

struct MountType
{
    enum Type { Wall = 0, Ceiling = 1, Floor = 2 };
};

// The devices' own numbers.
struct PTZCtrlCmd
{
    enum Cmd : int { ZoomIn = 11, ZoomOut = 12, Up = 21, Down = 22, Left = 23, Right = 24 };
};

// Where a view looks: degrees to the right and down from where its mounting looks, and a factor from 1 to 8.
struct WndCtrlParam
{
    float fPan = 0;
    float fTilt = 0;
    float fZoom = 0;

    bool operator==(const WndCtrlParam&) const = default;
};

struct FisheyeCruiseInfo
{
    float fPan = 0;
    float fTilt = 0;
    float fZoom = 0;
    std::uint8_t byDwell = 0; // seconds
    std::uint8_t bySpeed = 0; // degrees a second
};

// All that the user has chosen; a fresh one gives the first layout.
struct FisheyeStateInfo
{
    int iWindowIndex = -1;
    std::string strCameraGuid;
    int iDisplayMode = 0;
    MountType::Type enumMount = MountType::Wall;
    std::vector<WndCtrlParam> vecViews; // in the order of the layout
    int iSelectedView = 0;
};

} // namespace orbiscope
