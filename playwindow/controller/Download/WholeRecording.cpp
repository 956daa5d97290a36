#include "playwindow/controller/Download/WholeRecording.h"

#include <kestro/Errors.h>

#include <QtCore/QDataStream>
#include <QtCore/QFile>

#include <algorithm>
#include <map>

namespace KestroPlayWindow {

namespace {

// An MP4 file is a row of boxes. Each begins with its length and four letters. Length 1 means that a longer
// one follows, and 0 that the box takes the rest of the file. Gives what each kind begins with, or nothing
// when they do not fill the file.
std::map<QByteArray, QByteArray> BoxesOf(const std::string& strPath)
{
    constexpr qint64 StartBytes = 4096;
    QFile file(QString::fromStdString(strPath));
    if (!file.open(QIODevice::ReadOnly))
        return {};
    std::map<QByteArray, QByteArray> mapBoxes;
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
        if (in.status() != QDataStream::Ok || uLength < static_cast<quint64>(file.pos() - iBegin) ||
            uLength > uLeft)
            return {};
        const qint64 iEnd = iBegin + static_cast<qint64>(uLength);
        mapBoxes[{acKind, sizeof acKind}] = file.read(std::min(StartBytes, iEnd - file.pos()));
        file.seek(iEnd);
    }
    return mapBoxes;
}

// Pictures, and the index that a player needs. A file that is written in pieces may lack its last ones
// without a trace. Only the writer that signs as Lavf is known to close such a file with an index of the
// pieces, unless each has one of its own. Lengths prove nothing: a recording may begin late, end early and
// have gaps.
bool IsWholeMp4(const std::string& strPath)
{
    const std::map<QByteArray, QByteArray> mapBoxes = BoxesOf(strPath);
    const auto index = mapBoxes.find("moov");
    if (index == mapBoxes.end() || !mapBoxes.contains("mdat"))
        return false;
    const bool bEndsWithIndex =
        index->second.contains("mvex") && index->second.contains("Lavf") && !mapBoxes.contains("sidx");
    return !bEndsWithIndex || mapBoxes.contains("mfra");
}

} // namespace

Fundra::Error::ErrorCode JudgeRecording(const std::string& strPath)
{
    if (QFile(QString::fromStdString(strPath)).size() < SmallestRecording)
        return kestro::errors::RecordingTooShort;
    return IsWholeMp4(strPath) ? Fundra::Error::ErrorCode() : kestro::errors::FileDamaged;
}

} // namespace KestroPlayWindow
