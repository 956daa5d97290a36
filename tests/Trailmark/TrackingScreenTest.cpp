// What a guard really sees: the live pictures are painted beside the widgets, and only a screen shows them.

#include "TrackingSite.h"

#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"

#include <QtGui/QScreen>

using namespace tracking;

class TrackingScreenTest : public QObject
{
    Q_OBJECT

private slots:
    void PicturesMoveWithTheirCards();
};

namespace {

// The visible cards whose first camera is seen on the screen.
int SeenPictures(Client& client)
{
    int seen = 0;
    const QImage screen = client.Window().screen()->grabWindow(0).toImage();
    for (auto* card : client.VisibleCards()) {
        QWidget* const cell = card->GetPlayWindows().front();
        const QPoint centre = cell->mapToGlobal(cell->rect().center());
        seen += screen.pixelColor(centre).lightness() > 30; // a cell without a picture is nearly black
    }
    return seen;
}

} // namespace

void TrackingScreenTest::PicturesMoveWithTheirCards()
{
    BuildSite();
    SaveSettings("0", "dev-2,dev-3,dev-4", "");
    Client client;
    client.Window().move(0, 0);
    QTRY_COMPARE(client.Shown(), QString(", Yard, Hall"));
    QTRY_COMPARE(SeenPictures(client), 2);

    client.Click("btnRight");
    QCOMPARE(client.Shown(), QString("Yard, Hall, Dock"));
    QCOMPARE(SeenPictures(client), 0); // none is left where another device stands by now
    QTRY_COMPARE(SeenPictures(client), 3);
    client.Click("btnRight");
    QTRY_COMPARE(SeenPictures(client), 2);

    client.Click("m_pChangeBtn");
    QCOMPARE(client.Shown(), QString("Yard, Hall"));
    QTRY_COMPARE(SeenPictures(client), 2);
}

TEST_MAIN(TrackingScreenTest)
#include "TrackingScreenTest.moc"
