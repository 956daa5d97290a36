/*
 * Ties menu actions to tool buttons and provides menus that can hold a form. The action and its
 * button point at each other: the action holds a guarded pointer, the button a property that leads
 * back. A click triggers the action, and each change of the action is copied to the button by one
 * update method.
 */
#include "KestroGUIToolkit/Menus.h"

#include "KestroGUIToolkit/Tools.h"

#include <QtGui/QMouseEvent>
#include <QtGui/QPainter>
#include <QtWidgets/QLayout>
#include <QtWidgets/QStyleOption>

namespace KestroGUIToolkit {

namespace {

// On the button, so that a toolbar finds the action of a widget that it is given.
constexpr char LinkProperty[] = "linkedAction";

} // namespace

CAction::CAction(QObject* pParent) : CAction(QIcon(), QString(), pParent) {}

CAction::CAction(const QString& strText, QObject* pParent) : CAction(QIcon(), strText, pParent) {}

CAction::CAction(const QIcon& icon, const QString& strText, QObject* pParent)
    : QAction(icon, strText, pParent)
{
    connect(this, &QAction::changed, this, &CAction::UpdateLinkButton);
}

CAction::~CAction()
{
    if (m_pLinkButton) {
        // The button may outlive the action, so it must not lead a toolbar to a deleted object.
        m_pLinkButton->setProperty(LinkProperty, QVariant());
        m_pLinkButton->hide();
    }
}

void CAction::SetLinkButton(QToolButton* pButton)
{
    if (m_pLinkButton) {
        // Otherwise a click on the former button would still trigger this action.
        m_pLinkButton->disconnect(this);
        m_pLinkButton->setProperty(LinkProperty, QVariant());
    }
    m_pLinkButton = pButton;
    // A new button stays hidden until a toolbar places it.
    m_bLinkButtonPlaced = false;
    if (!pButton)
        return;
    pButton->setProperty(LinkProperty, QVariant::fromValue<QObject*>(this));
    pButton->setAutoRaise(true);
    pButton->setIconSize({18, 18});
    connect(pButton, &QToolButton::clicked, this, &CAction::trigger);
    UpdateLinkButton();
}

void CAction::setLinkButtonIcon(const QIcon& icon)
{
    m_linkButtonIcon = icon;
    UpdateLinkButton();
}

CAction* CAction::OfLinkButton(const QWidget* pButton)
{
    // A widget without the property gives an empty variant, which ends as null here; the widget
    // itself must not be null.
    return qobject_cast<CAction*>(pButton->property(LinkProperty).value<QObject*>());
}

void CAction::SetLinkButtonPlaced(bool bPlaced)
{
    m_bLinkButtonPlaced = bPlaced;
    UpdateLinkButton();
}

void CAction::UpdateLinkButton()
{
    if (!m_pLinkButton)
        return;
    m_pLinkButton->setIcon(m_linkButtonIcon.isNull() ? icon() : m_linkButtonIcon);
    m_pLinkButton->setToolTip(PlainToolTip(toolTip()));
    m_pLinkButton->setEnabled(isEnabled());
    // This must precede the checked state, which a button ignores while it is not checkable.
    m_pLinkButton->setCheckable(isCheckable());
    m_pLinkButton->setChecked(isChecked());
    // A placed button still hides when its action does.
    m_pLinkButton->setVisible(m_bLinkButtonPlaced && isVisible());
}

CActionwithRightIcon::CActionwithRightIcon(QObject* pParent) : QWidgetAction(pParent)
{
    setCheckable(true);
}

CActionwithRightIcon::CActionwithRightIcon(const QIcon& icon, const QString& strText, QObject* pParent)
    : CActionwithRightIcon(pParent)
{
    setText(strText);
    SetIcon(icon);
}

void CActionwithRightIcon::SetIcon(const QIcon& icon)
{
    constexpr QSize size(16, 16);
    QPixmap empty(size);
    // The clear pixmap stands for the unchecked state; without it Qt would show the mark there
    // too.
    empty.fill(Qt::transparent);
    QIcon mark(empty);
    mark.addPixmap(icon.pixmap(size), QIcon::Normal, QIcon::On);
    setIcon(mark);
}

CMenu::CMenu(QWidget* pParent) : QMenu(pParent) {}

CWidgetMenu::CWidgetMenu(QWidget* pParent) : CMenu(pParent) {}

QSize CWidgetMenu::sizeHint() const
{
    // The base measures entries, and a form has none.
    return layout() ? layout()->sizeHint() : CMenu::sizeHint();
}

void CWidgetMenu::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    QStyleOption option;
    option.initFrom(this);
    style()->drawPrimitive(QStyle::PE_PanelMenu, &option, &painter, this);
}

// A press beside the form's fields is no choice: only one outside closes the menu.
void CWidgetMenu::mousePressEvent(QMouseEvent* pEvent)
{
    if (!rect().contains(pEvent->pos()))
        CMenu::mousePressEvent(pEvent);
}

// Kept from the base, which would treat a release as the choice of an entry.
void CWidgetMenu::mouseReleaseEvent(QMouseEvent*) {}

} // namespace KestroGUIToolkit
