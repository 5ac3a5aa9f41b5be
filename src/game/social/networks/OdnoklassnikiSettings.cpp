/*
 * Gets the shared settings object behind the static getters and setters from its asset.
 */
#include "game/social/networks/OdnoklassnikiSettings.h"

#include "game/social/SettingsAsset.h"

namespace game::SocialNetworks {

OdnoklassnikiSettings& OdnoklassnikiSettings::Instance() {
    return SettingsAsset<OdnoklassnikiSettings>(OK_SETTINGS_ASSET_NAME);
}

} // namespace game::SocialNetworks
