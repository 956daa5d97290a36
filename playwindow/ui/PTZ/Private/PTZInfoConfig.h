#pragma once
// Reads and writes a camera's presets and patrols, on whatever thread it is called. Each request is answered
// by one signal that carries the request's camera, and its patrol's number.

#include "playwindow/ui/PTZ/Private/PTZRecords.h"

#include <Livora/Livora.h>

#include <QtCore/QObject>

#include <atomic>
#include <memory>

namespace KestroPlayWindow {

class CPTZInfoConfig : public QObject
{
    Q_OBJECT
public:
    // Before the first request.
    void SetCamera(std::shared_ptr<kestro::ICamera> pCamera) { m_target.pCamera = std::move(pCamera); }
    void SetPTZCtrlStream(std::shared_ptr<Livora::CPTZCtrlStream> pStream)
    {
        m_target.pStream = std::move(pStream);
    }
    void SetFishEyePTZCtrlStream(std::shared_ptr<Livora::CFishEyePTZCtrlStream> pStream)
    {
        m_target.pFishEyeStream = std::move(pStream);
    }
    void SetFishEyeMode(bool bFishEye) { m_target.bFishEye = bFishEye; }
    void SetWanted(std::shared_ptr<const std::atomic_bool> pWanted) { m_pWanted = std::move(pWanted); }
    bool IsCurrentCamera(const kestro::ICamera* pICamera) const
    {
        return pICamera && pICamera == m_target.pCamera.get();
    }

    void getAllDevicePreset(kestro::ICamera* pICamera, const Traitbook::Preset& struCap);

signals:
    void signalSetDevicePatrolFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                     int iCruiseNo);
    void signalGetDevicePatrolFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                     std::vector<CruisePathStruct> vecCruisePath);
    void signalGetDevicePatrolByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                         CruisePathStruct struCruisePath);
    void signalGetDevicePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                     std::vector<PresetStruct> vecPreset);
    void signalDelDevicePatrolByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                         int iCruiseNo);
    void signalGetAllDevicePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                        std::shared_ptr<ARVEX_DVR_PRESET_NAME> pPresets);
    void signalGetAllFishEyePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                         std::vector<Livora::FishEyePresetInfo> vsFishEye);

public slots:
    // iPatrolPresetCap: the most points that the patrol may have held.
    void onSetDevicePatrol(kestro::ICamera* pICamera, int iPatrolPresetCap, CruisePathStruct struCruisePath);
    void onGetDevicePatrol(kestro::ICamera* pICamera, int iCruiseCount, Traitbook::Patrol struCap);
    void onGetDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo, Traitbook::Patrol struCap);
    // iType 0: for the patrol editor; else all presets as the device keeps them.
    void onGetDevicePreset(kestro::ICamera* pICamera, Traitbook::Preset struCap, int iType = 0);
    void onDelDevicePatrolByNo(kestro::ICamera* pICamera, int iCruiseNo, Traitbook::Patrol struCap);

private:
    struct Target
    {
        std::shared_ptr<kestro::ICamera> pCamera; // none for a request that cannot be served
        std::shared_ptr<Livora::CPTZCtrlStream> pStream;
        std::shared_ptr<Livora::CFishEyePTZCtrlStream> pFishEyeStream;
        bool bFishEye = false;
    };
    Target TargetOf(kestro::ICamera* pICamera) const;
    bool IsWanted() const { return !m_pWanted || *m_pWanted; }

    Target m_target;
    std::shared_ptr<const std::atomic_bool> m_pWanted; // whether anybody still waits for what is read
};

} // namespace KestroPlayWindow
