#pragma once
#include "game/social/web/WebSocialService.h"

namespace game {

/// Base of the web services to which the page hands its launch parameters, the user's profile and his friends.
class PageUserService : public WebSocialService {
public:
    std::vector<std::string> GetFriendsAppUsersIds() const override { return Uids(friends); }
    std::string SessionKey() const { return AppParameter("session_key"); }

    // Ask the page.
    void GetAppParameters();
    void GetProfileInfo();
    void GetFriendsAppUsers();

    /// Called by the page, with a JSON list of those who play.
    void GetFriendsCallback(const std::string& text);

protected:
    /// Never ends while the page keeps one of the three back.
    engine::Routine LogIn(engine::Wait pause);
    void TakeAppParameters(const std::string& text);
    std::string AppParameter(std::string_view name) const { return Text(appParams[name]); }

    engine::Value appParams; ///< with the session's secrets: never logged
    engine::Value profileInfo;
    bool profileLoaded = false;

private:
    engine::Value friends;
    bool appParametersLoaded = false;
    bool friendsLoaded = false;
};

} // namespace game
