#include "playwindow/ui/LiveView/thermometry/LiveManualThermometry.h"

#include "playwindow/common/SdkError.h"
#include "playwindow/common/ThermometryResult.h"
#include "playwindow/ui/PTZ/Private/PTZHead.h"

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/CallGate.h>
#include <Traitbook/JsonConfigApp.h>
#include <kestro/kestro.h>

#include <QtCore/QLoggingCategory>
#include <QtCore/QPointer>

#include <algorithm>
#include <cstring>
#include <utility>

using namespace KestroPlayWindow;

namespace {

Q_LOGGING_CATEGORY(lcThermometry, "playwindow.thermometry", QtInfoMsg)

constexpr int LAST_OF_BATCH = 2;
constexpr std::size_t MOST_RECORDS = 255; // there are no more rule ids

ARVEX_DVR_THERMOMETRY_COND ConditionOf(const kestro::ICamera& camera)
{
    return {.dwChannel = camera.GetChannelNo()};
}

} // namespace

CLiveManualThermometryData::CLiveManualThermometryData()
{
    qRegisterMetaType<QMap<int, LiveManualStruct>>("QMap<int,CLiveManualThermometryData::LiveManualStruct>");
    qRegisterMetaType<vector<ARVEX_SDK_MANUAL_THERMOMETRY>>("vector<ARVEX_SDK_MANUAL_THERMOMETRY>");
}

CLiveManualThermometryData::~CLiveManualThermometryData()
{
    CLiveManualThermometryData::StopCallBack();
}

// Opened and closed on the camera's line. The callback reaches the object only while the link is its own.
struct CLiveManualThermometryData::Link
{
    static void Hear(unsigned uKind, const void* pBuffer, unsigned uLength, void* pUser)
    {
        static_cast<Link*>(pUser)->owner.ForEach(
            [&](void* pOwner) { ResultCallBack(uKind, pBuffer, uLength, pOwner); });
    }

    std::shared_ptr<CPTZHead> pHead;
    Fundra::CCallGate owner;
    int iHandle = -1; // the line's alone
};

bool CLiveManualThermometryData::StartCallBack(kestro::ICamera* pCamera)
{
    if (!pCamera)
        return false;
    StopCallBack();
    const auto pLink = m_pLink = std::make_shared<Link>();
    pLink->pHead = CPTZHead::Of(*pCamera);
    pLink->owner.Add(this);
    DeviceOrder order;
    order.call = [pLink, iLogin = pCamera->GetLoginHandle(), condition = ConditionOf(*pCamera)] {
        pLink->iHandle = ARVEX_DVR_StartRemoteConfig(iLogin, ARVEX_DVR_GET_MANUAL_THERMOMETRY, &condition,
                                                     sizeof condition, &Link::Hear, pLink.get());
        if (pLink->iHandle < 0)
            utilon::ReportSDKError("ARVEX_DVR_StartRemoteConfig");
        return pLink->iHandle >= 0;
    };
    order.answer = [pLink, pThis = QPointer(this)](bool bOpened, auto) {
        if (!bOpened && pThis && pThis->m_pLink == pLink)
            pThis->m_pLink.reset();
    };
    pLink->pHead->Reads().Send(std::move(order));
    return true;
}

bool CLiveManualThermometryData::StopCallBack()
{
    const std::shared_ptr<Link> pLink = std::exchange(m_pLink, nullptr);
    if (pLink) {
        pLink->owner.Remove(this); // waits for a callback that needs the mutex
        DeviceOrder order;
        order.call = [pLink] { return pLink->iHandle < 0 || ARVEX_DVR_StopRemoteConfig(pLink->iHandle); };
        pLink->pHead->Reads().Send(std::move(order));
    }
    const std::lock_guard lock(m_mutex);
    m_pending = {};
    return pLink != nullptr;
}

void CLiveManualThermometryData::ClearManualTherData()
{
    const std::lock_guard lock(m_mutex);
    m_vecResults.clear();
}

void CLiveManualThermometryData::SetWindowSize(int iWidth, int iHeight)
{
    const std::lock_guard lock(m_mutex);
    m_window = {iWidth, iHeight};
}

void CLiveManualThermometryData::ResultCallBack(unsigned /*uKind*/, const void* pBuffer, unsigned uLength,
                                                void* pUser)
{
    auto* pThis = static_cast<CLiveManualThermometryData*>(pUser);
    if (!pBuffer || !pThis)
        return;
    ARVEX_SDK_MANUAL_THERMOMETRY struRecord;
    const bool bRecord = uLength == sizeof struRecord;
    {
        const std::lock_guard lock(pThis->m_mutex);
        pThis->m_bNoData = !bRecord;
    }
    if (!bRecord)
        return;
    std::memcpy(&struRecord, pBuffer, sizeof struRecord);
    pThis->TakeRecord(struRecord);
}

void CLiveManualThermometryData::TakeRecord(const ARVEX_SDK_MANUAL_THERMOMETRY& struRecord)
{
    if (struRecord.byRuleID == 0) {
        ClearManualTherData();
        emit SignalManualThermometryData({});
        return;
    }
    std::unique_lock lock(m_mutex);
    AddToBatch(struRecord);
    if (struRecord.byDataType != LAST_OF_BATCH)
        return;
    const Batch batch = std::exchange(m_pending, {});
    m_vecResults = batch.vecRecords;
    lock.unlock();
    emit SignalManualThermometryRect(batch.mapRules);
    emit SignalManualThermometryData(batch.vecRecords);
}

void CLiveManualThermometryData::AddToBatch(const ARVEX_SDK_MANUAL_THERMOMETRY& struRecord)
{
    const QPolygon polygon = Outline(struRecord, m_window);
    const bool bUnplacedPoint = polygon.isEmpty() && struRecord.byRuleCalibType == ManualPoint;
    if (bUnplacedPoint || m_pending.vecRecords.size() >= MOST_RECORDS)
        return;
    if (!polygon.isEmpty())
        m_pending.mapRules[struRecord.byRuleID] = {struRecord, polygon};
    m_pending.vecRecords.push_back(struRecord);
}

bool CLiveManualThermometryData::SetManualTherData(float fX1, float fY1, float fX2, float fY2, int iType,
                                                   kestro::ICamera* pCamera)
{
    if (!pCamera || m_window.isEmpty()) // only this thread writes the size
        return false;
    const ARVEX_VCA_POINT from{fX1 / m_window.width(), fY1 / m_window.height()};
    const ARVEX_VCA_POINT to{fX2 / m_window.width(), fY2 / m_window.height()};
    std::vector<ARVEX_VCA_POINT> vecPoints;
    if (iType == PointRule)
        vecPoints = {from};
    else if (iType == FrameRule)
        vecPoints = {from, {to.fX, from.fY}, to, {from.fX, to.fY}};
    return SetManualThermometryPoint(pCamera, vecPoints);
}

bool CLiveManualThermometryData::SetManualThermometryPoint(kestro::ICamera* pCamera,
                                                           const std::vector<ARVEX_VCA_POINT>& vecPoints)
{
    if (!pCamera || vecPoints.empty())
        return false;
    if (vecPoints.size() > 1)
        return true;
    Traitbook::JsonStatus status;
    Traitbook::ManualClickThermometry rule;
    rule.fX = vecPoints.front().fX;
    rule.fY = vecPoints.front().fY;
    unsigned uError = 0;
    return Traitbook::JsonConfigApp::SetMaunalClickThermomtry(status, rule, uError, pCamera->GetLoginHandle(),
                                                              static_cast<int>(pCamera->GetChannelNo())) ||
           Fail("SetMaunalClickThermomtry", uError);
}

bool CLiveManualThermometryData::DeleteManualTherData(kestro::ICamera* pCamera, int iRuleID)
{
    if (!pCamera)
        return false;
    emit SignalManualThermometryCancelID(iRuleID);
    ARVEX_DVR_THERMOMETRY_COND condition = ConditionOf(*pCamera);
    if (iRuleID == static_cast<std::uint8_t>(iRuleID)) // cut to its byte, it would name another rule
        condition.byRuleID = static_cast<std::uint8_t>(iRuleID);
    if (!ARVEX_DVR_STDControl(pCamera->GetLoginHandle(), ARVEX_DVR_DELETE_MANUAL_THERMOMETRY,
                              {&condition, sizeof condition}))
        return Fail("ARVEX_DVR_STDControl", ARVEX_DVR_GetLastError());
    qCDebug(lcThermometry) << "deleted rule" << iRuleID;
    return true;
}

bool CLiveManualThermometryData::DeleteAllManualTherData(kestro::ICamera* pCamera)
{
    if (!pCamera)
        return false;
    std::unique_lock lock(m_mutex);
    std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vecRules = m_vecResults;
    lock.unlock();
    for (ARVEX_SDK_MANUAL_THERMOMETRY& struRule : vecRules)
        if (!DisableRule(*pCamera, struRule))
            return false;
    ClearManualTherData();
    return true;
}

bool CLiveManualThermometryData::DisableRule(kestro::ICamera& camera, ARVEX_SDK_MANUAL_THERMOMETRY& struRule)
{
    struRule.dwSize = sizeof struRule;
    struRule.dwChannel = camera.GetChannelNo();
    struRule.byEnable = 0;
    const auto iChannel = static_cast<std::int32_t>(camera.GetChannelNo());
    return ARVEX_DVR_SetSTDConfig(
               camera.GetLoginHandle(), ARVEX_DVR_SET_MANUAL_THERMOMETRY,
               {.pChannel = &iChannel, .pInput = &struRule, .uInputSize = sizeof struRule}) ||
           Fail("ARVEX_DVR_SetSTDConfig", ARVEX_DVR_GetLastError());
}

bool CLiveManualThermometryData::Fail(const char* szFunction, unsigned uErrorCode)
{
    m_iLastErrorCode = static_cast<int>(uErrorCode);
    utilon::ReportSDKError(szFunction);
    return false;
}

CLiveManualThermometryData::RuleTemperature
CLiveManualThermometryData::GetRuleTemperature(const ARVEX_SDK_MANUAL_THERMOMETRY& struRule) const
{
    const std::lock_guard lock(m_mutex);
    if (m_bNoData)
        return {.bNoData = true};
    const auto result = std::ranges::find_if(m_vecResults, [&](const ARVEX_SDK_MANUAL_THERMOMETRY& each) {
        if (struRule.byRuleCalibType == ManualPoint)
            return IsSamePoint(each.struPoint, struRule.struPoint);
        return struRule.byRuleCalibType == ManualFrame &&
               IsSameRegion(RegionPoints(each), RegionPoints(struRule));
    });
    if (result == m_vecResults.end())
        return {};

    RuleTemperature temperature{.iUnit = result->byThermometryUnit, .iKind = result->byRuleCalibType};
    if (temperature.iKind == ManualPoint)
        temperature.fPoint = RoundTemperature(result->fPointTemperature);
    else
        std::ranges::transform(
            std::span(result->fRegionTemperature, temperature.iKind == ManualFrame ? 4 : 3),
            temperature.afRegion, RoundTemperature);
    return temperature;
}

bool CLiveManualThermometryData::IsSamePoint(const ARVEX_VCA_POINT& a, const ARVEX_VCA_POINT& b)
{
    return IsNearZero(a.fX - b.fX) && IsNearZero(a.fY - b.fY);
}

bool CLiveManualThermometryData::IsSameRegion(std::span<const ARVEX_VCA_POINT> a,
                                              std::span<const ARVEX_VCA_POINT> b)
{
    return std::ranges::equal(a, b, IsSamePoint);
}
