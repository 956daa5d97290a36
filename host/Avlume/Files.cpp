/*
 * Chooses names for recordings, sounds and pictures, and writes pictures to disk. The folder comes
 * from the client's configuration, or is a temporary one when there is no configuration or its
 * folder is empty. The New...Path functions only look for a free name, while the Claim functions
 * open the file and so take the name. Inside, paths are UTF-8; they change to and from the local
 * code page at the functions that return or accept local paths.
 */
#include "Avlume/Files.h"

#include "site/Errors.h"

#include <Fundra/CodePage.h>
#include <Fundra/StringUtil.h>
#include <Fundra/Time.h>
#include <ULM/ULM.h>

#include <QtCore/QBuffer>
#include <QtCore/QDir>
#include <QtCore/QFile>
#include <QtGui/QImage>

#include <atomic>
#include <cerrno>
#include <ctime>

namespace Avlume {

namespace {

// Not owned: whoever sets it must keep the manager alive until it is replaced.
std::atomic<kestro::ILocalDataManager*> s_pLocalData = nullptr;

kestro::IVideoSystemConfig* Config()
{
    // Read once, so that the null test and the call see the same pointer.
    kestro::ILocalDataManager* const localData = s_pLocalData;
    return localData ? localData->GetVideoSystemConfig() : nullptr;
}

// The folder, which is made, and the name within it.
QString PathStart(const std::string& strFolder, const std::string& strName)
{
    const QString folder =
        strFolder.empty() ? QDir::tempPath() + "/Camera files/" : QString::fromStdString(strFolder);
    QDir().mkpath(folder);
    // No separator is added here, so a configured folder has to end with its own. Only the name is
    // cleaned of invalid characters.
    return folder + QString::fromStdString(Fundra::StringUtil::StringReplaceInvalidChar(strName));
}

QString Numbered(const QString& strStart, int iNumber, const char* szExtension)
{
    // 7 gives "_0007.", and 10000 simply grows to five digits. The number is filled in before the
    // start is joined to it, so a "%1" in a name stays as it is.
    return strStart + QString("_%1.").arg(iNumber, 4, 10, QChar('0')) + szExtension;
}

std::string NewPath(const std::string& strFolder, const std::string& strName, const char* szExtension)
{
    const QString start = PathStart(strFolder, strName);
    int number = 1;
    // Nothing is created here: two calls without a file made in between return the same path.
    while (QFile::exists(Numbered(start, number, szExtension)))
        ++number;
    return Fundra::UTF8ToLocal(Numbered(start, number, szExtension).toStdString());
}

std::string NewDatedPath(const std::string& strFolder, const std::string& strName, SnapshotType type)
{
    return NewPath(strFolder, strName + "_" + Fundra::TimeUtil::TimeT2StrShortDatetime(std::time(nullptr)),
                   type == SNAPSHOT_BMP ? "bmp" : "jpg");
}

SnapshotType ChosenType()
{
    const kestro::IVideoSystemConfig* const config = Config();
    // JPEG is also the choice without a configuration and for any format number other than 1.
    return config && config->GetPictureFormat() == 1 ? SNAPSHOT_BMP : SNAPSHOT_JPEG;
}

} // namespace

void UseLocalData(kestro::ILocalDataManager* pLocalDataManager)
{
    s_pLocalData = pLocalDataManager;
}

std::string NewRecordPath(const std::string& strElementName)
{
    const kestro::IVideoSystemConfig* const config = Config();
    return NewPath(config ? config->GetDownloadFolder() : "", strElementName, "mp4");
}

std::string NewSoundPath(const std::string& strElementName)
{
    const kestro::IVideoSystemConfig* const config = Config();
    return NewPath(config ? config->GetDownloadFolder() : "", strElementName, "wav");
}

std::string NewPicturePath(const std::string& strElementName)
{
    return NewPicturePath(strElementName, ChosenType());
}

std::string NewPicturePath(const std::string& strElementName, SnapshotType type)
{
    const kestro::IVideoSystemConfig* const config = Config();
    return NewDatedPath(config ? config->GetCaptureFolder() : "", strElementName, type);
}

std::string NewPicturePath(const std::string& strFolder, const std::string& strElementName)
{
    return NewDatedPath(strFolder, strElementName, ChosenType());
}

NewFile ClaimFile(const std::string& strFolder, const std::string& strName, const char* szExtension)
{
    const QString start = PathStart(strFolder, strName);
    QString path = start + "." + szExtension;
    // Tries the plain name first, then _0001, _0002 and so on. Opening the file is itself the
    // test, so no gap lies between finding a name and taking it.
    for (int number = 1;; ++number) {
        auto file = std::make_unique<Fundra::CWholeFile>(path.toStdString());
        if (file->Open())
            return file;
        // Only a taken name is worth another try; any other error would come back for every number
        // and the loop would not end. errno has to be read before another call can change it.
        if (errno != EEXIST)
            return nullptr;
        path = Numbered(start, number, szExtension);
    }
}

NewFile ClaimDownload(const std::string& strName, const char* szExtension)
{
    const kestro::IVideoSystemConfig* const config = Config();
    return ClaimFile(config ? config->GetDownloadFolder() : "", strName, szExtension);
}

WriteState StateAfterWrite(bool bTaken, const std::string& strPath)
{
    // This comes before bTaken, because writes to a lost file can still succeed.
    if (ULM_AccessFile(strPath) != 0)
        return WriteState::FileGone;
    return bTaken ? WriteState::Fine : WriteState::DiskFull;
}

bool SavePicture(const QImage& picture, const std::string& strPath, const char* szFormat)
{
    Fundra::CWholeFile file(Fundra::LocalToUTF8(strPath), Fundra::CWholeFile::ReplaceOlder);
    // Finish is reached only after a complete write, and the error is set only when one of the
    // steps fails.
    return (file.Open() && WritePicture(picture, file, szFormat) && file.Finish()) ||
           host::Fail(host::FileNotWritten);
}

bool WritePicture(const QImage& picture, Fundra::CWholeFile& file, const char* szFormat)
{
    QByteArray format = szFormat;
    // Lower case lets a path ending in ".PNG" match the test for "png" below.
    if (!szFormat)
        format = QFileInfo(QString::fromStdString(file.Path())).suffix().toLower().toLatin1();
    const int iQuality = format == "png" ? -1 : 92; // there, much would only mean unpacked
    QBuffer encoded;
    // The picture is encoded in memory first, so one that cannot be encoded puts no bytes into the
    // file.
    return (picture.save(&encoded, format, iQuality) &&
            file.Write({encoded.data().constData(), static_cast<std::size_t>(encoded.size())})) ||
           host::Fail(host::FileNotWritten);
}

} // namespace Avlume
