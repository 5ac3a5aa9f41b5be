#pragma once
#include "game/battle/bots/ai/TankBotAI.h"

namespace game {

/// What a ground bot has for a mind on the clients that only show it: it neither steers nor fires.
class DummyTankBotAI : public TankBotAI {
public:
    using TankBotAI::TankBotAI;

    void OnStateChange() override {}
    engine::Vector3 FindRandomPointNearPosition(const engine::Vector3&, int) override { return {}; }
    void Move(bool) override {}
    void Move(float, float) override {}
    bool RotateToWaypoint() override { return false; }
    engine::Routine Fire() override { co_return; }

protected:
    engine::Routine PathUpdating() override { co_return; }
};

} // namespace game
