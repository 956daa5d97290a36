#include "ULM.h"

#include "../Fundra/CodePage.h"

#include <chrono>
#include <cstdio>
#include <thread>
#include <unistd.h>

bool ULM_DeleteFile(const std::string& path)
{
    return unlink(Fundra::LocalToUTF8(path).c_str()) == 0;
}

bool ULM_RenameFile(const std::string& from, const std::string& to)
{
    return std::rename(Fundra::LocalToUTF8(from).c_str(), Fundra::LocalToUTF8(to).c_str()) == 0;
}

int ULM_AccessFile(const std::string& path)
{
    return access(Fundra::LocalToUTF8(path).c_str(), F_OK);
}

void ULM_Sleep(unsigned milliseconds)
{
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
}
