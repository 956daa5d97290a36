/*
 * Builds a fake site and runs a live-view controller against it, so that tests can start cameras
 * and look at the traces they leave. BuildSite comes first, because it empties the shared site,
 * notices and logs and then registers the device and its cameras. A Rig then initialises the play
 * window libraries and creates the controller over its own window, menu record and plugin, which
 * looks cameras up in that same site. Watch starts a camera and waits for its picture size, and
 * Report injects a notification for a camera. Titles and Logs flatten the collected notices and
 * log entries into strings that compare easily.
 */
#pragma once
// What the tests of live view share: a site with two cameras on one device, a controller over a plain window,
// and a menu that remembers what it was told.

#include "playwindow/LiveViewPlugins.h"
#include "playwindow/PlayWindowEntry.h"
#include "playwindow/controller/LiveView/LiveViewController.h"
#include "support/ChooseEntry.h"
#include "support/ClientFolder.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <QtWidgets/QWidget>

#include <algorithm>
#include <map>
#include <memory>

namespace liveview {

// The area and device ids are fixed, so these cameras belong to the area and device that BuildSite
// registers before calling this.
inline void AddCamera(const std::string& strGuid, const std::string& strName, int iChannel)
{
    host::Camera camera;
    camera.strGuid = strGuid;
    camera.strName = strName;
    camera.strAreaId = "area";
    camera.strDeviceGuid = "device";
    camera.iChannel = iChannel;
    Site().AddCamera(camera);
}

inline void BuildSite()
{
    // Site, notices and logs are shared by the whole process. Without clearing them, a test would
    // count the entries of the one before it.
    Site().Reset();
    Notices().ClearNotices();
    Viewdex::CLocalLogManager::Instance().ClearLogs();
    Site().AddArea({"area", "Area"});
    host::Device device;
    device.strGuid = "device";
    device.data.strDeviceName = "Recorder";
    device.data.strPassword = "secret";
    device.data.iAccessMode = 0;
    Site().AddDevice(device);
    AddCamera("CAM-A", "Gate", 1);
    AddCamera("CAM-B", "Yard", 2);
}

class SitePlugin : public CLiveViewControllerPlugin
{
public:
    kestro::IElement* FindElement(const std::string& strElementId) override
    {
        // The caller gets a bare pointer without ownership, and null when the lookup yields an
        // empty one.
        return Site().FindCamera(strElementId).get();
    }
};

// Only the latest value per action is kept, so a test sees the final state of the menu and not how
// often it was told. An action that was never mentioned has no entry.
class MenuRecord : public ILiveViewMenu
{
public:
    void SetActionEnabled(LiveViewActionType action, bool bEnabled) override
    {
        m_mapEnabled[action] = bEnabled;
    }
    void SetActionVisible(LiveViewActionType action, bool bVisible) override
    {
        m_mapVisible[action] = bVisible;
    }
    void SetRecordState(bool bOn) override { m_mapOn[ActionRecording] = bOn; }
    void SetSoundState(bool bOn) override { m_mapOn[ActionSound] = bOn; }
    void SetAudioState(bool bOn) override { m_mapOn[ActionAudio] = bOn; }
    void SetIPTwoWayAudioState(bool bOn) override { m_mapOn[ActionIPTwoWayAudio] = bOn; }
    void SetChannelVoiceTalkState(bool bOn) override { m_mapOn[ActionChannelVoiceTalk] = bOn; }
    void SetPTZControlState(bool bOn) override { m_mapOn[ActionPTZControl] = bOn; }
    void SetDigitalZoomState(bool bOn) override { m_mapOn[ActionDigitalZoom] = bOn; }
    void SetAutoTrackingState(bool bOn) override { m_mapOn[ActionAutoTracking] = bOn; }
    void SetTemperatureInfoState(bool bOn) override { m_mapOn[ActionTemperatureInformation] = bOn; }
    void SetManualTemperatureDisplayState(bool bOn) override
    {
        m_mapOn[ActionManualTemperatureDisplay] = bOn;
    }
    void SetShieldedAreaState(bool bOn) override { m_mapOn[ActionShieldedArea] = bOn; }
    void SetExhaustGasInfoState(bool bOn) override { m_mapOn[ActionExhaustGasInfo] = bOn; }
    void SetCameraStatusText(const QString& strText) override { m_strCameraStatus = strText; }

    bool AreEnabled(std::initializer_list<LiveViewActionType> actions)
    {
        // operator[] adds a missing action as false, so one the controller never enabled counts as
        // disabled. That insertion is also why the method cannot be const. An empty list yields
        // true.
        return std::all_of(actions.begin(), actions.end(),
                           [this](auto action) { return m_mapEnabled[action]; });
    }

    std::map<LiveViewActionType, bool> m_mapEnabled;
    std::map<LiveViewActionType, bool> m_mapVisible;
    std::map<LiveViewActionType, bool> m_mapOn;
    QString m_strCameraStatus;
};

// Starts a camera in a controller or a window, and waits for the last word of a start: whatever the camera
// can do is offered then.
template <class Player>
bool Watch(Player& player, const std::string& strGuid)
{
    // As the context object, listener makes Qt queue signals from other threads to this one, so
    // the flag is written only here. Its destruction also cuts the connection before the captured
    // locals are gone.
    QObject listener; // a controller tells from the stream's own thread
    bool bPictureKnown = false;
    QObject::connect(&player, &Player::SignalUpdateLiveViewState, &listener,
                     [&](const CLiveViewEvent& event) {
                         // Or-ing keeps the flag set when later events are of another type or
                         // belong to another camera.
                         bPictureKnown |= event.GetType() == CPreviewObserver::PICTURE_SIZE_KNOWN &&
                                          event.GetCameraGuid() == strGuid;
                     });
    // The connection already exists when the start is made, so an early event is not lost. A
    // refused start returns false without waiting.
    return player.StartLiveView(strGuid, 2, false) && testsupport::Eventually([&] { return bPictureKnown; });
}

// A window with a controller, and the client's folders in a place of their own.
class Rig
{
public:
    explicit Rig(std::unique_ptr<kestro::ILocalDataManager> pLocalData =
                     std::make_unique<agorant::CLocalDataManagerDelegate>())
        : m_pLocalData(std::move(pLocalData))
    {
        // The settings are read, changed in one field and written back, so the other values
        // survive. m_folder is a member and therefore already in place.
        agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
        settings.iRecordFileFormat = 0;
        agorant::CLocalDataManagerDelegate::SetSettings(settings);
        // Both libraries receive a bare pointer while the Rig keeps ownership, and they must be
        // initialised before the controller is created.
        KestroPlayWindow::InitPlayWindow(nullptr, m_pLocalData.get());
        Livora::InitLivora(nullptr, m_pLocalData.get());
        m_window.resize(320, 240);
        m_pController = std::make_unique<CLiveViewController>(&m_window, &m_video, &m_menu, &m_plugin);
    }

    ~Rig()
    {
        // Members are destroyed only after this body has run, so without the explicit reset the
        // controller would outlive both libraries. They are shut down in the reverse order of
        // their initialisation.
        m_pController.reset();
        Livora::UninitLivora();
        KestroPlayWindow::UninitPlayWindow();
    }

    CLiveViewController* operator->() { return m_pController.get(); }
    CLiveViewController& Controller() { return *m_pController; }
    QWidget& Window() { return m_window; }
    // Ends the controller while window, menu and folder live on for inspection. After this,
    // operator-> returns null and Controller() must not be called.
    void Close() { m_pController.reset(); }

    bool Play(const std::string& strGuid) { return Watch(*m_pController, strGuid); }

    MenuRecord m_menu;
    ClientFolder m_folder;

private:
    SitePlugin m_plugin;
    const std::unique_ptr<kestro::ILocalDataManager> m_pLocalData;
    QWidget m_window;
    // Declared after its parent, so it is destroyed first and leaves the parent's child list. In
    // the other order m_window would try to delete a member.
    QWidget m_video{&m_window};
    std::unique_ptr<CLiveViewController> m_pController;
};

// As if the camera's stream had caused it.
inline void Report(const std::string& strGuid, int iKind, int iModule = 4, int iCode = 0)
{
    host::Site::Notification notification;
    notification.iKind = iKind;
    notification.iModule = iModule;
    notification.iCode = iCode;
    Site().Notify(strGuid, notification);
}

inline QStringList Titles()
{
    // Title and text are joined by a bar, so a notice without a title begins with the bar.
    QStringList titles;
    for (const Viewdex::Notice& notice : Notices().Notices())
        titles << notice.strTitle + "|" + notice.strText;
    return titles;
}

// "200 CAM-A", oldest first.
inline QStringList Logs()
{
    QStringList lines;
    for (const Viewdex::OperationLog& log : Viewdex::CLocalLogManager::Instance().Logs())
        lines << QString("%1 %2").arg(log.iType).arg(QString::fromStdString(log.strElementGuid));
    return lines;
}

} // namespace liveview
