#include "KestroGUIToolkit/Singletons.h"

#include "site/Site.h"

#include <map>
#include <mutex>
#include <typeindex>
#include <vector>

namespace KestroGUIToolkit::Process {

namespace {

class Objects
{
public:
    // The site must outlive them: some speak to it while they go.
    Objects() { host::Site::Instance(); }

    ~Objects()
    {
        for (auto it = m_vecInOrder.rbegin(); it != m_vecInOrder.rend(); ++it)
            it->destroy(it->pObject);
    }

    void* Get(const std::type_info& type, void* (*make)(), void (*destroy)(void*))
    {
        // Recursive: an object may use others while it is made.
        const std::lock_guard lock(m_mutex);
        const auto it = m_mapByType.find(type);
        if (it != m_mapByType.end())
            return it->second;
        void* pObject = make();
        m_mapByType[type] = pObject;
        m_vecInOrder.push_back({pObject, destroy});
        return pObject;
    }

private:
    struct Entry
    {
        void* pObject;
        void (*destroy)(void*);
    };

    std::recursive_mutex m_mutex;
    std::map<std::type_index, void*> m_mapByType;
    std::vector<Entry> m_vecInOrder;
};

} // namespace

void* Object(const std::type_info& type, void* (*make)(), void (*destroy)(void*))
{
    static Objects objects;
    return objects.Get(type, make, destroy);
}

QPointer<QObject>& Slot(const std::type_info& type)
{
    // Never destroyed: whoever creates such an object also ends it, perhaps as late as the process ends.
    static auto& mapSlots = *new std::map<std::type_index, QPointer<QObject>>;
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
    return mapSlots[type];
}

} // namespace KestroGUIToolkit::Process
