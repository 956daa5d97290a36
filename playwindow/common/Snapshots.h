#pragma once
// What follows when a cell has written a picture or a recording, live or played back: the index of files, the
// operation log and the notice. Paths are UTF-8.

#include "playwindow/common/ElementLog.h"

#include <Avlume/PlayBase.h>

#include <optional>

class QWidget;

namespace KestroPlayWindow {

bool IsSnapshotSpaceEnough();
bool IsRecordSpaceEnough();

std::string FileNameOf(const std::string& strPath);

// What a player says it has saved may be gone, with its folder. False: the last error says so.
bool IsSaved(const std::string& strPath);

// Both give the entry's id, which the operation log refers to; empty without an index.
std::string IndexPicture(const kestro::CameraInfoData& source, const std::string& strPath);
std::string IndexRecording(const kestro::CameraInfoData& source, const Avlume::VideoFileInfo& file);
std::optional<kestro::PictureFileInfo> FindPicture(const std::string& strPath); // nothing without an index

// Notice, index and log.
void AnnouncePicture(const std::string& strPath, const kestro::CameraInfoData& source, const CElementLog& log,
                     CElementLog::Operation operation, QWidget* pParent);

} // namespace KestroPlayWindow
