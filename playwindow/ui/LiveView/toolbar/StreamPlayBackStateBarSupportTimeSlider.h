#pragma once
// A playback bar for an owner to place beside a display: buttons of its own above a time slider. It steers
// the display's controller, which may go at any time.

#include <QtCore/QDateTime>
#include <QtCore/QPointer>
#include <QtWidgets/QFrame>

#include <ctime>
#include <memory>

namespace KestroGUIToolkit {
class CMultiTimeSlider;
}
namespace Ui {
class CPlaybackToolAndTimeSlider;
}

namespace KestroPlayWindow {

class CInstantPlaybackController;
class CInstantPlaybackDisplayWnd;

class CStreamPlayBackStateBarSupportTimeSlider : public QFrame
{
    Q_OBJECT
public:
    CStreamPlayBackStateBarSupportTimeSlider(CInstantPlaybackDisplayWnd* pDisplayWnd, bool bReserved,
                                             QWidget* pParent);
    ~CStreamPlayBackStateBarSupportTimeSlider() override;

    void SetCurrentTime(const QDateTime& dtCurrent) { m_dtCurrent = dtCurrent; } // where a new start begins
    void AddCutTime(const QDateTime& dtBegin, const QDateTime& dtEnd);
    void SetPlaybackTime(uint uTime); // the length of a clip, in seconds; without a signal
    void SetPlayControlVisible(bool bVisible);
    void SetKeenSearchVisible(bool bVisible) { m_bKeenSearchVisible = bVisible; }
    void SetResetSpan(bool bResetSpan) { m_bResetSpan = bResetSpan; }
    void Reset(); // ends the playback too

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

signals:
    void SignalToolButtonPressed(QString str = QString());
    void SignalCutTimeChanged(time_t tmBegin, time_t tmEnd);
    void SignalClickedKeenSearch();
    void SignalPlaybackTimeChanged(uint uTime);
    void SignalClickedFullScreen();

public slots:
    void OnUpdateTimeSlider(time_t tmPlay);

private slots:
    void OnStartSequencePlayback() { PlayOrPause(Forward); }
    void OnReversePlayback() { PlayOrPause(Reverse); }
    void OnStartFrame();
    void OnPlaySpeedDown() { ChangeSpeed(-1); }
    void OnPlaySpeedUp() { ChangeSpeed(1); }
    void OnZoonOut();
    void OnZoonIn();
    void OnTimeSliderClicked(time_t tmClicked);
    void OnPhasePlaybackFile();
    void OnUpdatePlayBtnState();
    void OnUpdateSpeedSlider();
    void OnPlaybackTimeChanged(int iIndex);
    void OnSoundOpened(bool bOpened);
    void OnVolumeValueChanged(int iVolume);

private:
    enum Direction { Forward, Reverse };

    void ConnectButtons();
    bool Runs(Direction enDirection) const;
    bool Offers(int iEntry) const; // of the playback menu
    void Start(Direction enDirection, time_t tmFrom);
    bool TurnTo(Direction enDirection); // false: it does not run the other way
    QDateTime StartTime() const;        // invalid without files
    void PlayOrPause(Direction enDirection);
    void Stop();
    void ChangeSpeed(int iSteps);
    void UpdateVoiceButton();

    const std::unique_ptr<Ui::CPlaybackToolAndTimeSlider> m_pUi;
    KestroGUIToolkit::CMultiTimeSlider* m_pTimeSlider = nullptr;
    QDateTime m_dtCurrent;
    QPointer<CInstantPlaybackController> m_pPlaybackController;
    bool m_bResetSpan = true;
    bool m_bKeenSearchVisible = false;
};

} // namespace KestroPlayWindow
