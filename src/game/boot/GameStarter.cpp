/*
 * Loads the scene that follows the active one by index, and writes the engine's current time to
 * the log at one of three levels.
 */
#include "game/boot/GameStarter.h"

#include "engine/content/Scenes.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"

namespace game {

void GameStarter::StartGame() { engine::Scenes::Load(engine::Scenes::ActiveIndex() + 1); }
void GameStarter::Log() { engine::Log::Info("GameStarter{}", engine::Time::Now()); }
void GameStarter::LogWarning() { engine::Log::Warning("GameStarter{}", engine::Time::Now()); }
void GameStarter::LogError() { engine::Log::Error("GameStarter{}", engine::Time::Now()); }

} // namespace game
