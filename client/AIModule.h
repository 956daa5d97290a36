#pragma once
// A plug-in of the AI area: found by its library file, reached through its two exported functions.

#include "agorant/AIInterface.h"

#include <QtCore/QCoreApplication>
#include <QtCore/QLibrary>

#include <memory>

class AIModule
{
public:
    // The file lies beside the program; its name comes without prefix and ending.
    explicit AIModule(const QString& strName);

    bool IsLoaded() const { return m_pDescriptor != nullptr; }
    QString GetError() const { return m_strError; }
    QString GetName() const { return m_pDescriptor->getAIName(); }
    QString GetIcon() const { return m_pDescriptor->getAIIconUrl(); }

    // The module's window. The caller deletes it; the next call then makes a new one.
    agorant::IAIWidget* Open(QWidget* pParent) const { return m_getWidget(pParent); }

private:
    QLibrary m_library; // stays loaded: its singletons live until the process ends
    agorant::GetAIWidget m_getWidget = nullptr;
    std::unique_ptr<agorant::IAIInterface> m_pDescriptor;
    QString m_strError;
};
