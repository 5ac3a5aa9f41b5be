/*
 * Carries the steering, the availability and the turret's angle from the owner to the copies. The
 * owner writes them; a copy buffers what it reads, and `MoveClone` later turns its wheels and
 * turret towards a buffered state. When a copy comes back into play it is moved out of sight, with
 * its transform view off for a moment, so that the jump to the new place isn't seen.
 */
#include "game/vehicles/ground/TankControllerZR.h"

#include "engine/core/Time.h"
#include "engine/rooms/Rooms.h"
#include "engine/rooms/TransformView.h"

namespace game {

using namespace engine;

namespace {

constexpr Vector3 OUT_OF_SIGHT{10000, 0, 0};
constexpr float HIDING_TIME = 0.3f;     ///< seconds
constexpr float CLONE_TURN_SPEED = 180; ///< degrees a second, of turret and wheels

} // namespace

void TankControllerZR::OnNetworkSerializeView(StateStream& stream, const MessageInfo& info) {
    if (stream.IsWriting()) {
        // Whole degrees are enough here: 17.8 is sent as 17. The reader must take the fields in
        // this same order and with these types.
        stream.Write(static_cast<std::int16_t>(Truncate(steering)));
        stream.Write(isAvailable && rb); // before its spawn has begun it is not in play
        if (Turret()) stream.Write(SerializeTurret());
        return;
    }
    State state{.timestamp = info.time};
    state.steering = stream.Read<std::int16_t>();
    state.isAvailable = stream.Read<bool>();
    if (Turret()) state.tRot = stream.Read<float>();
    // The check comes after the last read, so a message that was cut short is dropped as a whole
    // and never reaches the buffer.
    if (!stream.Ok() || !isInitialized || IsMine()) return;

    state.vel = correctVelocity;
    BufferState(state);
    if (isLockedAvailability) return;
    // Must be asked before `SetIsAvailable`, so that it judges the tank as it was before this
    // message.
    const bool prepareTeleport = IsRespawned();
    SetIsAvailable(state.isAvailable);
    if (prepareTeleport) HideUntilPlaced();
}

/// Else it would be seen sliding from the place of its death to the new one.
void TankControllerZR::HideUntilPlaced() {
    if (Turret()) Turret()->SetLocalAngles({0, correctTurretAngle, 0});
    if (!networkTransformView) return;
    // A second respawn may come while the tank is still hidden; without this test the hiding place
    // would replace the real one that `OnIamMaster` puts a bot back to.
    if (Object().Position() != OUT_OF_SIGHT) placeBeforeHiding = Object().Position();
    Object().SetPosition(OUT_OF_SIGHT);
    networkTransformView->SetEnabled(false);
    StartTask(EnableTransformViewAsync());
}

Task<> TankControllerZR::EnableTransformViewAsync() {
    co_yield RealSeconds(HIDING_TIME);
    networkTransformView->SetEnabled(true);
}

void TankControllerZR::OnIamMaster(EventId eventId, const EventInfo* info) {
    // Nobody is going to tell a hidden bot its place any more.
    if (IsBot() && Object().Position() == OUT_OF_SIGHT) Object().SetPosition(placeBeforeHiding);
    ShellTankController::OnIamMaster(eventId, info);
}

void TankControllerZR::MoveClone() {
    if (isExploded) {
        if (Turret()) Turret()->SetLocalRotation(NO_ROTATION);
        return;
    }
    if (timestampCount == 0) return;
    const double time = Rooms::NetworkTime() - INTERPOLATION_BACK_TIME;
    // Index 0 is the newest state. With times 10.3, 10.2 and 10.1 and a wanted time of 10.15, the
    // search stops at index 2, and the goal is index 1, the first state after the wanted time.
    int older = 0;
    while (older + 1 < timestampCount && bufferedState[older].timestamp > time) ++older;
    const State& goal = bufferedState[std::max(older - 1, 0)];

    // When even the newest state is older than the wanted time, the angles jump to it. Otherwise
    // they turn by at most 180 degrees a second, which is 3.6 in a frame of 0.02 seconds.
    const bool isLate = bufferedState[0].timestamp <= time;
    const auto follow = [&](float from, float to) {
        return isLate ? to : MoveTowardsAngle(from, to, CLONE_TURN_SPEED * Time::Delta());
    };
    cloneSteer = follow(cloneSteer, goal.steering);
    if (Turret()) Turret()->SetLocalAngles({0, follow(Turret()->LocalAngles().y, goal.tRot), 0});
}

} // namespace game
