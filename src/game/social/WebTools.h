#pragma once
#include <string>

#include "engine/core/Log.h"
#include "engine/core/Routine.h"
#include "engine/device/Device.h"
#include "engine/ports/WebPage.h"
#include "engine/value/Value.h"
#include "game/social/ISocialService.h"

namespace game {

/// What the game can ask of the web page that it runs in. This build never runs in one.
struct WebTools {
    static SocialPlatform GetPlatform() { return SocialPlatform::Undefined; }
    /// Nobody answers: it ends after a frame.
    static engine::Routine Jsonp(std::string /*address*/, engine::Value /*data*/, std::string /*onLoad*/,
                                 std::string /*callbackName*/) {
        co_yield engine::NextFrame;
    }
    static void HideEngine() {}
    static void ShowEngine() {}
    static void OpenURL(const std::string& /*address*/) {}
    static std::string GetUrlVars() { return *engine::WebPage::address; } ///< the page's address
    static void ReloadPage() {}
    static void LogToConsole(const std::string& text) {
        if (engine::Device::Facts().isDevelopmentBuild) engine::Log::Info("{}", text);
    }
};

} // namespace game
