#pragma once
// The client's whole window with its live-view page in front, and the tracking module's cameras behind it.

#include "TrackingClient.h"
#include "client/LiveView/CellGrid.h"
#include "client/MainWindow.h"

#include <QtWidgets/QAbstractButton>
#include <QtWidgets/QButtonGroup>

// The site comes before it.
class ClientWindow
{
public:
    ClientWindow() : m_window(m_module)
    {
        m_window.setWindowFlag(Qt::FramelessWindowHint);
        m_window.setGeometry(0, 0, 1920, 1080);
        m_window.show(); // the tracking module plays its first cameras
        tracking::RunFor(1500);
        m_window.ShowPage(MainWindow::LiveView);
    }
    ~ClientWindow() { m_window.close(); }

    CellGrid& Cells() const { return *m_window.findChild<CellGrid*>(); }
    QAbstractButton& Button(MainWindow::Page page) const
    {
        return *m_window.findChild<QButtonGroup*>()->button(page);
    }

private:
    const AIModule m_module{"Trailmark"};
    MainWindow m_window;
};
