#pragma once
// Paints what a camera lays over its picture: the privacy mask, its rules, and what it measures.

#include "site/Site.h"

#include <QtGui/QPainter>

namespace host {

enum FireInformation { FireFrame = 1, HottestPoint = 4, FireFigures = 8 };

// What one viewer has chosen to see.
struct Overlays
{
    bool bMasked = true;
    int iFireInformation = 0;
    bool bRecorded =
        false; // a recording: the home view, and nothing of the camera's or the place's present state
    bool bHeatRules = false;
    bool bSmartRule = false;
    bool bExhaustGas = false;
};

inline bool HasSmartRule(const Camera& camera)
{
    return camera.place == Place::Gate;
}

inline bool MeasuresExhaustGas(const Camera& camera)
{
    return camera.place == Place::Ramp;
}

// The painter's units are the points of the camera's whole picture.
void PaintOverlays(QPainter& painter, const Camera& camera, const Overlays& overlays);

} // namespace host
