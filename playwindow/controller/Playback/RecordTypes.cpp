/*
 * Finds the name, index and colour with which a recording is shown. For a file, LookOf goes by its
 * kind: continuous and Nubra files are looked up by their record type in one of two tables, normal
 * or ATM, while the other kinds it knows have a fixed look. The functions that take a bare record
 * type go straight to the table. NameOf and Paint then turn the look into a translated text or a
 * brush.
 */
#include "playwindow/controller/Playback/RecordTypes.h"

#include <Replora/Replora.h>

#include <QtCore/QCoreApplication>

#include <algorithm>
#include <span>

namespace KestroPlayWindow {

namespace {

using Replora::CPlaybackFile;

// Cannot be mistaken for a real colour here, as qRgb sets the alpha to 255 and Blue has it written
// out.
constexpr QRgb Unchanged = 0;
constexpr QRgb Blue = 0xFF2196F3;
constexpr QRgb Green = qRgb(21, 184, 155);
constexpr QRgb Yellow = qRgb(247, 199, 5);
constexpr QRgb Pink = qRgb(248, 71, 126);
constexpr QRgb Brown = qRgb(197, 113, 45);

struct Look
{
    const char* szName = nullptr;
    int iIndex = -1;
    QRgb color = Unchanged;
};

struct RecordTypes
{
    // Both ends belong to the range; a single type has the same number twice.
    int iFirst;
    int iLast;
    Look look;
};

// The ranges do not overlap, so their order does not matter. Numbers in the gaps, such as 7, 8 or
// 14, get the look for unknown types. The names are keys for the translation: a changed one is
// shown untranslated until the translations follow.
constexpr RecordTypes aNormalTypes[] = {
    {0, 0, {"Timming", 1, Blue}},
    {1, 1, {"MotionDetection", 2, Pink}},
    {2, 2, {"Alarm", 4, Pink}},
    {3, 3, {"AlarmMotion", 3, Pink}},
    {4, 4, {"Alarm&Motion", 5, Pink}},
    {5, 5, {"Command", 6, Green}},
    {6, 6, {"ManualRecording", 8, Yellow}},
    {9, 9, {"IntelligentVideo", 9, Pink}},
    {10, 10, {"PIRAlarm", 10, Pink}},
    {11, 11, {"WirelessAlarm", 11, Pink}},
    {12, 12, {"EmergencyAlarm", 12, Pink}},
    {13, 13, {"AllEvents", 7, Pink}},
    {15, 20, {"VCADetection", 19, Pink}},
    {22, 22, {"ANRVideoFile", 22, Pink}},
    {23, 23, {"HotSpareVideoFile", 23, Pink}},
    {25, 25, {"2OOVP7QF", 25, Pink}},
    {34, 34, {"VCADetection", 19, Pink}},
    {36, 38, {"VCADetection", 19, Pink}},
    {42, 42, {"VCADetection", 19, Pink}},
    {255, 255, {"All", -1, Unchanged}},
    {1000, 1000, {"Tag", 26, Pink}},
};

// The same number can mean something else here: 2 is "Alarm" with index 4 above, but
// "ApproachingAlarm" with index 14 in this table.
constexpr RecordTypes aAtmTypes[] = {
    {0, 0, {"Timming", 1, qRgb(99, 125, 236)}}, {1, 1, {"MotionDetection", 2, qRgb(243, 186, 112)}},
    {2, 2, {"ApproachingAlarm", 14, Brown}},    {3, 3, {"Cash-outAlarm", 15, Brown}},
    {4, 4, {"Cash-inAlarm", 16, Brown}},        {5, 5, {"Command", 6, Green}},
    {6, 6, {"ManualRecording", 8, Yellow}},     {7, 7, {"VibratingAlarm", 17, Brown}},
    {8, 8, {"EnviromentalAlarm", 18, Brown}},   {9, 9, {"IntelligentVideo", 9, Pink}},
    {10, 10, {"PIRAlarm", 10, Pink}},           {11, 11, {"WirelessAlarm", 11, Pink}},
    {12, 12, {"EmergencyAlarm", 12, Pink}},     {13, 13, {"AllEvents", 7, Pink}},
    {15, 20, {"VCADetection", 19, Pink}},       {255, 255, {"All", -1, Unchanged}},
};

// Type 17, for example, falls into 15 to 20 and gives "VCADetection" with index 19.
Look Find(std::span<const RecordTypes> table, int iRecordType, const Look& unknown)
{
    const auto it = std::ranges::find_if(table, [=](const RecordTypes& types) {
        return iRecordType >= types.iFirst && iRecordType <= types.iLast;
    });
    return it == table.end() ? unknown : it->look;
}

Look NormalLook(int iRecordType)
{
    // An unknown type has no name and index -1, but is still painted pink.
    return Find(aNormalTypes, iRecordType, {nullptr, -1, Pink});
}

Look AtmLook(int iRecordType)
{
    // Unlike in NormalLook, an unknown type has no colour either: type 14 is pink there and leaves
    // the brush alone here.
    return Find(aAtmTypes, iRecordType, {});
}

struct FileLook
{
    Look look;
    int iSegmentType;
};

// Whether a file's ATM flag counts: not at all, for index and colour but not for the name, or for
// all three.
enum class Atm { Never, ButForTheName, ByFlag };

template <class File>
FileLook LookByRecordType(const CPlaybackFile& file, Atm atm)
{
    const auto* pTyped = dynamic_cast<const File*>(&file);
    // The kind is only a number, so the class is checked as well. If they disagree, the file gets
    // an empty look and its kind as segment type.
    if (!pTyped)
        return {{}, file.GetFileType()};
    const int iType = pTyped->GetRecordType();
    Look look = atm != Atm::Never && pTyped->IsAtm() ? AtmLook(iType) : NormalLook(iType);
    // An ATM file of type 2 thus has index 14 and brown from the ATM table, but the name "Alarm"
    // from the normal one.
    if (atm == Atm::ButForTheName)
        look.szName = NormalLook(iType).szName;
    return {look, iType};
}

FileLook LookOf(const CPlaybackFile& file)
{
    const int iKind = file.GetFileType();
    switch (iKind) {
    case CPlaybackFile::DVR_CONTINUOUS:
        return LookByRecordType<Replora::CDVRContinuousFile>(file, Atm::ByFlag);
    case CPlaybackFile::NAS_CONTINUOUS:
        return LookByRecordType<Replora::CNASContinuousFile>(file, Atm::ButForTheName);
    case CPlaybackFile::NVR_CONTINUOUS:
        return LookByRecordType<Replora::CNVRContinuousFile>(file, Atm::ByFlag);
    case CPlaybackFile::NUBRA:
        return LookByRecordType<Replora::CNubraFile>(file, Atm::Never);
    case CPlaybackFile::DVR_LABEL:
        if (!dynamic_cast<const Replora::CDVRLabelFile*>(&file))
            break;
        // Name, index and segment type are those of entry 1000 in the normal table; only the
        // colour differs.
        return {{"Tag", 26, qRgb(255, 239, 11)}, 1000};
    case CPlaybackFile::AUDIO_CONTINUOUS:
        return {{"MotionDetection", 29, Blue}, iKind};
    case 2:
        return {{nullptr, 20, Brown}, iKind};
    case 6:
    case 7:
        // These two kinds share the segment type 19 instead of keeping their own number, as the
        // other fixed looks without a record type do.
        return {{"VCADetection", 27, qRgb(255, 0, 0)}, 19};
    case 9:
    case 10:
        return {{nullptr, 28, qRgb(240, 96, 64)}, iKind};
    default:
        break;
    }
    // Reached by unknown kinds and by a label of another class: no name, index -1, no colour, and
    // the kind itself as segment type.
    return {{}, iKind};
}

QString NameOf(const Look& look)
{
    return look.szName ? QCoreApplication::translate("CParsePlaybackFile", look.szName) : QString();
}

void Paint(const Look& look, CParsePlaybackFile::TimeSegmentParam& segment)
{
    // Without a colour, the segment keeps the brush that the caller has given it.
    if (look.color != Unchanged)
        segment.brush = QBrush(QColor(look.color));
}

} // namespace

QString CParsePlaybackFile::GetRecordTypeName(const CPlaybackFile* pFile)
{
    return pFile ? NameOf(LookOf(*pFile).look) : QString();
}

int CParsePlaybackFile::GetRecordTypeIndex(const CPlaybackFile* pFile)
{
    return pFile ? LookOf(*pFile).look.iIndex : -1;
}

void CParsePlaybackFile::GetTimeSegmentParam(const CPlaybackFile* pFile, TimeSegmentParam& segment)
{
    if (!pFile)
        return;
    const FileLook file = LookOf(*pFile);
    // Set for every file, even one whose look has no colour and so leaves the brush as it was.
    segment.iKind = file.iSegmentType;
    Paint(file.look, segment);
}

QString CParsePlaybackFile::GetNormalRecordTypeName(int iRecordType)
{
    return NameOf(NormalLook(iRecordType));
}

QString CParsePlaybackFile::GetAtmRecordTypeName(int iRecordType)
{
    return NameOf(AtmLook(iRecordType));
}

int CParsePlaybackFile::GetNormalRecordTypeIndex(int iRecordType)
{
    return NormalLook(iRecordType).iIndex;
}

int CParsePlaybackFile::GetAtmRecordTypeIndex(int iRecordType)
{
    return AtmLook(iRecordType).iIndex;
}

void CParsePlaybackFile::SetNormalRecordTypeColor(int iRecordType, TimeSegmentParam& segment)
{
    // Of the normal types only 255 leaves the brush alone, since unknown ones are pink.
    Paint(NormalLook(iRecordType), segment);
}

void CParsePlaybackFile::SetAtmRecordTypeColor(int iRecordType, TimeSegmentParam& segment)
{
    Paint(AtmLook(iRecordType), segment);
}

} // namespace KestroPlayWindow
