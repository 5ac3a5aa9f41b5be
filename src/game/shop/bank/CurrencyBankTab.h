#pragma once
#include "engine/content/Template.h"
#include "game/shop/bank/BankTab.h"

namespace game {

/// The bank's list of gold or of silver, the largest amount first.
class CurrencyBankTab : public BankTab {
public:
    engine::Template<engine::SceneObject> tapjoyItem;      ///< stands first while the offer wall has something to show
    engine::Template<engine::SceneObject> freeVehicleItem; ///< stands last until the player owns that vehicle

    void CreateOrUpdateItems() override;
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(CurrencyBankTab, (BankTab), (tapjoyItem, freeVehicleItem), (), ())
};

} // namespace game
