#pragma once
// The goods that a camera has recognised, as the decoder hands them on with a frame.

#include <QtCore/QRectF>

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

struct FRAME_INFO
{
    int iWidth = 0;
    int iHeight = 0;
};

struct INTEL_ITEM
{
    std::uint8_t abyReserved1[12] = {};
    float fLeft = 0; // fractions of the picture
    float fTop = 0;
    float fWidth = 0;
    float fHeight = 0;
    std::uint8_t abyReserved2[8] = {};
    std::uint8_t byRed = 0;
    std::uint8_t byGreen = 0;
    std::uint8_t byBlue = 0;
    std::uint8_t abyReserved3[2] = {};
    std::uint8_t byNameLength = 0;
    char acName[22] = {}; // in the OEM code page, without an end mark
    std::int32_t iColorClass = -1;
};
static_assert(sizeof(INTEL_ITEM) == 68 && offsetof(INTEL_ITEM, acName) == 42);

struct _INTEL_INFO_EX
{
    std::uint8_t abyReserved[24] = {};
    std::uint32_t uItemCount = 0;
    const INTEL_ITEM* pItems = nullptr;
};
static_assert(offsetof(_INTEL_INFO_EX, pItems) == 32);

namespace Avlume {

// Those in the shown part of the camera's picture, in fractions of that part.
std::vector<INTEL_ITEM> GoodsSeenBy(const std::string& strCameraGuid, const QRectF& part);

} // namespace Avlume
