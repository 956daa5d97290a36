// What a fisheye cell with four straightened views costs, beside four plain cells of the same size.

#include "LiveCells.h"
#include "orbiscope/FisheyeView.h"

#include <numeric>

namespace {

using namespace livecells;
using orbiscope::FisheyeView;

constexpr int MILLISECONDS = 4000;

// Counts how often pictures are put on the screen: they stand in windows of their own, which are no widgets.
class PictureCounter : public QObject
{
public:
    int pictures = 0;

    bool eventFilter(QObject* watched, QEvent* event) override
    {
        // The comparison adds 0 or 1. The class is asked for by name, which also covers classes
        // derived from it, and false lets the event go on to its receiver.
        pictures += event->type() == QEvent::UpdateRequest && watched->inherits("QRasterWindow");
        return false;
    }
};

struct Cost
{
    double guiPercent;
    double framesPerSecond; // of each of the four pictures
};

Cost Measure()
{
    PictureCounter counter;
    // A filter on the application sees the events of all objects in the GUI thread. Qt drops it
    // when the counter is destroyed at the end of this function.
    qApp->installEventFilter(&counter);
    QElapsedTimer clock;
    clock.start();
    const double start = ThreadSeconds();
    tracking::RunFor(MILLISECONDS);
    const double seconds = clock.nsecsElapsed() * 1e-9;
    // Divided by the time that really passed, not by the time asked for. 400 pictures in 4 s are
    // 25 a second for each of the four, and 1 s of CPU time in 4 s is 25 %.
    return {(ThreadSeconds() - start) / seconds * 100, counter.pictures / 4.0 / seconds};
}

Cost MeasurePlainCells(Page& page)
{
    std::vector<std::unique_ptr<Cell>> cells;
    for (const char* camera : {"cam-gate", "cam-lobby", "cam-park", "cam-yard"}) {
        const int i = int(cells.size());
        Cell& cell = *cells.emplace_back(page.NewCell());
        // Two columns and two rows: cell 3 stands at (960, 540) and measures 960 by 540.
        cell.setGeometry({{i % 2 * PAGE.width() / 2, i / 2 * PAGE.height() / 2}, PAGE / 2});
        cell.show();
        cell.StartLiveView(camera, 2, false);
    }
    tracking::RunFor(2000);
    // The cells are destroyed on return, after the measurement, so they take nothing from the
    // fisheye cell that follows.
    return Measure();
}

// A running total over the views inside the cell, so only the difference between two calls says
// what was computed in between.
int TablesOf(const Cell& cell)
{
    const QList<FisheyeView*> views = cell.findChildren<FisheyeView*>();
    return std::accumulate(views.begin(), views.end(), 0,
                           [](int sum, const FisheyeView* view) { return sum + view->TablesComputed(); });
}

} // namespace

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    tracking::PrepareSite(application);
    Page page;
    const Cost plain = MeasurePlainCells(page);

    const std::unique_ptr<Cell> cell(page.NewCell());
    cell->resize(PAGE);
    cell->show();
    cell->StartLiveView("cam-fisheye", 2, false);
    cell->onShowFisheye();
    tracking::RunFor(2000);
    // Read after two seconds of playing, so that the tables needed to start the views do not count
    // as new ones.
    const int tables = TablesOf(*cell);
    const Cost fisheye = Measure();

    // Over 4 s this asks for 392 pictures from the four views, where 25 a second would give 400.
    constexpr double leastRate = 24.5; // a frame may fall outside the time
    constexpr double mostTimes = 1.5;
    const double times = fisheye.guiPercent / plain.guiPercent;
    const int newTables = TablesOf(*cell) - tables;
    std::printf("GUI thread: four plain cells %.1f %%, four fisheye views %.1f %%\n", plain.guiPercent,
                fisheye.guiPercent);
    // The single | evaluates all three reports, so each is printed even if another fails. Report
    // gives 0 for a pass, which makes the result the exit code.
    return tracking::Report(fisheye.framesPerSecond >= leastRate,
                            "four fisheye views show %.1f frames a second (at least %.1f)",
                            fisheye.framesPerSecond, leastRate) |
           tracking::Report(times <= mostTimes,
                            "they cost the GUI thread %.2f times four plain cells (at most %.1f)", times,
                            mostTimes) |
           tracking::Report(newTables == 0, "standing still they compute %.0f tables (at most %.0f)",
                            newTables, 0);
}
