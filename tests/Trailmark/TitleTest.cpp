// What the client's tracking page says about devices that do not watch: in its title, and while minimised.

#include "TrackingSite.h"

#include "client/TrackingPage.h"

#include <QtWidgets/QToolButton>

using namespace tracking;

// Opens the client's page in each mode, takes devices off the network one by one, and compares the
// page's title and its message while minimised with the names of those missing. Both texts must
// clear once the devices are back.
class TitleTest : public QObject
{
    Q_OBJECT

private slots:
    void NamesThoseThatDoNotWatch_data();
    void NamesThoseThatDoNotWatch();
};

void TitleTest::NamesThoseThatDoNotWatch_data()
{
    QTest::addColumn<QString>("mode");
    QTest::newRow("vehicles") << "0";
    QTest::newRow("people") << "1";
}

void TitleTest::NamesThoseThatDoNotWatch()
{
    QFETCH(QString, mode);
    BuildSite();
    SaveSettings(qPrintable(mode), "dev-1,dev-2", "AB 1");
    const AIModule module("Trailmark");
    TrackingPage page(module);
    page.show();
    QTRY_VERIFY(page.IsOpen());
    const auto* const title = page.findChild<QLabel*>("PageWarning");
    const auto* const message = page.findChild<QLabel*>("MessageText");
    // The title could also be empty because watching has not begun, so vehicle mode first waits
    // for its button. People mode has nothing to wait for.
    QTRY_VERIFY(mode == "1" || page.findChild<mindware::MovieBtn*>()->isChecked());
    QTRY_COMPARE(title->text(), QString());

    Site().SetDeviceOnline("dev-2", false);
    QTRY_COMPARE(title->text(), QString("Not watching: Yard"));
    // The button is found by its caption.
    for (auto* const button : page.findChildren<QToolButton*>())
        if (button->text() == "Minimise")
            button->click();
    QCOMPARE(message->text(), QString("Not watching: Yard. All others keep watching."));
    Site().SetDeviceOnline("dev-1", false);
    // dev-2 went first, yet Gate is named first, so the names do not follow the order of the
    // outages.
    QTRY_COMPARE(message->text(), QString("Not watching: Gate, Yard. Nothing is being followed."));
    for (const char* device : {"dev-1", "dev-2"})
        Site().SetDeviceOnline(device, true);
    QTRY_COMPARE(message->text(), QString("It keeps watching its cameras."));
}

TEST_MAIN(TitleTest)
#include "TitleTest.moc"
