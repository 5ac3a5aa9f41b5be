#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/camera/ComponentTransformShiftBasedOnTargetTransformAndVelocity.h"
#include "game/battle/camera/ObstacleMoveAlongAxis.h"

namespace game {

/// Runs the movers of a robot's camera in their order, when the robot has its last pose of the frame.
class CameraMoversLateTickCaller : public engine::Component {
public:
    static constexpr int LATE_ORDER = BattleCamera::LATE_ORDER;

    std::vector<engine::Ref<ComponentTransformShiftBasedOnTargetTransformAndVelocity>> shiftsBasedOnVelocity;
    engine::Ref<ObstacleMoveAlongAxis> obstacleMove = engine::needed;

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(CameraMoversLateTickCaller, (engine::Component), (shiftsBasedOnVelocity, obstacleMove), (), ())
};

} // namespace game
