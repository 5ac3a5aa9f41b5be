#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"
#include "game/weapons/consumables/ConsumableEffectType.h"

namespace game {

struct ConsumableTypeAndEffectContainer {
    ConsumableEffectType EffectType = ConsumableEffectType::None;
    engine::Template<engine::SceneObject> Effect;

    BOOST_DESCRIBE_CLASS(ConsumableTypeAndEffectContainer, (), (EffectType, Effect), (), ())
};

/// The signs that rise above a robot when a consumable acts on it.
class ConsumableIconEffectLibrary {
public:
    /// The first one listed for this kind, or none.
    engine::Template<engine::SceneObject> FindEffect(ConsumableEffectType type) const {
        const auto found = std::ranges::find(Effects, type, &ConsumableTypeAndEffectContainer::EffectType);
        return found == Effects.end() ? engine::Template<engine::SceneObject>() : found->Effect;
    }

    std::vector<ConsumableTypeAndEffectContainer> Effects;

    BOOST_DESCRIBE_CLASS(ConsumableIconEffectLibrary, (), (Effects), (), ())
};

} // namespace game
