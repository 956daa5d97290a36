#pragma once
// The moving part of a camera: where it looks, and the presets, patrols and patterns that it remembers. Its
// position is a function of time, so that nothing has to run while nobody looks. From any thread.
// It is the camera's own, and goes on whether a client reaches it or not.

#include "site/Site.h"

#include <array>
#include <chrono>
#include <map>
#include <mutex>
#include <string>
#include <vector>

namespace host {

class PtzUnit
{
public:
    static constexpr double MaxPan = 60;  // to either side
    static constexpr double MaxTilt = 15; // up and down
    static constexpr double MaxZoom = 8;
    static constexpr double PictureWidthDegrees = 60; // what the picture spans at zoom 1
    static constexpr double PictureHeightDegrees = 34;

    View GetView();
    void SetView(const View& view);

    // --- motion; every new one ends the one before ---
    void Move(double dPanPerSecond, double dTiltPerSecond,
              double dZoomPerSecond);                       // zoom as a factor, 1 = unchanged
    void Turn(double dPanPerSecond, double dTiltPerSecond); // and zooms on
    void Zoom(double dPerSecond);                           // and turns on; 1 ends only the zoom
    void Stop();
    bool IsMovedByHand(); // from Move until the next motion or Stop, also at the end of its way
    void GoTo(const View& view, double dAfterSeconds = 0);
    // Brings a part of the picture to its middle; dWidth is the part's share of the width, above 1 zooms out.
    void Frame(double dCenterX, double dCenterY, double dWidth);
    void Scan(double dPanPerSecond); // to and fro
    bool RunsByItself();             // a scan, patrol or pattern, until the next motion or Stop

    // --- presets, numbered from 1 ---
    struct Preset
    {
        std::string strName;
        View view;
    };
    void SetPreset(int iPreset, const std::string& strName = {}); // keeps the name when none is given
    void NamePreset(int iPreset, const std::string& strName);     // a new number gets the present view
    bool ClearPreset(int iPreset);
    bool GoToPreset(int iPreset);
    std::map<int, Preset> Presets();

    // --- patrols: from preset to preset ---
    struct PatrolPoint
    {
        int iPreset = 0;
        int iDwell = 0; // seconds
        int iSpeed = 0;
    };
    void SetPatrol(int iPatrol, const std::vector<PatrolPoint>& points); // none: the patrol is gone
    std::vector<PatrolPoint> GetPatrol(int iPatrol);
    bool RunPatrol(int iPatrol);

    // --- patterns: motions recorded and played again ---
    void RecordPattern(int iPattern);
    bool EndPatternRecording();
    bool IsRecordingPattern();
    bool PlayPattern(int iPattern);
    bool DeletePattern(int iPattern);
    void DeletePatterns();

    // --- what else the housing can do ---
    enum Switch {
        Lamp,
        Wiper,
        Menu,     // shown until the camera moves
        Distance, // to what stands in the middle, shown for a short while, unless the camera moves
        LensHeater,
        PanTiltHeater,
        AutomaticCruise, // goes on some seconds after whatever has taken the head elsewhere
        Linkage,
        FaceCapture,
        Tracking,
        SwitchCount
    };
    void Set(Switch which, bool bOn);
    bool IsOn(Switch which);

    // --- the lens: 0 is right, to either side it gets worse ---
    void ChangeIris(int iSteps); // darker below 0
    int Iris();
    void ChangeFocus(int iSteps);
    int Focus();
    void FocusItself(); // as it does whenever it moves
    void ResetLens();

private:
    using Clock = std::chrono::steady_clock;
    struct Leg // a stretch of an automatic motion
    {
        View to;
        double dSeconds = 0;
    };

    void NoteWay();
    void Begin();
    void Follow(std::vector<Leg> legs, bool bRepeat);
    bool IsMoved() const;
    View At(Clock::time_point now) const;
    static double Length(const std::vector<Leg>& legs);
    static View Along(const std::vector<Leg>& legs, View from, double time);
    static std::vector<Leg> ToAndFro(const View& from, double dPanPerSecond);
    static View Bounded(View view);
    static double TravelTime(const View& from, const View& to, double dSpeed);

    std::mutex m_mutex;
    View m_start; // at m_begin
    Clock::time_point m_begin = Clock::now();
    View m_speed{0, 0, 1}; // by hand, a second
    std::vector<Leg> m_legs;
    bool m_repeat = false;

    std::map<int, Preset> m_presets;
    std::map<int, std::vector<PatrolPoint>> m_patrols;
    std::map<int, std::vector<Leg>> m_patterns;
    int m_recording = 0;
    Clock::time_point m_recordedUntil;
    std::array<bool, SwitchCount> m_switches{};
    Clock::time_point m_measured;
    int m_iris = 0;
    int m_focus = 0;
};

} // namespace host
