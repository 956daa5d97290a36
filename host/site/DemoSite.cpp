/*
 * Fills the shared Site with a complete demonstration: areas, devices, cameras, presets, routes
 * and error texts. The content stands in constant tables whose rows refer to each other by guid
 * strings, and BuildDemoSite turns them into the site's records. Order matters there: a view
 * copies from a camera that must already be in the site, and patrols are made from the presets
 * counted before. Whoever renames a guid has to change it in every table that mentions it, and in
 * the calls with literal guids at the end.
 */
#include "site/DemoSite.h"

#include "site/DemoFittings.h"
#include "site/Elements.h"
#include "site/Errors.h"
#include "site/PtzUnit.h"
#include "site/Scene.h"
#include "site/Site.h"
#include "site/WebAccess.h"

#include "site/SiteCamera.h"
#include <Fundra/Guid.h>
#include <Fundra/libcurlUtil.h>

namespace host {

namespace {

// Cameras name their area by the first string, and DemoFittings uses the same ids.
const std::vector<Area> Areas = {
    {"area-entrance", "Entrance"},
    {"area-parking", "Car park"},
    {"area-works", "Works"},
};

// The values are passed on unchanged as the device category, so they must not be renumbered. Plain
// is 0.
enum DeviceKind { Plain, Cloud = 100, Intercom = 102, DoorTerminal = 15 };
constexpr int SkyglassKind = 47;
// Set as the channel type of mosaic views.
constexpr int ZeroChannel = 2;

// The defaults describe an ordinary camera that is online and reached directly. Several rows fill
// the fields by position, so a new field belongs at the end; rows that name their fields must keep
// to the order of declaration.
struct DeviceLine
{
    const char* guid;
    const char* name;
    const char* address;
    DeviceKind kind = Plain;
    bool online = true;
    bool vehicleTasks = true;
    const char* videoKey = ""; // stored with the device, so that its pictures play
    bool skyglass = false;
    AccessMode access = DirectAccess;
    int audioChannels = 1;
    bool cameraTalk = false; // also with its single cameras
};

const DeviceLine Devices[] = {
    {"dev-gate", "Gate camera", "10.0.1.11"},
    {"dev-intercom", "Gate intercom", "10.0.1.12", Intercom},
    {.guid = "dev-office",
     .name = "Office recorder",
     .address = "127.0.1.20",
     .audioChannels = 2,
     .cameraTalk = true},
    {"dev-dome", "Car park dome", "10.0.2.11"},
    {.guid = "dev-ramp", .name = "Ramp camera", .address = "10.0.2.12", .vehicleTasks = false},
    {"dev-fisheye", "Car park fisheye", "10.0.2.13"},
    {"dev-door", "Staff door terminal", "10.0.2.14", DoorTerminal},
    {"dev-yard", "Yard dome", "10.0.3.11"},
    {"dev-thermal", "Dock thermal", "10.0.3.15"},
    {.guid = "dev-panorama", .name = "Yard panorama", .address = "10.0.3.14", .skyglass = true},
    {.guid = "dev-works", .name = "Works recorder", .address = "127.0.3.20", .access = PlatformAccess},
    {.guid = "dev-hut",
     .name = "Site hut",
     .address = "hut.example.org",
     .kind = Cloud,
     .access = CloudAccess},
    {.guid = "dev-store", .name = "Warehouse camera", .address = "10.0.3.12", .videoKey = "harbour7"},
    {.guid = "dev-back", .name = "Back gate camera", .address = "10.0.3.13", .online = false},
};

// Each row names an area and a device from the tables above. Within one device the channel tells
// the cameras apart, as with channels 1 and 2 of dev-office.
struct CameraLine
{
    const char* guid;
    const char* name;
    const char* area;
    const char* device;
    int channel;
    Place place;
    bool ptz = false;
    QRectF privacyMask = {};
    HeatSource heat = {};
};

// What cameras hide, in fractions of their pictures, and what a thermal one watches.
constexpr QRectF ReceptionScreen(0.79, 0.51, 0.07, 0.07);
// Position comes first, then size: this one covers 0.242 to 0.366 of the width and 0.4 to 0.585 of
// the height.
constexpr QRectF Washroom(0.242, 0.4, 0.124, 0.185);
constexpr HeatSource Heater{3.6, 20, {0.8, 1.1}, 86};

const CameraLine Cameras[] = {
    {"cam-gate", "Main gate", "area-entrance", "dev-gate", 1, Place::Gate},
    {"cam-intercom", "Gate intercom", "area-entrance", "dev-intercom", 1, Place::Doorstep},
    {"cam-lobby", "Lobby", "area-entrance", "dev-office", 1, Place::Lobby, false, ReceptionScreen},
    {"cam-corridor", "Corridor", "area-entrance", "dev-office", 2, Place::Corridor},
    {"cam-park", "Car park", "area-parking", "dev-dome", 1, Place::CarPark, true},
    {"cam-ramp", "Garage ramp", "area-parking", "dev-ramp", 1, Place::Ramp},
    {"cam-staff", "Staff entrance", "area-parking", "dev-works", 1, Place::StaffEntrance, false, Washroom},
    {"cam-yard", "Loading yard", "area-works", "dev-yard", 1, Place::Yard, true},
    {"cam-dock", "Loading dock", "area-works", "dev-works", 2, Place::Dock, false, {}, Heater},
    {"cam-store", "Warehouse", "area-works", "dev-store", 1, Place::Warehouse},
    {"cam-back", "Back gate", "area-works", "dev-back", 1, Place::BackGate},
};

// Cameras that show what others see, in another way.
struct ViewLine
{
    // Such a camera has a guid, name and device of its own; MakeCamera takes the rest from the
    // camera named last.
    const char* guid;
    const char* name;
    const char* device;
    int channel;
    PictureKind picture;
    const char* beside; // the camera whose area, place and scene it shares
};

// The last column names cameras of the table above, not other views, since those are in the site
// before the first view is made.
const ViewLine Views[] = {
    {"cam-overview", "Office overview", "dev-office", 33, PictureKind::Mosaic, "cam-lobby"},
    {"cam-fisheye", "Car park fisheye", "dev-fisheye", 1, PictureKind::Circular, "cam-park"},
    {"cam-door", "Staff door", "dev-door", 1, PictureKind::Plain, "cam-staff"},
    {"cam-thermal", "Dock thermal", "dev-thermal", 1, PictureKind::Thermal, "cam-dock"},
    {"cam-hut", "Site hut", "dev-hut", 1, PictureKind::Plain, "cam-yard"},
    {"cam-panorama", "Yard panorama", "dev-panorama", 1, PictureKind::Wide, "cam-yard"},
};

// There is no number here: presets are numbered for each camera by their order in the table.
struct PresetLine
{
    const char* camera;
    const char* name;
    View view;
};

// Inserting a row shifts the numbers of the camera's later presets. As it stands, "Right rows" is
// preset 4 of cam-park and "Dock doors" preset 2 of cam-yard.
const PresetLine Presets[] = {
    {"cam-park", "Overview", {0, 0, 1}},       {"cam-park", "Way in", {0, 2, 2.5}},
    {"cam-park", "Left rows", {-38, 0, 1.6}},  {"cam-park", "Right rows", {38, 0, 1.6}},
    {"cam-yard", "Overview", {0, 0, 1}},       {"cam-yard", "Dock doors", {14, 3, 2}},
    {"cam-yard", "Containers", {-40, 2, 1.5}},
};

const char* const Staff = "Staff";
const char* const Contractors = "Contractors";

// Who is there: id, kind, name, face library, plate, colour of the clothes or the car.
const Target Anna{1, TargetKind::Person, "Anna Berg", Staff, "", QColor(196, 88, 72)};
// Ids are unique over persons and cars: 1 to 7 and 11 to 13.
const Target Marco{2, TargetKind::Person, "Marco Silva", Staff, "", QColor(70, 108, 160)};
const Target Joan{3, TargetKind::Person, "Joan Price", Contractors, "", QColor(214, 160, 62)};
// An empty name and library mark a person whom no face library knows; Visitor and Packer are alike
// in this.
const Target Courier{4, TargetKind::Person, "", "", "", QColor(92, 132, 96)};
const Target Visitor{5, TargetKind::Person, "", "", "", QColor(118, 96, 140)};
const Target Guard{6, TargetKind::Person, "Tom Reed", Staff, "", QColor(58, 74, 96)};
const Target Packer{7, TargetKind::Person, "", "", "", QColor(222, 128, 58)};
const Target RedCar{11, TargetKind::Car, "", "", "KX 482 TM", QColor(164, 52, 48)};
const Target WhiteCar{12, TargetKind::Car, "", "", "BD 907 LN", QColor(214, 216, 218)};
const Target BlueCar{13, TargetKind::Car, "", "", "RT 135 VA", QColor(52, 88, 138)};

// The ways through the site: when a round begins and how long one lasts;
// then for each camera from when to when, and from where to where, in metres to the right of its
// middle and away from it. Who is near enters and leaves at the picture's edge: below it from 4 m on,
// but a dome, a panorama and a fisheye look further down.
// clang-format off
const std::vector<Route> DemoRoutes = {
    {RedCar, -2, 63, {
        {"cam-gate", 0, 11, {0.4, 60}, {-0.7, 4}},
        {"cam-park", 14, 26, {0, 58}, {-0.9, 0.5}},
        {"cam-ramp", 30, 41, {0, 42}, {-0.5, 4}},
        {"cam-gate", 49, 60, {-2, 4}, {-1.7, 100}}}},
    {WhiteCar, -18, 58, {
        {"cam-gate", 0, 12, {0, 60}, {0.8, 4}},
        {"cam-yard", 16, 31, {-15, 42}, {1.5, 0.5}},
        {"cam-yard", 38, 51, {1.5, 0.5}, {-15, 42}}}},
    {BlueCar, 17, 67, {
        {"cam-gate", 0, 11, {0.4, 60}, {-0.4, 4}},
        {"cam-park", 15, 28, {0.6, 58}, {0.6, 0.5}},
        {"cam-ramp", 33, 45, {0, 42}, {0.4, 4}}}},
    {Anna, -8, 63, {
        {"cam-gate", 0, 18, {4.4, 30}, {2.6, 3.4}},
        {"cam-lobby", 21, 38, {-0.6, 27}, {1.2, 3.4}},
        {"cam-corridor", 41, 60, {0.2, 34}, {0.5, 3.4}}}},
    {Marco, -6, 83, {
        {"cam-store", 0, 21, {0.3, 36}, {-0.5, 3.4}},
        {"cam-corridor", 25, 43, {-0.4, 32}, {-0.7, 3.4}},
        {"cam-staff", 46, 59, {0.3, 16}, {3.9, 3.4}},
        {"cam-park", 62, 80, {6, 27}, {0.7, 0.5}}}},
    {Joan, -3, 65, {
        {"cam-yard", 0, 20, {8, 31}, {1.9, 0.5}},
        {"cam-dock", 23, 40, {0.8, 27}, {-1.8, 3.4}},
        {"cam-store", 43, 62, {-0.5, 34}, {0.8, 3.4}}}},
    {Courier, -2, 58, {
        {"cam-intercom", 0, 12, {3.6, 6}, {0.08, 1.75}},
        {"cam-intercom", 12, 15, {0.08, 1.75}, {-1.5, 1.75}},
        {"cam-lobby", 17, 32, {0.6, 27}, {-2.4, 3.4}},
        {"cam-lobby", 39, 55, {-1.6, 3.4}, {-0.6, 27}}}},
    {Visitor, 22, 76, {
        {"cam-park", 0, 18, {-7, 28}, {-0.6, 0.5}},
        {"cam-intercom", 21, 33, {-3.6, 6}, {-0.1, 1.8}},
        {"cam-intercom", 33, 36, {-0.1, 1.8}, {1.5, 1.8}},
        {"cam-lobby", 38, 54, {-0.6, 27}, {2.9, 3.4}},
        {"cam-corridor", 56, 73, {0.4, 32}, {-0.3, 3.4}}}},
    {Guard, -4, 98, {
        {"cam-staff", 0, 13, {-0.6, 16}, {-2.7, 3.4}},
        {"cam-ramp", 17, 37, {2.9, 38}, {2.3, 3.4}},
        {"cam-dock", 41, 57, {-3, 25}, {0.4, 3.4}},
        {"cam-yard", 60, 78, {-7, 30}, {-2.8, 0.5}},
        {"cam-back", 81, 95, {0.6, 27}, {-0.6, 3.4}}}},
    {Packer, -10, 59, {
        {"cam-store", 0, 19, {0.8, 3.4}, {0.4, 36}},
        {"cam-dock", 22, 39, {2.3, 3.4}, {1, 27}},
        {"cam-staff", 43, 56, {0.2, 16}, {2.8, 3.4}}}},
};
// clang-format on

struct ErrorLine
{
    // A code is a pair, and both halves go to the site with the text.
    Fundra::Error::ErrorCode error;
    const char* text;
};

// Different codes may share a text, such as DeviceOffline and NotLoggedIn, but a code should stand
// here once.
const ErrorLine Errors[] = {
    {NotPermitted, "You have no permission for this."},
    {DeviceOffline, "The device is offline or does not answer."},
    {NoSuchPreset, "The camera has no such preset, patrol or pattern."},
    {NotOffered, "The device does not offer this."},
    {NoSuchRule, "The camera measures no such point."},
    {OutsidePicture, "The point lies outside the picture."},
    {ZoomedIn, "Zoom out first: the camera follows only with its widest view."},
    {NothingPlays, "Nothing is playing."},
    {FileDamaged, "The file is damaged or of an unknown kind."},
    {NothingRecorded, "Nothing was recorded."},
    {NoPicture, "The file holds no picture."},
    {FileNotWritten, "The file cannot be written."},
    {NoRecordings, "Nothing was recorded at this time."},
    {NoSuchTag, "The tag is no longer there."},
    {Paused, "The playback is paused."},
    {NoSuchSpeed, "The playback has no such speed."},
    {PlayerBusy, "Another file is still being converted."},
    {Fundra::libcurlUtil::NoConnection, "The device does not answer, or the connection broke."},
    {Fundra::libcurlUtil::LoginRefused, "The device refuses the login."},
    {Fundra::libcurlUtil::CertificateRefused, "The device's certificate is not trusted."},
    {Fundra::libcurlUtil::StatusRefused, "The device does not hand out this recording."},
    {Fundra::libcurlUtil::FileNotWritten, "The file cannot be written."},
    {Fundra::libcurlUtil::AddressRefused, "The recording's address is not valid."},
    {NoSuchTask, "The task does not exist."},
    {RecordingTooShort, "The recording is too short."},
    {NotLoggedIn, "The device is offline or does not answer."},
    {ChannelGone, "The camera is no longer there."},
    {NotOverTheCloud, "This does not work over the cloud."},
    {StreamKeyNeeded, "The stream key is wrong."},
};

// Copies the row and adds what can be derived from it, such as the serial number "SN-dev-gate" for
// dev-gate. The user name and firmware version are the same for all devices.
Device MakeDevice(const DeviceLine& line)
{
    Device device;
    device.strGuid = line.guid;
    device.bOnline = line.online;
    device.bVehicleTasks = line.vehicleTasks;
    device.strVideoKey = line.videoKey;
    device.data.strDeviceName = line.name;
    device.data.strAddress = line.address;
    device.data.strSerialNumber = std::string("SN-") + line.guid;
    device.data.strFirmwareVersion = "V5.2.1";
    device.data.strUserName = "operator";
    // Created anew for each device at each build, so a password kept from an earlier build does
    // not match.
    device.data.strPassword = Fundra::GuidUtil::CreateGuid();
    device.data.iDeviceCategory = line.kind;
    device.data.iAccessMode = line.access;
    // Intercoms and door terminals get a type code besides their category; for other kinds the
    // field keeps its default.
    if (line.kind == Intercom)
        device.data.iDeviceTypeCode = 603;
    if (line.kind == DoorTerminal) {
        device.data.iDeviceTypeCode = 605;
        device.data.iDeviceClass = 6;
    }
    device.data.iDeviceKind = line.skyglass ? SkyglassKind : 0;
    device.data.iAudioChannelCount = line.audioChannels;
    device.data.iIPTwoWayAudio = line.cameraTalk;
    // The voice channel comes after the audio channels: dev-office has two of them and gets number
    // 3. Without camera talk it is 0.
    device.data.iVoiceChannelNo = line.cameraTalk ? line.audioChannels + 1 : 0;
    device.data.iFirstChannelNo = 1;
    // The key goes to two places, the device itself and its data record, and both have to agree.
    device.data.strStreamKey = line.videoKey;
    return device;
}

// Builds a camera that shares the area, place, heat source and stream settings of the one beside
// it. Whatever is not set here keeps its default, so no view can be steered through bPtz.
Camera MakeCamera(const ViewLine& line)
{
    Camera beside;
    // The camera has to be in the site by now, because its fields are copied from here on.
    Site::Instance().GetCamera(line.beside, beside);
    Camera camera;
    camera.strGuid = line.guid;
    camera.strName = line.name;
    camera.strAreaId = beside.strAreaId;
    camera.strDeviceGuid = line.device;
    camera.iChannel = line.channel;
    if (line.picture == PictureKind::Mosaic)
        camera.iChannelType = ZeroChannel;
    camera.place = beside.place;
    camera.picture = line.picture;
    // This marks the view as showing another camera's scene. AlarmStates relies on it: with a
    // filled field, a camera at the gate raises no line crossing.
    camera.strSceneGuid = line.beside;
    // A mask is in fractions of its own picture, so it is carried over to plain views alone.
    // cam-door gets Washroom from cam-staff, while the mosaic beside cam-lobby goes without
    // ReceptionScreen.
    if (line.picture == PictureKind::Plain)
        camera.privacyMask = beside.privacyMask;
    // In this way Heater reaches cam-thermal, which stands beside cam-dock.
    camera.heat = beside.heat;
    camera.ability.bAlarmOutputControl = line.picture == PictureKind::Thermal; // offers measuring by a click
    camera.stream = beside.stream;
    return camera;
}

} // namespace

// Starts from a reset site and adds the tables from the top down: areas, then devices, then
// cameras and the views that borrow from them. Presets follow once the cameras are there to be
// turned, and the routes come last.
void BuildDemoSite()
{
    Site& site = Site::Instance();
    site.Reset();
    for (const ErrorLine& line : Errors)
        site.SetErrorText(line.error.first, line.error.second, line.text);
    for (const Area& area : Areas)
        site.AddArea(area);
    for (const DeviceLine& line : Devices)
        site.AddDevice(MakeDevice(line));
    // Real servers: the two have loopback addresses, so that no login goes into the user's network.
    SetWebAccess("dev-office", WebAccess::Https);
    SetWebAccess("dev-works", WebAccess::Http);
    site.Keep("DownloadPace", "20"); // slow enough to be paused
    // Mask and heat source stay empty for cameras whose rows leave them out. strSceneGuid is not
    // set, which marks these cameras as owners of their scenes.
    for (const CameraLine& line : Cameras) {
        Camera camera;
        camera.strGuid = line.guid;
        camera.strName = line.name;
        camera.strAreaId = line.area;
        camera.strDeviceGuid = line.device;
        camera.iChannel = line.channel;
        camera.bPtz = line.ptz;
        camera.place = line.place;
        camera.privacyMask = line.privacyMask;
        camera.heat = line.heat;
        camera.stream.bAutoChange = true; // small cells take small streams
        site.AddCamera(camera);
    }
    // This must follow the loop over Cameras, since MakeCamera looks up its neighbour in the site.
    // The neighbour's automatic change of streams is copied along.
    for (const ViewLine& line : Views)
        site.AddCamera(MakeCamera(line));
    AddDemoFittings();
    site.Keep("Recording dev-works", "motion");
    Elements::Instance().Add(AudioInput{"mic-lobby", "Lobby microphone", "cam-lobby"});
    Elements::Instance().Add(
        Task{"task-gate", "Gate count", "cam-gate", "channel-gate", "Analysis channel 1"});
    Elements::Instance().Add(Task{"task-dock", "Dock safety", "cam-dock"});
    // Holds the last number given to each camera; a camera not yet met starts at 0, so its first
    // preset becomes 1.
    std::map<std::string, int> presetNumbers;
    for (const PresetLine& line : Presets) {
        // The unit is used at once, so Presets may name only cameras whose row in Cameras sets
        // ptz, as cam-park and cam-yard do.
        const std::shared_ptr<PtzUnit> ptz = site.FindPtz(line.camera);
        // SetPreset is given a number and a name but no view, so the camera has to be turned there
        // first.
        ptz->SetView(line.view);
        ptz->SetPreset(++presetNumbers[line.camera], line.name);
    }
    // The counts are final now, and each camera gets one patrol through its presets in order: 1 to
    // 4 for cam-park, 1 to 3 for cam-yard.
    for (const auto& [camera, count] : presetNumbers) {
        const std::shared_ptr<PtzUnit> ptz = site.FindPtz(camera);
        std::vector<PtzUnit::PatrolPoint> points;
        for (int preset = 1; preset <= count; ++preset)
            points.push_back({preset, 10, 15});
        ptz->SetPatrol(1, points);
        // Saving presets left the camera at its last one, which for cam-park is "Right rows"; this
        // turns it back to the default view.
        ptz->SetView({});
    }
    // In each route the legs follow one another without overlap and end before the round does: the
    // last leg of RedCar ends at 60 of 63. Changed routes should keep to this, so that nobody is
    // in two places at once.
    Scene::SetRoutes(DemoRoutes);
}

} // namespace host
