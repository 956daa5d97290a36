/*
 * Turns the pallets painted at the dock into the item records that a decoder would deliver, placed
 * relative to the shown part; cameras elsewhere see none.
 */
#include "Avlume/GoodsInfo.h"

#include "site/Pallets.h"
#include "site/Site.h"

#include <string_view>

namespace Avlume {

std::vector<INTEL_ITEM> GoodsSeenBy(const std::string& strCameraGuid, const QRectF& part)
{
    using host::Eye;
    host::Camera camera;
    std::vector<INTEL_ITEM> items;
    if (!host::Site::Instance().GetCamera(strCameraGuid, camera) || camera.place != host::Place::Dock)
        return items;
    for (const host::PalletLoad& pallet : host::DockPallets) {
        const QRectF outline = pallet.Outline();
        INTEL_ITEM item;
        // First a fraction of the whole picture, then of the part: 0.6 in a part that starts at
        // 0.5 and is 0.5 wide gives 0.2. The part must not be empty.
        item.fLeft = static_cast<float>((outline.x() / Eye::Width - part.x()) / part.width());
        item.fTop = static_cast<float>((outline.y() / Eye::Height - part.y()) / part.height());
        item.fWidth = static_cast<float>(outline.width() / Eye::Width / part.width());
        item.fHeight = static_cast<float>(outline.height() / Eye::Height / part.height());
        item.byNameLength =
            static_cast<std::uint8_t>(std::string_view(pallet.szGoods).copy(item.acName, sizeof item.acName));
        item.iColorClass = pallet.iColorClass;
        // The centre decides, so an item on the edge may reach below 0 or beyond 1.
        if (QRectF(0, 0, 1, 1).contains(item.fLeft + item.fWidth / 2, item.fTop + item.fHeight / 2))
            items.push_back(item);
    }
    return items;
}

} // namespace Avlume
