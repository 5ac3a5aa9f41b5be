/*
 * Carries one VK user's texts; without an `Id` it is nobody.
 */
#pragma once
#include <string>

namespace game::Vkontakte {

struct VkUser {
    std::string Id;
    std::string FirstName;
    std::string LastName;
    std::string AvatarUrl;
};

} // namespace game::Vkontakte
