/*
 * Names the device's numeric commands, sorts them into directions and longer motions, and maps the
 * panel's controls to them through two tables. Both tables are indexed by the control's own
 * number, and 0 stands where that number has no single command, so whoever looks a command up has
 * to treat 0 as nothing to send. For example SECTION_COMMANDS[2] is PTZ_UP, 21, and
 * CONTROL_TYPE_COMMANDS[18] is 0. An entry has to stay at its control's place, since a shifted
 * table would steer the wrong way.
 */
#pragma once
// The device's command numbers, and what the panel's controls mean by them.

namespace KestroPlayWindow {

// The range tests below depend on the order of these values: a direction numbered outside 21 to 28
// would not count as one.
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

constexpr int MENU_PRESET = 95; // opens the menu of devices that refuse PTZ_MENU

constexpr bool IsDirection(int iCommand)
{
    // 21 to 28, so PTZ_AUTO_SCAN with 29 falls just outside and is no direction.
    return iCommand >= PTZ_UP && iCommand <= PTZ_DOWN_RIGHT;
}

// Lasts from its start to its stop.
constexpr bool IsMotion(int iCommand)
{
    // The second range is 11 to 16, which is zoom, focus and iris.
    return IsDirection(iCommand) || (iCommand >= PTZ_ZOOM_IN && iCommand <= PTZ_IRIS_CLOSE);
}

// By the cloud's sections, numbered like a telephone's keys.
constexpr int SECTION_COMMANDS[] = {0,        PTZ_UP_LEFT,   PTZ_UP,    PTZ_UP_RIGHT,
                                    PTZ_LEFT, PTZ_AUTO_SCAN, PTZ_RIGHT, PTZ_DOWN_LEFT,
                                    PTZ_DOWN, PTZ_DOWN_RIGHT};

// By CPTZControlWnd::PtzControlType, as far as the type is one command.
constexpr int CONTROL_TYPE_COMMANDS[] = {0,
                                         PTZ_FOCUS_NEAR,
                                         PTZ_FOCUS_FAR,
                                         PTZ_ZOOM_IN,
                                         PTZ_ZOOM_OUT,
                                         PTZ_IRIS_OPEN,
                                         PTZ_IRIS_CLOSE,
                                         PTZ_LIGHT,
                                         PTZ_WIPER,
                                         PTZ_AUTO_SCAN,
                                         PTZ_UP,
                                         PTZ_UP_RIGHT,
                                         PTZ_RIGHT,
                                         PTZ_DOWN_RIGHT,
                                         PTZ_DOWN,
                                         PTZ_DOWN_LEFT,
                                         PTZ_LEFT,
                                         PTZ_UP_LEFT,
                                         0,
                                         0,
                                         PTZ_GO_TO_PRESET,
                                         PTZ_RUN_PATROL,
                                         PTZ_PLAY_PATTERN};

} // namespace KestroPlayWindow
