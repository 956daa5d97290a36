#include "PictureRun.h"

#include "MainWindow.h"

#include "Avlume/Files.h"
#include "Avlume/VideoSurface.h"
#include <Fundra/CodePage.h>

#include <QtCore/QEvent>
#include <QtGui/QCursor>
#include <QtGui/QGuiApplication>
#include <QtGui/QPixmap>
#include <QtGui/QScreen>

namespace {

constexpr int LOOK_MS = 100;
constexpr int PATIENCE_MS = 15000;

} // namespace

PictureRun::PictureRun(const QString& strFile, int iSeconds, MainWindow& window)
    : m_strFile(strFile), m_iSeconds(iSeconds), m_window(window)
{
    // Over a live picture it would open the cell's toolbar.
    QCursor::setPos(window.geometry().bottomRight());
    window.installEventFilter(this);
    connect(&m_timer, &QTimer::timeout, this, &PictureRun::Look);
    m_timer.start(PATIENCE_MS);
}

bool PictureRun::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pEvent->type() == QEvent::Paint && !m_bPainted) {
        m_bPainted = true;
        m_timer.start(m_iSeconds * 1000 + LOOK_MS);
        m_patience.setRemainingTime(m_timer.interval() + PATIENCE_MS);
    }
    return QObject::eventFilter(pWatched, pEvent);
}

void PictureRun::Look()
{
    if (!m_bPainted)
        End("The window did not come onto the screen.");
    else if (!Avlume::VideoSurface::AreAllBlank())
        Save();
    else if (m_patience.hasExpired())
        End("No camera showed a picture.");
    else
        m_timer.start(LOOK_MS);
}

void PictureRun::Save()
{
    // The screen, not the window: live pictures are windows of their own.
    const QPixmap picture = QGuiApplication::primaryScreen()->grabWindow(0);
    const bool bSaved = Avlume::SavePicture(picture.toImage(), Fundra::UTF8ToLocal(m_strFile.toStdString()));
    End(bSaved ? QString() : QString("The picture could not be saved as %1.").arg(m_strFile));
}

void PictureRun::End(const QString& strFailure)
{
    m_timer.stop();
    m_strFailure = strFailure;
    m_window.hide(); // nobody is there whom it could tell something
    m_window.Leave();
}
