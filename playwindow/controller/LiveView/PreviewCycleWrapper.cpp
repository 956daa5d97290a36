/*
 * Moves a cycle of camera previews forward on a Qt timer. The cameras, windows and stepping belong
 * to m_cycle, and many methods only pass their call on to it. What is added here is the clock and
 * the pause: starting, stepping by hand, resuming and setting a new time all go through
 * RestartClock, so the wait begins anew. While m_bPaused is set, stepping by hand still works but
 * leaves the timer stopped.
 */
#include "playwindow/controller/LiveView/PreviewCycleWrapper.h"

#include <algorithm>
#include <limits>

namespace KestroPlayWindow {

CPreviewCycleWrapper::CPreviewCycleWrapper()
{
    connect(&m_timer, &QTimer::timeout, this, &CPreviewCycleWrapper::OnTimer);
}

bool CPreviewCycleWrapper::SetParams(const std::vector<HWND>& vecWindows,
                                     const std::vector<StreamType>& vecStreamTypes,
                                     const std::vector<Livora::CPreviewICamera*>& vecPreviews,
                                     const std::vector<kestro::ICamera*>& vecCameras, unsigned uCycleTime)
{
    return m_cycle.SetParams(vecWindows, vecStreamTypes, vecPreviews, vecCameras, uCycleTime);
}

bool CPreviewCycleWrapper::SetStreamTypes(const std::vector<StreamType>& vecStreamTypes)
{
    return m_cycle.SetStreamTypes(vecStreamTypes);
}

void CPreviewCycleWrapper::Clear()
{
    m_cycle.Clear();
}

void CPreviewCycleWrapper::GetICameraQue(std::vector<kestro::ICamera*>& vecCameras) const
{
    m_cycle.GetICameraQue(vecCameras);
}

bool CPreviewCycleWrapper::IsInICameraQue(kestro::ICamera* pCamera) const
{
    return m_cycle.IsInICameraQue(pCamera);
}

bool CPreviewCycleWrapper::InsertCamera(kestro::ICamera* pCamera, unsigned uPosition)
{
    return m_cycle.InsertCamera(pCamera, uPosition);
}

bool CPreviewCycleWrapper::RemoveCamera(kestro::ICamera* pCamera)
{
    return m_cycle.RemoveCamera(pCamera);
}

bool CPreviewCycleWrapper::TemporaryPreview(kestro::ICamera* pCamera, HWND hWnd, StreamType iStreamType)
{
    return m_cycle.TemporaryPreview(pCamera, hWnd, iStreamType);
}

bool CPreviewCycleWrapper::StartCycle()
{
    if (!m_cycle.StartCycle())
        return false;
    // A pause left over from an earlier cycle must not hold up the new one.
    m_bPaused = false;
    RestartClock();
    // Takes the first step at once; otherwise nothing would change until the first interval had
    // passed.
    m_cycle.NextCycle();
    return true;
}

void CPreviewCycleWrapper::StopCycle()
{
    m_cycle.StopCycle();
    m_timer.stop();
}

bool CPreviewCycleWrapper::IsCycle() const
{
    return m_cycle.IsCycle();
}

bool CPreviewCycleWrapper::NextCycle()
{
    if (!m_cycle.NextCycle())
        return false;
    // Gives the picture chosen by hand its full time instead of the rest of the old interval.
    if (!m_bPaused)
        RestartClock();
    return true;
}

bool CPreviewCycleWrapper::PrevCycle()
{
    if (!m_cycle.PrevCycle())
        return false;
    if (!m_bPaused)
        RestartClock();
    return true;
}

bool CPreviewCycleWrapper::Pause(bool bPause)
{
    if (!m_cycle.IsCycle())
        return false;
    // Resuming a cycle that is not paused must not restart the clock, as that would lengthen the
    // current wait.
    if (m_bPaused == bPause)
        return true;
    m_bPaused = bPause;
    if (bPause)
        m_timer.stop();
    else
        RestartClock();
    return true;
}

void CPreviewCycleWrapper::SetCycleTime(unsigned uSeconds)
{
    m_cycle.SetCycleTime(uSeconds);
    if (!m_bPaused)
        RestartClock();
}

void CPreviewCycleWrapper::OnTimer()
{
    // Calls the cycle directly, not the method above, so the clock is not restarted on each tick.
    m_cycle.NextCycle();
}

void CPreviewCycleWrapper::RestartClock()
{
    // No time at all would never let a picture appear, and the timer counts milliseconds in an int.
    constexpr unsigned uLongest = std::numeric_limits<int>::max() / 1000;
    // A time of 0 becomes 1 second, or 1000 ms. The upper end is 2147483 seconds, whose 2147483000
    // ms still fit an int.
    const unsigned uSeconds = std::clamp(m_cycle.GetCycleTime(), 1u, uLongest);
    m_timer.start(static_cast<int>(uSeconds) * 1000);
}

} // namespace KestroPlayWindow
