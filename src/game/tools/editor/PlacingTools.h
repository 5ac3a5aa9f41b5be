#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layers.h"

namespace engine {
class MeshRenderer;
} // namespace engine

namespace game {

/// Moves meshes together, so that the box around them has its middle at this object in x and y.
class Centerer : public engine::Component {
public:
    std::vector<engine::Ref<engine::MeshRenderer>> renderers;
    glm::vec3 center{}; ///< of that box, before the last move

    void AlignObjects();

    BOOST_DESCRIBE_CLASS(Centerer, (engine::Component), (renderers, AlignObjects), (), ())
};

/// Drops its object along its own down axis onto the ground, if there is any within a kilometre.
class ToCollider : public engine::Component {
public:
    engine::LayerMask TerrainLayer;

    void MoveToColliderDown();

    BOOST_DESCRIBE_CLASS(ToCollider, (engine::Component), (TerrainLayer, MoveToColliderDown), (), ())
};

} // namespace game
