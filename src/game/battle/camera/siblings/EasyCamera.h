#pragma once
#include "engine/core/Component.h"

namespace engine {
class Camera;
} // namespace engine

namespace game {

/// Gives the camera on its object the view of another.
class EasyCamera : public engine::Component {
public:
    void Set(const engine::Camera& sourceCamera);

    BOOST_DESCRIBE_CLASS(EasyCamera, (engine::Component), (), (), ())
};

} // namespace game
