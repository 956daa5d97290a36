/*
 * Writes videos, pictures and sound into a temporary folder and reads them back, both with room to
 * spare and with a disk that fills up. Video goes from VideoWriter through the AVI converter to
 * VideoReader, so times and pictures are checked after each step. Where SmallDisk sits in an
 * optional, it is lifted before the checks. The tests share one folder for the whole run, so each
 * has to use file names of its own.
 */
#include "support/SmallDisk.h"
#include "support/TestMain.h"

#include <Avlume/AVIConverter.h>
#include <Avlume/Files.h>
#include <Avlume/VideoReader.h>
#include <Avlume/VideoWriter.h>
#include <Avlume/WaveFile.h>

#include <QtCore/QFileInfo>
#include <QtCore/QTemporaryDir>
#include <QtCore/QtEndian>

#include <optional>

namespace {

constexpr std::time_t tBegin = 1700000000;

QImage Grey(int iLevel)
{
    // Both sides are odd on purpose: the video keeps an even size, 130 by 74, and the writer has
    // to cope with the difference.
    QImage picture(131, 75, QImage::Format_RGB32);
    picture.fill(qRgb(iLevel, iLevel, iLevel));
    return picture;
}

QImage Noise()
{
    // Random pixels hardly compress, so a few pictures fill a small disk. A row of 32-bit pixels
    // has no padding, so the byte count divided by four is the number of pixels.
    QImage picture = Grey(0);
    QRandomGenerator::global()->fillRange(reinterpret_cast<quint32*>(picture.bits()),
                                          picture.sizeInBytes() / 4);
    return picture;
}

} // namespace

class VideoFileTest : public QObject
{
    Q_OBJECT

    QTemporaryDir m_folder;
    std::string Path(const char* szName) const { return m_folder.filePath(szName).toStdString(); }

private slots:
    void bothContainersKeepTimesAndPictures()
    {
        Avlume::VideoWriter writer;
        // The colon has to pass as a plain part of the file name in the writer, the converter and
        // the reader.
        QVERIFY(writer.Open(Path("a:b.mp4"), {131, 75}, tBegin, 5));
        // The picture at 600 comes after the one at 2000. Write accepts it without an error but it
        // is left out, so seven of the eight remain. The grey level is the moment divided by 20,
        // which later tells which picture was found.
        for (const int iMoment : {0, 200, 400, 2000, 600, 2200, 2400, 3800}) // a gap, and one too late
            QVERIFY(writer.Write(Grey(iMoment / 20), iMoment));
        QVERIFY(writer.Close());

        Avlume::CAVIConverter converter;
        converter.setConvertParam(Path("a:b.mp4"), Path("a.avi"));
        QVERIFY(converter.startConvert(true));
        // The conversion may still be running when startConvert returns, so the progress is asked
        // again until it is complete or the time runs out.
        QTRY_COMPARE(converter.getProgress(), 100);

        // "ftyp" begins at byte 4 of an MP4 file and "AVI " at byte 8 of an AVI file, so twelve
        // bytes are enough for both.
        for (const auto& [szName, szMark] : {std::pair{"a:b.mp4", "ftyp"}, {"a.avi", "AVI "}}) {
            QFile file(m_folder.filePath(szName));
            QVERIFY(file.open(QIODevice::ReadOnly) && file.read(12).contains(szMark));
            Avlume::VideoReader reader;
            QVERIFY(reader.Open(Path(szName)));
            QCOMPARE(reader.FrameCount(), 7);
            QCOMPARE(reader.PictureSize(), QSize(130, 74));
            QCOMPARE(reader.Begin(), tBegin);
            // The last picture begins at 3800 and lasts 200 like the others, which makes 4000.
            QCOMPARE(reader.Milliseconds(), 4000);
            // A moment shows the latest picture that has begun. 2300 gives the one from 2200,
            // level 110; 1900 lies in the gap and gives the one from 400, level 20, where the late
            // picture would have given 30; 9000 is past the end and gives the last, level 190.
            // Lossy compression accounts for the tolerance of 3.
            for (const auto& [iMoment, iLevel] : {std::pair{2300, 110}, {0, 0}, {1900, 20}, {9000, 190}})
                QVERIFY(std::abs(qGray(reader.PictureAt(iMoment).pixel(60, 40)) - iLevel) <= 3);
        }
    }

    void fullDiskLeavesAPlayableFile()
    {
        // This limit stays to the end of the test, so reading has to work while the disk is still
        // full.
        const SmallDisk disk(400'000);
        Avlume::VideoWriter writer;
        QVERIFY(writer.Open(Path("full.mp4"), {130, 74}, tBegin));
        int iFrames = 0;
        // Pictures come every 40 ms, 25 to a second. The bound of 1000 ends the loop if the limit
        // does not work, and the check below then fails.
        while (iFrames < 1000 && writer.Write(Noise(), iFrames * 40))
            ++iFrames;
        QVERIFY(iFrames < 1000);
        // Close reports the loss even though what is on the disk can be played.
        QVERIFY(!writer.Close());

        Avlume::VideoReader reader;
        QVERIFY(reader.Open(Path("full.mp4")));
        // Write had accepted the pictures of the last second before they reached the disk. If 75
        // were accepted, for instance, the file holds 50.
        QCOMPARE(reader.FrameCount(), iFrames - 25); // all but the second that did not fit
        // The very end of the film must still give a picture.
        QVERIFY(!reader.PictureAt(reader.Milliseconds()).isNull());
    }

    // The test of the same name runs once for each row, with so many bytes of room and the
    // expected answer of Open.
    void fullDiskLeavesNoStub_data()
    {
        QTest::addColumn<int>("iRoom");
        QTest::addColumn<bool>("bOpens");
        QTest::newRow("not even the header") << 100 << false;
        QTest::newRow("the header, but no picture") << 2000 << true;
    }

    void fullDiskLeavesNoStub()
    {
        QFETCH(int, iRoom);
        Avlume::VideoWriter writer;
        std::optional<SmallDisk> disk(std::in_place, iRoom);
        const bool bOpened = writer.Open(Path("stub.mp4"), {130, 74}, tBegin);
        // Called even when Open has failed, as in the first row, so Write and Close must bear a
        // writer that is not open.
        writer.Write(Noise(), 0);
        const bool bKept = writer.Close();
        disk.reset(); // the test's own report may go into a file
        // Compares with the column "bOpens" of the current row.
        QTEST(bOpened, "bOpens");
        QVERIFY(!bKept && !QFile::exists(m_folder.filePath("stub.mp4")));
    }

    void fullDiskKeepsTheOlderPicture()
    {
        for (const char* szName : {"still.jpg", "still.bmp"}) {
            const QImage picture = Noise();
            QVERIFY(Avlume::SavePicture(picture, Path(szName)));
            // The same picture needs the same number of bytes again, so the second save fails at
            // its last byte, the hardest place to notice it.
            std::optional<SmallDisk> disk(std::in_place, QFileInfo(m_folder.filePath(szName)).size() - 1);
            const bool bSaved = Avlume::SavePicture(picture, Path(szName));
            disk.reset();
            QVERIFY(!bSaved);
            QCOMPARE(QImage(m_folder.filePath(szName)).size(), picture.size());
        }
    }

    void fullDiskLeavesWholeSamples()
    {
        // One hundred samples of two bytes make 200 bytes.
        const std::vector<std::int16_t> vecSamples(100);
        Avlume::WaveFile sound;
        // The header of 44 bytes and the first block need 244, both blocks 444. With 301 the
        // second block breaks off in the middle of a sample, and that piece has to be cut away
        // again.
        std::optional<SmallDisk> disk(std::in_place, 301);
        const bool bCutShort = sound.Open(Path("sound.wav")) &&
                               sound.Write(vecSamples) == Avlume::WriteState::Fine &&
                               sound.Write(vecSamples) == Avlume::WriteState::DiskFull;
        disk.reset();
        QVERIFY(bCutShort);
        QFile file(m_folder.filePath("sound.wav")); // as it stays when the process dies now
        // In this header the length of the sound data stands at byte 40, little-endian. It must be
        // right already, as the file has not been closed.
        QVERIFY(file.open(QIODevice::ReadOnly) && file.seek(40));
        QCOMPARE(file.size(), 44 + 200);
        QCOMPARE(qFromLittleEndian<quint32>(file.read(4).constData()), 200U);
    }

    void fileWithoutPicturesIsRefused()
    {
        Avlume::VideoWriter writer;
        QVERIFY(writer.Open(Path("empty.mp4"), {64, 48}, tBegin));
        // The answer is left unchecked. What counts is that the reader refuses whatever is left,
        // and that the writer can be opened again after it.
        writer.Close();
        QVERIFY(!Avlume::VideoReader().Open(Path("empty.mp4")));
        QVERIFY(!writer.Open(Path("no/folder.mp4"), {64, 48}, tBegin));
    }
};

TEST_MAIN(VideoFileTest)
#include "VideoFileTest.moc"
