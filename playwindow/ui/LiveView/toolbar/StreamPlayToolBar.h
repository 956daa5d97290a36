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

    // Takes effect with the next SetToolBarType.
    void SetToolbarStruct(const kestro::ToolbarStruct& struToolbar);
    // Hides the menu entries that it has buttons for and doesn't place: the owner shows them again as needed.
    void SetToolBarType(int iType);

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

signals:
    void SignalToolButtonPressed();

private slots:
    void onShowStreamTypeMenu();

private:
    void CreateButtons();
    QToolButton* CreateButton(int iItem);

    QPointer<CLiveViewMenuMgr> m_pLiveViewMenu; // goes before the bar does
    kestro::ToolbarStruct m_struToolbar;
    std::map<int, QPointer<QToolButton>> m_mapButtons; // by item
    QList<QWidget*> m_listPlaced;
};
