#pragma once
#include <string>

#include "engine/core/Component.h"

namespace game {

/// How energy blocks flare. A hit is measured as a fraction of the full armour.
struct EnergyBlockEffectSettings {
    std::string ParamName = "_RimMult";
    float FirstBoundaryDamagePercent = 0.1f;   ///< a smaller hit adds the low frame
    float SecondBoundaryDamagePercent = 0.25f; ///< a smaller hit sets the middle frame, any other the high one
    float ParamLowFrame = 0.3f;
    float ParamMiddleFrame = 0.5f;
    float ParamHiFrame = 0.8f; ///< also the ceiling
    float ParamExtinctionForSecond = 0.5f;
    float ParamChangingTime = 0.2f; ///< seconds
    // Factors on the frames, by the number of blue blocks.
    float OneBlockCoeff = 0.75f;
    float TwoBlocksCoeff = 0.85f;
    float ThreeBlocksCoeff = 1;

    BOOST_DESCRIBE_CLASS(EnergyBlockEffectSettings, (),
                         (ParamName, FirstBoundaryDamagePercent, SecondBoundaryDamagePercent, ParamLowFrame,
                          ParamMiddleFrame, ParamHiFrame, ParamExtinctionForSecond, ParamChangingTime, OneBlockCoeff,
                          TwoBlocksCoeff, ThreeBlocksCoeff),
                         (), ())
};

} // namespace game
