#include "playwindow/ui/LiveView/audio/AudioStreamPlayWnd.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"
#include "playwindow/ui/LiveView/audio/AudioRecordTimer.h"
#include "playwindow/ui/LiveView/audio/AudioWaveWidget.h"

#include <QtWidgets/QHBoxLayout>

namespace KestroPlayWindow {

namespace {

void OnLevel(float* pfLevel, void* pUser)
{
    if (pfLevel && pUser)
        emit static_cast<AudioStreamPlayWnd*>(pUser)->signalInsertDBPoint(*pfLevel);
}

} // namespace

AudioStreamPlayWnd::AudioStreamPlayWnd(QWidget* pPlayWindow)
    : QWidget(pPlayWindow), m_pPlayWindow(pPlayWindow),
      m_pController(new AudioPlayController(this, CPlayWindowContext::Instance().GetGroupManager())),
      m_pWave(new CAudioWaveWidget(this))
{
    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->addWidget(m_pWave);
    connect(this, &AudioStreamPlayWnd::signalInsertDBPoint, m_pWave, &CAudioWaveWidget::onDbCallBack);
    connect(m_pController, &AudioPlayController::signalUpdatePreviewStat, this,
            &AudioStreamPlayWnd::onUpdatePreviewStat);
}

AudioStreamPlayWnd::~AudioStreamPlayWnd()
{
    StopAudioPreview(); // its thread signals through this panel
}

bool AudioStreamPlayWnd::StartAudioPreview(const std::string& strGuid)
{
    if (!m_pController->StartAudioPreview(strGuid, &OnLevel, this))
        return false;
    if (!std::exchange(m_bSoundOn, true))
        m_pController->SetVolume(m_usVolume);
    return true;
}

bool AudioStreamPlayWnd::StopAudioPreview()
{
    m_pController->StopAudioPreview();
    return true;
}

bool AudioStreamPlayWnd::OpenSound()
{
    m_bSoundOn = true;
    const bool bOpened = m_pController->SetVolume(m_usVolume);
    if (bOpened)
        emit signalAudioPlayStatChanged({CAudioPreviewObserver::SOUND_OPENED});
    return bOpened;
}

void AudioStreamPlayWnd::CloseSound()
{
    m_bSoundOn = false;
    m_pController->SetVolume(0);
    emit signalAudioPlayStatChanged({CAudioPreviewObserver::SOUND_CLOSED});
}

void AudioStreamPlayWnd::SetVolume(unsigned short usVolume)
{
    m_usVolume = usVolume;
    m_pController->SetVolume(usVolume);
}

bool AudioStreamPlayWnd::SwitchAudioRecord()
{
    if (IsAudioRecord()) {
        m_pController->StopAudioRecord(); // the clock goes when the file is reported
        return false;
    }
    if (!m_pController->StartAudioRecord())
        return false;
    if (!m_pRecordTimer) {
        m_pRecordTimer = new AudioRecordTimer(this);
        connect(m_pRecordTimer, &AudioRecordTimer::timeout, m_pController,
                &AudioPlayController::StopAudioRecord);
        PlaceRecordTimer();
    }
    m_pRecordTimer->Start();
    return true;
}

void AudioStreamPlayWnd::PlaceRecordTimer()
{
    if (m_pRecordTimer)
        m_pRecordTimer->move(width() - 10 - m_pRecordTimer->width(),
                             height() - 50 - m_pRecordTimer->height());
}

void AudioStreamPlayWnd::resizeEvent(QResizeEvent*)
{
    PlaceRecordTimer();
}

void AudioStreamPlayWnd::onUpdatePreviewStat(const Livora::CAudioPreviewObserver::Param& param)
{
    const auto ShowTrouble = [&](const QString& strWhat) {
        ShowFailure(std::string(), {param.iErrorModule, param.iErrorCode}, strWhat, m_pPlayWindow);
    };
    switch (param.iKind) {
    case CAudioPreviewObserver::STOPPED:
        m_pWave->Clear();
        break;
    case CAudioPreviewObserver::RECORD_FILE_FINISHED:
        if (m_pRecordTimer && !IsAudioRecord()) // the next recording may run already
            m_pRecordTimer->Stop();
        if (const std::string strPath = Fundra::LocalToUTF8(param.strText); IsSaved(strPath))
            ShowFileWritten(QString::fromStdString(strPath), m_pPlayWindow);
        else
            ShowFailure(std::string(), tr("RecordingFailed"), m_pPlayWindow);
        break;
    case CAudioPreviewObserver::DISK_FULL:
        ShowInformation(tr("InsufficientHDDSpaceForFiles"), m_pPlayWindow);
        break;
    case CAudioPreviewObserver::STREAM_LOST:
        ShowTrouble(tr("Reconnecting"));
        break;
    case CAudioPreviewObserver::CONNECT_FAILED:
        ShowTrouble(tr("ConnectingFailed"));
        break;
    case CAudioPreviewObserver::PLAY_ERROR:
        ShowTrouble(tr("PlayError"));
        break;
    }
    emit signalAudioPlayStatChanged(param);
}

} // namespace KestroPlayWindow
