#pragma once
// The toolkit's two kinds of process-wide objects.

#include <QtCore/QPointer>

#include <typeinfo>

namespace KestroGUIToolkit {

// A template's own static would exist once in the program and again in a module that the program loads, so
// both kinds of objects are kept here, by their type.
namespace Process {

void* Object(const std::type_info& type, void* (*make)(), void (*destroy)(void*));
QPointer<QObject>& Slot(const std::type_info& type);

} // namespace Process

// Made on first use, deleted at process end.
template <class T>
class CUiSingleton
{
public:
    static T* Instance()
    {
        static T* const pInstance = static_cast<T*>(Process::Object(
            typeid(T), []() -> void* { return new T; },
            [](void* pObject) { delete static_cast<T*>(pObject); }));
        return pInstance;
    }
};

// A QObject that somebody creates by name and may destroy: Instance never makes one.
template <class T>
class CObjectSingleton
{
public:
    static T* CreateInstance()
    {
        if (!Instance())
            Process::Slot(typeid(T)) = new T;
        return Instance();
    }

    static T* Instance() { return static_cast<T*>(Process::Slot(typeid(T)).data()); }
    static void DestroyInstance() { delete Instance(); }
};

} // namespace KestroGUIToolkit
