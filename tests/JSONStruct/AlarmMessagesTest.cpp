// The alarm messages that depart from the standard.

#include "JSONStruct/Alarm/IntelAlarmInfo.h"
#include "Json.h"
#include "support/TestMain.h"

using namespace protocol;
using testsupport::Json;
using testsupport::Text;

// Each slot parses JSON text through Json, builds a message from the tree and checks its fields or
// the text that it writes back. The slots share no state, so their order does not matter.
class AlarmMessagesTest : public QObject
{
    Q_OBJECT

private slots:
    void RectanglesCompareByValue();
    void CopiesOfAPictureShareItsImage();
    void MissingPolygonIsTheDefaultOne();
    void TivraListsGrow();
    void TivraAlarmReadsWhatItWrote();
    void FaceCaptureKeepsItsDevice();
};

void AlarmMessagesTest::RectanglesCompareByValue()
{
    const PictureRect read(Json(R"({"x":0.1,"y":0.2,"width":0.3,"height":0.4})"));
    QVERIFY(read == PictureRect(0.1, 0.2, 0.3, 0.4));
    QVERIFY(PictureRect().IsZero());
    // The smallest deviation counts: a height of 1e-9 alone already makes the rectangle non-zero.
    QVERIFY(!PictureRect(0, 0, 0, 1e-9).IsZero());
}

void AlarmMessagesTest::CopiesOfAPictureShareItsImage()
{
    AlarmPictureInfo picture(Json(R"({"guid":"a","picBinary":"x"})"));
    // A text under picBinary still creates the image object, but its bytes stay empty.
    QVERIFY(picture.picBinary && picture.picBinary->bytes.empty());

    const AlarmPictureInfo copy = picture;
    // Written through the original after the copy was made, so the copy sees it only if both point
    // to one object.
    picture.picBinary->bytes = "image";
    QCOMPARE(copy.picBinary->bytes, std::string("image"));
    QCOMPARE(Text(copy), QByteArray(R"({"guid":"a","url":"","hasFace":false,"PictureRectList":[]})"));

    const AlarmPictureInfo moved = std::move(picture);
    // The moved-from picture is read on purpose: its pointer must be null, while the new holder
    // points to the object that the copy still shares.
    QVERIFY(!picture.picBinary && moved.picBinary == copy.picBinary);
}

void AlarmMessagesTest::MissingPolygonIsTheDefaultOne()
{
    TargetObj target;
    QVERIFY(target.polygon.empty());
    target.FromJson(Json("{}"));
    // The second read must replace the four default points; appending would give eight.
    target.FromJson(Json("{}"));
    QCOMPARE(target.polygon.size(), 4);
    QCOMPARE(target.polygon[2].x, 0.970812);
    // Points filled in by default do not count as a key that was found.
    QVERIFY(target.foundKeys.empty());

    target.FromJson(Json(R"({"Polygon":[{"x":1}]})"));
    QCOMPARE(target.polygon.size(), 1);
}

void AlarmMessagesTest::TivraListsGrow()
{
    const Json json(R"({"vsRuleInfos":[{"iRuleID":3}],"vsAudioInfos":[{}]})");
    TivraAlarmInfo alarm(json);
    // The constructor has read the tree once, so this second read brings each list from one entry
    // to two.
    alarm.FromJson(json);
    QCOMPARE(alarm.vsRuleInfos.size(), 2);
    QCOMPARE(alarm.vsAudioInfos.size(), 2);
    QCOMPARE(alarm.vsRuleInfos[1].iRuleID, 3);
    QCOMPARE(alarm.vsRuleInfos[1].iRuleType, -1);
}

void AlarmMessagesTest::TivraAlarmReadsWhatItWrote()
{
    TivraAlarmInfo alarm;
    alarm.tmOccurTime = 4102444800; // beyond 32 bits
    alarm.strJsonInfo = "{}";
    alarm.vsRuleInfos.emplace_back().vsTargetInfos.emplace_back().struStateInfo.iDensityLevel = 4;
    const QByteArray text = Text(alarm);
    // The braces are needed: with parentheses, this would declare a function that takes a Json.
    const TivraAlarmInfo read{Json(text)};
    QCOMPARE(Text(read), text);

    const TivraStateInfo& state = read.vsRuleInfos[0].vsTargetInfos[0].struStateInfo;
    // The key differs from the member's name by one capital, and foundKeys tells the two spellings
    // apart.
    QVERIFY(state.foundKeys.contains("idensityLevel") && !state.foundKeys.contains("iDensityLevel"));

    const QByteArray shorter = Json(alarm.ToJsonWithoutJsonInfo()).Text();
    QCOMPARE(shorter, QByteArray(text).replace(R"("strJsonInfo":"{}",)", ""));
}

void AlarmMessagesTest::FaceCaptureKeepsItsDevice()
{
    const SecurityFaceCapture capture(Json(R"({"DeviceGuid":"d","channelID":"c"})"));
    QCOMPARE(capture.DeviceGuid, std::string("d"));
}

PLAIN_TEST_MAIN(AlarmMessagesTest)
#include "AlarmMessagesTest.moc"
