/*
 * Page starts the client's libraries around one frameless window and shuts them down when it is
 * destroyed. The cells it makes get that window and the page itself as their plugin, through which
 * FindElement resolves an id to an element of the group manager. A QApplication must exist before
 * a Page, since it creates a widget. OnlineCameras supplies the ids to play in the cells, and two
 * readings of ThreadSeconds around some work give its cost.
 */
#pragma once
// What the measurements of live cells share: a page for the cells, and the GUI thread's own clock.

#include "TrackingClient.h"
#include "playwindow/LiveViewPlugins.h"
#include "playwindow/PlayWindowEntry.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"

#include <KestroGUIToolkit/Singletons.h>
#include <Livora/Livora.h>
#include <Viewdex/Permission.h>
#include <hubcore/hubcore.h>

#include <ctime>

namespace livecells {

using Cell = CStreamPlayWindowWithTask;

inline constexpr QSize PAGE(1920, 1080);

// Counts only the CPU time of the calling thread, so both readings must come from the GUI thread.
// Time spent asleep adds nothing.
inline double ThreadSeconds()
{
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return time.tv_sec + time.tv_nsec * 1e-9;
}

inline std::vector<std::string> OnlineCameras()
{
    std::vector<std::string> online;
    // A login handle of -1 marks a camera that is not logged in. The list can be empty, and
    // callers that take its front or a remainder by its size need at least one entry.
    for (const host::Camera& camera : host::Site::Instance().Cameras())
        if (host::Site::Instance().FindCamera(camera.strGuid)->GetLoginHandle() != -1)
            online.push_back(camera.strGuid);
    return online;
}

// Enters the libraries for as long as it shows; the site comes before it.
class Page : private CLiveViewControllerPlugin
{
public:
    Page()
    {
        KestroPlayWindow::InitPlayWindow(&m_groups, &m_localData);
        Livora::InitLivora(nullptr, &m_localData);
        KestroGUIToolkit::CObjectSingleton<Viewdex::CPermissionManager>::CreateInstance();
        m_window->setWindowFlag(Qt::FramelessWindowHint);
        m_window->resize(PAGE);
        m_window->show();
    }

    ~Page() override
    {
        // The window goes first, and with it the cells still parented to it, while the libraries
        // they use are running. The libraries then close in the reverse order of their start.
        m_window.reset();
        Livora::UninitLivora();
        KestroPlayWindow::UninitPlayWindow();
    }

    Cell* NewCell()
    {
        using Menu = CLiveViewMenuMgr;
        return new Cell({Menu::ActionStopLiveView, Menu::ActionScreenshot, Menu::ActionRecording,
                         Menu::ActionPTZControl, Menu::ActionDigitalZoom, Menu::ActionSound},
                        {}, this, nullptr, m_window.get(), false, 1, false);
    }

    Cell* NewCellWithPlayback()
    {
        using Entry = KestroPlayWindow::PlaybackMenuParam;
        QList<Entry::PlaybackActionType> entries;
        // Relies on the enumerators being consecutive from the first to the last, both included.
        for (int i = Entry::PlaybackActionBackPlay; i <= Entry::PlaybackActionPrivacy; ++i)
            entries << Entry::PlaybackActionType(i);
        return new Cell({CLiveViewMenuMgr::ActionInstantPlayback}, entries, this, nullptr, m_window.get(),
                        true, 1, false);
    }

private:
    kestro::IElement* FindElement(const std::string& id) override
    {
        return m_groups.GetElementByGuid(id).get();
    }

    // This and the group manager are handed to the libraries by address. As members they outlive
    // the destructor's body, and so the shutdown calls in it.
    agorant::CLocalDataManagerDelegate m_localData;
    hubcore::CGroupManagerDeletage m_groups;
    std::unique_ptr<QWidget> m_window = std::make_unique<QWidget>();
};

} // namespace livecells
