#pragma once
#include "engine/core/SceneObject.h"

namespace game {

/// Where a shield sits on a robot, and how large it is.
class ShieldPointInfo : public engine::Component {
public:
    engine::Ref<engine::SceneObject> ShieldPoint = engine::needed;
    glm::vec3 ShieldSize{1, 1, 1}; ///< the local scale of the visible shield

    BOOST_DESCRIBE_CLASS(ShieldPointInfo, (engine::Component), (ShieldPoint, ShieldSize), (), ())
};

} // namespace game
