/*
 * Makes the bot dispatcher and both settings classes known to the engine's types.
 */
#include "engine/content/Describe.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/BotSettings.h"

namespace game {

void RegisterBots(engine::Types& types) { types.Add<BotDispatcher, BotSettings, BotSettingsZR>(); }

} // namespace game
