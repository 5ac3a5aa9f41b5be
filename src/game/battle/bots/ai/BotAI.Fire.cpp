#include "game/battle/bots/ai/BotAI.h"

#include "engine/core/Time.h"
#include "engine/random/Random.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/guns/Weapon.h"

namespace game {

using namespace engine;

namespace {

/// Below a tenth of a second.
float ReactionTime(int leastMilliseconds) { return static_cast<float>(Random::Range(leastMilliseconds, 100)) * 0.001f; }

} // namespace

float BotAI::WeaponReloadingProgress() const { return thisVehicle.WeaponReloadingProgress(); }

bool BotAI::IsWeaponReloaded() { return WeaponReloadingProgress() >= 1; }

void BotAI::ReloadWeapons() {
    using enum GunShellInfo::ShellType;
    for (const auto shellType : {Usual, Missile_SACLOS, IRCM}) {
        if (Weapon* weapon = thisVehicle.GetWeapon(shellType)) weapon->UpdateReloadingProgress();
    }
}

bool BotAI::BotTargetAimed() const {
    constexpr float WIDEST_ANGLE = 15; // degrees
    return target && target == thisVehicle.Target() &&
           Angle(thisVehicle.ShotPoint()->Forward(), target->Object().Position() - OwnPosition()) < WIDEST_ANGLE &&
           !VehicleController::AreFriends(&thisVehicle, target.Get());
}

Routine BotAI::Aiming() {
    while (true) {
        co_yield NextFrame;
        thisVehicle.Aiming();
    }
}

Routine BotAI::Shooting() {
    constexpr double LONGEST_FRAME = 0.05; // seconds
    while (true) {
        co_yield NextFrame;
        // A player who has just appeared is spared for a moment.
        if (!BotTargetAimed() || !IsWeaponReloaded() || !(target->IsBot() || target->ReadyForTakeDamage())) continue;
        const double begin = Time::Now() - Time::Delta();
        const std::int64_t frameBefore = Time::Frame() - 1;
        const RoutineHandle shot = Start(CurrentBehaviour->Shoot());
        co_yield Until(shot);
        // A shot takes some frames. On a slow machine the pause makes up for their length, or its bots would be tame.
        const double late = Time::Now() - begin - static_cast<double>(Time::Frame() - frameBefore) * LONGEST_FRAME;
        const double pause = CurrentBehaviour->MainWeaponReloadTime - std::max(late, 0.0);
        if (pause > 0) co_yield Seconds(pause);
    }
}

void BotAI::CheckIfFireNeed() {
    const bool hasFired = thisVehicle.IsRequirePrimaryFire() && thisVehicle.PrimaryFire();
    if (hasFired && !thisVehicle.Burst()) thisVehicle.StartBurst();
    if (!hasFired && thisVehicle.Burst()) thisVehicle.StopBurst();
}

/// Nothing calls it: no bot's gun jams.
Routine BotAI::FireLagging() {
    while (true) {
        isWeaponReady = Random::Range(0, 100) < 70;
        co_yield Seconds(Random::Range(0.1f, 0.3f));
    }
}

// --- How quickly and how often each character fires; the shares of its shots stand in BotSettings.json

Routine BotBehaviour::Shoot() { return ShootWithMiss(2); }

Routine BotBehaviour::ShootWithMiss(float shootChance) {
    if (Random::Float() > shootChance || !botAI.BotTargetAimed() || !botAI.IsWeaponReloaded()) co_return;
    const RoutineHandle shot = botAI.Start(botAI.Fire());
    co_yield Until(shot);
}

float TargetBehaviour::FireDelay() const { return ReactionTime(75); }
Routine TargetBehaviour::Shoot() { return ShootWithMiss(BotSettings::Loaded().targetBotShootingChance); }
float FighterBehaviour::FireDelay() const { return ReactionTime(50); }
Routine FighterBehaviour::Shoot() { return ShootWithMiss(BotSettings::Loaded().fighterBotShootingChance); }
float AgressorBehaviour::FireDelay() const { return ReactionTime(20); }
Routine AgressorBehaviour::Shoot() { return ShootWithMiss(BotSettings::Loaded().agressorBotShootingChance); }

} // namespace game
