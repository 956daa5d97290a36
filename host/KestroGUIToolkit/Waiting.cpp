#include "KestroGUIToolkit/Waiting.h"

#include "KestroGUIToolkit/Tools.h"

#include <QtConcurrent/QtConcurrentRun>
#include <QtCore/QElapsedTimer>
#include <QtCore/QEventLoop>
#include <QtCore/QFutureWatcher>
#include <QtCore/QTimer>
#include <QtGui/QCloseEvent>
#include <QtGui/QPainter>
#include <QtWidgets/QApplication>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QLabel>

#include <mutex>

#include <memory>

namespace KestroGUIToolkit {

namespace {

class Spinner : public QWidget
{
public:
    Spinner()
    {
        setFixedSize(24, 24);
        m_clock.start();
        startTimer(33);
    }

protected:
    void timerEvent(QTimerEvent*) override { update(); }

    void paintEvent(QPaintEvent*) override
    {
        QPainter painter(this);
        painter.setRenderHint(QPainter::Antialiasing);
        const QRectF rcRing = QRectF(rect()).adjusted(2, 2, -2, -2);
        painter.setPen(QPen(QColor(255, 255, 255, 30), 2.5));
        painter.drawEllipse(rcRing);
        painter.setPen(QPen(QColor(0x4c, 0x9f, 0xff), 2.5, Qt::SolidLine, Qt::RoundCap));
        const int iTurn = static_cast<int>(m_clock.elapsed() % 1000 * 360 / 1000);
        painter.drawArc(rcRing, -iTurn * 16, 90 * 16);
    }

private:
    QElapsedTimer m_clock;
};

// Holds the user's input back while no modal dialog does it yet.
class InputBlock : public QObject
{
public:
    InputBlock() { qApp->installEventFilter(this); }

    bool eventFilter(QObject*, QEvent* pEvent) override
    {
        switch (pEvent->type()) {
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonRelease:
        case QEvent::MouseButtonDblClick:
        case QEvent::Wheel:
        case QEvent::KeyPress:
        case QEvent::KeyRelease:
        case QEvent::Shortcut:
        case QEvent::ShortcutOverride:
        case QEvent::ContextMenu:
            return true;
        case QEvent::Close:
            pEvent->ignore();
            return pEvent->spontaneous();
        default:
            return false;
        }
    }
};

constexpr int DialogDelay = 200;

} // namespace

CChaseDialog::CChaseDialog(QWidget* pParent, const QString&, const QString& strText, bool)
    : QDialog(pParent, Qt::Dialog | Qt::FramelessWindowHint)
{
    setModal(true);
    setObjectName(QStringLiteral("chaseDialog"));
    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(24, 18, 28, 18);
    pLayout->setSpacing(14);
    pLayout->addWidget(new Spinner);
    pLayout->addWidget(new QLabel(strText));
}

void CChaseDialog::OnImmediatelyStopChase()
{
    accept();
}

void CChaseDialog::closeEvent(QCloseEvent* pEvent)
{
    pEvent->ignore();
}

void CWaitWatcher::RunAndWait(const std::function<void()>& function, QWidget* pParent)
{
    QEventLoop loop;
    QFutureWatcher<void> watcher;
    QObject::connect(&watcher, &QFutureWatcher<void>::finished, &loop, &QEventLoop::quit);
    // The future orders the run under a lock that the thread sanitizer cannot see; this one it sees.
    std::mutex running;
    std::unique_lock lock(running);
    QFuture<void> future = QtConcurrent::run([&running, &function] {
        const std::lock_guard workerLock(running);
        function();
    });
    lock.unlock();
    watcher.setFuture(future);

    // The dialog goes with its parent if that is destroyed; the wait goes on.
    QPointer<CChaseDialog> pDialog = new CChaseDialog(
        GetIndependentWindow(pParent), {}, QCoreApplication::translate("CWaitWatcher", "Processing"));
    auto pBlock = std::make_unique<InputBlock>();
    QTimer::singleShot(DialogDelay, pDialog, [&] {
        pDialog->show();
        pBlock.reset();
    });
    // At once: the loop returns only after every dialog that has opened meanwhile.
    QObject::connect(&watcher, &QFutureWatcher<void>::finished, &loop, [&] {
        pBlock.reset();
        delete pDialog;
    });

    loop.exec();
    // The application may have ended the loop early.
    future.waitForFinished();
    lock.lock();
    delete pDialog;
}

} // namespace KestroGUIToolkit
