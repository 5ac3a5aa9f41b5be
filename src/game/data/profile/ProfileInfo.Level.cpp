/*
 * Derives the level and its two experience bounds from the experience, by the formulas in `rules`.
 * A changed level refreshes the maps and is then announced.
 */
#include "game/data/profile/ProfileInfo.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "rules/Levels.h"

namespace game {

int ProfileInfo::LevelForExperience(int experience) { return rules::LevelForExperience(experience); }
int ProfileInfo::ExperienceForLevel(int level) { return rules::ExperienceForLevel(level); }

// At level 3 the bounds are the experience for levels 3 and 4. Level 1 starts from 0 without
// asking the rules.
void ProfileInfo::ComputeLevel() {
    *level = LevelForExperience(*experience);
    *prevExperience = *level > 1 ? ExperienceForLevel(*level) : 0;
    *nextExperience = ExperienceForLevel(*level + 1);
}

void ProfileInfo::SetExperience(int value) {
    const int before = *level;
    *experience = value;
    ComputeLevel();
    if (*level == before) return;
    // Comes before the event, so listeners find the maps already updated.
    GameData::UpdateAvailableMaps();
    Dispatcher::Send(EventId::PlayerLevelChanged);
}

} // namespace game
