/*
 * Keeps the newest thermometry result and announces its regions, worked out for the picture size
 * set before.
 */
#include "playwindow/controller/Playback/Base/PlaybackThermometricData.h"

namespace KestroPlayWindow {

void CPlaybackThermometricData::ParseAdditionData(const unsigned char* pData, unsigned uLength)
{
    std::unique_lock lock(m_mutex);
    // Replaced even when the length is 0, so that GetRuleTemperature does not answer from an older
    // result.
    m_result.emplace().Assign(pData, uLength);
    if (uLength == 0)
        return;
    const QMap<int, QPolygon> mapRects = m_result->Regions(m_pictureSize);
    // Unlocked before the signal: a directly connected slot that asks for a temperature would
    // otherwise block on this mutex.
    lock.unlock();
    emit SignalRealPlaybackRect(mapRects);
}

void CPlaybackThermometricData::SetPictureSize(int iWidth, int iHeight)
{
    const std::lock_guard lock(m_mutex);
    m_pictureSize = {iWidth, iHeight};
}

TemperatureInfo CPlaybackThermometricData::GetRuleTemperature(int iRuleIndex) const
{
    const std::lock_guard lock(m_mutex);
    return m_result ? m_result->Temperatures(iRuleIndex) : TemperatureInfo();
}

} // namespace KestroPlayWindow
