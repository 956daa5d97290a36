#pragma once
// The device's side of measuring by a click: sets and deletes a thermal camera's rules, and collects the
// batches of readings that it sends for them.

#include "playwindow/common/ThermometryLinks.h"

#include <ArvexSDK/Records.h>

#include <QtCore/QMap>
#include <QtCore/QObject>
#include <QtCore/QSize>
#include <QtGui/QPolygon>

#include <memory>
#include <mutex>
#include <span>
#include <vector>

using std::vector; // signals carry the short name

class CLiveManualThermometryData : public QObject, public CManualThermometryLink
{
    Q_OBJECT
public:
    enum RuleType { PointRule = 2, FrameRule = 3 };

    struct LiveManualStruct
    {
        ARVEX_SDK_MANUAL_THERMOMETRY struRule;
        QPolygon polygon; // in pixels of the window
    };

    struct RuleTemperature // rounded to one decimal
    {
        float afRegion[4] = {};
        float fPoint = 0;
        int iUnit = 0;
        int iKind = 0;
        bool bNoData = false;
    };

    CLiveManualThermometryData();
    ~CLiveManualThermometryData() override;

    // Nobody waits for the device: the link counts as open until it refuses. Closes the former one.
    bool StartCallBack(kestro::ICamera* pCamera) override;
    bool StopCallBack() override; // false: none was open
    bool IsCallBackStarted() const { return m_pLink != nullptr; }
    void ClearManualTherData() override;

    void SetWindowSize(int iWidth, int iHeight);
    // In pixels of the window. Devices take only single points: a frame succeeds and is not sent.
    bool SetManualTherData(float fX1, float fY1, float fX2, float fY2, int iType, kestro::ICamera* pCamera);
    bool SetManualThermometryPoint(kestro::ICamera* pCamera, const std::vector<ARVEX_VCA_POINT>& vecPoints);
    bool DeleteManualTherData(kestro::ICamera* pCamera, int iRuleID);
    bool DeleteAllManualTherData(kestro::ICamera* pCamera);
    bool DisableRule(kestro::ICamera& camera, ARVEX_SDK_MANUAL_THERMOMETRY& struRule);
    int GetLastErrorCode() const { return m_iLastErrorCode; }

    // Of the result that has this rule's point or frame.
    RuleTemperature GetRuleTemperature(const ARVEX_SDK_MANUAL_THERMOMETRY& struRule) const;
    static bool IsSamePoint(const ARVEX_VCA_POINT& a, const ARVEX_VCA_POINT& b);
    static bool IsSameRegion(std::span<const ARVEX_VCA_POINT> a, std::span<const ARVEX_VCA_POINT> b);

    // What the link calls, on the SDK's thread.
    static void ResultCallBack(unsigned uKind, const void* pBuffer, unsigned uLength, void* pUser);

signals:
    void SignalManualThermometryRect(
        QMap<int, CLiveManualThermometryData::LiveManualStruct> m_mapLiveManualStruct);
    void SignalManualThermometryData(vector<ARVEX_SDK_MANUAL_THERMOMETRY> vcManualThermometryData);
    void SignalManualThermometryCancelID(int iRuleID);

private:
    struct Batch
    {
        std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vecRecords;
        QMap<int, LiveManualStruct> mapRules;
    };

    struct Link;
    void TakeRecord(const ARVEX_SDK_MANUAL_THERMOMETRY& struRecord);
    void AddToBatch(const ARVEX_SDK_MANUAL_THERMOMETRY& struRecord);
    bool Fail(const char* szFunction, unsigned uErrorCode);

    std::shared_ptr<Link> m_pLink;
    int m_iLastErrorCode = 0;

    mutable std::mutex m_mutex;                             // guards what follows
    std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> m_vecResults; // the last whole batch
    Batch m_pending;
    QSize m_window{0, 0};
    bool m_bNoData = false;
};

Q_DECLARE_METATYPE(CLiveManualThermometryData::LiveManualStruct)
Q_DECLARE_METATYPE(ARVEX_SDK_MANUAL_THERMOMETRY)
