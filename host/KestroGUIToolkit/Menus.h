#pragma once
// Menu entries that a tool button can stand for, and the menus that hold them.

#include "KestroGUIToolkit/ItemData.h"

#include <QtCore/QPointer>
#include <QtWidgets/QMenu>
#include <QtWidgets/QToolButton>
#include <QtWidgets/QWidgetAction>

namespace KestroGUIToolkit {

// An action with data pairs and, if wanted, a link button: a click on it triggers the action, and it follows
// the action's text, state and visibility. It shows only while a toolbar has placed it.
class CAction : public QAction, public CMultiPairData
{
    Q_OBJECT
public:
    explicit CAction(QObject* pParent = nullptr);
    CAction(const QString& strText, QObject* pParent = nullptr);
    CAction(const QIcon& icon, const QString& strText, QObject* pParent = nullptr);
    ~CAction() override;

    void SetLinkButton(QToolButton* pButton);
    void setLinkButtonIcon(const QIcon& icon);

    // For toolbars: the action behind a link button, null for any other widget.
    static CAction* OfLinkButton(const QWidget* pButton);
    void SetLinkButtonPlaced(bool bPlaced);

private:
    void UpdateLinkButton();

    QPointer<QToolButton> m_pLinkButton;
    QIcon m_linkButtonIcon;
    bool m_bLinkButtonPlaced = false;
};

// An entry whose icon is its check mark: it shows only while the entry is checked.
class CActionwithRightIcon : public QWidgetAction
{
    Q_OBJECT
public:
    explicit CActionwithRightIcon(QObject* pParent = nullptr);
    CActionwithRightIcon(const QIcon& icon, const QString& strText, QObject* pParent = nullptr);

    void SetText(const QString& strText) { setText(strText); }
    void SetIcon(const QIcon& icon);
    void SetHidden(bool bHidden) { setVisible(!bHidden); }
    bool IsHidden() const { return !isVisible(); }
};

class CMenu : public QMenu
{
    Q_OBJECT
public:
    explicit CMenu(QWidget* pParent = nullptr);
};

// A menu that carries a form instead of entries: lay the form out on the menu itself.
class CWidgetMenu : public CMenu
{
    Q_OBJECT
public:
    explicit CWidgetMenu(QWidget* pParent = nullptr);

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* pEvent) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;
};

} // namespace KestroGUIToolkit
