#pragma once
// One recording or tag that a search has found, and the kinds of them that devices know.

#include <cstdint>
#include <ctime>
#include <string>

namespace Replora {

class CPlaybackFile
{
public:
    enum Kind {
        DVR_CONTINUOUS = 1,
        DVR_LABEL = 3,
        NAS_CONTINUOUS = 4,
        NVR_CONTINUOUS = 5,
        NUBRA = 8,
        AUDIO_CONTINUOUS = 11
    };

    CPlaybackFile(int iKind, std::time_t tBegin, std::time_t tEnd, std::string strName = {})
        : m_iKind(iKind), m_tBegin(tBegin), m_tEnd(tEnd), m_strName(std::move(strName))
    {
    }
    virtual ~CPlaybackFile() = default;

    int GetFileType() const { return m_iKind; }
    std::uint64_t GetFileIndex() const { return m_uIndex; } // its place among the files of its search
    void SetFileIndex(std::uint64_t uIndex) { m_uIndex = uIndex; }
    std::string GetFileName() const { return m_strName; }
    void SetFileName(const std::string& strName) { m_strName = strName; }
    std::uint64_t GetFileSize() const;

    std::time_t GetFileBegTime() const { return m_tBegin; }
    std::time_t GetFileEndTime() const { return m_tEnd; }
    // What is played for it.
    virtual std::time_t GetStreamBegTime() const { return m_tBegin; }
    virtual std::time_t GetStreamEndTime() const { return m_tEnd; }

    // A file of the same kind over another span, which the caller owns; null when the span is empty.
    CPlaybackFile* Duplicate(std::time_t tBegin, std::time_t tEnd) const;

protected:
    virtual CPlaybackFile* Clone() const { return new CPlaybackFile(*this); }

private:
    int m_iKind;
    std::time_t m_tBegin;
    std::time_t m_tEnd;
    std::string m_strName;
    std::uint64_t m_uIndex = 0;
};

// A recording that knows why it was made: 0 by the clock, 1 on motion, 2 on an alarm, and so on.
template <int KIND>
class CTypedFile : public CPlaybackFile
{
public:
    CTypedFile(std::time_t tBegin, std::time_t tEnd, int iRecordType = 0, bool bAtm = false)
        : CPlaybackFile(KIND, tBegin, tEnd), m_iRecordType(iRecordType), m_bAtm(bAtm)
    {
    }

    int GetRecordType() const { return m_iRecordType; }
    bool IsAtm() const { return m_bAtm; } // the record types are those of a cash machine

protected:
    CPlaybackFile* Clone() const override { return new CTypedFile(*this); }

private:
    int m_iRecordType;
    bool m_bAtm;
};

using CDVRContinuousFile = CTypedFile<CPlaybackFile::DVR_CONTINUOUS>;
using CNASContinuousFile = CTypedFile<CPlaybackFile::NAS_CONTINUOUS>;
using CNVRContinuousFile = CTypedFile<CPlaybackFile::NVR_CONTINUOUS>;
using CNubraFile = CTypedFile<CPlaybackFile::NUBRA>;
using CAudioContinuousFile = CTypedFile<CPlaybackFile::AUDIO_CONTINUOUS>;

// A tag: a moment with a name. What is played for it begins there.
class CDVRLabelFile : public CPlaybackFile
{
public:
    CDVRLabelFile(std::time_t tTime, const std::string& strName, int iTagId = 0)
        : CPlaybackFile(DVR_LABEL, tTime, tTime, strName), m_iTagId(iTagId)
    {
    }

    std::time_t GetStreamEndTime() const override { return GetFileEndTime() + 30; }
    int GetTagId() const { return m_iTagId; } // as its device knows it

protected:
    CPlaybackFile* Clone() const override { return new CDVRLabelFile(*this); }

private:
    int m_iTagId;
};

// What so many seconds of a recording take on a device's disk.
std::uint64_t RecordedBytes(int iKind, std::time_t tSeconds);

} // namespace Replora
