/*
 * Turns a finished clip file into a notice, an index entry and, if SetLog was called, two log
 * lines.
 */
#include "playwindow/controller/Playback/Base/PlaybackClip.h"

#include "playwindow/common/Notices.h"
#include "playwindow/common/Snapshots.h"

namespace KestroPlayWindow {

bool CPlaybackClip::OnSaved(const kestro::CameraInfoData& source, Avlume::VideoFileInfo file,
                            QWidget* pParent)
{
    // Converted first, because the check, the notice and the index all use the converted path.
    file.strPath = Fundra::LocalToUTF8(file.strPath);
    file.strText = Fundra::LocalToUTF8(file.strText);
    if (!IsSaved(file.strPath))
        return false;
    ShowFileWritten(QString::fromStdString(file.strPath), pParent);
    const std::string strEntry = IndexRecording(source, file);
    if (m_log) {
        // Must run before OnStarted moves m_tStart on to the next file.
        m_log->WriteWithTime(m_tStart, CElementLog::ClipStarted, strEntry);
        m_log->Write(CElementLog::ClipEnded, strEntry);
    }
    OnStarted(); // a long clip goes on in its next file
    return true;
}

} // namespace KestroPlayWindow
