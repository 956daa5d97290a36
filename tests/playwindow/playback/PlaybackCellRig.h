/*
 * Sets up a site with two recorded cameras and a cell that can play them, and gives tests short
 * calls to work the cell as a guard would. The recordings and the plugin's clock both end at one
 * fixed moment, so a position is checked as a plain distance from it. The site has to stand before
 * a cell is built and outlive it. A replay goes through the live picture first, then the menu
 * entry, then the wait for a first frame.
 */
#pragma once
// A cell with two recorded cameras, and what a guard does in it.

#include "playwindow/controller/LiveViewRig.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"
#include "site/Elements.h"
#include "site/Recordings.h"
#include "support/ClientFolder.h"

#include <hubcore/hubcore.h>

#include <QtWidgets/QMenu>

namespace playbackcell {

using namespace liveview;
using namespace KestroPlayWindow;
using enum PlaybackMenuParam::PlaybackActionType;
using Cell = CStreamPlayWindowWithTask;

// Ten o'clock of a day that has passed.
inline const time_t TEN = QDateTime(QDate(2023, 11, 14), QTime(10, 0)).toSecsSinceEpoch();

// Time stands still here, so an entry for the last five minutes begins at exactly TEN - 300,
// however long a test takes.
class Clock : public CLiveViewPlaybackPlugin
{
public:
    time_t GetBeginTime() override { return TEN - 7200; }
    time_t GetEndTime() override { return TEN; }
    time_t GetCurrentTime() override { return TEN; }
};

class AnyElement : public CLiveViewControllerPlugin
{
public:
    kestro::IElement* FindElement(const std::string& strId) override
    {
        return host::Elements::Instance().Find(strId).get();
    }
};

// With the client's folders in a place of their own.
class RecordedSite
{
public:
    RecordedSite()
    {
        BuildSite();
        InitPlayWindow(&m_groups, &m_localData);
        Livora::InitLivora(nullptr, &m_localData);
        // Between the two recordings lie ten minutes without any, from TEN - 3600 to TEN - 3000.
        for (const char* szCamera : {"CAM-A", "CAM-B"})
            host::Recordings::Set(szCamera,
                                  {{TEN - 7200, TEN - 3600}, {TEN - 3000, TEN, host::RecordedOnMotion}});
    }
    ~RecordedSite()
    {
        Livora::UninitLivora();
        UninitPlayWindow();
    }
    QString Folder() const { return m_folder.path(); }

private:
    // Declared first, so the folder is there before the two delegates and goes after them.
    const ClientFolder m_folder;
    agorant::CLocalDataManagerDelegate m_localData;
    hubcore::CGroupManagerDeletage m_groups;
};

// A cell with every playback entry.
class Player
{
public:
    // Without its own clock the cell is handed a null plugin and has to find the time elsewhere.
    // The cell keeps a border of one pixel, so 642 by 482 leaves 640 by 480 inside.
    explicit Player(bool bOwnClock = true, const QSize& size = {642, 482})
    {
        QList<PlaybackMenuParam::PlaybackActionType> listEntries;
        for (int i = PlaybackActionBackPlay; i <= PlaybackActionPrivacy; ++i)
            listEntries << PlaybackMenuParam::PlaybackActionType(i);
        pCell = new Cell({CLiveViewMenuMgr::ActionScreenshot, CLiveViewMenuMgr::ActionInstantPlayback},
                         listEntries, &m_plugin, bOwnClock ? &m_clock : nullptr, &m_page, true, 1, true);
        m_page.resize(size);
        pCell->resize(size);
        m_page.show();
    }
    // The cell goes before the plugin, clock and page it was given. If a test has deleted it
    // already, the QPointer is null and this does nothing.
    ~Player() { delete pCell; }

    CInstantPlaybackDisplayWnd* Display() const { return pCell->GetInstantPlaybackWnd(); }
    CInstantPlaybackController* operator->() const { return Display()->Controller(); }
    CPlaybackMenuManager* Menu() const { return pCell->findChild<CPlaybackMenuManager*>(); }
    CLiveViewMenuMgr* LiveMenu() const { return pCell->findChild<CLiveViewMenuMgr*>(); }
    QWidget* Child(const char* szName) const { return pCell->findChild<QWidget*>(szName); }
    const QWidget& Page() const { return m_page; }
    QImage Frame() const { return (*this)->GetPlaybackCamera()->LastFrame(); }
    // Half a minute of slack, as playback runs on while a test looks.
    bool IsAbout(time_t tmTime) const { return std::abs((*this)->GetOSDTime() - tmTime) < 30; }

    void Choose(PlaybackMenuParam::PlaybackActionType enType) const
    {
        ChooseEntry(Menu()->GetAction(enType));
    }

    bool Watch(const std::string& strGuid = "CAM-A") const { return liveview::Watch(*pCell, strGuid); }
    void AskForFiveMinutes() const { ChooseEntry(LiveMenu()->GetInstantPlaybackMenu()->actions().at(3)); }
    bool Replay(const std::string& strGuid = "CAM-A") const
    {
        if (!Watch(strGuid))
            return false;
        // The spy listens before the entry is chosen, so a quick first picture is not missed.
        QSignalSpy firstPicture(Display(), &CInstantPlaybackDisplayWnd::SignalScaleTypeChanged);
        AskForFiveMinutes();
        return firstPicture.wait(testsupport::PatienceMs) && !pCell->IsLiveViewShown() &&
               testsupport::Eventually([this] { return !Frame().isNull(); });
    }

    QPointer<Cell> pCell;

private:
    AnyElement m_plugin;
    Clock m_clock;
    QWidget m_page;
};

} // namespace playbackcell
