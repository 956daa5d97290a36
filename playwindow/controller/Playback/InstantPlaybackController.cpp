/*
 * Runs a playback from the search for recordings to the search for their tags. StartPlayback notes
 * the start time and begins a search; its success leads through LearnAbilities to PlayFoundFiles,
 * which hands over the files, starts them and looks up the tags. StartPlaybackByFiles skips the
 * search and goes through LearnAbilities to PlayGivenFiles. Both ways share the start time and the
 * list of given files, which is empty when the files come from the search. Failures on the way are
 * told by signals.
 */
#include "playwindow/controller/Playback/InstantPlaybackController.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/controller/Playback/SearchCameraFileController.h"
#include "playwindow/controller/Playback/SearchLabelFileController.h"

#include <algorithm>

namespace KestroPlayWindow {

namespace {

// Their playback waits for the user's "Play".
bool StartsByItself(const kestro::CameraDeviceData& device)
{
    constexpr int WaitingDeviceClass = 7;
    return device.iDeviceCategory != CloudCategory && device.iDeviceClass != WaitingDeviceClass;
}

} // namespace

CInstantPlaybackController::CInstantPlaybackController(IPlaybackMenu* pMenuManager, QObject* pParent)
    : CBaseCameraWithSearchController(pParent, false)
{
    using Controller = CInstantPlaybackController;
    using Search = CSearchCameraFileController;
    // The searches are children of this controller, and the base class holds them only by guarded
    // pointers.
    auto* pSearch = new Search(this);
    SetSearchController(pSearch);
    connect(pSearch, &Search::SignalSearchFileFailed, this, &Controller::SignalSearchCameraFileFailed);
    // An interrupted search is reported just like a failed one.
    connect(pSearch, &Search::SignalSearchFileInterrupt, this, &Controller::SignalSearchCameraFileFailed);
    connect(pSearch, &Search::SignalSearchFileSucc, this, &Controller::OnSearchFileSucc);
    connect(pSearch, &Search::SignalNubraPlay, this, &Controller::OnCameraNubraPlay);

    using Tags = CSearchLabelFileController;
    auto* pTags = new Tags(this);
    SetLabelSearchController(pTags);
    connect(pTags, &Tags::SignalSearchFileComplete, this, &Controller::SignalSearchLabelFileComplete);
    connect(pTags, &Tags::SignalInsertLabelFile, this, &Controller::SignalInsertLabelFile);
    connect(pTags, &Tags::SignalDeleteLabelFile, this, &Controller::SignalDeleteLabelFile);

    SetPlaybackMenuManager(pMenuManager);
}

CInstantPlaybackController::~CInstantPlaybackController()
{
    // QObject deletes its children only after this body has run, so both searches are still there
    // to be cleared.
    StopPlayback();
}

bool CInstantPlaybackController::StartPlayback(QWidget* pDisplayWnd, const kestro::IElement* pCamera,
                                               std::time_t tmBegin, std::time_t tmEnd, std::time_t tmStart)
{
    // Noted before the search begins, because PlayFoundFiles reads it when the search has
    // succeeded.
    m_tmStart = tmStart;
    SetPlayWindow(pDisplayWnd);
    return SearchRecordFiles(AsCamera(pCamera), tmBegin, tmEnd);
}

bool CInstantPlaybackController::SearchRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin,
                                                   std::time_t tmEnd)
{
    ClearPlayback();
    if (CameraSearch())
        return CameraSearch()->SearchCameraRecordFiles(pCamera, tmBegin, tmEnd);
    emit SignalSearchCameraFileFailed();
    return false;
}

bool CInstantPlaybackController::StartPlaybackByFiles(QWidget* pDisplayWnd, const kestro::IElement* pElement,
                                                      const Files& vFiles, std::time_t tmStart)
{
    if (CameraSearch())
        CameraSearch()->DropSearch();
    ClearPlayback();
    m_tmStart = tmStart;
    SetPlayWindow(pDisplayWnd);
    // Has to follow ClearPlayback, which empties this list.
    m_vGivenFiles = vFiles;
    // The lambda holds only the element's address, so the element must live until it has run.
    LearnAbilities(pElement, [=, this] { PlayGivenFiles(pElement); });
    return true;
}

void CInstantPlaybackController::PlayGivenFiles(const kestro::IElement* pElement)
{
    const bool bTaken = SetPlaybackParams(pElement, m_vGivenFiles, false, false);
    SetStartTime(m_tmStart);
    // A camera that waits for the user is no failure: for it, no start is tried. Files that were
    // not taken are one, whatever the camera.
    if (!bTaken || (StartsByItself(pElement->GetDeviceData()) && !StartSequencePlayback(m_tmStart, true)))
        emit SignalSignalStartPlaybackFailed();
    emit SignalSearchFileSucc();
}

void CInstantPlaybackController::StopPlayback()
{
    // The playback is cleared before its session is freed. Emptying the session at the end makes a
    // second call return early.
    ClearPlayback();
    if (GetNubraSession().empty())
        return;
    if (CameraSearch())
        CameraSearch()->FreeSession();
    SetNubraSession({});
}

// Each lets go of the files before their owner frees them.
void CInstantPlaybackController::ClearPlayback()
{
    // The base's version is named on purpose: this class's own StopPlayback calls ClearPlayback,
    // and the two would call each other without end.
    CBaseCameraPlaybackController::StopPlayback();
    if (GetLabelSearchController())
        GetLabelSearchController()->ClearSearch();
    m_vGivenFiles.clear();
    if (GetSearchController())
        GetSearchController()->ClearSearch();
    CBaseCameraPlaybackController::ClearPlayback();
}

void CInstantPlaybackController::GetPlaybackFiles(Files& vFiles)
{
    if (!GetSearchController())
        return;
    // Given files take precedence over found ones; the search is asked only when there are none.
    if (m_vGivenFiles.empty())
        GetSearchController()->GetFiles(vFiles);
    else
        vFiles = m_vGivenFiles;
}

void CInstantPlaybackController::GetLabelFiles(Files& vFiles)
{
    if (GetLabelSearchController())
        GetLabelSearchController()->GetFiles(vFiles);
}

void CInstantPlaybackController::GetPlaybackTime(std::time_t& tmBegin, std::time_t& tmEnd)
{
    Files vFiles;
    GetPlaybackFiles(vFiles);
    if (vFiles.empty())
        return;
    // Looks only at the first and the last file, so the list has to be in order of time.
    tmBegin = vFiles.front()->GetFileBegTime();
    tmEnd = vFiles.back()->GetFileEndTime();
}

std::pair<std::time_t, std::time_t> CInstantPlaybackController::GetMeantSpan(int iSeconds)
{
    const std::time_t tFrom = GetMeantTime(iSeconds);
    // Preset to the span that was asked for, since GetPlaybackTime changes nothing without files.
    // With a meant time of 1000, 60 s and files from 1020 to 5000, the result is 1020 to 1060;
    // without files it is 1000 to 1060.
    std::time_t tBegin = tFrom, tEnd = tFrom + iSeconds;
    GetPlaybackTime(tBegin, tEnd);
    return {std::max(tBegin, tFrom), std::min(tEnd, tFrom + iSeconds)};
}

void CInstantPlaybackController::OnSearchFileSucc()
{
    // A search whose element is no camera ends here, and nothing is played.
    if (CameraSearch() && AsCamera(CameraSearch()->GetElement()))
        LearnAbilities(CameraSearch()->GetElement(), [this] { PlayFoundFiles(); });
}

void CInstantPlaybackController::PlayFoundFiles()
{
    Files vFiles;
    GetPlaybackFiles(vFiles);
    if (!SetPlaybackParams(CameraSearch()->GetElement(), vFiles, false, false))
        emit SignalSignalStartPlaybackFailed();
    emit SignalSearchFileSucc();
    // Taken over from the search before the start; StopPlayback looks at it to decide whether
    // there is a session to free.
    SetNubraSession(CameraSearch()->GetNubraSession());
    SetStartTime(m_tmStart);
    if (!StartSequencePlayback(m_tmStart, true))
        emit SignalSignalStartPlaybackFailed();
    SearchTags();
}

void CInstantPlaybackController::OnCameraNubraPlay(int iType, int iErrorModule, int iErrorCode)
{
    NubraPlayCallback(iType, iErrorModule, iErrorCode);
}

CSearchCameraFileController* CInstantPlaybackController::CameraSearch() const
{
    // Null also when the search is destroyed or SetSearchController has put in one of another
    // kind, hence the checks by the callers.
    return qobject_cast<CSearchCameraFileController*>(GetSearchController());
}

// Asks anew for camera and files: whoever heard of a failed start may have cleared them.
void CInstantPlaybackController::SearchTags()
{
    auto* pTags = qobject_cast<CSearchLabelFileController*>(GetLabelSearchController());
    if (!pTags || !GetElement() || !IsSupportTag())
        return;
    Files vFiles;
    GetPlaybackFiles(vFiles);
    pTags->SearchLabelFiles(AsCamera(GetElement()), vFiles, {});
}

} // namespace KestroPlayWindow
