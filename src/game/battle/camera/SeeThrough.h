#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace engine {
class MeshRenderer;
} // namespace engine

namespace game {

/// Lets the player always see his own vehicle: whatever stands between it and this camera thins out.
class SeeThrough : public engine::Component {
public:
    float opacity = 0.15f;  ///< of what is in the way
    float fadeTime = 0.25f; ///< seconds

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(SeeThrough, (engine::Component), (opacity, fadeTime), (), ())

private:
    struct Obstacle {
        engine::Ref<engine::MeshRenderer> renderer;
        double lastInWay;
    };

    void LookForObstacles();
    void Note(const std::vector<engine::MeshRenderer*>& inWay);

    std::vector<Obstacle> obstacles; ///< those that are not quite solid
    std::size_t nextPoint = 0;
    double nextLook = 0;
};

} // namespace game
