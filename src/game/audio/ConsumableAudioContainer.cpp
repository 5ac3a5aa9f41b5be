/*
 * Maps the effects of a consumable to two clips and plays them at the player's vehicle, or nothing
 * while he has none.
 */
#include "game/audio/ConsumableAudioContainer.h"

#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void ConsumableAudioContainer::GetAudio(const ConsumableInfo& info) const {
    using enum VehicleEffect::ParameterType;
    VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle) return;
    // Effects are not merged: one with armor and speed plays both clips, and one with attack and
    // speed plays the boost twice.
    for (const VehicleEffect& effect : info.effects) {
        const auto type = effect.Type();
        if (type == Armor) AudioDispatcher::PlayClipAtPosition(AudioArmor, vehicle->Object());
        if (type == Attack || type == Speed || type == RoF)
            AudioDispatcher::PlayClipAtPosition(AudioBoost, vehicle->Object());
    }
}

} // namespace game
