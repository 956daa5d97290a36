#include "playwindow/common/ThermometryResult.h"

#include <ArvexSDK/Records.h>

#include <QtCore/QString>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>

namespace KestroPlayWindow {

namespace {

constexpr float Thousandths = 1000;
constexpr float FarOutside = 1000; // pictures; keeps every pixel within an int

QPolygon ShapeOf(const Avlume::ThermometryRule& rule, const QSize& picture)
{
    QPolygon shape;
    const int iCount = std::clamp(rule.iPointCount, 0, Avlume::ThermometryRule::MaxPoints);
    for (const auto& point : std::span(rule.struPoints, iCount))
        if (const auto pixel = ToPixels(point.iX / Thousandths, point.iY / Thousandths, picture))
            shape << *pixel;
    return shape;
}

} // namespace

void ThermometryResult::Assign(const unsigned char* pData, unsigned uLength)
{
    m_block = {};
    m_bNoData = uLength == 0;
    if (pData && uLength <= sizeof m_block)
        std::memcpy(static_cast<void*>(&m_block), pData, uLength);
}

QMap<int, QPolygon> ThermometryResult::Regions(const QSize& picture) const
{
    QMap<int, QPolygon> mapRegions;
    for (int iRule = 0; iRule < Avlume::ThermometryBlock::MaxRules; ++iRule) {
        const QPolygon shape = ShapeOf(m_block.struRules[iRule], picture);
        if (shape.isEmpty())
            continue;
        mapRegions.insert(iRule, shape);
        if (mapRegions.size() == m_block.byRuleCount)
            break;
    }
    return mapRegions;
}

TemperatureInfo ThermometryResult::Temperatures(int iRuleIndex) const
{
    if (m_bNoData || iRuleIndex < 0 || iRuleIndex >= Avlume::ThermometryBlock::MaxRules)
        return {.bInvalid = true};

    const Avlume::ThermometryRule& rule = m_block.struRules[iRuleIndex];
    const bool bPoint = rule.iType == Avlume::THERMOMETRY_POINT;
    const float fMax = bPoint ? 0 : rule.fMax;
    const float fMin = bPoint ? 0 : rule.fMin;
    const float fDifference = rule.iType == Avlume::THERMOMETRY_AREA ? rule.fDifference : 0;

    TemperatureInfo info{.iUnit = m_block.iUnit, .iRuleType = rule.iType};
    info.bInvalid = std::ranges::all_of(std::array{rule.fAverage, fMax, fMin, fDifference}, IsNearZero);
    if (info.bInvalid)
        return info;
    (bPoint ? info.fCurrentTemperature : info.fAverageTemperature) = RoundTemperature(rule.fAverage);
    info.fMaxTemperature = RoundTemperature(fMax);
    info.fMinTemperature = RoundTemperature(fMin);
    info.fTemperatureDifference = RoundTemperature(fDifference);
    return info;
}

bool IsNearZero(float fValue)
{
    return std::abs(static_cast<double>(fValue)) <= 1e-5;
}

float RoundTemperature(float fValue)
{
    return QString::number(fValue, 'f', 1).toFloat();
}

std::optional<QPoint> ToPixels(float fX, float fY, const QSize& picture)
{
    const bool bNumbers = std::abs(fX) < FarOutside && std::abs(fY) < FarOutside;
    if (!bNumbers || (IsNearZero(fX) && IsNearZero(fY)))
        return std::nullopt;
    return QPoint(static_cast<int>(picture.width() * fX), static_cast<int>(picture.height() * fY));
}

std::span<const ARVEX_VCA_POINT> RegionPoints(const ARVEX_SDK_MANUAL_THERMOMETRY& rule)
{
    return {rule.struRegion, std::min<std::size_t>(rule.dwPointNum, std::size(rule.struRegion))};
}

QPolygon Outline(const ARVEX_SDK_MANUAL_THERMOMETRY& rule, const QSize& picture)
{
    QPolygon outline;
    if (rule.byRuleCalibType > ManualLine)
        return outline;
    const bool bPoint = rule.byRuleCalibType == ManualPoint;
    for (const ARVEX_VCA_POINT& point : bPoint ? std::span(&rule.struPoint, 1) : RegionPoints(rule))
        if (const auto pixel = ToPixels(point.fX, point.fY, picture))
            outline << *pixel;
    return outline;
}

} // namespace KestroPlayWindow
