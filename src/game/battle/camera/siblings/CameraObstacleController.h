#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"

namespace game {

/// Hides scenery that comes too close to the camera.
class CameraObstacleController : public engine::Component {
public:
    float radius = 0;                              ///< metres
    std::vector<std::string> hideOnlyNameContains; ///< empty: everything is hidden

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(CameraObstacleController, (engine::Component), (radius, hideOnlyNameContains), (), ())

private:
    bool IsExcluded(const engine::Collider& collider) const;

    std::vector<engine::Ref<engine::Collider>> storedColliders; ///< those that are hidden
};

} // namespace game
