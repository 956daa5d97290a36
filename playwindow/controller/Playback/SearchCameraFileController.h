#pragma once
// Searches the recordings of a camera or an audio input. A search answers true when it has been started; its
// result comes as a signal.

#include "playwindow/controller/Playback/AbstractSearchFileController.h"

#include <QtCore/QDate>

#include <memory>
#include <shared_mutex>

namespace KestroPlayWindow {

class CSearchCameraFileController : public CAbstractSearchFileController
{
    Q_OBJECT

public:
    explicit CSearchCameraFileController(QObject* pParent = nullptr);
    ~CSearchCameraFileController() override;

    // --- for playback: the span must be in order, and its days are kept ---
    bool SearchCameraRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin, std::time_t tmEnd);
    bool SearchAudioFiles(const kestro::IElement* pElement, std::time_t tmBegin, std::time_t tmEnd);

    // --- for downloads ---
    bool SearchRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin, std::time_t tmEnd);
    bool SearchAtmRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin, std::time_t tmEnd,
                              int iRecordType, int iAtmInfoType, const QString& strCardNo, int iTradeType,
                              unsigned uValue);
    bool SearchAudioRecordFiles(const kestro::IElement* pElement, std::time_t tmBegin, std::time_t tmEnd);
    // Both open a cloud session of their own; the second returns with the result.
    bool SearchNubraRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin, std::time_t tmEnd);
    bool SearchNubraRecordFilesSync(const kestro::ICamera* pCamera, std::time_t tmBegin, std::time_t tmEnd);

    void InterruptSearch() override;
    void ReleaseSearch() override;
    void ClearSearch() override; // keeps the cloud sessions
    QString GetSearchFailedText() const override;

    // --- what was found; nothing while a search runs ---
    bool GetFiles(Files& vFiles) override;
    bool GetFilesEx(Files& vFiles);
    virtual bool GetAudioFiles(Files& vFiles);
    bool HasFilesInTimeRange(std::time_t tmBegin, std::time_t tmEnd);
    std::uint64_t CalculateTotalSizeByTime(std::time_t tmBegin, std::time_t tmEnd) override;
    std::uint64_t CalculateTotalSizeByTime(bool& bFlag, std::time_t tmBegin, std::time_t tmEnd);

    // --- what was searched ---
    const kestro::IElement* GetElement() const { return m_pElement; }
    std::string GetCameraGuid() const { return m_current.strGuid; }
    std::string GetCameraName() const { return m_strElementName; }
    std::time_t GetBeginTime() const { return m_current.tmBegin; }
    std::time_t GetEndTime() const { return m_current.tmEnd; }
    void GetSearchTime(std::time_t& tmBegin, std::time_t& tmEnd) const;
    int GetStreamType() const { return m_iStreamType; }
    QList<QDate> GetSearchDays() const;
    bool IsSameSearch(const std::string& strGuid, std::time_t tmBegin, std::time_t tmEnd) const;
    void SetLastSearch(const std::string& strGuid, std::time_t tmBegin, std::time_t tmEnd);
    bool IsSameLastSearch(const std::string& strGuid, std::time_t tmBegin, std::time_t tmEnd) const;

    std::string GetNubraSession() const { return m_strNubraSession; }
    std::string GetSyncNubraSession() const { return m_strSyncNubraSession; }
    void FreeSession();
    void FreeSyncSession();

private:
    struct SearchKey
    {
        std::string strGuid;
        std::time_t tmBegin = -1;
        std::time_t tmEnd = -1;

        bool operator==(const SearchKey&) const = default;
    };
    using CloudSearch = bool (Replora::CSearchFileCamera::*)(const Replora::SearchRecordFilesParam&);

    void KeepElement(const kestro::IElement& element, std::time_t tmBegin, std::time_t tmEnd);
    Replora::SearchRecordFilesParam KeepCamera(const kestro::ICamera& camera, std::time_t tmBegin,
                                               std::time_t tmEnd);
    void KeepDays(std::time_t tmBegin, std::time_t tmEnd);
    bool SearchCamera(const Replora::SearchRecordFilesParam& param);
    bool SearchCloud(CloudSearch pSearch, const kestro::ICamera* pCamera, std::time_t tmBegin,
                     std::time_t tmEnd);
    bool Announced(bool bStarted);
    const Replora::CBaseSearchFile* FinishedSearch() const;

    const std::unique_ptr<Replora::CSearchFileCamera> m_pCameraSearchFile;
    const std::unique_ptr<Replora::CSearchAduioRecord> m_pAudioSearchFile;
    std::unique_ptr<Replora::CSearchFileCamera> m_pSyncSearchFile;
    std::string m_strNubraSession;
    std::string m_strSyncNubraSession;

    mutable std::shared_mutex m_daysMutex;
    QList<QDate> m_listDays;

    const kestro::IElement* m_pElement = nullptr;
    int m_iElementType = 0; // kept apart: the files may be read when the element has gone
    std::string m_strElementName;
    int m_iStreamType = 0;
    SearchKey m_current;
    SearchKey m_last;
};

} // namespace KestroPlayWindow
