/*
 * Builds frameless dialogs from a title bar of their own, a widget for the contents and, if
 * wanted, a row with two buttons. The base dialog places itself when it is shown, picks the widget
 * that gets the keyboard and stays enabled while its owner is disabled. The message functions all
 * go through Ask, which takes an answer from the site or else runs such a dialog until it is
 * closed. Tooltips are shown with a helper that brings them back after a mouse release.
 */
#include "KestroGUIToolkit/Dialogs.h"

#include "KestroGUIToolkit/Tools.h"

#include "site/Site.h"

#include <QtGui/QMouseEvent>
#include <QtGui/QScreen>
#include <QtWidgets/QApplication>
#include <QtWidgets/QToolTip>
#include <QtWidgets/QVBoxLayout>

namespace KestroGUIToolkit {

CFancyTitle::CFancyTitle(QWidget* pParent) : QFrame(pParent) {}

void CFancyTitle::mousePressEvent(QMouseEvent* pEvent)
{
    if (!m_bMoveWindow) {
        QFrame::mousePressEvent(pEvent);
        return;
    }
    // Where the window was taken hold of, from its top left corner. With the window at (100, 100)
    // a press at (130, 110) gives (30, 10); moving the pointer to (230, 150) then puts the window
    // at (200, 140).
    m_ptGrab = pEvent->globalPos() - window()->pos();
}

void CFancyTitle::mouseMoveEvent(QMouseEvent* pEvent)
{
    if (!m_bMoveWindow || !(pEvent->buttons() & Qt::LeftButton)) {
        QFrame::mouseMoveEvent(pEvent);
        return;
    }
    window()->move(pEvent->globalPos() - m_ptGrab);
}

CBaseDialog::CBaseDialog(QWidget* pParent)
    : QDialog(pParent, Qt::Dialog | Qt::FramelessWindowHint), m_pFrame(new QFrame(this)),
      m_pTitleLabel(new QLabel), m_pCloseBtn(new QPushButton), m_pSetupWidget(new QWidget)
{
    m_pFrame->setObjectName(QStringLiteral("dialogFrame"));
    m_pTitleLabel->setObjectName(QStringLiteral("dialogTitle"));
    m_pTitleLabel->setTextFormat(Qt::PlainText);
    m_pCloseBtn->setObjectName(QStringLiteral("dialogClose"));
    m_pCloseBtn->setFocusPolicy(Qt::NoFocus);
    m_pCloseBtn->setFixedSize(28, 28);
    connect(m_pCloseBtn, &QPushButton::clicked, this, &QDialog::reject);
    // Remembers the last widget in the dialog that had the keyboard. Focus that goes elsewhere or
    // nowhere is passed over, so changeEvent can still give it back after the dialog was disabled.
    connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, QWidget* pNow) {
        if (isAncestorOf(pNow))
            m_pFocus = pNow;
    });

    auto* pTitle = new CFancyTitle;
    pTitle->setObjectName(QStringLiteral("dialogTitleBar"));
    pTitle->setFixedHeight(32);
    auto* pTitleLayout = new QHBoxLayout(pTitle);
    pTitleLayout->setContentsMargins(12, 0, 2, 0);
    pTitleLayout->addWidget(m_pTitleLabel, 1);
    pTitleLayout->addWidget(m_pCloseBtn);

    auto* pDialogLayout = new QVBoxLayout(this);
    pDialogLayout->setContentsMargins(0, 0, 0, 0);
    pDialogLayout->addWidget(m_pFrame);
    auto* pLayout = new QVBoxLayout(m_pFrame);
    pLayout->setContentsMargins(1, 1, 1, 1);
    pLayout->setSpacing(0);
    pLayout->addWidget(pTitle);
    pLayout->addWidget(m_pSetupWidget, 1);
}

// Qt disables a dialog with its owner, and nothing else in the client could be clicked until it is answered.
void CBaseDialog::changeEvent(QEvent* pEvent)
{
    QDialog::changeEvent(pEvent);
    if (pEvent->type() != QEvent::EnabledChange || isEnabled())
        return;
    // Raises the same event once more from within; as the dialog is enabled by then, that call
    // ends at the check above.
    setEnabled(true);
    if (m_pFocus)
        m_pFocus->setFocus(); // Return would confirm though "Cancel" had the keyboard
}

// A window manager that has to place it may do so after Qt has asked where it is: what opens at the dialog
// would then open at the screen's corner.
void CBaseDialog::setVisible(bool bVisible)
{
    // Only when it goes from hidden to shown, and not when someone has already moved it.
    const bool bPlace = bVisible && isHidden() && !testAttribute(Qt::WA_Moved);
    if (bPlace) {
        // A size that was set from outside stays. adjustSize() sets the same mark, which is why it
        // is taken back: otherwise the next showing would keep this size.
        if (!testAttribute(Qt::WA_Resized)) {
            adjustSize();
            setAttribute(Qt::WA_Resized, false); // its contents may change
        }
        QRect rcMiddle = rect();
        const QWidget* const pOwner = parentWidget();
        rcMiddle.moveCenter((pOwner ? pOwner->window()->geometry() : screen()->geometry()).center());
        // move() also marks the dialog as moved, and QDialog then keeps this place instead of
        // choosing its own. So the mark may be cleared only after the dialog is shown.
        move(GetAvailableGeometry(rcMiddle, pOwner ? pOwner : this).topLeft());
    }
    QDialog::setVisible(bVisible);
    if (bPlace)
        setAttribute(Qt::WA_Moved, false); // the next time its owner may stand elsewhere
}

// Chooses who gets the keyboard: a visible widget of the contents that already has the window's
// focus, else the first one in the contents that Tab can reach, else the default button, as when
// the contents are just a text.
void CBaseDialog::showEvent(QShowEvent* pEvent)
{
    QDialog::showEvent(pEvent);
    const QWidget* const pFocus = focusWidget();
    if (pFocus && m_pSetupWidget->isAncestorOf(pFocus) && pFocus->isVisible())
        return;
    // The focus chain is a ring through the whole window, so the search ends when it is back at
    // the dialog.
    for (QWidget* p = nextInFocusChain(); p != this; p = p->nextInFocusChain()) {
        if (m_pSetupWidget->isAncestorOf(p) && p->isVisible() && p->isEnabled() &&
            (p->focusPolicy() & Qt::TabFocus)) {
            p->setFocus();
            return;
        }
    }
    for (QPushButton* pButton : findChildren<QPushButton*>())
        if (pButton->isDefault())
            pButton->setFocus();
}

void CBaseDialog::SetTitle(const QString& strTitle)
{
    m_pTitleLabel->setText(strTitle);
    // The frameless window has no system title bar; this title is for the system's own lists of
    // windows.
    setWindowTitle(strTitle);
}

void CBaseDialog::SetCloseButtonVisible(bool bVisible)
{
    m_pCloseBtn->setVisible(bVisible);
}

CBaseDialogWithBottom::CBaseDialogWithBottom(QWidget* pParent)
    : CBaseDialog(pParent), m_pConfirmBtn(new CCommandButton(tr("Confirm"))),
      m_pCancelBtn(new CSecondaryButton(tr("Cancel")))
{
    // Return confirms while no other button has the keyboard.
    m_pConfirmBtn->setDefault(true);
    connect(m_pConfirmBtn, &QPushButton::clicked, this, &QDialog::accept);
    connect(m_pCancelBtn, &QPushButton::clicked, this, &QDialog::reject);

    auto* pBottom = new QHBoxLayout;
    pBottom->setContentsMargins(12, 4, 12, 10);
    pBottom->setSpacing(8);
    pBottom->addStretch();
    for (QPushButton* pButton : {m_pConfirmBtn, m_pCancelBtn}) {
        pButton->setFixedHeight(28);
        pButton->setMinimumWidth(80);
        pBottom->addWidget(pButton);
    }
    // The cast holds because the base constructor gives the frame a QVBoxLayout. The row comes
    // below the title bar and the contents.
    static_cast<QVBoxLayout*>(m_pFrame->layout())->addLayout(pBottom);
}

namespace {

enum class Choice { None, Cancel };

// The callers fill this by position, so the order of the fields matters; those they leave out keep
// their defaults.
struct Message
{
    QString strTitle;
    QString strText;
    QString strConfirm;
    QPixmap pixmap;
    Choice choice = Choice::None;
    bool bLinks = false;
};

// Gives 1 for "Confirm" and 0 for anything else. Even a question without "Cancel" can give 0,
// through the close button or Escape.
int Ask(const Message& message, QWidget* pParent)
{
    host::Site& site = host::Site::Instance();
    site.Call("CWarningDlg", {}, message.strText.toStdString());
    // An answer from the site must be a number. It is returned as it is, and no dialog opens.
    if (const std::string strAnswer = site.Answer("WarningDlg"); !strAnswer.empty())
        return std::stoi(strAnswer);

    // On the heap and guarded: the parent may go while the question stands.
    QPointer<CBaseDialogWithBottom> pDialog = new CBaseDialogWithBottom(pParent);
    pDialog->SetTitle(message.strTitle.isEmpty() ? CBaseDialog::tr("Information") : message.strTitle);
    if (!message.strConfirm.isEmpty())
        pDialog->GetConfirmButton()->setText(message.strConfirm);
    pDialog->GetCancelButton()->setVisible(message.choice == Choice::Cancel);

    auto* pLayout = new QHBoxLayout(pDialog->GetSetupWidget());
    pLayout->setContentsMargins(20, 16, 20, 12);
    pLayout->setSpacing(16);
    if (!message.pixmap.isNull()) {
        auto* pPicture = new QLabel;
        pPicture->setPixmap(message.pixmap);
        pLayout->addWidget(pPicture, 0, Qt::AlignTop);
    }
    auto* pText = new QLabel(message.strText);
    // Plain text shows any markup as it was written; only a message with links has it interpreted.
    pText->setTextFormat(message.bLinks ? Qt::RichText : Qt::PlainText);
    pText->setOpenExternalLinks(message.bLinks);
    pText->setWordWrap(true);
    pText->setMinimumWidth(300);
    pLayout->addWidget(pText, 1);

    const int iResult = pDialog->exec();
    // exec() runs its own event loop. If the parent took the dialog with it meanwhile, the pointer
    // is null, the delete does nothing and the result is 0.
    delete pDialog;
    return iResult == QDialog::Accepted ? 1 : 0;
}

} // namespace

int CWarningDlg::CheckMessageInfo(const QString& strTitle, const QString& strText, QWidget* pParent,
                                  const QPixmap& pixmap)
{
    return Ask({strTitle, strText, {}, pixmap, Choice::Cancel}, pParent);
}

int CWarningDlg::ShowMessageInfo(const QString& strTitle, const QString& strText, QWidget* pParent,
                                 const QPixmap& pixmap)
{
    return Ask({strTitle, strText, {}, pixmap}, pParent);
}

int CWarningDlg::ConfirmMessageInfo(const QString& strTitle, const QString& strText,
                                    const QString& strConfirm, QWidget* pParent, const QPixmap& pixmap)
{
    return Ask({strTitle, strText, strConfirm, pixmap}, pParent);
}

int CWarningDlg::SkipWebMessageInfo(const QString& strTitle, const QString& strText, QWidget* pParent,
                                    const QPixmap& pixmap)
{
    return Ask({strTitle, strText, {}, pixmap, Choice::None, true}, pParent);
}

namespace {

// Qt takes a tip away with the release of the very press that asked for it; this brings it back.
class TipKeeper : public QObject
{
public:
    TipKeeper(const QPoint& ptGlobal, const QString& strText, QWidget* pWidget)
        : QObject(pWidget), m_ptGlobal(ptGlobal), m_strText(strText)
    {
        // The widget is also the parent, so the keeper cannot outlive what it watches.
        pWidget->installEventFilter(this);
    }

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override
    {
        const QEvent::Type type = pEvent->type();
        const auto showAgain = [this] {
            QToolTip::showText(m_ptGlobal, m_strText, static_cast<QWidget*>(parent()));
        };
        if (type == QEvent::MouseButtonRelease) // which has yet to pass the widget's parents
            QMetaObject::invokeMethod(this, showAgain, Qt::QueuedConnection);
        // Serves one press only: whichever of these comes first ends the watch. The event itself
        // still goes on to the widget.
        if (type == QEvent::MouseButtonRelease || type == QEvent::MouseButtonPress || type == QEvent::Leave)
            pWatched->removeEventFilter(this);
        return false;
    }

private:
    const QPoint m_ptGlobal;
    const QString m_strText;
};

// One at most. It becomes null when the widget deletes its keeper, so deleting through it stays
// harmless.
QPointer<TipKeeper> s_pTipKeeper;

} // namespace

void CToolTip::ShowText(const QPoint& ptGlobal, const QString& strText, QWidget* pWidget)
{
    // Comes first, or the earlier keeper could put its old text over the new tip.
    delete s_pTipKeeper;
    if (pWidget)
        s_pTipKeeper = new TipKeeper(ptGlobal, PlainToolTip(strText), pWidget);
    QToolTip::showText(ptGlobal, PlainToolTip(strText), pWidget);
}

void CToolTip::HideText()
{
    // Without this a release still to come, or a call already queued, would bring the tip back.
    delete s_pTipKeeper;
    QToolTip::hideText();
}

} // namespace KestroGUIToolkit
