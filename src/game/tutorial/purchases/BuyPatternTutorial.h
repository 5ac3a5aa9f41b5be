#pragma once
#include "game/tutorial/purchases/GoToPatternShopTutorial.h"
#include "game/tutorial/purchases/SingleStep.h"

namespace game {

/// Points at the Buy button while the selected camouflage is open to the player.
class BuyPatternTutorial : public SingleStep<BuyPatternTutorial, GoToPatternShopTutorial> {
public:
    /// A camouflage was bought while this step existed; false without the step.
    static bool JustReceivedCamouflage() { return HasInstance() && Instance()->justReceivedCamouflage; }

    bool IsActive() const override;
    void OnCreated() override;

protected:
    TutorialPages Page() const override { return TutorialPages::PatternShop; }
    engine::Task<> InstantiateTutorialParts() override;
    engine::Routine RefreshingRoutine() override { return RefreshArrows(); }

private:
    void OnCamouflageBought() { justReceivedCamouflage = true; }

    bool justReceivedCamouflage = false;
};

} // namespace game
