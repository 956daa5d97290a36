#include "site/transfer/RecordingFile.h"

#include "Avlume/Files.h"
#include "Avlume/VideoWriter.h"

#include "site/Errors.h"
#include "site/Sound.h"
#include "site/picture/PictureSize.h"
#include "site/picture/ScenePainter.h"

#include <QtCore/QDataStream>
#include <QtCore/QFile>

#include <algorithm>

namespace host {

namespace {

constexpr QSize VideoSize(640, 360);
constexpr QSize StillSize(1280, 720);
constexpr int FramesPerSecond = 5;

QImage Paint(const std::string& strCameraGuid, std::int64_t iClock, const QSize& size)
{
    Overlays overlays;
    overlays.bRecorded = true;
    return PaintCamera(strCameraGuid, Scene::MomentOf(iClock), size, {0, 0, 1, 1}, overlays);
}

bool IsRecorded(const std::vector<Recording>& vecRecordings, std::time_t tTime)
{
    return std::ranges::any_of(
        vecRecordings, [=](const Recording& each) { return each.tBegin <= tTime && tTime < each.tEnd; });
}

void WriteWavHeader(QDataStream& stream, std::time_t tSeconds)
{
    const auto uBytes = static_cast<quint32>(tSeconds * SoundRate * 2);
    stream.writeRawData("RIFF", 4);
    stream << quint32(36 + uBytes);
    stream.writeRawData("WAVEfmt ", 8);
    // Plain samples, one channel, 16 bits.
    stream << quint32(16) << quint16(1) << quint16(1) << quint32(SoundRate) << quint32(SoundRate * 2)
           << quint16(2) << quint16(16);
    stream.writeRawData("data", 4);
    stream << uBytes;
}

} // namespace

bool WriteRecording(const std::string& strCameraGuid, const std::vector<Recording>& vecRecordings,
                    const std::string& strPath, const WriteProgress& fnGoOn)
{
    if (vecRecordings.empty())
        return Fail(NoPicture);
    const std::time_t tBegin = vecRecordings.front().tBegin;
    const std::int64_t iLength = (vecRecordings.back().tEnd - tBegin) * 1000;
    const QSize size = PictureSizeOf(strCameraGuid, VideoSize);
    Avlume::VideoWriter writer;
    if (!writer.Open(strPath, size, tBegin, FramesPerSecond))
        return Fail(FileNotWritten);
    for (std::int64_t iMoment = 0; iMoment < iLength; iMoment += 1000 / FramesPerSecond) {
        if (!IsRecorded(vecRecordings, tBegin + iMoment / 1000))
            continue;
        if (!fnGoOn(static_cast<double>(iMoment) / static_cast<double>(iLength)))
            return false;
        if (!writer.Write(Paint(strCameraGuid, tBegin * 1000 + iMoment, size), iMoment))
            return Fail(FileNotWritten);
    }
    return writer.Close() || Fail(FileNotWritten);
}

bool WriteSound(const std::string& strElementGuid, const std::vector<Recording>& vecRecordings,
                const std::string& strPath, const WriteProgress& fnGoOn)
{
    QFile file(QFile::decodeName(strPath.c_str()));
    if (vecRecordings.empty() || !file.open(QIODevice::WriteOnly))
        return Fail(FileNotWritten);
    const std::time_t tBegin = vecRecordings.front().tBegin;
    const std::time_t tEnd = vecRecordings.back().tEnd;
    QDataStream stream(&file);
    stream.setByteOrder(QDataStream::LittleEndian);
    WriteWavHeader(stream, tEnd - tBegin);
    for (std::time_t tTime = tBegin; tTime < tEnd && stream.status() == QDataStream::Ok; ++tTime) {
        if (!fnGoOn(static_cast<double>(tTime - tBegin) / static_cast<double>(tEnd - tBegin)))
            return false;
        const bool bRecorded = IsRecorded(vecRecordings, tTime);
        for (const std::int16_t iSample : SoundAt(strElementGuid, Scene::MomentOf(tTime * 1000), 1000))
            stream << qint16(bRecorded ? iSample : 0);
    }
    return (stream.status() == QDataStream::Ok && file.flush()) || Fail(FileNotWritten);
}

bool WritePicture(const std::string& strCameraGuid, std::time_t tTime, const std::string& strPath)
{
    return Avlume::SavePicture(Paint(strCameraGuid, tTime * 1000, PictureSizeOf(strCameraGuid, StillSize)),
                               strPath);
}

} // namespace host
