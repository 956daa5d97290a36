#pragma once
// The ways in which views share the fisheye window.

#include <QtCore/QRect>
#include <QtCore/QString>

#include <span>

namespace orbiscope {

enum class ViewKind { Ptz, Circle, HalfPanorama, WholePanorama };

// The first view is of the given kind and all others turn. A panorama takes a strip above the grid.
struct Layout
{
    int iDisplayMode;
    const char* szName; // a text key; %1 is the number of views that turn
    ViewKind first;
    int iColumns;
    int iRows;

    bool HasStrip() const { return first == ViewKind::HalfPanorama || first == ViewKind::WholePanorama; }
    int ViewCount() const { return iColumns * iRows + HasStrip(); }
    int PtzCount() const { return ViewCount() - (first != ViewKind::Ptz); }
    ViewKind KindOf(int iView) const { return iView == 0 ? first : ViewKind::Ptz; }
    QRect Place(int iView, const QRect& room) const;
};

inline constexpr int MostViews = 9;

std::span<const Layout> Layouts();
const Layout& FindLayout(int iDisplayMode); // an unknown mode gives the one that a new window begins with

} // namespace orbiscope
