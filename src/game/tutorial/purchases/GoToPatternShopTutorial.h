#pragma once
#include "engine/core/PerApp.h"
#include "game/tutorial/purchases/PurchaseTutorial.h"

namespace game {

/// Points at the main menu's button of the camouflages, for a player who has none and can pay for one. Base of the
/// steps of the first camouflage.
class GoToPatternShopTutorial : public PurchaseTutorial {
public:
    /// The one that comes with the free vehicle does not count while that is installed.
    static bool HasCamouflage();
    /// Recommends the cheapest one for silver, or else for gold, in `NeededPatternCellId`.
    static bool HasEnoughMoneyToBuyCamouflage();

    static inline engine::PerApp<int> NeededPatternCellId{0};
    static inline engine::PerApp<bool> CanBuySelectedCamouflage{false}; ///< as `BuyPatternTutorial` last found

    bool IsActive() const override;

protected:
    /// Its turn has come, its page is shown, and he lacks a camouflage that he could pay for.
    bool IsCamouflageDue() const;
    virtual TutorialPages Page() const { return TutorialPages::MainMenu; }
    void Init() override;
    engine::Task<> InstantiateTutorialParts() override;
    engine::Routine RefreshingRoutine() override;
};

} // namespace game
