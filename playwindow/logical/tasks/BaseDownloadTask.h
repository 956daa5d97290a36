#pragma once
// One entry of the download centre, as the pool and the download interface know it. A worker starts it; any
// thread may stop it and ask for its progress.

#include "playwindow/event/DownloadEvents.h"

#include <JSONStruct/Component/ComponentMessages.h>

#include <QtCore/QObject>
#include <QtCore/QSharedPointer>

#include <atomic>
#include <mutex>

class QWidget;

namespace KestroPlayWindow {

class CBaseDownloadTask : public QObject,
                          public kestro::IElementObserver,
                          public QEnableSharedFromThis<CBaseDownloadTask>
{
    Q_OBJECT

public:
    // Shared pointers own it, so it is nobody's child; it only lives in the thread of that object.
    explicit CBaseDownloadTask(QObject* pParent = nullptr);

    // The last reference may go on any thread: the task is deleted on its own.
    template <class TTask, class... TArguments>
    static QSharedPointer<TTask> Create(TArguments&&... arguments)
    {
        return QSharedPointer<TTask>(new TTask(std::forward<TArguments>(arguments)...), &Delete);
    }

    virtual bool start() { return false; }
    virtual void stop() {}     // returns at once, however slow the device is
    virtual void AwaitEnd() {} // after a stop or 100 %: whoever has started the task waits for its last work
    virtual protocol::ProgressD GetProgressInfo() { return protocol::ProgressD(); }
    virtual bool IsDeferred() const { return false; }
    virtual bool IsStopped() const { return m_bStopped; }
    virtual bool IsAllowed(QWidget*) { return true; } // else the user has been told; on the GUI thread

    // Clears the stop flag ahead of the next start, which then leaves it: a stop in between holds.
    void PrepareStart();

    // Tells the download centre; the result is its answer.
    bool SendProgress(const char* szUpdateType);
    virtual void ReportStopped() { SendProgress("manualStop"); }

signals:
    void signalShowInfoAtScreenRightBottom(const QString& strInfo, bool bShow = false); // bShow: it is a file
    void SignalNeedClosePlayback(const std::string& strName);
    void signalChangeFile(CPlaybackDownloadEvent::StateType enumState, const std::string& strName);
    void signalShowInfoAtScreenRightBottomForFolder(const QString& strFilePath);

protected:
    bool event(QEvent* pEvent) override;
    bool BeginStart(); // false: it has been stopped since it was prepared
    void SetStopped() { m_bStopped = true; }
    static bool Send(protocol::ProgressD item, const char* szUpdateType);

private:
    static void Delete(CBaseDownloadTask* pTask);

    std::atomic<bool> m_bStopped = false;
    std::atomic<bool> m_bPrepared = false;
    // Orders the last user before a deferred deletion, visibly to the thread sanitizer.
    std::mutex m_mutexHandOver;
};

} // namespace KestroPlayWindow
