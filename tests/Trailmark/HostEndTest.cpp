// A host that ends without closing the module leaves no task on its devices, and no picture that still runs.

#include "TrackingSite.h"

#include <linkwell/VehicleTasks.h>

using namespace tracking;

class HostEndTest : public QObject
{
    Q_OBJECT

private slots:
    void EverythingEndsWithTheApplication()
    {
        int argc = 1;
        char name[] = "host";
        char* argv[] = {name, nullptr};
        auto application = std::make_unique<QApplication>(argc, argv);
        BuildSite();
        SaveSettings("0", "dev-1,dev-2", "AB 1");
        static auto* const client = new Client; // never deleted
        QTRY_VERIFY(client->Module().findChild<mindware::MovieBtn*>()->isChecked());
        QVERIFY(linkwell::IsPlateWatched("dev-1", "AB 1"));

        Site().Delay("kapletRequest", "dev-2", 4000); // longer than the view waits
        application.reset();
        for (const char* device : {"dev-1", "dev-2"})
            QVERIFY(!linkwell::IsPlateWatched(device, "AB 1"));
        QCOMPARE(Calls("StartPreview").size(), 3);
        QCOMPARE(Calls("StopPreview").size(), 3);
    }
};

int main(int argc, char** argv)
{
    testsupport::ChoosePlatform(argv[0]);
    HostEndTest test;
    return testsupport::Run(test, argc, argv);
}
#include "HostEndTest.moc"
