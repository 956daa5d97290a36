#pragma once
// What a camera's pan-tilt head can do.
// A limit or default without a value is one that the device does not tell.

#include "Traitbook/Record.h"

#include <optional>
#include <vector>

namespace Traitbook {

struct Track : Record
{
    using Record::Record;

    bool bTrackEnable = false; // follows a target by itself
};

struct Preset : Record
{
    using Record::Record;

    bool bPresent = false;
    std::optional<int> iMaxPresetNum;
    bool bPresetName = false; // names live on the device
    std::optional<int> iMaxNameLen;
    std::vector<int> vecSpecialNo; // presets with a meaning of their own; empty: the usual ones
};

struct Patrol : Record
{
    using Record::Record;

    struct Range
    {
        int iMin = 0;
        int iMax = 0;
    };

    std::optional<int> iMaxPatrolNum;
    std::optional<int> iMaxPointNum; // in one patrol
    std::optional<Range> struStayTime;
    std::optional<int> iDefaultStayTime;
    std::optional<Range> struSpeed;
    std::optional<int> iDefaultSpeed;
};

struct Pattern : Record
{
    using Record::Record;

    bool bSupport = false;
    unsigned uMinPatternNo = 0;
    unsigned uMaxPatternNo = 0;
};

template <typename T>
struct OptElement : Record
{
    using Record::Record;

    bool bPresent = false;
    std::vector<T> vecOptions;
    std::vector<std::string> vecAttributes;
};

// The patrols stored on a device.
class CPTZPatrolListCfg : public Record
{
public:
    using Record::Record;

    struct Point
    {
        int iPresetNo = 0;
        int iDwell = 0;
        int iSpeed = 0;
    };
    struct Path
    {
        int iPatrolNo = 0;
        std::vector<Point> vecPoints;
    };

    std::vector<Path> vecPatrols;
};

} // namespace Traitbook
