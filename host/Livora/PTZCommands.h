#pragma once
// The device's command numbers for its head, lens and switches.

namespace Livora {

enum PTZCommand : int {
    PTZ_LIGHT = 2,
    PTZ_WIPER = 3,
    PTZ_SET_PRESET = 8,
    PTZ_CLEAR_PRESET = 9,
    PTZ_ZOOM_IN = 11,
    PTZ_ZOOM_OUT = 12,
    PTZ_FOCUS_NEAR = 13,
    PTZ_FOCUS_FAR = 14,
    PTZ_IRIS_OPEN = 15,
    PTZ_IRIS_CLOSE = 16,
    PTZ_UP = 21,
    PTZ_DOWN = 22,
    PTZ_LEFT = 23,
    PTZ_RIGHT = 24,
    PTZ_UP_LEFT = 25,
    PTZ_UP_RIGHT = 26,
    PTZ_DOWN_LEFT = 27,
    PTZ_DOWN_RIGHT = 28,
    PTZ_AUTO_SCAN = 29,
    PTZ_SET_PATROL_POINT = 30,
    PTZ_SET_PATROL_DWELL = 31,
    PTZ_SET_PATROL_SPEED = 32,
    PTZ_DELETE_PATROL_POINT = 33,
    PTZ_RECORD_PATTERN = 34,
    PTZ_STOP_RECORDING = 35,
    PTZ_PLAY_PATTERN = 36,
    PTZ_RUN_PATROL = 37,
    PTZ_STOP_PATROL = 38,
    PTZ_GO_TO_PRESET = 39,
    PTZ_STOP_PATTERN = 44,
    PTZ_DELETE_PATTERN = 45,
    PTZ_DELETE_ALL_PATTERNS = 46,
    PTZ_MENU = 56,
};

constexpr int MENU_PRESET = 95; // going to it opens the menu of devices that refuse PTZ_MENU, or closes it

} // namespace Livora
