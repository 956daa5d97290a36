#pragma once
// Base of the host's objects that report to observers from threads of their own.

#include "CallGate.h"

#include <functional>

namespace Fundra {

// class CThing : public CObserverableWrap<CThing, CThingObserver>
template <typename TBase, typename TObserver>
class CObserverableWrap : CNoncopyable
{
public:
    void RegisterObserver(TObserver* observer) { m_gate.Add(observer); }

    // Both return only when no other thread runs the observer's code: callers delete it right afterwards.
    void AsyncUnregisterObserver(TObserver* observer) { m_gate.Remove(observer); }
    void SyncUnregisterObserver(TObserver* observer) { m_gate.Remove(observer); }

protected:
    CObserverableWrap() = default;
    ~CObserverableWrap() = default;

    void NotifyObservers(const std::function<void(TObserver&)>& notify)
    {
        m_gate.ForEach([&notify](void* observer) { notify(*static_cast<TObserver*>(observer)); });
    }

private:
    CCallGate m_gate;
};

} // namespace Fundra
