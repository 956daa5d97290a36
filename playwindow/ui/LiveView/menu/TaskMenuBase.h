#pragma once
// What the two menus of a task share: fixed entries from a table, most with a button that a toolbar may
// place.

#include "playwindow/common/ActionLook.h"

#include <KestroGUIToolkit/Menus.h>

#include <QtCore/QMap>

#include <span>

class TaskMenuBase : public QObject
{
    Q_OBJECT
public:
    struct Row
    {
        ActionLook first; // without a link image the entry has no button
        ActionLook second{""};
    };

    void SetActionState(int iEntry, bool bSecond);
    QAction* GetAction(int iEntry) const { return m_mapAction.value(iEntry); }
    QToolButton* GetLinkButton(int iEntry) const { return m_mapLinkButton.value(iEntry); }
    void HideLinkButtons();
    void AddCustomAction(QAction* pAction); // stands last, and once
    void PopupMenu(const QPoint& ptGlobal) { m_pMenu->exec(ptGlobal); }
    QMenu* GetMenu() const { return m_pMenu; }

protected:
    // Entries are numbered as their rows. They, their buttons and the menu are children of the parent.
    TaskMenuBase(QWidget* pParent, const QMetaObject& textContext, std::span<const Row> rows);

    void AddEntry(int iEntry, KestroGUIToolkit::CAction* pAction, QMenu& menu);
    virtual void EmitTriggered(int iEntry) = 0;

private slots:
    void onActionTriggered();

private:
    const QMetaObject& m_textContext;
    const std::span<const Row> m_rows;
    KestroGUIToolkit::CMenu* const m_pMenu;
    QMap<int, KestroGUIToolkit::CAction*> m_mapAction;
    QMap<int, QToolButton*> m_mapLinkButton;
};
