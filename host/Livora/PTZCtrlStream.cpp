/*
 * Carries out steering commands on the unit that moves a camera. Nearly every public call first
 * goes through Begin, which finds the camera, puts the operation to the site, checks that the
 * device is online and hands out the unit, or null. The call then works on that unit directly or
 * through the free helpers for motion, patterns and patrols. The object itself holds just the
 * camera's GUID and whether it was listed, both under one mutex, so presets, patrols and switch
 * states live in the unit and are shared by all streams of the camera.
 */
#include "Livora/PTZCtrlStream.h"

#include "Livora/PTZCommands.h"

#include "ArvexSDK/ArvexSDK.h"
#include "Traitbook/PTZRecords.h"
#include "site/Errors.h"
#include "site/PtzUnit.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace Livora {

namespace {

using host::PtzUnit;

// The signs of a motion: right is -1 for left and up is -1 for down. They are multiplied by the
// speed in Operate.
struct Direction
{
    unsigned command;
    int right;
    int up;
};

constexpr Direction Directions[] = {{PTZ_UP, 0, 1},          {PTZ_DOWN, 0, -1},      {PTZ_LEFT, -1, 0},
                                    {PTZ_RIGHT, 1, 0},       {PTZ_UP_LEFT, -1, 1},   {PTZ_UP_RIGHT, 1, 1},
                                    {PTZ_DOWN_LEFT, -1, -1}, {PTZ_DOWN_RIGHT, 1, -1}};

constexpr int MostPresets = 300;
// Patrols are numbered from 1 to this.
constexpr int MostPatrols = 32;
constexpr int DefaultSpeed = 4;
constexpr int CruiseLockSeconds = 60;
constexpr double DegreesPerSpeed = 5; // a second
constexpr double ZoomPerSecond = 1.8;
constexpr double BoxScale = 255;  // of boxes drawn on the picture
// Coordinates run from 0 to this, so a region's middle lies at 500.
constexpr int RegionScale = 1000; // of regions to expose

// A drawn box comes nearer; one drawn from right to left goes away, a point only comes to the middle.
void LookAt(PtzUnit& unit, double left, double top, double right, double bottom)
{
    // The longer side decides, so the whole box fits. From (0.2, 0.3) to (0.6, 0.5) the sides are
    // 0.4 and 0.2: the middle is (0.4, 0.4) and the factor 0.4. Drawn from right to left, the same
    // box gives 1 / 0.4 = 2.5.
    const double width = std::max(std::abs(right - left), std::abs(bottom - top));
    // The test for a point comes first, as it also keeps 1 / width from dividing by zero.
    const double factor = width < 0.02 ? 1 : right < left ? 1 / width : width;
    unit.Frame((left + right) / 2, (top + bottom) / 2, factor);
}

bool Operate(PtzUnit& unit, unsigned uCommand, bool bStop, int iSpeed)
{
    // A speed of 0 or less means the default: 5 * 4 = 20 degrees a second. Speed 7 gives 35.
    const double speed = DegreesPerSpeed * (iSpeed > 0 ? iSpeed : DefaultSpeed);
    const auto* const direction =
        std::find_if(std::begin(Directions), std::end(Directions),
                     [=](const Direction& each) { return each.command == uCommand; });
    // Directions are looked up in the table before the switch, which holds the commands for lens
    // and switches. A diagonal moves both axes at the full speed: PTZ_UP_LEFT at speed 4 turns by
    // (-20, 20).
    if (direction != std::end(Directions)) {
        unit.Turn(bStop ? 0 : direction->right * speed, bStop ? 0 : direction->up * speed);
        return true;
    }
    switch (uCommand) {
    case PTZ_ZOOM_IN:
    case PTZ_ZOOM_OUT:
        // Zoom takes a factor, so standing still is 1 and not 0. Zooming out uses the inverse of
        // zooming in, about 0.56, so equal times in and out cancel.
        unit.Zoom(bStop ? 1 : uCommand == PTZ_ZOOM_IN ? ZoomPerSecond : 1 / ZoomPerSecond);
        return true;
    case PTZ_FOCUS_NEAR:
    case PTZ_FOCUS_FAR:
        // Focus and iris move one step at the start. The stop has nothing to end but still
        // succeeds, since callers send both.
        if (!bStop)
            unit.ChangeFocus(uCommand == PTZ_FOCUS_FAR ? 1 : -1);
        return true;
    case PTZ_IRIS_OPEN:
    case PTZ_IRIS_CLOSE:
        if (!bStop)
            unit.ChangeIris(uCommand == PTZ_IRIS_OPEN ? 1 : -1);
        return true;
    case PTZ_LIGHT:
        // For a switch, start means on and stop means off.
        unit.Set(PtzUnit::Lamp, !bStop);
        return true;
    case PTZ_WIPER:
        unit.Set(PtzUnit::Wiper, !bStop);
        return true;
    case PTZ_AUTO_SCAN:
        if (bStop)
            unit.Stop();
        else
            unit.Scan(speed);
        return true;
    // PTZ_MENU ends here too. The menu is reached through Preset with MENU_PRESET.
    default:
        return host::Fail(host::NotOffered);
    }
}

// A pattern that cannot be ended, played or deleted reports the same error as a missing preset.
// The right side of || runs only on failure, so success leaves the last error alone.
bool OperatePattern(PtzUnit& unit, unsigned uCommand, int iPattern)
{
    switch (uCommand) {
    case PTZ_RECORD_PATTERN:
        unit.RecordPattern(iPattern);
        return true;
    case PTZ_STOP_RECORDING:
        return unit.EndPatternRecording() || host::Fail(host::NoSuchPreset);
    case PTZ_PLAY_PATTERN:
        return unit.PlayPattern(iPattern) || host::Fail(host::NoSuchPreset);
    case PTZ_STOP_PATTERN:
        unit.Stop();
        return true;
    case PTZ_DELETE_PATTERN:
        return unit.DeletePattern(iPattern) || host::Fail(host::NoSuchPreset);
    case PTZ_DELETE_ALL_PATTERNS:
        unit.DeletePatterns();
        return true;
    default:
        return host::Fail(host::NotOffered);
    }
}

// Points keep their places when others go, as their callers count on it.
bool ChangePatrolPoint(PtzUnit& unit, unsigned uCommand, int iPatrol, std::size_t uPoint, int iValue)
{
    // The work is done on a copy, which SetPatrol puts back as a whole at the end.
    std::vector<PtzUnit::PatrolPoint> points = unit.GetPatrol(iPatrol);
    // Points count from 1. Without this test, uPoint - 1 would wrap around and index far outside
    // the vector.
    if (uPoint == 0)
        return host::Fail(host::NoSuchPreset);
    // A point beyond the end is already gone. Going on would first enlarge the list for nothing.
    if (uCommand == PTZ_DELETE_PATROL_POINT && uPoint > points.size())
        return true;
    // Setting point 5 of a patrol with three points makes room for five, and point 4 stays as a
    // gap.
    points.resize(std::max(points.size(), uPoint));
    PtzUnit::PatrolPoint& point = points[uPoint - 1];
    if (uCommand == PTZ_SET_PATROL_POINT)
        point.iPreset = iValue;
    else if (uCommand == PTZ_SET_PATROL_DWELL)
        point.iDwell = iValue;
    else if (uCommand == PTZ_SET_PATROL_SPEED)
        point.iSpeed = iValue;
    else
        point = {};
    // Gaps at the end are dropped, those in between stay. A new last point therefore needs its
    // preset first: a dwell or speed set before it would be cut off here with the point.
    while (!points.empty() && points.back().iPreset == 0)
        points.pop_back();
    unit.SetPatrol(iPatrol, points);
    return true;
}

// Of the call that this thread has just made.
unsigned ErrorCode(bool bDone)
{
    // The last error is read only after a failure, as it may be left over from an earlier call.
    // Nothing else that sets it may run in between.
    return bDone ? 0 : static_cast<unsigned>(Fundra::Error::GetLastError().second);
}

std::string Join(std::initializer_list<long> values)
{
    // Builds the argument text for the site, as in "39,95". Flags become 1 or 0.
    std::string text;
    for (const long value : values)
        text += (text.empty() ? "" : ",") + std::to_string(value);
    return text;
}

} // namespace

void CPTZCtrlStream::SetStream(kestro::ICamera* pCamera)
{
    // The site is asked before the lock is taken, so the mutex is held just for the two
    // assignments. A null camera leaves an empty GUID.
    const std::string guid = pCamera ? pCamera->GetGuid() : std::string();
    const bool listed = host::Site::Instance().FindCamera(guid) != nullptr;
    const std::lock_guard lock(m_mutex);
    m_strCameraGuid = guid;
    m_bWasListed = listed;
}

bool CPTZCtrlStream::FindCamera(host::Camera& camera) const
{
    const host::Site& site = host::Site::Instance();
    std::string guid;
    bool wasListed = false;
    {
        // Both values are copied under one lock so that they belong to the same SetStream call.
        // The lookup runs without the lock.
        const std::lock_guard lock(m_mutex);
        guid = m_strCameraGuid;
        wasListed = m_bWasListed;
    }
    // A camera that was listed when set is looked up as a mounted one, so it is still found after
    // leaving the list.
    return wasListed ? site.GetMountedCamera(guid, camera) : site.GetCamera(guid, camera);
}

// The checks run from the camera to the unit, and the first that fails decides the error. Callers
// need only test the result for null.
std::shared_ptr<PtzUnit> CPTZCtrlStream::Begin(const char* szOperation, const std::string& strArguments) const
{
    host::Site& site = host::Site::Instance();
    host::Camera camera;
    if (!FindCamera(camera)) {
        host::Fail(host::ChannelGone);
        return {};
    }
    // This comes before the online check, so a refusal by the site wins over DeviceOffline. The
    // error is then the one that Call left.
    if (!site.Call(szOperation, camera.strGuid, strArguments))
        return {};
    host::Device device;
    if (!site.GetDevice(camera.strDeviceGuid, device) || !device.bOnline) {
        host::Fail(host::DeviceOffline);
        return {};
    }
    // The shared pointer keeps the unit alive until the caller is done with it.
    std::shared_ptr<PtzUnit> unit = site.FindPtz(camera.strGuid);
    if (!unit)
        host::Fail(host::NotOffered);
    return unit;
}

bool CPTZCtrlStream::Control(unsigned uCommand, bool bStop, int iSpeed)
{
    const std::string arguments = Join({uCommand, bStop, iSpeed});
    // The wheel over a panoramic view zooms the device too. That takes it, though its wide picture stays.
    host::Camera camera;
    // If no camera is found, wide is false and the call goes on to Begin, which sets the error.
    const bool wide = FindCamera(camera) && camera.picture == host::PictureKind::Wide;
    if (wide && (uCommand == PTZ_ZOOM_IN || uCommand == PTZ_ZOOM_OUT))
        return host::Site::Instance().Call("Control", camera.strGuid, arguments);
    const auto unit = Begin("Control", arguments);
    return unit && Operate(*unit, uCommand, bStop, iSpeed);
}

bool CPTZCtrlStream::Control(const std::string&, unsigned uCommand, bool bStop, int iSpeed)
{
    // The session is not used: the camera set by SetStream is the one that moves.
    return Control(uCommand, bStop, iSpeed);
}

bool CPTZCtrlStream::Control(KB3DPTZCONTROL* pControl, bool bStop)
{
    const auto unit = Begin("Control3D", Join({bStop}));
    if (!unit || !pControl)
        return false;
    // Only the sign of iZoom counts. 5 is clamped to 1 and gives the factor 1.8, 0 gives 1 and so
    // no zoom, and -3 gives 1 / 1.8. Pan and tilt are handed on as they are.
    if (bStop)
        unit->Stop();
    else
        unit->Move(pControl->iPan, pControl->iTilt,
                   std::pow(ZoomPerSecond, std::clamp(pControl->iZoom, -1, 1)));
    return true;
}

bool CPTZCtrlStream::ManualTrack(float fLeft, float fTop, float fRight, float fBottom, int)
{
    const auto unit = Begin("ManualTrack");
    // These coordinates are already fractions of the picture, so they need no scaling, unlike
    // those of SelZoomIn.
    if (unit)
        LookAt(*unit, fLeft, fTop, fRight, fBottom);
    return unit != nullptr;
}

bool CPTZCtrlStream::SelZoomIn(ARVEX_DVR_POINT_FRAME* pFrame)
{
    const auto unit = Begin("SelZoomIn");
    if (!unit || !pFrame)
        return false;
    // Brings the box to fractions of the picture: an edge at 51 becomes 0.2 and one at 102 becomes
    // 0.4.
    LookAt(*unit, pFrame->xTop / BoxScale, pFrame->yTop / BoxScale, pFrame->xBottom / BoxScale,
           pFrame->yBottom / BoxScale);
    return true;
}

bool CPTZCtrlStream::Preset(unsigned uCommand, unsigned uPreset)
{
    const auto unit = Begin("Preset", Join({uCommand, uPreset}));
    const int preset = static_cast<int>(uPreset);
    if (!unit)
        return false;
    // Tested before the switch, or the unit would look for a stored preset of this number. Each
    // call flips the menu, so the same command opens and closes it. Setting or clearing the number
    // goes the usual way.
    if (uCommand == PTZ_GO_TO_PRESET && preset == MENU_PRESET) {
        unit->Set(PtzUnit::Menu, !unit->IsOn(PtzUnit::Menu));
        return true;
    }
    switch (uCommand) {
    case PTZ_SET_PRESET:
        unit->SetPreset(preset);
        return true;
    case PTZ_CLEAR_PRESET:
        return unit->ClearPreset(preset) || host::Fail(host::NoSuchPreset);
    case PTZ_GO_TO_PRESET:
        return unit->GoToPreset(preset) || host::Fail(host::NoSuchPreset);
    default:
        return host::Fail(host::NotOffered);
    }
}

bool CPTZCtrlStream::PresetNubra(unsigned uCommand, unsigned& uPreset)
{
    // uPreset is a reference by signature only and keeps its value.
    return Preset(uCommand, uPreset);
}

bool CPTZCtrlStream::GetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount, bool)
{
    const auto unit = Begin("GetPresetName", Join({iCount}));
    if (!unit || !pNames)
        return false;
    const auto presets = unit->Presets();
    // Fills the caller's array up to 300 records, one for each number from 1, whether or not a
    // preset is stored there. A count of 0 or less writes nothing.
    for (int index = 0; index < std::min(iCount, MostPresets); ++index) {
        ARVEX_DVR_PRESET_NAME& record = pNames[index];
        // Cleared first, so that unused numbers have an empty name and short names end in zeros.
        record = {};
        record.dwSize = sizeof(record);
        record.wPresetNum = static_cast<std::uint16_t>(index + 1);
        const auto preset = presets.find(index + 1);
        // copy adds no terminator: a name that fills byName has none, and one that is longer is
        // cut.
        if (preset != presets.end())
            preset->second.strName.copy(record.byName, sizeof(record.byName));
    }
    return true;
}

bool CPTZCtrlStream::SetPresetName(ARVEX_DVR_PRESET_NAME* pNames, int iCount)
{
    const auto unit = Begin("SetPresetName", Join({iCount}));
    if (!unit || !pNames)
        return false;
    for (int index = 0; index < std::min(iCount, MostPresets); ++index) {
        const ARVEX_DVR_PRESET_NAME& record = pNames[index];
        // The length is bounded, since a name that fills the field has no terminator.
        const std::string name(record.byName, strnlen(record.byName, sizeof(record.byName)));
        // An empty name is skipped, not stored. An array from GetPresetName can thus be handed
        // back whole without naming unused numbers. The record's own wPresetNum counts, not its
        // place in the array.
        if (!name.empty())
            unit->NamePreset(record.wPresetNum, name);
    }
    return true;
}

bool CPTZCtrlStream::Cruise(unsigned uCommand, std::uint8_t byPatrol, std::uint8_t byPoint,
                            std::uint16_t wValue, bool)
{
    const auto unit = Begin("Cruise", Join({uCommand, byPatrol, byPoint, wValue}));
    if (!unit)
        return false;
    switch (uCommand) {
    case PTZ_RUN_PATROL:
        return unit->RunPatrol(byPatrol) || host::Fail(host::NoSuchPreset);
    case PTZ_STOP_PATROL:
        unit->Stop();
        return true;
    // wValue is the preset, the dwell or the speed, depending on the command. Deleting a point
    // ignores it.
    case PTZ_SET_PATROL_POINT:
    case PTZ_SET_PATROL_DWELL:
    case PTZ_SET_PATROL_SPEED:
    case PTZ_DELETE_PATROL_POINT:
        return ChangePatrolPoint(*unit, uCommand, byPatrol, byPoint, wValue);
    default:
        return host::Fail(host::NotOffered);
    }
}

bool CPTZCtrlStream::getCruise(ARVEX_DVR_CRUISEPOINT_V50& cruise, int iPatrol, bool)
{
    const auto unit = Begin("getCruise", Join({iPatrol}));
    if (!unit)
        return false;
    cruise = {};
    cruise.dwSize = sizeof(cruise);
    const std::vector<PtzUnit::PatrolPoint> points = unit->GetPatrol(iPatrol);
    // Stops at the shorter of the patrol and the record's array. The rest of the array stays zero
    // from the clearing above.
    for (std::size_t index = 0; index < std::min(points.size(), std::size(cruise.struPoint)); ++index) {
        cruise.struPoint[index].wPreset = static_cast<std::uint16_t>(points[index].iPreset);
        cruise.struPoint[index].wDwell = static_cast<std::uint16_t>(points[index].iDwell);
        cruise.struPoint[index].bySpeed = static_cast<std::uint8_t>(points[index].iSpeed);
    }
    return true;
}

bool CPTZCtrlStream::setCruise(ARVEX_DVR_CRUISEPOINT_V50& cruise, int iPatrol)
{
    const auto unit = Begin("setCruise", Join({iPatrol}));
    if (!unit)
        return false;
    std::vector<PtzUnit::PatrolPoint> points;
    // Preset 0 marks an unused place and is left out, so the points behind it move up: presets 3,
    // 0, 5 are stored as 3, 5. The patrol is replaced as a whole.
    for (const auto& point : cruise.struPoint)
        if (point.wPreset != 0)
            points.push_back({point.wPreset, point.wDwell, point.bySpeed});
    unit->SetPatrol(iPatrol, points);
    return true;
}

bool CPTZCtrlStream::getCruiseByKaplet(Traitbook::CPTZPatrolListCfg& list)
{
    const auto unit = Begin("getCruiseByKaplet");
    if (!unit)
        return false;
    list.vecPatrols.clear();
    // Patrols without points are listed too, so patrol n is always the entry at n - 1.
    for (int patrol = 1; patrol <= MostPatrols; ++patrol) {
        Traitbook::CPTZPatrolListCfg::Path& path = list.vecPatrols.emplace_back();
        path.iPatrolNo = patrol;
        for (const PtzUnit::PatrolPoint& point : unit->GetPatrol(patrol))
            path.vecPoints.push_back({point.iPreset, point.iDwell, point.iSpeed});
    }
    return true;
}

bool CPTZCtrlStream::Track(unsigned uCommand)
{
    // Callers that know no pattern number work on pattern 1.
    return TrackEx(uCommand, 1);
}

bool CPTZCtrlStream::TrackEx(unsigned uCommand, int iPattern)
{
    const auto unit = Begin("TrackEx", Join({uCommand, iPattern}));
    return unit && OperatePattern(*unit, uCommand, iPattern);
}

bool CPTZCtrlStream::IsSupportRegionalExposure()
{
    // No separate ability is asked for: true means that the camera passed Begin's checks and has a
    // unit. A refusal therefore also reads as unsupported, with the last error set.
    return Begin("IsSupportRegionalExposure") != nullptr;
}

bool CPTZCtrlStream::IsSupportRegionalFocus()
{
    return Begin("IsSupportRegionalFocus") != nullptr;
}

// The sky is brighter than the ground.
bool CPTZCtrlStream::RegionalExposure(int iX1, int iY1, int iX2, int iY2)
{
    const auto unit = Begin("RegionalExposure", Join({iX1, iY1, iX2, iY2}));
    // A sum below 1000 puts the region's middle in the upper half, which is bright and gets -2;
    // the lower half gets 2. Taking off the present iris makes the step end there: from 1 to -2 is
    // a step of -3, and a repeated call gives 0.
    if (unit)
        unit->ChangeIris((iY1 + iY2 < RegionScale ? -2 : 2) - unit->Iris());
    return unit != nullptr;
}

bool CPTZCtrlStream::RegionalFocus(int iX1, int iY1, int iX2, int iY2)
{
    // The region reaches the site as arguments only. The unit focuses just as in FocusOnePush.
    return Focus("RegionalFocus", Join({iX1, iY1, iX2, iY2}));
}

bool CPTZCtrlStream::FocusOnePush()
{
    return Focus("FocusOnePush");
}

bool CPTZCtrlStream::ResetLens()
{
    const auto unit = Begin("ResetLens");
    if (unit)
        unit->ResetLens();
    return unit != nullptr;
}

bool CPTZCtrlStream::SupportSynchronizeFOV()
{
    return Begin("SupportSynchronizeFOV") != nullptr;
}

// The device's other lens has the widest view.
bool CPTZCtrlStream::SetSynchronizeFOV(bool bOn)
{
    const auto unit = Begin("SetSynchronizeFOV", Join({bOn}));
    // Off is accepted and changes nothing. On keeps pan and tilt and sets just the zoom to 1.
    if (unit && bOn) {
        const host::View view = unit->GetView();
        unit->GoTo({view.dPan, view.dTilt, 1});
    }
    return unit != nullptr;
}

bool CPTZCtrlStream::OneTouchCurise(bool bOn)
{
    const auto unit = Begin("OneTouchCurise", Join({bOn}));
    if (!unit)
        return false;
    // Patrol 1 is the one that this button runs.
    if (bOn)
        return unit->RunPatrol(1) || host::Fail(host::NoSuchPreset);
    unit->Stop();
    return true;
}

bool CPTZCtrlStream::OneTouchLightHouse(bool bOn, int iSeconds)
{
    const auto unit = Begin("OneTouchLightHouse", Join({bOn, iSeconds}));
    // On sends the head to the default View and hands on the seconds. Off leaves it where it is.
    if (unit && bOn)
        unit->GoTo({}, iSeconds);
    return unit != nullptr;
}

bool CPTZCtrlStream::SetManualFaceSnap(bool bOn)
{
    return Switch("SetManualFaceSnap", PtzUnit::FaceCapture, bOn);
}

bool CPTZCtrlStream::GetManualFaceSnap(bool& bOn)
{
    const int state = State("GetManualFaceSnap", PtzUnit::FaceCapture);
    // A failed read also sets bOn to false, so only the return value tells off from unknown.
    bOn = state == 1;
    return state != -1;
}

int CPTZCtrlStream::GetLinkageStatus()
{
    return State("GetLinkageStatus", PtzUnit::Linkage);
}

bool CPTZCtrlStream::SetLinkageStatus(bool bOn)
{
    return Switch("SetLinkageStatus", PtzUnit::Linkage, bOn);
}

int CPTZCtrlStream::GetManualDeicingStatus(unsigned& uError)
{
    const int state = State("GetManualDeicingStatus", PtzUnit::LensHeater);
    // Read at once, before another call on this thread can replace the last error. A state of 0 is
    // a success and gives 0.
    uError = ErrorCode(state != -1);
    return state;
}

int CPTZCtrlStream::SetManualDeicingStatus(bool bOn)
{
    // Here the error itself is the result, so 0 means done and a plain truth test would read it
    // backwards.
    return static_cast<int>(ErrorCode(Switch("SetManualDeicingStatus", PtzUnit::LensHeater, bOn)));
}

int CPTZCtrlStream::GetManualPTDeicingStatus(unsigned& uError)
{
    const int state = State("GetManualPTDeicingStatus", PtzUnit::PanTiltHeater);
    uError = ErrorCode(state != -1);
    return state;
}

bool CPTZCtrlStream::SetManualPTDeicingStatus(unsigned& uError, bool bOn)
{
    const bool done = Switch("SetManualPTDeicingStatus", PtzUnit::PanTiltHeater, bOn);
    uError = ErrorCode(done);
    return done;
}

int CPTZCtrlStream::GetAutomaticCruiseState(unsigned& uError)
{
    const int state = State("GetAutomaticCruiseState", PtzUnit::AutomaticCruise);
    uError = ErrorCode(state != -1);
    return state;
}

// Changes to the other state. The lock time is that before the change, where it can be read.
bool CPTZCtrlStream::SetAutomaticCruise(unsigned& uError, int& iLockTime)
{
    // The change depends on the present state, so a failed read ends the call with uError already
    // set and iLockTime untouched.
    const int state = GetAutomaticCruiseState(uError);
    if (state == -1)
        return false;
    const bool on = state == 0;
    // Switching on reports 0, since nothing was locked before; switching off reports 60.
    iLockTime = on ? 0 : CruiseLockSeconds;
    // A second Begin puts the change itself to the site under its own name. It can fail although
    // the read succeeded, so uError is set anew.
    const auto unit = Begin("SetAutomaticCruise");
    uError = ErrorCode(unit != nullptr);
    if (!unit)
        return false;
    // Switching on scans at the default 20 degrees a second.
    if (on)
        unit->Scan(DegreesPerSpeed * DefaultSpeed);
    else
        unit->Stop();
    unit->Set(PtzUnit::AutomaticCruise, on); // last, for it says where a resting head is
    return true;
}

bool CPTZCtrlStream::Focus(const char* szOperation, const std::string& strArguments)
{
    const auto unit = Begin(szOperation, strArguments);
    if (unit)
        unit->FocusItself();
    return unit != nullptr;
}

// The switch travels as an int, because the header only declares PtzUnit and cannot name its
// nested enum.
bool CPTZCtrlStream::Switch(const char* szOperation, int iSwitch, bool bOn)
{
    const auto unit = Begin(szOperation, Join({bOn}));
    if (unit)
        unit->Set(static_cast<PtzUnit::Switch>(iSwitch), bOn);
    return unit != nullptr;
}

int CPTZCtrlStream::State(const char* szOperation, int iSwitch)
{
    const auto unit = Begin(szOperation);
    // -1 is kept for a null unit, so that it cannot be taken for a switch that is off.
    return !unit ? -1 : unit->IsOn(static_cast<PtzUnit::Switch>(iSwitch)) ? 1 : 0;
}

bool TrackEx(kestro::ICamera* pCamera, unsigned uCommand, unsigned uPattern)
{
    // The stream lives for this one call. Nothing is lost with it, since patterns are kept by the
    // unit.
    CPTZCtrlStream stream;
    stream.SetStream(pCamera);
    return stream.TrackEx(uCommand, static_cast<int>(uPattern));
}

} // namespace Livora
