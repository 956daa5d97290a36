#pragma once
// Watches the room that is left for pictures and recordings.

#include <QtCore/QObject>

namespace Viewdex {

// A KestroGUIToolkit::CObjectSingleton; the two questions may be asked from any thread.
class CSystemStatusMonitor : public QObject
{
    Q_OBJECT

public:
    CSystemStatusMonitor();

    bool IsSnapshotSpaceEnough() const;
    bool IsRecordSapceEnough() const;

signals:
    void SignalRecordSpaceNotEnough(); // once each time that the room runs out

private:
    void Watch();

    bool m_bRecordSpaceWasEnough = true;
};

} // namespace Viewdex
