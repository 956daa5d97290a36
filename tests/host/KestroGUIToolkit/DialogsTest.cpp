// A dialog can always be answered, by the button that has the keyboard.

#include "support/TestMain.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

using namespace KestroGUIToolkit;

// Both tests press buttons and keys on a shown dialog and read the outcome from result(), without
// running exec().
class DialogsTest : public QObject
{
    Q_OBJECT

private slots:
    void answersWhileItsOwnerIsDisabled()
    {
        QWidget panel;
        CBaseDialogWithBottom dialog(&panel);
        dialog.show();
        dialog.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&dialog));
        dialog.GetCancelButton()->setFocus();
        // Cancel already has the focus here. The dialog is a child of the panel but a window of
        // its own, so disabling the panel must neither take that focus away nor block the click on
        // Confirm.
        panel.setEnabled(false);
        QVERIFY(dialog.GetCancelButton()->hasFocus());
        QTest::mouseClick(dialog.GetConfirmButton(), Qt::LeftButton);
        QCOMPARE(dialog.result(), int(QDialog::Accepted));
    }

    void returnDoesWhatTheFocusedButtonSays_data()
    {
        QTest::addColumn<bool>("field");
        QTest::addColumn<bool>("tab");
        QTest::addColumn<int>("result");
        QTest::newRow("at once") << false << false << int(QDialog::Accepted);
        QTest::newRow("in a text field") << true << false << int(QDialog::Accepted);
        QTest::newRow("on Cancel") << false << true << int(QDialog::Rejected);
    }

    void returnDoesWhatTheFocusedButtonSays()
    {
        QFETCH(bool, field);
        QFETCH(bool, tab);
        QFETCH(int, result);
        CBaseDialogWithBottom dialog;
        if (field)
            (new QHBoxLayout(dialog.GetSetupWidget()))->addWidget(new QLineEdit);
        // A new QDialog has result 0, which is also Rejected. With -1 a Return that closes nothing
        // fails the Cancel row too.
        dialog.setResult(-1);
        dialog.show();
        if (tab)
            QTest::keyClick(dialog.focusWidget(), Qt::Key_Tab);
        // The key goes to the widget that has the focus, as from a real keyboard, so Return
        // reaches the dialog only by way of the field or button.
        QTest::keyClick(dialog.focusWidget(), Qt::Key_Return);
        QCOMPARE(dialog.result(), result);
    }
};

TEST_MAIN(DialogsTest)
#include "DialogsTest.moc"
