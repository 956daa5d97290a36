#pragma once
// What the client is told on its command line.

#include "MainWindow.h"
#include "Rehearsal.h"

#include <QtCore/QSize>
#include <QtCore/QStringList>

struct Options
{
    QString strPicture; // not empty: save what the screen shows after some seconds, and end
    int iSeconds = 12;
    QSize size; // empty: the whole screen
    MainWindow::Page page = MainWindow::Tracking;
    QString strConfigFolder; // empty: settings are not kept
    QList<Rehearsal> lstRehearsals;
};

// Ends the program with a sentence when they make no sense.
Options ReadOptions(const QStringList& lstArguments);
