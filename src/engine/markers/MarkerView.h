#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "engine/render/Gizmos.h"

namespace engine {

/// Shows a developer what is invisible, in the scene that holds it: the markers of all components, `DebugLines`, and
/// the shapes of colliders.
class MarkerView : public Component {
public:
    static constexpr int LATE_ORDER = 2000; ///< when the cameras have moved

    std::string selected;    ///< name of the object whose components count as selected
    LayerMask physicsShapes; ///< the colliders of these layers are outlined

    /// All that it shows now.
    Gizmos Collect() const;

    void OnLateFrame() override { Collect().Draw(); }

    BOOST_DESCRIBE_CLASS(MarkerView, (Component), (selected, physicsShapes), (), ())
};

} // namespace engine
