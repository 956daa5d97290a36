/*
 * Starts the built client as a process of its own and judges it from outside: by its exit code,
 * its error output, the picture it saves and the settings it writes. Run() waits for the end and
 * leaves the results in m_client and m_strErrors, which the tests read afterwards. The temporary
 * folder is shared by the tests and serves as the client's configuration folder, so a settings
 * file written by one is there for the next.
 */
#include "support/SmallDisk.h"
#include "support/TestMain.h"

#include <QtCore/QProcess>
#include <QtGui/QImage>
#include <QtGui/QScreen>

// Runs the client as a user starts it, with the tracking module and its live pictures.
class ClientScreenTest : public QObject
{
    Q_OBJECT

private slots:
    // The client inherits this environment, which keeps it away from the user's own settings.
    void initTestCase() { qputenv("XDG_CONFIG_HOME", m_folder.path().toLocal8Bit()); }

    void playsTheSceneAndEnds()
    {
        const QString strPicture = m_folder.filePath("client.png");
        Run({"--picture", strPicture, "--seconds", "0", "--config", m_folder.path()});
        QCOMPARE(m_client.exitStatus(), QProcess::NormalExit);
        QVERIFY2(m_client.exitCode() == 0, qPrintable(m_strErrors));
        const QImage picture(strPicture);
        QCOMPARE(picture.size(), QGuiApplication::primaryScreen()->size());
        QVERIFY2(CountColors(picture) > 5000, "no live picture is seen");
        QFile settings(m_folder.filePath("modules.xml"));
        QVERIFY(settings.open(QIODevice::ReadOnly));
        const QByteArray xml = settings.readAll();
        QVERIFY(xml.contains("dev-gate") && !xml.contains("dev-back")); // which is offline
    }

    void leavesNoPictureThatIsCut()
    {
        const QString strPicture = m_folder.filePath("cut.png");
        {
            // Lives only as long as the run, so the checks below are made without the small disk.
            const SmallDisk disk(20'000);
            Run({"--picture", strPicture, "--seconds", "0"});
        }
        QVERIFY(m_client.exitCode() != 0);
        QVERIFY2(m_strErrors.contains("could not be saved"), qPrintable(m_strErrors));
        // Neither the picture nor its unfinished ".part" file may remain.
        QVERIFY(!QFile::exists(strPicture) && !QFile::exists(strPicture + ".part"));
    }

    void saysWhatFailed_data()
    {
        QTest::addColumn<QStringList>("arguments");
        QTest::addColumn<QString>("sentence");
        QTest::newRow("picture") << QStringList{"--picture", "/nowhere/client.png", "--seconds", "0"}
                                 << "could not be saved";
        QTest::newRow("size") << QStringList{"--size", "big"} << "does not take";
        QTest::newRow("name") << QStringList{"--offline", "Moon@3"} << "Cameras: Main gate, ";
        QTest::newRow("right") << QStringList{"--forbid", "Gate camera@fly"} << "view, ptz";

        // The user's own choice stays, although it is only the camera that is offline.
        QFile settings(m_folder.filePath("modules.xml"));
        // Qt Test calls this function once before the rows run, so the file is ready when the last
        // row starts the client with it.
        QVERIFY(settings.open(QIODevice::WriteOnly));
        settings.write(R"(<configs><config key="11">dev-back</config></configs>)");
        QTest::newRow("no frame") << QStringList{"--picture", m_folder.filePath("black.png"),
                                                 "--seconds", "0",
                                                 "--config",  m_folder.path()}
                                  << "No camera showed a picture";
    }
    void saysWhatFailed()
    {
        QFETCH(QStringList, arguments);
        QFETCH(QString, sentence);
        Run(arguments);
        // Checked apart from the exit code, since a crash would also give one that is not 0.
        QCOMPARE(m_client.exitStatus(), QProcess::NormalExit);
        QVERIFY(m_client.exitCode() != 0);
        QVERIFY2(m_strErrors.contains(sentence), qPrintable(m_strErrors));
    }

private:
    void Run(const QStringList& lstArguments)
    {
        m_client.start(QCoreApplication::applicationDirPath() + "/client", lstArguments);
        // Also fails when the program cannot be started. It leaves only this function, and
        // m_strErrors then keeps the text of the run before.
        QVERIFY2(m_client.waitForFinished(60000), "the client is missing or does not end");
        m_strErrors = QString::fromUtf8(m_client.readAllStandardError());
    }

    // The client's own look has a few hundred.
    static int CountColors(const QImage& picture)
    {
        // Looks at every second pixel both ways, a quarter of them: 960 x 540 for a picture of
        // 1920 x 1080.
        QSet<QRgb> setColors;
        for (int y = 0; y < picture.height(); y += 2)
            for (int x = 0; x < picture.width(); x += 2)
                setColors.insert(picture.pixel(x, y));
        return setColors.size();
    }

    QTemporaryDir m_folder;
    QProcess m_client;
    QString m_strErrors;
};

TEST_MAIN(ClientScreenTest)
#include "ClientScreenTest.moc"
