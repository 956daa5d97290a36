// What threads share: the pool of device tasks, the last error, the log.
#include "support/TestMain.h"

#include <Fundra/Fundra.h>
#include <condition_variable>
#include <functional>
#include <future>
#include <set>

using Fundra::Error::ErrorCode;

namespace {

// Reports its own destruction through m_deleted, so that a test can see when the pool has put a
// task away.
class Task : public Fundra::CTask
{
public:
    Task(std::function<void()> run, std::function<void()> deleted)
        : m_run(std::move(run)), m_deleted(std::move(deleted))
    {
    }
    ~Task() override { m_deleted(); }
    void Run() override { m_run(); }

private:
    std::function<void()> m_run, m_deleted;
};

} // namespace

class TaskTest : public QObject
{
    Q_OBJECT

private slots:
    void fourTasksRunAtOnceAndArePutAway()
    {
        std::mutex mutex;
        std::condition_variable changed;
        std::set<std::thread::id> threads;
        int deleted = 0;
        // The condition is evaluated with the mutex held, as the pool's threads change both
        // threads and deleted. After ten seconds it gives up and returns false.
        const auto waitFor = [&](auto condition) {
            std::unique_lock lock(mutex);
            return changed.wait_for(lock, std::chrono::seconds(10), condition);
        };
        // Holds a task until four different threads have arrived, which takes four tasks running
        // at the same time. The later ones of the eight find the set full and pass straight
        // through.
        const auto meet = [&] {
            std::unique_lock lock(mutex);
            threads.insert(std::this_thread::get_id());
            changed.notify_all();
            changed.wait_for(lock, std::chrono::seconds(10), [&] { return threads.size() == 4; });
        };
        const auto countDeleted = [&] {
            // Runs in the destructor of a task, when meet() has already released the mutex.
            const std::lock_guard lock(mutex);
            ++deleted;
            changed.notify_all();
        };
        auto& pool = Fundra::CSingleton<Fundra::CThreadPoolDevCfg>::Instance();
        QVERIFY(!pool.PostTask(nullptr));
        for (int i = 0; i < 8; ++i)
            QVERIFY(pool.PostTask(new Task(meet, countDeleted)));
        // Once the eighth task is deleted, no task changes the set any more, and it can be read
        // without the lock.
        QVERIFY(waitFor([&] { return deleted == 8; }));
        QCOMPARE(threads.size(), std::size_t(4));
        QVERIFY(!threads.count(std::this_thread::get_id()));
    }

    void aThreadReadsItsOwnErrorAndTheGuiThreadTheNewest()
    {
        using namespace Fundra::Error;
        // Gives the role of the GUI thread to a thread that has ended, so that the test's own
        // thread counts as an ordinary one at first.
        std::async(std::launch::async, [] { MarkGuiThread(); }).get(); // that thread is gone
        SetLastError(1, 2);
        const ErrorCode others = std::async(std::launch::async, [] {
                                     const ErrorCode before = GetLastError();
                                     SetLastError({50, 7});
                                     // A new thread should start without an error. If it saw the
                                     // {1, 2} of the test's thread, that value would be returned
                                     // and the comparison below would fail.
                                     return before == ErrorCode{} ? GetLastError() : before;
                                 }).get();
        QCOMPARE(others, (ErrorCode{50, 7}));
        QCOMPARE(GetLastError(), (ErrorCode{1, 2}));
        MarkGuiThread();
        // The same thread read {1, 2} a moment ago. Now that it is marked, it gets the newest
        // error of all threads, {50, 7}.
        QCOMPARE(GetLastError(), (ErrorCode{50, 7}));
    }

    void theLogKeepsTheNewestLines()
    {
        auto& log = Fundra::CSingleton<Fundra::details::CLog>::Instance();
        // More lines than the log keeps, so the oldest have to go while the last one, "2999",
        // stays at the end.
        for (int i = 0; i < 3000; ++i)
            log.Error("", std::to_string(i), LOG4CXX_LOCATION);
        const auto lines = log.Lines();
        QVERIFY(lines.size() < 3000);
        QCOMPARE(lines.back().message, std::string("2999"));
        QVERIFY(QString::fromStdString(lines.back().file).endsWith("TaskTest.cpp"));
    }
};

PLAIN_TEST_MAIN(TaskTest)
#include "TaskTest.moc"
