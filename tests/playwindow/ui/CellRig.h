/*
 * Puts a play window on a card over the tests' site, so that a test can start cameras, press menu
 * entries and look up child widgets. The rig starts the play-window and Livora libraries before it
 * makes the window, and stops them only after deleting it. Play starts a camera and then waits for
 * the device lines to fall quiet, so the checks that follow see settled menus. Plugin, card and
 * local data are members and outlive the window.
 */
#pragma once
// A cell as the tracking page builds it, over the site of the live-view tests.

#include "playwindow/common/DeviceLine.h"
#include "playwindow/controller/LiveViewRig.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "support/ClientFolder.h"

#include <QtWidgets/QLabel>

#include <functional>

namespace liveview {

using Menu = CLiveViewMenuMgr;
using MenuEntries = QList<Menu::LiveViewActionType>;

inline const MenuEntries CARD_ENTRIES = {Menu::ActionStopLiveView, Menu::ActionScreenshot,
                                         Menu::ActionRecording,    Menu::ActionPTZControl,
                                         Menu::ActionDigitalZoom,  Menu::ActionSound};

// The caller owns the window: WindowRig deletes it itself, and tests that pass no card keep it in
// a unique_ptr.
template <class Window>
Window* NewWindow(const MenuEntries& entries, CLiveViewControllerPlugin* pPlugin, QWidget* pCard)
{
    return new Window(entries, {KestroPlayWindow::PlaybackMenuParam::PlaybackActionScreenshot}, pPlugin,
                      nullptr, pCard, false, 1, false);
}

template <class Window>
class WindowRig
{
public:
    using Maker = std::function<Window*(const MenuEntries&, CLiveViewControllerPlugin*, QWidget*)>;

    explicit WindowRig(const MenuEntries& entries = CARD_ENTRIES, const QSize& size = {642, 482},
                       const Maker& make = &NewWindow<Window>)
    {
        KestroPlayWindow::InitPlayWindow(nullptr, &m_localData);
        Livora::InitLivora(nullptr, &m_localData);
        m_card.resize(size);
        m_pCell = make(entries, &m_plugin, &m_card);
        m_pCell->resize(size);
        m_card.show();
    }

    ~WindowRig()
    {
        delete m_pCell;
        Livora::UninitLivora();
        KestroPlayWindow::UninitPlayWindow();
    }

    Window* operator->() { return m_pCell; }
    Window* Cell() { return m_pCell; }
    QWidget& Card() { return m_card; }
    // Clears the pointer first, so the destructor's own delete does nothing. After this Cell() is
    // null, and whatever looks into the cell must not be called.
    void DeleteCell() { delete std::exchange(m_pCell, nullptr); }

    template <class Widget = QWidget>
    Widget* Child(const char* szName)
    {
        return m_pCell->template findChild<Widget*>(szName);
    }
    // Needs the label to exist: Child gives null for an unknown name.
    QString Text(const char* szName) { return Child<QLabel>(szName)->text(); }
    QAction* Entry(Menu::LiveViewActionType enType)
    {
        return m_pCell->template findChild<Menu*>()->GetAction(enType);
    }

    // Starts a camera and waits until the cell has settled.
    bool Play(const std::string& strGuid)
    {
        return Watch(*m_pCell, strGuid) &&
               testsupport::Eventually([] { return KestroPlayWindow::CDeviceLine::AreQuiet(); });
    }

private:
    SitePlugin m_plugin;
    const ClientFolder m_folder;
    agorant::CLocalDataManagerDelegate m_localData;
    QWidget m_card;
    Window* m_pCell;
};

using CellRig = WindowRig<CStreamPlayWindowWithTask>;

} // namespace liveview
