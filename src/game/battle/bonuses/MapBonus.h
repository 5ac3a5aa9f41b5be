#pragma once
#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace game {

class BonusItem;

/// Marks a bonus as one of the map, and hides it behind an effect until its time has come.
class MapBonus : public engine::Component {
public:
    engine::Template<engine::SceneObject> appearanceEffect;

    void Show();
    void CheckAppearance();
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(MapBonus, (engine::Component), (appearanceEffect), (), ())

private:
    engine::Ref<BonusItem> bonusItem;
    engine::Ref<engine::SceneObject> shownEffect;
};

} // namespace game
