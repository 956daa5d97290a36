// Whoever takes an observer out may delete it right afterwards.
#include "support/TestMain.h"

#include <Fundra/Fundra.h>
#include <future>
#include <memory>

namespace {

struct Listener
{
    virtual ~Listener() = default;
    virtual void Update() = 0;
};

// Hands its own type and the observer's type to the base class, and makes the notification
// callable for the tests.
struct Source : Fundra::CObserverableWrap<Source, Listener>
{
    void Notify()
    {
        NotifyObservers([](Listener& listener) { listener.Update(); });
    }
};

// Puts the reaction of an observer into a lambda. The lambda may refer to the observer it belongs
// to, as it runs only after construction.
struct Calls : Listener
{
    explicit Calls(std::function<void()> call) : call(std::move(call)) {}
    void Update() override { call(); }

    std::function<void()> call;
};

} // namespace

class ObserversTest : public QObject
{
    Q_OBJECT

private slots:
    // One thread is held inside Update() while a second takes the observer out, and the second may
    // return only after the first has left.
    void unregisteringWaitsForTheRunningCall()
    {
        Source source;
        std::promise<void> entered, mayLeave;
        std::atomic<bool> left = false;
        Calls observer([&] {
            entered.set_value();
            mayLeave.get_future().wait();
            left = true;
        });
        source.RegisterObserver(&observer);
        auto notifying = std::async(std::launch::async, [&] { source.Notify(); });
        // Without this the observer could be taken out before its call has begun, and there would
        // be nothing to wait for.
        entered.get_future().wait();

        auto unregistering = std::async(std::launch::async, [&] {
            source.AsyncUnregisterObserver(&observer);
            // Read directly after the unregistering has returned: true means that it waited for
            // the running call.
            return left.load();
        });
        // A timeout is the wanted result here, since the call is still held and the other thread
        // must be blocked.
        QCOMPARE(unregistering.wait_for(std::chrono::milliseconds(50)), std::future_status::timeout);
        mayLeave.set_value();
        QVERIFY(unregistering.get());
        notifying.get();
        source.Notify(); // would set the promise a second time and throw
    }

    // Who unregisters an observer that is just taking itself out deletes it as well.
    void unregisteringASecondTimeWaitsToo()
    {
        Source source;
        std::promise<void> takenOut, mayLeave;
        Calls observer([&] {
            // Called from inside the observer's own Update(). It has to return at once, as waiting
            // for the running call would mean waiting for itself.
            source.SyncUnregisterObserver(&observer);
            takenOut.set_value();
            mayLeave.get_future().wait();
        });
        source.RegisterObserver(&observer);
        auto notifying = std::async(std::launch::async, [&] { source.Notify(); });
        takenOut.get_future().wait();

        auto unregistering =
            std::async(std::launch::async, [&] { source.SyncUnregisterObserver(&observer); });
        // The observer is no longer registered by now, yet its Update() is still running. The
        // second unregistering has to block all the same.
        QCOMPARE(unregistering.wait_for(std::chrono::milliseconds(50)), std::future_status::timeout);
        mayLeave.set_value();
        unregistering.get();
        notifying.get();
    }

    void anObserverMayTakeItselfAndOthersOut()
    {
        Source source;
        int calls = 0;
        Calls second([&] { ++calls; });
        Calls first([&] {
            ++calls;
            source.SyncUnregisterObserver(&first);
            source.SyncUnregisterObserver(&second);
        });
        source.RegisterObserver(&first);
        // Registered twice on purpose: it must still be called once, and taking it out once must
        // be enough.
        source.RegisterObserver(&first);
        source.RegisterObserver(&second);
        source.Notify();
        source.Notify();
        // The first Notify() calls first, which raises the count to 1 and removes both observers
        // before second has its turn. The next Notify() finds nobody.
        QCOMPARE(calls, 1);
    }

    void aSourceMayBeDeletedFromInsideItsCall()
    {
        auto source = std::make_unique<Source>();
        int calls = 0;
        const auto deleteSource = [&] {
            ++calls;
            // Destroys the source while its Notify() is still on the stack. The loop may not touch
            // the source after that, so second is not called and the count stays at 1.
            source.reset();
        };
        Calls first(deleteSource), second(deleteSource);
        source->RegisterObserver(&first);
        source->RegisterObserver(&second);
        source->Notify();
        QCOMPARE(calls, 1);
    }
};

PLAIN_TEST_MAIN(ObserversTest)
#include "ObserversTest.moc"
