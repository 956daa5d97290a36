#pragma once
// What a play window shows in place of a picture while it plays a microphone: the level curve, and the clock
// of a recording. Tells the user what the stream reports.

#include "playwindow/controller/LiveView/AudioPlayController.h"

#include <QtWidgets/QWidget>

namespace KestroPlayWindow {

class AudioRecordTimer;
class CAudioWaveWidget;

class AudioStreamPlayWnd : public QWidget
{
    Q_OBJECT
public:
    explicit AudioStreamPlayWnd(QWidget* pPlayWindow);
    ~AudioStreamPlayWnd() override;

    bool StartAudioPreview(const std::string& strGuid);
    bool StopAudioPreview(); // always true
    bool IsAudioPreview() const { return m_pController->IsAudioPreview(); }
    bool IsAudioPlaySucceed() const { return IsAudioPreview() && m_bSoundOn; }
    kestro::IAudioInput* GetAudioInput() const { return m_pController->GetAudioInput(); }

    bool OpenSound();
    void CloseSound();
    bool IsOpenSound() const { return m_bSoundOn; }
    void SetVolume(unsigned short usVolume);
    int GetVolume() const { return m_pController->GetVolume(); }

    bool SwitchAudioRecord(); // true: it records now
    bool IsAudioRecord() const { return m_pController->IsAudioRecord(); }

signals:
    void signalAudioPlayStatChanged(Livora::CAudioPreviewObserver::Param param);
    void signalInsertDBPoint(float fValue);

public slots:
    void onUpdatePreviewStat(const Livora::CAudioPreviewObserver::Param& param);

protected:
    void resizeEvent(QResizeEvent* pEvent) override;

private:
    void PlaceRecordTimer();

    QWidget* const m_pPlayWindow;
    AudioPlayController* const m_pController;
    CAudioWaveWidget* const m_pWave;
    AudioRecordTimer* m_pRecordTimer = nullptr; // from the first recording on
    unsigned short m_usVolume = 32767;
    bool m_bSoundOn = true;
};

} // namespace KestroPlayWindow
