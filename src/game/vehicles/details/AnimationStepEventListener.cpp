/*
 * Builds a sound player for each leg and, if the graphics level allows, two effect players, then
 * answers the clip's events by leg id. While effects are on, the step effect's cooldown decides
 * for the sound as well.
 */
#include "game/vehicles/details/AnimationStepEventListener.h"

#include "engine/content/Content.h"
#include "game/audio/robot/StepSoundLibrary.h"
#include "game/vehicles/details/StepVisualEffectsLibrary.h"
#include "game/world/quality/QualitySettingsTools.h"

namespace game {

using namespace engine;

namespace {

std::shared_ptr<IActionWithCallingCd> PlaceAtLeg(const StepVisualEffects::Effect& effect, SceneObject& leg) {
    // A class without an effect still gets a player, which keeps the list index equal to the leg
    // id and still times the sound.
    return std::make_shared<EffectPlayerWithCallingCd>(effect ? &Content::Instantiate(*effect, &leg) : nullptr);
}

} // namespace

void AnimationStepEventListener::OnCreated() {
    // Settles vehicleClass, by which the libraries are asked below.
    OnEditorValidate();
    isVisualEffectActiveForActualQuality =
        QualitySettingsTools::IsActiveForActualSettings(MIN_QUALITY_SETTINGS_FOR_VISUAL_EFFECT);
    stepEffectsLibrary->FindEffectsForMap();
    for (const Ref<SceneObject>& leg : LegBases) {
        stepSoundPlayersWithCallingCd.push_back(std::make_shared<AudioPlayerWithCallingCd>(
            stepSoundLibrary->GetClipForPlayingByVehicleClass(vehicleClass), leg));
        if (!isVisualEffectActiveForActualQuality) continue;
        stepEffectPlayersWithCallingCd.push_back(
            PlaceAtLeg(stepEffectsLibrary->GetStepEffectForType(vehicleClass), *leg));
        afterStepEffectPlayersWithCallingCd.push_back(
            PlaceAtLeg(stepEffectsLibrary->GetAfterStepEffectForType(vehicleClass), *leg));
    }
}

void AnimationStepEventListener::FootStepAnimEvent(int legId) {
    // An id outside LegBases throws here, which also covers the unchecked index below, as both
    // lists are equally long while effects are on.
    IActionWithCallingCd& sound = *stepSoundPlayersWithCallingCd.at(legId);
    if (!isVisualEffectActiveForActualQuality) {
        sound.CallAction();
    } else if (stepEffectPlayersWithCallingCd[legId]->CallAction()) {
        // Forced, so that the sound's own cooldown can't silence a step whose effect was accepted.
        sound.CallActionForced();
    }
}

void AnimationStepEventListener::AfterFootStepAnimEvent(int legId) {
    if (isVisualEffectActiveForActualQuality) afterStepEffectPlayersWithCallingCd.at(legId)->CallAction();
}

} // namespace game
