// Entering and leaving the library, and the client's settings as signals.

#include "playwindow/PlayWindowContext.h"
#include "playwindow/PlayWindowEntry.h"
#include "playwindow/PublicSignalManager.h"
#include "playwindow/common/SdkError.h"
#include "support/TestMain.h"

#include <agorant/agorant.h>

using namespace KestroPlayWindow;
using Settings = agorant::CLocalDataManagerDelegate;

class PlayWindowContextTest : public QObject
{
    Q_OBJECT

private slots:
    void TellsChangedSettingsWhileEntered();
    void KnowsTheDeviceModelsErrors_data();
    void KnowsTheDeviceModelsErrors();
};

void PlayWindowContextTest::TellsChangedSettingsWhileEntered()
{
    CPlayWindowContext& context = CPlayWindowContext::Instance();
    QVERIFY(!context.GetVideoSystemConfig() && !context.GetToolbarConfig() && !context.GetLocalFile());

    Settings localData;
    InitPlayWindow(nullptr, &localData);
    QVERIFY(context.GetVideoSystemConfig());
    const auto* pSignals = CPublicSignalManager::Instance();
    QCOMPARE(CPublicSignalManager::CreateInstance(), pSignals);

    QSignalSpy spySwitch(pSignals, &CPublicSignalManager::SignalEnablePlayWindowToolBarChanged);
    agorant::VideoSettings settings = Settings::GetSettings();
    settings.bToolBarEnabled = !settings.bToolBarEnabled;
    Settings::SetSettings(settings);
    QCOMPARE(spySwitch.size(), 1);
    QCOMPARE(spySwitch.first().first().toBool(), settings.bToolBarEnabled);

    QSignalSpy spyLayout(pSignals, &CPublicSignalManager::SignalCustomPlayWindowToolBarChanged);
    kestro::ToolbarStruct toolbar;
    toolbar.abShow[0] = true;
    Settings::SetToolbar(toolbar);
    QCOMPARE(spyLayout.size(), 1);
    QVERIFY(spyLayout.first().first().value<kestro::ToolbarStruct>().abShow[0]);

    UninitPlayWindow();
    QVERIFY(!CPublicSignalManager::Instance() && !context.GetVideoSystemConfig());
    Settings::SetToolbar({}); // nobody listens any more
    UninitPlayWindow();
}

void PlayWindowContextTest::KnowsTheDeviceModelsErrors_data()
{
    QTest::addColumn<int>("code");
    QTest::addColumn<bool>("known");
    for (const int iCode : {0x100001, 0x500030, 0x500032, 0x50003D, 0x600005, 0x700005, 0x700007, 0x1400009})
        QTest::addRow("0x%x", iCode) << iCode << true;
    for (const int iCode : {-1, 0, 0x500031, 0x50003E, 0x600004, 0x700006, 0x140000A})
        QTest::addRow("0x%x", static_cast<unsigned>(iCode)) << iCode << false;
}

void PlayWindowContextTest::KnowsTheDeviceModelsErrors()
{
    QFETCH(int, code);
    QFETCH(bool, known);
    QCOMPARE(utilon::IsDeviceModelError(code), known);
}

TEST_MAIN(PlayWindowContextTest)
#include "PlayWindowContextTest.moc"
