/*
 * Computes which people and cars are in front of a camera at a moment, from routes that repeat
 * without end. At picks the passes under way, Arrivals the moments at which alarms fall due, and
 * See turns either into a rectangle in the picture. The routes are shared under a mutex and copied
 * for each question, so that the site is asked without holding it. Now counts from its first call,
 * and ClockOf and MomentOf convert between that and the system clock.
 */
#include "site/Scene.h"

#include "site/PtzUnit.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <mutex>

namespace host {

namespace {

std::mutex s_mutex;
std::vector<Route> s_routes;

std::vector<Route> Routes()
{
    const std::lock_guard lock(s_mutex);
    return s_routes;
}

// Seconds of the route's present round.
double RoundTime(const Route& route, double seconds)
{
    const double time = seconds - route.dOffset;
    // Rounding down also serves moments before the offset: with offset 10 and period 60, second 5
    // gives -5 + 60 = 55.
    return time - std::floor(time / route.dPeriod) * route.dPeriod;
}

Sighting See(const Route& route, const Pass& pass, double time)
{
    const double part = std::clamp((time - pass.dBegin) / (pass.dEnd - pass.dBegin), 0.0, 1.0);
    const Spot spot{pass.from.dRight + (pass.to.dRight - pass.from.dRight) * part,
                    pass.from.dAway + (pass.to.dAway - pass.from.dAway) * part};
    Camera camera;
    Site::Instance().GetCamera(pass.strCameraGuid, camera);
    const QSizeF size = route.target.kind == TargetKind::Car ? QSizeF(1.95, 1.5) : QSizeF(0.66, 1.75);
    const QRectF upright = Eye::Of(camera.place).Upright(spot.dRight, spot.dAway, size);
    // The eye works in its own picture size, so each side is divided by it to get fractions. A
    // target that keeps its distance counts as facing the camera.
    return {route.target, pass.strCameraGuid,
            QRectF(upright.x() / Eye::Width, upright.y() / Eye::Height, upright.width() / Eye::Width,
                   upright.height() / Eye::Height),
            pass.to.dAway <= pass.from.dAway};
}

// An alarm is raised when the target is well in the picture, not at its very edge.
constexpr double AlarmPart = 0.35;

// The clock's time when the scene began. It follows a clock that is set, but not the jitter of reading two.
std::int64_t ClockAtBegin()
{
    using namespace std::chrono;
    constexpr std::int64_t Jitter = 900;
    static std::atomic<std::int64_t> kept = 0;
    const std::int64_t now = Scene::Now();
    const std::int64_t begin =
        duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count() - now;
    // The first call always stores, as zero is far from any present time. Later a difference of
    // 300 milliseconds keeps the old value, while a clock set by an hour replaces it.
    if (std::abs(begin - kept) > Jitter)
        kept = begin;
    return kept;
}

} // namespace

QRectF ShownPart(const View& view)
{
    // Zoom 2 and pan 15 give a square of 0.5 that starts at 0.5 across and 0.25 down. With a large
    // pan it reaches beyond 0 to 1.
    const double size = 1 / view.dZoom;
    return {0.5 + view.dPan / PtzUnit::PictureWidthDegrees - size / 2,
            0.5 - view.dTilt / PtzUnit::PictureHeightDegrees - size / 2, size, size};
}

void Scene::SetRoutes(std::vector<Route> routes)
{
    const std::lock_guard lock(s_mutex);
    s_routes = std::move(routes);
}

std::vector<Sighting> Scene::At(const std::string& strCameraGuid, std::int64_t iMilliseconds)
{
    Camera camera;
    Site::Instance().GetCamera(strCameraGuid, camera);
    // A camera may show the scene of another one; the sightings then carry the GUID of the camera
    // in the pass.
    const std::string& strScene = camera.strSceneGuid.empty() ? strCameraGuid : camera.strSceneGuid;
    std::vector<Sighting> sightings;
    for (const Route& route : Routes()) {
        const double time = RoundTime(route, static_cast<double>(iMilliseconds) / 1000);
        // The end is excluded, so that of two passes that adjoin only one holds at a time.
        for (const Pass& pass : route.passes)
            if (pass.strCameraGuid == strScene && time >= pass.dBegin && time < pass.dEnd)
                sightings.push_back(See(route, pass, time));
    }
    // Whoever stands lower is nearer and hides the others.
    std::sort(sightings.begin(), sightings.end(),
              [](const Sighting& a, const Sighting& b) { return a.rect.bottom() < b.rect.bottom(); });
    return sightings;
}

std::vector<Sighting> Scene::Arrivals(std::int64_t iFrom, std::int64_t iTo)
{
    std::vector<std::pair<double, Sighting>> arrivals;
    for (const Route& route : Routes()) {
        for (const Pass& pass : route.passes) {
            // For a pass from second 10 to 20 this is 13.5.
            const double moment = pass.dBegin + (pass.dEnd - pass.dBegin) * AlarmPart;
            const double first = route.dOffset + moment;
            const double from = static_cast<double>(iFrom) / 1000;
            const double to = static_cast<double>(iTo) / 1000;
            // The first round whose moment is not before the span: with first 13.5, period 60 and
            // from 100, 1.44 becomes 2, which is second 133.5. The start counts and the end does
            // not, so adjoining spans report an arrival once.
            const double round = std::ceil((from - first) / route.dPeriod);
            for (double at = first + round * route.dPeriod; at < to; at += route.dPeriod)
                arrivals.emplace_back(at, See(route, pass, moment));
        }
    }
    // Puts the arrivals of different routes into one order of time.
    std::stable_sort(arrivals.begin(), arrivals.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::vector<Sighting> sightings;
    for (auto& arrival : arrivals)
        sightings.push_back(std::move(arrival.second));
    return sightings;
}

std::int64_t Scene::Now()
{
    using namespace std::chrono;
    // Set by the first call, which thereby fixes moment zero. The steady clock does not jump when
    // the system's time is set.
    static const steady_clock::time_point begin = steady_clock::now();
    return duration_cast<milliseconds>(steady_clock::now() - begin).count();
}

std::int64_t Scene::ClockOf(std::int64_t iMilliseconds)
{
    return ClockAtBegin() + iMilliseconds;
}

std::int64_t Scene::MomentOf(std::int64_t iClockMilliseconds)
{
    return iClockMilliseconds - ClockAtBegin();
}

} // namespace host
