// Searching recordings and tags, and what their records say.

#include "PlaybackRig.h"
#include "playwindow/controller/Playback/SearchCameraFileController.h"
#include "playwindow/controller/Playback/SearchLabelFileController.h"
#include "playwindow/controller/Playback/SearchTargetFileController.h"
#include "site/Elements.h"
#include "site/Scene.h"

using namespace playback;
using Search = CAbstractSearchFileController;

class PlaybackSearchTest : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before each test function, so no test depends on recordings another one
    // left behind.
    void init() { BuildRecordedSite(); }
    void FindsTheFilesOfCameraAndMicrophone();
    void SaysNothingOfAReplacedSearch();
    void FindsWhereATargetIsSeen();
    void ReportsRefusals();
    void KeepsTagsForTheNextPlayback();
    void NamesAndColoursRecordTypes();
    void TranslatesThePlayersCodes();
};

namespace {

// The signals of a search, in their order.
class Heard : public QObject
{
public:
    explicit Heard(const Search& search)
    {
        const std::pair<void (Search::*)(), QString> signalNames[] = {
            {&Search::SignalSearchFileStart, "start"},
            {&Search::SignalSearchFileFailed, "failed"},
            {&Search::SignalSearchFileSucc, "found"},
            {&Search::SignalSearchFileInterrupt, "interrupted"},
            {&Search::SignalSearchFileComplete, "complete"}};
        // Before C++20 a lambda cannot capture a structured binding by its name alone, hence the
        // copy into strName. With this as context, the connection ends with the listener.
        for (const auto& [signal, strName] : signalNames)
            connect(&search, signal, this, [this, strName = strName] { m_lstNames << strName; });
    }
    QString Text() const { return m_lstNames.join(' '); }

private:
    QStringList m_lstNames;
};

// Joins name, index, colour and kind into one text, so that one comparison covers all four. A file
// without a name gives a text that starts with a blank.
QString LookOf(const Replora::CPlaybackFile& file)
{
    CParsePlaybackFile::TimeSegmentParam segment;
    // Set beforehand, so that #000000 shows up wherever GetTimeSegmentParam leaves the brush
    // alone.
    segment.brush = Qt::black;
    CParsePlaybackFile::GetTimeSegmentParam(&file, segment);
    return QString("%1 %2 %3 %4")
        .arg(CParsePlaybackFile::GetRecordTypeName(&file))
        .arg(CParsePlaybackFile::GetRecordTypeIndex(&file))
        .arg(segment.brush.color().name())
        .arg(segment.iKind);
}

} // namespace

void PlaybackSearchTest::FindsTheFilesOfCameraAndMicrophone()
{
    CSearchCameraFileController search;
    Search::Files vFiles;
    // The range is reversed, End before Begin, and must be refused without leaving any files to
    // fetch.
    QVERIFY(!search.SearchCameraRecordFiles(Camera(), End, Begin) && !search.GetFiles(vFiles));
    QVERIFY(search.SearchCameraRecordFiles(Camera(), Begin - 2 * 86400, End));
    // The search has been accepted, but its files come later: GetFiles has to fail until the event
    // loop has run and the search is over.
    QVERIFY(!search.GetFiles(vFiles));
    QTRY_VERIFY(!search.IsSearching());
    QVERIFY(search.GetFiles(vFiles) && vFiles.size() == 2);
    // The range starts two days of 86400 seconds before Begin, so it touches the day of the
    // recordings and the two before it. Days without files count too.
    QCOMPARE(search.GetSearchDays().size(), 3);
    // The last file ends at End. A range that starts at that very second still touches it; one
    // that starts a second later does not.
    QVERIFY(search.HasFilesInTimeRange(End, End + 5) && !search.HasFilesInTimeRange(End + 1, End + 5));
    QVERIFY(search.CalculateTotalSizeByTime(Begin, End) > 0);

    host::Elements::Instance().Add(host::AudioInput{"MIC", "Microphone", "CAM-A"});
    QVERIFY(search.SearchAudioFiles(host::Elements::Instance().Find("MIC").get(), Begin, Begin + 10));
    // The same controller now holds the microphone's search, so GetFiles turns true only when the
    // new files are there.
    QTRY_VERIFY(search.GetFiles(vFiles));
    QCOMPARE(vFiles.at(0)->GetFileType(), int(Replora::CPlaybackFile::AUDIO_CONTINUOUS));
    QVERIFY(search.IsSameSearch("MIC", Begin, Begin + 10));
}

void PlaybackSearchTest::SaysNothingOfAReplacedSearch()
{
    CSearchCameraFileController search;
    const Heard heard(search);
    Site().SetAnswer("SearchHeld", "1");
    QVERIFY(search.SearchRecordFiles(Camera(), Begin, End));
    QVERIFY(search.SearchRecordFiles(Camera("CAM-B"), Begin, End));
    // Both searches were accepted, yet one start is expected, and nothing about the interruption
    // of the first. Only clearing the search that still runs is reported as interrupted.
    QTRY_COMPARE(heard.Text(), "start");
    QVERIFY(search.IsSearching());
    search.ClearSearch();
    QTRY_COMPARE(heard.Text(), "start interrupted complete");
}

void PlaybackSearchTest::FindsWhereATargetIsSeen()
{
    const auto Text = [](std::time_t tTime) {
        // ISO text of a local time carries no offset from UTC, so the search has to read it as
        // local time as well.
        return QDateTime::fromSecsSinceEpoch(tTime).toString(Qt::ISODate).toStdString();
    };
    const host::Route route{{}, 0, 60, {{"CAM-A", 0, 10, {-2, 10}, {2, 10}}}}; // a person, once a minute
    host::Scene::SetRoutes({route});
    CSearchTargetFileController search;
    const Heard heard(search);
    QVERIFY(search.SearchRecordFilesTarget({Camera(), "1", {{1, "human", {{Text(Begin), Text(End)}}}}}));
    QTRY_COMPARE(heard.Text(), "start found complete");
    QCOMPARE(search.GetSearchFiles().at(0).strTarget, "human");
    const size_t uFound = search.GetSearchTargetFiles().size();
    // 600 recorded seconds with one pass every 60 give ten finds.
    QVERIFY(uFound >= 10 && uFound <= 12); // a pass may lie across the edge of a file
    for (const Replora::CPlaybackFile* pFile : search.GetSearchTargetFiles())
        QVERIFY(pFile->GetFileBegTime() >= Begin && pFile->GetFileEndTime() <= End);
    search.ClearSearch();
    QVERIFY(search.GetSearchTargetFiles().empty());
}

void PlaybackSearchTest::ReportsRefusals()
{
    // The last two numbers are the error's module and code, which the message below shows as 50-7.
    Site().Refuse("SearchRecordFiles", "CAM-A", 50, 7);
    CSearchCameraFileController search;
    const Heard heard(search);
    QVERIFY(!search.SearchAtmRecordFiles(Camera(), Begin, End, 2, 1, "4711", 11, 5) && !search.IsSearching());
    // Of the values passed after the range, 2, 1, 4711 and 5 appear in this tail of the call; 11
    // does not.
    QVERIFY(Arguments("SearchRecordFiles").endsWith(",2,255,1,4711,0,5,0"));
    // Compared without waiting: a search refused at the call has sent all its signals before the
    // call returns.
    QCOMPARE(heard.Text(), "start failed complete");
    QCOMPARE(Titles(), QStringList{"Gate|SearchingTheFileFailed: Error 50-7"});

    CSearchTargetFileController targets;
    const Heard heardOfTargets(targets);
    // A request without a camera fails before the site is asked, and here no complete follows the
    // failure.
    QVERIFY(!targets.SearchRecordFilesTarget({}));
    QCOMPARE(heardOfTargets.Text(), "start failed");
}

void PlaybackSearchTest::KeepsTagsForTheNextPlayback()
{
    Player player;
    // The cast's result is dereferenced unchecked, so the controller must hand out exactly this
    // kind of search.
    auto& tags = *qobject_cast<CSearchLabelFileController*>(player->GetLabelSearchController());
    // Nothing plays yet, so there is no camera to tag. The refused tag sends no signal either,
    // which is why two insertions are counted below.
    QCOMPARE(tags.InsertLabelFile(Begin + 10, 0, "early"), tags.NoIndex);
    QSignalSpy searched(player.Get(), &CInstantPlaybackController::SignalSearchLabelFileComplete);
    QSignalSpy inserted(player.Get(), &CInstantPlaybackController::SignalInsertLabelFile);
    QVERIFY(player.Play());
    // The playback first looks for tags that exist already. Waiting for that search makes sure the
    // next two tags start an empty list, at 0 and 1.
    QTRY_COMPARE(searched.size(), 1);
    QCOMPARE(tags.InsertLabelFile(Begin + 10, 0, "van"), 0U);
    QCOMPARE(tags.InsertLabelFile(Begin + 20, 0, "man"), 1U);
    // The order matters: tag 1 is renamed, then tag 0 is deleted. One tag is left and 1 no longer
    // names it, so the last call must fail with 54-21.
    QVERIFY(tags.ModifyLabelFile(1, "driver") && tags.DeleteLabelFile(0) && !tags.DeleteLabelFile(1));
    QCOMPARE(inserted.size(), 2);
    QCOMPARE(Titles(), QStringList({"|Gate TagAdded", "|Gate TagAdded", "|Gate TagModified",
                                    "|Gate TagDeleted", "Gate|FailedToDeleteTag: Error 54-21"}));

    player->StopPlayback();
    QVERIFY(!tags.GetCamera());
    QVERIFY(player.Play());
    // The second playback searches again and has to find the site's state, which is the one tag
    // under its new name.
    QTRY_COMPARE(searched.size(), 2);
    Search::Files vTags;
    player->GetLabelFiles(vTags);
    QVERIFY(vTags.size() == 1 && vTags[0]->GetFileName() == "driver");
}

void PlaybackSearchTest::NamesAndColoursRecordTypes()
{
    using namespace Replora;
    QCOMPARE(LookOf(CDVRContinuousFile(0, 1, 0)), "Timming 1 #2196f3 0");
    QCOMPARE(LookOf(CDVRContinuousFile(0, 1, 7)), " -1 #f8477e 7");
    QCOMPARE(LookOf(CDVRContinuousFile(0, 1, 255)), "All -1 #000000 255");
    QCOMPARE(LookOf(CNVRContinuousFile(0, 1, 14, true)), " -1 #000000 14");
    // The number alone does not decide: 2 is an alarm here and in the next line, but index and
    // colour differ with the file's class.
    QCOMPARE(LookOf(CNASContinuousFile(0, 1, 2, true)), "Alarm 14 #c5712d 2");
    QCOMPARE(LookOf(CNubraFile(0, 1, 2, true)), "Alarm 4 #f8477e 2");
    QCOMPARE(LookOf(CDVRLabelFile(0, "van")), "Tag 26 #ffef0b 1000");
    QCOMPARE(LookOf(CPlaybackFile(7, 0, 1)), "VCADetection 27 #ff0000 19");
    QCOMPARE(LookOf(CPlaybackFile(9, 0, 1)), " 28 #f06040 9");
    // The type says DVR_CONTINUOUS, but the object is of the base class, so it gets neither name
    // nor colour.
    QCOMPARE(LookOf(CPlaybackFile(CPlaybackFile::DVR_CONTINUOUS, 0, 1)), " -1 #000000 1");
}

void PlaybackSearchTest::TranslatesThePlayersCodes()
{
    CPlaybackObserver::Param param;
    // Pairs of the player's code and the expected state. 20 and 21 share state 17, while -1 and 35
    // have no state of their own and give 0.
    for (const auto& [iCode, iState] :
         {std::pair{-1, 0}, {13, 13}, {16, 30}, {20, 17}, {21, 17}, {28, 25}, {34, 36}, {35, 0}}) {
        param.iCode = iCode;
        QCOMPARE(CPlaybackRemoteEvent(param).GetState(), iState);
    }
    // A number passed directly is taken as the state itself: 16 stays 16, whereas the player's
    // code 16 became 30 above.
    const CPlaybackRemoteEvent own(16);
    QVERIFY(own.GetState() == 16 && own.GetNotifyFlag() && !own.GetAppliedFlag());
}

// The test class with Q_OBJECT stands in this source file, so its moc output has to be included
// after it.
TEST_MAIN(PlaybackSearchTest)
#include "PlaybackSearchTest.moc"
