#pragma once
#include <initializer_list>
#include <vector>

#include "engine/core/Routine.h"

namespace game {

class BotAI;

/// The routines that run side by side in a bot's mind, in the order in which they are started.
enum class BotRoutine {
    PathUpdating,
    CheckingIfStuck,
    Aiming,
    GettingClosestVehicle,
    GettingClosestBonus,
    FindingOneShotEnemy,
    FindTarget,
    Shooting,
    FindingPosition,
};
inline constexpr std::size_t BOT_ROUTINE_COUNT = 9;

/// What a bot is busy with: which of its routines rest meanwhile, and the updater that steers.
class BotState {
public:
    using Updater = engine::Routine (BotAI::*)();

    BotState(BotAI& botAI, Updater updater, std::initializer_list<BotRoutine> paused)
        : botAI(botAI), updater(updater), paused(paused) {}
    BotState(const BotState&) = delete;
    virtual ~BotState() = default;

    virtual void OnStart();

protected:
    void RunRoutines();

    BotAI& botAI;

private:
    Updater updater;
    std::vector<BotRoutine> paused;
};

/// Heads for the bonus that the bot has chosen, if that is still there.
class TakingBonusState : public BotState {
public:
    using BotState::BotState;
    void OnStart() override;
};

} // namespace game
