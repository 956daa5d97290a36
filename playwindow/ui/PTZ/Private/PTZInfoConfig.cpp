/*
 * Reads, writes and deletes patrols and presets, for ordinary devices and for fisheye views, and
 * reports the outcomes through signals. The slots take their target from TargetOf, which leaves
 * pCamera set only when the request fits the current camera and its stream exists. They then use
 * the fisheye or the ordinary stream and turn its records into CruisePathStruct and PresetStruct.
 * Readings that are no longer wanted at their start end without a signal, while writing and
 * deleting are carried out regardless. Patrols and presets are numbered from 1 here but from 0 in
 * the fisheye calls, so every crossing shifts by one.
 */
#include "playwindow/ui/PTZ/Private/PTZInfoConfig.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/Log.h"
#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/Private/PTZAbilityJudge.h"
#include "playwindow/ui/PTZ/Private/PTZCapabilities.h"
#include "playwindow/ui/PTZ/Private/PresetName.h"

#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>
#include <kestro/Errors.h>

#include <algorithm>
#include <cstdint>
#include <iterator>

namespace KestroPlayWindow {

using Fundra::Error::ErrorCode;
using Livora::FishEyeCruisePathInfo;
using Livora::FishEyePresetInfo;

namespace {

constexpr ErrorCode NO_ERROR{0, 0};
// Made here, not by the device: the request does not fit the target, or a call failed without
// leaving an error.
constexpr ErrorCode NOT_THE_CAMERA{0, 1};
// Fisheye paths with a higher index are passed over.
constexpr int MAX_FISHEYE_PATH = 300;

// The error of a call that this thread has just made; never none when it failed.
ErrorCode Outcome(bool bDone)
{
    // The last error is looked at only after a failure, since a successful call need not have
    // cleared an older one.
    const ErrorCode error = bDone ? NO_ERROR : Fundra::Error::GetLastError();
    return !bDone && error == NO_ERROR ? NOT_THE_CAMERA : error;
}

PresetNames MakePresetNames()
{
    // The memory comes from new[], so the deleter has to be the one for arrays. There is room for
    // MAX_PRESETS names however few the device has, and ListPresets may index up to the last of
    // them.
    return {new ARVEX_DVR_PRESET_NAME[MAX_PRESETS], std::default_delete<ARVEX_DVR_PRESET_NAME[]>()};
}

// --- points of patrols ---

std::vector<CruisePointStruct> PointsOf(const ARVEX_DVR_CRUISEPOINT_V50& record, int iLimit)
{
    std::vector<CruisePointStruct> vecPoints;
    // The device's limit may be larger than the record's array, so the smaller of the two bounds
    // the loop.
    const int iRecords = std::min(iLimit, int(std::size(record.struPoint)));
    for (int iPoint = 0; iPoint < iRecords; ++iPoint) {
        const ARVEX_DVR_CRUISEPOINT& from = record.struPoint[iPoint];
        // An unused place is skipped and does not end the patrol: presets 4, 0, 7 give two points,
        // 4 and 7. With by256Preset at 1 a place counts as used even when wPreset is 0.
        if (from.wPreset == 0 && from.by256Preset != 1)
            continue;
        CruisePointStruct point;
        point.iPresetNo = from.wPreset;
        point.iDwell = from.wDwell;
        point.iSpeed = from.bySpeed;
        vecPoints.push_back(point);
    }
    return vecPoints;
}

// A point that neither stays nor moves ends the path.
std::vector<CruisePointStruct> PointsOf(const std::vector<FishEyeCruisePathInfo>& vecPaths, int iPath)
{
    std::vector<CruisePointStruct> vecPoints;
    for (const FishEyeCruisePathInfo& path : vecPaths) {
        // iPath counts from 0, as the device does. Several entries with the same index would have
        // their points joined in order.
        if (path.iIndex != iPath || path.iIndex > MAX_FISHEYE_PATH)
            continue;
        for (const Livora::FishEyeCruisePoint& from : path.vecPoints) {
            // One of the two being zero is enough: a point with dwell 5 and speed 0 ends the path,
            // and the points behind it are not looked at.
            if (from.byDwell == 0 || from.bySpeed == 0)
                break;
            CruisePointStruct point;
            // The device's index 4 becomes preset 5; PositionOf takes the 1 off again when a
            // patrol is written.
            point.iPresetNo = from.struPreset.iIndex + 1;
            point.iKind = PresetStruct::FishEyePreset;
            point.iDwell = from.byDwell;
            point.iSpeed = from.bySpeed;
            vecPoints.push_back(point);
        }
    }
    return vecPoints;
}

// Takes whatever container has points with iPresetNo, iDwell and iSpeed, so the panel's points and
// those of the HTTP list share it.
template <class Points>
ARVEX_DVR_CRUISEPOINT_V50 MakeRecord(const Points& points)
{
    ARVEX_DVR_CRUISEPOINT_V50 record;
    record.dwSize = sizeof(record);
    // Points beyond the record's array are dropped without an error.
    const size_t uCount = std::min(points.size(), std::size(record.struPoint));
    for (size_t uPoint = 0; uPoint < uCount; ++uPoint) {
        ARVEX_DVR_CRUISEPOINT& point = record.struPoint[uPoint];
        point.wPreset = std::uint16_t(points[uPoint].iPresetNo);
        point.wDwell = std::uint16_t(points[uPoint].iDwell);
        // Only the low byte is kept: a speed of 300 would arrive as 44.
        point.bySpeed = std::uint8_t(points[uPoint].iSpeed);
    }
    return record;
}

// --- patrols of ordinary devices ---

// Some devices keep their patrols behind their HTTP API.
bool ReadListedPatrols(Livora::CPTZCtrlStream& stream, int iLogin, int iCount, int iPoints,
                       std::vector<CruisePathStruct>& vecPatrols)
{
    Traitbook::DeviceCap capability("");
    Traitbook::CPTZPatrolListCfg list("");
    // On false vecPatrols is untouched, so the caller can read the patrols one by one instead. An
    // empty list counts as false too.
    if (!Traitbook::DeviceCap::GetDeviceCapability(capability, iLogin) || !capability.bKaplet ||
        !stream.getCruiseByKaplet(list) || list.vecPatrols.empty())
        return false;
    for (const auto& listed : list.vecPatrols) {
        if (int(vecPatrols.size()) == iCount)
            break;
        // Numbered by place in the list, from 1, whatever number the device gave. The way through
        // MakeRecord and PointsOf applies the same limit and the same skipping of unused points as
        // for a patrol read singly.
        vecPatrols.push_back({int(vecPatrols.size()) + 1, PointsOf(MakeRecord(listed.vecPoints), iPoints)});
    }
    return true;
}

// What was read before the first refusal counts.
template <class Wanted>
ErrorCode ReadPatrols(Livora::CPTZCtrlStream& stream, int iCount, int iPoints, const Wanted& isWanted,
                      std::vector<CruisePathStruct>& vecPatrols)
{
    // isWanted is asked again before each slow call. When it turns false the loop ends without an
    // error, and the list holds only what was read so far.
    for (int iIndex = 0; iIndex < iCount && isWanted(); ++iIndex) {
        LogInfo("PlayWindow",
                Fundra::StringUtil::FormatString("xqv, m_pPTZCtrlStream->getCruise start i:%d", iIndex));
        ARVEX_DVR_CRUISEPOINT_V50 record;
        // Patrols are numbered from 1. If the fourth of eight is refused, vecPatrols holds 1 to 3
        // and the error is returned beside them.
        if (!stream.getCruise(record, iIndex + 1, true))
            return Outcome(false);
        vecPatrols.push_back({iIndex + 1, PointsOf(record, iPoints)});
        LogInfo("PlayWindow",
                Fundra::StringUtil::FormatString("xqv, m_pPTZCtrlStream->getCruise end i:%d", iIndex));
    }
    return NO_ERROR;
}

// --- patrols of fisheye views ---

// A point moves to the position itself, which only the preset knows.
FishEyePresetInfo PositionOf(const std::vector<FishEyePresetInfo>& vecPresets, int iPresetNo)
{
    const auto it = std::find_if(vecPresets.begin(), vecPresets.end(), [=](const FishEyePresetInfo& preset) {
        return preset.iIndex == iPresetNo - 1;
    });
    if (it != vecPresets.end())
        return *it;
    // A preset the device did not list still gets its index; the other members stay as the type's
    // defaults leave them.
    FishEyePresetInfo unknown;
    unknown.iIndex = iPresetNo - 1;
    return unknown;
}

ErrorCode WriteFishEyePatrol(Livora::CFishEyePTZCtrlStream& stream, int iMaxPoints,
                             const CruisePathStruct& path)
{
    const int iRoute = path.iPathNo - 1;
    std::vector<FishEyePresetInfo> vecPresets;
    // Read before anything is removed, so that a failure here leaves the patrol on the device as
    // it was.
    if (!stream.GetAllPresets(vecPresets, true))
        return Outcome(false);
    // The old points go first, up to the limit, or a shorter patrol would keep the tail of a
    // longer one.
    for (int iPoint = 0; iPoint < iMaxPoints; ++iPoint) {
        // A refusal ends the clearing but not the writing: it is logged, and the new points are
        // still added.
        if (!stream.RemovePresetFromCurisePt(iRoute, iPoint, true)) {
            LogError("PlayWindow",
                     Fundra::StringUtil::FormatString(
                         "RemovePresetFromCurisePt failed. iCuriseNo[%d] iCurisePtNo", path.iPathNo));
            break;
        }
    }
    for (int iPoint = 0; iPoint < int(path.vecPoints.size()); ++iPoint) {
        const CruisePointStruct& point = path.vecPoints[size_t(iPoint)];
        // The point has to be added before its dwell and speed can be set. The first call that
        // fails skips the rest, so Outcome finds that call's error. Points written before it stay
        // on the device.
        if (!stream.AddPresetToCruise(iRoute, iPoint, PositionOf(vecPresets, point.iPresetNo), true) ||
            !stream.SetCruisePtDwell(iRoute, iPoint, point.iDwell, true) ||
            !stream.SetCruisePtSpeed(iRoute, iPoint, point.iSpeed, true))
            return Outcome(false);
    }
    return NO_ERROR;
}

// --- presets ---

std::vector<PresetStruct> ListPresets(kestro::ICamera& camera, const Traitbook::Preset& capability,
                                      const ARVEX_DVR_PRESET_NAME* pNames)
{
    const bool bCloud = IsConsumerCloud(camera.GetDeviceData());
    // For a consumer cloud camera the device's own count is not used.
    const int iCount = bCloud ? MAX_PRESETS : PresetCount(capability);
    std::vector<PresetStruct> vecPresets;
    for (int iNumber = 1; iNumber <= iCount; ++iNumber) {
        // Special presets are left out but the numbering goes on, so the list may have gaps and a
        // preset's place in it does not give its number.
        if (CPTZAbilityJudge::Instance().IsSpecialPreset(iNumber, capability))
            continue;
        PresetStruct preset;
        preset.iPresetNo = iNumber;
        preset.iKind = bCloud ? PresetStruct::CloudPreset : PresetStruct::DevicePreset;
        // The names start at 0 and the presets at 1, so preset 1 has pNames[0]. Without names the
        // camera must have a preset store, which onGetDevicePreset makes sure of.
        preset.strName = pNames ? ReadPresetName(pNames[iNumber - 1]).toStdString()
                                : camera.GetPresetStore()->GetPresetName(iNumber);
        vecPresets.push_back(preset);
    }
    return vecPresets;
}

std::vector<PresetStruct> ListPresets(const std::vector<FishEyePresetInfo>& vecFishEye)
{
    std::vector<PresetStruct> vecPresets;
    // The first member, the name, stays empty; index 0 becomes preset 1.
    for (const FishEyePresetInfo& from : vecFishEye)
        vecPresets.push_back(
            {{}, from.iIndex + 1, from.fPan, from.fTilt, from.wZoom, PresetStruct::FishEyePreset});
    return vecPresets;
}

} // namespace

// When pCamera is set in the result, the stream that bFishEye selects is there too, so callers
// test pCamera alone before they use it. For another camera, or a null one, pCamera is null, while
// bFishEye keeps its value.
CPTZInfoConfig::Target CPTZInfoConfig::TargetOf(kestro::ICamera* pICamera) const
{
    Target target = m_target;
    const bool bStream = target.bFishEye ? bool(target.pFishEyeStream) : bool(target.pStream);
    if (target.pCamera.get() != pICamera || !bStream)
        target.pCamera.reset();
    return target;
}

void CPTZInfoConfig::onSetDevicePatrol(kestro::ICamera* pICamera, int iPatrolPresetCap,
                                       CruisePathStruct struCruisePath)
{
    const Target target = TargetOf(pICamera);
    // Stays like this when neither branch runs, so that the signal still goes out and reports the
    // mismatch.
    ErrorCode error = NOT_THE_CAMERA;
    if (target.pCamera && target.bFishEye) {
        error = WriteFishEyePatrol(*target.pFishEyeStream, iPatrolPresetCap, struCruisePath);
    } else if (target.pCamera) {
        // Path number 0 sends an empty record, whatever points came with it.
        ARVEX_DVR_CRUISEPOINT_V50 record =
            struCruisePath.iPathNo == 0 ? ARVEX_DVR_CRUISEPOINT_V50{} : MakeRecord(struCruisePath.vecPoints);
        error = Outcome(target.pStream->setCruise(record, struCruisePath.iPathNo));
    }
    emit signalSetDevicePatrolFinish(pICamera, error, struCruisePath.iPathNo);
}

void CPTZInfoConfig::onGetDevicePatrol(kestro::ICamera* pICamera, int iCruiseCount, Traitbook::Patrol struCap)
{
    // No signal follows in this case, so a caller must not count on one for each request.
    if (!IsWanted())
        return;
    LogInfo("PlayWindow", "xqv, onGetDevicePatrol start------");
    const Target target = TargetOf(pICamera);
    std::vector<CruisePathStruct> vecPatrols;
    ErrorCode error = NOT_THE_CAMERA;
    if (target.pCamera && target.bFishEye) {
        std::vector<FishEyeCruisePathInfo> vecPaths;
        error = Outcome(target.pFishEyeStream->GetAllCruisePaths(vecPaths, true));
        // Each number from 1 to iCruiseCount gets an entry, also a path without points. After a
        // failed reading the list stays empty.
        for (int iPath = 0; error == NO_ERROR && iPath < iCruiseCount; ++iPath)
            vecPatrols.push_back({iPath + 1, PointsOf(vecPaths, iPath)});
    } else if (target.pCamera && iCruiseCount > 0) {
        const int iLogin = target.pCamera->GetLoginHandle(0);
        const int iPoints = PatrolPointLimit(struCap);
        // Checked before any patrol is read, because the HTTP way needs the login. The error is
        // also set as this thread's last one.
        if (iLogin == NoLogin) {
            error = kestro::errors::NotLoggedIn;
            Fundra::Error::SetLastError(error);
        } else if (ReadListedPatrols(*target.pStream, iLogin, iCruiseCount, iPoints, vecPatrols)) {
            error = NO_ERROR;
        } else {
            // The patrols read before an error or an interruption still go out with the signal.
            error = ReadPatrols(
                *target.pStream, iCruiseCount, iPoints, [this] { return IsWanted(); }, vecPatrols);
        }
        LogInfo("PlayWindow", "xqv, signalGetDevicePatrolFinish begin------");
    }
    emit signalGetDevicePatrolFinish(pICamera, error, vecPatrols);
    LogInfo("PlayWindow", "xqv, onGetDevicePatrol end------");
}

void CPTZInfoConfig::onGetDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo,
                                           Traitbook::Patrol struCap)
{
    if (!IsWanted())
        return;
    const Target target = TargetOf(pICamera);
    CruisePathStruct path;
    path.iPathNo = iCruiseNo;
    ErrorCode error = NOT_THE_CAMERA;
    if (target.pCamera && target.bFishEye) {
        std::vector<FishEyeCruisePathInfo> vecPaths;
        error = Outcome(target.pFishEyeStream->GetAllCruisePaths(vecPaths, true));
        // All paths are read and one is picked out: patrol 3 is the path with index 2.
        path.vecPoints = PointsOf(vecPaths, iCruiseNo - 1);
    } else if (target.pCamera) {
        ARVEX_DVR_CRUISEPOINT_V50 record;
        error = Outcome(target.pStream->getCruise(record, iCruiseNo, true));
        // The record is looked at only after a successful call; otherwise the path goes out with
        // its number and no points.
        if (error == NO_ERROR)
            path.vecPoints = PointsOf(record, PatrolPointLimit(struCap));
    }
    emit signalGetDevicePatrolByNoFinish(pICamera, error, path);
}

void CPTZInfoConfig::onGetDevicePreset(kestro::ICamera* pICamera, Traitbook::Preset struCap, int iType)
{
    if (!IsWanted())
        return;
    // Any type but 0 asks for the raw list, which leaves through signals of its own.
    if (iType != 0) {
        getAllDevicePreset(pICamera, struCap);
        return;
    }
    const Target target = TargetOf(pICamera);
    std::vector<PresetStruct> vecPresets;
    ErrorCode error = NOT_THE_CAMERA;
    if (target.pCamera && target.bFishEye) {
        std::vector<FishEyePresetInfo> vecFishEye;
        error = Outcome(target.pFishEyeStream->GetAllPresets(vecFishEye, true));
        vecPresets = ListPresets(vecFishEye);
    } else if (target.pCamera) {
        // Stays null when the device keeps no names, which sends ListPresets to the store.
        PresetNames pNames;
        if (HasDeviceNames(struCap)) {
            pNames = MakePresetNames();
            LogInfo("PlayWindow", "xqv, onGetDevicePreset for patrol  GetPresetName begin------");
            target.pStream->GetPresetName(pNames.get(), PresetCount(struCap), true);
            LogInfo("PlayWindow", "xqv, onGetDevicePreset for patrol  GetPresetName end------");
        }
        // One source of names is needed. With neither, the list stays empty and the error remains
        // NOT_THE_CAMERA.
        if (pNames || target.pCamera->GetPresetStore()) {
            vecPresets = ListPresets(*target.pCamera, struCap, pNames.get());
            error = NO_ERROR;
        }
    }
    emit signalGetDevicePresetFinish(pICamera, error, vecPresets);
}

void CPTZInfoConfig::getAllDevicePreset(kestro::ICamera* pICamera, const Traitbook::Preset& struCap)
{
    LogInfo("PlayWindow", "xqv, getAllDevicePreset begin------");
    const Target target = TargetOf(pICamera);
    if (target.bFishEye) {
        std::vector<FishEyePresetInfo> vecFishEye;
        LogInfo("PlayWindow", "xqv, m_pFishPTZCtrlStream->GetAllPresets begin------");
        const ErrorCode error = target.pFishEyeStream
                                    ? Outcome(target.pFishEyeStream->GetAllPresets(vecFishEye, true))
                                    : NOT_THE_CAMERA;
        if (error == NO_ERROR)
            LogInfo("PlayWindow", "xqv, m_pFishPTZCtrlStream->GetAllPresets end------");
        // Fisheye presets go out as the device gave them, with indexes from 0, unlike the list
        // made by ListPresets.
        emit signalGetAllFishEyePresetFinish(pICamera, error, vecFishEye);
    } else {
        // Made in every case, so the receiver gets an array even beside an error, or when the
        // device keeps no names and was not asked.
        const PresetNames pNames = MakePresetNames();
        ErrorCode error = target.pCamera ? NO_ERROR : NOT_THE_CAMERA;
        if (target.pCamera && HasDeviceNames(struCap)) {
            LogInfo("PlayWindow", "xqv, m_pPTZCtrlStream->GetPresetName begin------");
            error = Outcome(target.pStream->GetPresetName(pNames.get(), PresetCount(struCap), true));
            LogInfo("PlayWindow", "xqv, m_pPTZCtrlStream->GetPresetName end------");
        }
        emit signalGetAllDevicePresetFinish(pICamera, error, pNames);
    }
    LogInfo("PlayWindow", "xqv, getAllDevicePreset end------");
}

void CPTZInfoConfig::onDelDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo,
                                           Traitbook::Patrol struCap)
{
    const Target target = TargetOf(pICamera);
    // Point 1 of patrol 2 is removed as (1, 0) on a fisheye stream and as (2, 1) on an ordinary
    // one. The streams are used unchecked here, so this may be called only when pCamera is set.
    const auto remove = [&](int iPoint) {
        return target.bFishEye
                   ? target.pFishEyeStream->RemovePresetFromCurisePt(iCruiseNo - 1, iPoint - 1, true)
                   : target.pStream->Cruise(PTZ_DELETE_PATROL_POINT, std::uint8_t(iCruiseNo),
                                            std::uint8_t(iPoint), 1, true);
    };
    ErrorCode error = target.pCamera ? NO_ERROR : NOT_THE_CAMERA;
    const int iPoints = PatrolPointLimit(struCap);
    // A mismatch starts with an error and so never enters the loop. The first refusal ends it: the
    // points before it are gone, and those from there on have not been removed.
    for (int iPoint = 1; error == NO_ERROR && iPoint <= iPoints; ++iPoint)
        error = Outcome(remove(iPoint));
    emit signalDelDevicePatrolByNoFinish(pICamera, error, iCruiseNo);
}

} // namespace KestroPlayWindow
