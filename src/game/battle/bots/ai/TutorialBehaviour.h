#pragma once
#include "game/battle/bots/ai/BotBehaviour.h"

namespace game {

/// The enemies of the training battle: they face the pupil and never fire.
class TutorialBehaviour : public TargetBehaviour {
public:
    explicit TutorialBehaviour(BotAI& botAI);
    float FindingPosDelay() const override;
    void FindTarget() override;
    void OnDamage(int attackerId) override;
    engine::Routine Shoot() override;

private:
    engine::Ref<VehicleController> myVehicle; ///< the local player's
};

} // namespace game
