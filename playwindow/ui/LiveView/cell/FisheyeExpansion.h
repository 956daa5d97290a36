#pragma once
// The fisheye expansion of a live window: straight views that cover the window while it is open, the choice
// of their layout and of the camera's mounting, and their snapshots.

#include "playwindow/ui/LiveView/cell/FisheyeSteering.h"

#include <kestro/kestro.h>
#include <orbiscope/orbiscope.h>

#include <functional>

class CLiveViewController;

namespace KestroPlayWindow {

class CFisheyeExpansion
{
public:
    // What the window's owner knows and keeps. The records come with the camera's id.
    struct Owner
    {
        std::function<bool()> isCycling;
        std::function<QSize()> room; // the window, less a docked bar
        std::function<void(orbiscope::FisheyeStateInfo&)> fetchState;
        std::function<void(orbiscope::FisheyeStateInfo&)> keepState;
    };

    CFisheyeExpansion(QWidget* pWindow, CLiveViewController* pController, Owner owner);
    ~CFisheyeExpansion(); // closes without a word to the owner, who may be going too

    bool IsOpen() const { return m_pOrbiscopeWindow != nullptr; }
    bool Open(); // true: it was closed and is open now
    void Close();
    bool HasLostItsStream() const;
    void Refresh();
    void FillWindow();

    // Null while it is closed.
    orbiscope::Orbiscope* GetViews() const { return m_pOrbiscopeWindow; }
    orbiscope::FishEyeModeFrame* GetModeFrame() const { return m_pFishEyeModeFrame; }
    CFisheyeSteering& Steering() { return m_steering; }

    void ShowModeFrame(const QWidget& toolBar);
    void HideModeFrame();
    void WriteMountType(orbiscope::MountType::Type enumType) const;
    void Snapshot() const;

private:
    QString Tr(const char* szKey) const;
    bool IsSupported() const;
    void CreateViews(const kestro::ICamera& camera);
    void CreateModeFrame(const kestro::ICamera& camera);
    void TakeDown();

    QWidget* const m_pWindow;
    CLiveViewController* const m_pController;
    const Owner m_owner;
    CFisheyeSteering m_steering;

    orbiscope::Orbiscope* m_pOrbiscopeWindow = nullptr; // both children of the window
    orbiscope::FishEyeModeFrame* m_pFishEyeModeFrame = nullptr;
    long m_lPort = -1;
};

} // namespace KestroPlayWindow
