#pragma once
// Plays back in a cell what an analysis task has recorded: searches a span, plays and steers what it finds,
// and tells the user how each step went. Used on the GUI thread.

#include "playwindow/controller/Playback/Base/PlaybackClip.h"
#include "playwindow/controller/Playback/Base/PlaybackControls.h"
#include "playwindow/controller/Playback/Base/PlaybackPermission.h"

#include <Replora/Replora.h>

#include <QtCore/QObject>

class QTimer;

namespace KestroPlayWindow {

class TaskPlaybackController : public QObject,
                               public Replora::CSearchObserver,
                               public Replora::CPlaybackObserver,
                               public CPlaybackPermission
{
    Q_OBJECT

public:
    using Files = std::vector<Replora::CPlaybackFile*>; // they live until the next search

    explicit TaskPlaybackController(QWidget* pPlayWindow);
    ~TaskPlaybackController() override;

    // True: a search has begun, after which the task plays from the start time.
    bool StartPlayback(const kestro::ITask* pTask, HWND hWnd, std::time_t tmBegin, std::time_t tmEnd,
                       std::time_t tmStart);
    // Only searches; what played before ends, for its files go.
    bool SearchRecordFiles(const kestro::ITask* pTask, std::time_t tmBegin, std::time_t tmEnd);
    void StopPlayback();  // a jump starts it again, and so does Play
    void DisableParams(); // nothing does

    bool Play(); // on from where the picture stands or broke off, else from the start time
    bool Pause(bool bPause);
    bool Fast(); // both are true also when they change nothing
    bool Slow();
    bool Frame();
    void SetPlaybackTime(std::time_t tmPlay);
    void JumpTo(std::time_t tmPlay); // the same for the user, who is told when it cannot be

    void Capture();
    void StartClips();
    void StopClips();
    bool OpenSound();
    void CloseSound();

    const kestro::ITask* GetTask() const { return m_search.GetTask(); } // of the last search; may be null
    Replora::CPlaybackTask* GetPlayback() { return &m_playback; }
    PlaybackFacts Facts() const; // by which its controls are offered
    bool IsPlaybacking() const { return m_playback.IsPlaybacking(); }
    bool IsPause() const { return m_playback.IsPause(); }
    bool IsClips() const { return m_playback.IsClips(); }
    bool IsOpenSound() const { return m_playback.IsOpenSound(); }
    std::time_t GetOSDTime() const;                                       // 0 while nothing plays
    std::pair<std::time_t, std::time_t> GetMeantSpan(int iSeconds) const; // as for a camera
    void GetFiles(Files& vFiles) const { m_search.GetFiles(vFiles); }
    void GetPlaybackTime(std::time_t& tmBegin, std::time_t& tmEnd) const; // left as they are without files
    std::string GetLastSnapshotPath() const;                              // UTF-8

    // Called by the library on threads of its own.
    void UpdateSearch(const Replora::CSearchObserver::Param& param) override;
    void UpdatePlayback(const Replora::CPlaybackObserver::Param& param) override;

signals:
    void signalUpdateSearch(const CSearchObserver::Param& struParam);
    void signalUpdatePlayback(const CPlaybackObserver::Param& struParam);
    void signalUpdateTimeBar(time_t tmCur);
    void signalSearchFileInterruptOrFailed();
    void signalSearchFileSucceed(const std::vector<Replora::CPlaybackFile*>& vsFiles);
    // A playback could not start; the user has been told.
    void signalPlaybackFailed(const std::string& strTaskGuid, bool bLiveview = false);
    void signalPlaybackSucceed();

private slots:
    void onUpdateSearch(const CSearchObserver::Param& struParam);
    void onUpdatePlayback(const CPlaybackObserver::Param& struParam);

private:
    void startFilePlayback(std::time_t tmStart);
    void OnTimer();
    void BeginRun(std::time_t tWanted);
    bool MaySeek(std::time_t tmPlay);
    bool Seek(std::time_t tmPlay);
    bool IsSteerable() const;
    bool Reported(bool bDone, const QString& strFailure);
    bool HasSpace(bool bEnough);
    CElementLog TaskLog() const;
    kestro::CameraInfoData TaskRecord() const;

    QWidget* const m_pPlayWindow;
    QTimer* const m_pTimeBarTimer;
    Replora::CSearchFileTask m_search;
    Replora::CPlaybackTask m_playback{true};
    CPlaybackClip m_clip;

    HWND m_hWnd = 0;
    std::time_t m_tmStart = 0;
    std::time_t m_tFrom = 0; // from the start or the last jump on
    std::time_t m_tShown = 0;
    std::time_t m_tBrokenOff = -1;
    bool m_bConnecting = false;
    bool m_bPlayWhenFound = false;
    int m_iOpenSearches = 0; // each ends with one result, in order: all but the last were replaced
};

} // namespace KestroPlayWindow
