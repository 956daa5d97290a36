// What a playback offers in each of its states, and that all of it works.

#include "PlaybackCellRig.h"
#include "playwindow/controller/Playback/TaskPlaybackController.h"
#include "playwindow/ui/LiveView/menu/TaskLiveviewMenuMgr.h"
#include "playwindow/ui/LiveView/menu/TaskPlaybackMenuMgr.h"

using namespace playbackcell;

namespace {

// A cell that plays back a camera or a task.
class Playback
{
public:
    // Gathers the player and the menu entries of the chosen kind, then starts playback; false
    // means it did not get going. The order in which entries are appended matters, because
    // Usable() keeps it and the test compares the joined texts as one string.
    bool Start(bool bOfTask)
    {
        if (!bOfTask) {
            m_pPlayer = m_cell->GetPlaybackCamera();
            for (const auto enType :
                 {PlaybackActionBackPlay, PlaybackActionPlay, PlaybackActionPause, PlaybackActionStop,
                  PlaybackActionFastForward, PlaybackActionSlowForward, PlaybackActionSingleFrame,
                  PlaybackActionSingleFrameReverse, PlaybackActionDigitalZoom, PlaybackActionScreenshot,
                  PlaybackActionRecording, PlaybackActionSound})
                m_listEntries << m_cell.Menu()->GetAction(enType);
            return m_cell.Replay();
        }
        m_pPlayer = m_cell.pCell->findChild<TaskPlaybackController*>()->GetPlayback();
        const auto* pMenu = m_cell.pCell->findChild<TaskPlaybackMenuMgr*>();
        // Walks the ids from Pause to Sound inclusive, so an id added between them is picked up
        // here and, once offered, has to appear in the expected rows too.
        for (int i = TaskPlaybackMenuPause; i <= TaskPlaybackMenuSound; ++i)
            m_listEntries << pMenu->GetAction(i);
        // A task's playback is reached through the instant playback entry of its live view, so the
        // live view must have reported a result before that entry is chosen.
        QSignalSpy live(m_cell.pCell, &Cell::signalPlayResult);
        if (!m_cell.pCell->StartTaskLiveView("task") || !live.wait(testsupport::PatienceMs))
            return false;
        ChooseEntry(m_cell.pCell->findChild<TaskLiveviewMenuMgr*>()->GetAction(TaskMenuInstantPlayback5m));
        // The first frame is the sign that the playback really runs.
        return testsupport::Eventually([this] { return !m_pPlayer->LastFrame().isNull(); });
    }

    // From whatever state it is in.
    bool Enter(const QString& strState)
    {
        // Set on each entry, since the test calls Enter() repeatedly on one object and the setting
        // of an earlier state would otherwise remain.
        Site().SetAnswer("HeldCall", strState == "connecting" ? "ConnectPlayback" : "");
        if (!Settles())
            return false;
        // Stopping first makes the Play below open a new connection, which is the call that is
        // held. No frame can be waited for here, so settling is the only check.
        if (strState == "connecting") {
            Choose("Stop");
            if (!Settles())
                return false;
            Choose("Play");
            return Settles();
        }
        // Backwards it has begun at the very end: turned there, it would be over at once.
        if (m_pPlayer->IsReversePlaybacking())
            m_pPlayer->SetPlaybackTime(TEN - 300, false, false);
        // Playing in the wanted direction already, the entry would not be offered and Choose()
        // would fail. From "backwards" to "playing", for example, the directions differ and Play
        // is chosen; after "stopped" it is chosen because nothing plays.
        if (!m_pPlayer->IsPlaybacking() || m_pPlayer->IsReversePlaybacking() != (strState == "backwards"))
            Choose(strState == "backwards" ? "BackPlay" : "Play");
        // The choices below need this common ground: Pause is not offered while paused, so
        // entering "paused" twice works only if the pause is lifted first.
        m_pPlayer->Normal();
        // A round that chose AudioOn would otherwise leave the sound open, and AudioOn would be
        // missing from the next one.
        m_pPlayer->CloseSound();
        if (!Settles())
            return false;
        if (strState == "paused")
            Choose("Pause");
        else if (strState == "single frame")
            Choose("SingleFrame");
        else if (strState == "stopped")
            Choose("Stop");
        else if (strState == "ended")
            m_pPlayer->SetPlaybackTime(TEN - 1, false, false);
        const bool bEnds = strState == "ended" || strState == "stopped";
        // For "ended", playback must be over and no frame is asked for; for "paused", it must
        // still count as playing, be paused and have a frame.
        return testsupport::Eventually([&] {
                   return m_pPlayer->IsPlaybacking() != bEnds &&
                          (strState != "paused" || m_pPlayer->IsPause()) &&
                          (bEnds || !m_pPlayer->LastFrame().isNull());
               }) &&
               Settles();
    }

    QStringList Usable() const
    {
        QStringList listTexts;
        for (const QAction* pEntry : m_listEntries)
            if (pEntry->isVisible() && pEntry->isEnabled())
                listTexts << pEntry->text();
        return listTexts;
    }
    // Once what was done before has been reported, and the entry is offered.
    void Choose(const QString& strText) const
    {
        // On failure QVERIFY2 returns from this helper only: the test is marked as failed, but the
        // caller carries on.
        QVERIFY2(testsupport::Eventually([&] { return Usable().contains(strText); }), qPrintable(strText));
        for (QAction* pEntry : m_listEntries) {
            if (pEntry->text() == strText && pEntry->isVisible()) {
                ChooseEntry(pEntry);
                return;
            }
        }
    }

    // All that a guard can see of it. A moving picture changes by itself.
    QString Look() const
    {
        const Replora::CBasePlayback& player = *m_pPlayer;
        const bool bMoves = player.IsPlaybacking() && !player.IsPause() && !player.IsFrame();
        // The frame's cache key counts only while the picture stands still. Stepping from one
        // single frame to the next may change nothing else, so the key is what shows that the step
        // worked.
        return QString("%1 %2 %3 %4 %5 %6 %7")
                   .arg(bMoves)
                   .arg(player.IsPlaybacking())
                   .arg(player.IsReversePlaybacking())
                   .arg(player.GetPlaybackSpeed())
                   .arg(player.IsClips())
                   .arg(player.IsOpenSound())
                   .arg(bMoves ? 0 : player.LastFrame().cacheKey()) +
               Titles().join(' ') + Usable().join(' ');
    }

private:
    // The notices of what was done have all been heeded.
    bool Settles() const
    {
        // Starts empty, which no look ever is, so the first round cannot succeed: it takes at
        // least two rounds, with equal looks some 60 ms apart.
        QString strLook;
        return testsupport::Eventually([&] {
            QTest::qWait(60);
            return std::exchange(strLook, Look()) == Look();
        });
    }

    Player m_cell;
    // Belongs to the cell, not to this class; null until Start() has run.
    Replora::CBasePlayback* m_pPlayer = nullptr;
    QList<QAction*> m_listEntries;
};

} // namespace

// Each row puts a playback into one state, compares what is offered with the expected list, then
// tries every offered entry from that same state.
class PlaybackStatesTest : public QObject
{
    Q_OBJECT

    std::optional<RecordedSite> m_site;

private slots:
    void init()
    {
        // Runs before each data row, so no row sees the site of another. The task added next is
        // the one Start() opens by its id "task".
        m_site.emplace();
        host::Elements::Instance().Add(host::Task{"task", "Gate count", "CAM-A"});
    }
    // The playback is local to the test function, so it is gone before the site is.
    void cleanup() { m_site.reset(); }

    void WhateverIsOfferedWorks_data()
    {
        QTest::addColumn<bool>("ofTask");
        QTest::addColumn<QString>("state");
        QTest::addColumn<QString>("offered");
        // The leading space joins this to the entries before it, as the comparison is with texts
        // joined by single spaces.
        const QString strPicture = " OpenDigitalZoom Screenshot StartRecording AudioOn";
        QTest::newRow("camera, playing")
            << false << "playing"
            << "BackPlay Pause Stop FastForward SlowForward SingleFrame" + strPicture;
        QTest::newRow("camera, backwards") << false << "backwards"
                                           << "Play Pause Stop FastForward SlowForward SingleFrameReverse "
                                              "OpenDigitalZoom Screenshot StartRecording";
        QTest::newRow("camera, paused") << false << "paused"
                                        << "BackPlay Play Stop" + strPicture;
        QTest::newRow("camera, single frame") << false << "single frame"
                                              << "BackPlay Play Stop SingleFrame" + strPicture;
        for (const char* szState : {"stopped", "ended"})
            QTest::addRow("camera, %s", szState) << false << szState << "BackPlay Play";
        for (const bool bOfTask : {false, true})
            QTest::addRow("%s, connecting", bOfTask ? "task" : "camera") << bOfTask << "connecting"
                                                                         << "Stop";

        const QString strOfTask = " Screenshot StartRecording AudioOn";
        // SlowForward stands before FastForward here, unlike in the camera rows, because task
        // entries are listed by ascending id.
        QTest::newRow("task, playing") << true << "playing"
                                       << "Pause Stop SlowForward FastForward SingleFrame" + strOfTask;
        QTest::newRow("task, paused") << true << "paused"
                                      << "Play Stop" + strOfTask;
        QTest::newRow("task, single frame") << true << "single frame"
                                            << "Play Stop SingleFrame" + strOfTask;
        for (const char* szState : {"stopped", "ended"})
            QTest::addRow("task, %s", szState) << true << szState << "Play";
    }

    void WhateverIsOfferedWorks()
    {
        QFETCH(bool, ofTask);
        QFETCH(QString, state);
        Playback playback;
        QVERIFY(playback.Start(ofTask) && playback.Enter(state));
        QFETCH(QString, offered);
        // Retried, as the menu may follow the state with a delay.
        QTRY_COMPARE(playback.Usable().join(' '), offered);
        // The list is taken once, before any entry is chosen, so changes to the menu during the
        // loop do not alter what is tried.
        for (const QString& strEntry : playback.Usable()) {
            // The previous entry may have left the state, so it is entered anew: "camera, paused"
            // offers seven entries and is therefore entered eight times.
            QVERIFY(playback.Enter(state));
            const QString strBefore = playback.Look();
            playback.Choose(strEntry);
            // An entry counts as working when anything in the look changes; which change it brings
            // is not checked.
            QTRY_VERIFY2(playback.Look() != strBefore, qPrintable(strEntry));
        }
    }
};

TEST_MAIN(PlaybackStatesTest)
#include "PlaybackStatesTest.moc"
