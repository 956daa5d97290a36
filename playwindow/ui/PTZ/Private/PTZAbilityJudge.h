#pragma once
// Two rules about presets and fisheye views that the panel, its worker and the cells share.

#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>

class CPTZAbilityJudge : public Fundra::CSingleton<CPTZAbilityJudge>
{
public:
    // A preset with a meaning of its own, which can only be called.
    bool IsSpecialPreset(int iPresetNo, const Traitbook::Preset& capability) const;
    // Fisheye patrols need a view that can turn.
    bool IsCruiseSupportedFisheyeMode(int iDisplayMode) const;
};
