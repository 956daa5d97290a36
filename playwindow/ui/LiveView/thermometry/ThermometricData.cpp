#include "playwindow/ui/LiveView/thermometry/ThermometricData.h"

CThermometricData::CThermometricData()
{
    qRegisterMetaType<QMap<int, QPolygon>>("QMap<int,QPolygon>");
}

void CThermometricData::SetWindowSize(int iWidth, int iHeight)
{
    const std::lock_guard lock(m_mutex);
    m_window = {iWidth, iHeight};
}

void CThermometricData::SetThermometricData(const unsigned char* pData, unsigned uLength)
{
    if (!pData)
        return;
    std::unique_lock lock(m_mutex);
    m_result.Assign(pData, uLength);
    const QMap<int, QPolygon> mapRects = m_result.Regions(m_window);
    lock.unlock();
    if (uLength != 0)
        emit SignalRealRect(mapRects);
}

void CThermometricData::Clear()
{
    const std::lock_guard lock(m_mutex);
    m_result = {};
}

TemperatureInfo CThermometricData::GetTemperatureInfo(int iRuleIndex) const
{
    const std::lock_guard lock(m_mutex);
    return m_result.Temperatures(iRuleIndex);
}
