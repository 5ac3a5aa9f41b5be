/*
 * Stores the shot's data on launch, then sinks a little in each physics step until the ground is
 * close below or maxDistance has been flown.
 */
#include "game/weapons/siblings/IRCM.h"

#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"
#include "engine/physics/Physics.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void IRCM::Activate(VehicleController& owner, int damage, std::uint32_t newHitMask, int newVictimId,
                    GunShellInfo::ShellType newShellType) {
    ownerId = owner.PlayerId();
    Damage = damage;
    hitMask = newHitMask;
    victimId = newVictimId;
    shellType = newShellType;
    Object().SetActive(true);
    // Translate moves along the flare's own axes, so a tilt left over here would send it sideways
    // instead of down.
    Object().SetLocalRotation(NO_ROTATION);
    AnnounceOwnShot();
}

void IRCM::OnPhysicsStep() {
    constexpr auto GROUND = Layers::Bit(Layers::Default) | Layers::Bit(Layers::Terrain) | Layers::Bit(Layers::Water);
    if (flightDistance > maxDistance || Physics::RayCast(Object().Position(), -UP, GROUND_CHECK_RAY_LENGTH, GROUND)) {
        return Disactivate();
    }
    // At a ratio of 0.25 each step leaves three quarters of the gap to defaultSpeed, so about 32%
    // of it remains after four steps.
    currentSpeed = Lerp(currentSpeed, defaultSpeed, accelerationRatio);
    const float step = currentSpeed * Time::FixedDelta();
    Object().Translate(-UP * step);
    flightDistance += step;
}

} // namespace game
