// What tasks cost: four cells with tasks against four with their cameras, and the threads of an idle cell.

#include "LiveCells.h"
#include "site/Elements.h"

#include <QtCore/QDir>
#include <QtCore/QEventLoop>
#include <QtCore/QTimer>

#include <algorithm>
#include <cmath>

namespace {

using namespace livecells;

void RunFor(int milliseconds)
{
    QEventLoop loop;
    QTimer::singleShot(milliseconds, &loop, &QEventLoop::quit);
    loop.exec();
}

double SettledCpuTime()
{
    RunFor(1000);
    const std::clock_t start = std::clock();
    RunFor(2000);
    return double(std::clock() - start);
}

int Threads()
{
    return int(QDir("/proc/self/task").count());
}

} // namespace

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    tracking::PrepareSite(application);
    host::Scene::SetRoutes({}); // who walks by costs more than what is to be compared
    Page page;
    delete page.NewCellWithPlayback(); // the first widgets bring Qt's own threads
    const int threadsBefore = Threads();
    std::vector<Cell*> cells;
    for (int i = 0; i < 4; ++i)
        cells.push_back(page.NewCellWithPlayback());
    const int threads = Threads() - threadsBefore;
    int failures =
        tracking::Report(threads <= 0, "four idle cells start %.0f threads (at most %.0f)", threads, 0);

    const std::vector<std::string> cameras = OnlineCameras();
    for (int i = 0; i < 4; ++i) {
        host::Elements::Instance().Add(host::Task{"task-of-" + cameras[i], "Count", cameras[i]});
        cells[i]->setGeometry(i % 2 * 960, i / 2 * 540, 960, 540);
        cells[i]->show();
    }
    // By turns, and the least of each: what else the machine does only ever adds to a time.
    double ofCameras = HUGE_VAL;
    double ofTasks = HUGE_VAL;
    for (int round = 0; round < 3; ++round) {
        for (int i = 0; i < 4; ++i)
            if (!cells[i]->StartLiveView(cameras[i], 100, false))
                return tracking::ReportNothing("a camera does not start");
        ofCameras = std::min(ofCameras, SettledCpuTime());
        for (int i = 0; i < 4; ++i)
            if (!cells[i]->StartTaskLiveView("task-of-" + cameras[i]))
                return tracking::ReportNothing("a task does not start");
        ofTasks = std::min(ofTasks, SettledCpuTime());
    }
    const double ratio = ofTasks / ofCameras;
    constexpr double allowed = 1.2;
    failures += tracking::Report(ratio <= allowed,
                                 "four tasks take %.2f times the CPU time of their cameras (at most %.1f)",
                                 ratio, allowed);
    return failures == 0 ? 0 : 1;
}
