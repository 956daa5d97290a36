/*
 * Gives the playback tests a site with recordings and a Player that joins the controller under
 * test with its menu and window. BuildRecordedSite has to run first, because Camera, and Start
 * through it, look the camera up in the site. Start only asks for playback, while Play goes
 * through Shows and also waits for a picture. Arguments and FilesOf read back what reached the
 * site's journal and the rig's folder.
 */
#pragma once
// What the tests of playback share: ten recorded minutes of the live-view site, and a controller with the
// real menu.

#include "LiveViewRig.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"
#include "site/Recordings.h"

namespace playback {

using namespace liveview;
using namespace KestroPlayWindow;

constexpr std::time_t Begin = 1699999400;
constexpr std::time_t End = Begin + 600;

// Each camera gets two files of 300 seconds that touch at Begin + 300, so a search over the whole
// range finds two.
inline void BuildRecordedSite()
{
    BuildSite();
    for (const char* szCamera : {"CAM-A", "CAM-B"})
        host::Recordings::Set(szCamera, {{Begin, Begin + 300}, {Begin + 300, End, host::RecordedOnMotion}});
}

// The plain pointer owns nothing and is good only while the site keeps the camera.
inline kestro::ICamera* Camera(const std::string& strGuid = "CAM-A")
{
    return Site().FindCamera(strGuid).get();
}

// Of the newest such call.
inline QString Arguments(const std::string& strOperation)
{
    QString strArguments;
    for (const host::JournalLine& line : Site().Journal())
        if (line.strOperation == strOperation)
            strArguments = QString::fromStdString(line.strArguments);
    return strArguments;
}

inline QStringList FilesOf(const Rig& rig, const QString& strPattern)
{
    return QDir(rig.m_folder.path()).entryList({strPattern}, QDir::Files);
}

class Player
{
public:
    using Controller = CInstantPlaybackController;

    Player()
    {
        QList<IPlaybackMenu::PlaybackActionType> listEntries;
        for (int i = 1; i <= PlaybackMenuParam::PlaybackActionPrivacy; ++i)
            listEntries << IPlaybackMenu::PlaybackActionType(i);
        m_menu.CreateMenu(listEntries);
        m_window.resize(160, 90);
        m_pController = new Controller(&m_menu, &m_window);
    }
    ~Player() { Close(); }

    Controller* operator->() { return m_pController; }
    Controller* Get() { return m_pController; }
    // Deleting the object clears the QPointer, so the destructor's second call deletes null. After
    // an early Close, operator-> returns null.
    void Close() { delete m_pController; }

    bool Start(const std::string& strGuid = "CAM-A", std::time_t tStart = Begin + 60)
    {
        return m_pController->StartPlayback(&m_window, Camera(strGuid), Begin, End, tStart);
    }
    bool Play(const std::string& strGuid = "CAM-A", std::time_t tStart = Begin + 60)
    {
        return Shows([&] { return Start(strGuid, tStart); });
    }
    // Waits for the first picture of what the function starts.
    bool Shows(const std::function<bool()>& fnStart)
    {
        // A refused start returns at once. After an accepted one, wait counts only a signal that
        // arrives while it runs the event loop, not one sent inside fnStart.
        QSignalSpy spy(m_pController.data(), &Controller::SignalPictureSizeChanged);
        return fnStart() && spy.wait(testsupport::PatienceMs);
    }
    // As if the player had said it.
    void Tell(int iCode, int iModule = 4, int iErrorCode = 0)
    {
        CPlaybackObserver::Param param;
        param.iCode = iCode;
        param.camera.strName = "Gate";
        param.iErrorModule = iModule;
        param.iErrorCode = iErrorCode;
        m_pController->UpdatePlayback(param);
    }
    // Those of the steering entries and the sound that can be chosen: "1 3 4".
    QString Usable() const
    {
        QStringList lstEntries;
        for (const int i : {1, 2, 3, 4, 5, 6, 7, 8, 24}) {
            const QAction* pAction = m_menu.GetAction(IPlaybackMenu::PlaybackActionType(i));
            if (pAction->isVisible() && pAction->isEnabled())
                lstEntries << QString::number(i);
        }
        return lstEntries.join(' ');
    }

    // The menu is built with the window's address, so the window comes first; the destructor
    // deletes the controller while both still exist.
    QWidget m_window;
    CPlaybackMenuManager m_menu{&m_window};

private:
    QPointer<Controller> m_pController;
};

} // namespace playback
