/*
 * Keeps key and value pairs in a plain list that is searched from the front, and lets a combined
 * model report a fixed number of columns.
 */
#include "KestroGUIToolkit/ItemData.h"

#include <algorithm>

namespace KestroGUIToolkit {

void CMultiPairData::InsertPairData(const QVariant& vKey, const QVariant& vValue)
{
    for (auto& pair : m_vecPairs) {
        if (pair.first == vKey) {
            // Overwriting in place keeps every key unique.
            pair.second = vValue;
            return;
        }
    }
    m_vecPairs.append({vKey, vValue});
}

QVariant CMultiPairData::GetPairData(const QVariant& vKey) const
{
    const auto it = std::find_if(m_vecPairs.begin(), m_vecPairs.end(),
                                 [&](const auto& pair) { return pair.first == vKey; });
    return it == m_vecPairs.end() ? QVariant() : it->second;
}

int CCombination_Model::columnCount(const QModelIndex& parent) const
{
    // A negative count means that none was set.
    return m_iColumns < 0 || parent.isValid() ? QConcatenateTablesProxyModel::columnCount(parent)
                                              : m_iColumns;
}

} // namespace KestroGUIToolkit
