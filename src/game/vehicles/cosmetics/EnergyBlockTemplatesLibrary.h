#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"
#include "game/vehicles/cosmetics/EnergyBlockType.h"

namespace game {

struct EnergyBlockTemplateContainer {
    Bodykits::EnergyBlockType BlockType = Bodykits::EnergyBlockType::None;
    engine::Template<engine::SceneObject> BlockTemplate = engine::needed;

    BOOST_DESCRIBE_CLASS(EnergyBlockTemplateContainer, (), (BlockType, BlockTemplate), (), ())
};

/// How each type of energy block looks; that of `None` is what an empty slot shows.
class EnergyBlockTemplatesLibrary {
public:
    std::vector<EnergyBlockTemplateContainer> energyBlockTemplateContainers;

    /// None, with an error line, unless the type is listed exactly once.
    engine::Template<engine::SceneObject> GetTemplateByType(Bodykits::EnergyBlockType type) const;

    BOOST_DESCRIBE_CLASS(EnergyBlockTemplatesLibrary, (), (energyBlockTemplateContainers), (), ())
};

} // namespace game
