#pragma once
// The client from its command line to its exit code: site, module, window and event loop.

#include <QtCore/QStringList>

int RunClient(const QStringList& lstArguments);
