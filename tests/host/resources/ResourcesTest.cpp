// What the modules name must be there: their images load, and no text reaches a guard as a key.

#include "support/TestMain.h"

#include <resources/ClientLook.h>
#include <resources/KeyTranslator.h>

namespace {

// Every match's first group in the sources and forms of the modules.
QSet<QString> FindInModules(const QRegularExpression& rxWanted)
{
    // A set, so that a name used in many places is checked once.
    QSet<QString> setFound;
    // The test's own source lies three folders below the root, so the search does not depend on
    // where the program is started.
    const QDir root(QFileInfo(QFINDTESTDATA("ResourcesTest.cpp")).dir().filePath("../../.."));
    for (const char* szFloor : {"Trailmark", "playwindow", "host/KestroGUIToolkit", "host/resources"}) {
        QDirIterator files(root.filePath(szFloor), {"*.cpp", "*.h", "*.ui", "*.qss"}, QDir::Files,
                           QDirIterator::Subdirectories);
        while (files.hasNext()) {
            QFile file(files.next());
            if (!file.open(QIODevice::ReadOnly))
                continue;
            // The wanted text must be in group 1 of the pattern, whatever else the pattern matches
            // around it.
            for (auto it = rxWanted.globalMatch(QString::fromUtf8(file.readAll())); it.hasNext();)
                setFound.insert(it.next().captured(1));
        }
    }
    return setFound;
}

// A word of random letters has no vowel, or capitals that are no abbreviation of the trade.
bool ReadsLikeAKey(const QString& strText)
{
    // Words in capitals pass only if they are listed here; a new abbreviation in the texts has to
    // be added.
    static const QSet<QString> setAbbreviations = {"PTZ", "FOV", "IP", "IO",  "AC",  "DC", "MB",
                                                   "OK",  "ID",  "K",  "VCA", "POE", "HDD"};
    // The y counts as a vowel, so that words such as type or sky are not suspected.
    static const QRegularExpression rxVowel("[aeiouy]");
    static const QRegularExpression rxInnerCapital("[a-z][A-Z]");
    static const QRegularExpression rxBetween("[^A-Za-z]+");
    for (const QString& strWord : strText.split(rxBetween, Qt::SkipEmptyParts)) {
        // A single capital is no abbreviation, so a lone letter goes on to the rules for ordinary
        // words and passes them.
        const bool bCapitals = strWord.size() > 1 && strWord == strWord.toUpper();
        // A word in capitals is looked up: PTZ passes, STMJUDYG does not. Any other word is
        // suspect when a capital follows a small letter, as in OpenDoor; PoE is the one exception.
        if (bCapitals ? !setAbbreviations.contains(strWord)
                      : strWord.contains(rxInnerCapital) && strWord != "PoE")
            return true;
        // Short words are spared because units such as px have no vowel either.
        if (!bCapitals && strWord.size() > 3 && !strWord.toLower().contains(rxVowel))
            return true;
    }
    // The client's own prefix gives a key away even when each of its words reads well.
    return strText.contains("Kestro_Client");
}

} // namespace

class ResourcesTest : public QObject
{
    Q_OBJECT

private slots:
    void imagesLoad()
    {
        int iImages = 0;
        QDirIterator files(":/", {"*.svg", "*.png", "*.gif"}, QDir::Files, QDirIterator::Subdirectories);
        while (files.hasNext()) {
            const QString strPath = files.next();
            // Qt brings resources of its own, which are not the client's to check.
            if (strPath.startsWith(":/qt-project.org"))
                continue;
            // A null pixmap means that the file is damaged or that no plugin for its format was
            // found.
            QVERIFY2(!QPixmap(strPath).isNull(), qPrintable(strPath));
            ++iImages;
        }
        // If the resources were not linked in, the loop would find nothing and pass; the count
        // prevents that.
        QVERIFY(iImages > 233);
    }

    void modulesNameNoMissingFile()
    {
        // The pattern wants a whole path with its ending. A path with a place such as %1 does not
        // match, because the percent sign is not among its characters; the direction cursors,
        // whose names are built that way, have a test of their own.
        for (const QString& strPath :
             FindInModules(QRegularExpression("(:/[\\w./-]+\\.(?:svg|png|gif|qss))")))
            QVERIFY2(QFile::exists(strPath), qPrintable(strPath));
    }

    void directionCursorsDiffer()
    {
        QVector<QImage> vecSeen;
        for (const char* szName :
             {"Up", "UpRight", "Right", "DownRight", "Down", "DownLeft", "Left", "UpLeft", "Auto"}) {
            const QImage cursor(
                QString(":/Kestro/PTZ/Images/Public/Component/PTZ/Ptz%1Cursor.png").arg(szName));
            // Images are compared by their pixels, so two directions that share one drawing under
            // different names are caught.
            QVERIFY2(!vecSeen.contains(cursor), szName);
            vecSeen.append(cursor);
        }
    }

    void disabledIconsAreFaint()
    {
        // The look has to be in place before the icons are drawn, since the test is about how they
        // appear under it.
        host::ApplyClientLook(*qApp);
        const auto mostOpaque = [](QIcon::Mode mode) {
            const QImage icon = QIcon(":/Symbols/snapshot.svg").pixmap(24, 24, mode).toImage();
            int iAlpha = 0;
            // One counter walks all pixels row by row: with a width of 24, i = 50 is column 2 of
            // row 2.
            for (int i = 0; i < icon.width() * icon.height(); ++i)
                iAlpha = std::max(iAlpha, icon.pixelColor(i % icon.width(), i / icon.width()).alpha());
            return iAlpha;
        };
        // For an icon whose strongest pixel is fully opaque, 255, the disabled one must stay below
        // 127.
        QVERIFY(mostOpaque(QIcon::Disabled) < mostOpaque(QIcon::Normal) / 2);
    }

    void textsReadLikeEnglish_data()
    {
        QTest::addColumn<QString>("context");
        QTest::addColumn<QString>("key");
        QTest::addColumn<QString>("text");
        // The first word keeps its capital and the others lose theirs, except an abbreviation such
        // as PTZ.
        QTest::newRow("split at its capitals") << "CLiveViewMenuMgr"
                                               << "OpenPTZControl"
                                               << "Open PTZ control";
        // The %1 must come through whole, with a blank on either side, or the caller's arg would
        // have no place to fill.
        QTest::newRow("place for a value") << "X"
                                           << "MovedTo%1Px"
                                           << "Moved to %1 px";
        // Splitting this key would leave its random letters in the text, so it has a text of its
        // own.
        QTest::newRow("own text") << "QObject"
                                  << "SetUpControlToTrackTlqYojHCX"
                                  << "Tracking";
        // The same key can mean something else in another context, so the context has to be looked
        // at before the key is split.
        QTest::newRow("own text of a context") << "Trailmark::PlateTableModel"
                                               << "DeviceName"
                                               << "Licence plate";
        QTest::newRow("blanks at the ends") << "X"
                                            << "douhao"
                                            << ", ";
        // A text that already has blanks is no key and must come back untouched, its capitals
        // included.
        QTest::newRow("no key") << "X"
                                << "Gate PTZ at North"
                                << "Gate PTZ at North";
        // For a context of Qt's own the translator answers with nothing, which leaves Qt to its
        // own text.
        QTest::newRow("Qt's own") << "QPlatformTheme"
                                  << "SaveAll" << QString();
    }

    void textsReadLikeEnglish()
    {
        QFETCH(QString, context);
        QFETCH(QString, key);
        QFETCH(QString, text);
        const host::KeyTranslator translator;
        QCOMPARE(translator.translate(context.toUtf8(), key.toUtf8(), nullptr, -1), text);
    }

    void noTextOfTheModulesReadsLikeAKey()
    {
        const host::KeyTranslator translator;
        // The check is tried on a known bad key first. If it suspected nothing, the loop below
        // would pass whatever the texts were.
        QVERIFY(ReadsLikeAKey(host::KeyTranslator::SplitKey("HideExhaustInformatiSTMJUDYG")));
        // Keys in calls of tr and its kin and in forms, and the client's own anywhere.
        const QRegularExpression rxKeys("(?|(?:\\b[Tt]r\\(\"|TR_NOOP\\(\"|<string>)([A-Za-z][\\w%+.-]+)[\"<]"
                                        "|\"(Kestro_Client[^\"]+)\")");
        // The pattern starts with a branch reset, so both alternatives put their key into group 1,
        // the one FindInModules collects. Keys of the first kind hold no blanks, which leaves
        // plain sentences out.
        for (const QString& strKey : FindInModules(rxKeys)) {
            // A match does not tell its context, so every key is tried under X, where the general
            // rules apply.
            const QString strText = translator.translate("X", strKey.toUtf8(), nullptr, -1);
            QVERIFY2(!ReadsLikeAKey(strText), qPrintable(strKey + " -> " + strText));
        }
    }
};

TEST_MAIN(ResourcesTest)
#include "ResourcesTest.moc"
