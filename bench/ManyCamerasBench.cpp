// The start of a camera must not take longer because the site has many others: what it costs the client's GUI
// thread at 20 cameras, and at 2,000.

#include "ClientWindow.h"
#include "LiveCells.h"

#include <algorithm>

namespace {

constexpr int STARTS = 15;

// Ten cameras on a recorder, a hundred in an area.
void AddCameras(int count)
{
    host::Site& site = host::Site::Instance();
    host::Device device;
    site.GetDevice("dev-office", device);
    device.iLogin = -1; // each gets its own
    host::Camera camera;
    site.GetCamera("cam-lobby", camera);
    for (int i = 0; i < count; ++i) {
        const std::string number = std::to_string(i);
        if (i % 100 == 0) {
            camera.strAreaId = "area-" + number;
            site.AddArea({camera.strAreaId, "Area " + number});
        }
        if (i % 10 == 0) {
            device.strGuid = camera.strDeviceGuid = "dev-" + number;
            device.data.strDeviceName = "Recorder " + number;
            site.AddDevice(device);
        }
        camera.strGuid = "cam-" + number;
        camera.strName = "Camera " + number;
        camera.iChannel = i % 10 + 1;
        site.AddCamera(camera);
    }
}

// Of the GUI thread, in milliseconds: the median of several starts, each until the tree has shown it.
double MeasureStart(CellGrid& grid)
{
    std::vector<double> times;
    for (int i = 0; i < STARTS; ++i) {
        const double before = livecells::ThreadSeconds();
        grid.Play(i % 2 ? "cam-gate" : "cam-lobby");
        tracking::RunFor(100);
        times.push_back((livecells::ThreadSeconds() - before) * 1000);
        grid.StopAll();
        tracking::RunFor(50);
    }
    std::nth_element(times.begin(), times.begin() + STARTS / 2, times.end());
    return times[STARTS / 2];
}

} // namespace

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    tracking::PrepareSite(application);
    const ClientWindow client;
    const double allowed = 2 * MeasureStart(client.Cells());
    AddCameras(2000);
    tracking::RunFor(1000);
    const double many = MeasureStart(client.Cells());
    return tracking::Report(many <= allowed,
                            "the start of a camera among 2,000 takes %.0f ms of the GUI thread (at most %.0f "
                            "ms, twice as long as among 20)",
                            many, allowed);
}
