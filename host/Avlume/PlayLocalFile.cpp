/*
 * Opens a recording, shows its first picture in a window if there is one, and saves that picture
 * on request. StartPlay closes what was open before, so one object can serve several files in
 * turn.
 */
#include "Avlume/PlayLocalFile.h"

#include "Avlume/FFmpeg.h"
#include "Avlume/Files.h"
#include "Avlume/VideoReader.h"

#include "site/Errors.h"
#include <Fundra/CodePage.h>

#include <QtGui/QImage>

namespace Avlume {

struct CPlayLocalFile::Private
{
    VideoReader file;
    std::unique_ptr<VideoSurface> surface;
};

CPlayLocalFile::CPlayLocalFile() : m_p(std::make_unique<Private>()) {}

CPlayLocalFile::~CPlayLocalFile()
{
    StopPlay();
}

bool CPlayLocalFile::StartPlay(const std::string& strPath, HWND hWnd, const std::string&)
{
    StopPlay();
    // The second attempt only chooses the error: a file that FFmpeg accepts but the reader does
    // not is damaged, otherwise nothing was recorded.
    if (!m_p->file.Open(strPath))
        return host::Fail(ffmpeg::OpenInput(strPath) ? host::FileDamaged : host::NothingRecorded);
    if (hWnd)
        m_p->surface = VideoSurface::Create(hWnd);
    // Without a surface the start still succeeds, and times and snapshots remain available.
    if (m_p->surface)
        m_p->surface->Show(m_p->file.PictureAt(0));
    return true;
}

void CPlayLocalFile::StopPlay()
{
    m_p->surface.reset();
    m_p->file.Close();
}

std::time_t CPlayLocalFile::GetBegTime() const
{
    return m_p->file.IsOpen() ? m_p->file.Begin() : -1;
}

std::time_t CPlayLocalFile::GetEndTime() const
{
    return m_p->file.IsOpen() ? m_p->file.End() : -1;
}

bool CPlayLocalFile::SnapshotByCBFunc(const std::string& strPath, SnapshotType type)
{
    // Snapshots show the first picture, whatever the window displays.
    const QImage picture = m_p->file.PictureAt(0);
    const char* const format = type == SNAPSHOT_BMP ? "BMP" : "JPG";
    if (picture.isNull())
        return host::Fail(host::NoPicture);
    return SavePicture(picture, strPath, format);
}

bool CPlayLocalFile::SnapshotByCBFunc(const std::string& strPath, int iType)
{
    // Any number but 1 ends up as JPEG.
    return SnapshotByCBFunc(strPath, static_cast<SnapshotType>(iType));
}

} // namespace Avlume
