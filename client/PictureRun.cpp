#include "PictureRun.h"

#include <QtCore/QTimer>
#include <QtGui/QCursor>
#include <QtGui/QPixmap>
#include <QtGui/QScreen>
#include <QtWidgets/QApplication>
#include <QtWidgets/QWidget>

#include <cstdio>

PictureRun::PictureRun(const QString& strFile, int iSeconds, QWidget* pWindow)
    : QObject(pWindow), m_strFile(strFile), m_pWindow(pWindow)
{
    // Over a live picture it would open the cell's toolbar.
    QCursor::setPos(pWindow->geometry().bottomRight());
    QTimer::singleShot(iSeconds * 1000, this, &PictureRun::Save);
}

void PictureRun::Save()
{
    // The screen, not the window: live pictures are windows of their own.
    const QPixmap picture = QGuiApplication::primaryScreen()->grabWindow(0);
    const bool bSaved = !picture.isNull() && picture.save(m_strFile);
    if (!bSaved)
        std::fprintf(stderr, "The picture could not be saved as %s.\n", qPrintable(m_strFile));
    m_pWindow->close();
    QCoreApplication::exit(bSaved ? 0 : 1);
}
