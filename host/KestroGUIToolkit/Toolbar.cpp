#include "KestroGUIToolkit/Toolbar.h"

#include "KestroGUIToolkit/Menus.h"

#include <QtCore/QEvent>

namespace KestroGUIToolkit {

namespace {

void SetPlaced(QWidget* pWidget, bool bPlaced)
{
    if (CAction* pAction = CAction::OfLinkButton(pWidget))
        pAction->SetLinkButtonPlaced(bPlaced);
    else if (!bPlaced)
        pWidget->hide();
}

QSize SizeOf(const QWidget* pWidget)
{
    return pWidget->sizeHint().expandedTo(pWidget->minimumSize()).boundedTo(pWidget->maximumSize());
}

} // namespace

CPlayWndToolBar::CPlayWndToolBar(QWidget* pParent)
    : QFrame(pParent), m_pExtensionButton(new QToolButton(this)), m_pExtensionMenu(new CMenu(this))
{
    m_pExtensionButton->setText(QStringLiteral("»"));
    m_pExtensionButton->setAutoRaise(true);
    m_pExtensionButton->setFixedSize(20, 24);
    m_pExtensionButton->hide();
    connect(m_pExtensionButton, &QToolButton::clicked, this, [this] {
        m_pExtensionMenu->popup(m_pExtensionButton->mapToGlobal({0, m_pExtensionButton->height() + 1}));
    });
    connect(m_pExtensionMenu, &QMenu::aboutToHide, this, &CPlayWndToolBar::signalHideToolBarAndTopWidget);
}

void CPlayWndToolBar::AddWidgets(int iSide, const QList<QWidget*>& listWidgets)
{
    Side& side = m_arySides.at(iSide);
    side.listWidgets.clear();
    for (QWidget* pWidget : listWidgets) {
        side.listWidgets.append(pWidget);
        pWidget->setParent(this);
        SetPlaced(pWidget, true);
    }
}

void CPlayWndToolBar::DeleteWidgets(const QList<QWidget*>& listWidgets)
{
    if (!listWidgets.isEmpty())
        m_pExtensionMenu->hide(); // its entries would change under the mouse
    for (QWidget* pWidget : listWidgets) {
        for (Side& side : m_arySides)
            side.listWidgets.removeAll(pWidget);
        SetPlaced(pWidget, false);
    }
}

void CPlayWndToolBar::AddActions(const QList<QAction*>& listLeft, const QList<QAction*>& listRight)
{
    m_arySides[0].listActions = {listLeft.begin(), listLeft.end()};
    m_arySides[1].listActions = {listRight.begin(), listRight.end()};
}

void CPlayWndToolBar::DeleteActions(const QList<QAction*>& listActions)
{
    for (QAction* pAction : listActions)
        for (Side& side : m_arySides)
            side.listActions.removeAll(pAction);
}

QAction* CPlayWndToolBar::ActionAt(const Side& side, int iPosition)
{
    if (CAction* pAction = CAction::OfLinkButton(side.listWidgets[iPosition]))
        return pAction;
    return side.listActions.value(iPosition);
}

void CPlayWndToolBar::LayoutAll()
{
    int iWanted = 0;
    for (Side& side : m_arySides) {
        side.listWidgets.removeAll(nullptr);
        for (const auto& pWidget : qAsConst(side.listWidgets))
            iWanted += pWidget->isHidden() ? 0 : SizeOf(pWidget).width();
    }

    const QRect rcBar = contentsRect();
    const bool bExtended = iWanted > rcBar.width();
    const int iRight = rcBar.right() + 1 - (bExtended ? m_pExtensionButton->width() : 0);
    m_pExtensionMenu->clear();

    int iLeft = rcBar.left();
    for (int iSide = 0; iSide < 2; ++iSide) {
        const Side& side = m_arySides[iSide];
        if (iSide == 1 && !bExtended) {
            iLeft = iRight;
            for (const auto& pWidget : side.listWidgets)
                iLeft -= pWidget->isHidden() ? 0 : SizeOf(pWidget).width();
        }
        for (int iPosition = 0; iPosition < side.listWidgets.size(); ++iPosition) {
            QWidget* pWidget = side.listWidgets[iPosition];
            if (pWidget->isHidden())
                continue;
            const QSize size = SizeOf(pWidget);
            if (iLeft + size.width() <= iRight) {
                pWidget->setGeometry({{iLeft, rcBar.top() + (rcBar.height() - size.height()) / 2}, size});
                iLeft += size.width();
                continue;
            }
            // Moved out of sight, not hidden: the button's visibility belongs to its action.
            pWidget->move(-size.width(), 0);
            iLeft = iRight;
            if (QAction* pAction = ActionAt(side, iPosition))
                m_pExtensionMenu->addAction(pAction);
        }
    }
    m_pExtensionButton->move(iRight, rcBar.top() + (rcBar.height() - m_pExtensionButton->height()) / 2);
    m_pExtensionButton->setVisible(bExtended);
}

bool CPlayWndToolBar::IsMouseInExtendedArea() const
{
    return bPopupOpen || m_pExtensionMenu->isVisible();
}

// A button that its action shows or hides asks for a new layout, but only while the bar is seen.
bool CPlayWndToolBar::event(QEvent* pEvent)
{
    const bool bHandled = QFrame::event(pEvent);
    if (pEvent->type() == QEvent::Resize || pEvent->type() == QEvent::LayoutRequest ||
        pEvent->type() == QEvent::Show)
        LayoutAll();
    return bHandled;
}

} // namespace KestroGUIToolkit
