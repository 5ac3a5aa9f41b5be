/*
 * Turns a robot's physical contacts into impact sounds. Each contact passes a time limit, then its
 * collider's material is looked up in the battle and a clip for that material is played at this
 * object.
 */
#include "game/audio/robot/VehicleCollisionAudioController.h"

#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/robot/CollisionSoundsLibrary.h"
#include "game/audio/robot/HardCodeVolumeCoeffs.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/ColliderMarker.h"

namespace game {

using namespace engine;

void VehicleCollisionAudioController::OnCreated() {
    if (!owner) owner = Object().GetAbove<VehicleController>();
    // Counting from creation keeps contacts of the first 0.2 seconds silent.
    lastCollisionTime = Time::Now();
}

void VehicleCollisionAudioController::ReactOnCollision(const Contact& contact) {
    if (owner && !owner->IsMain() && owner->IsAvailable()) Destroy(*this);

    SceneObject& other = contact.other.Object();
    // After hitting a wall at 10.0 s, the same wall is silent at 10.6 s, but another object sounds
    // at 10.3 s.
    const double interval = lastCollisionObject == &other ? MIN_INTERVAL_FOR_COLLISION_FOR_ONE_OBJECTS
                                                          : MIN_INTERVAL_FOR_COLLISION_FOR_DIFFERENT_OBJECTS;
    if (Time::Now() - lastCollisionTime < interval) return;
    // Noted before the clip is looked up, so a contact without a clip uses up the interval too.
    lastCollisionObject = &other;
    lastCollisionTime = Time::Now();

    if (!BattleController::HasInstance() || !collisionSoundsLibrary) return;
    const auto material =
        BattleController::Instance()->GetColliderMarker().GetMarkByCollider(contact.other).ColliderMaterial;
    const auto clip =
        collisionSoundsLibrary->GetClipForPlayingCollisionObjectsType(ColliderMark::MaterialType::Metal, material);
    if (clip)
        AudioDispatcher::PlayClipAtPosition(clip, Object().Position(), HardCodeVolumeCoeffs::COLLISION_VOLUME_COEFF);
}

} // namespace game
