#include "Client.h"

#include <QtWidgets/QApplication>

#include <malloc.h>

int main(int argc, char** argv)
{
    // Every camera's thread makes pictures: with a heap for each of them memory would creep up all night.
    mallopt(M_ARENA_MAX, 2);
    // Nothing here draws with OpenGL: its driver would only cost memory.
    qputenv("QT_XCB_GL_INTEGRATION", "none");
    // The pictures are native X windows, which a Wayland desktop shows, too.
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "xcb");
    QApplication application(argc, argv);
    QApplication::setApplicationName("tracking-client");
    return RunClient(QApplication::arguments());
}
