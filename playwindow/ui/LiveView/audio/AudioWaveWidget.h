#pragma once
// The level of a live sound as a red curve, newest at the white line.

#include "playwindow/common/LevelCurve.h"

#include <QtWidgets/QWidget>

namespace KestroPlayWindow {

class CAudioWaveWidget : public QWidget
{
    Q_OBJECT
public:
    explicit CAudioWaveWidget(QWidget* pParent);

    void Clear();

public slots:
    void onDbCallBack(float fValue); // half the height of its line, in pixels

protected:
    void paintEvent(QPaintEvent* pEvent) override;
    void resizeEvent(QResizeEvent* pEvent) override;

private:
    LevelSamples m_samples;
};

} // namespace KestroPlayWindow
