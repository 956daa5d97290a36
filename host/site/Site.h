#pragma once
// The simulated site behind all host libraries: its areas, devices and cameras, what a user may do,
// and what goes wrong. The client and the tests describe and change it;
// the libraries read it and act on it from any thread.

#include "kestro/kestro.h"
#include "site/Place.h"

#include <QtCore/QObject>
#include <QtCore/QString>

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace host {

struct Area
{
    std::string strId;
    std::string strName;
};

struct Device
{
    std::string strGuid;
    kestro::CameraDeviceData data;
    int iLogin = -1; // given by the site when the device is added
    bool bOnline = true;
    bool bVehicleTasks = true; // false: refuses to watch for plates
    // What the device encrypts its video with, empty when it does not.
    // What the client has stored is data.strStreamKey.
    std::string strVideoKey;
};

// Where a camera looks: pan and tilt in degrees, zoom as a factor from 1 on.
struct View
{
    double dPan = 0;
    double dTilt = 0;
    double dZoom = 1;
};

// Something hot that a thermal camera watches: where it stands, in metres from the camera, and how hot it is.
struct HeatSource
{
    double dRight = 0;
    double dAway = 0;
    QSizeF metres; // empty: the camera measures no heat
    int iCelsius = 0;
};

// Wide: all that a dome could turn through. Circular: a fisheye's. Mosaic: its device's other cameras.
// Thermal: heat in false colours, which can be measured at every point.
enum class PictureKind { Plain, Wide, Circular, Mosaic, Thermal };

struct Camera
{
    std::string strGuid;
    std::string strName;
    std::string strAreaId;
    std::string strDeviceGuid;
    int iChannel = 1;
    int iChannelType = 1;
    bool bPtz = false;
    Place place = Place::Gate; // what it sees
    PictureKind picture = PictureKind::Plain;
    QRectF privacyMask; // what it hides, in fractions of its whole picture; empty: nothing
    HeatSource heat;
    std::string strSceneGuid; // another camera whose people and cars it sees, without raising their alarms
    kestro::CameraAbilityData ability;
    kestro::CameraStreamData stream;
};

// One call of a library, as the journal keeps it.
struct JournalLine
{
    bool bGuiThread = true;
    std::string strOperation;
    std::string strSubject; // id of the camera or device that the call is about
    std::string strArguments;
};

class PtzUnit;

class Site : public QObject
{
    Q_OBJECT

public:
    // The site is made before the module is loaded and outlives it.
    static Site& Instance();
    ~Site() override;

    // Empties the site, its journal and all that was scripted.
    void Reset();

    // --- what the site is made of: changed on the GUI thread, read from any thread ---
    void AddArea(const Area& area);
    void AddDevice(const Device& device);
    void AddCamera(const Camera& camera);
    void RemoveArea(const std::string& strId); // with its cameras
    void RemoveCamera(const std::string& strGuid);
    void SetDeviceOnline(const std::string& strDeviceGuid, bool bOnline);

    std::vector<Area> Areas() const;
    std::vector<Device> Devices() const;
    std::vector<Camera> Cameras() const; // in the order of their areas
    std::shared_ptr<kestro::ICamera> FindCamera(const std::string& strGuid) const;
    std::shared_ptr<kestro::ICamera> FindCamera(int iLogin, int iChannel) const;
    bool GetDevice(const std::string& strGuid, Device& device) const; // false when unknown
    bool GetDevice(int iLogin, Device& device) const;
    bool GetCamera(const std::string& strGuid, Camera& camera) const;
    // What hangs on the walls: also the cameras that were removed from the client's list.
    std::vector<Camera> MountedCameras() const;
    bool GetMountedCamera(const std::string& strGuid, Camera& camera) const;

    // --- where cameras look; the picture follows ---
    View GetView(const std::string& strCameraGuid) const;
    void SetView(const std::string& strCameraGuid, const View& view);
    // Of a mounted camera, so that a removed one turns on; null when the camera cannot move.
    std::shared_ptr<PtzUnit> FindPtz(const std::string& strCameraGuid) const;

    // --- calls of the libraries ---
    // Every stand-in operation begins with this: it writes the journal, waits a scripted delay and asks for a
    // scripted refusal. False: refused, the last error is set, and the operation returns its failure.
    // It also waits for as long as the answer "HeldCall" names its operation.
    bool Call(const char* szOperation, const std::string& strSubject, const std::string& strArguments = {});
    // The same for what nobody waits for, such as an end: the delay holds up only the subject's next call on
    // the thread of a session.
    bool Tell(const char* szOperation, const std::string& strSubject, const std::string& strArguments = {});
    std::vector<JournalLine> Journal() const;
    int CountCalls(const std::string& strOperation, const std::string& strSubject = {}) const;
    void ClearJournal();
    // Runs the event loop on the GUI thread until such a call has been made.
    bool WaitFor(const std::string& strOperation, const std::string& strSubject, int iMilliseconds);

    // --- what can be scripted; what was never met is named when the site is emptied ---
    // An operation has the name of the host's function ("StartPreview", "ARVEX_DVR_GetDVRConfig") or of the
    // request ("DoorControl", "GetChannelInfo"); a fisheye's patrols have "FishEye" before it. The others:
    //   "ConnectStream", "ConnectPlayback"  the stream of an accepted preview or playback comes
    //   "SearchAnswer"                      the device answers an accepted search
    //   "AddDownload"                       the download page takes a task
    //   "Transfer", "DeviceDownload"        its recording comes, or a device's own server sends it
    //   "Recombine"                         the sound comes that belongs beside a downloaded video
    //   "CWarningDlg"                       the user is asked
    // Its subject is the id of the camera, task or microphone. A call about a whole device is known by the
    // device's id: those about doors and alarm outputs, "GetRecordAbility", "kapletRequest" and others.
    void Refuse(const std::string& strOperation, const std::string& strSubject, int iModule, int iCode,
                int iTimes = 1); // an empty subject means any, times -1 means always
    void Accept(const std::string& strOperation, const std::string& strSubject); // ends its refusals
    // An empty operation means any. It replaces the delay before, also for a call that waits; 0 ends it.
    void Delay(const std::string& strOperation, const std::string& strSubject, int iMilliseconds);
    // Answers and settings that a single library reads:
    //   "WarningDlg"                    what the user answers to each question at once: "1" yes, "0" no
    //   "HeldCall"                      the operation that waits
    //   "SearchHeld"                    "1": searches wait
    //   "DownloadHold"                  the percentage at which downloads wait
    //   "DownloadPace"                  how many recorded seconds they fetch in a second
    //   "DownloadUnfinished"            "1": devices send files that they still write
    //   "PreparedDownload"              the file that devices send
    //   "RecordSpace", "SnapshotSpace"  "full"
    //   "Recording DEVICE"              when the device records: "always" or "motion"
    //   "DeviceClock"                   the devices' time, in seconds since 1970
    //   "DeviceAllowsUnmasked"          "0": only with the privacy mask
    //   "PatrolsOverHttp"               "1": devices give them over HTTP, not through the SDK
    //   "FisheyeSupport"                "no"
    //   "PlaybackAborting"              "1": a playback says that it is being stopped
    //   "Outbox", "PrintFolder"         where mails and prints go
    //   "SiteName", "UserName"          what the client's title bar says
    void SetAnswer(const std::string& strName, const std::string& strValue);
    // The same for what a scene or a library keeps in the site. Nobody needs to ask for it.
    void Keep(const std::string& strName, const std::string& strValue);
    std::string Answer(const std::string& strName, const std::string& strDefault = {}) const;

    // --- rights: everything is allowed until it is forbidden ---
    void Forbid(int iKind, int iRight, const std::string& strId, bool bForbidden = true);
    bool IsAllowed(int iKind, int iRight, const std::string& strId) const;

    // Keeps the key that a user has typed for a camera's video, as the client's device list would.
    void StoreStreamKey(const std::string& strCameraGuid, const std::string& strKey);

    // --- texts of error pairs that a user understands; others read "Error 50-7" ---
    void SetErrorText(int iModule, int iCode, const std::string& strText);
    std::string ErrorText(int iModule, int iCode) const;

    // --- what cameras report: the libraries subscribe, the site and the tests send ---
    struct Notification
    {
        int iKind = 0;
        std::string strText;
        int iModule = 4;
        int iCode = 0;
        int aiValues[5] = {};
        bool bFlag = false;
    };
    // Sends a preview notification as if the camera's stream had caused it, from a thread of the library.
    void Notify(const std::string& strCameraGuid, const Notification& notification);
    using NotificationSink = std::function<void(const std::string& strCameraGuid, const Notification&)>;
    void SetNotificationSink(NotificationSink sink);

signals:
    void emptied(); // by Reset: whoever keeps a part of the site outside this class forgets it
    // On the GUI thread. What is about to go is still there while the signal runs, and is freed only after
    // one more turn of the event loop.
    void areaAdded(const QString& strId);
    void areaAboutToBeRemoved(const QString& strId);
    void cameraAdded(const QString& strGuid);
    void cameraAboutToBeRemoved(const QString& strGuid);
    void deviceAdded(const QString& strGuid);
    void deviceOnlineChanged(const QString& strGuid, bool bOnline);

private:
    Site();

    struct Private;
    std::unique_ptr<Private> m_p;
};

} // namespace host
