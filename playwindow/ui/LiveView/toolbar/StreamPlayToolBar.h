#pragma once
// The row of buttons at a cell's bottom. Each button stands for an entry of the cell's menu; which ones show,
// and in which order, is the client's toolbar configuration.

#include "playwindow/ui/LiveView/menu/LiveViewMenuMgr.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <kestro/kestro.h>

#include <map>

class CStreamPlayToolBar : public KestroGUIToolkit::CPlayWndToolBar
{
    Q_OBJECT
public:
    CStreamPlayToolBar(CLiveViewMenuMgr* pLiveViewMenu, QWidget* pParent);

    // Buttons that exist keep their entries.
    void SetMenuManager(CLiveViewMenuMgr* pLiveViewMenu);
    // Takes effect with the next SetToolBarType.
    void SetToolbarStruct(const kestro::ToolbarStruct& struToolbar);
    // Hides the menu entries that it has buttons for and doesn't place: the owner shows them again as needed.
    void SetToolBarType(int iType);

    void SetRecordActionVisible(bool bVisible);
    void SetCancelAlarmVisible(bool bVisible);

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

signals:
    void SignalToolButtonPressed();
    void signalFisheyeModeBtnClicked();

public slots:
    void onShowStreamTypeMenu();
    void onMenuAboutToHide() { bPopupOpen = false; }

private:
    void CreateButtons();
    QToolButton* CreateButton(int iItem);
    void CreateExpandModeButton();
    void PlaceFisheyeButtons(bool bExpanded);
    QToolButton* ButtonOf(int iItem) const; // null: the item has none

    QPointer<CLiveViewMenuMgr> m_pLiveViewMenu; // goes before the bar does
    kestro::ToolbarStruct m_struToolbar;
    std::map<int, QPointer<QToolButton>> m_mapButtons; // by item
    QToolButton* m_pExpandModeBtn = nullptr;
    QList<QWidget*> m_listPlaced;
    int m_iToolBarType = 0;
    bool m_bCancelAlarmVisible = false;
};
