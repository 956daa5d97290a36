/*
 * Loads a plug-in library and fetches its two entry points; a step that fails leaves its reason in
 * m_strError and the descriptor null, which is what IsLoaded tests.
 */
#include "AIModule.h"

#include <QtCore/QFileInfo>

AIModule::AIModule(const QString& strName)
    : m_library(QCoreApplication::applicationDirPath() + "/lib" + strName + ".so")
{
    if (!m_library.load()) {
        const bool bThere = QFileInfo::exists(m_library.fileName());
        m_strError = bThere ? m_library.errorString() : m_library.fileName() + " is missing.";
        return;
    }
    const auto getInterface = reinterpret_cast<agorant::GetAIInterface>(m_library.resolve("getAIInterface"));
    m_getWidget = reinterpret_cast<agorant::GetAIWidget>(m_library.resolve("getAIWidget"));
    // Both functions must be there, or the descriptor is not even asked for.
    if (!getInterface || !m_getWidget) {
        m_strError = m_library.fileName() + " is not a module of this client.";
        return;
    }
    m_pDescriptor.reset(getInterface());
    if (!m_pDescriptor)
        m_strError = m_library.fileName() + " did not start.";
}
