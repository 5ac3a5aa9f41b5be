#pragma once

#include <optional>
#include <string>

#include "engine/core/Service.h"

namespace engine {

/// Starts other applications of the device, by the intents of its system.
class AppLauncher : public Service {
public:
    static constexpr const char* PORT = "AppLauncher";

    struct Intent {
        std::string package = {};   ///< empty: whoever opens the link
        std::string component = {}; ///< empty: the package's main activity
        std::string data = {};      ///< a link
    };

    // Of the current App.
    /// None when the package is not installed.
    static std::optional<Intent> GetLaunchIntentForPackage(const std::string& package);
    /// Throws when nothing on the device takes it.
    static void StartActivity(const Intent& intent);

    bool opensLinks = false; ///< some application takes an intent that has only a link
};

} // namespace engine
