/*
 * Decides whether the player should be led to his first camouflage, chooses the one to recommend
 * and invites him to the shop. The choice is a side effect of the money test: it is left in
 * NeededPatternCellId, where the later selection step finds it. IsCamouflageDue holds the
 * conditions shared with that step.
 */
#include "game/tutorial/purchases/GoToPatternShopTutorial.h"

#include "game/community/scores/ScoresController.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/tutorial/purchases/GoToBattleAfterModuleUpgradeTutorial.h"
#include "game/ui/buttons/MainMenuButtons.h"

namespace game {

using namespace engine;

bool GoToPatternShopTutorial::HasCamouflage() {
    if (ProfileInfo::InstalledVehicle() == GameData::CurGameFreeVehicleId()) {
        const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
        // With the free vehicle installed only its own camouflages are counted: one owned gives
        // false, two give true, and missing upgrades give false.
        return upgrades && upgrades->ownedCamouflages.size() > 1;
    }
    return std::ranges::any_of(*ProfileInfo::vehicleUpgrades,
                               [](const auto& vehicle) { return !vehicle.second->ownedCamouflages.empty(); });
}

bool GoToPatternShopTutorial::HasEnoughMoneyToBuyCamouflage() {
    // The order of the currencies is the order of preference: the first one whose cheapest pattern
    // he can pay for wins.
    for (const PriceCurrency currency : ValuesOf<PriceCurrency>()) {
        const PatternData* cheapest = nullptr;
        Price lowest;
        for (const auto& pattern : *GameData::patternsSortedByPosition) {
            const Price price = pattern->GetPriceForCurrentVehicleGroup();
            // Only a strictly lower price replaces the candidate, so of the prices 300, 200, 200
            // the second pattern is kept and a tie goes to the earlier position.
            if (price.currency != currency || pattern->IsForVip() || (cheapest && price.value >= lowest.value))
                continue;
            cheapest = pattern.get();
            lowest = price;
        }
        // Testing the cheapest is enough, as whoever can't pay for it can't pay for a dearer one
        // in the same currency.
        if (!cheapest || !lowest.PlayerHasThisMoney()) continue;
        *NeededPatternCellId = cheapest->Id();
        return true;
    }
    // NeededPatternCellId keeps its earlier value here, so it means something only after a true
    // result.
    return false;
}

bool GoToPatternShopTutorial::IsCamouflageDue() const {
    // The money test stands last because it also writes the recommendation, which is thus left
    // alone when the step is not due.
    return Tutorial::IsActive() && !HasCamouflage() && HasEnoughMoneyToBuyCamouflage();
}

// A fresh upgrade is first tried in a battle.
bool GoToPatternShopTutorial::IsActive() const {
    return IsCamouflageDue() &&
           !(GoToBattleAfterModuleUpgradeTutorial::HasInstance() && BuyModuleUpgradeTutorial::JustReceivedModule());
}

void GoToPatternShopTutorial::Init() {
    Tutorial::Init();
    // Page() is virtual, so a derived step teaches the same tutorial on its own page.
    Teach(Tutorials::buyCamouflage, Page());
}

Task<> GoToPatternShopTutorial::InstantiateTutorialParts() {
    StartTask(InstantiateInvitation("tutorialMessage_3", MenuButtons().patternShopBtn));
    co_return;
}

Routine GoToPatternShopTutorial::RefreshingRoutine() {
    return RefreshOver({typeid(ScoresController)}, VoiceEventKey::BuyCamouflageLesson);
}

} // namespace game
