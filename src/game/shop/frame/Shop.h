#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>
#include "engine/content/Template.h"
#include "engine/value/OrderedMap.h"
#include "game/core/events/Dispatcher.h"
#include "game/shop/actionboxes/ActionBoxClick.h"
#include "game/shop/frame/ShopItemCell.h"
#include "game/ui/state/ToggleBehaviourWithoutPagesBase.h"

namespace game {

namespace Http {
class Response;
} // namespace Http

/// A page of the hangar that sells catalogue entries: a strip of cells of which one is selected, and the steps that all
/// its purchases take. A shop derives from `ShopBase`. It changes neither balances nor what is owned: the server's
/// reply has done that before the shop hears of it.
class Shop : public engine::Component {
public:
    virtual std::string GuiPageName() const = 0;
    /// Builds the cells.
    virtual void FillPanel() {}

    bool IsInShop() const; ///< its page is shown
    bool IsShopFilled() const { return !Selectors.empty(); }
    ShopItemCell* FindCell(int itemId) const;
    std::shared_ptr<EntityData> SelectedItemData() const;
    /// Also tells of the one that is selected already. An id without a cell changes nothing.
    void SelectItem(int itemId);
    void RewindToSelectedToggle() { RewindTo(SelectedCell()); }
    void RewindTo(const ShopItemCell* cell);

    engine::Template<ShopItemCell> shopItemCellTemplate; ///< none where the cells stand in the scene
    engine::Ref<engine::Ui2dToggleGroup> toggleButtonGroup = engine::needed;
    engine::Ref<engine::Ui2dScrollArea> scrollableArea;
    engine::OrderedMap<int, engine::Ref<ShopItemCell>> Selectors; ///< by item id, in the order of the toggles

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Shop, (engine::Component), (shopItemCellTemplate, toggleButtonGroup, scrollableArea), (), ())

protected:
    using Fields = std::vector<std::pair<const char*, std::string>>;
    using Completion = engine::Callback<const Http::Response&>;

    virtual void OnPageChanged(EventId id, const EventInfo* info);
    virtual void OnOpen() {}
    virtual void OnClose() {}
    virtual void OnItemSelected();
    virtual void SetupActionBox() {}
    virtual void SendFilledEvent() {}

    ShopItemCell* SelectedCell() const;
    ToggleBehaviourWithoutPagesBase<int>& ToggleBehaviour();
    /// Replaces the strip's cells by one for each entry.
    void FillStrip(const std::vector<std::shared_ptr<EntityData>>& entries);
    /// Makes the cells of `Selectors` the toggles of the group.
    void ConnectToggles();
    void SelectFirstItem();
    /// With the sound of a selection while the page is shown.
    void AnnounceSelection(EventId id) const;

    // --- Purchases (Shop.Purchases.cpp)
    /// A request of any shop is in flight.
    static bool IsBusy();
    /// None when the click is not for this shop, or not now.
    std::optional<ActionBoxClick> ClickForThisShop(const EventInfo* info) const;
    /// False after offering VIP to a player who needs it for this entry.
    static bool CheckVip(const IShopItemData& item);
    /// Busy, and with the clicked button locked, until the reply. A reply that comes after the shop's end does nothing.
    /// `price` is what the page shows; what is only installed has none.
    void Post(const std::string& path, const Fields& fields, const std::optional<Price>& price,
              const ActionBoxClick& click, const Completion& success, const Completion& fail = {});
    static void ShowServerError(const Http::Response& response, engine::Callback<> closed = {});

    int lastClickedItemIdBeforeHidingWindow = 0;

private:
    void OnCatalogueChanged();
    void RedrawEndedDiscounts();

    std::optional<ToggleBehaviourWithoutPagesBase<int>> toggleBehaviour;
    float scrollPosition = -1; ///< as `GUIController::ScrollPanel` takes it
};

} // namespace game
