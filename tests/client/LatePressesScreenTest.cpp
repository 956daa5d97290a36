/*
 * Lays two equal windows one above the other, hides the upper one while a real click is on its
 * way, and checks that the click does not reach it.
 */
#include "client/LatePresses.h"
#include "support/RealPointer.h"
#include "support/TestMain.h"

#include <QtWidgets/QWidget>

class LatePressesScreenTest : public QObject
{
    Q_OBJECT

private slots:
    void reachNoHiddenWindow()
    {
        struct Window : QWidget
        {
            Window()
            {
                setGeometry(100, 100, 200, 200);
                // The moves come without a button held, and Qt reports those only with tracking
                // on.
                setMouseTracking(true);
                show();
            }
            void mousePressEvent(QMouseEvent*) override { ++iPresses; }
            void mouseMoveEvent(QMouseEvent*) override { ++iMoves; }
            int iPresses = 0;
            int iMoves = 0;
        };
        const LatePresses latePresses;
        Window below;
        QVERIFY(QTest::qWaitForWindowExposed(&below));
        Window window;
        QVERIFY(QTest::qWaitForWindowExposed(&window));
        RealPointer pointer;
        pointer.Move({200, 200});
        QTRY_VERIFY(window.iMoves > 0);

        // What is queued comes before what the screen has sent.
        QMetaObject::invokeMethod(&window, &QWidget::hide, Qt::QueuedConnection);
        pointer.Press(Qt::LeftButton);
        pointer.Release(Qt::LeftButton);
        pointer.Move({210, 210});
        // The last move follows the click, so once it arrives below, the click has been dealt with
        // and the count is final.
        QTRY_VERIFY(below.iMoves > 0);
        QCOMPARE(window.iPresses, 0);
    }
};

TEST_MAIN(LatePressesScreenTest)
#include "LatePressesScreenTest.moc"
