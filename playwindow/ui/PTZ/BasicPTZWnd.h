#pragma once
// Base of the PTZ panel: owns the command object and hears the answers of its worker.

#include "playwindow/ui/PTZ/PTZControl.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QSharedPointer>

namespace KestroPlayWindow {

class CBasicPTZWnd : public KestroGUIToolkit::CFrame, public KestroGUIToolkit::CDataObjectMapper
{
    Q_OBJECT
public:
    explicit CBasicPTZWnd(QWidget* pParent);

    CPTZControl* GetPTZControl() const { return m_pPTZControl.data(); }

public slots:
    virtual void onSetCruiseFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                   int iCruiseNo) = 0;
    virtual void onGetCruiseFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                   std::vector<CruisePathStruct> vecCruisePath) = 0;
    virtual void onGetCruiseByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                       CruisePathStruct struCruisePath) = 0;
    virtual void onGetPresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                   std::vector<PresetStruct> vecPreset) = 0;
    virtual void onDelCruiseByNoFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                       int iCruiseNo) = 0;
    virtual void onGetAllDevicePresetFinish(kestro::ICamera* pICamera, Fundra::Error::ErrorCode struErrorCode,
                                            std::shared_ptr<ARVEX_DVR_PRESET_NAME> pPresets) = 0;
    virtual void onGetAllFishEyePresetFinish(kestro::ICamera* pICamera,
                                             Fundra::Error::ErrorCode struErrorCode,
                                             std::vector<Livora::FishEyePresetInfo> vsFishEye) = 0;

protected:
    const QSharedPointer<CPTZControl> m_pPTZControl;
};

} // namespace KestroPlayWindow
