#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "game/core/events/EventInfo.h"

namespace game {

class InventoryBase;

/// The battle slots on the main menu, from the time when the player has learnt to go into battle, and while nobody asks
/// them to hide.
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
    void OnHideRequest(EventId id, const EventInfo* info);

    std::vector<engine::Ref<engine::Referable>> hiders;
};

} // namespace game
