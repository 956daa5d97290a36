#include "playwindow/common/ElementLog.h"

#include <Viewdex/Viewdex.h>

namespace KestroPlayWindow {

// Entries about cycling carry the camera's log text twice and its id instead of the GUID.
CElementLog::CElementLog(const kestro::IElement& element, ElementKind kind)
    : CElementLog(element, element.GetDeviceData())
{
    m_iElementKind = kind;
    if (kind == Cycle) {
        m_strName = m_strText;
        m_strGuid = element.GetId();
    }
}

CElementLog::CElementLog(const kestro::IElement& element, const kestro::CameraDeviceData& device)
    : m_strDevice(device.strDeviceName), m_iDeviceCategory(device.iDeviceCategory),
      m_strText(element.GetName()), m_strName(element.GetDisplayName()), m_iElementKind(Camera),
      m_strGuid(element.GetGuid())
{
}

CElementLog::CElementLog(const kestro::CameraInfoData& element, const kestro::CameraDeviceData& device,
                         ElementKind kind)
    : m_strDevice(device.strDeviceName), m_iDeviceCategory(device.iDeviceCategory),
      m_strText(element.strLogText), m_strName(element.strName), m_iElementKind(kind),
      m_strGuid(element.strGuid)
{
}

void CElementLog::Write(Operation operation, const std::string& strDetail1,
                        const std::string& strDetail2) const
{
    Viewdex::CLocalLogManager::Instance().writeOperationLog(operation, m_strDevice, m_iDeviceCategory,
                                                            m_strText, m_strName, m_iElementKind, m_strGuid,
                                                            strDetail1, strDetail2, {});
}

void CElementLog::WriteWithTime(std::time_t tStart, Operation operation, const std::string& strDetail1) const
{
    Viewdex::CLocalLogManager::Instance().writeOperationLogWithTime(
        tStart, operation, m_strDevice, m_iDeviceCategory, m_strText, m_strName, m_iElementKind, m_strGuid,
        strDetail1, {}, {});
}

} // namespace KestroPlayWindow
