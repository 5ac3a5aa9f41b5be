// In which direction a robot walks: a player's where he steers it, seen from his camera, a bot's to its next way point.
// Its legs turn there first: LegMoverForwardOnly.cpp. Walking on without a key: input/AutoWalkData.cpp.
#include "game/vehicles/robot/RobotController.h"

#include "engine/math/Rotations.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/net/TankData.h"
#include "game/input/BattleDataRoot.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"

namespace game {

using namespace engine;

namespace {

constexpr float ACTIVE_AXIS = 0.1f;  ///< beyond it the player counts as present
constexpr float SLOWEST_WALK = 0.5f; ///< metres a second from which a copy moves its legs

} // namespace

void RobotController::OnPhysicsStep() {
    // Copies of other players' robots are not steered here; ApplyState places them.
    if (IsMine()) MovePlayerOrOurBot();
}

void RobotController::MovePlayerOrOurBot() {
    if (!IsMine() || !isAvailable) return;
    // Legs that are switched off read as a released stick. A bot still follows its way point, as
    // its direction does not come from these axes.
    const float x = LegMoveSystemIsOn() ? XAxisControl() : 0;
    const float y = LegMoveSystemIsOn() ? YAxisControl() : 0;
    // Auto walk may hold the previous axes for the main player; any other robot takes the new
    // values on each step.
    if (!IsMain() || !BattleDataRoot::AutoWalk().KeepsDirection(x, y)) {
        oldXAxisControl = x;
        oldYAxisControl = y;
    }
    // The stored axes are tested, not the fresh ones, so walking on without a key also counts as
    // activity.
    if (std::abs(oldXAxisControl) > ACTIVE_AXIS || std::abs(oldYAxisControl) > ACTIVE_AXIS) MarkActivity();

    // A player has no way point; the largest float makes the legs treat it as far off.
    const float distance = IsBot() ? DistanceToTargetWayPointByBotAI : std::numeric_limits<float>::max();
    // Normalising drops the strength of the input: half a push on the stick gives the same
    // direction as a full one.
    RobotVisualController->MoveInDirection(Normalized(WantedDirection(oldXAxisControl, oldYAxisControl)), distance);
    StoreVehiclePosition();
}

Vector3 RobotController::WantedDirection(float x, float y) const {
    const auto alongAxesOf = [&](const Transform& frame) { return y * frame.Forward() + x * frame.Right(); };
    // In clip mode steering is added to a bot's own direction, measured along its body instead of
    // the camera.
    if (IsBot())
        return NeedMoveDirection() + (ClipMakerData::TempData->ActiveClipMode ? alongAxesOf(Object()) : Vector3());
    // The robot's own camera root stands in while no battle camera exists, so steering keeps a
    // frame of reference.
    return alongAxesOf(BattleCamera::HasInstance() ? BattleCamera::Instance()->Object()
                                                   : *pointInHierarchyCameraRootForRotation);
}

void RobotController::SetupVehiclesSpeedParams() {
    RobotVisualController->SetMoveSpeedInMetersPerSeconds(MaxSpeed());
    RobotVisualController->BindSpineRotationSpeedToCamRotationSpeed(CameraRotationSpeed,
                                                                    data->spineRotationPercentagesSpeed);
}

void RobotController::OnMaxSpeedChanged() { RobotVisualController->SetMoveSpeedInMetersPerSeconds(MaxSpeed()); }

RootMotionController* RobotController::GetRootMotionController() {
    // Null until the spawn has built it, so callers have to test the result.
    return rootMotionController ? &*rootMotionController : nullptr;
}

void RobotController::UpdateForNoComponentComponents() {
    VehicleController::UpdateForNoComponentComponents();
    if (rootMotionController) rootMotionController->UpdateValue();
}

void RobotController::UpdateAnimatorRootMotion() {
    // Ownership can change while the robot lives, hence this is worked out again on each call.
    if (rootMotionController) rootMotionController->IsMine = Rooms::IsConnected() && IsMine();
}

void RobotController::ApplyState(const State& state) {
    Object().SetPosition(state.pos);
    Object().SetRotation(state.rot);
    RobotSpine->SetLocalRotation(state.tRotQ);
    // Vertical speed is left out, so a falling copy does not walk. Speeds of 0.4 along both x and
    // z give about 0.57 and move the legs; 0.3 along both gives about 0.42 and does not.
    RobotVisualController->ShowWalking(std::hypot(state.vel.x, state.vel.z) > SLOWEST_WALK);
}

} // namespace game
