#pragma once
#include <optional>
#include <vector>

#include "engine/content/Template.h"
#include "engine/render/ParticleSystem.h"
#include "game/data/MapId.h"
#include "game/data/VehicleClass.h"

namespace game {

/// What a foot raises when it comes down and when it leaves, by the size of the robot.
struct StepVisualEffects {
    using Effect = engine::Template<engine::ParticleSystem>;

    Effect SmallStep, SmallAfterStep, MediumStep, MediumAfterStep, BigStep, BigAfterStep, FighterStep, FighterAfterStep;

    BOOST_DESCRIBE_CLASS(StepVisualEffects, (),
                         (SmallStep, SmallAfterStep, MediumStep, MediumAfterStep, BigStep, BigAfterStep, FighterStep,
                          FighterAfterStep),
                         (), ())
};

struct StepVisualEffectsContainerForSpecialMap : StepVisualEffects {
    MapId Map = MapId::LoadingScene;

    BOOST_DESCRIBE_CLASS(StepVisualEffectsContainerForSpecialMap, (StepVisualEffects), (Map), (), ())
};

/// Its own effects hold on every map that has no special ones.
class StepVisualEffectsLibrary : public StepVisualEffects {
public:
    std::vector<StepVisualEffectsContainerForSpecialMap> specialSptepEffectsForMaps;

    /// Chooses the effects of the current map; false when it has no special ones.
    bool FindEffectsForMap();
    Effect GetStepEffectForType(VehicleClass vehClass) const { return EffectsFor(vehClass).first; }
    Effect GetAfterStepEffectForType(VehicleClass vehClass) const { return EffectsFor(vehClass).second; }

    BOOST_DESCRIBE_CLASS(StepVisualEffectsLibrary, (StepVisualEffects), (specialSptepEffectsForMaps), (), ())

private:
    const StepVisualEffects* SpecialEffects() const;
    std::pair<Effect, Effect> EffectsFor(VehicleClass vehClass) const;

    std::optional<MapId> foundEffectMap;
};

} // namespace game
