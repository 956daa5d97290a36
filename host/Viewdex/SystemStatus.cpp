#include "Viewdex/SystemStatus.h"

#include "site/Site.h"

#include <QtCore/QTimer>

namespace Viewdex {

namespace {

bool IsEnough(const char* szSpace)
{
    return host::Site::Instance().Answer(szSpace) != "full";
}

} // namespace

CSystemStatusMonitor::CSystemStatusMonitor()
{
    auto* pTimer = new QTimer(this);
    connect(pTimer, &QTimer::timeout, this, &CSystemStatusMonitor::Watch);
    pTimer->start(1000);
}

bool CSystemStatusMonitor::IsSnapshotSpaceEnough() const
{
    return IsEnough("SnapshotSpace");
}

bool CSystemStatusMonitor::IsRecordSapceEnough() const
{
    return IsEnough("RecordSpace");
}

void CSystemStatusMonitor::Watch()
{
    const bool bEnough = IsRecordSapceEnough();
    if (!bEnough && m_bRecordSpaceWasEnough)
        emit SignalRecordSpaceNotEnough();
    m_bRecordSpaceWasEnough = bEnough;
}

} // namespace Viewdex
