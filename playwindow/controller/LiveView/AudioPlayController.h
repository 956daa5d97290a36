#pragma once
// Plays an audio input: owns the preview, asks for the rights, records, and writes the operation log.

#include <Livora/AudioPreview.h>

#include <QtCore/QObject>

#include <memory>

class QWidget;

class AudioPlayController : public QObject, public Livora::CAudioPreviewObserver
{
    Q_OBJECT
public:
    AudioPlayController(QObject* pParent, kestro::IGroupManager* pGroupManager);
    ~AudioPlayController() override;

    // The callback runs on the preview's thread until the stop returns.
    bool StartAudioPreview(const std::string& strGuid, Livora::CAudioPreview::DBCallback pfnLevel,
                           void* pUser);
    void StopAudioPreview();
    bool IsAudioPreview() const { return m_pPreview->IsAudioPreview(); }
    kestro::IAudioInput* GetAudioInput() const; // null when nothing plays

    bool StartAudioRecord();
    void StopAudioRecord() { m_pPreview->StopAudioRecord(); }
    bool IsAudioRecord() const { return m_pPreview->IsAudioRecord(); }

    int GetVolume() const; // 0 to 65535
    bool SetVolume(unsigned short usVolume);

    void UpdatePreviewStat(const CAudioPreviewObserver::Param& param) override;

signals:
    void signalShowErrorInfo(int iFirstErrorCode, int iSecondErrorCode);
    void signalUpdatePreviewStat(CAudioPreviewObserver::Param param);
    void signalPlaySucceed(bool bSucceed);

public slots:
    void onUpdatePreview(CAudioPreviewObserver::Param) {} // the panel acts on the notifications

private:
    QWidget* ParentWindow() const;

    kestro::IGroupManager* const m_pGroupManager;
    const std::unique_ptr<Livora::PreviewIAudio> m_pPreview;
};

Q_DECLARE_METATYPE(Livora::CAudioPreviewObserver::Param)
