/*
 * UpdatePreview runs on the preview's reporting thread, while the test reads the collected notices
 * through Kinds and Last, with m_mutex between them. Create the watcher on the GUI thread, which
 * it remembers, and set during before the preview starts, as it is read without the lock.
 */
#pragma once
// Notes what a preview reports, and can hold the reporting thread in a notification.

#include <Livora/Livora.h>

#include <QtCore/QThread>
#include <QtCore/QVector>

#include <atomic>
#include <functional>
#include <mutex>

class Watcher : public CPreviewObserver
{
public:
    using Param = CPreviewObserver::Param;

    void UpdatePreview(const Param& param) override
    {
        // Called before the lock is taken, so that a callback may sleep or stop the preview while
        // the test still reads the list.
        if (during)
            during(param);
        const std::lock_guard lock(m_mutex);
        m_params.push_back(param);
        m_ownThread = m_ownThread && QThread::currentThread() != guiThread;
    }

    // Without the statistics of each second.
    QVector<int> Kinds() const
    {
        const std::lock_guard lock(m_mutex);
        QVector<int> kinds;
        for (const Param& param : m_params)
            if (param.iKind != STATISTICS)
                kinds << param.iKind;
        return kinds;
    }

    // Returns the latest notice of this kind, or one with iKind -1 if there was none.
    Param Last(int iKind) const
    {
        const std::lock_guard lock(m_mutex);
        Param last;
        last.iKind = -1;
        for (const Param& param : m_params)
            if (param.iKind == iKind)
                last = param;
        return last;
    }

    // Takes no lock, so ask only after the preview has stopped.
    bool OnlyOwnThread() const { return m_ownThread; }

    std::function<void(const Param&)> during;

private:
    const QThread* const guiThread = QThread::currentThread();
    mutable std::mutex m_mutex;
    std::vector<Param> m_params;
    bool m_ownThread = true;
};
