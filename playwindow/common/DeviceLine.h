#pragma once
// Tells one device what to do, one call at a time and in order, on a thread that lives only while there is
// something to tell. So nobody waits for a slow device to end something, and what has to end is repeated
// until the device has accepted it. When the line has gone, because nobody has the device any more, it is
// repeated a few times only.

#include <Fundra/Error.h>
#include <Fundra/Singleton.h>

#include <chrono>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace KestroPlayWindow {

struct DeviceOrder
{
    std::function<bool()> call; // on the line's thread; true when the device has accepted it
    // On the GUI thread, after each try.
    std::function<void(bool bAccepted, Fundra::Error::ErrorCode error)> answer;
    bool bRepeated = false; // until the device accepts it
};

class CDeviceLine : Fundra::CNoncopyable
{
public:
    CDeviceLine();
    ~CDeviceLine(); // what is still to be told goes out all the same

    void Send(DeviceOrder order);
    // Waits until the device has answered this order and all before it.
    bool Ask(DeviceOrder order);
    // Asks in the background; on the GUI thread, `then` gets what `question` has returned.
    template <typename Question, typename Then>
    void Query(Question question, Then then)
    {
        const auto pFound = std::make_shared<std::invoke_result_t<Question>>();
        DeviceOrder order;
        order.call = [=] {
            *pFound = question();
            return true;
        };
        order.answer = [=](auto...) { then(*pFound); };
        Send(std::move(order));
    }

    // Of all lines: every order has had an answer, though some may wait to be repeated.
    static bool AreQuiet();
    // For the end of the client: waits until everything has been accepted, and gives up after that time, or
    // on what has been silent for so long already. It waits for no repetition whose line has gone.
    static void Finish(std::chrono::milliseconds patience);
    static bool IsFinishing();

private:
    struct State;
    const std::shared_ptr<State> m_pState;
};

} // namespace KestroPlayWindow
