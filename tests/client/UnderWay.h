/*
 * Lists in WORKS what can be going on in a live view window and supplies the steps that get it
 * going. Whoever uses an entry starts its camera in a window, passes the choices one by one to
 * Choose(), and then calls the entry's function if it has one. Those functions play the mouse,
 * hold an answer of the site back, or do something that one kind of window knows and the other
 * skips. They check with QVERIFY and return nothing, so the caller has to ask
 * QTest::currentTestFailed() afterwards.
 */
#pragma once
// What a picture can have under way when something ends it, begun as a guard begins it.

#include "GuardHands.h"
#include "client/LiveView/PtzSide.h"
#include "client/LiveView/RecentPast.h"
#include "playwindow/ui/LiveView/StreamPlayWindow.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/LiveView/audio/AudioStreamPlayWnd.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"
#include "site/PtzUnit.h"
#include "support/Host.h"

#include <QtWidgets/QGraphicsView>

namespace underway {

using Window = CLivePlayWindow;

struct Work
{
    const char* szCamera;
    QStringList lstChoices; // one after another: entries of the menus, and the panel's buttons by their names
    QString strOff = {};    // the entry that ends it, if there is one
    // Runs after the choices, for what no menu entry can do. Null where the choices are enough, so
    // it has to be tested before the call.
    void (*more)(QWidget& page, Window& window) = nullptr;

    // Names the work in failure messages, for example "cam-gate, Start recording, Sound on".
    QString Name() const { return (QStringList(szCamera) + lstChoices).join(", "); }
};

inline const QString PAST = "Instant playback/Last 5 min";
inline const QString LIVE = "Back to live view";

// Texts that start with "m_pBtn" are pressed as buttons of PtzSide. Others are a path through the
// menus: "Linked dome/Open/Manual linkage" is split into three steps. After PAST it also waits
// until the live view has gone, since a following choice such as "Pause" needs the playback.
inline bool Choose(QWidget& page, Window& window, const QString& strChoice)
{
    if (strChoice.startsWith("m_pBtn"))
        return guard::Press(*page.findChild<PtzSide*>(), strChoice);
    return guard::Choose(window, strChoice.split('/')) &&
           (strChoice != PAST || guard::Soon([&] { return !window.IsLiveViewShown(); }));
}

// --- by the mouse ---

inline QWidget* Picture(Window& window)
{
    // During playback another widget covers the picture, and mouse events have to go to that one.
    return window.IsLiveViewShown() ? &window : static_cast<QWidget*>(window.GetInstantPlaybackWnd());
}

// Presses and drags without letting go. On a picture of 400 by 300 the mouse goes down at (200,
// 60) and moves to (100, 150). The move event names the left button as still held, so that it
// counts as a drag.
inline void Hold(QWidget&, Window& window)
{
    QWidget* pPicture = Picture(window);
    QTest::mousePress(pPicture, Qt::LeftButton, {}, {pPicture->width() / 2, pPicture->height() / 5});
    QMouseEvent drag(QEvent::MouseMove, QPoint(pPicture->width() / 4, pPicture->height() / 2), Qt::NoButton,
                     Qt::LeftButton, {});
    QCoreApplication::sendEvent(pPicture, &drag);
}

inline void Draw(QWidget& page, Window& window)
{
    Hold(page, window);
    QWidget* pPicture = Picture(window);
    // Released where Hold() stopped, which completes the drag.
    QTest::mouseRelease(pPicture, Qt::LeftButton, {}, {pPicture->width() / 4, pPicture->height() / 2});
}

// Waits until the simulated dome itself reports the state, not just the window. The window needs a
// preview camera that has a PTZ unit on the site, as neither pointer is checked.
inline bool Does(Window& window, bool (host::PtzUnit::*does)())
{
    const auto pDome = Site().FindPtz(window.GetPreviewCamera()->GetGuid());
    return guard::Soon([&] { return ((*pDome).*does)(); });
}

inline void Turn(QWidget& page, Window& window)
{
    Hold(page, window);
    QVERIFY(Does(window, &host::PtzUnit::IsMovedByHand));
}

inline QWidget* Pad(QWidget& page)
{
    // A QGraphicsView receives its mouse events through its viewport, so that is the widget to
    // press.
    QWidget* pPad = page.findChild<PtzSide*>()->findChild<QGraphicsView*>()->viewport();
    // Qt gives no mouse events to a disabled widget. The result is not looked at: if the pad stays
    // disabled, the caller's check of the dome fails.
    guard::Soon([&] { return pPad->isEnabled(); });
    return pPad;
}

inline void TurnByPad(QWidget& page, Window& window)
{
    // Pressed above the middle and not released, so the dome is still being moved when the test
    // ends the work.
    QTest::mousePress(Pad(page), Qt::LeftButton, {}, {Pad(page)->width() / 2, Pad(page)->height() / 5});
    QVERIFY(Does(window, &host::PtzUnit::IsMovedByHand));
}

inline void Scan(QWidget& page, Window& window)
{
    // A complete click in the middle, after which the dome has to go on by itself.
    QTest::mouseClick(Pad(page), Qt::LeftButton, {}, Pad(page)->rect().center());
    QVERIFY(Does(window, &host::PtzUnit::RunsByItself));
}

// --- what the device has not answered yet ---

inline void Await(const char* szOperation, Window& window)
{
    // The delay is set before the choice, so that the very first call is caught. WaitFor() then
    // makes sure that the call has reached the site, and the window is left waiting for its
    // answer. This uses guard::Choose() because Choose() above would wait for a playback that
    // cannot start yet. The window must show cam-corridor.
    Site().Delay(szOperation, "cam-corridor", guard::PATIENCE_MS);
    QVERIFY(guard::Choose(window, PAST.split('/')));
    QVERIFY(Site().WaitFor(szOperation, "cam-corridor", guard::PATIENCE_MS));
}
inline void Search(QWidget&, Window& window)
{
    Await("SearchAnswer", window);
}
inline void Connect(QWidget&, Window& window)
{
    Await("ConnectPlayback", window);
}

// --- what only one kind of window does; the other goes on with its live picture ---

inline void Listen(QWidget&, Window& window)
{
    if (auto* pOwn = qobject_cast<CStreamPlayWindow*>(&window))
        QVERIFY(pOwn->GetAudioStreamPlayWnd()->StartAudioPreview("mic-lobby"));
    else
        RecentPast::PlayMicrophone(window, "mic-lobby");
    QVERIFY(guard::Soon([&] { return window.IsSequencePlaybacking() || !window.GetPreviewCamera(); }));
}

inline void ShowGoods(QWidget&, Window& window)
{
    // The button is looked for in the top-level window around the picture, not in the picture.
    if (qobject_cast<CStreamPlayWindow*>(&window))
        QVERIFY(guard::Press(*window.window(), "Goods"));
}

inline void LinkDome(QWidget& page, Window& window)
{
    if (qobject_cast<CStreamPlayWindow*>(&window))
        QVERIFY(Choose(page, window, "Linked dome/Open/Manual linkage"));
}

inline void PlayDoorStation(QWidget&, Window& window)
{
    if (auto* pCell = qobject_cast<CStreamPlayWindowWithTask*>(&window))
        RecentPast::PlayDoorStation(*pCell, "cam-intercom");
}

inline void WatchTask(QWidget&, Window& window)
{
    if (auto* pCell = qobject_cast<CStreamPlayWindowWithTask*>(&window))
        QVERIFY(pCell->StartTaskLiveView("task-gate"));
}

inline void PlayTask(QWidget& page, Window& window)
{
    // Does nothing in a window that is no cell. The playback chosen next is then that of the
    // window's own camera.
    WatchTask(page, window);
    QVERIFY(Choose(page, window, PAST));
}

inline void PauseTask(QWidget& page, Window& window)
{
    PlayTask(page, window);
    QVERIFY(Choose(page, window, "Pause"));
}

// There is one talk, and one mouse: neighbours come in different rounds, and what the mouse holds comes last.
constexpr int ROUNDS = 6;
// Entry i belongs to round i % ROUNDS, so inserting one moves those behind it to other rounds. The
// five talks are entries 17 to 21 and fall into rounds 5, 0, 1, 2 and 3. The last six entries each
// close a round, and those that keep the mouse pressed are among them.
inline const Work WORKS[] = {
    {"cam-gate", {}},
    {"cam-gate", {"Start recording", "Sound on"}, "Stop recording"},
    {"cam-gate", {"Open digital zoom"}, "Close digital zoom", Draw},
    {"cam-park", {"Open PTZ control"}, "Close PTZ control"},
    {"cam-park", {}, {}, Scan},
    {"cam-park", {"m_pBtnCurise"}},
    {"cam-park", {"m_pBtn3D"}},
    {"cam-park", {"m_pBtnManualTrack"}},
    {"cam-park", {"m_pBtnRegionalExposure"}},
    {"cam-park", {"m_pBtnRegionalFocus"}},
    {"cam-park", {"m_pBtnManualPersonTrack"}},
    {"cam-park", {}, {}, LinkDome},
    {"cam-staff", {"Show shielded area"}, "Hide shielded area"},
    {"cam-thermal", {"Show temperature information"}, "Hide temperature information"},
    {"cam-thermal", {"Manual temperature display"}, "End manual temperature display"},
    {"cam-fisheye", {"Fisheye expansion"}},
    {"cam-panorama", {"Panoramic view"}, "Original view"},
    {"cam-gate", {"Start two-way audio"}, "Stop two-way audio"},
    {"cam-staff", {"Start two-way audio"}, "Stop two-way audio"},
    {"cam-hut", {"Start two-way audio"}, "Stop two-way audio"},
    {"cam-lobby", {"Start two-way audio with the camera"}, "Stop two-way audio with the camera"},
    {"cam-gate", {"Device/Talk and listen for noise"}, "Device/Stop talking and listening"},
    {"cam-ramp", {PAST}, LIVE},
    {"cam-ramp", {PAST, "Pause"}, LIVE},
    {"cam-ramp", {PAST, "Play backwards"}, LIVE},
    {"cam-ramp", {PAST, "Next picture"}, LIVE},
    {"cam-ramp", {PAST, "Stop"}, LIVE},
    {"cam-ramp", {PAST, "Open digital zoom"}, "Close digital zoom", Draw},
    {"cam-ramp", {PAST, "Open digital zoom"}, LIVE, Draw},
    {"cam-ramp", {PAST, "Start recording", "Sound on"}, LIVE},
    {"cam-thermal", {PAST, "Show temperature information"}, LIVE},
    {"cam-panorama", {PAST, "Panoramic view"}, LIVE},
    {"cam-staff", {PAST, "Hide privacy masks"}, LIVE},
    {"cam-corridor", {}, {}, Search},
    {"cam-corridor", {}, {}, Connect},
    {"cam-lobby", {}, {}, Listen},
    {"cam-intercom", {}, {}, PlayDoorStation},
    {"cam-gate", {}, {}, WatchTask},
    {"cam-gate", {}, {}, PauseTask},
    {"cam-ramp", {"Sound on", PAST}, LIVE},
    {"cam-store", {"Sound on", PAST, "Stop"}, LIVE},
    {"cam-dock", {}, {}, ShowGoods},
    {"cam-back", {}},
    {"cam-yard", {}, {}, TurnByPad},
    {"cam-yard", {"Open PTZ control"}, "Close PTZ control", Turn},
    {"cam-yard", {"Open digital zoom"}, "Close digital zoom", Hold},
    {"cam-panorama", {"Panoramic view"}, "Original view", Hold},
    {"cam-ramp", {PAST, "Open digital zoom"}, LIVE, Hold},
};
// Keeps the rounds equally long, now 48 / 6 = 8 works. SlowDeviceScreenTest shows nine cells for a
// round, so the table has room for 54 entries.
static_assert(std::size(WORKS) % ROUNDS == 0);

} // namespace underway
