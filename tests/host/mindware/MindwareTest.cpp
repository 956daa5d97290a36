/*
 * Checks how client settings are kept in an XML file and how plate input is tidied. The settings
 * tests let one manager write and another read, since a value that merely stayed in memory would
 * prove nothing. They cover clients that share a file, folders that do not exist and files with
 * damaged XML, where the notices shown to the user are counted as well. The plate tests run a
 * validator over rows of data.
 */
#include "support/Host.h"
#include "support/TestMain.h"

#include <mindware/mindware.h>

using namespace mindware;

class MindwareTest : public QObject
{
    Q_OBJECT

private slots:
    void savedSettingsOutliveTheProgram()
    {
        QTemporaryDir folder;
        const QString strFile = folder.filePath("settings.xml");
        // The value holds the signs that XML gives a meaning of its own, and a Chinese one, so it
        // survives only if it is escaped and encoded properly.
        const std::string strPlates = "AB 123,<粤B>&\"";
        {
            CClientConfigManager manager;
            manager.SetFile(strFile);
            QVERIFY(!manager.GetClientConfig(13));
            QVERIFY(manager.SaveConfigXml(13, strPlates, true));
            // With false the value lives in this manager alone: it can be read back below, but the
            // next manager does not find it.
            QVERIFY(manager.SaveConfigXml(10, "1", false));
            QCOMPARE(manager.GetClientConfig(10)->strValue, std::string("1"));
        }
        CClientConfigManager manager;
        manager.SetFile(strFile);
        QCOMPARE(manager.GetClientConfig(13)->strValue, strPlates);
        QVERIFY(!manager.GetClientConfig(10));
        QVERIFY(Notices().Notices().empty());

        manager.SetFile(folder.filePath("missing/settings.xml"));
        QVERIFY(!manager.SaveConfigXml(13, "x", true));
        // A second failed save adds no second notice, so a dialog that saves many values does not
        // flood the user.
        QVERIFY(!manager.SaveConfigXml(12, "y", true));
        QCOMPARE(Notices().Notices().size(), size_t(1));
    }

    // A save counts as a change only against what that client last knew. The second client loaded
    // gate and saves gate, so the first one's park stays in the file; its dock differs from the
    // loaded yard and is written.
    void severalClientsShareTheFile()
    {
        QTemporaryDir folder;
        CClientConfigManager first, second, later;
        first.SetFile(folder.filePath("settings.xml"));
        QVERIFY(first.SaveConfigXml(11, "gate", true) && first.SaveConfigXml(12, "yard", true));
        second.SetFile(folder.filePath("settings.xml"));
        QVERIFY(first.SaveConfigXml(11, "park", true));
        // A dialog saves all that it shows, changed or not.
        QVERIFY(second.SaveConfigXml(11, "gate", true) && second.SaveConfigXml(12, "dock", true));
        later.SetFile(folder.filePath("settings.xml"));
        QCOMPARE(later.GetClientConfig(11)->strValue, std::string("park"));
        QCOMPARE(later.GetClientConfig(12)->strValue, std::string("dock"));
    }

    void aDamagedFileIsKept_data()
    {
        QTest::addColumn<QByteArray>("end");
        // The first row has a bare ampersand, which is not valid XML; the second simply stops in
        // the middle of a value.
        QTest::newRow("stray sign") << QByteArray("A & B</config></configs>");
        QTest::newRow("cut") << QByteArray("AB 1");
    }
    void aDamagedFileIsKept()
    {
        QFETCH(QByteArray, end);
        // Entry 11 is complete before the damage begins and must be saved from it; entry 13 is
        // where the damage sits and must be dropped.
        const QByteArray xml = R"(<configs><config key="11">gate</config><config key="13">)" + end;
        QTemporaryDir folder;
        CClientConfigManager manager;
        // The second round damages the same file again. Its copy needs a new name, or it would
        // overwrite the first one.
        for (const char* szKept : {"settings.damaged", "settings.damaged-2"}) {
            QFile file(folder.filePath("settings"));
            // The file stays open while the manager reads it, so the bytes must be flushed first.
            QVERIFY(file.open(QIODevice::WriteOnly) && file.write(xml) && file.flush());
            Notices().ClearNotices();
            manager.SetFile(file.fileName());
            manager.SetFile(file.fileName()); // the next start finds what could be read, and says nothing
            QVERIFY(manager.WasFileThere());
            QCOMPARE(manager.GetClientConfig(11)->strValue, std::string("gate"));
            QVERIFY(!manager.GetClientConfig(13));
            QCOMPARE(Notices().Notices().size(), size_t(1));
            QFile kept(folder.filePath(szKept));
            QVERIFY(kept.open(QIODevice::ReadOnly));
            QCOMPARE(kept.readAll(), xml);
        }
    }

    void platesHoldOnlyTheirSigns_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<int>("kind");
        QTest::addColumn<QString>("plate");
        QTest::newRow("letters, digits, blank, hyphen") << "HH-AB 123" << 14 << "HH-AB 123";
        // Saved lists part their plates with commas, so a comma inside a plate would split it in
        // two on loading.
        QTest::newRow("the separator of saved lists") << "AB,12" << 14 << "AB 12";
        QTest::newRow("Chinese sign") << "粤B12345" << 8 << "粤B12345";
        QTest::newRow("umlaut") << "MÜ-AB 123" << 14 << "MÜ-AB 123";
        // Tab, dash and line end each become one blank. The length stays the same, which is why
        // the cursor can stay at 3.
        QTest::newRow("pasted with its line") << "\tMÜ–AB 123\n" << 14 << " MÜ AB 123 ";
    }

    void platesHoldOnlyTheirSigns()
    {
        QFETCH(QString, text);
        QFETCH(int, kind);
        int iCursor = 3;
        // The validator never turns the text away here: it rewrites it in place and accepts it, so
        // pasted text is not lost.
        QCOMPARE(ARegExpValidator(kind).validate(text, iCursor), QValidator::Acceptable);
        QTEST(text, "plate");
        QCOMPARE(iCursor, 3);
    }
};

TEST_MAIN(MindwareTest)
#include "MindwareTest.moc"
