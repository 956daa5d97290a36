#pragma once
// The thermometry rules that come with a played recording: written on the player's thread, read on the GUI
// thread.

#include "playwindow/common/ThermometryResult.h"

#include <QtCore/QObject>

#include <mutex>

namespace KestroPlayWindow {

class CPlaybackThermometricData : public QObject
{
    Q_OBJECT

public:
    using QObject::QObject;

    void ParseAdditionData(const unsigned char* pData, unsigned uLength); // length 0: the stream has none
    void SetPictureSize(int iWidth, int iHeight); // of the window in which the regions are clicked
    TemperatureInfo GetRuleTemperature(int iRuleIndex) const;
    void SetCurrentRule(int iRuleIndex) { m_iCurrentRule = iRuleIndex; }
    int GetCurrentRule() const { return m_iCurrentRule; }
    bool Clear() { return true; } // the last result stays until the next one replaces it

signals:
    void SignalRealPlaybackRect(QMap<int, QPolygon> mapRects);

private:
    mutable std::mutex m_mutex;
    std::optional<ThermometryResult> m_result;
    QSize m_pictureSize{0, 0};
    int m_iCurrentRule = -1; // of the GUI thread alone
};

} // namespace KestroPlayWindow
