#include "playwindow/logical/tasks/BaseDownloadTask.h"

#include <Viewdex/DownloadComm.h>

#include <QtCore/QThread>

namespace KestroPlayWindow {

CBaseDownloadTask::CBaseDownloadTask(QObject* pParent)
{
    if (pParent)
        moveToThread(pParent->thread());
}

void CBaseDownloadTask::Delete(CBaseDownloadTask* pTask)
{
    if (pTask->thread() == QThread::currentThread()) {
        delete pTask;
        return;
    }
    const std::lock_guard lock(pTask->m_mutexHandOver);
    pTask->deleteLater();
}

bool CBaseDownloadTask::event(QEvent* pEvent)
{
    if (pEvent->type() == QEvent::DeferredDelete) {
        const std::lock_guard lock(m_mutexHandOver);
    }
    return QObject::event(pEvent);
}

void CBaseDownloadTask::PrepareStart()
{
    m_bStopped = false;
    m_bPrepared = true;
}

bool CBaseDownloadTask::BeginStart()
{
    if (!m_bPrepared.exchange(false))
        m_bStopped = false;
    return !m_bStopped;
}

bool CBaseDownloadTask::SendProgress(const char* szUpdateType)
{
    return Send(GetProgressInfo(), szUpdateType);
}

bool CBaseDownloadTask::Send(protocol::ProgressD item, const char* szUpdateType)
{
    item.updateType = szUpdateType;
    protocol::ShowDownloadProgressRequestData message;
    message.progressDList.push_back(std::move(item));
    return Viewdex::DownloadComm::DownloadProgress(message);
}

} // namespace KestroPlayWindow
