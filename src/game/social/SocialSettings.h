#pragma once
#include <memory>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/PerApp.h"
#include "game/social/ISocialService.h"

namespace game {

/// Owner of the social networks' services: one of them at most is active.
class SocialSettings : public engine::Component {
public:
    /// The active one; without a login the default service, which stands for no network.
    static std::shared_ptr<ISocialService> GetSocialService();
    static std::vector<std::shared_ptr<ISocialService>> AvailableSocialServices();
    static SocialPlatform Platform() { return *platform; }
    /// Played inside a social network's page: never on devices.
    static constexpr bool IsWebPlatform() { return false; }

private:
    static inline engine::PerApp<SocialPlatform> platform{SocialPlatform::Undefined};
};

} // namespace game
