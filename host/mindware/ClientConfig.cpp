#include "mindware/mindware.h"

#include <QtCore/QFile>
#include <QtCore/QSaveFile>
#include <QtCore/QXmlStreamReader>
#include <QtCore/QXmlStreamWriter>

namespace mindware {

CClientConfig* CClientConfigManager::GetClientConfig(int iKey)
{
    const auto it = m_mapConfigs.find(iKey);
    return it == m_mapConfigs.end() ? nullptr : &it->second;
}

bool CClientConfigManager::SaveConfigXml(int iKey, const std::string& strValue, bool bToFile)
{
    m_mapConfigs[iKey].strValue = strValue;
    if (!bToFile)
        return true;
    m_mapSaved[iKey] = strValue;
    return m_strFile.isEmpty() || Write();
}

void CClientConfigManager::SetFile(const QString& strPath)
{
    m_strFile = strPath;
    m_mapConfigs.clear();
    m_mapSaved.clear();
    QFile file(strPath);
    if (strPath.isEmpty() || !file.open(QIODevice::ReadOnly))
        return;
    QXmlStreamReader reader(&file);
    while (!reader.atEnd()) {
        if (reader.readNext() == QXmlStreamReader::StartElement && reader.name() == QLatin1String("config")) {
            const int iKey = reader.attributes().value("key").toInt();
            m_mapSaved[iKey] = reader.readElementText().toStdString();
        }
    }
    for (const auto& [iKey, strValue] : m_mapSaved)
        m_mapConfigs[iKey].strValue = strValue;
}

bool CClientConfigManager::Write() const
{
    QSaveFile file(m_strFile);
    if (!file.open(QIODevice::WriteOnly))
        return false;
    QXmlStreamWriter writer(&file);
    writer.setAutoFormatting(true);
    writer.writeStartDocument();
    writer.writeStartElement("configs");
    for (const auto& [iKey, strValue] : m_mapSaved) {
        writer.writeStartElement("config");
        writer.writeAttribute("key", QString::number(iKey));
        writer.writeCharacters(QString::fromStdString(strValue));
        writer.writeEndElement();
    }
    writer.writeEndDocument();
    return file.commit();
}

} // namespace mindware
