#include "CallGate.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace Fundra {

namespace {

struct Entry
{
    void* object;
    bool removed = false;
    std::vector<std::thread::id> inside;
};
using Entries = std::vector<std::shared_ptr<Entry>>;

} // namespace

struct CCallGate::State
{
    std::mutex mutex;
    std::condition_variable left;
    Entries entries;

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
        entry.inside.erase(std::find(entry.inside.begin(), entry.inside.end(), std::this_thread::get_id()));
        left.notify_all();
    }

    void WaitUntilLeft(std::unique_lock<std::mutex>& lock, Entry& entry)
    {
        entry.removed = true;
        left.wait(lock, [&entry] {
            return std::all_of(entry.inside.begin(), entry.inside.end(),
                               [](std::thread::id id) { return id == std::this_thread::get_id(); });
        });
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
    if (object &&
        std::none_of(entries.begin(), entries.end(), [=](auto& entry) { return entry->object == object; }))
        entries.push_back(std::make_shared<Entry>(Entry{object, false, {}}));
}

void CCallGate::Remove(void* object)
{
    std::unique_lock lock(m_state->mutex);
    Entries& entries = m_state->entries;
    const auto found =
        std::find_if(entries.begin(), entries.end(), [=](auto& entry) { return entry->object == object; });
    if (found == entries.end())
        return;
    const std::shared_ptr<Entry> entry = *found;
    entries.erase(found);
    m_state->WaitUntilLeft(lock, *entry);
}

void CCallGate::RemoveAll()
{
    std::unique_lock lock(m_state->mutex);
    const Entries all = std::exchange(m_state->entries, {});
    for (const std::shared_ptr<Entry>& entry : all)
        entry->removed = true;
    for (const std::shared_ptr<Entry>& entry : all)
        m_state->WaitUntilLeft(lock, *entry);
}

void CCallGate::ForEach(const std::function<void(void*)>& call)
{
    const std::shared_ptr<State> state = m_state;
    Entries all;
    {
        const std::lock_guard lock(state->mutex);
        all = state->entries;
    }
    for (const std::shared_ptr<Entry>& entry : all) {
        if (!state->Enter(*entry))
            continue;
        const auto leave = [&state](Entry* inside) { state->Leave(*inside); };
        const std::unique_ptr<Entry, decltype(leave)> guard(entry.get(), leave);
        call(entry->object);
    }
}

} // namespace Fundra
