#pragma once
#include "game/battle/bots/ai/BotBehaviour.h"

namespace game {

/// Easy prey: picks no fight, keeps its distance, and mostly hits back.
class TargetBehaviour : public BotBehaviour {
public:
    using BotBehaviour::BotBehaviour;
    float FindingTargetDelay() const override;
    float FindingPosDelay() const override;
    float FireDelay() const override;
    void FindTarget() override {}
    void OnDamage(int attackerId) override;
    engine::Routine Shoot() override;
};

/// Hunts the weakest and answers every hit.
class FighterBehaviour : public BotBehaviour {
public:
    using BotBehaviour::BotBehaviour;
    float FindingTargetDelay() const override;
    float FindingPosDelay() const override;
    float FireDelay() const override;
    bool WantRunAwayFromTarget() const override { return false; }
    void FindTarget() override;
    void OnDamage(int attackerId) override;
    engine::Routine Shoot() override;
};

/// Goes for the nearest, and for whoever crosses its sight.
class AgressorBehaviour : public BotBehaviour {
public:
    using BotBehaviour::BotBehaviour;
    float FindingTargetDelay() const override;
    float FindingPosDelay() const override;
    float FireDelay() const override;
    bool WantRunAwayFromTarget() const override { return false; }
    void FindTarget() override;
    void ReactOnEnemyInAimingZone(VehicleController& enemy) override;
    void OnDamage(int attackerId) override;
    engine::Routine Shoot() override;
};

} // namespace game
