// What playback costs beside live view, how soon its pictures come, and what a cell costs that plays nothing.

#include "LiveCells.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"

#include <QtCore/QDir>

using namespace livecells;
using KestroPlayWindow::CInstantPlaybackController;
using tracking::RunFor;

namespace {

constexpr int CELLS = 9;
// One frame at 25 frames a second; the waiting limits are given in such frames.
constexpr double FRAME_MS = 40;
constexpr int SECONDS_BACK = 600;

Cell* NewCell(Page& page, int place)
{
    Cell* cell = page.NewCellWithPlayback();
    cell->setGeometry(place % 3 * 640, place / 3 * 360, 640, 360);
    cell->show();
    return cell;
}

// Only for cells made with playback, since the playback window and its controller are dereferenced
// unchecked.
CInstantPlaybackController& PlayerOf(const Cell& cell)
{
    return *cell.GetInstantPlaybackWnd()->Controller();
}

qint64 LastFrame(const Cell& cell)
{
    return PlayerOf(cell).GetPlaybackCamera()->LastFrame().cacheKey();
}

int Threads()
{
    // Linux keeps one directory here for each thread of the process.
    return int(QDir("/proc/self/task").entryList(QDir::Dirs | QDir::NoDotAndDotDot).size());
}

void AskForPlayback(Cell& cell)
{
    cell.OnLiveViewActionTriggered(CLiveViewMenuMgr::ActionInstantPlayback, SECONDS_BACK, 1);
}

// From the action until the cell shows another played picture than before.
template <class Action>
double MillisecondsToPicture(const Cell& cell, Action action)
{
    const qint64 before = LastFrame(cell);
    QElapsedTimer clock;
    clock.start();
    action();
    // Three things must hold before the clock stops: the live view is gone, the picture differs
    // from the earlier one, and there is one at all, as a null image has the key 0. After 5 s it
    // gives up with a time that no limit allows.
    while ((cell.IsLiveViewShown() || LastFrame(cell) == before || LastFrame(cell) == 0) &&
           !clock.hasExpired(5000))
        RunFor(1);
    return clock.nsecsElapsed() * 1e-6;
}

bool ReportMedian(std::vector<double> times, const char* what, int frames)
{
    std::ranges::sort(times);
    const double median = times[times.size() / 2];
    const std::string text = what + std::string(" to its picture: %.0f ms (at most %.0f ms)");
    // Five frames allow 200 ms from the menu entry, two allow 80 ms from a click.
    return tracking::Report(median <= frames * FRAME_MS, text.c_str(), median, frames * FRAME_MS) == 0;
}

bool MeasureWaiting(Cell& cell)
{
    std::vector<double> starts, jumps;
    for (int i = 0; i < 5; ++i) {
        // Each start has to begin from live view, or the cell would already be playing back when
        // asked.
        cell.GotoLiveView(true);
        RunFor(100);
        starts.push_back(MillisecondsToPicture(cell, [&] { AskForPlayback(cell); }));
    }
    auto* slider = cell.findChild<KestroGUIToolkit::CMultiTimeSlider*>();
    for (int i = 0; i < 20; ++i) {
        PlayerOf(cell).Pause(true); // so that the next picture is one of the new time
        RunFor(100);
        // Each click goes 30 s further back than the one before, from 600 s to 1170 s, so no jump
        // lands on the time already shown.
        const time_t target = std::time(nullptr) - SECONDS_BACK - 30 * i;
        jumps.push_back(MillisecondsToPicture(cell, [&] { emit slider->SignalMouseClick(target); }));
    }
    // MeasureLoad takes nine live views as its yardstick, so this cell has to show live view
    // again.
    cell.GotoLiveView(true);
    // Evaluated on its own line so that both medians are printed, whichever fails.
    const bool startsSoon = ReportMedian(starts, "from the menu entry", 5);
    return ReportMedian(jumps, "from a click on the slider", 2) && startsSoon;
}

double ProcessLoad()
{
    constexpr int milliseconds = 4000;
    RunFor(1000);
    const std::clock_t start = std::clock();
    RunFor(milliseconds);
    // CPU time of all threads for each second that passes: 2 s in the 4 s measured give 0.5, half
    // a core. It can exceed 1.
    return (double(std::clock() - start) / CLOCKS_PER_SEC) * 1000 / milliseconds;
}

bool MeasureLoad(const std::vector<Cell*>& all)
{
    constexpr double allowed = 1.3;
    const double live = ProcessLoad();
    for (Cell* cell : all)
        AskForPlayback(*cell);
    RunFor(500);
    bool passes = true;
    // The step is a power of two: 0 plays at 1x and 4 at 16x, as 1 << 4 is 16.
    for (const int step : {0, 4}) {
        for (const Cell* cell : all)
            PlayerOf(*cell).SetPlaySpeed(step);
        const double load = ProcessLoad();
        // Asked after the load was taken, because a playback that stopped or kept another speed
        // would make the result look cheap.
        if (!std::ranges::all_of(all, [&](const Cell* cell) {
                return cell->IsSequencePlaybacking() && PlayerOf(*cell).GetPlaybackSpeed() == step;
            }))
            return tracking::ReportNothing("not all nine cells play back") == 0;
        const std::string text = "nine playbacks at " + std::to_string(1 << step) +
                                 "x take %.2f times the CPU of nine live views (at most %.1f)";
        passes &= tracking::Report(load <= allowed * live, text.c_str(), load / live, allowed) == 0;
    }
    return passes;
}

} // namespace

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    tracking::PrepareSite(application);
    Page page;

    std::vector<Cell*> all = {NewCell(page, 0)}; // Qt starts threads of its own for the first
    RunFor(200);
    // Taken with one cell in place, so the difference below is what the other eight add. A thread
    // that ends in between can make it negative, which passes.
    const int threads = Threads();
    for (int i = 1; i < CELLS; ++i)
        all.push_back(NewCell(page, i));
    RunFor(200);
    const int more = Threads() - threads;
    bool passes =
        tracking::Report(more <= 0, "eight cells that play nothing hold %.0f threads (at most %.0f)", more,
                         0) == 0;

    const std::vector<std::string> online = OnlineCameras();
    for (int i = 0; i < CELLS; ++i)
        all[i]->StartLiveView(online[i % online.size()], 2, false);
    RunFor(1000);
    // Must come before MeasureLoad, which leaves the cells in playback.
    passes &= MeasureWaiting(*all.front());
    passes &= MeasureLoad(all);
    return passes ? 0 : 1;
}
