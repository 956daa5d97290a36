#include "playwindow/controller/Download/WholeRecording.h"

#include <QtCore/QDataStream>
#include <QtCore/QFile>

namespace KestroPlayWindow {

namespace {

constexpr Fundra::Error::ErrorCode RecordingTooShort{4, 1625};
constexpr Fundra::Error::ErrorCode FileDamaged{54, 16};

// An MP4 file whose boxes fill it to the last byte, with pictures and the index that a player needs. Each box
// begins with its length and four letters. Length 1 means that a longer one follows, and 0 that the box takes
// the rest of the file.
bool IsWholeMp4(const std::string& strPath)
{
    QFile file(QString::fromStdString(strPath));
    if (!file.open(QIODevice::ReadOnly))
        return false;
    bool bIndex = false, bPictures = false;
    while (!file.atEnd()) {
        const qint64 iBegin = file.pos();
        QDataStream in(&file);
        quint32 uShortLength = 0;
        quint64 uLength = 0;
        char acKind[4] = {};
        in >> uShortLength;
        in.readRawData(acKind, sizeof acKind);
        uLength = uShortLength;
        if (uShortLength == 1)
            in >> uLength;
        const quint64 uLeft = static_cast<quint64>(file.size() - iBegin);
        if (uShortLength == 0)
            uLength = uLeft;
        if (in.status() != QDataStream::Ok || uLength < 8 || uLength > uLeft)
            return false;
        bIndex = bIndex || std::equal(acKind, acKind + 4, "moov");
        bPictures = bPictures || std::equal(acKind, acKind + 4, "mdat");
        file.seek(iBegin + static_cast<qint64>(uLength));
    }
    return bIndex && bPictures;
}

} // namespace

Fundra::Error::ErrorCode JudgeRecording(const std::string& strPath)
{
    if (QFile(QString::fromStdString(strPath)).size() < SmallestRecording)
        return RecordingTooShort;
    return IsWholeMp4(strPath) ? Fundra::Error::ErrorCode() : FileDamaged;
}

} // namespace KestroPlayWindow
