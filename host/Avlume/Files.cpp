#include "Avlume/Files.h"

#include "site/Errors.h"

#include <Fundra/CodePage.h>
#include <Fundra/StringUtil.h>
#include <Fundra/Time.h>

#include <QtCore/QBuffer>
#include <QtCore/QDir>
#include <QtCore/QFile>
#include <QtGui/QImage>

#include <atomic>
#include <ctime>

namespace Avlume {

namespace {

std::atomic<kestro::ILocalDataManager*> s_pLocalData = nullptr;

kestro::IVideoSystemConfig* Config()
{
    kestro::ILocalDataManager* const localData = s_pLocalData;
    return localData ? localData->GetVideoSystemConfig() : nullptr;
}

// The folder, which is made, and the name within it.
QString PathStart(const std::string& strFolder, const std::string& strName)
{
    const QString folder =
        strFolder.empty() ? QDir::tempPath() + "/Camera files/" : QString::fromStdString(strFolder);
    QDir().mkpath(folder);
    return folder + QString::fromStdString(Fundra::StringUtil::StringReplaceInvalidChar(strName));
}

std::string NewPath(const std::string& strFolder, const std::string& strName, const char* szExtension)
{
    const QString start = PathStart(strFolder, strName);
    QString path;
    int number = 0;
    do {
        path = start + QString("_%1.").arg(++number, 4, 10, QChar('0')) + szExtension;
    } while (QFile::exists(path));
    return Fundra::UTF8ToLocal(path.toStdString());
}

std::string NewDatedPath(const std::string& strFolder, const std::string& strName, SnapshotType type)
{
    return NewPath(strFolder, strName + "_" + Fundra::TimeUtil::TimeT2StrShortDatetime(std::time(nullptr)),
                   type == SNAPSHOT_BMP ? "bmp" : "jpg");
}

SnapshotType ChosenType()
{
    const kestro::IVideoSystemConfig* const config = Config();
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

std::string ClaimPath(const std::string& strFolder, const std::string& strName, const char* szExtension)
{
    QFile file(PathStart(strFolder, strName) + "." + szExtension);
    while (!file.open(QIODevice::NewOnly)) {
        if (!file.exists())
            return {};
        file.setFileName(
            QString::fromStdString(Fundra::LocalToUTF8(NewPath(strFolder, strName, szExtension))));
    }
    return Fundra::UTF8ToLocal(file.fileName().toStdString());
}

std::string ClaimDownloadPath(const std::string& strName, const char* szExtension)
{
    const kestro::IVideoSystemConfig* const config = Config();
    return ClaimPath(config ? config->GetDownloadFolder() : "", strName, szExtension);
}

bool SavePicture(const QImage& picture, const std::string& strPath, const char* szFormat)
{
    constexpr int JpegQuality = 92;
    QFile file(QString::fromStdString(Fundra::LocalToUTF8(strPath)));
    // Not straight into the file: QImage does not notice when the disk refuses the last bytes.
    QBuffer encoded;
    if (picture.save(&encoded, szFormat ? szFormat : qPrintable(QFileInfo(file).suffix()), JpegQuality) &&
        file.open(QIODevice::WriteOnly | QIODevice::Unbuffered)) { // with bytes left over, remove() fails
        if (file.write(encoded.data()) == encoded.size())
            return true;
        file.remove();
    }
    return host::Fail(host::FileNotWritten);
}

} // namespace Avlume
