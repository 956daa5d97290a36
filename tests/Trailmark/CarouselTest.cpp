// Which device stands where, and which card takes it there.

#include "Trailmark/ui/Display/Carousel.h"
#include "support/TestMain.h"

using namespace Trailmark;

// Checks two steps that belong together: which device each position shows around the current one,
// and which existing card moves to a position so that it can keep its device.
class CarouselTest : public QObject
{
    Q_OBJECT

private slots:
    void DevicesBesideTheCurrentOne();
    void CardsFollowTheirDevice_data();
    void CardsFollowTheirDevice();
};

void CarouselTest::DevicesBesideTheCurrentOne()
{
    const std::vector<DevInfo> devices{{"Gate", "a", {}}, {"Yard", "b", {}}, {"Hall", "c", {}}};
    // Writes one letter for each position, with "-" where DeviceAt gives a device without an id.
    const auto row = [&](int current, int centre, int cards) {
        std::string ids;
        for (int position = 0; position < cards; ++position) {
            const std::string id = DeviceAt(devices, current, centre, position).id;
            ids += id.empty() ? "-" : id;
        }
        return ids;
    };
    // A position shows the device at current + position - centre. Here position 0 means index -2,
    // which is none, and position 2 means index 0, device a.
    QCOMPARE(row(0, 2, 5), std::string("--abc"));
    QCOMPARE(row(1, 2, 5), std::string("-abc-"));
    QCOMPARE(row(2, 1, 4), std::string("bc--"));
}

// Each letter is a device, "-" none. The expected row names the cards by their old positions.
void CarouselTest::CardsFollowTheirDevice_data()
{
    QTest::addColumn<QString>("held");
    QTest::addColumn<QString>("wanted");
    QTest::addColumn<QString>("cards");
    // Position 0 wants a, which card 1 holds, and so on up to d. Nobody holds e, so the last
    // position gets card 0, the one left over.
    QTest::newRow("next device") << "-abcd"
                                 << "abcde"
                                 << "12340";
    QTest::newRow("previous device") << "abcde"
                                     << "-abcd"
                                     << "40123";
    QTest::newRow("same again") << "abcde"
                                << "abcde"
                                << "01234";
    // Cards 3 and 4 bring c and d. Of the rest, card 2 stays where it is, and 0 and 1 fill the
    // gaps in order.
    QTest::newRow("far device") << "-abcd"
                                << "cdefg"
                                << "34201";
    QTest::newRow("from nothing") << "----"
                                  << "-ab-"
                                  << "0123";
    QTest::newRow("doubled device") << "aab-"
                                    << "abaa"
                                    << "0213";
    // Card 1 already stands right with its a and stays, so position 0 takes the other a from card
    // 2.
    QTest::newRow("doubled and moved") << "xaab"
                                       << "aabc"
                                       << "2130";
}

void CarouselTest::CardsFollowTheirDevice()
{
    QFETCH(QString, held);
    QFETCH(QString, wanted);
    QFETCH(QString, cards);
    const auto ids = [](const QString& row) {
        std::vector<std::string> result;
        for (QChar letter : row)
            result.push_back(letter == '-' ? std::string() : std::string(1, letter.toLatin1()));
        return result;
    };
    QString actual;
    // One digit stands for one card, so a row can have ten positions at most.
    for (int card : ArrangeCards(ids(held), ids(wanted)))
        actual += QString::number(card);
    QCOMPARE(actual, cards);
}

PLAIN_TEST_MAIN(CarouselTest)
#include "CarouselTest.moc"
