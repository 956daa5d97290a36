#pragma once
// What a press on a thermal picture tells: the temperature there, else those of the rule under it.

#include "playwindow/common/ThermometryResult.h"

#include <Avlume/PlayBase.h>

#include <QtCore/QString>

#include <functional>

namespace KestroPlayWindow {

struct TemperatureTip
{
    const char* szContext = "";        // of the texts: the window's class name
    const char* szKelvinKey = nullptr; // null: a plain "K"
    bool bRounded = true;              // to one decimal

    // The text for a press at a pixel of the picture; empty when there is nothing to tell.
    // The reading is the player's for that pixel, null when it has none: only then do the rules count.
    QString At(const QPoint& ptPress, const Avlume::TemperatureData* pReading,
               const QMap<int, QPolygon>& mapRegions,
               const std::function<TemperatureInfo(int iRule)>& ruleTemperatures) const;

    QString Text(const TemperatureInfo& info) const; // one, three or four lines

    // The first rule there. Points and lines are hit from a few pixels away.
    static std::optional<int> RuleAt(const QMap<int, QPolygon>& mapRegions, const QPoint& ptPress);
};

} // namespace KestroPlayWindow
