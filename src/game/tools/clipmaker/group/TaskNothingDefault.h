/*
 * Lets a unit idle for a set time by counting physics steps in a TaskTimer; a wait of zero seconds
 * is complete at once.
 */
#pragma once
#include "game/tools/clipmaker/group/TaskTimer.h"
#include "game/tools/clipmaker/group/UnitTaskAI.h"

namespace game::BotGroupAI {

/// The unit waits.
class TaskNothingDefault : public UnitTaskAI<IUnitAI, SituationAI> {
public:
    TaskNothingDefault(IUnitAI* executorArg, const SettingsGroupAI* settingsArg, float secondsArg)
        : UnitTaskAI(executorArg, settingsArg), timer{secondsArg} {}

    bool IsComplete() const override { return timer.IsOver(); }
    // With 0.5 of 2 seconds elapsed this gives 25.
    std::uint8_t PercentComplete() const override { return timer.Percent(); }
    void Reset() override { timer.Reset(); }

protected:
    void ExecutionBase(const SituationAI&) override { timer.Step(); }

private:
    TaskTimer timer;
};

} // namespace game::BotGroupAI
