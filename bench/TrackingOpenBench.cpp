// How long a user waits for the tracking module: from the first export to the first paint.

#include "TrackingClient.h"

namespace {

class FirstPaint : public QObject
{
public:
    bool seen = false;

    bool eventFilter(QObject*, QEvent* event) override
    {
        seen = seen || event->type() == QEvent::Paint;
        return false;
    }
};

} // namespace

int main(int argc, char** argv)
{
    constexpr double allowedSeconds = 0.5;
    QApplication application(argc, argv);
    tracking::PrepareSite(application);

    QElapsedTimer clock;
    clock.start();
    tracking::Client client;
    FirstPaint paint;
    client.Window().installEventFilter(&paint);
    while (!paint.seen)
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 10);
    const double seconds = clock.nsecsElapsed() * 1e-9;
    return tracking::Report(seconds <= allowedSeconds, "the module opens in %.2f s (at most %.1f s)", seconds,
                            allowedSeconds);
}
