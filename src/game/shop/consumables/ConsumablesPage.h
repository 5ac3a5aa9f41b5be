#pragma once
#include <vector>

#include "engine/value/Enum.h"
#include "game/core/events/EventId.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Ui2dItem;
class Ui2dToggleGroup;
} // namespace engine

namespace game {

class EventInfo;
class Factory;
class InventoryBase;
class PanelBase;
class RemindersConsumables;
class SaleSticker;
class SuperWeaponInfo;

/// The last step before a battle: the player buys consumables, kits and super weapons, and fills his slots.
class ConsumablesPage : public HangarPage, public Singleton<ConsumablesPage, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE_NAME = "ConsumablesPage";
    /// As `GameData::PrevPage`: the page was opened from there, so it leads back instead of into a battle.
    static constexpr const char* PREV_PAGE_NAME = "MainMenu";
    ENUM_IN_CLASS(Tab, int, Consumables = 0, Kits = 1, SuperWeapons = 2)

    /// Buys one pack, or opens the bank. Ignored while another purchase is on its way.
    void BuyConsumable(int id, const engine::Callback<>& beforeRequest = {}, engine::Callback<> afterResult = {});
    /// Whether the player may buy it; if not, he is asked to become a VIP.
    static bool PassesVipCheck(int consumableId);
    /// For the consumable or kit that he wanted.
    static void OfferVip(int wantedId);

    void SetTab(Tab tab);
    bool IsTabSelected(Tab tab) const;
    /// The player takes anything into the battle: an item, a camouflage or a decal (RemindersConsumables.cpp).
    bool IsConsumables() const;
    static void SaveInventoryPanelsContentToProfile();
    /// What Back does first. False when no window was open.
    bool CloseOpenWindow();

    void OnClick(engine::Ui2dItem& button);
    void OnTabChanged();

    void Create() override;
    void Destroy() override { ReleaseInstance(); }
    void Init() override;
    void Show() override;
    void Hide() override { SaveInventoryPanelsContentToProfile(); }

    engine::Ref<engine::Ui2dToggleGroup> tabs = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> pages; ///< one for each tab
    engine::Ref<engine::SceneObject> buttonToBattle = engine::needed;
    engine::Ref<engine::SceneObject> buttonToOk = engine::needed;
    engine::Ref<Factory> consumablesFactory = engine::needed;
    engine::Ref<Factory> kitsFactory;
    engine::Ref<Factory> superWeaponsFactory;
    engine::Ref<SaleSticker> consumableKitsTabSaleSticker = engine::needed;
    engine::Ref<InventoryBase> inventoryPanel = engine::needed;
    engine::Ref<InventoryBase> superWeaponsInventoryPanel;
    engine::Ref<engine::SceneObject> superWeaponIndicator = engine::needed; ///< shown while that slot is empty
    engine::Ref<RemindersConsumables> remindersWindows = engine::needed;
    engine::Ref<SuperWeaponInfo> infoWindows = engine::needed;
    engine::Ref<PanelBase> decalPanel = engine::needed;
    engine::Ref<PanelBase> camuflagePanel = engine::needed;

    BOOST_DESCRIBE_CLASS(ConsumablesPage, (HangarPage),
                         (tabs, pages, buttonToBattle, buttonToOk, consumablesFactory, kitsFactory, superWeaponsFactory,
                          consumableKitsTabSaleSticker, inventoryPanel, superWeaponsInventoryPanel,
                          superWeaponIndicator, remindersWindows, infoWindows, decalPanel, camuflagePanel, OnClick,
                          OnTabChanged),
                         (), ())

private:
    void OnCatalogueChanged();
    void UpdateElements();
    void UpdateIndicator();
    void OnDiscountStateChanged(EventId id, const EventInfo* info);

    bool isWaitingServerAnswer = false;
};

} // namespace game
