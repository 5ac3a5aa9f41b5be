#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"
#include "game/data/Price.h"
#include "game/hangar/pages/HangarPage.h"

namespace engine {
class Ui2dTextMesh;
class Ui2dToggleGroup;
} // namespace engine

namespace game {

class IBankTabPageController;
template <class T>
class ToggleBehaviourWithPagesEnum;

/// The page where gold, silver, VIP time and kits are bought in the device's store. It is built when the store is
/// ready.
class Bank : public HangarPage, public Singleton<Bank, SecondCopy::Replaces> {
public:
    ENUM_IN_CLASS(Tab, int, Gold = 0, Silver = 1, Vip = 2, Kits = 3)

    static constexpr const char* PAGE_NAME = "Bank";
    // Window data
    static constexpr const char* PARAM_TAB = "Tab";
    static constexpr const char* PARAM_BRIMVALE_INAPP_ID = "BrimvaleProductID"; ///< scrolled into view

    static bool IsInitialized() { return HasInstance() && Instance()->isInitialized; }
    static bool ItsTimeToShowNewbieKits();
    static Tab CurrencyToTab(PriceCurrency currency);
    /// Only an error line until the bank is built. The voice says that the money is not enough.
    static void GoToBank(Tab tab, bool addToHistory = true, bool voiceRequired = false);
    static void GoToBank(PriceCurrency currency, bool addToHistory = true, bool voiceRequired = false);
    /// Opens the page with that product in view.
    static void GoToLot(Tab tab, const std::string& productId);

    Tab CurrentTab() const;
    /// The latest other tab that was selected since the page opened.
    std::optional<Tab> PreviousTab() const;
    void SetNeededBankLot(PriceCurrency currency, const std::string& productId);
    /// Without kits their tab is hidden, and left.
    void UpdateKitsTabState();

    engine::Ref<engine::Ui2dToggleGroup> tabsGroup = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> tabPages; ///< a `BankTab` for each `Tab`
    engine::Ref<engine::Ui2dTextMesh> lblAdsFree;
    engine::Ref<engine::SceneObject> buttons; ///< hidden while the VIP tab is shown

    void Create() override;
    void Destroy() override;
    void Init() override;
    void Show() override;
    void Hide() override;
    void ProfileChanged() override { UpdateAdsFreeLabel(); }

    BOOST_DESCRIBE_CLASS(Bank, (HangarPage), (tabsGroup, tabPages, lblAdsFree, buttons), (), ())

private:
    using TabBehaviourBank = ToggleBehaviourWithPagesEnum<Tab>;

    IBankTabPageController* Controller(Tab tab) const; ///< may be null
    int KitsCount() const;
    void CreateBankFrames();
    void OnBankInitialized();
    void OfferKitsAfterBattle();
    void UpdateAdsFreeLabel();

    /// Hangar entries since the bank last opened itself.
    static inline engine::PerApp<int> counterForShowingNewbieKitsAfterBattle{0};

    bool isInitialized = false;
    std::shared_ptr<TabBehaviourBank> toggleBehaviour;
};

} // namespace game
