#pragma once
#include "game/battle/bots/ai/BotAI.h"

namespace game {

/// What the minds of all flying bots share: they never get stuck, steer in every frame, and work the trigger
/// from `Shooting` alone.
class FlyingBotAI : public BotAI {
public:
    using BotAI::BotAI;
    using BotAI::Move;

    void Move(float /*speed*/, float /*rotSpeed*/) override {}
    bool RotateToWaypoint() override { return false; }
    engine::Routine Fire() override { co_return; }
    void OnStateChange() override {}

    bool TargetIsInFront() const;
    /// A place near its target, drawn once for each target.
    virtual engine::Vector3 TargetPosition() const = 0;

protected:
    // Both run, so the destination changes twice in each pause.
    engine::Routine FindingPosition() override;
    engine::Routine PathUpdating() override { return FindingPosition(); }
    engine::Routine CheckingIfStuck() override { co_return; }
    void FindPathExecutor() override {}

    engine::Routine NormalStateUpdating() override;
    engine::Routine OneShotStateUpdating() override { return NormalStateUpdating(); }
    engine::Routine TakingBonusStateUpdating() override { return NormalStateUpdating(); }
    engine::Routine RevengeStateUpdating() override;
    engine::Routine StopStateUpdating() override;
    engine::Routine StuckStateUpdating() override { co_return; }

    /// A living target, and `dirToTargetNormalized` within a few degrees of the nose.
    bool IsTargetDeadAhead() const;
    /// Whole metres, each below its `reach` and not below minus that.
    static engine::Vector3 RandomOffset(const glm::ivec3& reach);
    /// Its z is never positive.
    static engine::Vector3 RandomOffsetBehind(float length);

    engine::Vector3 dirToTargetNormalized{};
};

} // namespace game
