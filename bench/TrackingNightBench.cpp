// A night of 20,000 alarms must leave the memory where it was after the first hundred.

#include "TrackingClient.h"

#include <QtCore/QBuffer>

#include <algorithm>
#include <malloc.h>

namespace {

constexpr double allowedMegabytes = 3;

// The cameras' pictures come and go all the time, so the least of some moments counts.
double UsedMegabytes()
{
    double least = 1e9;
    for (int i = 0; i < 20; ++i) {
        const struct mallinfo2 info = mallinfo2();
        least = std::min(least, (info.uordblks + info.hblkhd) / 1048576.0);
        tracking::RunFor(50);
    }
    return least;
}

// Decoding is measured elsewhere.
QByteArray SmallPicture()
{
    QImage image(100, 120, QImage::Format_RGB32);
    image.fill(Qt::darkCyan);
    QByteArray bytes;
    QBuffer buffer(&bytes);
    image.save(&buffer, "JPG");
    return bytes;
}

} // namespace

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    tracking::PrepareSite(application);
    tracking::Client client;
    tracking::RunFor(1000);

    const std::vector<std::string> devices = Trailmark::readList(Trailmark::SavedSetting::HumanDevices);
    const QByteArray person = SmallPicture();
    constexpr int alarms = 20'000;
    constexpr int gaugesDone = 1500;
    double before = 0;
    for (int i = 1; i <= alarms; ++i) {
        // All devices are seen in the first hundred, and both measurements find the first one playing.
        const std::size_t place = i <= 100 ? i * devices.size() / 100 : (alarms - i) / 500;
        const std::string& device = devices[place % devices.size()];
        const std::string name = "Visitor " + std::to_string(i);
        agorant::AlarmTransfer::Instance().RaiseFromThisThread(
            tracking::PersonAlarm(device, name, {}, person));
        if (i % 20 == 0) // a strip full of new cards; painting each one would take half of the time
            QCoreApplication::processEvents();
        if (i < 100)
            tracking::RunFor(60); // each camera gets to paint its place, which it then keeps
        if (i == 100) {
            tracking::RunFor(gaugesDone);
            before = UsedMegabytes();
        }
    }
    tracking::RunFor(gaugesDone);
    const double growth = UsedMegabytes() - before;
    std::printf("%.1f MB in use after a hundred alarms, %.1f MB after %d\n", before, before + growth, alarms);
    return tracking::Report(growth <= allowedMegabytes, "the memory grew by %.1f MB (at most %.0f MB)",
                            growth, allowedMegabytes);
}
