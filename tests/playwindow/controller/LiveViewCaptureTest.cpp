// Recordings and snapshots of a live camera as real files.

#include "LiveViewRig.h"
#include "support/SmallDisk.h"

#include <Avlume/Avlume.h>

#include <QtCore/QDir>
#include <QtGui/QImage>
#include <QtWidgets/QPlainTextEdit>

using namespace liveview;

class LiveViewCaptureTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void Records();
    void FinishesARecordingThatIsCutShort_data();
    void FinishesARecordingThatIsCutShort();
    void LogsEachRecordingWithItsOwnBegin();
    void KeepsWhatAFullDiskHolds();
    void SaysAtOnceThatARecordingIsGone();
    void TakesSnapshots();
    void MailsAPicture_data();
    void MailsAPicture();
    void AsksForRightsAndRoom();
};

namespace {

// A recording is worth something once it holds a picture.
bool RecordSomething(Rig& rig)
{
    if (!rig.Play("CAM-A") || !rig->StartRecord())
        return false;
    return testsupport::Eventually([&] {
        const QFileInfoList files = QDir(rig.m_folder.path()).entryInfoList({"*.mp4"});
        return !files.isEmpty() && files.first().size() > 20000;
    });
}

QStringList Recordings(const Rig& rig)
{
    return QDir(rig.m_folder.path()).entryList({"*.mp4"});
}

bool HasStampedRecording(const Rig& rig)
{
    static const QRegularExpression name("^Gate_\\d{14}_\\d{14}_0001.mp4$");
    return Recordings(rig).size() == 1 && name.match(Recordings(rig).first()).hasMatch();
}

// Pictures grow to a given size when they come into the index.
class GrowingPictures : public agorant::CLocalDataManagerDelegate, public kestro::ILocalFile
{
public:
    explicit GrowingPictures(qint64 iSize) : m_iSize(iSize) {}

    kestro::ILocalFile* GetLocalFile() override { return this; }

    std::string AddPictureFile(const std::string&, const kestro::CameraInfoData&, const std::string&,
                               const std::string& strPath, std::time_t) override
    {
        QFile::resize(QString::fromStdString(strPath), m_iSize);
        return "entry";
    }

    std::string AddRecordFile(const std::string&, const kestro::CameraInfoData&, const std::string&,
                              const std::string&, const std::string&, std::time_t, std::time_t,
                              std::time_t) override
    {
        return "entry";
    }

    bool GetPictureInfo(const std::string& strPath, kestro::PictureFileInfo& info) const override
    {
        info.strPath = strPath;
        return true; // without a time
    }

private:
    const qint64 m_iSize;
};

} // namespace

void LiveViewCaptureTest::init()
{
    BuildSite();
}

void LiveViewCaptureTest::Records()
{
    Rig rig;
    QVERIFY(RecordSomething(rig));
    QCOMPARE(rig->GetRecordType(), 6);
    QTRY_VERIFY(rig.m_menu.m_mapOn[ILiveViewMenu::ActionRecording]);

    QSignalSpy spy(&rig.Controller(), &CLiveViewController::SignalRecordFinishFileState);
    rig->StopRecord();
    QVERIFY(spy.wait(testsupport::PatienceMs));
    QCOMPARE(rig->GetRecordType(), -1);
    QVERIFY(!rig.m_menu.m_mapOn[ILiveViewMenu::ActionRecording]);
    QVERIFY(HasStampedRecording(rig));

    Avlume::CPlayLocalFile file;
    QVERIFY(file.StartPlay(rig.m_folder.filePath(Recordings(rig).first()).toStdString(), {}, {}));
    QVERIFY(file.GetBegTime() > 0);
}

void LiveViewCaptureTest::FinishesARecordingThatIsCutShort_data()
{
    QTest::addColumn<bool>("closed");
    QTest::newRow("cell closed") << true;
    QTest::newRow("camera removed") << false;
}

void LiveViewCaptureTest::FinishesARecordingThatIsCutShort()
{
    QFETCH(bool, closed);
    Rig rig;
    QVERIFY(RecordSomething(rig));
    if (closed)
        rig.Close();
    else
        rig->RemoveCamera("CAM-A");
    QTRY_COMPARE(Logs().mid(Logs().size() - 2), QStringList({"205 CAM-A", "206 CAM-A"}));
    QVERIFY(HasStampedRecording(rig));
}

// The next one may begin before the last file is reported.
void LiveViewCaptureTest::LogsEachRecordingWithItsOwnBegin()
{
    Rig rig;
    QVERIFY(RecordSomething(rig));
    const std::time_t tBegun = std::time(nullptr);
    QTest::qWait(1100); // the log counts in seconds
    rig->StopRecord();
    QVERIFY(rig->StartRecord());
    QTRY_COMPARE(Logs().value(1), "205 CAM-A");
    QVERIFY(Viewdex::CLocalLogManager::Instance().Logs()[1].tTime <= tBegun);
}

void LiveViewCaptureTest::KeepsWhatAFullDiskHolds()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    const SmallDisk disk(100000);
    QVERIFY(rig->StartRecord());
    QSignalSpy spy(&rig.Controller(), &CLiveViewController::SignalRecordFinishFileState);
    QVERIFY(spy.wait(testsupport::PatienceMs));
    QVERIFY(!rig->IsRecord());
    QTRY_VERIFY(!rig.m_menu.m_mapOn[ILiveViewMenu::ActionRecording]);
    QVERIFY(Titles().contains("|InsufficientHDDSpaceForFiles"));
    Avlume::CPlayLocalFile file;
    QVERIFY(file.StartPlay(rig.m_folder.filePath(Recordings(rig).first()).toStdString(), {}, {}));
}

void LiveViewCaptureTest::SaysAtOnceThatARecordingIsGone()
{
    Rig rig;
    QVERIFY(RecordSomething(rig));
    QVERIFY(QDir(rig.m_folder.path()).removeRecursively());
    QTRY_COMPARE(Titles(), QStringList("Gate|RecordingFailed: Error 54-18"));
    QVERIFY(!rig->IsRecord() && !rig.m_menu.m_mapOn[ILiveViewMenu::ActionRecording]);
}

void LiveViewCaptureTest::TakesSnapshots()
{
    Rig rig;
    QVERIFY(!rig->Snapshot());
    QVERIFY(rig.Play("CAM-A"));
    QVERIFY(rig->Snapshot());

    const Viewdex::Notice notice = Notices().Notices().back();
    QVERIFY(notice.kind == Viewdex::Notice::Kind::Picture);
    QVERIFY(!QImage(notice.strPath).isNull());
    kestro::PictureFileInfo info;
    QVERIFY(agorant::CLocalDataManagerDelegate().GetLocalFile()->GetPictureInfo(notice.strPath.toStdString(),
                                                                                info));
    const Viewdex::OperationLog log = Viewdex::CLocalLogManager::Instance().Logs().back();
    QCOMPARE(log.iType, 204);
    QVERIFY(log.astrDetail[0].empty() && !log.astrDetail[1].empty());
}

void LiveViewCaptureTest::MailsAPicture_data()
{
    QTest::addColumn<qint64>("size");
    QTest::addColumn<bool>("mailed");
    QTest::newRow("largest") << qint64(5242880) << true;
    QTest::newRow("too large") << qint64(5242881) << false;
}

void LiveViewCaptureTest::MailsAPicture()
{
    QFETCH(qint64, size);
    QFETCH(bool, mailed);
    Rig rig(std::make_unique<GrowingPictures>(size));
    QVERIFY(rig.Play("CAM-A"));
    rig->SendCaptureFileEmail();

    const auto* pDialog = rig.Window().findChild<Viewdex::CSendEmailDlg*>();
    QCOMPARE(pDialog != nullptr, mailed);
    if (mailed) {
        const QString strToday = QLocale::c().toString(QDate::currentDate(), "yyyy-MM-dd");
        QVERIFY(pDialog->findChild<QPlainTextEdit*>()->toPlainText().startsWith("CameraName Gate\nCreated " +
                                                                                strToday));
    } else {
        QCOMPARE(Titles().last(), "|TheFilesSizeCantBeLargerThan5M");
    }
}

void LiveViewCaptureTest::AsksForRightsAndRoom()
{
    Rig rig;
    QVERIFY(rig.Play("CAM-A"));
    Site().SetAnswer("SnapshotSpace", "full");
    QVERIFY(!rig->Snapshot());
    QCOMPARE(Titles(), QStringList("|NoEnoughHDDSpace"));

    Site().Refuse("StartRecord", "CAM-A", 54, 18);
    QVERIFY(!rig->StartRecord());
    QCOMPARE(Titles().last(), "Gate|StartingRecordingFailed: Error 54-18");

    for (const int iRight : {Rights::Snapshot, Rights::Recording, Rights::Sound})
        ForbidCamera(iRight, "CAM-A");
    Site().ClearJournal();
    QVERIFY(!rig->Snapshot() && !rig->StartRecord() && !rig->OpenSound());
    QCOMPARE(
        Site().CountCalls("Snapshot") + Site().CountCalls("StartRecord") + Site().CountCalls("OpenSound"), 0);
}

TEST_MAIN(LiveViewCaptureTest)
#include "LiveViewCaptureTest.moc"
