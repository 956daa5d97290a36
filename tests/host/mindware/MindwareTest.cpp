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
        const std::string strPlates = "AB 123,<粤B>&\"";
        {
            CClientConfigManager manager;
            manager.SetFile(strFile);
            QVERIFY(!manager.GetClientConfig(13));
            QVERIFY(manager.SaveConfigXml(13, strPlates, true));
            QVERIFY(manager.SaveConfigXml(10, "1", false));
            QCOMPARE(manager.GetClientConfig(10)->strValue, std::string("1"));
        }
        CClientConfigManager manager;
        manager.SetFile(strFile);
        QCOMPARE(manager.GetClientConfig(13)->strValue, strPlates);
        QVERIFY(!manager.GetClientConfig(10));
        manager.SetFile(folder.filePath("missing/settings.xml"));
        QVERIFY(!manager.SaveConfigXml(13, "x", true));
    }

    void platesHoldOnlyTheirSigns_data()
    {
        QTest::addColumn<int>("kind");
        QTest::addColumn<QString>("plate");
        QTest::addColumn<bool>("accepted");
        QTest::newRow("letters, digits, blank, hyphen") << 14 << "HH-AB 123" << true;
        QTest::newRow("the separator of saved lists") << 14 << "AB,12" << false;
        QTest::newRow("Chinese sign") << 8 << "粤B12345" << true;
        QTest::newRow("Chinese sign elsewhere") << 14 << "粤B12345" << false;
        QTest::newRow("16 signs") << 14 << QString(16, 'A') << true;
        QTest::newRow("17 signs") << 14 << QString(17, 'A') << false;
    }

    void platesHoldOnlyTheirSigns()
    {
        QFETCH(int, kind);
        QFETCH(QString, plate);
        QFETCH(bool, accepted);
        int iCursor = 0;
        QCOMPARE(ARegExpValidator(kind).validate(plate, iCursor) == QValidator::Acceptable, accepted);
    }
};

TEST_MAIN(MindwareTest)
#include "MindwareTest.moc"
