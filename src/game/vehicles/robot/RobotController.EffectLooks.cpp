// How the effects that run on a robot are seen: its lights, and the sign above it.
#include "game/vehicles/robot/RobotController.h"

#include "engine/core/Log.h"
#include "engine/math/Rotations.h"
#include "engine/render/ParticleSystem.h"
#include "game/core/events/EventInfo.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/weapons/consumables/ConsumableIconEffectLibrary.h"
#include "game/world/effects/ClosableProcess.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "game/world/shader/ShaderAnimationStandart.h"

namespace game {

using namespace engine;

void RobotController::ApplyAvailability() {
    VehicleController::ApplyAvailability();
    // It may become available again before the last appearance has faded.
    const auto isPlaying = [](const Ref<ShaderAnimationStandart>& player) { return player && player->IsInProgress(); };
    // One player still running holds back the whole set, and a null entry counts as not running.
    // An empty list passes the test and has nothing to play.
    if (isAvailable && std::ranges::none_of(shaderEffectPlayers, isPlaying))
        ShaderAnimationExtension::PlayEffect(shaderEffectPlayers);
}

void RobotController::EffectItself(const VehicleEffect& effect, bool inverted) {
    VehicleController::EffectItself(effect, inverted);
    // The same call comes for the start and, with inverted set, for the end of an effect; both
    // must map to the same type, or the count of holders would not return to zero.
    VehicleEffectVisualization(DefineConsumableEffectType(effect), inverted);
}

ConsumableEffectType RobotController::DefineConsumableEffectType(const VehicleEffect& effect) {
    using Parameter = VehicleEffect::ParameterType;
    using enum ConsumableEffectType;
    switch (effect.Type()) {
        // The comparison is strict: 0.95 is a full heal, while exactly 0.9 is still a partial one.
        case Parameter::Armor: return effect.ModValue() > 0.9f ? HealFull : HealPartial;
        case Parameter::Attack: return AttackDamage;
        case Parameter::Speed: return MoveSpeed;
        case Parameter::RoF: return AttackSpeed;
        case Parameter::TakenDamageRatio:
        // Shield has no colour in DefineConsumableEffectByType, so both of these parameters show
        // an icon but no light.
        case Parameter::Shield: return ConsumableEffectType::Shield;
        default: return None;
    }
}

// Several types share one animation, which is why the caller counts its holders. Null means that
// the type has no colour or that content has set no animation for it.
ShaderAnimationStandart* RobotController::DefineConsumableEffectByType(ConsumableEffectType type) const {
    switch (type) {
        case ConsumableEffectType::AttackDamage:
        case ConsumableEffectType::AttackSpeed: return redShaderAnimation.Get();
        case ConsumableEffectType::MoveSpeed: return blueShaderAnimation.Get();
        case ConsumableEffectType::HealFull:
        case ConsumableEffectType::HealPartial: return greenShaderAnimation.Get();
        default: return nullptr;
    }
}

/// A heal flashes once; any other colour stays until the last effect that shows it has ended.
void RobotController::VehicleEffectVisualization(ConsumableEffectType type, bool inverted) {
    // The icon comes before the colour is looked up, so types without a colour get one too. The
    // end of an effect shows none.
    if (!inverted) IconConsumableEffect(type);
    ShaderAnimationStandart* animation = DefineConsumableEffectByType(type);
    if (!animation) return;
    if (type == ConsumableEffectType::HealFull || type == ConsumableEffectType::HealPartial) {
        // A heal takes no hold on the animation, so its end has nothing to release, and a second
        // heal during the flash does not restart it.
        if (!inverted && !animation->IsInProgress()) animation->PlayEffect();
        return;
    }
    // A key seen for the first time starts at 0. If damage and attack speed both run on red, the
    // count goes 1, 2; the end of one leaves 1 and the light stays, the end of the other gives 0
    // and stops it.
    int& holders = continuesVisualEffectsInProgress[animation->NameKey()];
    if (!inverted) {
        // An end that comes without a counted start leaves the count at 0 instead of driving it
        // negative, which would swallow the next start.
        if (++holders == 1) animation->StartPlayContinuesEffect();
    } else if (holders > 0 && --holders == 0) {
        animation->StopPlayContinuesEffect();
    }
}

void RobotController::IconConsumableEffect(ConsumableEffectType type) {
    if (!consumableIconEffectLibrary || !consumableIconEffectPoint) return;
    SceneObject* icon =
        EffectPoolDispatcher::GetFromPool(consumableIconEffectLibrary->FindEffect(type),
                                          consumableIconEffectPoint->Position(), NO_ROTATION, true, &Object());
    ParticleSystem* particles = icon ? icon->GetBelow<ParticleSystem>() : nullptr;
    if (!particles) return;
    // Finished icons are dropped whenever a new one is added, so the list does not grow throughout
    // a long life. Explode closes those that are left.
    std::erase_if(onDeathClosableProcesses, [](const auto& process) { return process->IsOver(); });
    onDeathClosableProcesses.push_back(std::make_shared<ClosableParticleSystemEffect>(*particles));
}

/// A mine changes no parameter, so no effect tells of it.
void RobotController::OnConsumableUsed(EventId, const EventInfo* info) {
    const auto& use = As<EventInfo_II>(info);
    // The event names its user in int1 and the consumable in int2; a robot ignores what other
    // players use.
    if (use.int1 != PlayerId()) return;
    const std::shared_ptr<ConsumableInfo> consumable = ConsumableInfo::GetInfo(use.int2);
    if (!consumable) return Log::Error("The used consumable {} is not in the catalogue", use.int2);
    // LandMine has no colour either, so this comes down to the icon, and no end has to follow.
    if (consumable->templateName == LANDMINE_CONSUMABLE_NAME)
        VehicleEffectVisualization(ConsumableEffectType::LandMine, false);
}

} // namespace game
