/*
 * Reads temperatures from a camera's heat map at one moment, either for the camera's rules or for
 * one spot. Both ways look the camera up first and return nothing when it is not found or does not
 * qualify. That differs from a block without rules and from a reading that is not valid, which are
 * answers.
 */
#include "Avlume/Thermometry.h"

#include "site/picture/HeatMap.h"

namespace host {

namespace {

Avlume::ThermometryRule Measure(const HeatMap& map, const QPolygonF& shape)
{
    const HeatMap::Range range = map.Over(shape);
    Avlume::ThermometryRule rule;
    // The number of points alone decides the type; anything but one or two counts as an area.
    rule.iType = shape.size() == 1   ? Avlume::THERMOMETRY_POINT
                 : shape.size() == 2 ? Avlume::THERMOMETRY_LINE
                                     : Avlume::THERMOMETRY_AREA;
    rule.fMin = range.fMin;
    rule.fMax = range.fMax;
    rule.fAverage = range.fAverage;
    rule.fDifference = range.fMax - range.fMin;
    // Fractions become rounded thousandths: 0.2504 is stored as 250.
    for (const QPointF& point : shape)
        rule.struPoints[rule.iPointCount++] = {qRound(point.x() * 1000), qRound(point.y() * 1000)};
    return rule;
}

} // namespace

std::optional<Avlume::ThermometryBlock> ThermometryBlockAt(const std::string& strCameraGuid,
                                                           std::int64_t iMilliseconds)
{
    Camera camera;
    if (!Site::Instance().GetCamera(strCameraGuid, camera) || !MeasuresHeat(camera))
        return std::nullopt;
    Avlume::ThermometryBlock block;
    const std::vector<QPolygonF> rules = HeatRules(camera);
    // A rule count of 0 is the answer here, and the heat map need not be built.
    if (rules.empty())
        return block;
    const HeatMap map(camera, iMilliseconds);
    for (const QPolygonF& shape : rules)
        block.struRules[block.byRuleCount++] = Measure(map, shape);
    return block;
}

std::optional<Avlume::TemperatureData> TemperatureAt(const std::string& strCameraGuid,
                                                     std::int64_t iMilliseconds, float fX, float fY)
{
    Camera camera;
    if (!Site::Instance().GetCamera(strCameraGuid, camera) || camera.picture != PictureKind::Thermal)
        return std::nullopt;
    Avlume::TemperatureData data;
    data.iType = Avlume::THERMOMETRY_POINT;
    // Both edges belong to the picture. Beside it, or for NaN, the comparison fails and no map is
    // built.
    data.bValid = fX >= 0 && fX <= 1 && fY >= 0 && fY <= 1;
    if (data.bValid)
        data.fCurrent = HeatMap(camera, iMilliseconds).At({fX, fY});
    return data;
}

} // namespace host
