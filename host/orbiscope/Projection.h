#pragma once
// How a view looks into the circular picture: for each of its points a ray, turned by pan, tilt and mounting.

#include "orbiscope/Layouts.h"
#include "orbiscope/Records.h"
#include "site/picture/PixelMap.h"

namespace orbiscope {

struct Projection
{
    ViewKind kind = ViewKind::Ptz;
    MountType::Type mount = MountType::Wall;
    WndCtrlParam position{0, 0, 1};

    bool operator==(const Projection&) const = default;

    host::PixelMap::Lookup LookupFor(const QSize& size) const;
    double WidthDegrees() const; // of a view that turns
};

// On a wall pan has two ends; elsewhere it goes round.
bool PanGoesRound(MountType::Type mount);
WndCtrlParam Bounded(const WndCtrlParam& position, MountType::Type mount);

// Where one of so many views looks at first: together they cover what the camera sees.
WndCtrlParam FirstPosition(int iView, int iViews, MountType::Type mount);

} // namespace orbiscope
