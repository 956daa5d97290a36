#include "playwindow/controller/LiveView/GoodsInfoOverlay.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace {

constexpr unsigned MOST_ITEMS = 256; // a block that claims more is damaged
constexpr float FARTHEST = 16;       // in pictures
constexpr COLORREF WHITE = 0xFFFFFF;

constexpr COLORREF Rgb(unsigned uRed, unsigned uGreen, unsigned uBlue)
{
    return uRed | uGreen << 8 | uBlue << 16;
}

constexpr COLORREF CLASS_COLORS[] = {
    Rgb(139, 87, 42),   Rgb(182, 63, 109), Rgb(250, 50, 57),  Rgb(3, 47, 94),    Rgb(87, 77, 77),
    Rgb(158, 191, 102), Rgb(81, 99, 114),  Rgb(206, 185, 84), Rgb(24, 178, 181), Rgb(250, 96, 50),
    Rgb(250, 172, 50),  Rgb(250, 202, 50), Rgb(234, 202, 50), Rgb(250, 132, 50), Rgb(50, 115, 250),
    Rgb(50, 157, 250),  Rgb(50, 62, 250),  Rgb(189, 250, 50), Rgb(238, 250, 50), Rgb(69, 186, 103)};

COLORREF ColorOf(const INTEL_ITEM& item)
{
    const bool bOfClass = item.iColorClass >= 0 && item.iColorClass < std::ssize(CLASS_COLORS);
    return bOfClass ? CLASS_COLORS[item.iColorClass] : Rgb(item.byRed, item.byGreen, item.byBlue);
}

struct Lettering
{
    int iFontHeight;
    int iLineStep;
};

Lettering LetteringFor(int iHeight)
{
    if (iHeight > 1080 && iHeight < 2160)
        return {36, 48};
    return iHeight > 500 && iHeight < 1080 ? Lettering{24, 32} : Lettering{18, 24};
}

// Draws with an object, which is deleted when it is no longer selected.
template <class Drawing>
void DrawWith(HDC hDC, HGDIOBJ hObject, Drawing draw)
{
    const HGDIOBJ hFormer = SelectObject(hDC, hObject);
    draw();
    SelectObject(hDC, hFormer);
    DeleteObject(hObject);
}

} // namespace

void CGoodsInfoOverlay::SetSize(int iWidth, int iHeight)
{
    m_iWidth = iWidth;
    m_iHeight = iHeight;
}

void CGoodsInfoOverlay::Draw(HDC hDC, FRAME_INFO* pFrame, _INTEL_INFO_EX* pBlock)
{
    if (!pFrame || !pBlock || !pBlock->pItems || pBlock->uItemCount > MOST_ITEMS)
        return;
    std::vector<LabelBox> vecPlaced;
    for (const INTEL_ITEM& item : std::span(pBlock->pItems, pBlock->uItemCount))
        DrawItem(hDC, item, vecPlaced);
}

void CGoodsInfoOverlay::DrawItem(HDC hDC, const INTEL_ITEM& item, std::vector<LabelBox>& vecPlaced)
{
    const double dCentreX = item.fLeft + item.fWidth * 0.5;
    const double dCentreY = item.fTop + item.fHeight * 0.5;
    if (!(std::abs(dCentreX) < FARTHEST && std::abs(dCentreY) < FARTHEST)) // or not a number
        return;
    const int iX = int(dCentreX * m_iWidth);
    const int iY = int(dCentreY * m_iHeight);
    const COLORREF color = ColorOf(item);
    wchar_t szName[64] = {};
    const int iLetters =
        MultiByteToWideChar(CP_OEMCP, 0, item.acName, std::min<int>(item.byNameLength, sizeof item.acName),
                            szName, int(std::size(szName)));

    LabelBox box{float(iX), 0, float(15 * iLetters + 4), 18};
    Place(box, vecPlaced);
    vecPlaced.push_back(box);
    const int iTop = int(box.fTop);

    const Lettering lettering = LetteringFor(m_iHeight);
    m_iLineStep = lettering.iLineStep;
    const LOGFONTW font{.lfHeight = lettering.iFontHeight, .lfWeight = 600};
    DrawWith(hDC, CreateFontIndirectW(&font), [&] {
        SetTextColor(hDC, WHITE);
        SetBkColor(hDC, color);
        TextOutW(hDC, iX + 1, iTop, szName, iLetters);
    });
    DrawWith(hDC, CreatePen(PS_SOLID, 3, color), [&] { Ellipse(hDC, iX - 2, iY - 2, iX + 2, iY + 2); });
    DrawWith(hDC, CreatePen(PS_SOLID, 2, color), [&] {
        MoveToEx(hDC, iX, iY, nullptr);
        LineTo(hDC, iX, iTop);
    });
}

// Labels keep below the window's title, and each below those that it would cover.
void CGoodsInfoOverlay::Place(LabelBox& box, const std::vector<LabelBox>& vecPlaced) const
{
    if (vecPlaced.empty() && box.fTop < 25)
        box.fTop += 25;
    const auto IsInTheWay = [&box](const LabelBox& placed) {
        return box.fTop < 24 || (std::abs(placed.fLeft - box.fLeft) < (placed.fWidth + box.fWidth) * 0.5F &&
                                 std::abs(placed.fTop - box.fTop) < (placed.fHeight + box.fHeight) * 0.5F);
    };
    while (std::ranges::any_of(vecPlaced, IsInTheWay))
        box.fTop += float(m_iLineStep);
}
