#pragma once
#include "engine/core/PerApp.h"
#include "game/tutorial/purchases/PurchaseTutorial.h"

namespace game {

/// Points at the main menu's button of the vehicles, for a player who can pay for his second one. Base of the steps of
/// that purchase, which stand in the hangar's scene.
class GoToVehicleShopTutorial : public PurchaseTutorial {
public:
    static bool HasOtherVehicles(); ///< more than one besides the free one
    /// Recommends the catalogue's first vehicle for gold, or else its first one for silver.
    static void CheckMoney();

    // As `CheckMoney` last found.
    static inline engine::PerApp<int> NeededShopVehicleCellId{0};
    static inline engine::PerApp<bool> HasEnoughMoneyToBuyVehicle{false};

    bool IsActive() const override;
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(GoToVehicleShopTutorial, (Tutorial), (), (), ())

protected:
    /// Its turn has come, its page is shown, and he can pay.
    bool IsVehicleDue() const { return Tutorial::IsActive() && *HasEnoughMoneyToBuyVehicle; }
    virtual TutorialPages Page() const { return TutorialPages::MainMenu; }
    void Init() override;
    engine::Task<> InstantiateTutorialParts() override;
    engine::Routine RefreshingRoutine() override { return RefreshOver({}, VoiceEventKey::BuyNewVehicleLesson); }
};

} // namespace game
