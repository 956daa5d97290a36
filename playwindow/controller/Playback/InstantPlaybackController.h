#pragma once
// Plays back in a live cell what its camera has recorded: searches a span, plays what it finds, and looks up
// its tags.

#include "playwindow/controller/Playback/BaseCameraWithSearchController.h"
#include "playwindow/controller/Playback/RecordTypes.h"

namespace KestroPlayWindow {

class CSearchCameraFileController;

class CInstantPlaybackController : public CBaseCameraWithSearchController, public CParsePlaybackFile
{
    Q_OBJECT

public:
    CInstantPlaybackController(IPlaybackMenu* pMenuManager, QObject* pParent);
    ~CInstantPlaybackController() override;

    // True: a search has begun, after which the camera plays from the start time.
    bool StartPlayback(QWidget* pDisplayWnd, const kestro::IElement* pCamera, std::time_t tmBegin,
                       std::time_t tmEnd, std::time_t tmStart);
    bool SearchRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin, std::time_t tmEnd);
    // The files stay the caller's and must live until the playback is cleared. Always true: a failure is a
    // signal.
    bool StartPlaybackByFiles(QWidget* pDisplayWnd, const kestro::IElement* pElement, const Files& vFiles,
                              std::time_t tmStart);

    void StopPlayback(); // unlike the base's, it leaves nothing to start again
    using CBaseCameraWithSearchController::ClearPlayback;
    void ClearPlayback() override;

    void GetPlaybackFiles(Files& vFiles);
    void GetLabelFiles(Files& vFiles);
    void GetPlaybackTime(std::time_t& tmBegin, std::time_t& tmEnd); // left as they are without files
    std::pair<std::time_t, std::time_t> GetMeantSpan(int iSeconds); // as far as there are files

signals:
    void SignalSearchCameraFileFailed();
    void SignalSignalStartPlaybackFailed();
    void SignalSearchLabelFileComplete();
    void SignalInsertLabelFile(uint uIndex);
    void SignalDeleteLabelFile(uint uIndex);
    void SignalSearchFileSucc();

private slots:
    void OnSearchFileSucc();
    void OnCameraNubraPlay(int iType, int iErrorModule, int iErrorCode);

private:
    CSearchCameraFileController* CameraSearch() const;
    void PlayFoundFiles();
    void PlayGivenFiles(const kestro::IElement* pElement);
    void SearchTags();

    std::time_t m_tmStart = 0;
    Files m_vGivenFiles;
};

} // namespace KestroPlayWindow
