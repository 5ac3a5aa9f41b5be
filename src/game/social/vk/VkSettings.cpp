/*
 * Reaches VK's settings through the settings asset of that name.
 */
#include "game/social/vk/VkSettings.h"

#include "game/social/SettingsAsset.h"

namespace game {

VkSettings& VkSettings::Instance() { return SettingsAsset<VkSettings>(VK_SETTINGS_ASSET_NAME); }

} // namespace game
