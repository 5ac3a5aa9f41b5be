#pragma once
#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "game/social/ISocialService.h"
#include "game/ui/MessageBox.h"

namespace game {

/// The game's own group on a social network.
struct SocialNetworkGroupInfo {
    SocialPlatform Platform = SocialPlatform::Undefined;
    std::string Id; ///< the network's
    std::string Name;
    std::string Url;

    std::string ToString() const;
};

/// Such a group as the player sees it: whether he is a member, and the way to become one.
class SocialNetworkGroup : public std::enable_shared_from_this<SocialNetworkGroup> {
public:
    SocialNetworkGroup(SocialNetworkGroupInfo info, ISocialService& service, bool isMember)
        : info(std::move(info)), service(service), serviceLife(engine::detail::LifeOf(&service)), isMember(isMember) {}
    ~SocialNetworkGroup() { StopListening(); }

    const SocialNetworkGroupInfo& Info() const { return info; }
    ISocialService& SocialService() const { return service; }
    bool IsMember() const { return isMember; }

    /// Asks the player, then the network. One of the events follows unless he declines.
    void Join();

    engine::Event<const std::string& /*group id*/> Joined;
    engine::Event<> JoinFailed;

private:
    void OnAnswer(MessageBox::Answer answer);
    void OnGroupJoined(const std::string& id);
    void OnJoinError();
    void StopListening();

    SocialNetworkGroupInfo info;
    ISocialService& service;  ///< which owns this group
    engine::Life serviceLife; ///< at the end of the game an open question may outlast it
    bool isMember;
    bool isListening = false;
};

} // namespace game
