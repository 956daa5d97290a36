#pragma once
// A cell's instant playback: its menu and display, which camera it plays from when, and whether it is what
// the cell shows. A cell without instant playback has the menu alone, and nothing here does anything.

#include "playwindow/common/PlaybackMenuParam.h"

#include <QtCore/QDateTime>
#include <QtCore/QSize>

#include <ctime>
#include <optional>
#include <string>

class CLiveViewPlaybackPlugin;
class QWidget;

namespace kestro {
class ICamera;
}

namespace KestroPlayWindow {

class CInstantPlaybackDisplayWnd;
class CPlaybackMenuManager;

class CCellPlayback
{
public:
    struct Times
    {
        std::time_t tmBegin; // of what the slider offers
        std::time_t tmEnd;
        std::time_t tmPosition;
    };

    // Both widgets are children of the cell.
    CCellPlayback(QWidget* pCell, const QList<PlaybackMenuParam::PlaybackActionType>& listActions,
                  CLiveViewPlaybackPlugin* pPlugin, bool bSupported);
    void End(); // before any other child of the cell goes: the display signals to them

    CPlaybackMenuManager* const pMenu;
    CInstantPlaybackDisplayWnd* pDisplay; // may be null

    CLiveViewPlaybackPlugin* pPlugin;  // the owner's or the computer's clock; null when the owner has gone
    int iOffset = 0;                   // seconds from the reference time to the first picture: 0 or less
    bool bStoppedForStreamKey = false; // the right key starts it again

    std::string strRestingSound; // whose live sound comes back with its picture

    // The camera that an owner has named for this playback; null after a start by the menu.
    kestro::ICamera* Camera() const { return m_pCamera; }
    void SetCamera(kestro::ICamera* pCamera);

    // Recordings go by the clock of the device. Waits for it; invalid when it cannot be read.
    static QDateTime DeviceTime(int iLogin);
    // The same under the waiting dialog. The window may be gone when it returns.
    static QDateTime AwaitDeviceTime(int iLogin, QWidget* pWindow);
    bool GoesByDevice() const; // the owner has no times of its own
    // From the device's time, else from the plug-in; nothing without either.
    std::optional<Times> ChooseTimes(const std::optional<QDateTime>& dtDevice) const;
    void Stop();
    void StopForStreamKey();
    void ForgetCamera(const std::string& strCameraGuid); // when it is that one

    void SetShown(bool bShown);
    bool IsShown() const { return m_bShown; }
    bool Plays(const std::string& strGuid) const; // or searches it
    bool GoesOn() const;                          // from its start until somebody ends it
    bool IsSequencePlaybacking() const;
    bool UsesDrags() const;                   // for its zoom, its rule or its panoramic view
    std::optional<QSize> PictureSize() const; // while it is shown

private:
    kestro::ICamera* m_pCamera = nullptr;
    std::string m_strCameraGuid; // by which the camera's removal is noticed
    bool m_bShown = false;
};

} // namespace KestroPlayWindow
