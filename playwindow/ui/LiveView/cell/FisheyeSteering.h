#pragma once
// Joins the PTZ panel, which all windows share, to the selected view of one window's fisheye expansion. Only
// while that window is the selected one does it obey the panel or change it.

#include <QtCore/QPointer>
#include <QtCore/QTimer>

#include <map>

class CPTZControlWnd;
class QWidget;

namespace orbiscope {
class FishEyeModeFrame;
class Orbiscope;
} // namespace orbiscope

namespace KestroPlayWindow {

class CFisheyeSteering
{
public:
    explicit CFisheyeSteering(QWidget* pWindow);
    ~CFisheyeSteering();

    void SetPanel(CPTZControlWnd* pPanel);
    void SetSelected(bool bSelected);
    // Null when the expansion has closed. The panel's mode follows.
    void SetViews(orbiscope::Orbiscope* pViews, const orbiscope::FishEyeModeFrame* pModeFrame);
    void RestorePanel() const; // it shows what the selected view does

    // A direction repeats until it is stopped; the timer's owner calls the step.
    void StartDirection(int iCommand, int iSpeed);
    void DirectionStep() const;
    void EndDirection() { m_ptzTimer.stop(); }
    const QTimer* GetPtzTimer() const { return &m_ptzTimer; }

    void AutoScan(int iSpeed) const;
    void CallPreset(int iRow) const;
    void SetPreset(int iPresetIdx) const;
    void RunPatrol();
    void StopPatrol() const;

private:
    bool Obeys() const { return m_bSelected && m_pViews; }
    bool HasPanel() const;
    int SelectedView() const;
    void ShowCruiseHint() const;

    QWidget* const m_pWindow;
    QPointer<CPTZControlWnd> m_pPanel;
    bool m_bSelected = false;
    orbiscope::Orbiscope* m_pViews = nullptr;
    const orbiscope::FishEyeModeFrame* m_pModeFrame = nullptr;

    QTimer m_ptzTimer;
    int m_iCommand = 0;
    int m_iSpeed = 0;
    std::map<int, int> m_mapPatrols; // that each view was told last
};

} // namespace KestroPlayWindow
