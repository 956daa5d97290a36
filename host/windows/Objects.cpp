#include "Objects.h"

#include <QtGui/QFontMetrics>

#include <algorithm>
#include <map>
#include <mutex>

namespace {

// Handles are numbers, not addresses: one that was deleted while selected is simply unknown.
struct ObjectTable
{
    std::mutex mutex;
    std::map<uintptr_t, GdiObject> mapObjects;
    uintptr_t uLast = 0;
};

ObjectTable& Table()
{
    static ObjectTable table;
    return table;
}

HGDIOBJ Add(GdiObject object)
{
    ObjectTable& table = Table();
    const std::lock_guard lock(table.mutex);
    table.mapObjects.emplace(++table.uLast, std::move(object));
    return reinterpret_cast<HGDIOBJ>(table.uLast);
}

} // namespace

std::optional<GdiObject> FindObject(HGDIOBJ hObject)
{
    ObjectTable& table = Table();
    const std::lock_guard lock(table.mutex);
    const auto it = table.mapObjects.find(reinterpret_cast<uintptr_t>(hObject));
    return it == table.mapObjects.end() ? std::nullopt : std::optional<GdiObject>(it->second);
}

HPEN CreatePen(int, int iWidth, COLORREF color)
{
    return Add(QPen(ToColor(color), std::max(1, iWidth), Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
}

HBRUSH CreateSolidBrush(COLORREF color)
{
    return Add(QBrush(ToColor(color)));
}

HFONT CreateFontIndirectW(const LOGFONTW* pFont)
{
    QFont font;
    const int iHeight = static_cast<int>(std::abs(pFont->lfHeight));
    if (iHeight > 0) {
        font.setPixelSize(iHeight);
        if (pFont->lfHeight > 0)
            font.setPixelSize(std::max(1, iHeight * iHeight / QFontMetrics(font).height()));
    }
    if (pFont->lfWeight >= 600)
        font.setWeight(pFont->lfWeight >= 700 ? QFont::Bold : QFont::DemiBold);
    if (pFont->lfWidth > 0) {
        const int iOwnWidth = std::max(1, QFontMetrics(font).averageCharWidth());
        font.setStretch(std::clamp(static_cast<int>(pFont->lfWidth) * 100 / iOwnWidth, 50, 200));
    }
    return Add(font);
}

BOOL DeleteObject(HGDIOBJ hObject)
{
    ObjectTable& table = Table();
    const std::lock_guard lock(table.mutex);
    return static_cast<BOOL>(table.mapObjects.erase(reinterpret_cast<uintptr_t>(hObject)));
}
