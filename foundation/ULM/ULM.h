#pragma once
// Files and threads as the host's runtime offers them. Paths are in the local code page.

#include <mutex>
#include <string>

using ULM_Mutex = std::recursive_mutex;

bool ULM_DeleteFile(const std::string& path);
bool ULM_RenameFile(const std::string& from, const std::string& to);
int ULM_AccessFile(const std::string& path); // 0 = exists
void ULM_Sleep(unsigned milliseconds);
