/*
 * Turns a file just recorded into one the user can find: Finish opens it for its times, takes a
 * picture, renames it, and either announces it at once or queues it for conversion to AVI. The
 * queue converts one recording at a time, and its front stays there until OnConversionEnded
 * announces it and starts the next. CRecordings pairs the files a preview reports with what was
 * known when the user began recording. A failed picture, rename or conversion is logged, and the
 * recording is announced all the same.
 */
#include "playwindow/controller/LiveView/RecordFinisher.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/Log.h"
#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"

#include <Fundra/Fundra.h>
#include <Replora/Records.h>
#include <ULM/ULM.h>
#include <kestro/Errors.h>

#include <QtCore/QFileInfo>

namespace KestroPlayWindow {

namespace {

enum { AviFormat = 1 };

std::size_t NameBegin(const std::string& strPath)
{
    const std::size_t uSeparator = strPath.find_last_of("/\\");
    return uSeparator == std::string::npos ? 0 : uSeparator + 1;
}

// Of the dot, or the end of a name without one.
std::size_t ExtensionBegin(const std::string& strPath)
{
    // A dot in a folder's name is no extension: in "C:\v1.2\Gate" the dot is at 5 and the name
    // begins at 8, so the result is the length, 12.
    const std::size_t uDot = strPath.rfind('.');
    return uDot == std::string::npos || uDot < NameBegin(strPath) ? strPath.size() : uDot;
}

bool IsAviWanted()
{
    const kestro::IVideoSystemConfig* pConfig = CPlayWindowContext::Instance().GetVideoSystemConfig();
    return pConfig && pConfig->GetRecordFileFormat() == AviFormat;
}

// Paths are kept in the local encoding, while QString::fromStdString reads UTF-8.
QFileInfo FileAt(const std::string& strPath)
{
    return QFileInfo(QString::fromStdString(Fundra::LocalToUTF8(strPath)));
}

// Recordings made within one second have the same times; a converted one has left its first name.
std::string FreePath(const std::string& strWanted)
{
    std::string strPath = strWanted;
    // Each number goes into the wanted name, not into the last try, so "Gate.mp4" is followed by
    // "Gate-2.mp4" and "Gate-3.mp4". An ".avi" of the same name also counts as taken, or a later
    // conversion would aim at that file.
    for (int iNumber = 2; FileAt(strPath).isFile() || FileAt(WithExtension(strPath, ".avi")).isFile();
         ++iNumber)
        strPath = std::string(strWanted).insert(ExtensionBegin(strWanted), "-" + std::to_string(iNumber));
    return strPath;
}

void ReportUnreadable(const Recording& recording)
{
    const std::string& strPath = recording.strPath;
    // Taken first, because the calls below may replace the last error; for a saved file it is set
    // again at the end.
    const Fundra::Error::ErrorCode error = Fundra::Error::GetLastError();
    LogError("", recording.bOfTask ? Fundra::StringUtil::FormatString(
                                         "open record file failed. file path: %s", strPath.c_str())
                                   : "打开下载的文件失败：" + strPath);
    if (!IsSaved(Fundra::LocalToUTF8(strPath)))
        return;
    // Only a file without any picture is worth nothing; another one may open with the right key or player.
    if (error == kestro::errors::NothingRecorded)
        ULM_DeleteFile(strPath);
    Fundra::Error::SetLastError(error == kestro::errors::NothingRecorded ? kestro::errors::RecordingTooShort
                                                                         : error);
}

void TakePicture(Avlume::CPlayLocalFile& file, const std::string& strPicturePath)
{
    if (file.SnapshotByCBFunc(strPicturePath, Avlume::SNAPSHOT_JPEG))
        return;
    const Fundra::Error::ErrorCode error = Fundra::Error::GetLastError();
    LogError("",
             Fundra::StringUtil::FormatString("Failed to SnapshotByCBFunc, module: %d, code: %d, path: %s",
                                              error.first, error.second, strPicturePath.c_str()));
    ULM_DeleteFile(strPicturePath); // a full disk leaves an empty one
}

} // namespace

std::string StampedPath(const std::string& strPath, std::time_t tBegin, std::time_t tEnd)
{
    using Fundra::TimeUtil::TimeT2StrShortDatetime;
    // The last underscore of the name sets the place; without one the times go before the
    // extension, so "Gate.mp4" becomes "Gate_begin_end.mp4".
    std::size_t uPlace = strPath.rfind('_');
    if (uPlace == std::string::npos || uPlace < NameBegin(strPath))
        uPlace = ExtensionBegin(strPath);
    std::string strStamped = strPath;
    return strStamped.insert(uPlace,
                             "_" + TimeT2StrShortDatetime(tBegin) + "_" + TimeT2StrShortDatetime(tEnd));
}

std::string WithExtension(const std::string& strPath, const std::string& strExtension)
{
    return strPath.substr(0, ExtensionBegin(strPath)) + strExtension;
}

// QFileInfo gives size 0 for a missing file, so false covers missing and empty files alike.
bool HasContent(const std::string& strPath)
{
    return FileAt(strPath).size() > 0;
}

Recording::Recording(const kestro::ICamera& element, const std::string& strRecordedPath,
                     std::time_t tRecordStart, const std::string& strStreamHeader)
    : strPath(strRecordedPath), strHeader(strStreamHeader),
      strStreamKey(element.GetDeviceData().strStreamKey), strCameraName(element.GetDisplayName()),
      camera(element.GetCameraInfo()), log(element), tStart(tRecordStart)
{
}

Recording::Recording(const kestro::ITask& task, std::time_t tRecordStart)
    : strCameraName(task.GetDisplayName()), camera(Replora::CameraInfoOf(task.GetTaskInfo())),
      log(task, CElementLog::Task), tStart(tRecordStart), bOfTask(true)
{
}

void CRecordings::Begin(const std::string& strElementGuid, Recording recording)
{
    m_mapElements[strElementGuid].deqBegun.push_back(std::move(recording));
}

void CRecordings::OnFileStarted(const std::string& strElementGuid)
{
    // Reports are matched by their order. After two calls of Begin, the first report makes the
    // first recording current and the second report the next one. A third finds the queue empty
    // and counts as a further file of the current recording, whose start for the log becomes now.
    auto& [deqBegun, current] = m_mapElements[strElementGuid];
    if (!deqBegun.empty()) {
        current.emplace(std::move(deqBegun.front()));
        deqBegun.pop_front();
    } else if (current) {
        current->tStart = std::time(nullptr);
    }
}

// Gives a copy and keeps the current one, since a recording may have further files.
std::optional<Recording> CRecordings::Finished(const std::string& strElementGuid) const
{
    const auto it = m_mapElements.find(strElementGuid);
    return it == m_mapElements.end() ? std::nullopt : it->second.current;
}

CRecordFinisher::CRecordFinisher(QWidget* pParentWnd, std::function<void()> fnReady)
    : m_pParentWnd(pParentWnd), m_fnReady(std::move(fnReady))
{
}

// The running conversion is stopped first, then its recording and the waiting ones are announced
// under their present paths. This calls m_fnReady, so what that uses must still exist.
CRecordFinisher::~CRecordFinisher()
{
    m_converter.stopConvert();
    for (const Recording& recording : m_deqConversions)
        Announce(recording);
}

bool CRecordFinisher::Finish(Recording recording)
{
    Avlume::CPlayLocalFile file;
    if (!file.StartPlay(recording.strPath, {}, recording.strStreamKey)) {
        file.StopPlay();
        ReportUnreadable(recording);
        return false;
    }
    recording.tBegin = file.GetBegTime();
    recording.tEnd = file.GetEndTime();
    const std::string strFinalPath =
        FreePath(StampedPath(recording.strPath, recording.tBegin, recording.tEnd));
    // Named after the free path before the rename, so the picture has the stamped name even when
    // the recording cannot take it.
    recording.strPicturePath = WithExtension(strFinalPath, ".jpg");
    TakePicture(file, recording.strPicturePath);
    file.StopPlay();

    if (ULM_RenameFile(recording.strPath, strFinalPath))
        recording.strPath = strFinalPath;
    else
        LogError("", "Recording keeps its first name: " + recording.strPath);

    if (!recording.bOfTask && IsAviWanted()) {
        m_deqConversions.push_back(std::move(recording));
        StartConversions();
    } else {
        Announce(recording);
    }
    return true;
}

void CRecordFinisher::StartConversions()
{
    // Goes on past recordings whose conversion does not start, announcing each as it is. Once one
    // starts, the loop ends and that recording stays at the front. Announce comes before pop_front
    // because the reference points into the queue.
    while (!m_bConverting && !m_deqConversions.empty()) {
        const Recording& recording = m_deqConversions.front();
        m_converter.inputHeader(recording.strHeader.data(), static_cast<int>(recording.strHeader.size()));
        m_converter.setDecryptKey(recording.strStreamKey);
        m_bConverting =
            m_converter.setConvertParam(recording.strPath, WithExtension(recording.strPath, ".avi")) &&
            m_converter.startConvert(true);
        if (!m_bConverting) {
            Announce(recording);
            m_deqConversions.pop_front();
        }
    }
}

void CRecordFinisher::OnConversionEnded(const Avlume::CFormatConvertObserver::Param& param)
{
    // While m_bConverting is set, the queue has a front. A report about another source path does
    // not belong to the running conversion and changes nothing.
    if (!m_bConverting || param.strSourcePath != m_deqConversions.front().strPath)
        return;
    Recording recording = std::move(m_deqConversions.front());
    m_deqConversions.pop_front();
    m_bConverting = false;

    const bool bFinished = param.iKind == Avlume::CFormatConvertObserver::CONVERT_FINISHED;
    // The first file goes only once the AVI exists with some content.
    if (bFinished && HasContent(param.strConvertedPath)) {
        ULM_DeleteFile(recording.strPath);
        recording.strPath = param.strConvertedPath;
    } else {
        LogError("", "Recording stays unconverted: " + recording.strPath);
    }
    Announce(recording);
    StartConversions();
}

void CRecordFinisher::Announce(const Recording& recording)
{
    const std::string strPath = Fundra::LocalToUTF8(recording.strPath);
    const std::string strEntry =
        IndexRecording(recording.camera, {strPath, Fundra::LocalToUTF8(recording.strPicturePath),
                                          recording.tBegin, recording.tEnd});
    // The start is logged late, after the file is finished, and so with its own time.
    recording.log.WriteWithTime(recording.tStart, CElementLog::RecordStarted, strEntry);
    recording.log.Write(CElementLog::RecordStopped, strEntry);
    ShowFileWritten(QString::fromStdString(strPath), m_pParentWnd);
    m_fnReady();
}

} // namespace KestroPlayWindow
