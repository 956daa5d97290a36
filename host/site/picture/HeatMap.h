#pragma once
// How warm everything is that a thermal camera sees at one moment. Colours, readings and rules all ask here.

#include "site/Site.h"

#include <QtGui/QImage>
#include <QtGui/QPolygonF>

#include <cstdint>
#include <vector>

namespace host {

bool MeasuresHeat(const Camera& camera);

// The shapes that a camera measures by itself, in fractions of its picture: a point on what it watches, a
// line across the way, and an area beside it. A camera that measures every point has none.
std::vector<QPolygonF> HeatRules(const Camera& camera);

class HeatMap
{
public:
    struct Range
    {
        float fMin = 0;
        float fMax = 0;
        float fAverage = 0;
    };

    HeatMap(const Camera& camera, std::int64_t iMilliseconds); // from any thread

    // Degrees Celsius; places are fractions of the picture.
    float At(const QPointF& point) const;
    Range Over(const QPolygonF& shape) const; // a point, a line or an area

    QImage FalseColours() const; // in the size of the sensor

private:
    std::vector<float> m_vecCelsius; // row by row
};

} // namespace host
