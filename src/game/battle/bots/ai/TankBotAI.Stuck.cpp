// A bot that gets no further: how it notices, and how it comes free.
#include "game/battle/bots/ai/TankBotAI.h"

#include "engine/core/Time.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "game/battle/bots/BotSettings.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

Routine TankBotAI::CheckingIfStuck() {
    co_yield NextFrame;
    while (true) {
        const Vector3 position = OwnPosition();
        const Quaternion rotation = Object().Rotation();
        co_yield Seconds(stuckTime);
        if (SqrDistanceTo(position) < BotSettings::Loaded().stuckVelocitySqrMagnitude &&
            Angle(rotation, Object().Rotation()) < BotSettings::Loaded().stuckAngle) {
            SetState(StuckState, !IsIn(StuckState));
        }
    }
}

/// Against its drive and with the nose towards its corner. Where that has not freed it, as with its back to a wall, the
/// other three ways are tried in turn.
void TankBotAI::ChooseWayOut() {
    if (!wayOut || SqrDistanceTo(wayOut->place) >= BotSettings::Loaded().stuckVelocitySqrMagnitude) {
        wayOut = WayOut{OwnPosition(), -Sign(botYAxisControl), Sign(Object().PointToLocal(CurrentWaypointPos).x)};
        return;
    }
    wayOut->drive = -wayOut->drive;
    if (++wayOut->failures % 2 == 0) wayOut->turn = -wayOut->turn;
}

Routine TankBotAI::StuckStateUpdating() {
    ChooseWayOut();
    const float duration = BotSettings::Loaded().timesToMoveBack.RandWithinRange();
    const float speed = wayOut->drive * BotSettings::Loaded().moveBackSpeeds.RandWithinRange();
    for (float time = 0; time < duration; time += Time::Delta()) {
        Move(speed, wayOut->turn);
        ThisVehicle().TurretRotation();
        co_yield NextFrame;
    }
    while (!RotateToWaypoint()) co_yield NextFrame;
    SetState(NormalState, false);
}

Routine TankBotAI::ForceMoveOut(Vector3 needDir) {
    for (const double end = Time::Now() + 2; Time::Now() < end;) {
        ThisVehicle().NeedDirectionByBotAI = needDir;
        co_yield NextFrame;
    }
}

/// Between obstacles lie patches of ground that no way leaves: it would circle there.
bool TankBotAI::IsMarooned() const {
    constexpr float PATCH = 5; // metres
    return Path.status == NavPath::Status::Partial && SqrDistanceTo(Path.corners.back()) < PATCH * PATCH &&
           SqrDistanceTo(PositionToMove) > 16 * PATCH * PATCH;
}

void TankBotAI::OnPathError() {
    if (++pathErrorsCounter > MAX_PATH_ERRORS)
        PositionToMove = FindRandomPointNearPosition(FindPointRandomVehicle(), 10);
    if (pathErrorsCounter <= UNREACHABLE_PATH_ERRORS) return;
    pathErrorsCounter = 0;
    // Not during a push, which would turn it round again and again on the spot.
    if (movingOut.IsDone()) movingOut = Start(ForceMoveOut(-ThisVehicle().NeedDirectionByBotAI));
}

} // namespace game
