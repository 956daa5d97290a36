// The texts and icons that lie over a cell's picture.

#include "playwindow/ui/LiveView/badges/CameraStateBars.h"
#include "playwindow/ui/LiveView/badges/StreamStateBadges.h"
#include "playwindow/ui/LiveView/overlay/LiveViewEventTip.h"
#include "playwindow/ui/LiveView/overlay/LiveViewWndTitle.h"
#include "playwindow/ui/LiveView/overlay/StreamPlayStateBar.h"
#include "support/TestMain.h"

using StreamInfo = CLiveViewWndTitle::StreamInfo;
using Bar = CStreamPlayStateBar;

class OverlaysTest : public QObject
{
    Q_OBJECT

private slots:
    void TellsTheStream_data();
    void TellsTheStream();
    void KeepsNamesPlain();
    void ShortensTheDetailsBeforeTheName();
    void KeepsStateIconsInTheCorner();
    void ShowsTheSpeedBesidePlayback_data();
    void ShowsTheSpeedBesidePlayback();
    void ShowsOneMessageAtATime();
};

namespace {

QString Text(const QWidget& widget, const char* szLabel)
{
    return widget.findChild<QLabel*>(szLabel)->text();
}

} // namespace

void OverlaysTest::TellsTheStream_data()
{
    QTest::addColumn<int>("bytes");
    QTest::addColumn<int>("frames");
    QTest::addColumn<int>("fraction");
    QTest::addColumn<int>("stream"); // -2: without its name
    QTest::addColumn<QString>("text");

    QTest::newRow("slow") << 125 << 25 << 0 << -2 << "1000bps, 704*576, 25fps";
    QTest::newRow("leading zero") << 126 << 25 << 0 << -2 << "1.00kbps, 704*576, 25fps";
    QTest::newRow("cut, not rounded") << 312 << 25 << 0 << -2 << "2.49kbps, 704*576, 25fps";
    QTest::newRow("a frame in 4 s") << 64 << 4 << 1 << 1 << "Sub-stream(512bps, 704*576, 1/4fps)";
    QTest::newRow("no rate: the last") << 64 << 0 << 0 << 2 << "ThirdStream(512bps, 704*576, 30fps)";
    QTest::newRow("automatic") << 64 << 25 << 0 << 100 << "(512bps, 704*576, 25fps)";
}

void OverlaysTest::TellsTheStream()
{
    QFETCH(int, bytes);
    QFETCH(int, frames);
    QFETCH(int, fraction);
    QFETCH(int, stream);
    CLiveViewWndTitle title(nullptr);
    const StreamInfo former{1, 1, 1, 30, 0};
    title.SetStreamInfo(&former, true, 0);
    const StreamInfo info{704, 576, bytes, frames, fraction};
    title.SetStreamInfo(&info, stream != -2, stream);
    QTEST(Text(title, "m_pAnalyzeResultLabel"), "text");
}

void OverlaysTest::KeepsNamesPlain()
{
    CLiveViewWndTitle title(nullptr);
    title.SetWndTitle("<b>Gate</b>");
    QCOMPARE(title.findChild<QLabel*>("m_pWndLabel")->textFormat(), Qt::PlainText);
    QWidget cell;
    CLiveViewEventTip tip(&cell);
    tip.SetTipText("<img src=x>");
    QCOMPARE(tip.findChild<QLabel*>("m_pLabel_Info")->textFormat(), Qt::PlainText);
    QVERIFY(!tip.findChild<QLabel*>("m_pLabel_Info")->toolTip().contains("<img"));

    CCameraAlarmStateBar heldBadge(&cell);
    heldBadge.SetAlarm(3, "<img src=x>");
    CStreamAlarmStateBar singleBadge(&cell);
    singleBadge.SetAlarmInfo(3, "<img src=x>");
    singleBadge.SetSizeMode(24, false);
    QVERIFY(heldBadge.toolTip().contains("&lt;img") && singleBadge.toolTip().contains("&lt;img"));
}

void OverlaysTest::ShortensTheDetailsBeforeTheName()
{
    CLiveViewWndTitle title(nullptr);
    title.SetWndTitle("Staff entrance");
    const StreamInfo info{1920, 1080, 256000, 25, 0};
    title.SetStreamInfo(&info, true, 2);
    const auto* pName = title.findChild<QLabel*>("m_pWndLabel");
    const auto* pDetails = title.findChild<QLabel*>("m_pAnalyzeResultLabel");
    title.resize(pName->sizeHint().width() + 60, 24);
    title.show();
    QCOMPARE(pName->width(), pName->sizeHint().width());
    QVERIFY(pDetails->geometry().right() < title.width());
    title.resize(50, 24);
    QVERIFY(pName->geometry().right() < title.width());
}

void OverlaysTest::KeepsStateIconsInTheCorner()
{
    QWidget cell;
    cell.resize(800, 600);
    Bar bar(1, &cell, 0);
    QSignalSpy spy(&bar, &Bar::signalSizeChange);
    bar.AddState(Bar::VoiceState);
    bar.AddState(Bar::ManualRecordState);
    bar.SetRightOffset(40);
    QCOMPARE(bar.geometry(), QRect(711, 1, 48, 24));
    bar.SetRightOffset(-10);
    QCOMPARE(bar.geometry(), QRect(751, 1, 48, 24));
    QCOMPARE(spy.size(), 2);

    bar.RemoveState(Bar::VoiceState);
    QVERIFY(!bar.isHidden() && bar.width() == 24);
    bar.RemoveState(Bar::ManualRecordState);
    QVERIFY(bar.isHidden());
}

void OverlaysTest::ShowsTheSpeedBesidePlayback_data()
{
    QTest::addColumn<int>("speed");
    QTest::addColumn<QString>("text");
    QTest::newRow("normal") << 0 << "1x";
    QTest::newRow("fastest") << 4 << "16x";
    QTest::newRow("slow") << -3 << "1/8x";
    QTest::newRow("unknown") << 5 << QString();
}

void OverlaysTest::ShowsTheSpeedBesidePlayback()
{
    QFETCH(int, speed);
    QFETCH(QString, text);
    QWidget cell;
    cell.show();
    Bar bar(1, &cell, 0);
    const QWidget* pSpeed = bar.findChild<QWidget*>("m_pLabPlaybackSpeed");
    bar.SetPlaySpeed(speed);
    QVERIFY(pSpeed->isHidden());
    bar.AddState(Bar::PlaybackState);
    bar.SetPlaySpeed(speed);
    QCOMPARE(Text(bar, "m_pLabPlaybackSpeed"), text);
    QCOMPARE(pSpeed->isHidden(), text.isEmpty());
    bar.RemoveState(Bar::PlaybackState);
    QVERIFY(bar.isHidden() && pSpeed->isHidden());
}

void OverlaysTest::ShowsOneMessageAtATime()
{
    QWidget cell;
    cell.resize(300, 200);
    cell.show();
    CLiveViewEventTip tip(&cell);
    tip.SetTipText("Reconnecting");
    QVERIFY(tip.isHidden()); // its owner decides when
    tip.show();
    QCOMPARE(tip.geometry(), QRect(1, 1, 298, 198));
    QCOMPARE(tip.findChild<QWidget*>("m_pLabel_Pic")->pos(), QPoint(131, 56));

    cell.resize(200, 200);
    tip.UpdateTip();
    QCOMPARE(tip.width(), 198);
    tip.SetTipText({});
    QVERIFY(tip.isHidden() && Text(tip, "m_pLabel_Info").isEmpty());
}

TEST_MAIN(OverlaysTest)
#include "OverlaysTest.moc"
