#include "playwindow/ui/LiveView/menu/TaskMenuBase.h"

using KestroGUIToolkit::CAction;

namespace {

constexpr int BUTTON_SIZE = 25;

} // namespace

TaskMenuBase::TaskMenuBase(QWidget* pParent, const QMetaObject& textContext, std::span<const Row> rows)
    : QObject(pParent), m_textContext(textContext), m_rows(rows),
      m_pMenu(new KestroGUIToolkit::CMenu(pParent))
{
    for (int iEntry = 0; iEntry < std::ssize(rows); ++iEntry) {
        auto* pAction = new CAction(pParent);
        AddEntry(iEntry, pAction, *m_pMenu);
        SetActionState(iEntry, false);
        if (!rows[iEntry].first.szLinkImage)
            continue;
        auto* pButton = new QToolButton(pParent);
        pButton->setFixedSize(BUTTON_SIZE, BUTTON_SIZE);
        pAction->SetLinkButton(pButton);
        pButton->hide();
        m_mapLinkButton[iEntry] = pButton;
    }
}

void TaskMenuBase::AddEntry(int iEntry, CAction* pAction, QMenu& menu)
{
    connect(pAction, &QAction::triggered, this, &TaskMenuBase::onActionTriggered);
    menu.addAction(pAction);
    m_mapAction[iEntry] = pAction;
}

void TaskMenuBase::SetActionState(int iEntry, bool bSecond)
{
    if (iEntry < 0 || iEntry >= std::ssize(m_rows))
        return;
    const ActionLook& look = bSecond ? m_rows[iEntry].second : m_rows[iEntry].first;
    CAction& action = *m_mapAction[iEntry];
    action.setIcon({});
    action.setLinkButtonIcon({});
    action.setText(m_textContext.tr(look.szText, nullptr));
    ShowIcons(action, look);
}

void TaskMenuBase::HideLinkButtons()
{
    for (QToolButton* pButton : qAsConst(m_mapLinkButton))
        pButton->hide();
}

void TaskMenuBase::AddCustomAction(QAction* pAction)
{
    if (!pAction)
        return;
    m_pMenu->removeAction(pAction);
    m_pMenu->addAction(pAction);
}

void TaskMenuBase::onActionTriggered()
{
    if (auto* pAction = qobject_cast<CAction*>(sender()))
        EmitTriggered(m_mapAction.key(pAction));
}
