#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"

namespace game {

class VehicleController;

/// Runs a battle. For now its clocks and who the player is in it.
class BattleController : public engine::Component, public Singleton<BattleController, SecondCopy::Replaces> {
public:
    static VehicleController* MyVehicle();
    static int MyPlayerId(); ///< -1 outside a battle
    static int MatchedTeam() { return *matchedTeam; }
    // Seconds of this battle by the own and by the network's clock.
    static float TimeInBattleEngine();
    static double TimeInBattleNetwork();

    engine::Ref<VehicleController> myVehicle;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    static inline engine::PerApp<int> matchedTeam{-1};
    double startTime = 0;        ///< game time
    double networkStartTime = 0; ///< network time
};

} // namespace game
