#pragma once
// Where recordings and pictures of the live view go, and what they are called.

#include "kestro/LocalData.h"

#include <string>

namespace Livora {

void UseLocalData(kestro::ILocalDataManager* pLocalDataManager); // null: a temporary folder

// Paths of files that do not exist yet, in the local code page; their folder does.
std::string NewRecordPath(const std::string& strElementName);  // name_0001.mp4
std::string NewPicturePath(const std::string& strElementName); // name_20240501100000_0001.jpg, or .bmp

} // namespace Livora
