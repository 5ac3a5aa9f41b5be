#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Rotations.h"
#include "engine/math/Vectors.h"
#include "game/world/scenery/CrashableObjectBase.h"

namespace engine {
class Renderer;
class RigidBody;
} // namespace engine

namespace game {

/// A tree or a pole: it tips over, away from what hit it, and is gone a little later. Its stump stays.
class CrashableObjectTree : public CrashableObjectBase {
public:
    static constexpr float TRUNK_HIDING_DURATION = 5; ///< seconds
    static constexpr float ADDITIONAL_FORCE_AMOUNT_MIN = 75;
    static constexpr float ADDITIONAL_FORCE_AMOUNT_MAX = 200;

    engine::Ref<engine::SceneObject> stump; ///< switched off until the crash
    std::vector<engine::Ref<engine::SceneObject>> objectsToHide;
    std::vector<engine::Ref<engine::Component>> componentsToActivate;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(CrashableObjectTree, (CrashableObjectBase), (stump, objectsToHide, componentsToActivate), (),
                         ())

protected:
    void CrashItself(engine::Collider* collider) override;
    void RestoreItself() override;

private:
    void Push(const engine::Collider* collider);
    engine::Routine TrunkHiding();

    engine::Ref<engine::RigidBody> rigidbody;
    engine::Ref<engine::Renderer> renderer;
    engine::RoutineHandle trunkHidingRoutine;
    Remains remains;
    engine::Vector3 standingPosition{};
    engine::Quaternion standingRotation{};
};

} // namespace game
