#pragma once
// The row of buttons at a cell's bottom. Each button stands for an entry of the cell's menu; which ones show,
// and in which order, is the client's toolbar configuration.

#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"
#include "playwindow/ui/LiveView/toolbar/PlaybackButtons.h"
#include "playwindow/ui/LiveView/toolbar/ToolBarAbility.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <kestro/kestro.h>

#include <map>

class TaskLiveviewMenuMgr;
class TaskMenuBase;
class TaskPlaybackMenuMgr;

namespace KestroPlayWindow {
class CAlarmIOControlWidget;
}

class CStreamPlayToolBar : public KestroGUIToolkit::CPlayWndToolBar
{
    Q_OBJECT
public:
    CStreamPlayToolBar(CLiveViewMenuMgr* pLiveViewMenu, KestroPlayWindow::CPlaybackMenuManager* pPlaybackMenu,
                       QWidget* pParent);

    // Buttons that exist keep their entries.
    void SetMenuManager(CLiveViewMenuMgr* pLiveViewMenu,
                        KestroPlayWindow::CPlaybackMenuManager* pPlaybackMenu);
    void SetTaskMenuManager(TaskLiveviewMenuMgr* pLiveViewMenu, TaskPlaybackMenuMgr* pPlaybackMenu);
    // Takes effect with the next SetToolBarType.
    void SetToolbarStruct(const kestro::ToolbarStruct& struToolbar);
    // Hides the menu entries that it has buttons for and doesn't place: the owner shows them again as needed.
    void SetToolBarType(int iType, bool bReverseEnabled = false, bool bHidePlayControls = false);
    // Which extended buttons the live layout places before the basic ones; lays it out anew.
    void SetLiveLayoutParam(const KestroPlayWindow::StreamToolBarParam& struParam);

    void SetRecordActionVisible(bool bVisible);
    void SetCancelAlarmVisible(bool bVisible);
    void SetManualThermometryVisible(bool bVisible);
    void SetManualThermometryEnabled(bool bEnabled);
    void SetOpenLockVisible(bool bVisible);
    void SetLockButtonsVisible(bool bVisible);
    // No layout has buttons for these: they are only kept.
    void SetIntercomLockVisible(bool bVisible) { m_doorButtons.bIntercomLocks = bVisible; }
    void SetDoorActionVisible(bool bVisible) { m_doorButtons.bDoorAction = bVisible; }
    void SetDoorActionButtonVisible(bool bVisible) { m_doorButtons.bDoorAction = bVisible; }
    void SetDoorOperationVisible(bool bOpen, bool bClose, bool bAlwaysOpen, bool bAlwaysClose)
    {
        m_doorButtons.abOperations = {bOpen, bClose, bAlwaysOpen, bAlwaysClose};
    }

    bool bSteersPlayback = true; // else another bar does; takes effect like the configuration

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

signals:
    void SignalToolButtonPressed();
    void signalDetectorSilenceBtnClicked();
    void signalOpenAudio(bool bOpen); // the alarm popup has switched the siren
    void signalOpenLight(bool bOpen);
    void signalHideAudio(); // tells the alarm popup that the siren has ended
    void signalHideLight();
    void signalFisheyeModeBtnClicked();

public slots:
    void OnShowPlaybackRelayMenu(); // how far back
    void onShowStreamTypeMenu();
    void onShowAlarmOutPutDialog();
    void onShowClockMenu(); // the lock menu
    void onShowFireInfoMenu();
    void onShowDoorActionMenu(); // under the door entry's button, should the owner have given the bar one
    void onMenuAboutToHide() { bPopupOpen = false; }

protected:
    void hideEvent(QHideEvent* pEvent) override;

private:
    void CreateLiveButtons();
    QToolButton* CreateButton(int iItem);
    void CreateLockButtons();
    void ShowLockButtons();
    void CreateExpandModeButton();
    void PlaceFisheyeButtons(bool bExpanded);
    QToolButton* ButtonOf(int iItem) const; // null: the item has none
    QAction* ActionOf(int iItem) const;     // what stands for its button where that doesn't fit
    void ClearLayout();
    void HideAllActions();
    void PlaceLiveButtons();
    void PlaceExtendedButton(int iItem);
    void CreatePlaybackButtons();
    void PlacePlaybackButtons(bool bReverseEnabled, bool bHidePlayControls);
    void PlaceTaskLiveButtons();
    void PlaceTaskPlaybackButtons();
    void PlaceTaskButton(const TaskMenuBase* pMenu, int iEntry, QList<QWidget*>& listSide);
    void CreateSingleButton();
    void PlaceSingleButton(bool bPlaced);
    void FillLockMenu();
    void HandOverLayout();
    void PopUpUnder(const QToolButton* pButton, QMenu* pMenu);
    bool FilterAlarmPopup(const QEvent& event);
    void CloseAlarmPopup();
    void CloseDevicePopups();

    QPointer<CLiveViewMenuMgr> m_pLiveViewMenu; // goes before the bar does
    QPointer<KestroPlayWindow::CPlaybackMenuManager> m_pPlaybackMenu;
    QPointer<TaskMenuBase> m_pTaskLiveViewMenu;
    QPointer<TaskMenuBase> m_pTaskPlaybackMenu;
    KestroPlayWindow::CPlaybackButtons m_playbackButtons{this};
    KestroPlayWindow::CPlaybackButtons::Side m_left; // the other lists are of the right side
    kestro::ToolbarStruct m_struToolbar;
    std::map<int, QPointer<QToolButton>> m_mapButtons;                             // by item
    std::map<CLiveViewMenuMgr::LiveViewActionType, QToolButton*> m_mapLockButtons; // no layout places them
    QToolButton* m_pExpandModeBtn = nullptr;
    QToolButton* m_pSingleBtn = nullptr; // records a microphone
    QList<QWidget*> m_listPlaced;
    QList<QAction*> m_listPlacedActions;
    int m_iToolBarType = 0;
    bool m_bCancelAlarmVisible = false;
    bool m_bManualThermometryVisible = false;

    struct DoorButtons
    {
        bool bOpenLock = false;
        bool bLockButtons = false;
        bool bIntercomLocks = false;
        bool bDoorAction = false;
        std::array<bool, 4> abOperations{};
    } m_doorButtons;

    KestroPlayWindow::StreamToolBarParam m_struLiveLayout;
    QFrame* m_pSeparator; // between the extended buttons and the basic ones
    QAction* m_pSeparatorAction;
    QAction* m_pLockOperationsAction;
    QMenu* m_pLockMenu;
    QMenu* m_pFireInfoMenu;
    QMenu* m_pDoorActionMenu = nullptr;                                         // from its first use on
    KestroPlayWindow::CAlarmIOControlWidget* m_pAlarmIOControlDialog = nullptr; // from its first use on
};
