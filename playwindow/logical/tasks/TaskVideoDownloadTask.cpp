/*
 * Downloads the recordings of an analysis task for a time span and enters each written file in the
 * local index, as AVI if the configured format says so. The files come from the submitter's
 * playback object or from an own search, and the base's start() calls PrepareTransfer and
 * StartTransfer in turn. Events of the controller return through onUpdateDownloadState; a written
 * file leads to OnFileWritten, which waits for the conversion before it registers the result.
 */
#include "playwindow/logical/tasks/TaskVideoDownloadTask.h"

#include "playwindow/common/Snapshots.h"
#include "playwindow/controller/LiveView/RecordFinisher.h"
#include "playwindow/controller/Playback/TaskPlaybackController.h"
#include "playwindow/controller/Playback/TaskVideoDownloadController.h"

#include <Avlume/AVIConverter.h>
#include <KestroGUIToolkit/Tools.h>
#include <ULM/ULM.h>

namespace KestroPlayWindow {

namespace {

enum { AviFormat = 1, HeaderBytes = 40 };

// Catches the kind of the last notice from the converter; 0 means none has come. It is atomic, so
// the notice may arrive on another thread than the one that polls it.
struct ConversionEnd : Avlume::CFormatConvertObserver
{
    void UpdateConvert(const Param& param) override { iKind = param.iKind; }

    std::atomic<int> iKind = 0;
};

} // namespace

TaskVideoDownloadTask::TaskVideoDownloadTask(TaskPlaybackController* pPlayback, const kestro::ITask* pTask,
                                             std::time_t tBegin, std::time_t tEnd, std::string strName,
                                             const std::string& strComponent, const std::string& strGuid,
                                             QWidget* pParentWidget, QObject* pParent)
    : CSpanTask({.bOfTask = true}, *pTask, tBegin, tEnd, std::move(strName), strComponent, strGuid,
                pParentWidget, pParent),
      m_pController(new CTaskVideoDownloadController(this)), m_pPlayback(pPlayback)
{
    connect(m_pController, &CTaskVideoDownloadController::SignalPlaybackDownloadState, this,
            &TaskVideoDownloadTask::onUpdateDownloadState);
}

TaskVideoDownloadTask::~TaskVideoDownloadTask()
{
    // Stopped here and not in a base destructor, where the virtual StopTransfer of this class
    // could no longer be reached; the controller must still exist for it.
    stop();
    delete m_pController;
}

CSpanTask::Files TaskVideoDownloadTask::GetFoundFiles()
{
    Files vecFiles;
    if (m_pPlayback)
        m_pPlayback->GetFiles(vecFiles);
    return vecFiles;
}

bool TaskVideoDownloadTask::StartSearch()
{
    // From here on m_pPlayback points to the own search, so GetFoundFiles reads its result without
    // a case of its own.
    m_pOwnSearch = std::make_unique<TaskPlaybackController>(nullptr);
    m_pPlayback = m_pOwnSearch.get();
    connect(m_pPlayback, &TaskPlaybackController::signalSearchFileSucceed, this,
            &TaskVideoDownloadTask::EndSearch);
    // Failure and interruption end the search just as success does. SignalSearchEnded carries no
    // result, so the listener has to look at GetFoundFiles.
    connect(m_pPlayback, &TaskPlaybackController::signalSearchFileInterruptOrFailed, this,
            &TaskVideoDownloadTask::EndSearch);
    m_bSearchPending = true;
    return m_pPlayback->SearchRecordFiles(FindElement<kestro::ITask>(), m_tBegin, m_tEnd);
}

bool TaskVideoDownloadTask::PrepareTransfer()
{
    // If the element is gone the controller is handed null, and LookUp has already recorded
    // ChannelGone as the last error.
    return m_pController->SetParams(FindElement<kestro::ITask>());
}

bool TaskVideoDownloadTask::StartTransfer()
{
    return m_pController->StartDownloadByTime(m_vecFiles, m_tBegin, m_tEnd, m_strName);
}

void TaskVideoDownloadTask::StopTransfer()
{
    m_pController->StopDownload(false, 4, 0);
}

void TaskVideoDownloadTask::AwaitEnd()
{
    m_pController->AwaitEnd();
}

protocol::ProgressD TaskVideoDownloadTask::GetProgressInfo()
{
    return Progress(m_pController->GetTotalDownloadPos(), m_pController->GetFileSize(),
                    m_pController->GetDownloadPath());
}

void TaskVideoDownloadTask::onUpdateDownloadState(const CTaskPlaybackDownloadEvent& eventDownload)
{
    const QSharedPointer<CBaseDownloadTask> pAlive =
        sharedFromThis(); // it may be deleted during a conversion
    onUpdateDownload(eventDownload);
}

void TaskVideoDownloadTask::OnFileWritten(const Avlume::VideoFileInfo& file)
{
    Avlume::VideoFileInfo result = file;
    if (RecordFileFormat() == AviFormat)
        result.strPath = ConvertToAvi(file.strPath);
    // The name is made from the downloaded path even after a conversion: if rec.mp4 became
    // rec.avi, the index gets the path of rec.avi with the name derived from rec.mp4.
    RegisterFile(result, FileNameOf(file.strPath));
}

std::string TaskVideoDownloadTask::ConvertToAvi(const std::string& strPath)
{
    const std::string strSource = Fundra::UTF8ToLocal(strPath);
    const std::string strTarget = WithExtension(strSource, ".avi");
    // An AVI of that name is neither overwritten nor taken as the result; the new download stays
    // unconverted.
    if (ULM_AccessFile(strTarget) == 0) // of an earlier download
        return strPath;

    // Declared before the converter and so destroyed after it, because the converter holds a
    // pointer to it.
    ConversionEnd end;
    Avlume::CAVIConverter converter;
    converter.RegisterObserver(&end);
    unsigned char abyHeader[HeaderBytes] = {};
    m_pController->GetDownloader().getHeader(abyHeader, HeaderBytes);
    converter.inputHeader(abyHeader, HeaderBytes);
    if (converter.setConvertParam(strSource, strTarget) && converter.startConvert(true)) {
        // Polls every 50 ms until the progress is 100, a notice has come or the task is stopped.
        // Events run during the wait, so the task's state may change between two rounds.
        while (converter.getProgress() != 100 && end.iKind == 0 && !IsStopped())
            KestroGUIToolkit::qWait(50);
    }
    converter.stopConvert();
    // A progress of 100 is not enough: only the finished notice together with a target that has
    // content counts. After a stop or an error the source remains the result.
    if (end.iKind != ConversionEnd::CONVERT_FINISHED || !HasContent(strTarget))
        return strPath;
    // The source goes only after the target has passed the check, so one complete file is left on
    // every way out.
    ULM_DeleteFile(strSource);
    return Fundra::LocalToUTF8(strTarget);
}

} // namespace KestroPlayWindow
