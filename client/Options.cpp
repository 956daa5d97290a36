#include "Options.h"

#include <QtCore/QCommandLineParser>
#include <QtCore/QStandardPaths>

#include <cstdio>
#include <cstdlib>

namespace {

[[noreturn]] void Refuse(const QString& strOption, const QString& strValue)
{
    std::fprintf(stderr, "--%s does not take \"%s\"; see --help.\n", qPrintable(strOption),
                 qPrintable(strValue));
    std::exit(2);
}

} // namespace

Options ReadOptions(const QStringList& lstArguments)
{
    QCommandLineParser parser;
    parser.addHelpOption();
    parser.addOptions({
        {"picture", "Save what the screen shows after some seconds, and end.", "file"},
        {"seconds", "How long the scene plays before the picture is taken.", "n", "12"},
        {"size", "Size of the window, such as 1366x768, instead of the whole screen.", "size"},
        {"page", "The page to begin with: tracking, live or notices.", "page", "tracking"},
        {"config", "Folder for the client's settings; with --picture there is none unless you name one.",
         "folder"},
        {"offline", "A device loses its line for a while, such as \"Gate camera@20\".", "device@seconds"},
        {"forbid",
         "The user lacks a right, such as \"Lobby@view\"; others are ptz, snapshot, recording and sound.",
         "camera@right"},
    });
    parser.process(lstArguments);

    Options options;
    options.strPicture = parser.value("picture");
    options.strConfigFolder = parser.value("config");
    if (options.strConfigFolder.isEmpty() && options.strPicture.isEmpty())
        options.strConfigFolder = QStandardPaths::writableLocation(QStandardPaths::AppConfigLocation);

    options.lstOutages = parser.values("offline");
    options.lstRefusals = parser.values("forbid");

    bool bNumber = false;
    options.iSeconds = parser.value("seconds").toInt(&bNumber);
    if (!bNumber || options.iSeconds < 0)
        Refuse("seconds", parser.value("seconds"));
    if (parser.isSet("size")) {
        const QStringList lstSize = parser.value("size").split('x');
        options.size = lstSize.size() == 2 ? QSize(lstSize[0].toInt(), lstSize[1].toInt()) : QSize();
        if (options.size.isEmpty())
            Refuse("size", parser.value("size"));
    }
    const QStringList lstPages = {"tracking", "live", "notices"};
    const int iPage = lstPages.indexOf(parser.value("page"));
    if (iPage < 0)
        Refuse("page", parser.value("page"));
    options.page = MainWindow::Page(iPage);
    return options;
}
