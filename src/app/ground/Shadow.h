#pragma once
#include "engine/core/SceneObject.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace ground {

/// A soft spot on whatever lies below, so that one sees where things stand.
class Shadow : public engine::Component {
public:
    float width = 1.4f;  ///< metres
    float height = 0.5f; ///< of the middle of its object above its place
    engine::Asset<engine::Mesh> spot = engine::needed;
    engine::Asset<engine::Material> paint = engine::needed;

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(Shadow, (Component), (width, height, spot, paint), (), ())
};

} // namespace ground
