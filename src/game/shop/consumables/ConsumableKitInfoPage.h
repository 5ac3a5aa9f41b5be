#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "game/core/events/BusSubscriptions.h"
#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Ui2dItem;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class ConsumableKitInfo;
class DiscountRenderer;
class Factory;

/// What a kit holds and costs, and the button that buys it.
class ConsumableKitInfoPage : public HangarPage {
public:
    static constexpr const char* PAGE_NAME = "ConsumableKitInfoPage";
    static constexpr const char* PARAM_CONSUMABLE_KIT_INFO = "ConsumableKitInfo"; ///< a boxed `Kit`
    using Kit = std::shared_ptr<game::ConsumableKitInfo>;

    static void Open(const Kit& shownKit);
    /// The kit of which a `DiscountStateChanged` tells; none when it is about something else.
    static std::optional<int> KitOfDiscountEvent(const EventInfo* info);

    /// Or opens the bank. Ignored while another purchase is on its way.
    void Buy(int id);
    void OnBtnBuyConsumableKitClick();
    static void OnBtnCancelClick();

    void Create() override;
    void Show() override;
    void Hide() override { subscriptions.Clear(); }

    engine::Ref<Factory> factory = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblTitle = engine::needed;
    engine::Ref<DiscountRenderer> discountRenderer = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> vipObjects;
    engine::Ref<ActivatedUpDownButton> btnBuy = engine::needed;
    engine::Ref<engine::Ui2dItem> btnCancel = engine::needed;

    BOOST_DESCRIBE_CLASS(ConsumableKitInfoPage, (HangarPage),
                         (factory, lblTitle, discountRenderer, vipObjects, btnBuy, btnCancel), (), ())

private:
    void SetKit(const Kit& shownKit);
    void OnCatalogueChanged();
    void UpdateElements();
    void OnDiscountStateChanged(EventId id, const EventInfo* info);

    Kit kit; ///< the last one that it was opened with
    bool isWaitingServerAnswer = false;
    BusSubscriptions subscriptions;
};

} // namespace game
