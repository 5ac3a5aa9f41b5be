/*
 * Adds the settings of Odnoklassniki to the engine's described types.
 */
#include "engine/content/Describe.h"
#include "game/social/networks/OdnoklassnikiSettings.h"

namespace game {

void RegisterNetworks(engine::Types& types) { types.Add<SocialNetworks::OdnoklassnikiSettings>(); }

} // namespace game
