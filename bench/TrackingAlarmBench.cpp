// How much the module adds to the picture work of an alarm: from the client's signal to the painted capture
// card, against decoding and scaling the same scene alone.

#include "TrackingClient.h"

#include <QtWidgets/QLabel>

#include <algorithm>
#include <functional>

namespace {

constexpr double allowedRatio = 1.3;

// The lower quartile: what disturbs a measurement only ever makes it longer.
double Milliseconds(const std::function<void()>& work)
{
    std::vector<double> times;
    for (int i = 0; i < 60; ++i) {
        QCoreApplication::processEvents();
        QElapsedTimer clock;
        clock.start();
        work();
        times.push_back(clock.nsecsElapsed() * 1e-6);
    }
    std::nth_element(times.begin(), times.begin() + 15, times.end());
    return times[15];
}

} // namespace

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    tracking::PrepareSite(application);
    tracking::Client client;
    tracking::RunFor(1000);

    const std::string device = Trailmark::readList(Trailmark::SavedSetting::HumanDevices).front();
    const host::Sighting sighting = host::Scene::Arrivals(0, 200'000).front();
    const QByteArray scene = host::SceneJpeg(sighting, 0);
    auto* const strip = client.Window().findChild<QWidget*>("m_pCardWnd");

    const auto card = [&] {
        const agorant::IntelAlarmEventInfo alarm = tracking::PersonAlarm(device, "Somebody", scene, {});
        agorant::AlarmTransfer::Instance().RaiseFromThisThread(alarm);
        strip->repaint();
    };
    card();
    const auto* const shown = strip->findChild<QLabel*>("m_pPic");
    if (!shown || !shown->isVisible() || shown->pixmap(Qt::ReturnByValue).isNull())
        return tracking::ReportNothing("an alarm leaves no card with a picture");

    const auto picture = [&] {
        QPixmap pixmap;
        pixmap.loadFromData(scene);
        pixmap = pixmap.scaled(130, 162, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    };
    double ratio = 1e9;
    for (int attempt = 0; attempt < 3 && ratio > allowedRatio; ++attempt) { // others may be busy too
        const double alone = Milliseconds(picture);
        const double whole = Milliseconds(card);
        std::printf("picture alone %.1f ms, from signal to painted card %.1f ms\n", alone, whole);
        ratio = std::min(ratio, whole / alone);
    }
    return tracking::Report(ratio <= allowedRatio,
                            "a capture card costs %.2f times a full decode of its scene (at most %.1f)",
                            ratio, allowedRatio);
}
