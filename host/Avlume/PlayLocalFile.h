#pragma once
// Opens a recording on disk: tells its times and takes pictures out of it.

#include "Avlume/PlayBase.h"

#include "Avlume/VideoSurface.h"

#include <memory>

namespace Avlume {

class CPlayLocalFile : public CPlayBase
{
public:
    CPlayLocalFile();
    ~CPlayLocalFile() override;

    // Without a window the file is only opened. Paths use the local code page. The key is for files that a
    // device encrypted; recordings of the client are not.
    bool StartPlay(const std::string& strPath, HWND hWnd, const std::string& strStreamKey);
    void StopPlay();

    std::time_t GetBegTime() const; // -1 when nothing is open
    std::time_t GetEndTime() const;

    bool SnapshotByCBFunc(const std::string& strPath, SnapshotType type);
    bool SnapshotByCBFunc(const std::string& strPath, int iType);

private:
    struct Private;
    std::unique_ptr<Private> m_p;
};

} // namespace Avlume
