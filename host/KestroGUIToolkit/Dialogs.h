#pragma once
// The toolkit's dialogs: a frameless window with a title bar of the client's own look.

#include "KestroGUIToolkit/Widgets.h"

#include <QtWidgets/QDialog>

namespace KestroGUIToolkit {

// Named by the modules as a base of dialogs and titles; sizes need no help here.
class CWidgetSizeFactory
{
public:
    virtual ~CWidgetSizeFactory() = default;
};

// A title strip: dragging it moves its window, unless switched off.
class CFancyTitle : public QFrame, public CWidgetSizeFactory
{
    Q_OBJECT
public:
    explicit CFancyTitle(QWidget* pParent = nullptr);

    void SetOpenWidgetMoveEnable(bool bEnable) { m_bMoveWindow = bEnable; }

protected:
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;

private:
    bool m_bMoveWindow = true;
    QPoint m_ptGrab;
};

// Forms are laid out on the set-up widget, below the title bar. The keyboard begins with their first control,
// and where there is none, with the default button.
class CBaseDialog : public QDialog, public CWidgetSizeFactory
{
    Q_OBJECT
public:
    explicit CBaseDialog(QWidget* pParent = nullptr);

    void SetTitle(const QString& strTitle);
    void SetCloseButtonVisible(bool bVisible);
    QWidget* GetSetupWidget() const { return m_pSetupWidget; }
    void setVisible(bool bVisible) override;

protected:
    void changeEvent(QEvent* pEvent) override;
    void showEvent(QShowEvent* pEvent) override;

    QFrame* m_pFrame;

private:
    QLabel* m_pTitleLabel;
    QPushButton* m_pCloseBtn;
    QWidget* m_pSetupWidget;
    QPointer<QWidget> m_pFocus; // what has the keyboard, or had it last
};

// With a confirm button, which accepts, and a cancel button, which rejects, until ReConnect changes that.
class CBaseDialogWithBottom : public CBaseDialog
{
    Q_OBJECT
public:
    explicit CBaseDialogWithBottom(QWidget* pParent = nullptr);

    QPushButton* GetConfirmButton() const { return m_pConfirmBtn; }
    QPushButton* GetCancelButton() const { return m_pCancelBtn; }

private:
    QPushButton* m_pConfirmBtn;
    QPushButton* m_pCancelBtn;
};

// Questions and messages; 1 = confirmed, 0 = not. The site's "WarningDlg" answer stands in for the user.
class CWarningDlg
{
public:
    static int CheckMessageInfo(const QString& strTitle, const QString& strText, QWidget* pParent,
                                const QPixmap& pixmap = {});
    static int ShowMessageInfo(const QString& strTitle, const QString& strText, QWidget* pParent,
                               const QPixmap& pixmap = {});
    static int ConfirmMessageInfo(const QString& strTitle, const QString& strText, const QString& strConfirm,
                                  QWidget* pParent, const QPixmap& pixmap = {});
    // The text may hold links; they open in the user's browser.
    static int SkipWebMessageInfo(const QString& strTitle, const QString& strText, QWidget* pParent,
                                  const QPixmap& pixmap = {});
};

class CToolTip
{
public:
    static void ShowText(const QPoint& ptGlobal, const QString& strText, QWidget* pWidget = nullptr);
    static void HideText();
};

} // namespace KestroGUIToolkit
