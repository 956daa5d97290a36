/*
 * Drives a table view with real clicks and an open editor, over a model whose item roles carry
 * heading widths, icons and editor options. Each test gets a new view that is already shown,
 * because clicks need cells with a place on the screen. Clicks on icons come back through
 * SignalClicked with the index and the role of the icon. A choice in the editor goes straight into
 * the model.
 */
#include "support/TestMain.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtWidgets/QHeaderView>

using namespace KestroGUIToolkit;

class TableViewTest : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        m_pView = std::make_unique<CTableView>();
        // The view is the parent of the model, so cleanup destroys both.
        m_pModel = new CStandardItemModel(2, 2, m_pView.get());
        m_pView->setModel(m_pModel);
        m_pView->resize(400, 200);
        m_pView->show();
    }

    void cleanup() { m_pView.reset(); }

    void columnsHoldTheirHeading()
    {
        CStandardItemModel model(1, 3);
        model.setHorizontalHeaderLabels({"Speed", "Geschwindigkeit", ""});
        // The third column has an empty heading and sets no width, so the view also meets a column
        // without the role.
        for (const int iColumn : {0, 1})
            model.setHeaderData(iColumn, Qt::Horizontal, 70, RoleHeaderWidth);
        m_pView->setModel(&model);
        QCOMPARE(m_pView->columnWidth(0), 70);
        // 70 is a wish and not a limit: the short heading gets exactly that, while a heading that
        // needs more widens its column.
        QVERIFY(m_pView->columnWidth(1) >= m_pView->header()->sectionSizeHint(1));
        // The local model is about to be destroyed, so the view goes back to the one it owns.
        m_pView->setModel(m_pModel);
    }

    void iconClicksNameTheirIcon_data()
    {
        QTest::addColumn<int>("x"); // in the cell; icons are 24 wide and 26 apart
        QTest::addColumn<int>("role");
        QTest::newRow("first icon") << 10 << 436;
        QTest::newRow("second icon") << 38 << 437;
        // Two steps of 26 take 64 back to 12, which is where a third icon would lie. In the same
        // way one step takes 38 to 12, inside the second icon.
        QTest::newRow("place of an icon that is not there") << 64 << -1;
        QTest::newRow("beside the icons") << 90 << -1;
    }

    void iconClicksNameTheirIcon()
    {
        QFETCH(int, x);
        QFETCH(int, role);
        const QModelIndex index = m_pModel->index(1, 1);
        m_pModel->setData(index, QPixmap(24, 24), RoleIcon1);
        m_pModel->setData(index, QPixmap(24, 24), RoleIcon2);

        // Only the signal changes these two, so -1 and an invalid index mean that no click was
        // reported.
        int iRole = -1;
        QModelIndex clicked;
        connect(m_pView.get(), &CTableView::SignalClicked, this,
                [&](const QModelIndex& miIndex, CItemDataRole enumRole) {
                    clicked = miIndex;
                    iRole = enumRole;
                });
        const QRect rcCell = m_pView->visualRect(index);
        const QPoint ptClick(rcCell.left() + x, rcCell.center().y());
        QTest::mouseClick(m_pView->viewport(), Qt::LeftButton, {}, ptClick);
        QCOMPARE(iRole, role);
        QCOMPARE(clicked, role < 0 ? QModelIndex() : index);

        // A press that slides off its icon is no click.
        iRole = -1;
        // The release lands 100 pixels further right, at 110 for the first icon, which is beyond
        // both icons.
        QTest::mousePress(m_pView->viewport(), Qt::LeftButton, {}, ptClick);
        QTest::mouseRelease(m_pView->viewport(), Qt::LeftButton, {}, ptClick + QPoint(100, 0));
        QCOMPARE(iRole, -1);
    }

    // The slot of a delete icon removes the row that was clicked.
    void rowMayGoDuringItsClick()
    {
        const QModelIndex index = m_pModel->index(0, 0);
        m_pModel->setData(index, QPixmap(24, 24), RoleIcon1);
        // The slot runs while the view is still handling the mouse release, so after the signal
        // the view must not rely on the row or its index.
        connect(m_pView.get(), &CTableView::SignalClicked, this,
                [&](const QModelIndex& miIndex) { m_pModel->removeRow(miIndex.row()); });
        QTest::mouseClick(m_pView->viewport(), Qt::LeftButton, {},
                          m_pView->visualRect(index).topLeft() + QPoint(10, 10));
        QCOMPARE(m_pModel->rowCount(), 1);
    }

    void editorOffersOptionsAndHandsBackTheirNumber()
    {
        // Each option maps roles to values: 0 is Qt's display role and gives the text, and
        // RoleOptionNumber holds the number that goes with it.
        CMultiPairData gate;
        gate.InsertPairData(0, "Gate");
        gate.InsertPairData(RoleOptionNumber, 3u);
        CMultiPairData yard;
        yard.InsertPairData(0, "Yard");
        yard.InsertPairData(RoleOptionNumber, 7u);
        const QModelIndex index = m_pModel->index(0, 0);
        m_pModel->setData(index, "Gate");
        m_pModel->setData(index, QVariant::fromValue(QList<CMultiPairData>{gate, yard}), RoleEditorOptions);

        m_pView->edit(index);
        auto* pCombo = m_pView->findChild<QComboBox*>();
        QVERIFY(pCombo);
        // The editor starts on the option whose text the cell already shows.
        QCOMPARE(pCombo->currentText(), QString("Gate"));
        pCombo->setCurrentIndex(1);
        // Qt emits activated() only for a choice by the user and not for setCurrentIndex(), so the
        // test emits it itself.
        emit pCombo->activated(1);
        QCOMPARE(index.data().toString(), QString("Yard"));
        // The cell held no number before, so the choice must write the text and the number of the
        // option together.
        QCOMPARE(index.data(RoleOptionNumber).toUInt(), 7u);
    }

private:
    std::unique_ptr<CTableView> m_pView;
    CStandardItemModel* m_pModel = nullptr;
};

TEST_MAIN(TableViewTest)
#include "TableViewTest.moc"
