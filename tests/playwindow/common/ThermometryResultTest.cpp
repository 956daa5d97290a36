// What a thermal camera sends, and what the user reads of it.

#include "playwindow/common/TemperatureTip.h"
#include "playwindow/ui/LiveView/onscreen/ThermometryMarks.h"
#include "playwindow/ui/LiveView/thermometry/LiveManualThermometry.h"
#include "support/TestMain.h"

#include <cmath>
#include <cstring>

using namespace KestroPlayWindow;

class ThermometryResultTest : public QObject
{
    Q_OBJECT

private slots:
    void FindsTheShapes();
    void ReadsTemperaturesByRuleType();
    void SurvivesBadResults();
    void WordsTheTip();
    void HitsPointsLinesAndAreas_data();
    void HitsPointsLinesAndAreas();
    void CollectsBatches();
    void PlacesLabels_data();
    void PlacesLabels();
};

namespace {

// Written by the device's offsets, not through the record.
struct Bytes
{
    QByteArray data{8540, 0};

    template <class Value>
    void Put(int iRule, int iOffset, std::initializer_list<Value> values)
    {
        std::memcpy(data.data() + 208 * iRule + iOffset, values.begin(), values.size() * sizeof(Value));
    }

    ThermometryResult Parsed() const
    {
        ThermometryResult result;
        result.Assign(reinterpret_cast<const unsigned char*>(data.data()), data.size());
        return result;
    }
};

ARVEX_SDK_MANUAL_THERMOMETRY Rule(int iId, std::vector<ARVEX_VCA_POINT> points, float fCelsius,
                                  bool bLast = false)
{
    ARVEX_SDK_MANUAL_THERMOMETRY rule;
    rule.dwSize = sizeof rule;
    rule.byRuleID = iId;
    rule.byDataType = bLast ? 2 : 0;
    rule.byRuleCalibType = points.size() == 1 ? ManualPoint : ManualFrame;
    rule.struPoint = points.front();
    rule.dwPointNum = points.size();
    std::ranges::copy(points, rule.struRegion);
    (points.size() == 1 ? rule.fPointTemperature : rule.fRegionTemperature[0]) = fCelsius;
    return rule;
}

} // namespace

void ThermometryResultTest::FindsTheShapes()
{
    Bytes bytes;
    for (const int iRule : {1, 2, 20})
        bytes.Put(iRule, 188, {3, 0, 0, 0, 500, 999, 1000});
    const QMap<int, QPolygon> mapAll = bytes.Parsed().Regions({1920, 1080});
    QCOMPARE(mapAll.keys(), (QList{1, 2, 20}));
    QCOMPARE(mapAll[20], QPolygon(QVector{QPoint(0, 540), QPoint(1918, 1080)}));

    bytes.data[71] = 2;
    QCOMPARE(bytes.Parsed().Regions({1920, 1080}).keys(), (QList{1, 2}));
}

void ThermometryResultTest::ReadsTemperaturesByRuleType()
{
    Bytes bytes;
    bytes.Put(0, 40, {2});
    for (const int iType : {1, 2, 3}) {
        bytes.Put(iType, 116, {iType});
        bytes.Put(iType, 156, {-4.04f, 50.55f, 36.46f, 54.6f});
    }
    bytes.Put(4, 116, {3});
    bytes.Put(4, 156, {1.f, 2.f, 0.f});
    const ThermometryResult result = bytes.Parsed();
    const auto values = [&](int iRule) {
        const TemperatureInfo info = result.Temperatures(iRule);
        return QList{info.fMinTemperature, info.fAverageTemperature, info.fTemperatureDifference,
                     info.fCurrentTemperature};
    };
    QCOMPARE(values(1), (QList{-4.f, 36.5f, 54.6f, 0.f}));
    QCOMPARE(values(2), (QList{-4.f, 36.5f, 0.f, 0.f}));
    QCOMPARE(values(3), (QList{0.f, 0.f, 0.f, 36.5f}));
    QVERIFY(!result.Temperatures(3).bInvalid);
    QVERIFY(result.Temperatures(4).bInvalid);
    QCOMPARE(result.Temperatures(4).iUnit, 2);
}

void ThermometryResultTest::SurvivesBadResults()
{
    Bytes bytes;
    bytes.Put(0, 188, {-1, 5, 5});
    bytes.Put(1, 188, {1, INT_MAX, INT_MIN});
    bytes.Put(20, 188, {INT_MAX, 5, 5});
    bytes.Put(20, 164, {20.f});
    ThermometryResult result = bytes.Parsed();
    QCOMPARE(result.Regions({1920, 1080}).keys(), QList{20});
    QVERIFY(result.Temperatures(-1).bInvalid && result.Temperatures(21).bInvalid);
    QVERIFY(!result.Temperatures(20).bInvalid);

    result.Assign(reinterpret_cast<const unsigned char*>(""), 0);
    QVERIFY(result.Temperatures(20).bInvalid);
    bytes.data.append('x');
    QVERIFY(bytes.Parsed().Regions({1920, 1080}).isEmpty());
    QVERIFY(Outline(Rule(1, {{NAN, 0.5f}, {0.5f, INFINITY}}, 20), {800, 600}).isEmpty());
}

void ThermometryResultTest::WordsTheTip()
{
    TemperatureInfo info{310.04f, 300, 305.56f, 10.04f, 36.46f, 2, false, 1};
    QCOMPARE(TemperatureTip().Text(info),
             "AverageTemperature305.6K\nMaxTemperature310K\nMinTemperature300K\nTemperatureDifference10K");
    info.iRuleType = 3;
    QCOMPARE((TemperatureTip{"", "Kelvin", false}).Text(info), "CurrentTemperature36.46Kelvin");
    info.iUnit = 3;
    QCOMPARE(TemperatureTip().Text(info), "CurrentTemperature36.5");

    // A reading that is not valid leaves the rules unasked.
    const Avlume::TemperatureData reading{.fCurrent = 20, .iType = 3};
    QCOMPARE(TemperatureTip().At({9, 9}, &reading, {{0, QPolygon(QVector{QPoint(9, 9)})}},
                                 [&](int) { return info; }),
             "");
}

void ThermometryResultTest::HitsPointsLinesAndAreas_data()
{
    QTest::addColumn<QPoint>("press");
    QTest::addColumn<int>("rule");
    QTest::newRow("near the point, inside the area") << QPoint(104, 96) << 0;
    QTest::newRow("beside the point") << QPoint(106, 100) << 7;
    QTest::newRow("beside a line's middle") << QPoint(400, 303) << 1;
    QTest::newRow("beside an upright line") << QPoint(597, 200) << 2;
    QTest::newRow("beside everything") << QPoint(400, 307) << -1;
}

void ThermometryResultTest::HitsPointsLinesAndAreas()
{
    QFETCH(QPoint, press);
    const QMap<int, QPolygon> mapRegions{{0, QPolygon(QVector{QPoint(100, 100)})},
                                         {1, QPolygon(QVector{QPoint(300, 300), QPoint(500, 300)})},
                                         {2, QPolygon(QVector{QPoint(600, 100), QPoint(600, 300)})},
                                         {7, QPolygon(QRect(50, 50, 100, 100))}};
    QTEST(TemperatureTip::RuleAt(mapRegions, press).value_or(-1), "rule");
}

void ThermometryResultTest::CollectsBatches()
{
    using Data = CLiveManualThermometryData;
    Data data;
    data.SetWindowSize(800, 600);
    QList<QList<int>> batches;
    QMap<int, Data::LiveManualStruct> mapRules;
    connect(&data, &Data::SignalManualThermometryRect, [&](const auto& map) { mapRules = map; });
    connect(&data, &Data::SignalManualThermometryData, [&](const auto& vecRecords) {
        batches.append(QList<int>());
        for (const auto& record : vecRecords)
            batches.last() << record.byRuleID;
    });
    const auto send = [&](const ARVEX_SDK_MANUAL_THERMOMETRY& rule, unsigned uLength = 1240) {
        Data::ResultCallBack(2, &rule, uLength, &data);
    };

    const auto first = Rule(3, {{0.5f, 0.25f}}, 36.46f);
    send(first);
    send(Rule(1, {{0.1f, 0.1f}}, 20));
    send(Rule(2, {{0, 0}}, 20, true)); // not placed, but the last
    QCOMPARE(batches, (QList<QList<int>>{{3, 1}}));
    QCOMPARE(mapRules[3].polygon, QPolygon(QVector{QPoint(400, 150)}));
    QCOMPARE(data.GetRuleTemperature(first).fPoint, 36.5f);

    send(Rule(1, {{0.1f, 0.1f}}, 20, true), 1239);
    QCOMPARE(batches.size(), 1);
    QVERIFY(data.GetRuleTemperature(first).bNoData);

    send(first);
    QVERIFY(!data.StopCallBack());
    send(Rule(5, {{0.1f, 0.1f}}, 20, true));
    QCOMPARE(batches.last(), QList{5});
    QCOMPARE(mapRules.keys(), QList{5});

    for (int i = 0; i < 300; ++i)
        send(Rule(1, {{0.1f, 0.1f}}, 20, i == 299));
    QCOMPARE(batches.last().size(), 255);
    send(Rule(0, {{0.1f, 0.1f}}, 20));
    QVERIFY(batches.last().isEmpty());
}

void ThermometryResultTest::PlacesLabels_data()
{
    QTest::addColumn<QPolygon>("outline");
    QTest::addColumn<QPolygon>("label");
    const auto frame = [](int l, int t, int r, int b) { return QPolygon(QRect(l, t, r - l, b - t)); };
    const auto corners = [](int l, int t, int r, int b) {
        return QPolygon(QVector{QPoint(l, t), QPoint(r, b)});
    };
    QTest::newRow("point at the right") << QPolygon(QVector{QPoint(780, 100)}) << corners(730, 100, 780, 117);
    QTest::newRow("point at the bottom")
        << QPolygon(QVector{QPoint(100, 580)}) << corners(100, 563, 150, 580);
    QTest::newRow("frame") << frame(100, 100, 300, 200) << corners(300, 200, 350, 217);
    QTest::newRow("frame in the corner") << frame(600, 500, 760, 580) << corners(550, 500, 600, 517);
    QTest::newRow("frame over everything") << frame(10, 10, 790, 590) << corners(740, 573, 790, 590);
}

void ThermometryResultTest::PlacesLabels()
{
    QFETCH(QPolygon, outline);
    ThermometryMarks marks;
    marks.SetWindowSize({800, 600});
    marks.SetResults({Rule(1, {{0.5f, 0.5f}}, 36.27f), Rule(1, {{0.6f, 0.6f}}, 99)});
    marks.SetRegions({{1, outline}, {2, QPolygon(QVector{QPoint(1, 1), QPoint(9, 9)})}});
    const QVector<Avlume::Sharp> shapes = marks.Shapes();
    QCOMPARE(shapes.size(), 2); // nothing for the line
    QCOMPARE(shapes[1].strText, "36.3DegreeC");
    const auto& points = shapes[1].vecPoints;
    QTEST(QPolygon(QVector{QPoint(points[0].x, points[0].y), QPoint(points[1].x, points[1].y)}), "label");
}

PLAIN_TEST_MAIN(ThermometryResultTest)
#include "ThermometryResultTest.moc"
