#pragma once
// What the client is told on its command line.

#include "MainWindow.h"

#include <QtCore/QSize>
#include <QtCore/QStringList>

struct Options
{
    QString strPicture; // not empty: save what the screen shows after some seconds, and end
    int iSeconds = 12;
    QSize size; // empty: the whole screen
    MainWindow::Page page = MainWindow::Tracking;
    QString strConfigFolder; // empty: settings are not kept
    QStringList lstOutages;  // see Rehearsal.h
    QStringList lstRefusals;
};

// Ends the program with a sentence when they make no sense.
Options ReadOptions(const QStringList& lstArguments);
