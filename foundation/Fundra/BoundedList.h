#pragma once
// A list that any thread may write to and that forgets its oldest entries:
// logs of a client that runs for weeks.

#include <cstddef>
#include <deque>
#include <mutex>
#include <utility>
#include <vector>

namespace Fundra {

template <typename T>
class CBoundedList
{
public:
    explicit CBoundedList(std::size_t limit = 2000) : m_limit(limit) {}

    void Append(T entry)
    {
        const std::lock_guard lock(m_mutex);
        m_entries.push_back(std::move(entry));
        if (m_entries.size() > m_limit)
            m_entries.pop_front();
    }

    std::vector<T> Entries() const
    {
        const std::lock_guard lock(m_mutex);
        return {m_entries.begin(), m_entries.end()};
    }

    void Clear()
    {
        const std::lock_guard lock(m_mutex);
        m_entries.clear();
    }

private:
    const std::size_t m_limit;
    mutable std::mutex m_mutex;
    std::deque<T> m_entries;
};

} // namespace Fundra
