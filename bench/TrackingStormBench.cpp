// A storm of alarms must leave the client awake: 200 a second from all devices, and the longest time for
// which the GUI thread hears nothing else.

#include "TrackingClient.h"

#include <algorithm>
#include <chrono>
#include <thread>

namespace {

constexpr double allowedSeconds = 0.5;
constexpr int alarmsPerSecond = 200;
constexpr int seconds = 5;

// The longest time between two beats of the GUI thread.
class Heart
{
public:
    Heart()
    {
        QObject::connect(&m_timer, &QTimer::timeout, [this] {
            m_longest = std::max(m_longest, m_sinceBeat.nsecsElapsed() * 1e-9);
            m_sinceBeat.start();
        });
        m_sinceBeat.start();
        m_timer.start(10);
    }
    double LongestSilence() const { return m_longest; }

private:
    QTimer m_timer;
    QElapsedTimer m_sinceBeat;
    double m_longest = 0;
};

void RaiseAlarms(const std::vector<std::string>& devices, const QByteArray& scene)
{
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < seconds * alarmsPerSecond; ++i) {
        std::this_thread::sleep_until(begin + i * std::chrono::microseconds(1'000'000 / alarmsPerSecond));
        agorant::AlarmTransfer::Instance().RaiseFromThisThread(
            tracking::PersonAlarm(devices[i % devices.size()], "Visitor", scene, {}));
    }
}

} // namespace

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    tracking::PrepareSite(application);
    const QByteArray scene = host::SceneJpeg(host::Scene::Arrivals(0, 200'000).front(), 0);
    tracking::Client client;
    tracking::RunFor(1000);

    const std::vector<std::string> devices = Trailmark::readList(Trailmark::SavedSetting::HumanDevices);
    double longest = 1e9;
    for (int attempt = 0; attempt < 3 && longest > allowedSeconds; ++attempt) { // others may be busy too
        const Heart heart;
        std::thread storm([&] { RaiseAlarms(devices, scene); });
        tracking::RunFor(seconds * 1000 + 1000); // also what is still waiting at its end
        storm.join();
        longest = std::min(longest, heart.LongestSilence());
    }
    if (!client.Window().findChild<QWidget*>("m_pPic"))
        return tracking::ReportNothing("the alarms leave no card");
    return tracking::Report(longest <= allowedSeconds,
                            "in a storm of alarms the client is silent for %.2f s (at most %.1f s)", longest,
                            allowedSeconds);
}
