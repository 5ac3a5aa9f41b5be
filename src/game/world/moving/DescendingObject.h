#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace game {

/// Its part sinks into the ground while a body is in the trigger on its object, and rises again afterwards.
class DescendingObject : public engine::Component {
public:
    float hidingRatio = 0.7f; ///< of the part's height
    float hidingSpeed = 3;    ///< metres a second
    engine::Ref<engine::SceneObject> moveablePart = engine::needed;
    engine::Template<engine::SceneObject> particleEffectTemplate; ///< when it has arrived below
    engine::Ref<engine::SceneObject> particleEffectPoint;         ///< the own position when none

    bool IsNeedHiding() const { return !visitors.empty() || (isHidingStarted && !isHidden); }
    bool IsNeedShowing() const { return visitors.empty() && isHidden; }

    void OnCreated() override;
    void OnFrame() override;
    void OnTriggerEntered(engine::Collider& other) override;
    void OnTriggerLeft(engine::Collider& other) override;

    BOOST_DESCRIBE_CLASS(DescendingObject, (engine::Component),
                         (hidingRatio, hidingSpeed, moveablePart, particleEffectTemplate, particleEffectPoint), (), ())

private:
    void Sink();
    /// True when it is there.
    bool MovePartTo(const engine::Vector3& destination);

    /// Not just a count: a collider that vanishes never leaves.
    std::vector<engine::Ref<engine::Collider>> visitors;
    engine::Vector3 startPosition{};
    float height = 0;
    bool isHidingStarted = false;
    bool isHidden = false; ///< until it is all the way up again
    bool isEffectPlayed = false;
};

} // namespace game
