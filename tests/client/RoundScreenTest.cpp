/*
 * Starts the client once and leads it through one long session, subject after subject, within a
 * single test function. The subjects are private methods that work on m_pWindow, and their order
 * matters: they take over the page, the cells and the files that the earlier ones have left, and
 * the last one leaves recordings, a talk, a download and a moving camera under way. Then the
 * client is left, and the closing checks look at what has become of all that. The helpers at the
 * end wait for their effect and answer with a bool or a null pointer, so that a subject can wrap
 * them in QVERIFY.
 */
#include "ClientRig.h"
#include "GuardHands.h"
#include "client/DownloadRow.h"
#include "client/LiveView/CellGrid.h"
#include "client/LiveView/OwnWindow.h"
#include "client/LiveView/PtzSide.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "site/Fittings.h"
#include "site/Recordings.h"
#include "site/Voices.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <Avlume/PlayPort.h>
#include <Livora/Preview.h>
#include <orbiscope/FisheyeView.h>

using namespace guard;

// A guard's round through every subject of the whole client, which he leaves in the middle of it all.
class RoundScreenTest : public QObject
{
    Q_OBJECT

public:
    // Qt Test aborts a function that runs past its limit, and here the whole round is one
    // function. INT_MAX milliseconds are more than 24 days. Set in the constructor, it is there
    // before the run begins.
    RoundScreenTest() { qputenv("QTEST_FUNCTION_TIMEOUT", QByteArray::number(INT_MAX)); }

private slots:
    void leadsThroughEverySubject()
    {
        using Self = RoundScreenTest;
        const int iExitCode = ClientRig::Run([this](MainWindow& window) {
            m_pWindow = &window;
            for (const auto subject :
                 {&Self::TrackPeople, &Self::TrackVehicles, &Self::WatchLive, &Self::Steer, &Self::OpenLock,
                  &Self::Talk, &Self::ExpandFisheye, &Self::TurnPanorama, &Self::MeasureTemperature,
                  &Self::PlayBack, &Self::WatchTask, &Self::DownloadByEachRoad, &Self::UseOwnWindow,
                  &Self::BeginEverything}) {
                // A failed QVERIFY returns only from its own subject, so the loop has to ask. The
                // rest are then skipped, but the client is still left in the regular way.
                if (!QTest::currentTestFailed())
                    (this->*subject)();
            }
            ClientRig::Leave();
        });
        // The checks below count on BeginEverything() having run to its end, and would only add
        // failures that follow from the first.
        if (QTest::currentTestFailed())
            return;
        QCOMPARE(iExitCode, 0);
        // Compared as text and not just tested for emptiness, so that a failure names the cameras.
        QCOMPARE(ClientRig::MovingCameras().join(", "), "");
        QCOMPARE(host::Voices::CountTalks(), 0);
        QCOMPARE(m_rig.UnplayableFiles().join(", "), "");
        // What was being recorded is kept; of the ramp that is the clip, and not half a download.
        for (const char* szPattern : {"Warehouse*.mp4", "Gate*intercom*.mp4", "Garage*ramp*.mp4"})
            QVERIFY2(Files(szPattern) == 1, szPattern);
    }

private:
    // --- the subjects ---
    void TrackPeople()
    {
        QVERIFY(Soon([&] { return Says(*m_pWindow, "Anna|Marco|Joan|Tom"); }));
        QVERIFY(Soon([&] { return TrackingShowsPicture(); }));
    }

    void TrackVehicles()
    {
        QVERIFY(Press(*m_pWindow, "m_pChangeBtn"));
        QVERIFY(Soon([&] { return Says(*m_pWindow, "KX 482 TM|BD 907 LN|RT 135 VA"); }));
        QVERIFY(Soon([&] { return TrackingShowsPicture(); }));
    }

    void WatchLive()
    {
        QVERIFY(Press(*m_pWindow, "Live view"));
        QVERIFY(Play("Main gate"));
        QVERIFY(Choose(Cell(), {"Screenshot"}));
        QVERIFY(IsAnnounced("Main*gate*.jpg"));
        QVERIFY(Record(Cell(), "Main*gate*.mp4"));
        QVERIFY(Choose(Cell(), {"Stop recording"}));
        QVERIFY(IsAnnounced("Main*gate*.mp4"));
    }

    void Steer()
    {
        QVERIFY(Play("Car park"));
        QVERIFY(HoldUp());
        // The view itself must have tilted before the button is let go; after that, no camera may
        // go on moving. HoldUp() relies on this later, when it expects a single one.
        QVERIFY(Soon([] { return Site().GetView("cam-park").dTilt > 1; }));
        QTest::mouseRelease(Pad(), Qt::LeftButton, {}, Up());
        QVERIFY(Soon([] { return ClientRig::MovingCameras().isEmpty(); }));
    }

    void OpenLock()
    {
        QVERIFY(Play("Staff door"));
        QVERIFY(Choose(Cell(), {"Lock operations", "Keep open"}));
        QVERIFY(Soon([] { return host::Fittings::Instance().IsOn("door-staff"); }));
        QVERIFY(Soon([] { return NoticeLines().join('\n').contains("Keep open: done"); }));
    }

    void Talk()
    {
        QVERIFY(Play("Site hut"));
        QVERIFY(Choose(Cell(), {"Start two-way audio"}));
        QVERIFY(Soon([] { return host::Voices::CountTalks() == 1; }));
        QVERIFY(Choose(Cell(), {"Stop two-way audio"}));
        QVERIFY(Soon([] { return host::Voices::CountTalks() == 0; }));
    }

    void ExpandFisheye()
    {
        QVERIFY(Play("Car park fisheye"));
        QVERIFY(Choose(Cell(), {"Fisheye expansion"}));
        QVERIFY(
            Soon([&] { return Seen<orbiscope::FisheyeView>(Cell()).size() > 1 && ShowsPicture(Cell()); }));
    }

    void TurnPanorama()
    {
        QVERIFY(Play("Yard panorama"));
        const auto pPort = Avlume::PlayPort::Find(Cell().m_pLiveViewController->GetPreview()->GetPlayPort());
        QVERIFY(Choose(Cell(), {"Panoramic view"}));
        // An optional: what counts is whether it holds anything, not what it holds.
        QVERIFY(Soon([&] { return pPort->PanoramicView().has_value(); }));
        QVERIFY(Choose(Cell(), {"Original view"}));
        QVERIFY(Soon([&] { return !pPort->PanoramicView(); }));
    }

    void MeasureTemperature()
    {
        QVERIFY(Play("Dock thermal"));
        QVERIFY(Choose(Cell(), {"Show temperature information"}));
        const QRect picture = Cell().findChild<QWidget*>("m_pLiveViewWindow")->geometry();
        // In thousandths of the picture, so that the spot holds at any size: 800 by 450 gives 536
        // and 262. Multiplied first, because 671 / 1000 alone would be 0 in whole numbers.
        const QPoint heater(picture.width() * 671 / 1000, picture.height() * 584 / 1000);
        QVERIFY(Soon([&] { // somebody may stand in front of it
            // Clicked anew on each try, as the text belongs to the moment of the click.
            QTest::mouseClick(&Cell(), Qt::LeftButton, {}, picture.topLeft() + heater);
            return QToolTip::text().contains(QRegExp("Temperature: 8[56]"));
        }));
    }

    void PlayBack()
    {
        QVERIFY(PlayBackOf("Corridor"));
        QVERIFY(Choose(Cell(), {"Tags", "Tag this moment"}));
        QVERIFY(Soon([] { return host::Recordings::Tags("cam-corridor").size() == 1; }));
        QVERIFY(Record(Cell(), "Corridor*.mp4"));
        QVERIFY(Choose(Cell(), {"Stop recording"}));
        QVERIFY(IsAnnounced("Corridor*.mp4"));
        QVERIFY(Choose(Cell(), {"Back to live view"}));
        QVERIFY(Soon([&] { return Cell().IsLiveViewShown() && ShowsPicture(Cell()); }));
    }

    void WatchTask()
    {
        QVERIFY(Play("Gate count"));
        QVERIFY(Record(Cell(), "Gate*count*.mp4"));
        QVERIFY(Choose(Cell(), {"Stop recording"}));
        QVERIFY(IsAnnounced("Gate*count*.mp4"));
    }

    void DownloadByEachRoad()
    {
        const struct
        {
            const char* szName;
            const char* szCall; // by which the site knows the road
            const char* szGuid;
        } roads[] = {{"Loading yard", "Transfer", "cam-yard"},          // the player's library
                     {"Lobby", "DeviceDownload", "cam-lobby"},          // HTTPS
                     {"Staff entrance", "DeviceDownload", "cam-staff"}, // HTTP
                     {"Dock safety", "Transfer", "task-dock"}};
        for (const auto& road : roads) {
            // Half a minute in place of the usual ten, so that there is less to fetch.
            QVERIFY2(PlayBackOf(road.szName, "Last 30 s"), road.szName);
            QVERIFY2(Choose(Cell(), {"Download"}), road.szName);
            // The call must have reached the site before the next turn, in which Play() closes
            // what this cell shows.
            QVERIFY2(Site().WaitFor(road.szCall, road.szGuid, PATIENCE_MS), road.szName);
        }
        QVERIFY(Play("Lobby"));
        CameraTree& tree = *m_pWindow->findChild<CameraTree*>();
        // A microphone has no picture for Play() to wait for, so its recordings are started from
        // the tree's menu, over the camera that is playing.
        QVERIFY(Choose(*tree.viewport(), {"Play back"}, FindRow(tree, "Lobby microphone")));
        QVERIFY(Soon([&] { return Cell().IsSequencePlaybacking(); }));
        QVERIFY(Choose(Cell(), {"Download"}));

        QVERIFY(Press(*m_pWindow, "Downloads"));
        // The four roads and the microphone.
        QVERIFY(Soon([&] { return Seen<DownloadRow>(*m_pWindow).size() == 5; }));
        for (const DownloadRow* pRow : Seen<DownloadRow>(*m_pWindow))
            QVERIFY(Soon([&] { return Says(*pRow, "Finished"); }));
        // "Loading yard" becomes "Loading*yard*.mp4", so whatever the file name has between the
        // words will match.
        for (const auto& road : roads)
            QCOMPARE(Files(QString(road.szName).replace(' ', '*') + "*.mp4"), 1);
        QCOMPARE(Files("Lobby*microphone*.wav"), 1);
        // The subjects that follow look for their cells on this page.
        QVERIFY(Press(*m_pWindow, "Live view"));
    }

    void UseOwnWindow()
    {
        const QPointer pOwn = OpenOwnWindow("Loading dock");
        QVERIFY(pOwn);
        QVERIFY(Choose(*pOwn, {"Screenshot"}));
        QVERIFY(IsAnnounced("Loading*dock*.jpg"));
        pOwn->close();
        // Closing must also delete the window, not merely hide it. OpenOwnWindow() takes the first
        // that it finds, and would otherwise find this one again.
        QVERIFY(Soon([&] { return pOwn.isNull(); }));
    }

    void BeginEverything()
    {
        OwnWindow* pOwn = OpenOwnWindow("Gate intercom");
        QVERIFY(pOwn && Record(*pOwn, "Gate*intercom*.mp4"));
        pOwn->lower();
        // Each activity needs a cell of its own, since Play() ends what a cell has shown:
        // recording in 1, the talk in 2, recordings and download in 0, steering in 3. Cell()
        // follows along, as Play() selects the cell first.
        QVERIFY(Play("Warehouse", 1) && Record(Cell(), "Warehouse*.mp4"));
        QVERIFY(Play("Site hut", 2) && Choose(Cell(), {"Start two-way audio"}));
        QVERIFY(PlayBackOf("Garage ramp") && Record(Cell(), "Garage*ramp*.mp4"));
        // Set before the download is chosen, which must still be unfinished when the files are
        // counted.
        Site().SetAnswer("DownloadHold", "50");
        QVERIFY(Choose(Cell(), {"Download"}));
        // The star at the end also takes names that go on after ".mp4". The closing check has none
        // and expects one file.
        QVERIFY(
            Soon([&] { return Files("Garage*ramp*.mp4*") == 2; })); // the clip and the unfinished download
        QVERIFY(Play("Car park", 3) && HoldUp());
        // The talk must have outlasted all that was begun after it.
        QCOMPARE(host::Voices::CountTalks(), 1);
    }

    // --- what they share ---
    CStreamPlayWindowWithTask& Cell() const { return m_pWindow->findChild<CellGrid*>()->GetSelected(); }

    bool TrackingShowsPicture() const
    {
        return std::ranges::any_of(Seen<CLivePlayWindow>(*m_pWindow),
                                   [](QWidget* p) { return ShowsPicture(*p); });
    }

    // In place of what that cell has shown.
    bool Play(const QString& strName, int iCell = 0)
    {
        CStreamPlayWindowWithTask* pCell = m_pWindow->findChild<CellGrid*>()->GetCells().at(iCell);
        // Selects the cell, so that the double click on the row below plays in it and Cell()
        // returns it afterwards.
        QTest::mouseClick(pCell, Qt::LeftButton);
        pCell->m_pCloseBtn->click();
        // The old picture must be gone first, or the last line would take it for the new one.
        if (!Soon([&] { return !ShowsPicture(*pCell); }))
            return false;
        DoubleClickRow(*m_pWindow, strName);
        return Soon([&] { return ShowsPicture(*pCell); });
    }

    bool PlayBackOf(const QString& strName, const QString& strDuration = "Last 10 min")
    {
        return Play(strName) && Choose(Cell(), {"Instant playback", strDuration}) &&
               Soon([&] { return !Cell().IsLiveViewShown() && ShowsPicture(Cell()); });
    }

    OwnWindow* OpenOwnWindow(const QString& strName)
    {
        if (!Play(strName) || !Press(*m_pWindow, "Own window"))
            return nullptr;
        auto* pOwn = m_pWindow->findChild<OwnWindow*>();
        Cell().m_pCloseBtn->click(); // its picture must not pass for the window's
        return pOwn && Soon([&] {
                   return pOwn->findChild<CLivePlayWindow*>()->IsPreviewing() && ShowsPicture(*pOwn);
               })
                   ? pOwn
                   : nullptr;
    }

    // Until the file is long enough to be kept.
    bool Record(QWidget& window, const QString& strPattern)
    {
        return Choose(window, {"Start recording"}) && Soon([&] {
                   Avlume::VideoReader reader;
                   // Opened anew on each try, because the file is still growing. As long as there
                   // is none, value(0) gives an empty name. The pattern should fit one file only,
                   // as just the first is looked at.
                   return reader.Open(m_rig.Files({strPattern}).value(0).toStdString()) &&
                          reader.Milliseconds() >= 1000;
               });
    }

    QWidget* Pad() const { return m_pWindow->findChild<PtzSide*>()->findChild<QGraphicsView*>()->viewport(); }
    // In the middle and a fifth down from the top: (50, 20) on a pad of 100 by 100.
    QPoint Up() const { return {Pad()->width() / 2, Pad()->height() / 5}; }
    bool HoldUp()
    {
        if (!Soon([&] { return Pad()->isEnabled(); }))
            return false;
        QTest::mousePress(Pad(), Qt::LeftButton, {}, Up());
        // Compared with the whole list, so it also fails if any other camera is moving.
        return Soon([] { return ClientRig::MovingCameras() == QStringList("Car park"); });
    }

    int Files(const QString& strPattern) const { return m_rig.Files({strPattern}).size(); }

    static QStringList NoticeLines()
    {
        QStringList lstLines;
        for (const Viewdex::Notice& notice : Notices().Notices())
            lstLines << notice.strTitle << notice.strText << notice.strPath;
        // Without this an empty line could match the empty name that IsAnnounced() gets from
        // value(0) while there is no file, and the file would pass as announced.
        lstLines.removeAll({});
        return lstLines;
    }

    // The file is there, and a notice leads to it.
    bool IsAnnounced(const QString& strPattern) const
    {
        return Soon([&] { return NoticeLines().contains(m_rig.Files({strPattern}).value(0)); });
    }

    const ClientRig m_rig;
    MainWindow* m_pWindow = nullptr;
};

TEST_MAIN(RoundScreenTest)
#include "RoundScreenTest.moc"
