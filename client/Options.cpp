#include "Options.h"

#include "Viewdex/SendEmail.h"
#include "agorant/LocalData.h"

#include <QtCore/QCommandLineParser>
#include <QtCore/QStandardPaths>

#include <cstdio>
#include <cstdlib>

namespace {

const QStringList PAGES = {"tracking", "live", "downloads", "notices"}; // in the order of MainWindow::Page

QString UsualConfigFolder()
{
    return QStandardPaths::writableLocation(QStandardPaths::AppConfigLocation);
}

QString WhereFilesGo()
{
    const agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
    return QString("\nScreenshots go to %1\nRecordings and downloads go to %2\nMails wait in %3\n"
                   "Settings are kept in %4")
        .arg(QString::fromStdString(settings.strCaptureFolder),
             QString::fromStdString(settings.strDownloadFolder), Viewdex::CSendEmailDlg::GetOutboxFolder(),
             UsualConfigFolder());
}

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
    parser.setApplicationDescription(WhereFilesGo());
    parser.addHelpOption();
    parser.addOptions({
        {"picture", "Save what the screen shows after some seconds, and end.", "file"},
        {"seconds", "How long the scene plays before the picture is taken.", "n", "12"},
        {"size", "Size of the window, such as 1366x768, instead of the whole screen.", "size"},
        {"page", "The page to begin with: " + PAGES.join(", ") + ".", "page", "tracking"},
        {"config", "Folder for the client's settings; with --picture there is none unless you name one.",
         "folder"},
    });
    parser.addOptions(RehearsalOptions());
    parser.process(lstArguments);

    Options options;
    options.strPicture = parser.value("picture");
    options.strConfigFolder = parser.value("config");
    if (options.strConfigFolder.isEmpty() && options.strPicture.isEmpty())
        options.strConfigFolder = UsualConfigFolder();

    for (const QCommandLineOption& option : RehearsalOptions()) {
        for (const QString& strValue : parser.values(option))
            options.lstRehearsals.append({option.names().first(), strValue});
    }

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
    const int iPage = PAGES.indexOf(parser.value("page"));
    if (iPage < 0)
        Refuse("page", parser.value("page"));
    options.page = MainWindow::Page(iPage);
    return options;
}
