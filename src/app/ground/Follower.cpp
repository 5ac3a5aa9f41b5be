/*
 * Eases its object towards the target's place plus the distance that the two had at the start.
 */
#include "app/ground/Follower.h"

#include "engine/core/Time.h"

using namespace engine;

namespace ground {

void Follower::OnLateFrame() {
    if (!target) return;
    const Vector3 place = target->Position() + distance;
    Object().SetPosition(SmoothDamp(Object().Position(), place, velocity, delay, Time::Delta()));
}

} // namespace ground
