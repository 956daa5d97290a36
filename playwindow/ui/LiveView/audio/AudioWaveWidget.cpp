#include "playwindow/ui/LiveView/audio/AudioWaveWidget.h"

#include <QtCore/QLoggingCategory>
#include <QtGui/QPainter>

namespace KestroPlayWindow {

namespace {

// Quiet unless switched on: QT_LOGGING_RULES="playwindow.audio.debug=true".
Q_LOGGING_CATEGORY(audioLog, "playwindow.audio", QtInfoMsg)

constexpr QRgb BACKGROUND_COLOR = 0x191C1F;
constexpr QRgb CURVE_COLOR = 0xF4252C;

} // namespace

CAudioWaveWidget::CAudioWaveWidget(QWidget* pParent) : QWidget(pParent)
{
    m_samples.FitTo(width());
}

void CAudioWaveWidget::Clear()
{
    m_samples.Clear();
    update();
}

void CAudioWaveWidget::onDbCallBack(float fValue)
{
    m_samples.Add(fValue);
    qCDebug(audioLog) << fValue;
    update();
}

void CAudioWaveWidget::resizeEvent(QResizeEvent*)
{
    m_samples.FitTo(width());
}

void CAudioWaveWidget::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.fillRect(rect(), QColor(BACKGROUND_COLOR));
    if (m_samples.Levels().empty())
        return;
    const auto fCentre = float(height() / 2);
    int iX = 0;
    painter.setPen(QColor(CURVE_COLOR));
    for (const float fLevel : m_samples.Levels()) {
        painter.drawLine(iX, int(fCentre + fLevel), iX, int(fCentre - fLevel));
        iX += LevelSamples::SAMPLE_WIDTH;
    }
    painter.setPen(QPen(Qt::white, 2));
    painter.drawLine(iX, 0, iX, height() - 3);
}

} // namespace KestroPlayWindow
