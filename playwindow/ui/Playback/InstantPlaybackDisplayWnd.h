#pragma once
// Where a live cell plays its camera's recordings: a playback display with a controller of its own.

#include "playwindow/ui/Playback/BasePlaybackDisplayWnd.h"

#include <memory>
#include <string>
#include <vector>

namespace kestro {
class IElement;
class ITask;
} // namespace kestro
namespace Replora {
class CPlaybackFile;
}

namespace KestroPlayWindow {

class CInstantPlaybackController;
class CPlaybackRemoteEvent;
class TaskPlaybackController;

struct TimeSpan
{
    QDateTime dtStart;
    QDateTime dtEnd;
    int iKind = 0;
};

class CInstantPlaybackDisplayWnd : public CBasePlaybackDisplayWnd
{
    Q_OBJECT
public:
    // The menu must have its entries by now.
    CInstantPlaybackDisplayWnd(CPlaybackMenuManager* pMenu, QWidget* pParent);
    ~CInstantPlaybackDisplayWnd() override;

    CInstantPlaybackController* Controller() const { return m_pController; }

    // Searches the span and plays from the position. True: the search runs; a failure is also signalled.
    bool StartPlayback(kestro::IElement* pElement, time_t tmBegin, time_t tmEnd, time_t tmPosition);
    // An audio input plays the spans as they are; a camera is searched from the first to the last.
    bool StartPlaybackBySpans(kestro::IElement* pElement, const QList<TimeSpan*>& listSpans,
                              time_t tmPosition);
    void StopPlayback(); // and the search
    void ClearPlaybackCamera();
    const std::string& GetElementGuid() const { return m_strElementGuid; } // from a start to StopPlayback

    // Of whatever has played here: by one of the states in which a playback ends.
    void ShowEnd(const std::string& strName, int iState);

    bool IsSequencePlaybacking() const;
    bool IsSupportReversePlayback() const;
    bool SetPlaybackTime(time_t tmTime);
    using CBasePlaybackDisplayWnd::SetPlaybackTime;
    int GetPlaybackSpeed() const;
    bool GetPictureSize(unsigned& uWidth, unsigned& uHeight) const;
    void SetSelectInfoToDraw(bool bDraw, int iInfo);

    bool IsOpenSound() const;
    void OpenSound();
    void CloseSound();
    void SetVolume(unsigned short usVolume);
    int GetVolume() const;

    bool Capture();
    bool IsClips() const;
    bool OnToolBarAction(int iAction); // takes a picture or switches the clip; false: that failed

    // The component is repeated in the download's reports.
    void DownloadRecord(const kestro::IElement* pElement, time_t tmBegin, time_t tmEnd,
                        const std::string& strComponent);
    void DownloadTaskVideo(const kestro::ITask* pTask, time_t tmBegin, time_t tmEnd,
                           const std::string& strComponent, TaskPlaybackController* pSource);

signals:
    void SignalStartPlaybackFailed(); // perhaps more than once for one start
    void SignalPlaybackStopped();     // perhaps after the next start
    void SignalPlaybackStarted();
    void SignalAutoStopPlay();
    void SignalPlaySpeedChanged(int iSpeed);
    void SignalSoundChanged(bool bOpen);
    void SignalSoundValueChanged(uint uValue);
    void SignalSoundEnable(bool bEnable);
    void SignalRecordChanged(bool bRecord);
    void SignalScaleTypeChanged();
    void signalInputStreamKey(const std::string& strCameraGuid, bool bNeeded);

private slots:
    void OnPlaybackEvent(const KestroPlayWindow::CPlaybackRemoteEvent& eventPlayback);
    void OnHideAllAction();

private:
    bool Started(bool bAccepted);
    void ReleaseContinuousFiles();

    CInstantPlaybackController* const m_pController;
    std::vector<std::unique_ptr<Replora::CPlaybackFile>> m_vecContinuousFiles; // lent to the controller
    std::string m_strElementGuid;
};

} // namespace KestroPlayWindow
