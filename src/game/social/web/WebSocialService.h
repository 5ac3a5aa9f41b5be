#pragma once
#include "engine/value/Value.h"
#include "game/social/CallbackPool.h"
#include "game/social/SocialServiceComponent.h"

namespace game {

/// Base of the services of builds that run inside a network's web page. They log in by themselves, when the page has
/// told them who the user is. The game for phones makes none of them.
class WebSocialService : public SocialServiceComponent {
public:
    /// Gets a text: the result of an upload, or why there is none.
    using TextCallback = engine::Callback<const std::string&>;

    void OnCreated() override;

protected:
    using PageCallback = engine::Callback<const engine::Value& /*answer*/, CallbackPool::Callback&>;
    static constexpr const char* UPLOAD_FAILED = "Error uploading photo";

    /// The page names the callback's id, which is added to the arguments, with its answer.
    void CallPage(const std::string& function, engine::Value::Table arguments, PageCallback callback,
                  CallbackType type = CallbackType::DISPOSABLE);
    /// What the page hands over as a JSON text, as a value.
    static engine::Value Parsed(const engine::Value& answer);
    static std::string Text(const engine::Value& value); ///< also of a number; empty when there is none
    /// The "uid" of each.
    static std::vector<std::string> Uids(const engine::Value& users);

    struct Upload {
        bool success = false;
        std::string reply;
    };
    /// To the game's server, which hands it on to `uploadUrl` where one is given.
    engine::Task<Upload> UploadToServer(std::string path, Picture picture, std::string uploadUrl);

    engine::Ref<CallbackPool> callbackPool;
};

} // namespace game
