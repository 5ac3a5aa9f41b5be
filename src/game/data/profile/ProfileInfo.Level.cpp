#include "game/data/profile/ProfileInfo.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "rules/Levels.h"

namespace game {

void ProfileInfo::ComputeLevel() {
    *level = rules::LevelForExperience(*experience);
    *prevExperience = *level > 1 ? rules::ExperienceForLevel(*level) : 0;
    *nextExperience = rules::ExperienceForLevel(*level + 1);
}

void ProfileInfo::SetExperience(int value) {
    const int before = *level;
    *experience = value;
    ComputeLevel();
    if (*level == before) return;
    GameData::UpdateAvailableMaps();
    Dispatcher::Send(EventId::PlayerLevelChanged);
}

} // namespace game
