/*
 * Checks three services that answer through static calls, with each test starting in an app of its
 * own. What an answer depends on, such as a stored number, a manager in the scene or the products
 * of a store, is missing at first and then added step by step.
 */
#include "engine/storage/Prefs.h"
#include "engine/ui2d/Ui2dFont.h"
#include "game/boot/AdviceManager.h"
#include "game/boot/VersionsBasedChangesManager.h"
#include "game/localization/PriceLocalizationAgent.h"
#include "game/shop/bank/IAPManager.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

using BootServices = AppFixture;

TEST_F(BootServices, AMigrationRunsOnce) {
    using Type = VersionBasedChangeType;
    // Free is granted on each call and leaves no trace in the preferences. The other change is
    // granted once, and the stored number refuses it from then on.
    EXPECT_TRUE(VersionsBasedChangesManager::CheckNeedForChange(Type::Free));
    EXPECT_FALSE(Prefs::Has("VersionsBasedChangesManagerData"));
    EXPECT_TRUE(VersionsBasedChangesManager::CheckNeedForChange(Type::HiQualitySettingsToNormal));
    EXPECT_FALSE(VersionsBasedChangesManager::CheckNeedForChange(Type::HiQualitySettingsToNormal));
    EXPECT_EQ(Prefs::Int("VersionsBasedChangesManagerData"), 1);
    EXPECT_TRUE(VersionsBasedChangesManager::CheckNeedForChange(Type::Free));
}

TEST_F(BootServices, AdviceNeedsItsManager) {
    EXPECT_EQ(AdviceManager::GetRandomAdvice(), "");
    EXPECT_TRUE(
        app.log.Has("Cant get advice, some var not defined. instance = NULL,advices = NULL, advices.Count = 0,"));
}

TEST_F(BootServices, PricesComeFromTheStoreWhenItAnswers) {
    EXPECT_EQ(PriceLocalizationAgent::GetLocalizedString("gold"), "");
    const auto store = std::make_shared<StoreController>();
    app.Create("Store").Add<IAPManager>().OnInitialized(store);
    // The store is connected but has no products yet. They are added afterwards to the same shared
    // object, so the price has to be looked up at each call and not kept from the start.
    EXPECT_EQ(PriceLocalizationAgent::GetLocalizedString("gold"), "");
    store->products = {{"gold", "gold", true, "Gold", "4,99 €", 4.99, "EUR"}};
    EXPECT_EQ(PriceLocalizationAgent::GetLocalizedString("gold"), "4,99 €");
}

} // namespace
