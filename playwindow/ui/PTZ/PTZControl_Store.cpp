// What the client remembers with each camera, so that all its panels show the same.

#include "playwindow/ui/PTZ/PTZControl.h"

namespace KestroPlayWindow {

using Store = kestro::IPresetStore;

// Reads and writes the PTZ state that is kept in the current camera's preset store. FromStore and
// ToStore take a pointer to a store method and look the store up at each call, so a change of
// camera takes effect at once. Without a camera or store, a read gives the type's default, such as
// false, 0 or an empty string, and a write does nothing. The setters only record a state; they
// send no command.
template <class Value, class... Params, class... Args>
Value CPTZControl::FromStore(Value (Store::*pfnRead)(Params...) const, const Args&... args) const
{
    const Store* pStore = GetCamera() ? GetCamera()->GetPresetStore() : nullptr;
    return pStore ? (pStore->*pfnRead)(args...) : Value();
}

// Params and Args are deduced separately, so an argument need only convert to the store's
// parameter type. The result tells that a store was there, not that it accepted the value.
template <class... Params, class... Args>
bool CPTZControl::ToStore(void (Store::*pfnWrite)(Params...), const Args&... args)
{
    Store* pStore = GetCamera() ? GetCamera()->GetPresetStore() : nullptr;
    if (pStore)
        (pStore->*pfnWrite)(args...);
    return pStore != nullptr;
}

bool CPTZControl::IsLightOn() const
{
    return FromStore(&Store::IsLightOn);
}

bool CPTZControl::IsWiperOn() const
{
    return FromStore(&Store::IsWiperOn);
}

bool CPTZControl::IsAutoScanRunning() const
{
    return FromStore(&Store::IsAutoScanRunning);
}

bool CPTZControl::IsPatternRecording() const
{
    return FromStore(&Store::IsPatternRecording);
}

bool CPTZControl::IsPatternRunning() const
{
    return FromStore(&Store::IsPatternRunning);
}

bool CPTZControl::IsPatrolRunning() const
{
    return FromStore(&Store::IsPatrolRunning);
}

int CPTZControl::GetCurrentPatrol() const
{
    return FromStore(&Store::GetCurrentPatrol);
}

int CPTZControl::GetCurrentPattern() const
{
    return FromStore(&Store::GetRecordingPattern);
}

void CPTZControl::SetLightState(bool bOn)
{
    ToStore(&Store::SetLightState, bOn);
}

void CPTZControl::SetWiperState(bool bOn)
{
    ToStore(&Store::SetWiperState, bOn);
}

void CPTZControl::SetAutoScanState(bool bRunning, int /*iSpeed*/)
{
    // The speed is not kept; the store learns only whether the scan runs.
    ToStore(&Store::SetAutoScanState, bRunning);
}

void CPTZControl::SetPatternRecordState(bool bRecording, int iPattern)
{
    ToStore(&Store::SetPatternRecordState, bRecording, iPattern);
}

void CPTZControl::SetPatternRunState(bool bRunning, int iPattern)
{
    ToStore(&Store::SetPatternRunState, bRunning, iPattern);
}

void CPTZControl::SetPatrolRunState(bool bRunning, int iPatrol)
{
    ToStore(&Store::SetPatrolRunState, bRunning, iPatrol);
}

QString CPTZControl::GetCameraPresetName(int iPreset) const
{
    return QString::fromStdString(FromStore(&Store::GetPresetName, iPreset));
}

bool CPTZControl::SetCameraPresetName(const QString& strName, int iPreset)
{
    // The store takes the number before the name, the reverse of this method.
    return ToStore(&Store::SetPresetName, iPreset, strName.toStdString());
}

bool CPTZControl::IsNubraPresetNameFree(const QString& strName) const
{
    // Without a store the answer is false, so the name counts as taken.
    return FromStore(&Store::IsNubraPresetNameFree, strName.toStdString());
}

int CPTZControl::GetNubraPresetNo(const QString& strName) const
{
    return FromStore(&Store::GetNubraPresetNo, strName.toStdString());
}

bool CPTZControl::SaveNubraPreset(const QString& strName, int iRowNo, int iPreset)
{
    Store* pStore = GetCamera() ? GetCamera()->GetPresetStore() : nullptr;
    // ToStore would drop the store's own result, so the lookup is repeated here. False means
    // either no store or a save that the store reports as failed.
    return pStore && pStore->SaveNubraPreset(strName.toStdString(), iRowNo, iPreset);
}

} // namespace KestroPlayWindow
