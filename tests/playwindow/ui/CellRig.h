#pragma once
// A cell as the tracking page builds it, over the site of the live-view tests.

#include "playwindow/controller/LiveViewRig.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"

#include <QtWidgets/QLabel>

namespace liveview {

using Menu = CLiveViewMenuMgr;
using MenuEntries = QList<Menu::LiveViewActionType>;

inline const MenuEntries CARD_ENTRIES = {Menu::ActionStopLiveView, Menu::ActionScreenshot,
                                         Menu::ActionRecording,    Menu::ActionPTZControl,
                                         Menu::ActionDigitalZoom,  Menu::ActionSound};

class CellRig
{
public:
    explicit CellRig(const MenuEntries& entries = CARD_ENTRIES, const QSize& size = {642, 482})
    {
        agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
        settings.strCaptureFolder = settings.strDownloadFolder = m_folder.path().toStdString() + "/";
        agorant::CLocalDataManagerDelegate::SetSettings(settings);
        KestroPlayWindow::InitPlayWindow(nullptr, &m_localData);
        Livora::InitLivora(nullptr, &m_localData);
        m_card.resize(size);
        m_pCell = new CStreamPlayWindowWithTask(
            entries, {KestroPlayWindow::PlaybackMenuParam::PlaybackActionScreenshot}, &m_plugin, nullptr,
            &m_card, false, 1, false);
        m_pCell->resize(size);
        m_card.show();
    }

    ~CellRig()
    {
        delete m_pCell;
        Livora::UninitLivora();
        KestroPlayWindow::UninitPlayWindow();
    }

    CStreamPlayWindowWithTask* operator->() { return m_pCell; }
    CStreamPlayWindowWithTask* Cell() { return m_pCell; }
    QWidget& Card() { return m_card; }
    void DeleteCell() { delete std::exchange(m_pCell, nullptr); }

    template <class Widget = QWidget>
    Widget* Child(const char* szName)
    {
        return m_pCell->findChild<Widget*>(szName);
    }
    QString Text(const char* szName) { return Child<QLabel>(szName)->text(); }
    QAction* Entry(Menu::LiveViewActionType enType) { return m_pCell->findChild<Menu*>()->GetAction(enType); }

    // Starts a camera and waits until the cell has settled.
    bool Play(const std::string& strGuid)
    {
        QSignalSpy spy(m_pCell, &CStreamPlayWindowWithTask::SignalUpdateLiveViewState);
        return m_pCell->StartLiveView(strGuid, 2, false) && QTest::qWaitFor([&] {
                   return std::any_of(spy.begin(), spy.end(), [](const QList<QVariant>& arguments) {
                       return arguments.first().value<CLiveViewEvent>().GetType() ==
                              CPreviewObserver::PICTURE_SIZE_KNOWN;
                   });
               });
    }

private:
    SitePlugin m_plugin;
    QTemporaryDir m_folder;
    agorant::CLocalDataManagerDelegate m_localData;
    QWidget m_card;
    CStreamPlayWindowWithTask* m_pCell;
};

} // namespace liveview
