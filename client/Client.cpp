/*
 * Runs the client from its arguments to its exit code. Look, settings file and site are prepared
 * first; then the module, the window and their helpers live on the stack while the event loop
 * runs. The code is 2 for a rehearsal that cannot be arranged, 1 for a picture run that failed or
 * had no tracking module, and otherwise what the event loop returned.
 */
#include "Client.h"

#include "AIModule.h"
#include "EndSignals.h"
#include "FirstSettings.h"
#include "LatePresses.h"
#include "MainWindow.h"
#include "Options.h"
#include "PictureRun.h"
#include "Rehearsal.h"

#include "agorant/SceneAlarms.h"
#include "mindware/mindware.h"

#include "resources/ClientLook.h"
#include "resources/KeyTranslator.h"
#include "site/DemoSite.h"

#include <QtCore/QDir>
#include <QtGui/QScreen>
#include <QtWidgets/QApplication>

#include <cstdio>
#include <optional>

namespace {

void ShowWindow(QWidget& window, const QSize& size)
{
    window.setWindowFlag(Qt::FramelessWindowHint);
    // A size with a width or height of 0 or less counts as empty and means the whole screen.
    if (size.isEmpty()) {
        window.setGeometry(window.screen()->geometry()); // also where no window manager does it
        window.showMaximized(); // some put a full screen in front of the client's other windows
    } else {
        window.setGeometry(QRect(window.screen()->geometry().topLeft(), size));
        window.show();
    }
}

} // namespace

int RunClient(const QStringList& lstArguments)
{
    const Options options = ReadOptions(lstArguments);

    host::ApplyClientLook(*qApp);
    host::KeyTranslator translator;
    QApplication::installTranslator(&translator);

    // Comes before WriteFirstSettings, which asks whether this file was there.
    if (!options.strConfigFolder.isEmpty()) {
        QDir().mkpath(options.strConfigFolder);
        KestroGUIToolkit::CUiSingleton<mindware::CClientConfigManager>::Instance()->SetFile(
            options.strConfigFolder + "/modules.xml");
    }
    host::BuildDemoSite();
    for (const Rehearsal& rehearsal : options.lstRehearsals) {
        if (const QString strWrong = Arrange(rehearsal); !strWrong.isEmpty()) {
            std::fprintf(stderr, "--%s: %s\n", qPrintable(rehearsal.strOption), qPrintable(strWrong));
            return 2;
        }
    }
    WriteFirstSettings();

    const LatePresses latePresses;
    // Locals are destroyed in reverse order, so what is given the window goes before it, and the
    // window before its module.
    const AIModule module("Trailmark");
    MainWindow window(module);
    const EndSignals endSignals(window);
    window.ShowPage(options.page); // first, for a page starts its cameras when it is shown
    ShowWindow(window, options.size);

    const agorant::SceneAlarms alarms;

    std::optional<PictureRun> pictureRun;
    if (!options.strPicture.isEmpty())
        pictureRun.emplace(options.strPicture, options.iSeconds, window);
    const int iResult = QApplication::exec();
    if (pictureRun && !pictureRun->GetFailure().isEmpty()) {
        std::fprintf(stderr, "%s\n", qPrintable(pictureRun->GetFailure()));
        return 1;
    }
    // Only a picture run makes a missing module an error; otherwise the client runs on without it.
    if (pictureRun && !module.IsLoaded()) {
        std::fprintf(stderr, "The tracking module could not be loaded. %s\n", qPrintable(module.GetError()));
        return 1;
    }
    return iResult;
}
