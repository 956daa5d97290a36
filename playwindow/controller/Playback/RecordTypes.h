#pragma once
// Why a recording was made: the name of its record type, that type's place in lists, and its colour on the
// time slider. Recorders at cash machines number the types in a way of their own. Unknown: no name, place -1.

#include <KestroGUIToolkit/TimeSlider.h>

namespace Replora {
class CPlaybackFile;
}

namespace KestroPlayWindow {

class CParsePlaybackFile
{
public:
    using TimeSegmentParam = KestroGUIToolkit::struTimeSliderData::TimeSegmentParam;

    static QString GetRecordTypeName(const Replora::CPlaybackFile* pFile);
    static int GetRecordTypeIndex(const Replora::CPlaybackFile* pFile);
    static void GetTimeSegmentParam(const Replora::CPlaybackFile* pFile,
                                    TimeSegmentParam& segment); // not its times

    static QString GetNormalRecordTypeName(int iRecordType);
    static QString GetAtmRecordTypeName(int iRecordType);
    static int GetNormalRecordTypeIndex(int iRecordType);
    static int GetAtmRecordTypeIndex(int iRecordType);
    static void SetNormalRecordTypeColor(int iRecordType, TimeSegmentParam& segment);
    static void SetAtmRecordTypeColor(int iRecordType, TimeSegmentParam& segment);
};

} // namespace KestroPlayWindow
