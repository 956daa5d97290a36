#pragma once
// A shape that is drawn over a moving picture, in pixels of the widget that shows it.

#include <string>
#include <vector>

namespace Avlume {

struct SharpPoint
{
    int x = 0;
    int y = 0;

    friend bool operator==(const SharpPoint&, const SharpPoint&) = default;
};

struct Sharp
{
    enum Type {
        LINE = 0,
        RECTANGLE = 1, // two opposite corners
        POLYGON = 2,
        ELLIPSE = 3, // two corners of the box around it
        TEXT = 7,    // two corners of the box it stands in
        POINT = 9
    };

    int iType = LINE;
    unsigned char byFlag = 0; // 1: filled
    unsigned uColor = 0;      // 0x00BBGGRR
    std::vector<SharpPoint> vecPoints;
    int iWidth = 1;
    std::string strText;
    unsigned char byText = 0;

    friend bool operator==(const Sharp&, const Sharp&) = default;
};

} // namespace Avlume
