// Where things stand in a cell.

#include "playwindow/ui/LiveView/cell/CellGeometry.h"
#include "support/TestMain.h"

using namespace KestroPlayWindow;

class CellGeometryTest : public QObject
{
    Q_OBJECT

private slots:
    void FitsThePicture_data();
    void FitsThePicture();
    void LeavesRoomForTheBar();
};

void CellGeometryTest::FitsThePicture_data()
{
    QTest::addColumn<QSize>("ratio");
    QTest::addColumn<QSize>("cell");
    QTest::addColumn<QRect>("picture");

    // A cell keeps a border one pixel wide, so 402 by 302 leaves 400 by 300 from (1, 1). An empty
    // ratio fills all of it.
    QTest::newRow("fill") << QSize() << QSize(402, 302) << QRect(1, 1, 400, 300);
    QTest::newRow("4:3") << QSize(4, 3) << QSize(402, 302) << QRect(1, 1, 400, 300);
    // Inside 1000 by 300 the height sets the limit: 300 * 16 / 9 gives 533, and half of the 467
    // left over, rounded down, puts x at 1 + 233.
    QTest::newRow("bars beside") << QSize(16, 9) << QSize(1002, 302) << QRect(234, 1, 533, 300);
    QTest::newRow("bars above") << QSize(16, 9) << QSize(402, 1002) << QRect(1, 388, 400, 225);
}

void CellGeometryTest::FitsThePicture()
{
    QFETCH(QSize, ratio);
    QFETCH(QSize, cell);
    QTEST(PictureRect(ratio, cell), "picture");
}

void CellGeometryTest::LeavesRoomForTheBar()
{
    const QSize cell(642, 482);
    const QRect rcPicture = PictureRect({}, cell);
    // The bar takes the lowest 24 of 482 rows, so the picture ends at 458, which is 1 + 457.
    QCOMPARE(PictureAboveToolBar(rcPicture, cell, 24), QRect(1, 1, 640, 457));
    QCOMPARE(PictureAboveToolBar(rcPicture, cell, 0), rcPicture);

    const QRect rcFlat = PictureRect({32, 9}, cell); // the bar lies below it
    // 640 by 180, centred from y 151, ends at 331, well above 458.
    QCOMPARE(PictureAboveToolBar(rcFlat, cell, 24), rcFlat);
    QCOMPARE(ToolBarRect({200, 60}, 48).height(), 40);
}

PLAIN_TEST_MAIN(CellGeometryTest)
#include "CellGeometryTest.moc"
