#pragma once
#include "game/battle/bots/ai/TankBotAI.h"

namespace game {

class BotSettingsZR;

/// The mind of a bot on wheels: it eases off in bends and gives all on a climb. The vehicles' bundle must hold a
/// `BotSettingsZR`.
class TankBotAIZR : public TankBotAI {
public:
    using TankBotAI::Move;

    explicit TankBotAIZR(VehicleController& vehicle);

    void MyBotUpdate() override;
    void FindPositionToMove() override;
    void Move(bool forwards) override;

private:
    /// `way` is the direction to the next corner in its own axes.
    float ThrottleFor(const engine::Vector3& way) const;

    engine::Ref<BotSettingsZR> botSettings;
};

} // namespace game
