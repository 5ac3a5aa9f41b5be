/*
 * Checks how the strength of an effect is put into words as a signed percentage, with one case for
 * each kind of rounding and parameter.
 */
#include "game/data/VehicleEffect.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(VehicleEffects, TellTheirStrengthInWholePercentRoundedUp) {
    using enum VehicleEffect::ParameterType;
    struct Case {
        VehicleEffect::ParameterType parameter;
        float value;
        const char* text;
    };
    // Armor shows its value itself, 0.3 as 30%, while the other ratios show their distance from 1.
    // The tiny excess of 1.2f over 1.2 must not make 21% of 20%, but 1.201 must.
    for (const Case& c : {Case{Armor, 0.3f, "+30%"},
                          {Attack, 1.2f, "+20%"},
                          {Attack, 1.201f, "+21%"},
                          {Speed, 0.7f, "-30%"},
                          {RoF, 1, "+0%"},
                          {TakenDamageRatio, 0.8f, "-20%"},
                          {Regeneration, 5, "0%"}}) {
        const VehicleEffect effect(1, c.parameter, VehicleEffect::ModifierType::Product, c.value, 10, 0,
                                   BonusType::Consumable, IEIcon::None, 0);
        EXPECT_EQ(effect.BonusStringNew(), c.text);
    }
}

} // namespace
