#pragma once
// What every player has in common, and the records that come with its pictures.

#include <ctime>
#include <string>

// Blocks that the decoder hands on with a frame; see GoodsInfo.h.
struct FRAME_INFO;
struct _INTEL_INFO_EX;

namespace Avlume {

enum SnapshotType { SNAPSHOT_JPEG = 0, SNAPSHOT_BMP = 1 };

struct VideoFileInfo
{
    std::string strPath;
    std::string strText;
    std::time_t tBegin = -1;
    std::time_t tEnd = -1;
};

struct TemperatureData
{
    float fMax = 0;
    float fMin = 0;
    float fAverage = 0;
    float fDifference = 0;
    float fCurrent = 0;
    int iUnit = 0; // 0 Celsius, 1 Fahrenheit, 2 kelvin
    bool bValid = false;
    int iType = 0; // 3 a point, 2 average and limits, else all four
};

struct AdditionDataInfo
{
    int iType = 0;
    int iReserved = 0;
    const unsigned char* pBuffer = nullptr;
    int iLength = 0;
};

class CPlayBase
{
public:
    virtual ~CPlayBase() = default;

    // No player of the site looks for objects in its pictures, so there is nothing to pause.
    void pauseAnalyze(bool /*bPause*/) {}
};

} // namespace Avlume
