#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace engine {
class Material;
} // namespace engine

namespace game {

/// Holds the materials that were made at run time, and lets go of them when a scene with this component starts.
class MaterialManager : public engine::Component {
public:
    static void RegisterMaterial(const engine::Asset<engine::Material>& material);

    void OnCreated() override { materialsRegistry->clear(); }

    BOOST_DESCRIBE_CLASS(MaterialManager, (engine::Component), (), (), ())

private:
    static inline engine::PerApp<std::vector<engine::Asset<engine::Material>>> materialsRegistry;
};

} // namespace game
