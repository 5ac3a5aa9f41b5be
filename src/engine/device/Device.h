#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Service.h"
#include "engine/device/DeviceFacts.h"
#include "engine/value/Value.h"

namespace engine {

/// The player's device: what it is, and what the game asks it to do.
class Device : public Service {
public:
    static DeviceFacts& Facts();
    /// Asks the machine whether it has a touch screen and is held in the hand.
    static void Detect();
    /// Takes the facts that a settings file names, those of the screen in a table "screen"; an unknown name or a value
    /// of another kind is logged.
    static void Configure(const Value& settings);

    /// Shows a web address or a store page outside the game; false for any other kind of address.
    static bool OpenUrl(const std::string& url);
    /// Raises the quit notice, which a handler may cancel. True when the game ends.
    static bool Quit();
    /// The same, and the program makes a new App in place of this one, in the same window.
    static bool Restart();
    static bool IsPackageInstalled(std::string_view name);
    /// False when it is not installed.
    static bool LaunchPackage(std::string_view name);

    DeviceFacts facts;
    bool startsAnew = false; ///< once the App has quit
    std::vector<std::string> openedUrls;
    std::vector<std::string> launchedPackages;
};

} // namespace engine
