#include "playwindow/common/Snapshots.h"

#include "playwindow/PlayWindowContext.h"
#include "playwindow/common/Notices.h"

#include <KestroGUIToolkit/Singletons.h>
#include <kestro/Errors.h>

#include <QtCore/QFile>

namespace KestroPlayWindow {

namespace {

const Viewdex::CSystemStatusMonitor& Monitor()
{
    return *KestroGUIToolkit::CObjectSingleton<Viewdex::CSystemStatusMonitor>::CreateInstance();
}

kestro::ILocalFile* Index()
{
    return CPlayWindowContext::Instance().GetLocalFile();
}

} // namespace

bool IsSnapshotSpaceEnough()
{
    return Monitor().IsSnapshotSpaceEnough();
}

bool IsRecordSpaceEnough()
{
    return Monitor().IsRecordSapceEnough();
}

std::string FileNameOf(const std::string& strPath)
{
    return strPath.substr(strPath.find_last_of("/\\") + 1);
}

bool IsSaved(const std::string& strPath)
{
    const bool bSaved = QFile::exists(QString::fromStdString(strPath));
    if (!bSaved)
        Fundra::Error::SetLastError(kestro::errors::FileNotWritten);
    return bSaved;
}

std::string IndexPicture(const kestro::CameraInfoData& source, const std::string& strPath)
{
    if (!Index())
        return {};
    return Index()->AddPictureFile(source.strGuid, source, FileNameOf(strPath), strPath, std::time(nullptr));
}

std::string IndexRecording(const kestro::CameraInfoData& source, const Avlume::VideoFileInfo& file)
{
    if (!Index())
        return {};
    return Index()->AddRecordFile(source.strGuid, source, FileNameOf(file.strPath), file.strPath,
                                  file.strText, std::time(nullptr), file.tBegin, file.tEnd);
}

std::optional<kestro::PictureFileInfo> FindPicture(const std::string& strPath)
{
    if (!Index())
        return {};
    kestro::PictureFileInfo picture;
    Index()->GetPictureInfo(strPath, picture);
    return picture;
}

void AnnouncePicture(const std::string& strPath, const kestro::CameraInfoData& source, const CElementLog& log,
                     CElementLog::Operation operation, QWidget* pParent)
{
    ShowPictureTaken(QString::fromStdString(strPath), pParent);
    log.Write(operation, {}, IndexPicture(source, strPath));
}

} // namespace KestroPlayWindow
