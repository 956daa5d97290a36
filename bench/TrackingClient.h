#pragma once
// The tracking module in a client's window, for measuring: the demonstration site with all its devices.

#include "Trailmark/TrailmarkInterface.h"
#include "Trailmark/model/SavedSettings.h"
#include "resources/ClientLook.h"
#include "site/DemoSite.h"
#include "site/picture/ScenePainter.h"

#include <QtCore/QElapsedTimer>
#include <QtCore/QEventLoop>
#include <QtCore/QTimer>
#include <QtWidgets/QApplication>
#include <QtWidgets/QVBoxLayout>

#include <cstdio>
#include <memory>

namespace tracking {

// Makes the site and saves what to watch; comes before the module.
inline void PrepareSite(QApplication& application)
{
    host::ApplyClientLook(application);
    host::BuildDemoSite();
    std::vector<std::string> devices;
    for (const host::Device& device : host::Site::Instance().Devices())
        devices.push_back(device.strGuid);
    saveClientConfig(Trailmark::SavedSetting::Mode, "1");
    saveList(Trailmark::SavedSetting::HumanDevices, devices);
}

class Client
{
public:
    Client() : m_descriptor(getAIInterface())
    {
        m_window.setWindowFlag(Qt::FramelessWindowHint);
        m_window.resize(1920, 1080);
        auto* const layout = new QVBoxLayout(&m_window);
        layout->setContentsMargins(0, 0, 0, 0);
        layout->addWidget(getAIWidget(&m_window));
        m_window.show();
    }

    QWidget& Window() { return m_window; }

private:
    const std::unique_ptr<agorant::IAIInterface> m_descriptor;
    QWidget m_window;
};

inline void RunFor(int milliseconds)
{
    QEventLoop loop;
    QTimer::singleShot(milliseconds, &loop, &QEventLoop::quit);
    loop.exec();
}

// A person in front of a device: with the whole scene, or only the person's own picture.
inline agorant::IntelAlarmEventInfo PersonAlarm(const std::string& device, const std::string& name,
                                                const QByteArray& scene, const QByteArray& person)
{
    agorant::IntelAlarmEventInfo alarm;
    alarm.strDeviceGuid = device;
    alarm.iEventType = agorant::FaceCaptureAlarm;
    protocol::IntelAlarmFaceContrastInfo& contrast = alarm.struAlarmInfo.FaceContrast;
    contrast.Similarity = 0.1; // its gauge comes to rest within a second
    contrast.SnapFace.bkPic.picBinary->bytes = scene.toStdString();
    contrast.SnapFace.SubPic.picBinary->bytes = person.toStdString();
    contrast.IntelAlarmPeopleInfo.Name = name;
    return alarm;
}

// One line for people and scripts; gives the program's exit code.
inline int Report(bool passes, const char* text, double value, double limit)
{
    std::printf("%s  ", passes ? "PASS" : "FAIL");
    std::printf(text, value, limit);
    std::printf("\n");
    return passes ? 0 : 1;
}

// What was to be measured did not happen.
inline int ReportNothing(const char* why)
{
    std::printf("FAIL  nothing to measure: %s\n", why);
    return 1;
}

} // namespace tracking
