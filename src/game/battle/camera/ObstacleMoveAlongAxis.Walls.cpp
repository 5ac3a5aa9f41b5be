/*
 * Each late tick casts a sphere from the point at the robot towards the camera's usual place and
 * moves the camera to the free end or short of the hit. Nothing moves until both axis points are
 * set.
 */
#include "game/battle/camera/ObstacleMoveAlongAxis.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Tags.h"

namespace game {

using namespace engine;

void ObstacleMoveAlongAxis::SetAxisTransforms(SceneObject* standartPoint, SceneObject* forwardPoint) {
    standartPointOnAxis = standartPoint;
    forwardPointOnAxis = forwardPoint;
}

void ObstacleMoveAlongAxis::CustomLateTick() {
    if (!standartPointOnAxis || !forwardPointOnAxis) return;
    acpirationPoint = FindAspirationPoint();
    MoveToAspirationPoint();
}

Vector3 ObstacleMoveAlongAxis::FindAspirationPoint() const {
    const Vector3 origin = forwardPointOnAxis->Position();
    const Vector3 end =
        standartPointOnAxis->Position() + standartPointOnAxis->Forward() * RORWARD_POINT_SHIFT_FOR_OBSTACLE_FINDING;
    const Vector3 axis = end - origin;
    const auto hit =
        Physics::SphereCast(origin, FIND_CAPSULE_RADIUS, axis, glm::length(axis), hitMask, Triggers::Ignore);
    // A clear way, or a first hit tagged to be ignored, leads to the extended end, half a metre
    // along Forward from the usual place.
    if (!hit || hit->collider->Object().tag == Tags::IGNORE_CAMERA_COLLISION) return end;
    // A sphere touches walls beside the line, so the hit is projected onto it: 6 m along becomes
    // 5.7 m.
    return origin + Project(hit->point - origin, axis) * DISTANCE_FROM_WALL;
}

void ObstacleMoveAlongAxis::MoveToAspirationPoint() {
    Object().SetPosition(SmoothDamp(Object().Position(), acpirationPoint, velocity, SMOOTH_TIME, Time::Delta()));
}

} // namespace game
