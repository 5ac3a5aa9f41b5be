/*
 * Holds the routines that flying bots run in their states, and the aiming checks and random
 * offsets that they share. The normal and the revenge state call Move every frame, and the derived
 * class's Move does the actual steering. The checks read dirToTargetNormalized, which nothing here
 * sets, so it must be kept fresh there.
 */
#include "game/battle/bots/flight/FlyingBotAI.h"

#include "engine/core/Time.h"
#include "engine/random/Random.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/core/MiscTools.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

bool FlyingBotAI::TargetIsInFront() const {
    // Until a direction has been stored the vector is zero, the product is 0 and no target counts
    // as in front.
    return Target() && glm::dot(dirToTargetNormalized, Object().Forward()) > 0;
}

bool FlyingBotAI::IsTargetDeadAhead() const {
    constexpr float WIDEST_ANGLE = 4; // degrees
    return TargetIsInFront() && Angle(Object().Forward(), dirToTargetNormalized) < WIDEST_ANGLE &&
           Target()->IsAvailable();
}

Vector3 FlyingBotAI::RandomOffset(const glm::ivec3& reach) {
    Vector3 offset{};
    for (int axis = 0; axis < 3; ++axis)
        offset[axis] = static_cast<float>(MiscTools::random->Range(-reach[axis], reach[axis]));
    return offset;
}

Vector3 FlyingBotAI::RandomOffsetBehind(float length) {
    const Vector3 offset = Random::UnitVector() * length;
    // Only the sign of z changes, so the length stays: (200, 100, 200) becomes (200, 100, -200),
    // still 300 long.
    return {offset.x, offset.y, -std::abs(offset.z)};
}

Routine FlyingBotAI::FindingPosition() {
    while (true) {
        FindPositionToMove();
        co_yield Seconds(CurrentBehaviour->FindingPosDelay());
    }
}

Routine FlyingBotAI::NormalStateUpdating() {
    while (true) {
        Move(true);
        co_yield NextFrame;
    }
}

/// A fighter hovers as long as it can hit its target.
Routine FlyingBotAI::StopStateUpdating() {
    while (BotTargetAimed() && IsTargetDeadAhead()) co_yield NextFrame;
    SetState(NormalState, false);
}

Routine FlyingBotAI::RevengeStateUpdating() {
    const float delay = BotSettings::Loaded().revengeDelays.RandWithinRange();
    const float duration = BotSettings::Loaded().revengeTimes.RandWithinRange();
    co_yield Seconds(delay);
    for (float time = 0; time < duration; time += Time::Delta()) {
        Move(true);
        co_yield NextFrame;
    }
    // The target goes first, or the normal state would carry on the chase after the revenge has
    // run out.
    SetTarget(nullptr);
    SetState(NormalState, false);
}

} // namespace game
