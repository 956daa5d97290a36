#pragma once
// Presets and patrols as the panel and its worker thread exchange them.

#include <ArvexSDK/ArvexSDK.h>
#include <Fundra/Fundra.h>
#include <Livora/Livora.h>
#include <Traitbook/Traitbook.h>

#include <QtCore/QMetaType>

#include <memory>
#include <string>
#include <vector>

namespace KestroPlayWindow {

constexpr int MAX_PRESETS = 300; // what the arrays of preset names hold

struct PresetStruct
{
    enum Kind { PatrolPoint = -1, DevicePreset = 0, CloudPreset = 1, FishEyePreset = 2 };

    std::string strName; // UTF-8
    int iPresetNo = 0;   // from 1
    float fPan = 0;      // the position is known of fisheye presets only
    float fTilt = 0;
    int iZoom = 0;
    int iKind = DevicePreset;
};

struct CruisePointStruct : PresetStruct
{
    int iDwell = 0; // seconds
    int iSpeed = 0;
};

struct CruisePathStruct
{
    int iPathNo = -1; // from 1
    std::vector<CruisePointStruct> vecPoints;
};

using PresetNames = std::shared_ptr<ARVEX_DVR_PRESET_NAME>; // an array of MAX_PRESETS

// Queued signals find their argument types by the short names that the signals use.
void RegisterPTZRecords();

} // namespace KestroPlayWindow

namespace kestro {
class ICamera;
}

Q_DECLARE_METATYPE(kestro::ICamera*)
Q_DECLARE_METATYPE(Traitbook::Patrol)
Q_DECLARE_METATYPE(Traitbook::Preset)
Q_DECLARE_METATYPE(Fundra::Error::ErrorCode)
Q_DECLARE_METATYPE(std::vector<KestroPlayWindow::CruisePathStruct>)
Q_DECLARE_METATYPE(KestroPlayWindow::CruisePathStruct)
Q_DECLARE_METATYPE(std::vector<KestroPlayWindow::PresetStruct>)
Q_DECLARE_METATYPE(std::shared_ptr<ARVEX_DVR_PRESET_NAME>)
Q_DECLARE_METATYPE(std::vector<Livora::FishEyePresetInfo>)
