#include "WholeFile.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace Fundra {

namespace {

std::string Unfinished(const std::string& strPath)
{
    return strPath + ".part";
}

// Somebody else may have finished or removed it since it was opened.
bool StandsAt(int iFile, const std::string& strPath)
{
    struct stat opened{}, there{};
    return fstat(iFile, &opened) == 0 && stat(strPath.c_str(), &there) == 0 &&
           opened.st_ino == there.st_ino && opened.st_dev == there.st_dev;
}

// The lock goes with its holder, so what a dead one has left is free. A disk without locks refuses none.
bool IsLocked(int iFile, bool bWait)
{
    return flock(iFile, bWait ? LOCK_EX : LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

// A disk in the network refuses a byte only when its file is closed, which is felt by each descriptor.
bool TakesAll(int iFile, bool bSync)
{
    return close(dup(iFile)) == 0 && (!bSync || fsync(iFile) == 0 || errno == EINVAL);
}

} // namespace

CWholeFile::CWholeFile(std::string strPath, Older older) : m_strPath(std::move(strPath)), m_older(older)
{
    std::error_code error;
    if (m_older == ReplaceOlder && std::filesystem::is_symlink(m_strPath, error))
        m_strPath = std::filesystem::weakly_canonical(m_strPath, error);
}

CWholeFile::~CWholeFile()
{
    if (m_iFile >= 0 && StandsAt(m_iFile, UnfinishedPath()))
        unlink(UnfinishedPath().c_str());
    Close();
}

bool CWholeFile::Open()
{
    do {
        Close();
        m_iFile = open(UnfinishedPath().c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0666);
        if (m_iFile < 0)
            return false;
        if (IsLocked(m_iFile, m_older == ReplaceOlder)) {
            Close();
            errno = EEXIST;
            return false;
        }
    } while (!StandsAt(m_iFile, UnfinishedPath()));

    struct stat older{};
    const bool bOlder = stat(m_strPath.c_str(), &older) == 0;
    if (bOlder && m_older == KeepOlder) {
        unlink(UnfinishedPath().c_str());
        Close();
        errno = EEXIST;
        return false;
    }
    if (bOlder)
        fchmod(m_iFile, older.st_mode);
    m_bAllWritten = ftruncate(m_iFile, 0) == 0;
    return m_bAllWritten;
}

bool CWholeFile::Write(std::string_view data)
{
    while (m_bAllWritten && !data.empty()) {
        const ssize_t iBytes = write(m_iFile, data.data(), data.size());
        if (iBytes > 0)
            data.remove_prefix(static_cast<std::size_t>(iBytes));
        else
            m_bAllWritten = iBytes < 0 && errno == EINTR;
    }
    return m_bAllWritten;
}

bool CWholeFile::Finish()
{
    // An older file goes only when the new one would outlive a power cut, too.
    const bool bReplaces = access(m_strPath.c_str(), F_OK) == 0;
    const bool bFinished = m_iFile >= 0 && m_bAllWritten && (!bReplaces || m_older == ReplaceOlder) &&
                           TakesAll(m_iFile, bReplaces) &&
                           std::rename(UnfinishedPath().c_str(), m_strPath.c_str()) == 0;
    if (bFinished)
        Close();
    return bFinished;
}

bool CWholeFile::FinishWith(const std::string& strWaiting)
{
    // The open file keeps the name free until then, and goes with this object.
    return m_iFile >= 0 && (m_older == ReplaceOlder || access(m_strPath.c_str(), F_OK) != 0) &&
           std::rename(strWaiting.c_str(), m_strPath.c_str()) == 0;
}

std::string CWholeFile::UnfinishedPath() const
{
    return Unfinished(m_strPath);
}

void CWholeFile::Close()
{
    if (m_iFile >= 0)
        close(std::exchange(m_iFile, -1));
}

bool CWholeFile::Save(const std::string& strPath, std::string_view data)
{
    CWholeFile file(strPath, ReplaceOlder);
    return file.Open() && file.Write(data) && file.Finish();
}

std::uintmax_t CWholeFile::SizeSoFar(const std::string& strPath)
{
    for (const std::string& strName : {strPath, Unfinished(strPath)}) {
        std::error_code error;
        if (const std::uintmax_t uBytes = std::filesystem::file_size(strName, error); !error)
            return uBytes;
    }
    return 0;
}

bool CWholeFile::IsTaken(const std::string& strPath)
{
    return !CWholeFile(strPath).Open() && errno == EEXIST;
}

} // namespace Fundra
