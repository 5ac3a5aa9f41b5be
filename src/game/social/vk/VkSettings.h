#pragma once
#include <boost/describe/class.hpp>
#include <map>
#include <string>

namespace game {

/// The game's own places on VK.
struct VkSettings {
    static constexpr const char* VK_SETTINGS_ASSET_NAME = "VkSettings";

    static VkSettings& Instance();
    static const std::string& MobileAppId() { return Instance().mobileAppId; }
    static void SetMobileAppId(std::string id) { Instance().mobileAppId = std::move(id); }
    static const std::string& GameGroupId() { return Instance().gameGroupId; }
    static void SetGameGroupId(std::string id) { Instance().gameGroupId = std::move(id); }
    static const std::string& VkGamingGroupId() { return Instance().vkGamingGroupId; }
    static void SetVkGamingGroupId(std::string id) { Instance().vkGamingGroupId = std::move(id); }
    static const std::string& WinPhoneProductId() { return Instance().winPhoneProductId; }
    static void SetWinPhoneProductId(std::string id) { Instance().winPhoneProductId = std::move(id); }
    static void DirtyEditor() {} ///< there is no editor to tell

    std::string mobileAppId = "0";
    std::string gameGroupId = "0";
    std::string vkGamingGroupId = "1"; ///< a second community that is offered with the game's
    std::string winPhoneProductId;
    std::map<std::string, std::string> achievementImgIds; ///< by the achievement's name; not read

    BOOST_DESCRIBE_CLASS(VkSettings, (),
                         (mobileAppId, gameGroupId, vkGamingGroupId, winPhoneProductId, achievementImgIds), (), ())
};

} // namespace game
