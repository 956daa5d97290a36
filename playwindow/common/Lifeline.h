#pragma once
// Lets other threads call into an object only while it lives. As the object's last member it goes first, and
// waits for the calls that are running.

#include <Fundra/CallGate.h>

#include <memory>

namespace KestroPlayWindow {

class CLifeline : Fundra::CNoncopyable
{
public:
    CLifeline() { m_pGate->Add(this); }
    ~CLifeline() { m_pGate->Remove(this); }

    // The same function, which does nothing once the object has gone.
    template <class Function>
    auto Guarded(Function function) const
    {
        return [pGate = m_pGate, function](const auto&... arguments) {
            pGate->ForEach([&](void*) { function(arguments...); });
        };
    }

private:
    const std::shared_ptr<Fundra::CCallGate> m_pGate = std::make_shared<Fundra::CCallGate>();
};

} // namespace KestroPlayWindow
