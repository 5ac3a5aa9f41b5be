#pragma once
#include <memory>
#include <vector>

#include "game/data/GraphicsLevel.h"
#include "game/vehicles/details/ActionPlayerWithCallingCd.h"
#include "game/vehicles/details/CompenentWithVehicleClassSpecification.h"

namespace game {

class StepSoundLibrary;
class StepVisualEffectsLibrary;

/// Turns the footfalls of the walk clip into sound and dust. It stands beside the animator.
class AnimationStepEventListener : public CompenentWithVehicleClassSpecification {
public:
    static constexpr GraphicsLevel MIN_QUALITY_SETTINGS_FOR_VISUAL_EFFECT = GraphicsLevel::highQuality;

    engine::Asset<StepVisualEffectsLibrary> stepEffectsLibrary = engine::needed;
    engine::Asset<StepSoundLibrary> stepSoundLibrary = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> LegBases; ///< by the leg id of the clip's events

    void OnCreated() override;
    void FootStepAnimEvent(int legId);
    void AfterFootStepAnimEvent(int legId);

    BOOST_DESCRIBE_CLASS(AnimationStepEventListener, (CompenentWithVehicleClassSpecification),
                         (stepEffectsLibrary, stepSoundLibrary, LegBases, FootStepAnimEvent, AfterFootStepAnimEvent),
                         (), ())

private:
    using Players = std::vector<std::shared_ptr<IActionWithCallingCd>>; ///< one for each leg

    Players stepEffectPlayersWithCallingCd, afterStepEffectPlayersWithCallingCd, stepSoundPlayersWithCallingCd;
    bool isVisualEffectActiveForActualQuality = false;
};

} // namespace game
