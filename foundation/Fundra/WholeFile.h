#pragma once
// A file that is there whole or not at all. While it is written it has another name, which says so and keeps
// other writers away; only at the end does it get its own. Whoever gives it up, fails or dies leaves nothing
// that looks finished. Paths are UTF-8.

#include "Singleton.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace Fundra {

class CWholeFile : CNoncopyable
{
public:
    enum Older { KeepOlder, ReplaceOlder }; // what becomes of a file that has the name already

    explicit CWholeFile(std::string strPath, Older older = KeepOlder);
    ~CWholeFile(); // removes it, unless it is finished

    // False: the folder cannot be written, or, with errno EEXIST, the name is taken by an older file or by
    // whoever writes one just now. Who replaces an older file waits for its turn.
    bool Open();
    bool Write(std::string_view data);
    bool Finish(); // false: the disk has not taken all of it
    // Gives the name to a whole file that waited elsewhere on the same disk, without a handle.
    bool FinishWith(const std::string& strWaiting);

    const std::string& Path() const { return m_strPath; }
    std::string UnfinishedPath() const; // for whoever writes it by other means than Write

    static bool Save(const std::string& strPath, std::string_view data); // replaces an older file
    static std::uintmax_t SizeSoFar(const std::string& strPath);         // finished or not; 0: there is none
    static bool IsTaken(const std::string& strPath);                     // by a file, or by one being written

private:
    void Close();

    std::string m_strPath;
    const Older m_older;
    int m_iFile = -1;
    bool m_bAllWritten = true;
};

} // namespace Fundra
