#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace game {

/// Lets an effect travel with a muzzle or a missile without becoming its child, which would die with it.
class EffectMover : public engine::Component {
public:
    /// The effect keeps the offset that it has now. Null lets go.
    void SetTarget(engine::SceneObject* newTarget, bool keepRotationOfTarget);
    /// From now on it faces this point of the world while it has a target.
    void SetPointForLook(const engine::Vector3& point);
    void Move();

    void OnLateFrame() override { Move(); }

    BOOST_DESCRIBE_CLASS(EffectMover, (engine::Component), (), (), ())

private:
    engine::Ref<engine::SceneObject> target;
    engine::Vector3 localPositionToTarget{};
    engine::Vector3 pointForLook{};
    bool needKeepRotationOfTarget = false;
    bool needLookInPoint = false;
};

} // namespace game
