#include "site/transfer/RecordingFile.h"

#include "Avlume/Files.h"
#include "Avlume/WaveFile.h"

#include "site/Errors.h"
#include "site/Sound.h"
#include "site/picture/PictureSize.h"
#include "site/picture/ScenePainter.h"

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

} // namespace

RecordingWriter::RecordingWriter(std::string strCameraGuid, std::vector<Recording> vecRecordings)
    : m_strCameraGuid(std::move(strCameraGuid)), m_vecRecordings(std::move(vecRecordings)),
      m_size(PictureSizeOf(m_strCameraGuid, VideoSize))
{
    if (!m_vecRecordings.empty())
        m_iLength = (m_vecRecordings.back().tEnd - m_vecRecordings.front().tBegin) * 1000;
}

bool RecordingWriter::Open(const std::string& strPath)
{
    if (IsDone())
        return Fail(NoPicture);
    return m_file.Open(strPath, m_size, m_vecRecordings.front().tBegin, FramesPerSecond) ||
           Fail(FileNotWritten);
}

bool RecordingWriter::WritePicture()
{
    const std::time_t tBegin = m_vecRecordings.front().tBegin;
    if (!m_file.Write(Paint(m_strCameraGuid, tBegin * 1000 + m_iMoment, m_size), m_iMoment))
        return Fail(FileNotWritten);
    do
        m_iMoment += 1000 / FramesPerSecond;
    while (!IsDone() && !IsRecorded(m_vecRecordings, tBegin + m_iMoment / 1000));
    return !IsDone() || m_file.Close() || Fail(FileNotWritten);
}

bool WriteRecording(const std::string& strCameraGuid, const std::vector<Recording>& vecRecordings,
                    const std::string& strPath, const WriteProgress& fnGoOn)
{
    RecordingWriter writer(strCameraGuid, vecRecordings);
    bool bGood = writer.Open(strPath);
    while (bGood && !writer.IsDone())
        bGood = fnGoOn(writer.Fraction()) && writer.WritePicture();
    return bGood;
}

bool WriteSound(const std::string& strElementGuid, const std::vector<Recording>& vecRecordings,
                const std::string& strPath, const WriteProgress& fnGoOn)
{
    Avlume::WaveFile file;
    if (vecRecordings.empty() || !file.Open(strPath))
        return Fail(FileNotWritten);
    const std::time_t tBegin = vecRecordings.front().tBegin;
    const std::time_t tEnd = vecRecordings.back().tEnd;
    for (std::time_t tTime = tBegin; tTime < tEnd; ++tTime) {
        if (!fnGoOn(static_cast<double>(tTime - tBegin) / static_cast<double>(tEnd - tBegin)))
            return false;
        std::vector<std::int16_t> vecSamples = SoundAt(strElementGuid, Scene::MomentOf(tTime * 1000), 1000);
        if (!IsRecorded(vecRecordings, tTime))
            std::ranges::fill(vecSamples, 0);
        if (file.Write(vecSamples) != Avlume::WriteState::Fine)
            return Fail(FileNotWritten);
    }
    file.Close();
    return true;
}

bool WritePicture(const std::string& strCameraGuid, std::time_t tTime, Fundra::CWholeFile& file)
{
    return Avlume::WritePicture(Paint(strCameraGuid, tTime * 1000, PictureSizeOf(strCameraGuid, StillSize)),
                                file);
}

} // namespace host
