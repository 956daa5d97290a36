#pragma once
// Keeps the newest thermometry result of a window's live stream and tells where its rules lie.

#include "playwindow/common/ThermometryLinks.h"
#include "playwindow/common/ThermometryResult.h"

#include <QtCore/QObject>

#include <mutex>

class CThermometricData : public QObject, public CThermometricSink
{
    Q_OBJECT
public:
    CThermometricData();

    void SetWindowSize(int iWidth, int iHeight); // holds from the next result on
    // On the frame thread. Length 0: no rule has a temperature until the next result.
    void SetThermometricData(const unsigned char* pData, unsigned uLength) override;
    void Clear();

    TemperatureInfo GetTemperatureInfo(int iRuleIndex) const;

signals:
    void SignalRealRect(QMap<int, QPolygon> mapRects);

private:
    mutable std::mutex m_mutex;
    KestroPlayWindow::ThermometryResult m_result;
    QSize m_window{0, 0};
};
