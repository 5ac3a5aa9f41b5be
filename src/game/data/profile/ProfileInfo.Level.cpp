#include "game/data/profile/ProfileInfo.h"
#include "engine/math/Numbers.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

namespace {
constexpr int MAX_LEVEL = 50;
} // namespace

/// The server counts the same: `LevelForExperience` in economy/Levels.cpp.
int ProfileInfo::LevelForExperience(int experience) {
    return Truncate((std::log((experience + 500.0) / 1000) / std::log(2.0) + 1) * 2);
}

int ProfileInfo::ExperienceForLevel(int level) {
    return level < 2 ? 0 : Truncate(std::pow(2.0, level * 0.5 - 1) * 1000) - 500;
}

void ProfileInfo::ComputeLevel() {
    *level = std::clamp(LevelForExperience(*experience), 1, MAX_LEVEL);
    *prevExperience = *level > 1 ? ExperienceForLevel(*level) : 0;
    *nextExperience = ExperienceForLevel(*level + 1);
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
