#pragma once
// The pallets on the loading dock: the picture shows them, and its camera recognises what is on them.

#include "site/Place.h"

namespace host {

struct PalletLoad
{
    double dLeft; // metres to the right of the camera's middle
    double dAway;
    int iLayers;
    const char* szGoods;
    int iColorClass;

    QRectF Outline() const
    {
        return Eye::Of(Place::Dock).Upright(dLeft + 0.6, dAway, {1.2, 0.14 + iLayers * 0.48});
    }
};

// The farthest first.
inline constexpr PalletLoad DockPallets[] = {
    {-9.4, 23.0, 4, "Paper", 14}, {-7.6, 22.6, 3, "Paint", 2},  {5.0, 22.8, 4, "Tiles", 8},
    {7.0, 22.4, 2, "Cable", 0},   {-8.8, 17.6, 3, "Flour", 13}, {-6.6, 17.0, 2, "Tools", 6},
    {5.6, 16.6, 3, "Glass", 16},  {-6.2, 11.6, 2, "Seeds", 19}, {4.2, 11.2, 1, "Lamps", 1},
};

} // namespace host
