#pragma once
#include <vector>

#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"

namespace engine {
class Ui2dAnchor;
} // namespace engine

namespace game {

/// What one step of the hangar's tutorials stands on.
class TutorialHolder : public engine::Component {
public:
    /// Places in `anchors`.
    enum class CamAnchors { lowerLeft, middleLeft, upperLeft, lowerCenter, middleCenter, upperCenter };

    engine::Ref<engine::SceneObject> wrapper = engine::needed; ///< holds all that the step shows
    std::vector<engine::Ref<engine::Ui2dAnchor>> anchors;

    BOOST_DESCRIBE_CLASS(TutorialHolder, (engine::Component), (wrapper, anchors), (), ())
};

} // namespace game
