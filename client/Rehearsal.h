#pragma once
// What a guard meets in life but not in every demonstration: a device that loses its line for a while, and
// something that he may not do.

#include <QtCore/QStringList>

// Each "device@seconds", such as "Gate camera@20"; the device comes back by itself. Gives the first text that
// makes no sense, or nothing.
QString RehearseOutages(const QStringList& lstOutages);

// Each "camera@right", such as "Lobby@view"; the others are ptz, snapshot, recording and sound.
QString RehearseRefusals(const QStringList& lstRefusals);
