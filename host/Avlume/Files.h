#pragma once
// Where recordings and pictures go, and what they are called.

#include "Avlume/PlayBase.h"
#include "kestro/LocalData.h"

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

// Makes an empty file name.extension, or name_0001.extension where that exists, so that no other thread can
// choose it. Empty when the folder cannot be written.
std::string ClaimPath(const std::string& strFolder, const std::string& strName, const char* szExtension);
std::string ClaimDownloadPath(const std::string& strName, const char* szExtension);

// In the format given, or else the one that the path names. A failure leaves no file and sets the last error.
bool SavePicture(const QImage& picture, const std::string& strPath, const char* szFormat = nullptr);

} // namespace Avlume
