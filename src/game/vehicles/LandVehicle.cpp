/*
 * Gives ground vehicles their outline points, a ground check kept for the frame, collision and hit
 * sounds, and the display of hit-scan shots. A shot names its victim, or none, in which case a ray
 * finds where it lands. Flash, sound and hit effect are shown first; damage is then sent as an
 * event for a living enemy only.
 */
#include "game/vehicles/LandVehicle.h"

#include "engine/math/Rotations.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/render/Mesh.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/weapons/shells/DamageMessage.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

namespace {

constexpr float LOUD_COLLISION = 6; ///< metres a second
constexpr float SHELL_BLOW_VOLUME = 1.2f;

} // namespace

// Four corners and the four middles of the sides, all at the height of the centre and in the
// body's space; BoundPointsToList turns them into world points.
void LandVehicle::CollectBodyBoundPoints() {
    const Bounds bounds = BodyMesh ? BodyMesh->bounds : Bounds();
    const Vector3 min = bounds.Min();
    const Vector3 max = bounds.Max();
    const auto [x, y, z] = std::tuple(bounds.center.x, bounds.center.y, bounds.center.z);
    bodyBoundPoints = {{min.x, y, min.z}, {min.x, y, max.z}, {max.x, y, max.z}, {max.x, y, min.z},
                       {min.x, y, z},     {max.x, y, z},     {x, y, min.z},     {x, y, max.z}};
}

void LandVehicle::BoundPointsToList(std::vector<Vector3>& points) const {
    points.clear();
    for (const Vector3& point : bodyBoundPoints) points.push_back(Body()->PointToWorld(point));
}

bool LandVehicle::IsOnGround() const {
    // CheckIsOnGround is called only when the cache has no value for this frame, so overrides may
    // do costly physics queries.
    return cachedIsOnGround.IsUpdated() ? cachedIsOnGround.LastValue()
                                        : cachedIsOnGround.GetUpdatedValue(CheckIsOnGround());
}

Asset<AudioClip> LandVehicle::CollisionSound() const {
    return CollectionExtensions::GetRandomItemOrDefault(collisionSounds);
}

void LandVehicle::PlayCollisionSound(const Contact& collision) const {
    // By the collider, since the object of a robot's body lies in the bumpers' layer.
    if (glm::length(collision.relativeVelocity) > LOUD_COLLISION &&
        othersLayerMask.Has(collision.other.Object().Layer())) {
        AudioDispatcher::PlayClipAtPosition(CollisionSound(), Object().Position());
    }
}

void LandVehicle::PlayShellHitSound(const EventInfo* info) const {
    const DamageMessage hit = DamageMessage::FromPayload(info);
    // The event may concern another vehicle.
    if (hit.victimId != PlayerId()) return;
    AudioDispatcher::PlayClipAtPosition(blowSound, Object().PointToWorld(hit.point), SHELL_BLOW_VOLUME);
}

// ---- Hit-scan shots

void LandVehicle::Shoot(int victimId, Vector3 position, int damage) {
    if (!isAvailable || !CannonEnd() || !ShotPoint()) return;
    const Vector3 muzzle = CannonEnd()->Position();
    // The flash needs a visible vehicle; the sound is played either way.
    if (IsVisible()) DrawShoot();
    AudioDispatcher::PlayClipAtPosition(shotSound, muzzle);

    VehicleController* victim = BattleController::FindVehicle(victimId);
    Vector3 hitPoint;
    if (victim) {
        // The point came in the victim's space, so it lands on the same spot of the body wherever
        // this client shows it.
        hitPoint = victim->Object().PointToWorld(position);
    } else {
        // Sent before the ray, so a shot that meets nothing is reported too.
        Dispatcher::Send(EventId::TankShotMissed, EventInfo_II(PlayerId(), 0));
        const auto hit = Physics::RayCast(ShotPoint()->Position(), CannonEnd()->Forward(), MaxAimDistance(), hitMask);
        if (!hit) return;
        hitPoint = hit->point;
    }
    // Own shots show the effect nearer to the muzzle, by shotCorrection at most and never behind
    // the muzzle.
    const Vector3 shownPoint = IsMine() ? MoveTowards(hitPoint, muzzle, shotCorrection) : hitPoint;
    const auto& effect = !(tankHitTemplate && terrainHitTemplate) ? hitTemplate
                         : victim                                 ? tankHitTemplate
                                                                  : terrainHitTemplate;
    EffectPoolDispatcher::GetFromPool(effect, shownPoint, NO_ROTATION);
    if (!victim) return MissedShootSoundPlay(shownPoint);

    AudioDispatcher::PlayClipAtPosition(blowSound, hitPoint);
    // Friends and the dead still get the effect and the sound, but no damage.
    if (!victim->IsAvailable() || AreFriends(this, victim)) return;
    const DamageMessage hit{victimId, damage, PlayerId(), DefaultShellType(), 1, shownPoint};
    Dispatcher::Send(EventId::TankTakesDamage, hit.ToPayload());
    // Only the side that owns the victim passes its armour on to the others.
    if (victim->IsMine()) victim->SendNewArmorForAllWithNetwork();
}

void LandVehicle::DrawShoot() {
    const auto flashAt = [&](SceneObject& point) {
        EffectPoolDispatcher::GetFromPool(shotTemplate, point.Position(), point.Rotation(), true, &point,
                                          GameFacts::IsGame(Game::Polvrek));
    };
    // Without effect points the flash needs a cannon end, which Shoot has checked.
    if (shootEffectPoints.empty()) return flashAt(*CannonEnd());
    for (const Ref<SceneObject>& point : shootEffectPoints) flashAt(*point);
}

} // namespace game
