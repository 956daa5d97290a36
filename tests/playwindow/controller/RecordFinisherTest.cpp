// A recording that has been made reaches the user, whatever goes wrong while it is finished.

#include "playwindow/controller/LiveView/RecordFinisher.h"
#include "LiveViewRig.h"

#include <Avlume/VideoWriter.h>
#include <Fundra/Fundra.h>
#include <kestro/Errors.h>

#include <QtCore/QBuffer>
#include <QtCore/QDir>
#include <QtGui/QImage>

using namespace KestroPlayWindow;
using namespace liveview;

class RecordFinisherTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void NamesFilesAfterTheirTimes_data();
    void NamesFilesAfterTheirTimes();
    void FinishesARecording();
    void NeverReplacesARecording();
    void KeepsAFileThatCannotBeRenamed();
    void DropsAFileWithoutPictures();
    void KeepsADamagedRecording();
    void ConvertsOneAfterTheOther();
    void KeepsWhatCannotBeConverted();
    void KeepsWhatStillWaitsAtTheEnd();
};

namespace {

constexpr std::time_t tBegin = 1700000000;

// Returns an empty path if the file cannot be opened, which Finish then has to refuse. The writer
// is closed before the path is handed out, so the file is complete.
std::string WriteRecording(const QString& strPath)
{
    QImage picture(64, 48, QImage::Format_RGB32);
    picture.fill(Qt::darkGreen);
    Avlume::VideoWriter writer;
    const std::string strFile = strPath.toStdString();
    if (!writer.Open(strFile, picture.size(), tBegin))
        return {};
    // 50 pictures 40 ms apart run from 0 to 1960 ms. That makes the two seconds Stamp counts on,
    // so change both together.
    for (int iFrame = 0; iFrame < 50; ++iFrame)
        writer.Write(picture, iFrame * 40);
    writer.Close();
    return strFile;
}

std::string Stamp()
{
    using Fundra::TimeUtil::TimeT2StrShortDatetime;
    return TimeT2StrShortDatetime(tBegin) + "_" + TimeT2StrShortDatetime(tBegin + 2);
}

// Changes one field of the stored settings and writes them back whole. A finisher that exists
// already follows the change with its next recording, as NeverReplacesARecording shows.
void WantAvi()
{
    agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
    settings.iRecordFileFormat = 1;
    agorant::CLocalDataManagerDelegate::SetSettings(settings);
}

// Finishes recordings as the controller does: conversions report from a thread of their own.
class Finisher : public Avlume::CFormatConvertObserver
{
public:
    Finisher() { m_finisher.GetConverter().RegisterObserver(this); }
    // Runs before the members are destroyed, while the converter is still there to take the call.
    ~Finisher() override { m_finisher.GetConverter().AsyncUnregisterObserver(this); }

    bool Finish(const std::string& strPath)
    {
        // The start passed in is one second before the one in the file. That lets the tests tell
        // which of the two ends up in the file's name and which in the log.
        return m_finisher.Finish(Recording(*Site().FindCamera("CAM-A"), strPath, tBegin - 1, "MJPG"));
    }

    void UpdateConvert(const Param& param) override
    {
        // Carries the report over to the thread of m_context. param is copied because the
        // reference need not outlast this call, and a report still queued when m_context goes is
        // dropped.
        QMetaObject::invokeMethod(&m_context, [this, param] { m_finisher.OnConversionEnded(param); });
    }

    // Declared before m_finisher and so destroyed after it, because the callback may still count
    // while the finisher ends.
    int m_iReady = 0;

private:
    QObject m_context;
    CRecordFinisher m_finisher{nullptr, [this] { ++m_iReady; }};
};

// Names come in the order of the notices, not of the folder. A notice counts only if its file
// exists, so a wrong path in it shows up as a missing name.
QStringList WrittenFiles()
{
    QStringList names;
    for (const Viewdex::Notice& notice : Notices().Notices())
        if (notice.kind == Viewdex::Notice::Kind::File && QFile::exists(notice.strPath))
            names << QFileInfo(notice.strPath).fileName();
    return names;
}

} // namespace

void RecordFinisherTest::init()
{
    BuildSite();
}

void RecordFinisherTest::NamesFilesAfterTheirTimes_data()
{
    QTest::addColumn<QString>("picture"); // lies beside the recording under the same name

    // The row's name is the recording's first path.
    QTest::newRow("/a/Gate_0001.mp4") << "/a/Gate_%1_0001.jpg";
    // The stamp goes before the number at the end, and other parts of the name stay:
    // Gate_left_0001 becomes Gate_left, stamp, 0001.
    QTest::newRow("/a/Gate_left_0001.mp4") << "/a/Gate_left_%1_0001.jpg";
    // Only the file's own name counts. The _1 of this folder is not a recording's number, and the
    // dot in the next row's folder does not start an extension.
    QTest::newRow("/rec_1/Gate.mp4") << "/rec_1/Gate_%1.jpg";
    QTest::newRow("/rec.1/Gate") << "/rec.1/Gate_%1.jpg";
    // A backslash must end the folder's part just as a slash does.
    QTest::newRow("C:\\rec_1\\Gate.mp4") << "C:\\rec_1\\Gate_%1.jpg";
}

void RecordFinisherTest::NamesFilesAfterTheirTimes()
{
    QFETCH(QString, picture);
    // The row's name doubles as the input, so renaming a row changes what is tested.
    const std::string strStamped = StampedPath(QTest::currentDataTag(), tBegin, tBegin + 2);
    QCOMPARE(QString::fromStdString(WithExtension(strStamped, ".jpg")),
             picture.arg(QString::fromStdString(Stamp())));
}

void RecordFinisherTest::FinishesARecording()
{
    Rig rig;
    Finisher finisher;
    const QDir folder(rig.m_folder.path());
    const std::string strFirst = WriteRecording(folder.filePath("Gate_0001.mp4"));
    QVERIFY(finisher.Finish(strFirst));

    const QString strStamp = QString::fromStdString(Stamp());
    // entryList sorts by name, so the picture comes before the film. The first name,
    // Gate_0001.mp4, must be gone.
    QCOMPARE(folder.entryList(QDir::Files),
             QStringList({"Gate_" + strStamp + "_0001.jpg", "Gate_" + strStamp + "_0001.mp4"}));
    QCOMPARE(WrittenFiles(), QStringList("Gate_" + strStamp + "_0001.mp4"));
    QVERIFY(!QImage(folder.filePath("Gate_" + strStamp + "_0001.jpg")).isNull());
    // Compared without waiting: when nothing has to be converted, the callback comes before Finish
    // returns.
    QCOMPARE(finisher.m_iReady, 1);

    const auto vecLogs = Viewdex::CLocalLogManager::Instance().Logs();
    QCOMPARE(Logs(), QStringList({"205 CAM-A", "206 CAM-A"}));
    // The log keeps the start the caller passed, while the file's name bears the start written in
    // the film, one second later.
    QCOMPARE(vecLogs[0].tTime, tBegin - 1);
    QVERIFY(!vecLogs[0].astrDetail[0].empty());
    QCOMPARE(vecLogs[1].astrDetail[0], vecLogs[0].astrDetail[0]);
}

void RecordFinisherTest::NeverReplacesARecording()
{
    Rig rig;
    Finisher finisher;
    const QString strFirst = rig.m_folder.filePath("Gate_0001.mp4");
    QVERIFY(finisher.Finish(WriteRecording(strFirst)));
    WantAvi();
    // Each round writes to the same first path again, which is free because the finisher has
    // renamed the file before. Waiting each time keeps the order of the notices fixed.
    for (int iReady : {2, 3}) {
        QVERIFY(finisher.Finish(WriteRecording(strFirst)));
        QTRY_COMPARE(finisher.m_iReady, iReady);
    }
    const QString strName = "Gate_" + QString::fromStdString(Stamp()) + "_0001";
    // The first .avi already gets -2, although only an .mp4 has the plain name. Names are kept
    // apart whatever their extension, so each film also has its own picture.
    QCOMPARE(WrittenFiles(), QStringList({strName + ".mp4", strName + "-2.avi", strName + "-3.avi"}));
    QCOMPARE(QDir(rig.m_folder.path()).entryList({"*.jpg"}).size(), 3);
}

void RecordFinisherTest::KeepsAFileThatCannotBeRenamed()
{
    Rig rig;
    Finisher finisher;
    const QDir folder(rig.m_folder.path());
    const std::string strFirst = WriteRecording(folder.filePath("Gate_0001.mp4"));
    // A folder with something in it takes the target's name, so the film can neither be renamed to
    // it nor replace it. The film must then be announced under its first name.
    QVERIFY(folder.mkpath("Gate_" + QString::fromStdString(Stamp()) + "_0001.mp4/taken"));
    QVERIFY(finisher.Finish(strFirst));
    QCOMPARE(WrittenFiles(), QStringList("Gate_0001.mp4"));
    QCOMPARE(Logs().size(), 2);
}

void RecordFinisherTest::DropsAFileWithoutPictures()
{
    Rig rig;
    Finisher finisher;
    QFile file(rig.m_folder.filePath("Gate_0001.mp4"));
    QVERIFY(file.open(QIODevice::WriteOnly) && file.write("nothing") > 0);
    file.close();
    QVERIFY(!finisher.Finish(file.fileName().toStdString()));
    QVERIFY(!file.exists());
    // The inner parentheses keep the macro from splitting its argument at the comma in the braces.
    QVERIFY((Fundra::Error::GetLastError() == Fundra::Error::ErrorCode{4, 1625}));
    QVERIFY(!finisher.Finish(file.fileName().toStdString())); // now it is gone, perhaps with its folder
    QVERIFY((Fundra::Error::GetLastError() == Fundra::Error::ErrorCode{54, 18}));
    QVERIFY(Logs().isEmpty());
}

void RecordFinisherTest::KeepsADamagedRecording()
{
    Rig rig;
    Finisher finisher;
    QFile file(rig.m_folder.filePath("Gate_0001.mp4"));
    const std::string strPath = WriteRecording(file.fileName());
    QVERIFY(file.open(QIODevice::ReadWrite));
    const QByteArray film = file.readAll();
    // Zeros go over everything from just behind the letters mdat up to 200 bytes before the end.
    // With mdat at 40 in a film of 10000 bytes, writing starts at 44 and covers 9756 bytes; the
    // length stays the same.
    const int iPictures = film.indexOf("mdat") + 4;
    QVERIFY(file.seek(iPictures) && file.write(QByteArray(film.size() - iPictures - 200, '\0')) > 0);
    file.close();
    QVERIFY(!finisher.Finish(strPath));
    QCOMPARE(Fundra::Error::GetLastError(), kestro::errors::FileDamaged);
    // Unlike the file without any pictures above, a damaged one is refused but left on the disk.
    QVERIFY(file.exists()); // another player may show some of it
}

void RecordFinisherTest::ConvertsOneAfterTheOther()
{
    Rig rig;
    WantAvi();
    Finisher finisher;
    const QDir folder(rig.m_folder.path());
    QVERIFY(finisher.Finish(WriteRecording(folder.filePath("Gate_0001.mp4"))));
    // Handed over without waiting for the first conversion, and accepted all the same. The notices
    // must then come in the order of the calls.
    QVERIFY(finisher.Finish(WriteRecording(folder.filePath("Gate_0002.mp4"))));
    QTRY_COMPARE(finisher.m_iReady, 2);
    const QString strStamp = QString::fromStdString(Stamp());
    QCOMPARE(WrittenFiles(),
             QStringList({"Gate_" + strStamp + "_0001.avi", "Gate_" + strStamp + "_0002.avi"}));
    QVERIFY(folder.entryList({"*.mp4"}).isEmpty());
}

void RecordFinisherTest::KeepsWhatCannotBeConverted()
{
    Rig rig;
    WantAvi();
    Finisher finisher;
    const QDir folder(rig.m_folder.path());
    const QString strStamp = QString::fromStdString(Stamp());
    // Blocks the first conversion's target with a folder that is not empty.
    QVERIFY(folder.mkpath("Gate_" + strStamp + "_0001.avi/taken"));
    QVERIFY(finisher.Finish(WriteRecording(folder.filePath("Gate_0001.mp4"))));
    QVERIFY(finisher.Finish(WriteRecording(folder.filePath("Gate_0002.mp4"))));
    // A failed conversion counts as ready too. It must not hold up the next one: the first film
    // stays an .mp4, the second still becomes an .avi.
    QTRY_COMPARE(finisher.m_iReady, 2);
    QCOMPARE(WrittenFiles(),
             QStringList({"Gate_" + strStamp + "_0001.mp4", "Gate_" + strStamp + "_0002.avi"}));
}

void RecordFinisherTest::KeepsWhatStillWaitsAtTheEnd()
{
    Rig rig;
    WantAvi();
    {
        // Ends with this block, while conversions may still be waiting.
        Finisher finisher;
        for (int iFile = 1; iFile <= 3; ++iFile)
            QVERIFY(
                finisher.Finish(WriteRecording(rig.m_folder.filePath(QString("Gate_%1.mp4").arg(iFile)))));
    }
    // Compared without waiting, so the finisher's end has to settle all three films, whether
    // converted or not. Two log lines for each make the six below.
    QCOMPARE(WrittenFiles().size(), 3);
    QCOMPARE(Logs().size(), 6);
}

TEST_MAIN(RecordFinisherTest)
#include "RecordFinisherTest.moc"
