#pragma once
// The toolkit's plain widgets.
// Most differ from Qt's only by their class name, which the style sheets address.

#include <QtCore/QPointer>
#include <QtGui/QIntValidator>
#include <QtWidgets/QCheckBox>
#include <QtWidgets/QComboBox>
#include <QtWidgets/QFrame>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QLabel>
#include <QtWidgets/QLineEdit>
#include <QtWidgets/QPushButton>
#include <QtWidgets/QSlider>
#include <QtWidgets/QTabWidget>
#include <QtWidgets/QToolButton>
#include <QtWidgets/QTreeView>

namespace KestroGUIToolkit {

class CFrame : public QFrame
{
    Q_OBJECT
public:
    using QFrame::QFrame;
};

class CLabel : public QLabel
{
    Q_OBJECT
public:
    using QLabel::QLabel;
};

// One line, which ends in dots where there is no room for it.
class CElidedLabel : public CLabel
{
public:
    using CLabel::CLabel;

protected:
    void paintEvent(QPaintEvent*) override;
};

class CPushButton : public QPushButton
{
    Q_OBJECT
public:
    using QPushButton::QPushButton;
};

// A button that shows an icon beside its text.
class CToolPushButton : public QPushButton
{
    Q_OBJECT
public:
    using QPushButton::QPushButton;
};

// The button that does what the window is for.
class CCommandButton : public QPushButton
{
    Q_OBJECT
public:
    using QPushButton::QPushButton;
};

class CSecondaryButton : public QPushButton
{
    Q_OBJECT
public:
    using QPushButton::QPushButton;
};

class CToolButton : public QToolButton
{
    Q_OBJECT
public:
    using QToolButton::QToolButton;
};

class CSwitchBox : public QCheckBox
{
    Q_OBJECT
public:
    using QCheckBox::QCheckBox;
};

class CSlider : public QSlider
{
    Q_OBJECT
public:
    using QSlider::QSlider;
};

class CTabWidget : public QTabWidget
{
    Q_OBJECT
public:
    using QTabWidget::QTabWidget;
};

class CComboBox : public QComboBox
{
    Q_OBJECT
public:
    using QComboBox::QComboBox;

    void AddItem(const QString& strText, const QString& strToolTip, const QVariant& vData)
    {
        addItem(strText, vData);
        setItemData(count() - 1, strToolTip, Qt::ToolTipRole);
    }
};

class CTreeView : public QTreeView
{
    Q_OBJECT
public:
    using QTreeView::QTreeView;
};

class CLineEdit : public QLineEdit
{
    Q_OBJECT
public:
    using QLineEdit::QLineEdit;
};

class CValidateLineEdit : public CLineEdit
{
    Q_OBJECT
public:
    using CLineEdit::CLineEdit;
};

class CFancyPasswordLineEdit : public CLineEdit
{
    Q_OBJECT
public:
    explicit CFancyPasswordLineEdit(QWidget* pParent = nullptr);
};

class CIntValidator : public QIntValidator
{
    Q_OBJECT
public:
    using QIntValidator::QIntValidator;
};

// Lets names of at most a given length pass, without the characters that no file name may hold.
class CRegExpValidator : public QValidator
{
    Q_OBJECT
public:
    CRegExpValidator(int iMaxLength, QObject* pParent = nullptr);

    State validate(QString& strInput, int& iCursor) const override;

private:
    int m_iMaxLength;
};

class CHBoxLayout : public QHBoxLayout
{
    Q_OBJECT
public:
    explicit CHBoxLayout(QWidget* pParent = nullptr);

    void AddWidget(QWidget* pWidget) { addWidget(pWidget); }
    void AddItem(QLayoutItem* pItem) { addItem(pItem); }
    void SetLayoutContentsMargins(int iLeft, int iTop, int iRight, int iBottom)
    {
        setContentsMargins(iLeft, iTop, iRight, iBottom);
    }
};

// The search field that belongs to a view: it hides the rows that hold none of the typed text.
class CLocationViewWidget : public QWidget
{
    Q_OBJECT
public:
    explicit CLocationViewWidget(QWidget* pParent = nullptr);

    void SetView(QTreeView* pView);

private:
    void Filter(const QString& strText);

    QLineEdit* m_pEdit;
    QPointer<QTreeView> m_pView;
};

} // namespace KestroGUIToolkit
