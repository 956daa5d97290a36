/*
 * Plays the world around the module for its tests: BuildSite fills the simulated site,
 * SaveSettings writes what the module reads on opening, and a Client opens it in a window.
 * PersonAlarm and PlateAlarm make alarms that Raise sends to it, and Shown and Calls tell what
 * came of them. Call them in that order, with the settings saved before the Client is made. Site,
 * notices and settings are shared by all tests of a program, so BuildSite first clears away what
 * the last one left on the site.
 */
#pragma once
// What the tests of the whole module share: a site with four devices, the module in a window as a client
// opens it, and alarms as the devices raise them.

#include "Trailmark/TrailmarkInterface.h"
#include "Trailmark/model/AppRscManager.h"
#include "Trailmark/model/SavedSettings.h"
#include "Trailmark/model/VehicleWatch.h"
#include "Trailmark/ui/Display/LiveViewCard.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <agorant/agorant.h>
#include <mindware/mindware.h>

#include <QtCore/QBuffer>
#include <QtWidgets/QLabel>
#include <QtWidgets/QPushButton>
#include <QtWidgets/QVBoxLayout>

#include <algorithm>
#include <memory>

namespace tracking {

// Area North with the Gate and its two cameras; area South with Yard, Hall and Dock, one camera each.
inline void BuildSite()
{
    // What the last test has left to the devices must not reach the new ones.
    Trailmark::CAppRscManager::Instance().GetVehicleWatch().WaitForAnswers(std::chrono::minutes(1));
    Site().Reset();
    // Tests look at the latest notice with back(), so an old one must not be left there.
    Notices().ClearNotices();
    for (const auto& [id, name] : {std::pair("north", "North"), std::pair("south", "South")})
        Site().AddArea({id, name});
    for (const auto& [id, name] : {std::pair("dev-1", "Gate"), std::pair("dev-2", "Yard"),
                                   std::pair("dev-3", "Hall"), std::pair("dev-4", "Dock")}) {
        host::Device device;
        device.strGuid = id;
        device.data.strDeviceName = name;
        device.data.iAccessMode = 0;
        Site().AddDevice(device);
    }
    for (const auto& [id, area, device] :
         {std::tuple("cam-1a", "north", "dev-1"), std::tuple("cam-1b", "north", "dev-1"),
          std::tuple("cam-2", "south", "dev-2"), std::tuple("cam-3", "south", "dev-3"),
          std::tuple("cam-4", "south", "dev-4")}) {
        host::Camera camera;
        camera.strGuid = camera.strName = id;
        camera.strAreaId = area;
        camera.strDeviceGuid = device;
        // Only the Gate has a second camera, on channel 2. The id is a plain character pointer, so
        // it is made a string to compare the text and not the address.
        camera.iChannel = std::string(id) == "cam-1b" ? 2 : 1;
        Site().AddCamera(camera);
    }
}

// Mode "0" is vehicles and "1" is people. Both modes get the same devices; ids and plates are
// separated by commas.
inline void SaveSettings(const char* mode, const char* devices, const char* plates)
{
    using Trailmark::SavedSetting;
    saveClientConfig(SavedSetting::Mode, mode);
    saveClientConfig(SavedSetting::VehicleDevices, devices);
    saveClientConfig(SavedSetting::HumanDevices, devices);
    saveClientConfig(SavedSetting::Plates, plates);
}

// The module in a client's window of full-HD size.
class Client
{
public:
    Client() : m_descriptor(getAIInterface())
    {
        // The sizes that tests expect of cards depend on this one.
        m_window.resize(1920, 1080);
        auto* const layout = new QVBoxLayout(&m_window);
        layout->setContentsMargins(0, 0, 0, 0);
        m_module = getAIWidget(&m_window);
        layout->addWidget(m_module);
        m_window.show();
    }

    agorant::IAIWidget& Module() { return *m_module; }
    QWidget& Window() { return m_window; }

    template <class T>
    T* Find(const char* name)
    {
        // Gives the first match in the tree, or null. Where a name occurs twice, as tableDevice
        // does, search below the right parent.
        return m_module->findChild<T*>(name);
    }
    void Click(const char* button) { QTest::mouseClick(Find<QPushButton>(button), Qt::LeftButton); }

    // From left to right.
    std::vector<Trailmark::LiveViewCard*> VisibleCards()
    {
        std::vector<Trailmark::LiveViewCard*> cards;
        for (auto* card : m_module->findChildren<Trailmark::LiveViewCard*>())
            if (card->isVisible())
                cards.push_back(card);
        // The order in the object tree says nothing about the place on the screen, so the cards
        // are sorted by x.
        std::sort(cards.begin(), cards.end(), [](auto* a, auto* b) { return a->x() < b->x(); });
        return cards;
    }

    // "Gate, Yard[AB123], " for three cards of which the last is empty.
    QString Shown()
    {
        QStringList names;
        for (auto* card : VisibleCards()) {
            const auto* const plate = card->findChild<QLabel*>("labelPlate");
            // The brackets appear only if the guard can see the plate: a hidden label may still
            // hold a text.
            const bool seen = plate->isVisible() && !plate->text().isEmpty();
            names +=
                card->findChild<QLabel*>("labelCamera")->text() + (seen ? "[" + plate->text() + "]" : "");
        }
        return names.join(", ");
    }

private:
    // Declared before the window and so destroyed after it: the module is a child of the window
    // and goes while its descriptor still exists.
    const std::unique_ptr<agorant::IAIInterface> m_descriptor;
    QWidget m_window;
    agorant::IAIWidget* m_module = nullptr;
};

// What the site was asked since the journal was last cleared, "operation subject" each.
inline QStringList Calls(const QString& operation)
{
    // The operation only has to contain the given text, so "Preview" finds StartPreview as well.
    // Each call adds its subject, repeats included.
    QStringList calls;
    for (const host::JournalLine& line : Site().Journal())
        if (QString::fromStdString(line.strOperation).contains(operation))
            calls += QString::fromStdString(line.strSubject);
    return calls;
}

inline std::string PictureBytes(const QImage& image)
{
    QByteArray bytes;
    QBuffer buffer(&bytes);
    buffer.open(QIODevice::WriteOnly);
    // JPEG is lossy, so colours come back only roughly the same.
    image.save(&buffer, "JPG");
    return bytes.toStdString();
}

inline std::string PictureBytes(const QSize& size = {120, 200}, Qt::GlobalColor color = Qt::darkCyan)
{
    QImage image(size, QImage::Format_RGB32);
    image.fill(color);
    return PictureBytes(image);
}

// Carries all that a face card shows: the snapped face, the name and the library's picture. Tests
// that need less or something else change the returned alarm.
inline agorant::IntelAlarmEventInfo PersonAlarm(const char* device, const QString& name)
{
    agorant::IntelAlarmEventInfo alarm;
    alarm.strDeviceGuid = device;
    alarm.iEventType = agorant::FaceCaptureAlarm;
    protocol::IntelAlarmFaceContrastInfo& contrast = alarm.struAlarmInfo.FaceContrast;
    contrast.SnapFace.SubPic.picBinary->bytes = PictureBytes();
    contrast.Similarity = 0.88;
    contrast.IntelAlarmPeopleInfo.Name = name.toStdString();
    contrast.IntelAlarmPeopleInfo.Pic.picBinary->bytes = PictureBytes();
    return alarm;
}

// All plates go into a single alarm, one vehicle for each.
inline agorant::IntelAlarmEventInfo PlateAlarm(const char* device, const std::vector<std::string>& plates)
{
    agorant::IntelAlarmEventInfo alarm;
    alarm.strDeviceGuid = device;
    alarm.iEventType = agorant::VehicleAlarm;
    for (const std::string& plate : plates) {
        protocol::IntelAlarmVehicleInfo vehicle(nullptr);
        vehicle.Plate = plate;
        alarm.struAlarmInfo.IntelAlarmVehicleInfoList.push_back(vehicle);
    }
    return alarm;
}

// Delivers in the calling thread. On the GUI thread the module has therefore heard the alarm when
// this returns, and tests can compare at once; from another thread it has to wait for the event
// loop.
inline void Raise(const agorant::IntelAlarmEventInfo& alarm)
{
    agorant::AlarmTransfer::Instance().RaiseFromThisThread(alarm);
}

} // namespace tracking
