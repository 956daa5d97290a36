#pragma once
// What goes on in front of the cameras: people and cars that walk and drive from one camera to the next.
// The pictures draw it, the analytics report it; both ask the same function of time.

#include <QtCore/QRectF>
#include <QtGui/QColor>

#include <cstdint>
#include <string>
#include <vector>

namespace host {

struct View;

enum class TargetKind { Person, Car };

struct Target
{
    int iId = 0;
    TargetKind kind = TargetKind::Person;
    std::string strName;    // of a person who is in a face library, else empty
    std::string strLibrary; // that library
    std::string strPlate;   // of a car
    QColor color;           // of the clothes or the car
};

// A target in front of a camera.
// The rectangle is in fractions of the camera's whole picture (pan, tilt 0, zoom 1).
struct Sighting
{
    Target target;
    std::string strCameraGuid;
    QRectF rect;
    bool bFacing = true; // comes towards the camera
};

// What a camera that looks there shows of its whole picture, in the same fractions.
QRectF ShownPart(const View& view);

// A spot on the ground in front of a camera, in metres: to the right of its middle, and away from it.
struct Spot
{
    double dRight = 0;
    double dAway = 10;
};

// One straight way in front of a camera, between two moments of the route.
struct Pass
{
    std::string strCameraGuid;
    double dBegin = 0; // seconds since the route began
    double dEnd = 0;
    Spot from;
    Spot to;
};

// The way of one target through the site, walked again and again.
struct Route
{
    Target target;
    double dOffset = 0;  // the second at which a round begins; there are rounds before and after it
    double dPeriod = 60; // seconds from one round to the next
    std::vector<Pass> passes;
};

class Scene
{
public:
    static void SetRoutes(std::vector<Route> routes);

    // Who is in front of the camera at that moment (milliseconds since the scene began).
    static std::vector<Sighting> At(const std::string& strCameraGuid, std::int64_t iMilliseconds);

    // All who come into a camera's view between two moments: each is one alarm.
    static std::vector<Sighting> Arrivals(std::int64_t iFrom, std::int64_t iTo);

    static std::int64_t Now();
    // Between moments of the scene and the clock, in milliseconds since 1970.
    static std::int64_t ClockOf(std::int64_t iMilliseconds);
    static std::int64_t MomentOf(std::int64_t iClockMilliseconds);
};

} // namespace host
