#pragma once
// Binds numbered values to properties of objects.

#include <QtCore/QPointer>
#include <QtCore/QVariant>

#include <map>
#include <vector>

namespace KestroGUIToolkit {

class CDataObjectMapper
{
public:
    virtual ~CDataObjectMapper() = default;

    // Several objects may hang on one key. Without an object the key only stores its value.
    void AddMapping(int iKey, const char* szProperty, QObject* pObject);
    void RemoveMapping(const QObject* pObject); // from all its keys, which keep their values

    // False when the key is unknown.
    bool SetMappedValue(int iKey, const QVariant& vValue);
    QVariant GetMappedValue(int iKey) const;

private:
    struct Target
    {
        QPointer<QObject> pObject;
        QByteArray abyProperty;
    };
    struct Entry
    {
        QVariant vValue;
        std::vector<Target> vecTargets;
    };
    std::map<int, Entry> m_mapEntries;
};

} // namespace KestroGUIToolkit
