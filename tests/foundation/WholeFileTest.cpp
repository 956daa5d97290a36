// A file gets its name only when it is whole, and an older one goes only then.
#include "support/SmallDisk.h"
#include "support/TestMain.h"

#include <Fundra/WholeFile.h>

#include <cerrno>
#include <optional>

using Fundra::CWholeFile;

// Each test gets an empty folder from init, and the helpers at the end take names within that
// folder.
class WholeFileTest : public QObject
{
    Q_OBJECT

private slots:
    void getsItsNameAtTheEnd()
    {
        CWholeFile file(Path("film"));
        QVERIFY(file.Open() && file.Write("half"));
        // Until Finish the bytes lie under the name with ".part" added, so nobody meets half a
        // file under the real name.
        QCOMPARE(Names(), QStringList("film.part"));
        // SizeSoFar is asked by the final name, though the four bytes are still in the part file.
        QCOMPARE(CWholeFile::SizeSoFar(Path("film")), std::uintmax_t(4));

        // Open refuses in two situations with the same errno: first because another writer is at
        // work, then, after Finish, because the name itself is taken.
        CWholeFile second(Path("film")); // while the first one writes it
        QVERIFY(!second.Open() && errno == EEXIST);
        QVERIFY(file.Write("whole") && file.Finish());
        QVERIFY(!second.Open() && errno == EEXIST);
        QCOMPARE(Names(), QStringList("film"));
        QCOMPARE(Read("film"), QByteArray("halfwhole"));

        // The unnamed object lives to the end of the whole expression, so errno is read before its
        // destructor runs.
        QVERIFY(!CWholeFile(Path("no/folder")).Open() && errno == ENOENT);
    }

    void whatADeadClientLeftIsWrittenAnew()
    {
        QFile left(m_folder->filePath("film.part"));
        // These sixteen bytes must go before the three new ones are written, or the file would
        // read "newong beginning".
        QVERIFY(left.open(QIODevice::WriteOnly) && left.write("a long beginning"));
        left.close();
        {
            CWholeFile file(Path("film"));
            QVERIFY(file.Open() && file.Write("new"));
            QVERIFY(file.Finish());
        }
        QCOMPARE(Read("film"), QByteArray("new"));
        QCOMPARE(Names(), QStringList("film"));
    }

    // Unlike Open, Save may replace a file that exists, but the old one must outlive a save that
    // fails.
    void failureKeepsTheOlderFile()
    {
        QVERIFY(CWholeFile::Save(Path("settings"), "old"));
        // The link's target is relative to its own folder. Saving through the link must change
        // "settings" and leave the link a link.
        QVERIFY(QFile::link("settings", m_folder->filePath("link")));
        // Five bytes fit: "newer" just does, "newest" with six does not. The optional lets the
        // limit be lifted before the checks.
        std::optional<SmallDisk> disk(std::in_place, 5);
        const bool bFits = CWholeFile::Save(Path("link"), "newer");
        const bool bTooLong = CWholeFile::Save(Path("settings"), "newest");
        CWholeFile ignored(Path("film")); // by whoever does not look at what Write answers
        // Finish is reached just when Write has failed, and it must then fail too, so the object
        // has to remember the failed write.
        const bool bIgnored = ignored.Open() && (ignored.Write("too long") || ignored.Finish());
        disk.reset();
        QVERIFY(bFits && !bTooLong && !bIgnored);
        QCOMPARE(Read("settings"), QByteArray("newer"));
        QVERIFY(QFileInfo(m_folder->filePath("link")).isSymLink());
    }

    // Runs before each test. Emplacing deletes the folder of the test before, with all that is in
    // it.
    void init() { m_folder.emplace(); }

private:
    std::string Path(const char* szName) const { return m_folder->filePath(szName).toStdString(); }
    QStringList Names() const { return QDir(m_folder->path()).entryList(QDir::Files); }
    // A missing file reads as empty, so compare with contents that are not empty.
    QByteArray Read(const char* szName) const
    {
        QFile file(m_folder->filePath(szName));
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }

    std::optional<QTemporaryDir> m_folder;
};

PLAIN_TEST_MAIN(WholeFileTest)
#include "WholeFileTest.moc"
