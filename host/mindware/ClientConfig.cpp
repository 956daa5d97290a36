#include "mindware/mindware.h"

#include "Viewdex/Information.h"

#include <Fundra/Fundra.h>
#include <Fundra/WholeFile.h>

#include <QtCore/QFileInfo>
#include <QtCore/QXmlStreamReader>
#include <QtCore/QXmlStreamWriter>

namespace mindware {

namespace {

void Report(const QString& strTitle, const QString& strText, const QString& strPath)
{
    Fundra::details::CLog::Instance().Error(
        "ClientConfig", QString("%1: %2 (%3)").arg(strTitle, strText, strPath).toStdString(),
        LOG4CXX_LOCATION);
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->Add(Viewdex::Notice::Kind::Error,
                                                                              strTitle, strText, strPath);
}

std::string ToXml(const std::map<int, std::string>& mapValues)
{
    QByteArray xml;
    QXmlStreamWriter writer(&xml);
    writer.setAutoFormatting(true);
    writer.writeStartDocument();
    writer.writeStartElement("configs");
    for (const auto& [iKey, strValue] : mapValues) {
        writer.writeStartElement("config");
        writer.writeAttribute("key", QString::number(iKey));
        writer.writeCharacters(QString::fromStdString(strValue));
        writer.writeEndElement();
    }
    writer.writeEndDocument();
    return xml.toStdString();
}

} // namespace

CClientConfig* CClientConfigManager::GetClientConfig(int iKey)
{
    const auto it = m_mapConfigs.find(iKey);
    return it == m_mapConfigs.end() ? nullptr : &it->second;
}

bool CClientConfigManager::SaveConfigXml(int iKey, const std::string& strValue, bool bToFile)
{
    m_mapConfigs[iKey].strValue = strValue;
    emit SignalChanged();
    if (!bToFile)
        return true;
    const auto saved = m_mapSaved.find(iKey);
    if (saved != m_mapSaved.end() && saved->second == strValue)
        m_mapUnsaved.erase(iKey);
    else
        m_mapUnsaved[iKey] = strValue;
    return m_strFile.isEmpty() || m_mapUnsaved.empty() || Write();
}

void CClientConfigManager::SetFile(const QString& strPath)
{
    m_strFile = strPath;
    m_mapConfigs.clear();
    m_mapSaved.clear();
    m_mapUnsaved.clear();
    m_bWriteFailed = false;
    m_bFileWasThere = QFileInfo::exists(strPath);
    if (m_bFileWasThere && !Read(m_mapSaved))
        KeepDamagedFile();
    for (const auto& [iKey, strValue] : m_mapSaved)
        m_mapConfigs[iKey].strValue = strValue;
}

bool CClientConfigManager::Read(Values& mapValues) const
{
    QFile file(m_strFile);
    if (!file.open(QIODevice::ReadOnly))
        return false;
    QXmlStreamReader reader(&file);
    while (!reader.atEnd()) {
        if (reader.readNext() == QXmlStreamReader::StartElement && reader.name() == QLatin1String("config")) {
            const int iKey = reader.attributes().value("key").toInt();
            const QString strValue = reader.readElementText();
            if (!reader.hasError())
                mapValues[iKey] = strValue.toStdString();
        }
    }
    return !reader.hasError();
}

void CClientConfigManager::KeepDamagedFile()
{
    const QString strTitle = "Settings could not be read";
    QString strKept = m_strFile + ".damaged";
    for (int i = 2; QFileInfo::exists(strKept); ++i)
        strKept = m_strFile + ".damaged-" + QString::number(i);
    if (QFile::rename(m_strFile, strKept)) {
        Report(strTitle,
               "Check the devices and plates under Settings. The old file is kept as " +
                   QFileInfo(strKept).fileName(),
               strKept);
        Write();
    } else {
        Report(strTitle, "The file stays as it is, and changes are not saved", m_strFile);
        m_strFile.clear();
    }
}

CClientConfigManager::Values CClientConfigManager::ChangedFile() const
{
    Values mapValues;
    if (!Read(mapValues))
        mapValues = m_mapSaved;
    for (const auto& [iKey, strValue] : m_mapUnsaved)
        mapValues[iKey] = strValue;
    return mapValues;
}

bool CClientConfigManager::Write()
{
    Fundra::CWholeFile file(m_strFile.toStdString(), Fundra::CWholeFile::ReplaceOlder);
    // From its opening on no other client writes it.
    const bool bWritten = file.Open() && file.Write(ToXml(ChangedFile())) && file.Finish();
    if (bWritten) {
        m_mapUnsaved.merge(m_mapSaved);
        m_mapSaved = std::exchange(m_mapUnsaved, {});
    } else if (!m_bWriteFailed) { // one dialog saves several values
        Report("Settings could not be saved", "They hold until you leave the client. " + qt_error_string(),
               m_strFile);
    }
    m_bWriteFailed = !bWritten;
    return bWritten;
}

} // namespace mindware
