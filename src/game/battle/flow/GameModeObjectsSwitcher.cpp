/*
 * Goes through the configured lists at each change of game mode, activating those of the current
 * mode and deactivating the rest.
 */
#include "game/battle/flow/GameModeObjectsSwitcher.h"

#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"

namespace game {

using namespace engine;

void GameModeObjectsSwitcher::OnCreated() {
    Dispatcher::Subscribe(EventId::GameModeChanged, On<&GameModeObjectsSwitcher::Switch>(this));
}

void GameModeObjectsSwitcher::Switch() {
    for (const auto& [gameMode, list] : objects) MiscTools::SetObjectsActivity(list, GameFacts::IsMode(gameMode));
}

} // namespace game
