#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "engine/render/Camera.h"

namespace engine {

/// Makes the camera beside it show the interface: always 1280 units across, from x = 0; how much of the height is seen
/// around the middle of the 720 follows from the screen's shape.
class Ui2dCamera : public Component {
public:
    static constexpr Vector2 NATIVE_SIZE{1280, 720};

    struct Extents {
        float xMin;
        float yMin; ///< 0 at 16:9, negative on taller screens
        float xMax;
        float yMax;

        bool operator==(const Extents&) const = default;
    };
    /// The visible part of the interface's world.
    Extents ScreenExtents() const { return ExtentsOf(*camera); }
    /// The same for any camera that shows the interface.
    static Extents ExtentsOf(const Camera& camera);

    Camera& EngineCamera() const { return *camera; }

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Ui2dCamera, (Component), (), (), ())

private:
    Ref<Camera> camera;
};

} // namespace engine
