/*
 * Describes calls of VK's REST interface as plain values. `VkApi` hands out an object for a group
 * of methods, whose functions join group and method into the name of a `VkRequest`. Making a
 * request sends nothing: `Start` sends it with retries and passes the reply to a callback, while
 * `CreateWWW` makes the transfer for a single attempt.
 */
#pragma once
#include <optional>
#include <string>

#include "engine/core/Handler.h"
#include "engine/core/Routine.h"
#include "engine/http/Transfer.h"
#include "engine/value/OrderedMap.h"

namespace game::Vkontakte {

/// VK's names of permissions.
struct Scope {
    static constexpr const char *NOTIFY = "notify", *FRIENDS = "friends", *PHOTOS = "photos", *AUDIO = "audio",
                                *VIDEO = "video", *DOCS = "docs", *NOTES = "notes", *PAGES = "pages",
                                *STATUS = "status", *WALL = "wall", *GROUPS = "groups", *MESSAGES = "messages",
                                *NOTIFICATIONS = "notifications", *STATS = "stats", *ADS = "ads", *OFFLINE = "offline",
                                *NOHTTPS = "nohttps", *DIRECT = "direct";
};

/// Those without a value are not sent.
using VkParameters = engine::OrderedMap<std::string, std::optional<std::string>>;

/// One call of VK's REST interface, in the name of the logged-in user.
struct VkRequest {
    // Stands before "/method/" and the method's name in the address of a call.
    static constexpr const char* API_ADDRESS = "https://api.vk.com";
    // The first try counts too.
    static constexpr int ATTEMPTS = 5;

    /// Gets the reply's text, also one that tells of an error. After the last failed attempt it is not called.
    using OnComplete = engine::Callback<const std::string&>;
    // Works on a copy, so a request may be started again or be a temporary.
    engine::Routine Start(OnComplete onComplete) const;
    engine::Transfer CreateWWW() const;

    std::string methodName; ///< "users.get"
    VkParameters methodParameters;
};

/// A group of VK's methods.
class VkApiBase {
public:
    const std::string& GetMethodsGroup() const { return group; }
    // The group "users" and the method "get" give "users.get". The request owns its name and
    // parameters and may outlive this object.
    VkRequest PrepareRequest(const std::string& method, VkParameters parameters) const {
        return {group + "." + method, std::move(parameters)};
    }

protected:
    // Only a derived group can set the name, and nothing changes it later.
    explicit VkApiBase(std::string group) : group(std::move(group)) {}

private:
    std::string group;
};

struct VkApiUsers : VkApiBase {
    VkApiUsers() : VkApiBase("users") {}
    // The parameters are copied into the request, so the caller's map need not live on.
    VkRequest Get(const VkParameters& given) const { return PrepareRequest("get", given); }
};

struct VkApiFriends : VkApiBase {
    VkApiFriends() : VkApiBase("friends") {}
    VkRequest GetAppUsers(const VkParameters& given) const { return PrepareRequest("getAppUsers", given); }
    VkRequest GetOnline(const VkParameters& given) const { return PrepareRequest("getOnline", given); }
};

// `GetById` takes several ids, joined by commas, as "group_ids"; `Join` takes one as "group_id".
struct VkApiGroups : VkApiBase {
    VkApiGroups() : VkApiBase("groups") {}
    VkRequest GetById(const VkParameters& given) const { return PrepareRequest("getById", given); }
    VkRequest Join(const VkParameters& given) const { return PrepareRequest("join", given); }
    VkRequest IsMember(const VkParameters& given) const { return PrepareRequest("isMember", given); }
};

struct VkApiApps : VkApiBase {
    VkApiApps() : VkApiBase("apps") {}
    VkRequest GetFriendsList(const VkParameters& given) const { return PrepareRequest("getFriendsList", given); }
    VkRequest SendRequest(const VkParameters& given) const { return PrepareRequest("sendRequest", given); }
};

// The groups hold nothing but their name, so a fresh object for each call costs little and shares
// no state.
struct VkApi {
    static VkApiUsers Users() { return {}; }
    static VkApiFriends Friends() { return {}; }
    static VkApiGroups Groups() { return {}; }
    static VkApiApps Apps() { return {}; }
};

} // namespace game::Vkontakte
