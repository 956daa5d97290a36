#include "support/TestMain.h"

#include <QtCore/QFile>
#include <QtCore/QFileInfo>
#include <QtCore/QTemporaryDir>
#include <cstdio>

namespace testsupport {

namespace {

bool IsExpected(const QByteArray& line)
{
    // Without a window manager a modal dialog on xcb asks for a property that nobody answers.
    // The offscreen platform says of each window what it cannot do with it.
    // A menu that opens again before xcb has reported it gone is taken for one that still shows.
    return line.contains("BadMatch") || line.contains("setNetWmStateOnUnmappedWindow") ||
           line.contains("QStandardPaths: XDG_RUNTIME_DIR") || line.contains("This plugin does not support");
}

int UnannouncedWarnings(const QString& logFile)
{
    QFile log(logFile);
    if (!log.open(QIODevice::ReadOnly))
        return 0;
    int count = 0;
    for (const QByteArray& line : log.readAll().split('\n')) {
        const bool warning = line.startsWith("QWARN") || line.startsWith("QCRITICAL");
        if (!warning || IsExpected(line))
            continue;
        ++count;
        std::fprintf(stderr, "unannounced: %s\n", line.constData());
    }
    return count;
}

} // namespace

void ChoosePlatform(const char* program)
{
    const bool needsScreen = QFileInfo(QString::fromLocal8Bit(program)).baseName().endsWith("ScreenTest");
    if (needsScreen && qEnvironmentVariableIsEmpty("DISPLAY"))
        qFatal("This test needs a screen: run it with ./dev test");
    // The tests need no OpenGL, and its drivers leak.
    qputenv("QT_XCB_GL_INTEGRATION", "none");
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", needsScreen ? "xcb" : "offscreen");
}

int Run(QObject& test, int argc, char** argv)
{
    QTemporaryDir folder;
    qputenv("TMPDIR", QFile::encodeName(folder.path())); // nothing stays, and no other user's files are met
    const QString logFile = folder.filePath("log.txt");
    QStringList arguments;
    for (int i = 0; i < argc; ++i)
        arguments << QString::fromLocal8Bit(argv[i]);
    arguments << "-o" << logFile + ",txt" << "-o"
              << "-,txt";
    const int failures = QTest::qExec(&test, arguments);
    return failures + UnannouncedWarnings(logFile);
}

} // namespace testsupport
