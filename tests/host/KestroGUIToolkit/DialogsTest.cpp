// A dialog can always be answered.

#include "support/TestMain.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

using namespace KestroGUIToolkit;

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
        panel.setEnabled(false);
        QVERIFY(dialog.GetCancelButton()->hasFocus());
        QTest::mouseClick(dialog.GetConfirmButton(), Qt::LeftButton);
        QCOMPARE(dialog.result(), int(QDialog::Accepted));
    }
};

TEST_MAIN(DialogsTest)
#include "DialogsTest.moc"
