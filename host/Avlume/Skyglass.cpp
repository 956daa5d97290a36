/*
 * Turns the calls for a panoramic view into changes of the view that a play port keeps. Arguments
 * are checked first, then PlayPort::Call finds the port, and the port is handed a complete view;
 * nothing is stored here. Rotating needs a view that was switched on before.
 */
#include "Avlume/Skyglass.h"

#include "Avlume/PlayPort.h"
#include "site/Errors.h"

#include <Fundra/StringUtil.h>

#include <algorithm>
#include <cmath>

namespace Avlume {

using Fundra::StringUtil::FormatString;

bool CSkyglassCtrl::SkyglassSetParam(int iPort, int iCommand, void* pParam)
{
    if (iCommand != SKYGLASS_SWITCH_VIEW || !pParam)
        return host::Fail(host::NotOffered);
    const auto& block = *static_cast<const SkyglassSwitchParam*>(pParam);
    const std::int32_t* const values = block.aiValues;
    const std::shared_ptr<PlayPort> port =
        PlayPort::Call("SkyglassSetParam", iPort,
                       FormatString("%d,%d,%d,%d,%d,%d", iCommand, int(block.byEnable), values[0], values[1],
                                    values[2], values[3]));
    if (!port)
        return false;
    // Switching on passes a fresh view, pan 0, tilt 0 and zoom 1, even if one was on already.
    return port->SetPanoramicView(block.byEnable ? std::optional(PTZInfo()) : std::nullopt) ||
           host::Fail(host::NotOffered);
}

bool CSkyglassCtrl::SkyglassRotate(int iPort, const SkyglassTransformParam* pMove)
{
    const float* const values = pMove ? pMove->pValues : nullptr;
    // A NaN once added to the view would stay in each later sum.
    if (!values || !std::all_of(values, values + 4, [](float value) { return std::isfinite(value); }))
        return host::Fail(host::NotOffered);
    const std::shared_ptr<PlayPort> port = PlayPort::Call(
        "SkyglassRotate", iPort, FormatString("%g,%g,%g,%g", values[0], values[1], values[2], values[3]));
    if (!port)
        return false;
    std::optional<PTZInfo> view = port->PanoramicView();
    if (!view)
        return host::Fail(host::NotOffered);
    // The value at index 2 is not added: 0.5, 0, 9, 2 on a fresh view gives pan 0.5, tilt 0 and
    // zoom 3.
    view->fPan += values[SKYGLASS_PAN];
    view->fTilt += values[SKYGLASS_TILT];
    view->fZoom += values[SKYGLASS_ZOOM];
    return port->SetPanoramicView(view);
}

} // namespace Avlume
