#pragma once
#include <optional>

#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dPoint.h"

namespace engine {

/// Holds its children at one point of the screen; they keep their local places.
class Ui2dAnchor : public Component {
public:
    Ui2dPoint anchor = Ui2dPoint::MiddleCenter; ///< moved at the next frame
    Ref<Camera> camera;                         ///< whose screen; written by `SetCamera`

    /// Places the anchor at once.
    void SetCamera(Camera* newCamera);

    void OnEnabled() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Ui2dAnchor, (Component), (anchor, camera), (), ())

private:
    void Place();
};

} // namespace engine
