#pragma once
#include "game/shop/frame/ShopBase.h"
#include "game/shop/modules/ModuleShopItemCell.h"

namespace game {

class ActivationScript;

/// The armory: sells the next level of each module of the installed vehicle. A level is delivered after a time, or at
/// once for gold or a video; a vehicle awaits one module at most. Its buttons are those of `HangarModuleWindow`.
class ModuleShop : public ShopBase<ModuleShop, ModuleShopItemCell> {
public:
    static constexpr const char* PAGE_NAME = "Armory";

    std::string GuiPageName() const override { return PAGE_NAME; }
    void FillPanel() override;

    ModuleType ModuleInViewType() const; ///< `None` before the shop is filled
    const ModuleData* ModuleInViewData() const;
    static ModuleType AwaitedModule(); ///< of the installed vehicle
    void SelectModule(ModuleType type) { SelectItem(static_cast<int>(type)); }
    void FocusOnAwaitedModule();

    void BuySelectedModule();
    /// At once, for gold.
    void DeliverModule();
    /// Raises the awaited module in the game's profile. The server does the same to its own without being told.
    void ChangeModuleManually();
    static void OnModuleReceived(int vehicleId, ModuleType moduleType);

    std::vector<engine::Ref<ModuleShopItemCell>> moduleButtons;
    engine::Ref<ActivationScript> upgradeIndicator; ///< switched off when a video has brought a module

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ModuleShop, (Shop), (moduleButtons, upgradeIndicator), (), ())

protected:
    void OnItemSelected() override;

private:
    void OnModuleBought(ModuleType type, const Price& price);
    void OnWatchedRewardedVideoServerResponse(EventId id, const EventInfo* info);
    /// Takes the awaited module when its time has come, else books that second with the ticker.
    void AwaitDelivery();
    void StopAwaiting();
};

} // namespace game
