#pragma once
#include "game/tutorial/hangar/Tutorial.h"

namespace game {

class ShopItemCell;

/// Base of the steps that lead into a shop, to its Buy button, and back to the battle button.
class PurchaseTutorial : public Tutorial {
protected:
    bool IsBattleTutor() const override { return true; }
    float CharacterYOffset() const override { return -525; }
    float MessageXOffset() const override { return -100; }
    float MessageYOffset() const override { return -50; }

    /// Its tutorial is the last one that was completed, and its page is shown.
    bool IsJustCompleted() const;

    /// The guide with his message, and an arrow at a button of the main menu. None without the guide.
    PartTask InstantiateInvitation(std::string messageKey, engine::Ref<engine::SceneObject> shopButton,
                                   std::optional<engine::Vector3> point = {});
    engine::Ref<engine::SceneObject> ModuleBuyButton() const;
    /// From the left; none without a button.
    engine::Task<> InstantiateBuyArrow(engine::Ref<engine::SceneObject> button);
    engine::Task<> InstantiateBattleArrow();
    /// Replaces the arrow over a shop's cell, with which it scrolls; none without a cell.
    engine::Task<> TryInstantiateArrow(engine::Ref<ShopItemCell> cell);
    /// The plain refresh, which also switches that arrow: it hangs outside the wrapper.
    engine::Routine RefreshArrows();
    engine::Routine RefreshBattleArrow();

private:
    engine::Ref<engine::SceneObject> arrow;
};

} // namespace game
