// What live cells cost: building one, its first picture, and ten of them at 25 frames a second.

#include "LiveCells.h"

#include <Avlume/Avlume.h>

#include <QtCore/QEventLoop>
#include <QtCore/QTimer>
#include <QtGui/QWindow>

#include <algorithm>

namespace {

using namespace livecells;

// The messages below say "ten" in words and have to change with this number.
constexpr int CELLS = 10;

double Seconds(clockid_t clock)
{
    timespec time;
    clock_gettime(clock, &time);
    return time.tv_sec + time.tv_nsec * 1e-9;
}

// Adds up what the client's own drawing takes of the GUI thread: its pictures stand in windows of their own,
// which are no widgets. The cameras' threads draw for the client too, and count for nothing here.
class Application : public QApplication
{
public:
    using QApplication::QApplication;

    double drawingSeconds = 0;

    bool notify(QObject* receiver, QEvent* event) override
    {
        // QWidgetWindow is Qt's own window behind a top-level widget, so its events belong to the
        // widgets and not to the pictures. It is a private class of Qt and therefore asked for by
        // name.
        const bool picture = dynamic_cast<Avlume::VideoSurface*>(receiver) ||
                             (receiver->isWindowType() && !receiver->inherits("QWidgetWindow"));
        // The outer event's time already contains the nested one. If an event of 3 ms sends
        // another of 1 ms, 3 ms are added and not 4.
        if (!picture || m_inside) // an event to a window may send it others
            return QApplication::notify(receiver, event);
        m_inside = true;
        const double start = Seconds(CLOCK_THREAD_CPUTIME_ID);
        const bool handled = QApplication::notify(receiver, event);
        drawingSeconds += Seconds(CLOCK_THREAD_CPUTIME_ID) - start;
        m_inside = false;
        return handled;
    }

private:
    bool m_inside = false;
};

// Sleeps while nothing happens, as the client does.
void RunFor(int milliseconds)
{
    QEventLoop loop;
    QTimer::singleShot(milliseconds, &loop, &QEventLoop::quit);
    loop.exec();
}

bool MeasureBuilding(Page& page, std::vector<Cell*>& cells)
{
    std::vector<double> times;
    for (int i = 0; i < CELLS; ++i) {
        QElapsedTimer clock;
        clock.start();
        cells.push_back(page.NewCell());
        // Read before the cell is placed and shown, so only its construction counts.
        times.push_back(clock.nsecsElapsed() * 1e-6);
        // Four cells fill the width of 1920, so cell 5 stands in the second column of the second
        // row, at (480, 360).
        cells.back()->setGeometry(i % 4 * 480, i / 4 * 360, 480, 360);
        cells.back()->show();
    }
    std::sort(times.begin(), times.end());
    constexpr double allowed = 10;
    // With ten times this is the sixth smallest, so one slow cell, such as the first, does not
    // decide.
    const double median = times[times.size() / 2];
    return tracking::Report(median <= allowed, "a cell is built in %.1f ms (at most %.0f ms)", median,
                            allowed) == 0;
}

bool MeasureFirstPicture(Cell& cell, const std::string& camera)
{
    QElapsedTimer clock;
    clock.start();
    cell.StartLiveView(camera, 2, false);
    // A null frame means that no picture has come yet. After 5 s the loop ends anyway, and the
    // time is then far above the limit, so the report fails.
    while (cell.m_pLiveViewController->GetPreview()->LastFrame().isNull() && !clock.hasExpired(5000))
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 5);
    constexpr double allowed = 0.5;
    const double seconds = clock.nsecsElapsed() * 1e-9;
    return tracking::Report(seconds <= allowed, "a camera plays after %.2f s (at most %.1f s)", seconds,
                            allowed) == 0;
}

std::vector<qint64> LastFrames(const std::vector<Cell*>& cells)
{
    std::vector<qint64> keys;
    for (const Cell* cell : cells)
        keys.push_back(cell->m_pLiveViewController->GetPreview()->LastFrame().cacheKey());
    return keys;
}

bool MeasurePlaying(Application& application, const std::vector<Cell*>& cells)
{
    constexpr int milliseconds = 4000;
    // Turns CPU seconds into percent of the measured time: 0.2 s in 4 s are 0.2 * 25 = 5 %. The
    // division is one of whole numbers, and exact for 4000.
    constexpr double percent = 100'000 / milliseconds;
    constexpr double allowed = 5;
    double least = 100;
    // Stops at the first attempt within the limit; otherwise the best of three is judged.
    for (int attempt = 0; attempt < 3 && least > allowed; ++attempt) { // others may be busy too
        const std::vector<qint64> before = LastFrames(cells);
        application.drawingSeconds = 0;
        const double threadStart = Seconds(CLOCK_THREAD_CPUTIME_ID);
        const double processStart = Seconds(CLOCK_PROCESS_CPUTIME_ID);
        RunFor(milliseconds);
        const double thread = Seconds(CLOCK_THREAD_CPUTIME_ID) - threadStart;
        const double process = Seconds(CLOCK_PROCESS_CPUTIME_ID) - processStart;
        // True only if each cell's key differs from its earlier one. A single cell that stood
        // still makes the load meaningless, so the measurement fails instead of looking cheap.
        if (!std::ranges::equal(before, LastFrames(cells), std::ranges::not_equal_to()))
            return tracking::ReportNothing("not all ten cells got frames") == 0;
        std::printf(
            "all ten got frames; whole process %.0f %% of a core; GUI thread %.1f %%, of it the host's "
            "drawing %.1f %%\n",
            process * percent, thread * percent, application.drawingSeconds * percent);
        // Both times are CPU time of the GUI thread over the same span, so the drawing can be
        // subtracted.
        least = std::min(least, (thread - application.drawingSeconds) * percent);
    }
    return tracking::Report(least <= allowed,
                            "ten live cells take %.1f %% of the GUI thread, without the host's drawing "
                            "(at most %.0f %%)",
                            least, allowed) == 0;
}

} // namespace

int main(int argc, char** argv)
{
    // Has to be this class and not QApplication, as its notify collects the drawing time.
    Application application(argc, argv);
    tracking::PrepareSite(application);
    Page page;
    std::vector<Cell*> cells;
    bool passes = MeasureBuilding(page, cells);

    const std::vector<std::string> online = OnlineCameras();
    RunFor(200);
    // One camera starts while the other cells are still empty, so their starts do not slow its
    // first picture.
    passes &= MeasureFirstPicture(*cells.front(), online.front());
    // Cameras repeat if fewer than ten are online: with four, cell 5 plays camera 1 again.
    for (int i = 1; i < CELLS; ++i)
        cells[i]->StartLiveView(online[i % online.size()], 2, false);
    // Leaves the cells time to start, so that MeasurePlaying finds frames to compare and does not
    // count the starts.
    RunFor(2000);
    passes &= MeasurePlaying(application, cells);
    return passes ? 0 : 1;
}
