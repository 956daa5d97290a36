/*
 * Keeps a value and a list of object properties under each key. A new value is stored first and
 * then written to the key's properties; an object that joins later gets the stored value at once.
 */
#include "KestroGUIToolkit/DataMapper.h"

namespace KestroGUIToolkit {

void CDataObjectMapper::AddMapping(int iKey, const char* szProperty, QObject* pObject)
{
    // Makes the entry if there is none, even without an object; from then on SetMappedValue knows
    // the key.
    Entry& entry = m_mapEntries[iKey];
    if (!pObject)
        return;
    entry.vecTargets.push_back({pObject, szProperty});
    // Until a value has been set, the object keeps its own.
    if (entry.vValue.isValid())
        pObject->setProperty(szProperty, entry.vValue);
}

void CDataObjectMapper::RemoveMapping(const QObject* pObject)
{
    for (auto& [iKey, entry] : m_mapEntries)
        std::erase_if(entry.vecTargets, [=](const Target& target) { return target.pObject == pObject; });
}

bool CDataObjectMapper::SetMappedValue(int iKey, const QVariant& vValue)
{
    const auto it = m_mapEntries.find(iKey);
    if (it == m_mapEntries.end())
        return false;
    it->second.vValue = vValue;
    // A copy: setting a property can run code that adds or removes mappings.
    const std::vector<Target> vecTargets = it->second.vecTargets;
    for (const Target& target : vecTargets)
        if (target.pObject)
            target.pObject->setProperty(target.abyProperty, vValue);
    return true;
}

QVariant CDataObjectMapper::GetMappedValue(int iKey) const
{
    const auto it = m_mapEntries.find(iKey);
    return it == m_mapEntries.end() ? QVariant() : it->second.vValue;
}

} // namespace KestroGUIToolkit
