/*
 * Runs a callback over registered objects while other threads may take objects out. ForEach enters
 * and leaves an entry under the mutex but makes the call without holding it. TakeOut marks entries
 * as removed, which bars new calls, and then waits for the running ones to leave.
 */
#include "CallGate.h"

#include <algorithm>
#include <condition_variable>
#include <iterator>
#include <mutex>
#include <thread>
#include <vector>

namespace Fundra {

namespace {

struct Entry
{
    void* object;
    bool removed = false;
    // One id per running call; a thread that enters the same object again from inside a call is
    // listed twice.
    std::vector<std::thread::id> inside;

    bool IsInside() const
    {
        return std::find(inside.begin(), inside.end(), std::this_thread::get_id()) != inside.end();
    }
};
using Entries = std::vector<std::shared_ptr<Entry>>;

} // namespace

struct CCallGate::State
{
    std::mutex mutex;
    std::condition_variable left;
    Entries entries; // one that was taken out stays until its last call has ended

    bool Enter(Entry& entry)
    {
        const std::lock_guard lock(mutex);
        if (!entry.removed)
            entry.inside.push_back(std::this_thread::get_id());
        return !entry.removed;
    }

    void Leave(Entry& entry)
    {
        const std::lock_guard lock(mutex);
        // Erases a single id, so the end of a nested call leaves the outer one counted.
        entry.inside.erase(std::find(entry.inside.begin(), entry.inside.end(), std::this_thread::get_id()));
        Forget();
        left.notify_all();
    }

    template <typename Condition>
    void TakeOut(Condition condition)
    {
        std::unique_lock lock(mutex);
        Entries out;
        std::copy_if(entries.begin(), entries.end(), std::back_inserter(out), condition);
        // Marked before the wait, which releases the mutex: otherwise new calls could enter
        // meanwhile.
        for (const std::shared_ptr<Entry>& entry : out)
            entry->removed = true;
        Forget();
        // A thread inside the object would wait for itself, so it goes on at once. The pointers in
        // out keep the entries alive after Forget has dropped them from the list.
        for (const std::shared_ptr<Entry>& entry : out)
            left.wait(lock, [&entry] { return entry->inside.empty() || entry->IsInside(); });
    }

private:
    void Forget()
    {
        std::erase_if(entries, [](const auto& entry) { return entry->removed && entry->inside.empty(); });
    }
};

CCallGate::CCallGate() : m_state(std::make_shared<State>()) {}

CCallGate::~CCallGate()
{
    RemoveAll();
}

void CCallGate::Add(void* object)
{
    const std::lock_guard lock(m_state->mutex);
    Entries& entries = m_state->entries;
    // An entry that is removed but still has calls running does not count, so the object can be
    // added again at once and gets a fresh entry.
    const auto isIn = [=](const auto& entry) { return entry->object == object && !entry->removed; };
    if (object && std::none_of(entries.begin(), entries.end(), isIn))
        entries.push_back(std::make_shared<Entry>(Entry{object, false, {}}));
}

void CCallGate::Remove(void* object)
{
    m_state->TakeOut([=](const auto& entry) { return entry->object == object; });
}

void CCallGate::RemoveAll()
{
    m_state->TakeOut([](const auto&) { return true; });
}

void CCallGate::ForEach(const std::function<void(void*)>& call)
{
    const std::shared_ptr<State> state = m_state;
    Entries all;
    {
        const std::lock_guard lock(state->mutex);
        // The calls run on a copy, since they may add or remove objects. One added meanwhile has
        // to wait for the next ForEach.
        all = state->entries;
    }
    for (const std::shared_ptr<Entry>& entry : all) {
        if (!state->Enter(*entry))
            continue;
        // Leaves even when the call throws; an id left behind would make Remove wait forever.
        const auto leave = [&state](Entry* inside) { state->Leave(*inside); };
        const std::unique_ptr<Entry, decltype(leave)> guard(entry.get(), leave);
        call(entry->object);
    }
}

} // namespace Fundra
