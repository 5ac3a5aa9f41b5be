#pragma once
#include "engine/core/Component.h"

namespace game {

class InventoryBase;

/// The battle slots on the main menu, from the time when the player has learnt to go into battle.
class BarController : public engine::Component {
public:
    void OnCreated() override;

    engine::Ref<engine::SceneObject> panel = engine::needed;
    engine::Ref<InventoryBase> consumaPanel = engine::needed;
    engine::Ref<InventoryBase> superWeaponsPanel;
    engine::Ref<engine::SceneObject> superWeaponIndicator = engine::needed; ///< shown while that slot is free

    BOOST_DESCRIBE_CLASS(BarController, (engine::Component),
                         (panel, consumaPanel, superWeaponsPanel, superWeaponIndicator), (), ())

private:
    void Init();
    void UpdateIndicator();
};

} // namespace game
