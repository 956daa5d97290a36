#include "EndSignals.h"

#include "MainWindow.h"

#include <QtCore/QSocketNotifier>
#include <QtCore/QTimer>
#include <QtWidgets/QApplication>
#include <QtWidgets/QWidget>

#include <atomic>
#include <csignal>
#include <sys/eventfd.h>
#include <unistd.h>

namespace {

constexpr int UNWIND_MS = 50;

std::atomic<int> s_iWakeUp = -1;

// A handler may call next to nothing: it only wakes the event loop.
void OnSignal(int)
{
    eventfd_write(s_iWakeUp, 1);
}

void Catch(int iSignal, int iFlags = 0)
{
    struct sigaction action = {};
    sigaction(iSignal, nullptr, &action);
    if (action.sa_handler == SIG_IGN)
        return; // as whoever started the client wants it
    action.sa_handler = OnSignal;
    action.sa_flags = SA_RESTART | iFlags;
    sigaction(iSignal, &action, nullptr);
}

} // namespace

EndSignals::EndSignals(MainWindow& window) : m_window(window)
{
    s_iWakeUp = eventfd(0, EFD_CLOEXEC);
    auto* pNotifier = new QSocketNotifier(s_iWakeUp, QSocketNotifier::Read, this);
    connect(pNotifier, &QSocketNotifier::activated, this, [this, pNotifier] {
        pNotifier->setEnabled(false);
        Leave();
    });
    Catch(SIGTERM);
    Catch(SIGHUP);
    Catch(SIGINT, SA_RESETHAND); // a second Ctrl+C does not wait
}

// The signals stay caught: a second one must not cut the client's last work short.
EndSignals::~EndSignals()
{
    delete findChild<QSocketNotifier*>();
    close(s_iWakeUp.exchange(-1));
}

// Menus and dialogs run event loops inside their owners, who must have returned before they are deleted.
void EndSignals::Leave()
{
    QWidget* pOpen = QApplication::activePopupWidget();
    if (!pOpen)
        pOpen = QApplication::activeModalWidget();
    if (pOpen) {
        pOpen->close();
        QTimer::singleShot(UNWIND_MS, this, &EndSignals::Leave);
    } else {
        m_window.Leave();
    }
}
