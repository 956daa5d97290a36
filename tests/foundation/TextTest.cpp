// Names, code page, times and ids.
#include "support/TestMain.h"

#include <Fundra/Fundra.h>
#include <ULM/ULM.h>

// The tests share one process-wide setting, the local code page, which the conversions and the ULM
// file calls both go by. A test may change it freely, because cleanup puts it back.
class TextTest : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test runs this after each test function, a failed one too, so the GBK set by one test
    // does not reach the next.
    void cleanup() { Fundra::SetLocalCodePage("UTF-8"); }

    void invalidCharactersAreErasedOrReplaced()
    {
        // Eleven unwanted characters stand between twelve letters. The opening curly quote takes
        // three bytes in UTF-8 but must give one underscore, not three.
        const std::string name = "a/b\\c:d*e?f\"g<h>i|j\u201Ck\nl";
        QCOMPARE(Fundra::StringUtil::StringEraseInvalidChar(name), std::string("abcdefghijkl"));
        QCOMPARE(Fundra::StringUtil::StringReplaceInvalidChar(name), std::string("a_b_c_d_e_f_g_h_i_j_k_l"));
        // The closing curly quote stays although the opening one above is removed.
        const std::string good = "东门 \u201D-1.mp4";
        QCOMPARE(Fundra::StringUtil::StringEraseInvalidChar(good), good);
        // Cut, too long for its letter, half of a pair.
        for (const char* szBad : {"\xE4\xB8", "\xC0\xAF", "\xED\xA0\x80", "\xFF"})
            QCOMPARE(Fundra::StringUtil::StringEraseInvalidChar("东" + std::string(szBad) + "门"),
                     std::string("东门"));
    }

    void longNamesLoseTheirMiddle()
    {
        // These letters take one, two, three and four bytes in UTF-8, so the names have 303, 603,
        // 903 and 1203 bytes, and a cut at a fixed byte would split some of them.
        for (const QString strLetter : {"x", "Ж", "门", "🚗"}) {
            const std::string strLong = "a" + strLetter.repeated(300).toStdString() + " 2";
            const std::string strName = Fundra::StringUtil::StringReplaceInvalidChar(strLong);
            QVERIFY(strName.size() <= 200 && strName.starts_with("a") && strName.ends_with(" 2"));
            // Erasing drops broken bytes, as the test above shows, so an unchanged name proves
            // that no letter was cut in two.
            QCOMPARE(Fundra::StringUtil::StringEraseInvalidChar(strName), strName);
        }
    }

    void longTextsAreFormattedWhole()
    {
        // The result has 5005 characters, so it must not depend on a buffer of a fixed, smaller
        // size.
        const std::string text(5000, 'x');
        QCOMPARE(Fundra::StringUtil::FormatString("[%s] %d", text.c_str(), -7), "[" + text + "] -7");
    }

    void codePageConvertsBothWays()
    {
        QCOMPARE(Fundra::UTF8ToLocal("东门"), std::string("东门"));
        QVERIFY(Fundra::SetLocalCodePage("GBK"));
        // An unknown name is refused and GBK stays in force, as the conversions below need it.
        QVERIFY(!Fundra::SetLocalCodePage("no such page"));
        QCOMPARE(Fundra::UTF8ToLocal("\u201C东"), std::string("\xA1\xB0\xB6\xAB"));
        QCOMPARE(Fundra::LocalToUTF8("\xA1\xB0\xB6\xAB"), std::string("\u201C东"));
        // The car has no GBK code. Its four bytes become a single question mark.
        QCOMPARE(Fundra::UTF8ToLocal("a🚗b"), std::string("a?b"));
        // The two bytes of the last letter land at 1000 and 1001, where a result sized too tightly
        // would lose them.
        const std::string longText(1000, 'x');
        QCOMPARE(Fundra::UTF8ToLocal(longText + "东"), longText + "\xB6\xAB");
        // The first byte of a pair without its second must not be read past the end of the text.
        QCOMPARE(Fundra::LocalToUTF8("a\xB6"), std::string("a?"));
    }

    void filePathsFollowTheCodePage()
    {
        QTemporaryDir folder;
        const QString path = folder.filePath("东门.txt");
        // The unnamed QFile closes at the end of the statement and leaves an empty file under its
        // Unicode name.
        QVERIFY(QFile(path).open(QIODevice::WriteOnly));
        Fundra::SetLocalCodePage("GBK");
        // From here the same file is named by GBK bytes, which ULM has to turn back into the name
        // on the disk.
        const std::string local = Fundra::UTF8ToLocal(path.toStdString());
        QCOMPARE(ULM_AccessFile(local), 0);
        QVERIFY(ULM_RenameFile(local, local + "2"));
        // ULM_AccessFile answers 0 when the file is there, while renaming and deleting answer true
        // on success.
        QVERIFY(ULM_AccessFile(local) != 0);
        QVERIFY(ULM_DeleteFile(local + "2"));
        QVERIFY(!ULM_DeleteFile(local + "2"));
    }

    void timesAreLocal()
    {
        // POSIX counts this offset westwards, so the minus sign means 5:30 ahead of UTC, and
        // second 0 is half past five in the morning.
        qputenv("TZ", "UTC-5:30");
        // Makes the C library read the changed TZ before the conversions use it.
        tzset();
        using namespace Fundra::TimeUtil;
        QCOMPARE(TimeT2StrShortDatetime(0), std::string("19700101053000"));
        QCOMPARE(TimeT2StrDatetime(0), std::string("1970-01-01 05:30:00"));
        QCOMPARE(TimeT2LocalTimeStrISO(0), std::string("1970-01-01T05:30:00+05:30"));
    }

    void idsAreGuids()
    {
        const QString id = QString::fromStdString(Fundra::GuidUtil::CreateGuid());
        // QUuid also reads ids in braces, which have 38 characters. The length of 36 admits just
        // the digits and four hyphens.
        QVERIFY2(!QUuid::fromString(id).isNull() && id.size() == 36, qPrintable(id));
        QVERIFY(id.toStdString() != Fundra::GuidUtil::CreateGuid());
    }
};

PLAIN_TEST_MAIN(TextTest)
#include "TextTest.moc"
