#pragma once
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"

namespace engine {
class Ui2dAnchor;
} // namespace engine

namespace game {

class WaitingIndicatorWrapper;

/// Asks the player to wait: one spinner, moved under what waits and parked when it is over.
class WaitingIndicatorBase : public engine::Component {
public:
    ENUM_IN_CLASS(ParentType, int, Default = 0, MapSelection = 1, Kits = 2)

    struct Parent {
        ParentType type = ParentType::Default;
        engine::Ref<engine::SceneObject> transform;

        BOOST_DESCRIBE_CLASS(Parent, (), (type, transform), (), ())
    };

    engine::Ref<WaitingIndicatorWrapper> wrapper;
    float circleSpeed = -1.5f; ///< degrees in a physics step; clockwise when negative
    std::vector<engine::Ref<engine::Ui2dAnchor>> anchors;
    std::vector<Parent> parents; ///< the known parking places

    /// Under the default parent when there is none. Showing it again only moves it; the last `Hide` wins.
    void Show(engine::SceneObject* parent = nullptr, std::optional<engine::Vector3> localPosition = {});
    void Hide();
    void SetActive(bool shown);
    bool IsShowed() const;
    engine::SceneObject* GetParent(ParentType type) const; ///< null when there is none

    void OnStarted() override;
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(WaitingIndicatorBase, (engine::Component), (wrapper, circleSpeed, anchors, parents), (), ())

protected:
    virtual void Rotate(engine::SceneObject& circle);

private:
    void MoveTo(engine::SceneObject* parent); ///< the default parent when none
};

} // namespace game
