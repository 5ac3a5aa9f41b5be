/*
 * Shows a wheel from its collider on the owner and from a ray and the streamed steering on a copy.
 * OnStarted finds the controller and sets the collider's state, which OnFrame checks again before
 * it places, steers and spins the wheel. The ray's hit is kept for TryGetGroundTouchHit, which
 * also refreshes what IsHitGround tells.
 */
#include "game/vehicles/ground/parts/WheelZR.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Physics.h"
#include "engine/physics/WheelCollider.h"
#include "game/vehicles/ground/TankControllerZR.h"

namespace game {

using namespace engine;

// The factor is 2 pi / 60: 10 m/s on a radius of 0.5 m gives about 191 turns a minute.
float WheelZR::SpeedToRpm(float speed, float radius) { return Ratio(speed, radius * 0.10472f); }

void WheelZR::OnStarted() {
    tc = Object().GetAbove<TankControllerZR>();
    tc ? OnNowImMaster() : SetEnabled(false);
}

void WheelZR::OnNowImMaster() { col->Object().SetActive(tc && tc->IsMine()); }

void WheelZR::OnFrame() {
    if (col->Object().IsSwitchedOn() != tc->IsMine()) OnNowImMaster(); // the spawn may begin after this has started
    wheel->SetPosition(tc->IsMine() ? col->WorldPose().position : FindCloneWheelPosition());
    float steer = !isSteering ? 0 : tc->IsMine() ? col->steerAngle : tc->cloneSteer;
    // The absolute values keep the lower bound below the upper one, as std::clamp requires, even
    // for a negative limit.
    if (limitVisualAngle) steer = std::clamp(steer, -std::abs(maxVisualAngle), std::abs(maxVisualAngle));
    wheel->SetLocalAngles({rotationValue, steer, 0});
    // One turn a minute is 6 degrees a second.
    rotationValue = Repeat(rotationValue + Time::Delta() * SpeedToRpm(tc->speed, col->radius) * 6, 360);
}

Vector3 WheelZR::FindCloneWheelPosition() {
    const Vector3 center = col->Object().PointToWorld(col->Center());
    const Vector3 up = col->Object().Up();
    cloneHit = Physics::RayCast(center, -up, col->suspensionDistance + col->radius, Layers::SEEN, Triggers::Ignore);
    return cloneHit ? cloneHit->point + up * col->radius : center - up * col->suspensionDistance;
}

bool WheelZR::TryGetGroundTouchHit(Vector3& hitPoint, Vector3& hitNormal) {
    const auto take = [&](const auto& hit) {
        hitPoint = hit ? hit->point : Vector3();
        hitNormal = hit ? hit->normal : Vector3();
        return hit.has_value();
    };
    return isHitGround = tc && tc->IsMine() ? take(col->GroundHit()) : take(cloneHit);
}

} // namespace game
