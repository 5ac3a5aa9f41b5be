/*
 * Remembers the points of the latest contact and, when the vehicle starts to pitch or roll fast
 * enough, places pooled dust effects there. The points stay until the next contact replaces them,
 * so the burst may come well after the blow.
 */
#include "game/vehicles/ground/parts/DustController.h"

#include "engine/math/Rotations.h"
#include "engine/physics/Contact.h"
#include "game/vehicles/VehicleController.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "game/world/effects/MapParticles.h"

namespace game {

using namespace engine;

void DustController::OnCreated() { vehicleController = Object().Get<VehicleController>(); }

void DustController::OnContactBegan(const Contact& collision) {
    groundContacts.clear();
    for (const ContactPoint& contact : collision.points) groundContacts.push_back(contact.point);
}

void DustController::OnFrame() {
    const MapParticles* particles = MapParticles::Instance();
    if (!particles || !particles->GroundDust()) return;
    if (!vehicleController || !vehicleController->IsAvailable() || groundContacts.empty()) return;
    const Vector3 spin = vehicleController->LocalAngularVelocity();
    const bool isRocking = std::max(std::abs(spin.x), std::abs(spin.z)) >= angularVelocityThreshold;
    // The exchange stores this frame's state and yields the previous one, so a burst needs a
    // change from calm to rocking; a vehicle that keeps rocking raises no more.
    if (std::exchange(isDusting, isRocking) || !isRocking) return;
    for (int i = 0; i < maxParticleSystems && i < std::ssize(groundContacts); ++i) {
        EffectPoolDispatcher::GetFromPool(particles->GroundDust(), groundContacts[i], NO_ROTATION);
    }
}

} // namespace game
