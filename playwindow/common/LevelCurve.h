#pragma once
// The level of a sound as a curve that runs across a window, newest at the right. Samples may come from any
// thread; everything else belongs to the GUI thread.

#include <Fundra/Singleton.h>
#include <windows/windows.h>

#include <QtCore/QPointer>

#include <deque>
#include <mutex>

class QWidget;

namespace KestroPlayWindow {

// The newest levels, as many as cover seven eighths of a width. A plain value.
class LevelSamples
{
public:
    static constexpr int SAMPLE_WIDTH = 3; // pixels

    void FitTo(int iWidth) { m_uCapacity = iWidth / 8 * 7 / SAMPLE_WIDTH; } // the next sample trims
    void Add(float fLevel);
    void Clear() { m_levels.clear(); }
    const std::deque<float>& Levels() const { return m_levels; } // oldest first

private:
    size_t m_uCapacity = 0;
    std::deque<float> m_levels;
};

class LevelCurve : Fundra::CNoncopyable
{
public:
    static constexpr int PAINT_INTERVAL = 50; // milliseconds

    LevelCurve();
    ~LevelCurve();

    // The window must show a player's picture, over which the curve then lies.
    void Attach(QWidget* pWidget);
    void Detach();
    QWidget* Widget() const;
    void FitToWidget(); // after a resize

    void Add(float fLevel); // half the height of its line, in pixels
    void Clear();
    void Paint();

private:
    const HBRUSH m_hBackground;
    const HPEN m_hCurvePen;
    const HPEN m_hCursorPen;
    QPointer<QWidget> m_pWidget;
    HWND m_hWnd = 0;
    HDC m_hDC = nullptr;

    std::mutex m_mutex;
    LevelSamples m_samples;
};

} // namespace KestroPlayWindow
