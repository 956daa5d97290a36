#pragma once
// One result of a thermal camera's rules, from a live or a recorded stream: their shapes and temperatures.

#include <Avlume/ThermometryBlock.h>

#include <QtCore/QMap>
#include <QtCore/QSize>
#include <QtGui/QPolygon>

#include <optional>
#include <span>

struct ARVEX_SDK_MANUAL_THERMOMETRY;
struct ARVEX_VCA_POINT;

// The temperatures of one rule, rounded to one decimal. Those that its type does not have are 0.
struct TemperatureInfo
{
    float fMaxTemperature = 0;
    float fMinTemperature = 0;
    float fAverageTemperature = 0;
    float fTemperatureDifference = 0;
    float fCurrentTemperature = 0;
    int iUnit = 0;
    bool bInvalid = false;
    int iRuleType = 0;
};

namespace KestroPlayWindow {

// A plain value: whoever shares one between threads guards it.
class ThermometryResult
{
public:
    // Length 0 says that the stream has no result. More than a block is not taken: there are no rules then.
    void Assign(const unsigned char* pData, unsigned uLength);

    QMap<int, QPolygon> Regions(const QSize& picture) const; // by rule index, in pixels
    TemperatureInfo Temperatures(int iRuleIndex) const;

private:
    Avlume::ThermometryBlock m_block;
    bool m_bNoData = false;
};

// Devices write 0 for what they have not measured or placed.
bool IsNearZero(float fValue);
float RoundTemperature(float fValue);

// Fractions of the picture as pixels. Nothing for the unused point (0, 0), and for what is no number.
std::optional<QPoint> ToPixels(float fX, float fY, const QSize& picture);

// Of a rule that the user drew.
enum ManualRuleKind { ManualPoint = 0, ManualFrame = 1, ManualLine = 2 };
std::span<const ARVEX_VCA_POINT> RegionPoints(const ARVEX_SDK_MANUAL_THERMOMETRY& rule);
QPolygon Outline(const ARVEX_SDK_MANUAL_THERMOMETRY& rule, const QSize& picture); // empty: it has none

} // namespace KestroPlayWindow
