#pragma once
// Where recordings and pictures go, and what they are called.

#include "Avlume/PlayBase.h"
#include "kestro/LocalData.h"
#include <Fundra/WholeFile.h>

#include <memory>
#include <string>

class QImage;

namespace Avlume {

void UseLocalData(kestro::ILocalDataManager* pLocalDataManager); // null: a temporary folder

// Paths of files that do not exist yet, in the local code page; their folder does.
std::string NewRecordPath(const std::string& strElementName);  // name_0001.mp4
std::string NewSoundPath(const std::string& strElementName);   // name_0001.wav
std::string NewPicturePath(const std::string& strElementName); // name_20240501100000_0001.jpg, or .bmp
std::string NewPicturePath(const std::string& strElementName, SnapshotType type);
std::string NewPicturePath(const std::string& strFolder, const std::string& strElementName);

// A new file name.extension, or name_0001.extension where that is taken. Null when the folder cannot be
// written.
using NewFile = std::unique_ptr<Fundra::CWholeFile>;
NewFile ClaimFile(const std::string& strFolder, const std::string& strName, const char* szExtension);
NewFile ClaimDownload(const std::string& strName, const char* szExtension);

// How a file fares that is written for a while. One whose folder is lost takes every byte and keeps none.
enum class WriteState { Fine, FileFull, DiskFull, FileGone };
WriteState StateAfterWrite(bool bTaken, const std::string& strPath); // the path in the local code page

// In the format given, or else the one that the path names. A failure leaves no file and sets the last error.
bool SavePicture(const QImage& picture, const std::string& strPath, const char* szFormat = nullptr);
bool WritePicture(const QImage& picture, Fundra::CWholeFile& file, const char* szFormat = nullptr);

} // namespace Avlume
