#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "game/data/GraphicsLevel.h"

namespace engine {
class Material;
} // namespace engine

namespace game {

/// The material of its object's mesh by graphics level. A pass of `QualityManager` that finds switchers applies them
/// and leaves all other materials alone.
class MaterialSwitcher : public engine::Component {
public:
    struct Setting {
        GraphicsLevel minGraphicsLevel = GraphicsLevel::lowQuality;
        engine::Asset<engine::Material> material;

        BOOST_DESCRIBE_CLASS(Setting, (), (minGraphicsLevel, material), (), ())
    };

    std::vector<Setting> settings;

    void Switch(GraphicsLevel graphicsLevel) { Apply(settings, graphicsLevel, Object()); }
    /// The first of the highest settings that the level reaches; without one the mesh keeps its material.
    static void Apply(const std::vector<Setting>& settings, GraphicsLevel graphicsLevel, engine::SceneObject& object);

    BOOST_DESCRIBE_CLASS(MaterialSwitcher, (engine::Component), (settings), (), ())
};

} // namespace game
