#pragma once
// Calls into objects that may leave at any moment: whoever takes an object out knows, on return, that no
// other thread is inside it and none will enter.

#include "Singleton.h"

#include <functional>
#include <memory>

namespace Fundra {

class CCallGate : CNoncopyable
{
public:
    CCallGate();
    ~CCallGate(); // takes all objects out

    void Add(void* object); // a second time changes nothing

    // Waits for the calls of other threads, but not inside a call. Never hold a lock that a call takes.
    void Remove(void* object);
    void RemoveAll();

    // Calls with each object that is in at its turn.
    void ForEach(const std::function<void(void*)>& call);

private:
    struct State;
    const std::shared_ptr<State> m_state; // outlives a gate that is deleted from inside a call
};

} // namespace Fundra
