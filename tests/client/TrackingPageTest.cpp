/*
 * Runs a complete TrackingPage on the demo site and closes, switches and minimises it at awkward
 * moments. Each test builds the site first, then the module, then the page, and waits until the
 * page is open before it acts. Module and page are locals in that order, so the page is destroyed
 * before the module it refers to. The settings are saved before the page is created.
 */
#include "client/TrackingPage.h"
#include "Trailmark/model/SavedSettings.h"
#include "mindware/mindware.h"
#include "site/DemoSite.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <QtWidgets/QLabel>
#include <QtWidgets/QStackedWidget>
#include <QtWidgets/QToolButton>

using Trailmark::SavedSetting;

// The page around the tracking module.
class TrackingPageTest : public QObject
{
    Q_OBJECT

private slots:
    void closesWhileAButtonIsHeld_data()
    {
        QTest::addColumn<QString>("button");
        for (const char* szButton : {"Settings", "Minimise", "Close"})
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
        // Worked out anew at each call, because the button moves while the title bar is being laid
        // out.
        const auto middle = [&] { return (*it)->mapTo(&page, (*it)->rect().center()); };
        QTRY_COMPARE(page.childAt(middle()), *it); // once the title bar is laid out
        const QPoint pt = middle();
        (*it)->clearFocus(); // losing it would end the press
        // Sent to the native window and not to the button, so that Qt itself finds the widget
        // under the mouse and remembers it as pressed, as it does for a real mouse.
        QTest::mousePress(page.windowHandle(), Qt::LeftButton, {}, pt);
        page.Close();
        // The release reaches a page that has already closed while its button was down. The test
        // passes if this does no harm and the page stays closed.
        QTest::mouseRelease(page.windowHandle(), Qt::LeftButton, {}, pt);
        QVERIFY(!page.IsOpen());
    }

    void saysWhenNothingIsWatched()
    {
        WatchVehicles();
        const AIModule module("Trailmark");
        TrackingPage page(module);
        page.show();
        QTRY_VERIFY(page.IsOpen());
        auto* pSwitch = page.findChild<mindware::MovieBtn*>();
        const auto* pWarning = page.findChild<QLabel*>("PageWarning");
        const auto* pHint = page.findChild<QWidget*>("PageHint");
        QTRY_VERIFY(pSwitch->isChecked());
        QVERIFY(!pWarning->isVisible() && !pHint->isVisible());

        // Turns the watching off, which the page has to report in two places: in the warning, and
        // in the message text once it has been minimised.
        pSwitch->click();
        QTRY_COMPARE(pWarning->text(), "Vehicle watching is off");
        for (auto* pButton : page.findChildren<QToolButton*>()) {
            if (pButton->text() == "Minimise")
                pButton->click();
        }
        QVERIFY(page.findChild<QLabel*>("MessageText")->text().contains("is off"));

        page.findChild<QPushButton*>("m_pChangeBtn")->click(); // to people, for whom no device is chosen
        QTRY_COMPARE(pWarning->text(), "No device is chosen");
        QVERIFY(!pHint->isVisible());
        page.findChild<QStackedWidget*>()->widget(0)->findChild<QPushButton*>()->click(); // "Show"
        QVERIFY(pHint->isVisible());
    }

    // By its button, and by the end of the client while the devices still take their time.
    void closesOnceMoreWhileItCloses()
    {
        WatchVehicles();
        const AIModule module("Trailmark");
        TrackingPage page(module);
        page.show();
        QTRY_VERIFY(page.IsOpen());
        QTRY_VERIFY(page.findChild<mindware::MovieBtn*>()->isChecked());
        // Slows the closing down by 300 ms, so that the second Close() falls into the first.
        Site().Delay("kapletRequest", {}, 300);
        bool bAgain = false;
        // Posted before the outer Close(). With no event loop running in between, the lambda can
        // run only if that Close() handles events while it waits.
        QTimer::singleShot(0, &page, [&] {
            page.Close();
            bAgain = true;
        });
        page.Close();
        // bAgain is true only if the inner Close() ran and returned before the outer one did. If
        // the outer one handled no events, it would still be false.
        QVERIFY(bAgain && !page.IsOpen());
    }

private:
    // Must run before the page is created. Of the device lists just the one for vehicles is
    // filled, and saysWhenNothingIsWatched() relies on that when it changes over to people.
    static void WatchVehicles()
    {
        host::BuildDemoSite();
        auto* pSettings = KestroGUIToolkit::CUiSingleton<mindware::CClientConfigManager>::Instance();
        pSettings->SaveConfigXml(int(SavedSetting::Mode), "0", false);
        pSettings->SaveConfigXml(int(SavedSetting::VehicleDevices), "dev-gate", false);
        pSettings->SaveConfigXml(int(SavedSetting::Plates), "AB 123", false);
    }
};

TEST_MAIN(TrackingPageTest)
#include "TrackingPageTest.moc"
