// A cell on a real screen: what comes and goes with the mouse, and that it does so once; its drag.

#include "CellRig.h"

using namespace liveview;

class HoverScreenTest : public QObject
{
    Q_OBJECT

private slots:
    void ShowsItsControlsWhileTheMouseIsInside();
    void EndsItsDragWithoutARelease_data();
    void EndsItsDragWithoutARelease();
};

namespace {

constexpr QPoint OUTSIDE(1500, 900);

// Counts how often widgets appear and disappear.
class Changes : public QObject
{
public:
    explicit Changes(std::initializer_list<QWidget*> widgets)
    {
        for (QWidget* pWidget : widgets)
            pWidget->installEventFilter(this);
    }

    int iShown = 0;
    int iHidden = 0;

private:
    bool eventFilter(QObject*, QEvent* pEvent) override
    {
        iShown += pEvent->type() == QEvent::Show;
        iHidden += pEvent->type() == QEvent::Hide;
        return false;
    }
};

void MoveMouse(const QPoint& from, const QPoint& to)
{
    constexpr int STEPS = 40;
    for (int i = 0; i <= STEPS; ++i) {
        QCursor::setPos(from + (to - from) * i / STEPS);
        QTest::qWait(5);
    }
}

} // namespace

void HoverScreenTest::ShowsItsControlsWhileTheMouseIsInside()
{
    BuildSite();
    QCursor::setPos(OUTSIDE);
    CellRig rig;
    rig.Card().move(100, 100);
    QVERIFY(QTest::qWaitForWindowExposed(&rig.Card()));
    QVERIFY(rig.Play("CAM-A"));
    QWidget* pTitle = rig.Child("m_pTitleWidget");
    QWidget* pToolBar = rig.Child("m_pToolBar");
    QVERIFY(pTitle->isHidden() && pToolBar->isHidden() && rig->m_pCloseBtn->isHidden());

    ChooseEntry(rig.Entry(Menu::ActionRecording));
    QWidget* pStateBar = rig.Child("Windows_m_pStateBar");
    QTRY_VERIFY(pStateBar->isVisible());
    const QRect rcIcons(593, 1, 24, 24);
    QCOMPARE(pStateBar->geometry(), rcIcons);

    // Across the title, the close button, the picture and the bar.
    const QRect rcCell(rig->mapToGlobal({0, 0}), rig->size());
    Changes changes{pTitle, pToolBar, rig->m_pCloseBtn};
    MoveMouse(rcCell.topLeft() + QPoint(5, 10), rcCell.topRight() + QPoint(-10, 10));
    MoveMouse(rcCell.topRight() + QPoint(-10, 10), rcCell.bottomRight() + QPoint(-60, -10));
    QTRY_COMPARE(changes.iShown, 3);
    QCOMPARE(changes.iHidden, 0);
    QCOMPARE(pToolBar->geometry(), QRect(1, 457, 640, 24));
    QCOMPARE(pStateBar->geometry(), rcIcons); // nothing jumps

    // Between two native children the screen may tell of the way out before that of the way in. When the
    // client stands still meanwhile, its timers come between them.
    QEvent leave(QEvent::Leave);
    QCoreApplication::sendEvent(rig.Cell(), &leave);
    QEvent enter(QEvent::Enter);
    QTimer::singleShot(70, rig.Cell(), [&] { QCoreApplication::sendEvent(rig.Cell(), &enter); });
    QThread::msleep(100);
    QCoreApplication::processEvents();
    QCOMPARE(changes.iHidden, 0);

    QCursor::setPos(OUTSIDE);
    QTRY_COMPARE(changes.iHidden, 3);
    QCOMPARE(changes.iShown, 3);
}

void HoverScreenTest::EndsItsDragWithoutARelease_data()
{
    QTest::addColumn<bool>("goes");
    QTest::newRow("the cell goes") << true;
    QTest::newRow("a dialog opens") << false;
}

void HoverScreenTest::EndsItsDragWithoutARelease()
{
    QFETCH(bool, goes);
    BuildSite();
    CellRig rig;
    QVERIFY(QTest::qWaitForWindowExposed(&rig.Card()) && rig.Play("CAM-A"));
    QTest::mousePress(rig.Cell(), Qt::LeftButton, {}, {100, 100});
    QTimer::singleShot(0, this, [&] { goes ? rig.DeleteCell() : (new QDialog(&rig.Card()))->open(); });
    QMouseEvent move(QEvent::MouseMove, QPointF(200, 200), Qt::NoButton, Qt::LeftButton, {});
    QCoreApplication::sendEvent(rig.Cell(), &move); // returns when the drag has ended
    QCOMPARE(!rig.Cell(), goes);
}

TEST_MAIN(HoverScreenTest)
#include "HoverScreenTest.moc"
