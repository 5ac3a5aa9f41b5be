// What each client tells of its vehicles, and how the copies of others move by it, also on a bad line.
#include "game/vehicles/VehicleController.h"

#include "engine/core/Log.h"
#include "engine/math/Angles.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/physics/RigidBody.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/Rooms.h"
#include "game/core/events/Dispatcher.h"
#include "game/services/analytics/ConnectionStatManager.h"

namespace game {

using namespace engine;

namespace {

/// Nothing goes so fast: who takes the gold rush's stake is put elsewhere alive.
bool IsNewPlace(const VehicleController::State& before, const VehicleController::State& state) {
    constexpr double FASTEST = 200; // metres in a second
    // Two states 0.1 s apart may lie up to 1 + 20 = 21 m from each other; beyond that it is a
    // jump. The extra metre leaves room for states with nearly the same time.
    return glm::distance(before.pos, state.pos) > 1 + FASTEST * (state.timestamp - before.timestamp);
}

/// Whoever has just come may be the bot's next master, and has to end them. Those who know them take them as prolonged.
void TellRunningEffects(const VehicleController& bot) {
    for (const auto& [id, running] : bot.Effects()) {
        VehicleEffect effect = running;
        // For an effect of 20 s that was prolonged to end at 130, the start becomes 110, so start
        // and duration add up to 130 again for the receiver.
        effect.SetStartTime(running.EndTime() - running.Duration()); // its end does not travel
        Dispatcher::Send(EventId::TankEffectApply, EventInfo_IE(bot.PlayerId(), effect),
                         Dispatcher::EventTargetType::ToOthers);
    }
}

} // namespace

void VehicleController::OnNetworkSerializeView(StateStream& stream, const MessageInfo& info) {
    if (!rb) return; // before the spawn
    if (stream.IsWriting()) {
        if (!IsMine()) return;
        // The reader takes the values in this very order and by these types, so a change here
        // needs the same change below. The turret's part is sent and read just where there is a
        // turret, so both sides must agree on that.
        stream.Write(Object().Position());
        stream.Write(SerializeLegRotation());
        stream.Write(rb->Velocity());
        stream.Write(isAvailable);
        if (Turret()) {
            stream.Write(SerializeTurret());
            stream.Write(Turret()->LocalRotation());
        }
        return;
    }
    if (IsMine()) return;
    State state{.timestamp = info.time};
    state.pos = stream.Read<Vector3>();
    state.rot = stream.Read<Quaternion>();
    state.vel = stream.Read<Vector3>();
    state.isAvailable = stream.Read<bool>();
    if (Turret()) {
        state.tRot = stream.Read<float>();
        state.tRotQ = stream.Read<Quaternion>();
    }
    // Checked after all reads, so a message cut short is dropped whole and no half-filled state
    // reaches the buffer.
    if (stream.Ok()) BufferState(state);
}

float VehicleController::SerializeTurret() const { return Turret()->LocalAngles().y; }

void VehicleController::BufferState(const State& state) {
    MarkActivity();
    correctPosition = state.pos;
    correctRotation = state.rot;
    correctVelocity = state.vel;
    correctTurretAngle = state.tRot;
    correctTurretAngleQ = state.tRotQ;

    // The newest state lies at index 0 and the oldest falls off the end; timestampCount tells how
    // many slots are filled, up to the buffer's size.
    std::shift_right(bufferedState.begin(), bufferedState.end(), 1);
    bufferedState[0] = state;
    timestampCount = std::min(timestampCount + 1, static_cast<int>(bufferedState.size()));
    if (timestampCount > 1 && IsNewPlace(bufferedState[1], state)) ForgetBufferedStates();
    for (int i = 0; i + 1 < timestampCount; ++i) {
        if (bufferedState[i].timestamp < bufferedState[i + 1].timestamp) Log::Info("State inconsistent");
    }
    ConnectionStatManager::AddConnectionInStat(Rooms::NetworkTime() - state.timestamp);
}

void VehicleController::MoveClone() {
    if (timestampCount == 0) return;
    const State newest = bufferedState[0];
    const bool isRespawned = IsRespawned(); // before the availability follows
    if (!isLockedAvailability) SetIsAvailable(newest.isAvailable);
    if (isRespawned) ForgetBufferedStates();
    // Between the place of death and the new one there is nothing to smooth, so the copy is put
    // there at once.
    if (isRespawned || isExploded) return ApplyStateAfterRespawnOrTeleport({.pos = newest.pos, .rot = newest.rot});

    // The copy is shown slightly in the past, to have a state on either side of the moment. If
    // that moment is 9.9 and the newest state is from 10.0, it is interpolated; if from 9.8,
    // extrapolated.
    const double time = Rooms::NetworkTime() - INTERPOLATION_BACK_TIME;
    const State state = newest.timestamp > time ? Interpolated(time) : Extrapolated(time);
    LimitPush(state.vel);
    ApplyState(state);
}

void VehicleController::LimitPush(const Vector3& velocity) const {
    // At rest the limit is 2, at a speed of 10 it is 2 + 15 = 17, unless FASTEST_PUSH is lower.
    rb->maxPushSpeed = std::min(RigidBody::FASTEST_PUSH, 2 + 1.5f * glm::length(velocity));
}

bool VehicleController::IsRespawned() const { return bufferedState[0].isAvailable && !isAvailable; }

void VehicleController::ForgetBufferedStates() {
    // With all slots alike, both ends of an interpolation are the same state, and the copy can't
    // glide across the map from its former place.
    std::fill(bufferedState.begin() + 1, bufferedState.end(), bufferedState[0]);
}

VehicleController::State VehicleController::Interpolated(double time) const {
    // States at 10.0, 9.9 and 9.8 with a time of 9.85 stop the search at 9.8. That is left, 9.9 is
    // right, and the coefficient is 0.5. A lone state serves as both ends.
    int older = 0;
    while (older + 1 < timestampCount && bufferedState[older].timestamp > time) ++older;
    const State& left = bufferedState[older];
    const State& right = bufferedState[std::max(older - 1, 0)];
    return LerpBetweenStates(left, right, GetSmoothCoeffBetweenStates(left, right, time));
}

/// The states have stopped coming: it goes on for a few more of the last steps, then stands.
VehicleController::State VehicleController::Extrapolated(double time) const {
    const State& newest = bufferedState[0];
    const State& before = bufferedState[timestampCount > 1 ? 1 : 0];
    State ahead = newest;
    ahead.timestamp += (newest.timestamp - before.timestamp) * EXTRAPOLATION_TICKS;
    const Vector3 step = newest.pos - before.pos;
    // A smaller step counts as standing, so tiny differences aren't multiplied into a drift.
    if (glm::length(step) >= MIN_DISTANCE_BETWEEN_SYNC_POSITIONS_FOR_EXTRAPOLATION) {
        ahead.pos += step * static_cast<float>(EXTRAPOLATION_TICKS);
    }
    State state = LerpBetweenStates(newest, ahead, GetSmoothCoeffBetweenStates(newest, ahead, time));
    if (time >= ahead.timestamp) state.vel = {}; // or it would walk on the spot
    return state;
}

float VehicleController::GetSmoothCoeffBetweenStates(const State& left, const State& right, double interpolationTime) {
    const double length = right.timestamp - left.timestamp;
    // Two states of the same time would divide by zero; 0 picks the left one.
    return length > 0.0001 ? static_cast<float>((interpolationTime - left.timestamp) / length) : 0;
}

VehicleController::State VehicleController::LerpBetweenStates(const State& left, const State& right,
                                                              float smoothCoeff) const {
    return {.pos = Lerp(left.pos, right.pos, smoothCoeff),
            .rot = Slerp(left.rot, right.rot, smoothCoeff),
            .vel = Lerp(left.vel, right.vel, smoothCoeff),
            .tRot = Turret() ? LerpAngle(left.tRot, right.tRot, smoothCoeff) : 0,
            .tRotQ = Turret() ? Slerp(left.tRotQ, right.tRotQ, smoothCoeff) : right.tRotQ};
}

void VehicleController::ApplyState(const State& state) {
    Object().SetPosition(state.pos);
    Object().SetRotation(state.rot);
    rb->SetVelocity(state.vel);
    if (Turret()) Turret()->SetLocalAngles({0, state.tRot, 0});
}

void VehicleController::UpdateVehicleData() {
    if (!IsMain() && Rooms::InRoom()) networkView->Call("SendActualVehicleDataForOther", CallTarget::Others);
}

void VehicleController::SendActualVehicleDataForOther() {
    // The call goes to all others, but just the owner holds the true armour and effects, so the
    // rest stay silent.
    if (!IsMine()) return;
    if (IsBot()) TellRunningEffects(*this);
    SendNewArmorForAllWithNetwork();
}

} // namespace game
