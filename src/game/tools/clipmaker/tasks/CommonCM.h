#pragma once
#include "engine/core/PerApp.h"
#include "game/tools/clipmaker/group/UnitTaskAI.h"

namespace game {

/// A scripted scene has no sides: team 0, with its base at the origin.
class SituationAI_CM : public BotGroupAI::SituationAI {
public:
    SituationAI_CM() : SituationAI(0, std::make_shared<std::vector<engine::Vector3>>(), {}) {}
};

/// What all scripted tasks share.
struct CommonCM {
    static constexpr BotGroupAI::SettingsGroupAI Settings{};

    static const SituationAI_CM& Situation() {
        static engine::PerApp<SituationAI_CM> situation;
        return *situation;
    }
};

} // namespace game
