#include "client/TrackingPage.h"
#include "site/DemoSite.h"
#include "support/TestMain.h"

#include <QtWidgets/QToolButton>

// The page around the tracking module.
class TrackingPageTest : public QObject
{
    Q_OBJECT

private slots:
    void closesWhileAButtonIsHeld_data()
    {
        QTest::addColumn<QString>("button");
        for (const char* szButton : {"Configure", "Minimise", "Close"})
            QTest::newRow(szButton) << szButton;
    }
    void closesWhileAButtonIsHeld()
    {
        QFETCH(QString, button);
        host::BuildDemoSite();
        const AIModule module("Trailmark");
        QVERIFY2(module.IsLoaded(), qPrintable(module.GetError()));
        TrackingPage page(module);
        page.resize(1366, 768);
        page.show();
        QTRY_VERIFY(page.IsOpen());

        const QList<QToolButton*> lstButtons = page.findChildren<QToolButton*>();
        const auto it = std::find_if(lstButtons.begin(), lstButtons.end(),
                                     [&](const QToolButton* pButton) { return pButton->text() == button; });
        QVERIFY(it != lstButtons.end());
        const auto middle = [&] { return (*it)->mapTo(&page, (*it)->rect().center()); };
        QTRY_COMPARE(page.childAt(middle()), *it); // once the title bar is laid out
        const QPoint pt = middle();
        (*it)->clearFocus(); // losing it would end the press
        QTest::mousePress(page.windowHandle(), Qt::LeftButton, {}, pt);
        page.Close();
        QTest::mouseRelease(page.windowHandle(), Qt::LeftButton, {}, pt);
        QVERIFY(!page.IsOpen());
    }
};

TEST_MAIN(TrackingPageTest)
#include "TrackingPageTest.moc"
