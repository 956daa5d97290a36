/*
 * Builds a grid of 640 by 360 temperatures for one camera and moment, and answers from it with
 * readings or a coloured image. The constructor works in layers that blend over what is there
 * already: the empty place, then the camera's heat source, then whatever is sighted. At looks up
 * one cell, Over gathers many of them through Samples, and FalseColours turns the whole grid into
 * pixels. Callers speak in fractions of the picture, the grid in cells. The empty places and the
 * palette are kept between calls and shared by the threads.
 */
#include "site/picture/HeatMap.h"

#include "site/Scene.h"
#include "site/picture/Canvas.h"
#include "site/picture/PlacePainter.h"
#include "site/picture/TargetPainter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <mutex>
#include <numeric>

namespace host {

namespace {

constexpr int Columns = 640;
constexpr int Rows = 360;
constexpr QRect Sensor(0, 0, Columns, Rows);

constexpr float FloorCelsius = 12;
constexpr int FloorGrey = 128;
// A grey of 228 thus gives 12 + 0.035 * 100 = 15.5 °C, and black about 7.5 °C.
constexpr float CelsiusPerGrey = 0.035f; // what is bright has been warmed by its lamp
constexpr float PersonCelsius = 34;
constexpr float CarCelsius = 24;

QRectF Scaled(const QRectF& rect, double dX, double dY)
{
    return {rect.x() * dX, rect.y() * dY, rect.width() * dX, rect.height() * dY};
}

QPointF Fraction(const Camera& camera, double dRight, double dUp, double dAway)
{
    const QPointF point = Eye::Of(camera.place).Point(dRight, dUp, dAway);
    return {point.x() / Eye::Width, point.y() / Eye::Height};
}

// Painting a place is costly and its result does not change, so it is done once per place. The
// caller gets a copy, which it may warm without touching the stored one.
std::vector<float> EmptyPlace(Place place)
{
    static std::mutex mutex;
    static std::map<Place, std::vector<float>> places;
    // Held while painting too: a second thread that wants the same place waits for it and does not
    // see a half-filled vector.
    const std::lock_guard lock(mutex);
    // The lookup creates an empty vector for a new place, and empty means not painted yet.
    std::vector<float>& celsius = places[place];
    if (!celsius.empty())
        return celsius;

    QImage image(Sensor.size(), QImage::Format_RGB32);
    QPainter painter(&image);
    painter.scale(Columns / Eye::Width, Rows / Eye::Height);
    PaintPlace(painter, place, ExtentOf(place, false));
    painter.end();
    // A 32-bit format has no padding at the end of a row, so one index can run through all rows.
    const auto* pixels = reinterpret_cast<const QRgb*>(image.constBits());
    for (int i = 0; i < Columns * Rows; ++i)
        celsius.push_back(FloorCelsius + CelsiusPerGrey * static_cast<float>(qGray(pixels[i]) - FloorGrey));
    return celsius;
}

// Its own temperature wavers a little; the air around it cools with the distance.
void AddSource(std::vector<float>& celsius, const Camera& camera, double dSeconds)
{
    const HeatSource& heat = camera.heat;
    const QRectF body = Scaled(Eye::Of(camera.place).Upright(heat.dRight, heat.dAway, heat.metres),
                               Columns / Eye::Width, Rows / Eye::Height);
    // Wavers by 0.4 degrees to either side, once in about 19 seconds.
    const double own = heat.iCelsius + 0.4 * std::sin(dSeconds / 3);
    const double reach = body.width();
    // Only cells within one body width of the source can change. Cutting with the sensor keeps the
    // indices below inside the grid; a source out of sight leaves an empty rectangle and no loop.
    const QRect warmed = body.adjusted(-reach, -reach, reach, reach).toAlignedRect() & Sensor;
    for (int y = warmed.top(); y <= warmed.bottom(); ++y) {
        for (int x = warmed.left(); x <= warmed.right(); ++x) {
            // Zero inside the body, otherwise the way to its nearest edge or corner.
            const double distance = std::hypot(std::max({body.left() - x, x - body.right(), 0.0}),
                                               std::max({body.top() - y, y - body.bottom(), 0.0}));
            // The body takes the source's temperature entirely. Just outside the share drops to
            // 0.4, and halfway through the reach it is 0.4 * 0.125 = 0.05.
            const double part = distance == 0 ? 1 : 0.4 * std::pow(std::max(1 - distance / reach, 0.0), 3);
            float& here = celsius[y * Columns + x];
            here += static_cast<float>((own - here) * part);
        }
    }
}

// The figure is painted as the other cameras show it; its shadow is not warm.
void AddTarget(std::vector<float>& celsius, const Sighting& sighting, double dSeconds)
{
    constexpr int shadow = 100; // the highest alpha of one
    const QRectF rect = Scaled(sighting.rect, Columns, Rows);
    const QRect covered = rect.toAlignedRect().adjusted(-2, -2, 2, 2) & Sensor;
    if (covered.isEmpty())
        return;
    QImage figure(covered.size(), QImage::Format_ARGB32_Premultiplied);
    // A new image holds arbitrary pixels, and their alpha would count as warmth below.
    figure.fill(Qt::transparent);
    QPainter painter(&figure);
    PaintTarget(painter, rect.translated(-covered.topLeft()), sighting.target, sighting.bFacing, dSeconds);
    painter.end();

    const float body = sighting.target.kind == TargetKind::Person ? PersonCelsius : CarCelsius;
    for (int y = 0; y < covered.height(); ++y) {
        const auto* pixels = reinterpret_cast<const QRgb*>(figure.constScanLine(y));
        float* row = &celsius[(covered.top() + y) * Columns + covered.left()];
        for (int x = 0; x < covered.width(); ++x) {
            // An alpha of 100 or less counts for nothing and 255 for everything; 178 gives 78 /
            // 155, about half.
            const float part = static_cast<float>(std::max(qAlpha(pixels[x]) - shadow, 0)) / (255 - shadow);
            const float own = body + static_cast<float>(qGray(pixels[x]) - FloorGrey) / 80; // skin is warmest
            row[x] += (own - row[x]) * part;
        }
    }
}

constexpr int StepsPerDegree = 10;
using Palette = std::array<QRgb, 100 * StepsPerDegree>; // from 0 °C on

// Most colours go to the few degrees that tell the things of a cold room apart.
Palette MakePalette()
{
    const std::pair<double, QColor> stops[] = {
        {0, {2, 2, 12}},      {8.5, {8, 6, 44}},     {12, {52, 16, 118}},
        {16, {150, 30, 140}}, {24, {222, 72, 70}},   {33, {250, 150, 24}},
        {38, {255, 224, 80}}, {80, {255, 255, 240}}, {100, Qt::white}};
    Palette palette;
    // Points at the lower of the two stops around the current temperature. One step forward at a
    // time is enough because the stops lie more than a tenth of a degree apart, and the last step,
    // 99.9, stays below the last stop, so stop[1] exists throughout.
    const auto* stop = stops;
    for (std::size_t step = 0; step < palette.size(); ++step) {
        const double celsius = static_cast<double>(step) / StepsPerDegree;
        if (celsius >= stop[1].first)
            ++stop;
        // At 20 °C, between the stops 16 and 24, the part is 0.5.
        const double part = (celsius - stop[0].first) / (stop[1].first - stop[0].first);
        palette[step] = Mix(stop[0].second, stop[1].second, part).rgb();
    }
    return palette;
}

// The corners are always among the samples. A line gets 199 points between its ends, an area the
// centres of those of 576 cells that lie inside it; one too thin to hold a centre still has its
// corners.
std::vector<QPointF> Samples(const QPolygonF& shape)
{
    constexpr int alongLine = 200;
    constexpr int acrossArea = 24;
    std::vector<QPointF> samples(shape.begin(), shape.end());
    if (shape.size() == 2)
        for (int step = 1; step < alongLine; ++step)
            samples.push_back(shape[0] + (shape[1] - shape[0]) * step / alongLine);
    if (shape.size() > 2) {
        const QRectF box = shape.boundingRect();
        for (int cell = 0; cell < acrossArea * acrossArea; ++cell) {
            const QPointF point(box.x() + box.width() * (cell % acrossArea + 0.5) / acrossArea,
                                box.y() + box.height() * (cell / acrossArea + 0.5) / acrossArea);
            if (shape.containsPoint(point, Qt::WindingFill))
                samples.push_back(point);
        }
    }
    return samples;
}

} // namespace

bool MeasuresHeat(const Camera& camera)
{
    return !camera.heat.metres.isEmpty();
}

std::vector<QPolygonF> HeatRules(const Camera& camera)
{
    if (!MeasuresHeat(camera) || camera.picture == PictureKind::Thermal)
        return {};
    const HeatSource& heat = camera.heat;
    // The area begins 0.7 of the source's width to the right of the position given for it, and is
    // 3 wide and 2.4 high, standing on the ground.
    const double beside = heat.dRight + heat.metres.width() * 0.7;
    const QRectF area(Fraction(camera, beside, 2.4, heat.dAway), Fraction(camera, beside + 3, 0, heat.dAway));
    return {QVector{Fraction(camera, heat.dRight, heat.metres.height() / 2, heat.dAway)},
            QVector{Fraction(camera, -2, 0, heat.dAway * 0.6), Fraction(camera, 2.6, 0, heat.dAway * 0.65)},
            QVector{area.topLeft(), area.topRight(), area.bottomRight(), area.bottomLeft()}};
}

HeatMap::HeatMap(const Camera& camera, std::int64_t iMilliseconds) : m_vecCelsius(EmptyPlace(camera.place))
{
    const double seconds = static_cast<double>(iMilliseconds) / 1000;
    if (MeasuresHeat(camera))
        AddSource(m_vecCelsius, camera, seconds);
    for (const Sighting& sighting : Scene::At(camera.strGuid, iMilliseconds))
        AddTarget(m_vecCelsius, sighting, seconds);
}

float HeatMap::At(const QPointF& point) const
{
    const auto cell = [](double fraction, int count) {
        // Fractions outside the picture read the cell at its edge: 1.0 gives the last column, 639,
        // and anything not above 0 the first.
        return fraction > 0 ? static_cast<int>(std::min(fraction * count, count - 1.0)) : 0;
    };
    return m_vecCelsius[cell(point.y(), Rows) * Columns + cell(point.x(), Columns)];
}

HeatMap::Range HeatMap::Over(const QPolygonF& shape) const
{
    std::vector<float> readings;
    for (const QPointF& point : Samples(shape))
        readings.push_back(At(point));
    // A shape without points has no lowest or highest, so its range stays all zeros.
    if (readings.empty())
        return {};
    const auto [lowest, highest] = std::ranges::minmax(readings);
    return {lowest, highest,
            std::reduce(readings.begin(), readings.end()) / static_cast<float>(readings.size())};
}

QImage HeatMap::FalseColours() const
{
    // Made at the first call; the language lets other threads wait until it is complete.
    static const Palette palette = MakePalette();
    QImage image(Sensor.size(), QImage::Format_RGB32);
    auto* pixel = reinterpret_cast<QRgb*>(image.bits());
    for (const float celsius : m_vecCelsius)
        *pixel++ =
            palette[std::clamp<int>(static_cast<int>(celsius * StepsPerDegree), 0, palette.size() - 1)];
    return image;
}

} // namespace host
