#pragma once
// Announces the clips that are cut from a playback. A clip's file is finished after the playback has stopped,
// so it keeps whose clip it is.

#include "playwindow/common/ElementLog.h"

#include <Avlume/PlayBase.h>

#include <optional>

class QWidget;

namespace KestroPlayWindow {

class CPlaybackClip
{
public:
    void SetLog(const CElementLog& log) { m_log = log; }
    void OnStarted() { m_tStart = std::time(nullptr); }
    // Notice, index and log; the paths are the player's, in the local code page. False: there is no file, and
    // the last error says why.
    bool OnSaved(const kestro::CameraInfoData& source, Avlume::VideoFileInfo file, QWidget* pParent);

private:
    std::optional<CElementLog> m_log;
    std::time_t m_tStart = std::time(nullptr);
};

} // namespace KestroPlayWindow
