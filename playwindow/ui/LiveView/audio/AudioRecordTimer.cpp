#include "playwindow/ui/LiveView/audio/AudioRecordTimer.h"

#include "ui_AudioRecordTimer.h"

#include <QtCore/QTime>

namespace KestroPlayWindow {

namespace {

constexpr int LONGEST_SECONDS = 3600;

} // namespace

AudioRecordTimer::AudioRecordTimer(QWidget* pParent)
    : QWidget(pParent), m_pUi(std::make_unique<Ui::AudioRecordTimer>())
{
    m_pUi->setupUi(this);
    hide();
    m_timer.setTimerType(Qt::PreciseTimer);
    connect(&m_timer, &QTimer::timeout, this, [this] {
        ShowElapsed(m_iElapsed + 1);
        if (m_iElapsed >= LONGEST_SECONDS)
            emit timeout();
    });
}

AudioRecordTimer::~AudioRecordTimer() = default;

void AudioRecordTimer::Start()
{
    ShowElapsed(0);
    show();
    m_timer.start(1000);
}

void AudioRecordTimer::Stop()
{
    hide();
    m_timer.stop();
}

void AudioRecordTimer::ShowElapsed(int iSeconds)
{
    m_iElapsed = iSeconds;
    m_pUi->labelTime->setText(QLocale::c().toString(QTime(0, iSeconds / 60, iSeconds % 60), "mm:ss"));
}

} // namespace KestroPlayWindow
