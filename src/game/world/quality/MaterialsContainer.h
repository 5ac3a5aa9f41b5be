#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"

namespace engine {
class Material;
class Shader;
} // namespace engine

namespace game {

/// Gives the renderers below its object one own copy of each material, to be changed together. Objects tagged
/// "IgnoreMaterial" are left out.
class MaterialsContainer : public engine::Component {
public:
    using List = std::vector<engine::Asset<engine::Material>>;

    /// The copies, made at the first use.
    const List& Materials();
    List GetMaterials(const engine::Asset<engine::Shader>& shader);

    BOOST_DESCRIBE_CLASS(MaterialsContainer, (engine::Component), (), (), ())

private:
    void Init();

    List processMaterials;
};

} // namespace game
