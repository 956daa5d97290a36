#pragma once
// What the handles of pens, brushes and fonts stand for.

#include "windows.h"

#include <QtGui/QBrush>
#include <QtGui/QFont>
#include <QtGui/QPen>

#include <optional>
#include <variant>

using GdiObject = std::variant<QPen, QBrush, QFont>;

// Empty for null and for a deleted object.
std::optional<GdiObject> FindObject(HGDIOBJ hObject);

inline QColor ToColor(COLORREF color)
{
    return QColor(color & 0xff, (color >> 8) & 0xff, (color >> 16) & 0xff);
}
