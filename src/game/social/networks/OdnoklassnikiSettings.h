#pragma once
#include <boost/describe/class.hpp>
#include <string>

namespace game::SocialNetworks {

/// The game's own places on Odnoklassniki.
struct OdnoklassnikiSettings {
    static constexpr const char* OK_SETTINGS_ASSET_NAME = "OkSettings";

    static OdnoklassnikiSettings& Instance();
    static const std::string& GameGroupId() { return Instance().gameGroupId; }
    static void SetGameGroupId(std::string id) { Instance().gameGroupId = std::move(id); }
    static const std::string& BaseUrlForPostImages() { return Instance().baseUrlForPostImages; }
    static void SetBaseUrlForPostImages(std::string url) { Instance().baseUrlForPostImages = std::move(url); }
    static void DirtyEditor() {} ///< there is no editor to tell

    std::string gameGroupId = "0";
    std::string baseUrlForPostImages = "0"; ///< what the addresses of the pictures of posts begin with

    BOOST_DESCRIBE_CLASS(OdnoklassnikiSettings, (), (gameGroupId, baseUrlForPostImages), (), ())
};

} // namespace game::SocialNetworks
