#pragma once
// What a guard meets in life but not in every demonstration: a device that loses its line for a while, and
// something that he may not do. Each is asked for by an option, as "name@detail"; the name is a camera's or
// a device's.

#include <QtCore/QCommandLineOption>
#include <QtCore/QList>

struct Rehearsal
{
    QString strOption;
    QString strValue;
};

QList<QCommandLineOption> RehearsalOptions();

// Arranges it in the site. Gives what is wrong with it and what would be right, or nothing.
QString Arrange(const Rehearsal& rehearsal);
