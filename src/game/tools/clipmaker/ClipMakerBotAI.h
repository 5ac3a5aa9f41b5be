/*
 * A bot's mind with its own judgement taken out. It inherits from TankBotAI, but the routines for
 * aiming, path finding and the states are replaced by one that ends after a frame. It also serves
 * as a unit of a group, to which it reports its object's name and position.
 */
#pragma once
#include "game/battle/bots/ai/TankBotAI.h"
#include "game/tools/clipmaker/group/SituationAI.h"

namespace game {

class SpawnZGM;

/// The mind of a member of the cast: it decides nothing, so only its tasks move, turn and fire it.
class ClipMakerBotAI : public TankBotAI, public BotGroupAI::IUnitAI {
public:
    using TankBotAI::TankBotAI;

    engine::Ref<SpawnZGM> Spawner; ///< none until one has attached its vehicle

    std::string Name() const override { return Object().name; }
    engine::Vector3 Position() const override { return OwnPosition(); }
    // The group sees team 0 and a living unit, whatever becomes of the vehicle.
    int TeamID() const override { return 0; }
    bool IsDestroyed() const override { return false; }

    void Stop() { Move(0, 0); }
    void FindPositionToMove() override {}
    // Compares addresses, so only this bot's own NormalState object gets through; a request for
    // another state is dropped silently.
    void SetState(BotState& newState, bool saveCurrentState) override {
        if (&newState == &NormalState) TankBotAI::SetState(newState, saveCurrentState);
    }

protected:
    engine::Routine CheckingIfStuck() override { return Idle(); }
    engine::Routine Aiming() override { return Idle(); }
    engine::Routine FindingPosition() override { return Idle(); }
    engine::Routine PathUpdating() override { return Idle(); }
    engine::Routine NormalStateUpdating() override { return Idle(); }
    engine::Routine OneShotStateUpdating() override { return Idle(); }
    engine::Routine RevengeStateUpdating() override { return Idle(); }
    engine::Routine StopStateUpdating() override { return Idle(); }
    engine::Routine StuckStateUpdating() override { return Idle(); }
    engine::Routine TakingBonusStateUpdating() override { return Idle(); }

private:
    // The co_yield is what makes this a coroutine; without it the body would have to return a
    // Routine itself.
    engine::Routine Idle() { co_yield engine::NextFrame; }
};

} // namespace game
