/*
 * Makes the argument types of the PTZ signals known to Qt's meta-type system, so that queued
 * connections can copy their values between threads; it has to run before the first such
 * connection is used.
 */
#include "playwindow/ui/PTZ/Private/PTZRecords.h"

namespace KestroPlayWindow {

void RegisterPTZRecords()
{
    qRegisterMetaType<kestro::ICamera*>("kestro::ICamera*");
    qRegisterMetaType<Traitbook::Patrol>("Traitbook::Patrol");
    qRegisterMetaType<Traitbook::Preset>("Traitbook::Preset");
    qRegisterMetaType<Fundra::Error::ErrorCode>("Fundra::Error::ErrorCode");
    // Named without the namespace, just as the signals' declarations spell it.
    qRegisterMetaType<std::vector<CruisePathStruct>>("std::vector<CruisePathStruct>");
    qRegisterMetaType<CruisePathStruct>("CruisePathStruct");
    qRegisterMetaType<std::vector<PresetStruct>>("std::vector<PresetStruct>");
    qRegisterMetaType<std::shared_ptr<ARVEX_DVR_PRESET_NAME>>("std::shared_ptr<ARVEX_DVR_PRESET_NAME>");
    qRegisterMetaType<std::vector<Livora::FishEyePresetInfo>>("std::vector<Livora::FishEyePresetInfo>");
}

} // namespace KestroPlayWindow
