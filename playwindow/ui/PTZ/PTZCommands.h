#pragma once
// Which of the device's commands last until they are stopped.

#include <Livora/PTZCommands.h>

namespace KestroPlayWindow {

using enum Livora::PTZCommand;
using Livora::MENU_PRESET;

constexpr bool IsDirection(int iCommand)
{
    return iCommand >= PTZ_UP && iCommand <= PTZ_DOWN_RIGHT;
}

// Also zoom, focus and iris.
constexpr bool IsMotion(int iCommand)
{
    return IsDirection(iCommand) || (iCommand >= PTZ_ZOOM_IN && iCommand <= PTZ_IRIS_CLOSE);
}

} // namespace KestroPlayWindow
