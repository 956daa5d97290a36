#pragma once
// One object of a class per process, made on first use and deleted when the process ends.

namespace Fundra {

class CNoncopyable
{
public:
    CNoncopyable(const CNoncopyable&) = delete;
    CNoncopyable& operator=(const CNoncopyable&) = delete;

protected:
    CNoncopyable() = default;
    ~CNoncopyable() = default;
};

// Base of the class itself: class CThing : public CSingleton<CThing>. A class with a private constructor
// makes CSingleton<CThing> its friend.
template <typename T>
class CSingleton : CNoncopyable
{
public:
    static T& Instance()
    {
        static const Owner owner;
        return *owner.object;
    }

protected:
    CSingleton() = default;
    ~CSingleton() = default;

private:
    struct Owner
    {
        Owner() : object(new T) {}
        ~Owner() { delete object; }
        Owner(const Owner&) = delete;
        Owner& operator=(const Owner&) = delete;

        T* const object;
    };
};

} // namespace Fundra
