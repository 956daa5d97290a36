#pragma once
// Searches a device's recordings and tags. From any thread. An accepted search tells STARTED and then exactly
// one of INTERRUPTED, FAILED and SUCCEEDED, on a thread of its own.
// A test can refuse or delay "SearchAnswer", and hold all searches with the answer "SearchHeld" = "1".

#include "Replora/PlaybackFile.h"
#include "Replora/Records.h"

#include <Fundra/Observers.h>

#include <functional>
#include <memory>
#include <vector>

namespace Replora {

class CSearchObserver : public kestro::IBaseObserver
{
public:
    enum Result {
        STARTED = 0,
        INTERRUPTED = 1,
        FAILED = 2,
        SUCCEEDED = 3,
        NUBRA_EXCEPTION = 12,
        NUBRA_STARTED = 13,
        NUBRA_ENDED = 14
    };

    struct Param
    {
        int iResult = STARTED;
        kestro::CameraInfoData camera; // also of a task or an audio input
        int iErrorModule = 4;
        int iErrorCode = 0;
    };

    virtual void UpdateSearch(const Param& param) = 0;
};

class CBaseSearchFile : public Fundra::CObserverableWrap<CBaseSearchFile, CSearchObserver>
{
public:
    virtual ~CBaseSearchFile();

    // A running search has told INTERRUPTED when this, or a new start, returns.
    void InterruptSearch();

    // In the order of their times, cut to the searched span. They live until ClearFiles, also when a later
    // search has found others.
    bool GetFiles(std::vector<CPlaybackFile*>& vecFiles) const;
    bool GetFilesEx(std::vector<CPlaybackFile*>& vecFiles) const { return GetFiles(vecFiles); }
    void ClearFiles();
    std::uint64_t CalculateTotalSizeByTime(std::time_t tBegin, std::time_t tEnd) const;

protected:
    using Files = std::vector<std::unique_ptr<CPlaybackFile>>;

    CBaseSearchFile();
    // The function runs on the search's thread, once the device has answered.
    bool Start(const char* szOperation, const kestro::IElement* pElement, const std::string& strArguments,
               std::function<Files()> find);
    bool AwaitResult();
    std::uint64_t AppendFile(std::unique_ptr<CPlaybackFile> pFile);
    void RemoveFile(std::uint64_t uIndex);

private:
    struct Private;
    const std::unique_ptr<Private> m_p;
};

template <class Element>
struct SearchParam
{
    const Element* pElement = nullptr;
    std::time_t tBegin = -1;
    std::time_t tEnd = -1;
    int iStreamType = 0;
    int iRecordType = 255; // 255: all
    int iLockedType = 255;
    int iAtmInfoType = 0;
    std::string strCardNo = {};
    int iTradeType = 0;
    unsigned uAmount = 0xFFFFFFFF;
    bool bDrawFrame = false;
};
using SearchRecordFilesParam = SearchParam<kestro::ICamera>;
using SearchTaskRecordFilesParam = SearchParam<kestro::ITask>;
using SearchAudioRecordFilesParam = SearchParam<kestro::IElement>;

class CSearchFileCamera : public CBaseSearchFile
{
public:
    bool SearchRecordFiles(const SearchRecordFilesParam& param);
    bool SearchNubraRecordFilesSync(const SearchRecordFilesParam& param); // returns with the result

    using CBaseSearchFile::CalculateTotalSizeByTime;
    std::uint64_t CalculateTotalSizeByTime(bool& bExact, std::time_t tBegin, std::time_t tEnd) const;

    // The search of a camera in the consumer cloud opens a session; for others it is empty.
    std::string GetNubraSession() const { return m_strSession; }
    void FreeSession() { m_strSession.clear(); }

private:
    std::string m_strSession;
};

class CSearchAduioRecord : public CBaseSearchFile
{
public:
    bool SearchRecordFiles(const SearchAudioRecordFilesParam& param);
};

class CSearchFileTask : public CBaseSearchFile
{
public:
    bool SearchRecordFiles(const SearchTaskRecordFilesParam& param);
    const kestro::ITask* GetTask() const
    {
        return m_pTask.get();
    } // of the last search; it outlives its removal
    void DisableParams();

private:
    std::shared_ptr<const kestro::ITask> m_pTask;
};

struct SearchFilesTargetTime
{
    std::string strBegin; // ISO 8601
    std::string strEnd;
};

struct SearchFilesTargetCond
{
    unsigned uChannel = 0;
    std::string strTarget; // "vehicle", "human", else anybody
    std::vector<SearchFilesTargetTime> vecTimes;
};

struct SearchTargetRecordFilesParam
{
    const kestro::ICamera* pCamera = nullptr;
    std::string strSearchId;
    std::vector<SearchFilesTargetCond> vecConditions;
};

// Finds the stretches of the recordings in which a target is seen.
class CSearchFileTarget : public CBaseSearchFile
{
public:
    bool SearchRecordFilesTarget(const SearchTargetRecordFilesParam& param);
    std::vector<SearchFilesTargetCond> GetSearchFiles() const
    {
        return m_vecConditions;
    } // as they were asked
    std::vector<CPlaybackFile*> GetSearchTargetFiles() const;

private:
    std::vector<SearchFilesTargetCond> m_vecConditions;
};

// A tag's index is its place among the files: a removal moves the later ones up, and frees none.
class CSearchLabelFile : public CBaseSearchFile
{
public:
    static constexpr std::uint64_t NO_INDEX = 0xFFFFFFFF;

    // The tags within the files whose name holds the text.
    bool SearchLabelFiles(const kestro::ICamera* pCamera, std::vector<CPlaybackFile*> vecFiles,
                          const std::string& strText);
    std::uint64_t InsertLabelFile(std::time_t tTime, int iStreamHandle,
                                  const std::string& strName); // appended
    bool DeleteLabelFiles(std::uint64_t uIndex);
    bool ModifyLabelFile(std::uint64_t uIndex, const std::string& strName);

private:
    CDVRLabelFile* Reach(const char* szOperation, std::uint64_t uIndex,
                         const std::string& strName = {}) const;

    std::string m_strCameraGuid;
};

} // namespace Replora

using Replora::CSearchObserver; // signals carry CSearchObserver::Param under this name
