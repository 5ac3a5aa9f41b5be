/*
 * Scripts what the ports and web addresses of three social networks reply in tests. Each
 * NetworkScript is constant data: a platform, its port, its operation names and the session JSON.
 * LogInAt turns that data into a scripted login and also prepares the profile, friend and group
 * replies that a service asks for afterwards. Service finds the matching service once the social
 * settings have started, and CallsOf reads back what a port was asked. A script has to be set
 * before the operation it answers is called.
 */
#pragma once
#include "engine/http/Web.h"
#include "engine/ports/FacebookSdk.h"
#include "engine/ports/OdnoklassnikiSdk.h"
#include "engine/ports/VkJavaStandIn.h"
#include "engine/value/Json.h"
#include "game/social/SocialSettings.h"

/// How the stand-in of one network is made to know the user "7", Ada Byron, and her friend "8".
struct NetworkScript {
    game::SocialPlatform platform;
    const char* port;
    const char* start; ///< the operation that can tell of a kept login
    const char* login;
    // JSON that `start` or `login` returns. For Odnoklassniki it is an empty object, so its user
    // id comes from the scripted GetCurrentUser.
    const char* session;
    const char* pair; ///< names the user to the game's server

    static void Answer(const char* port, const char* operation, std::string_view json) {
        engine::Ports::SetScript(port, operation, {.result = engine::ReadJson(json).value});
    }
    static void AnswerVk(const std::string& method, const std::string& response) {
        // Wraps the reply in the envelope of the VK API: "[8]" for friends.getAppUsers is served
        // at /method/friends.getAppUsers as {"response":[8]}.
        engine::Web::Script().Answer("/method/" + method, engine::ScriptedAnswer{R"({"response":)" + response + "}"});
    }

    /// `operation` is `start` or `login`.
    void LogInAt(const char* operation, engine::PortScript how = {}) const {
        // Replaces a result that the caller put into `how`; its other settings, such as delay and
        // times, are kept. The replies below are set for all three networks, whichever one logs
        // in, so a test that wants one of them to differ must script it after this call.
        how.result = engine::ReadJson(session).value;
        engine::Ports::SetScript(port, operation, how);

        Answer("Facebook", "/me", R"({"first_name": "Ada", "last_name": "Byron"})");
        Answer("Facebook", "/me/friends", R"({"data": [{"id": "8"}]})");

        Answer("Odnoklassniki", "GetCurrentUser", R"({"uid": "7", "firstName": "Ada", "lastName": "Byron"})");
        Answer("Odnoklassniki", "users.hasAppPermission", "true");
        Answer("Odnoklassniki", "friends.getAppUsers", R"({"uids": [8]})");
        Answer("Odnoklassniki", "group.getInfo", R"([{"uid": "5", "name": "Walkers", "shortname": "walkers"}])");

        engine::Web::Script().Answer("/method/users.get", [](const engine::WebRequest& request) {
            // One address serves two questions: without user_ids the user asks for the own
            // profile, with it for the profiles of friends.
            const bool isOwn = !engine::Form::Read(request.body).Find("user_ids");
            return engine::ScriptedAnswer{
                isOwn ? R"({"response": [{"id": 7, "first_name": "Ada", "last_name": "Byron"}]})"
                      : R"({"response": [{"id": 8}]})"};
        });
        AnswerVk("friends.getAppUsers", "[8]");
        AnswerVk("apps.getFriendsList", R"({"items": [{"id": 9, "first_name": "Charles", "last_name": "Babbage"},
                                                     {"id": 10, "first_name": "Mary", "last_name": "Somerville"}]})");
        AnswerVk("groups.getById", R"([{"gid": 5, "name": "Walkers", "screen_name": "walkers", "is_member": 0}])");
        AnswerVk("groups.join", "1");
    }

    game::ISocialService& Service() const {
        // Needs SocialSettings to have started and to have kept this platform. The list is a local
        // copy, so the returned reference relies on the service being owned elsewhere.
        const auto services = game::SocialSettings::AvailableSocialServices();
        return **std::ranges::find(services, platform, [](const auto& service) { return service->Platform(); });
    }
};

inline constexpr NetworkScript VK{game::SocialPlatform::Vkontakte,
                                  engine::VkJavaStandIn::PORT,
                                  "initialize",
                                  "login",
                                  R"({"userId": "7", "accessToken": "secret"})",
                                  "vkontakte"};
inline constexpr NetworkScript FACEBOOK{game::SocialPlatform::Facebook,
                                        engine::FacebookSdk::PORT,
                                        "Initialize",
                                        "Login",
                                        R"({"userId": "7", "permissions": ["public_profile", "email"]})",
                                        "facebook"};
inline constexpr NetworkScript ODNOKLASSNIKI{
    game::SocialPlatform::Odnoklassniki, engine::OdnoklassnikiSdk::PORT, "Init", "Login", "{}", "odnoklassniki"};

/// The arguments of each call of that operation.
inline engine::Value::List CallsOf(std::string_view port, std::string_view operation) {
    // Stays in call order, and is empty when the operation was not called, so a test can also
    // check for zero calls.
    engine::Value::List found;
    for (const auto& call : engine::Ports::Calls(port)) {
        if (call.operation == operation) found.push_back(call.arguments);
    }
    return found;
}
