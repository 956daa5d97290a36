// How long a click waits for its answer while the client plays all it can: nine live cells at 25 frames a
// second, with the tracking module's cameras behind them.

#include "ClientWindow.h"

#include <Fundra/BoundedList.h>

#include <QtCore/QThread>
#include <QtGui/QMouseEvent>

#include <algorithm>
#include <chrono>

namespace {

using Clock = std::chrono::steady_clock;

constexpr int CLICKS = 100;

// Presses a button from another thread, as the window system does, and waits until it has been drawn anew.
// Gives the longest time in milliseconds.
double SlowestAnswer(QAbstractButton& button)
{
    Clock::time_point pressed;
    Fundra::CBoundedList<double> answers;
    const auto connection = QObject::connect(&button, &QAbstractButton::clicked, &button, [&] {
        button.repaint();
        answers.Append(std::chrono::duration<double, std::milli>(Clock::now() - pressed).count());
    });
    const std::unique_ptr<QThread> user(QThread::create([&] {
        for (std::size_t click = 0; click < CLICKS; ++click) {
            pressed = Clock::now();
            for (const QEvent::Type type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
                const auto held = type == QEvent::MouseButtonPress ? Qt::LeftButton : Qt::NoButton;
                QCoreApplication::postEvent(
                    &button, new QMouseEvent(type, QPointF(5, 5), Qt::LeftButton, held, Qt::NoModifier));
            }
            while (answers.Entries().size() <= click)
                QThread::msleep(1);
            QThread::msleep(37); // at another moment of the frames each time
        }
    }));
    user->start();
    while (!user->isFinished())
        tracking::RunFor(20);
    QObject::disconnect(connection);
    const std::vector<double> all = answers.Entries();
    return *std::max_element(all.begin(), all.end());
}

} // namespace

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    tracking::PrepareSite(application);
    const ClientWindow client;
    CellGrid& grid = client.Cells();
    grid.ShowCells(9);
    for (const host::Camera& camera : host::Site::Instance().Cameras())
        if (grid.GetPlaying().size() < 9 &&
            host::Site::Instance().FindCamera(camera.strGuid)->GetLoginHandle() != -1)
            grid.Play(camera.strGuid);
    tracking::RunFor(2000);

    constexpr double allowed = 100;
    QAbstractButton& button = client.Button(MainWindow::LiveView);
    double slowest = SlowestAnswer(button);
    for (int attempt = 0; attempt < 2 && slowest > allowed; ++attempt) { // others may be busy too
        std::printf("the slowest click took %.0f ms: measuring again\n", slowest);
        slowest = std::min(slowest, SlowestAnswer(button));
    }
    return tracking::Report(slowest <= allowed,
                            "the slowest of 100 clicks is answered in %.0f ms (at most %.0f ms)", slowest,
                            allowed);
}
