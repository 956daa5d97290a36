#include "playwindow/common/TemperatureTip.h"

#include <QtCore/QCoreApplication>

#include <cstdlib>

namespace KestroPlayWindow {

namespace {

constexpr int Reach = 5; // pixels

QPolygon PressableRegion(const QPolygon& outline)
{
    const QPoint right(Reach, 0);
    const QPoint down(0, Reach);
    if (outline.size() == 1) {
        const QPoint point = outline.first();
        return QPolygon(
            {point - right - down, point - right + down, point + right + down, point + right - down});
    }
    if (outline.size() == 2) {
        const QPoint from = outline.first();
        const QPoint to = outline.last();
        // A steep line that grew only up and down would stay as thin as it is.
        const QPoint side = std::abs(to.y() - from.y()) > std::abs(to.x() - from.x()) ? right : down;
        return QPolygon({from - side, from + side, to + side, to - side});
    }
    return outline;
}

TemperatureInfo AsInfo(const Avlume::TemperatureData& reading)
{
    return {reading.fMax,     reading.fMin,  reading.fAverage, reading.fDifference,
            reading.fCurrent, reading.iUnit, !reading.bValid,  reading.iType};
}

QString UnitText(const TemperatureTip& tip, int iUnit)
{
    switch (iUnit) {
    case Avlume::TEMPERATURE_CELSIUS:
        return QCoreApplication::translate(tip.szContext, "DegreeC");
    case Avlume::TEMPERATURE_FAHRENHEIT:
        return QCoreApplication::translate(tip.szContext, "DegreeF");
    case Avlume::TEMPERATURE_KELVIN:
        return tip.szKelvinKey ? QCoreApplication::translate(tip.szContext, tip.szKelvinKey) : "K";
    default:
        return {};
    }
}

} // namespace

QString TemperatureTip::At(const QPoint& ptPress, const Avlume::TemperatureData* pReading,
                           const QMap<int, QPolygon>& mapRegions,
                           const std::function<TemperatureInfo(int)>& ruleTemperatures) const
{
    if (pReading)
        return Text(AsInfo(*pReading));
    const std::optional<int> rule = RuleAt(mapRegions, ptPress);
    return rule ? Text(ruleTemperatures(*rule)) : QString();
}

QString TemperatureTip::Text(const TemperatureInfo& info) const
{
    if (info.bInvalid)
        return {};
    const auto line = [&](const char* szKey, float fValue) {
        const double dShown = bRounded ? RoundTemperature(fValue) : fValue;
        return QCoreApplication::translate(szContext, szKey).arg(dShown) + UnitText(*this, info.iUnit);
    };
    if (info.iRuleType == Avlume::THERMOMETRY_POINT)
        return line("CurrentTemperature%1", info.fCurrentTemperature);

    QStringList listLines{line("AverageTemperature%1", info.fAverageTemperature),
                          line("MaxTemperature%1", info.fMaxTemperature),
                          line("MinTemperature%1", info.fMinTemperature)};
    if (info.iRuleType != Avlume::THERMOMETRY_LINE)
        listLines << line("TemperatureDifference%1", info.fTemperatureDifference);
    return listLines.join('\n');
}

std::optional<int> TemperatureTip::RuleAt(const QMap<int, QPolygon>& mapRegions, const QPoint& ptPress)
{
    for (auto it = mapRegions.begin(); it != mapRegions.end(); ++it)
        if (PressableRegion(it.value()).containsPoint(ptPress, Qt::WindingFill))
            return it.key();
    return std::nullopt;
}

} // namespace KestroPlayWindow
