#include "playwindow/controller/Playback/SearchCameraFileController.h"

#include "playwindow/common/Log.h"

#include <Fundra/Fundra.h>

#include <QtCore/QDateTime>

#include <algorithm>

namespace KestroPlayWindow {

namespace {

enum { TimedRecordingsOnly = 80 }; // device kind

void LogGetFiles(const char* szReason, const Place& place = Place::current())
{
    LogError("", std::string("CSearchCameraFileController GetFiles ") + szReason, place);
}

} // namespace

CSearchCameraFileController::CSearchCameraFileController(QObject* pParent)
    : CAbstractSearchFileController(pParent),
      m_pCameraSearchFile(std::make_unique<Replora::CSearchFileCamera>()),
      m_pAudioSearchFile(std::make_unique<Replora::CSearchAduioRecord>())
{
    m_pCameraSearchFile->RegisterObserver(this);
    m_pAudioSearchFile->RegisterObserver(this);
}

CSearchCameraFileController::~CSearchCameraFileController()
{
    CSearchCameraFileController::ClearSearch();
    m_pCameraSearchFile->AsyncUnregisterObserver(this);
    if (m_pSyncSearchFile)
        m_pSyncSearchFile->AsyncUnregisterObserver(this);
    m_pAudioSearchFile->AsyncUnregisterObserver(this);
}

bool CSearchCameraFileController::SearchCameraRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin,
                                                          std::time_t tmEnd)
{
    if (!pCamera || tmBegin > tmEnd)
        return false;
    KeepDays(tmBegin, tmEnd);
    return SearchCamera(KeepCamera(*pCamera, tmBegin, tmEnd));
}

bool CSearchCameraFileController::SearchAudioFiles(const kestro::IElement* pElement, std::time_t tmBegin,
                                                   std::time_t tmEnd)
{
    if (!pElement || tmBegin > tmEnd)
        return false;
    KeepDays(tmBegin, tmEnd);
    return SearchAudioRecordFiles(pElement, tmBegin, tmEnd);
}

bool CSearchCameraFileController::SearchRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin,
                                                    std::time_t tmEnd)
{
    if (!pCamera)
        return false;
    ClearSearch();
    Replora::SearchRecordFilesParam param = KeepCamera(*pCamera, tmBegin, tmEnd);
    if (pCamera->GetDeviceData().iDeviceKind == TimedRecordingsOnly)
        param.iRecordType = 0;
    return SearchCamera(param);
}

bool CSearchCameraFileController::SearchAtmRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin,
                                                       std::time_t tmEnd, int iRecordType, int iAtmInfoType,
                                                       const QString& strCardNo, int iTradeType,
                                                       unsigned uValue)
{
    if (!pCamera)
        return false;
    ClearSearch();
    Replora::SearchRecordFilesParam param = KeepCamera(*pCamera, tmBegin, tmEnd);
    param.iRecordType = iRecordType;
    param.iAtmInfoType = iAtmInfoType;
    param.strCardNo = strCardNo.toStdString();
    param.iTradeType = iTradeType >= 1 && iTradeType <= 10 ? iTradeType : 0;
    param.uAmount = uValue;
    return Announced(StartSearch([&] { return m_pCameraSearchFile->SearchRecordFiles(param); }));
}

bool CSearchCameraFileController::SearchAudioRecordFiles(const kestro::IElement* pElement,
                                                         std::time_t tmBegin, std::time_t tmEnd)
{
    if (!pElement)
        return false;
    KeepElement(*pElement, tmBegin, tmEnd);
    return Announced(
        StartSearch([&] { return m_pAudioSearchFile->SearchRecordFiles({pElement, tmBegin, tmEnd}); }));
}

bool CSearchCameraFileController::SearchNubraRecordFiles(const kestro::ICamera* pCamera, std::time_t tmBegin,
                                                         std::time_t tmEnd)
{
    return SearchCloud(&Replora::CSearchFileCamera::SearchRecordFiles, pCamera, tmBegin, tmEnd);
}

bool CSearchCameraFileController::SearchNubraRecordFilesSync(const kestro::ICamera* pCamera,
                                                             std::time_t tmBegin, std::time_t tmEnd)
{
    return SearchCloud(&Replora::CSearchFileCamera::SearchNubraRecordFilesSync, pCamera, tmBegin, tmEnd);
}

void CSearchCameraFileController::KeepElement(const kestro::IElement& element, std::time_t tmBegin,
                                              std::time_t tmEnd)
{
    m_pElement = &element;
    m_iElementType = element.GetElementType();
    m_strElementName = element.GetDisplayName();
    m_current = {element.GetGuid(), tmBegin, tmEnd};
}

// Gives the search for all its recordings of the span.
Replora::SearchRecordFilesParam
CSearchCameraFileController::KeepCamera(const kestro::ICamera& camera, std::time_t tmBegin, std::time_t tmEnd)
{
    KeepElement(camera, tmBegin, tmEnd);
    m_iStreamType = camera.GetStreamSettings().iPlaybackStream == 1 ? 1 : 0;
    return {&camera, tmBegin, tmEnd, m_iStreamType};
}

void CSearchCameraFileController::KeepDays(std::time_t tmBegin, std::time_t tmEnd)
{
    const QDate last = QDateTime::fromSecsSinceEpoch(tmEnd).date();
    const std::unique_lock lock(m_daysMutex);
    m_listDays.clear();
    for (QDate day = QDateTime::fromSecsSinceEpoch(tmBegin).date(); day.isValid() && day <= last;
         day = day.addDays(1))
        m_listDays.append(day);
}

bool CSearchCameraFileController::SearchCamera(const Replora::SearchRecordFilesParam& param)
{
    const bool bStarted = StartSearch([&] { return m_pCameraSearchFile->SearchRecordFiles(param); });
    if (!bStarted)
        EmitRefusal();
    m_strNubraSession = m_pCameraSearchFile->GetNubraSession();
    return bStarted;
}

bool CSearchCameraFileController::SearchCloud(CloudSearch pSearch, const kestro::ICamera* pCamera,
                                              std::time_t tmBegin, std::time_t tmEnd)
{
    if (!pCamera)
        return false;
    if (m_pSyncSearchFile) {
        FreeSyncSession();
    } else {
        m_pSyncSearchFile = std::make_unique<Replora::CSearchFileCamera>();
        m_pSyncSearchFile->RegisterObserver(this);
    }
    const bool bAnswer = std::invoke(pSearch, *m_pSyncSearchFile, KeepCamera(*pCamera, tmBegin, tmEnd));
    m_strSyncNubraSession = m_pSyncSearchFile->GetNubraSession();
    return bAnswer;
}

// Hands the library's answer on; of a refusal the user and the listeners are told.
bool CSearchCameraFileController::Announced(bool bStarted)
{
    if (!bStarted) {
        ShowRefusal(m_strElementName);
        EmitRefusal();
    }
    return bStarted;
}

void CSearchCameraFileController::InterruptSearch()
{
    m_pCameraSearchFile->InterruptSearch();
    m_pAudioSearchFile->InterruptSearch();
}

void CSearchCameraFileController::ReleaseSearch()
{
    m_pCameraSearchFile->ClearFiles();
    m_pAudioSearchFile->ClearFiles();
}

void CSearchCameraFileController::ClearSearch()
{
    CSearchCameraFileController::InterruptSearch();
    emit SignalAboutToClearSearch();
    CSearchCameraFileController::ReleaseSearch();
    m_bSearching = false;
    m_pElement = nullptr;
    m_iElementType = 0;
    m_strElementName.clear();
    m_iStreamType = 0;
    m_current = m_last = {};
    emit SignalClearSearch();
}

QString CSearchCameraFileController::GetSearchFailedText() const
{
    return tr("SearchingTheFileFailed");
}

// The search that holds the element's files; null while there are none to be had.
const Replora::CBaseSearchFile* CSearchCameraFileController::FinishedSearch() const
{
    if (!m_pElement || IsSearching()) {
        LogGetFiles(m_pElement ? "IsSearching return" : "m_pElement return");
        return nullptr;
    }
    if (m_iElementType == kestro::ELEMENT_AUDIO_INPUT) {
        LogGetFiles("bAudioFilesSearch true return");
        return m_pAudioSearchFile.get();
    }
    LogGetFiles("bAudioFilesSearch false return");
    return m_pCameraSearchFile.get();
}

bool CSearchCameraFileController::GetFiles(Files& vFiles)
{
    vFiles.clear();
    const Replora::CBaseSearchFile* pSearch = FinishedSearch();
    if (pSearch)
        pSearch->GetFiles(vFiles);
    return pSearch != nullptr;
}

bool CSearchCameraFileController::GetFilesEx(Files& vFiles)
{
    vFiles.clear();
    const Replora::CBaseSearchFile* pSearch = FinishedSearch();
    if (pSearch)
        pSearch->GetFilesEx(vFiles);
    return pSearch != nullptr;
}

bool CSearchCameraFileController::GetAudioFiles(Files& vFiles)
{
    vFiles.clear();
    if (IsSearching())
        return false;
    m_pAudioSearchFile->GetFiles(vFiles);
    return true;
}

bool CSearchCameraFileController::HasFilesInTimeRange(std::time_t tmBegin, std::time_t tmEnd)
{
    Files vFiles;
    GetFiles(vFiles);
    return std::ranges::any_of(vFiles, [=](const Replora::CPlaybackFile* pFile) {
        return pFile->GetFileBegTime() <= tmEnd && pFile->GetFileEndTime() >= tmBegin;
    });
}

std::uint64_t CSearchCameraFileController::CalculateTotalSizeByTime(std::time_t tmBegin, std::time_t tmEnd)
{
    switch (m_iElementType) {
    case kestro::ELEMENT_CAMERA:
        return m_pCameraSearchFile->CalculateTotalSizeByTime(tmBegin, tmEnd);
    case kestro::ELEMENT_AUDIO_INPUT:
        return m_pAudioSearchFile->CalculateTotalSizeByTime(tmBegin, tmEnd);
    default:
        return 0;
    }
}

std::uint64_t CSearchCameraFileController::CalculateTotalSizeByTime(bool& bFlag, std::time_t tmBegin,
                                                                    std::time_t tmEnd)
{
    if (m_iElementType == kestro::ELEMENT_CAMERA)
        return m_pCameraSearchFile->CalculateTotalSizeByTime(bFlag, tmBegin, tmEnd);
    return CalculateTotalSizeByTime(tmBegin, tmEnd);
}

void CSearchCameraFileController::GetSearchTime(std::time_t& tmBegin, std::time_t& tmEnd) const
{
    tmBegin = m_current.tmBegin;
    tmEnd = m_current.tmEnd;
}

QList<QDate> CSearchCameraFileController::GetSearchDays() const
{
    const std::shared_lock lock(m_daysMutex);
    return m_listDays;
}

bool CSearchCameraFileController::IsSameSearch(const std::string& strGuid, std::time_t tmBegin,
                                               std::time_t tmEnd) const
{
    return m_current == SearchKey{strGuid, tmBegin, tmEnd};
}

void CSearchCameraFileController::SetLastSearch(const std::string& strGuid, std::time_t tmBegin,
                                                std::time_t tmEnd)
{
    m_last = {strGuid, tmBegin, tmEnd};
}

bool CSearchCameraFileController::IsSameLastSearch(const std::string& strGuid, std::time_t tmBegin,
                                                   std::time_t tmEnd) const
{
    return m_last == SearchKey{strGuid, tmBegin, tmEnd};
}

void CSearchCameraFileController::FreeSession()
{
    m_pCameraSearchFile->FreeSession();
    m_strNubraSession.clear();
}

void CSearchCameraFileController::FreeSyncSession()
{
    if (m_pSyncSearchFile)
        m_pSyncSearchFile->FreeSession();
    m_strSyncNubraSession.clear();
}

} // namespace KestroPlayWindow
