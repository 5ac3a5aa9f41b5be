#pragma once
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Service.h"
#include "engine/ports/Ports.h"
#include "engine/value/Enum.h"

namespace engine {

/// The network of full-screen adverts and rewarded videos. The result of each of its calls is a list of notices by
/// name, and an error is a failure to load. Without a script nothing is ever cached.
class AdNetwork : public Service {
public:
    static constexpr const char* PORT = "Chartboost";
    static constexpr const char* DEFAULT_LOCATION = "Default";

    ENUM_IN_CLASS(Kind, int, Interstitial, RewardedVideo)
    ENUM_IN_CLASS(Happening, int, Cached, FailedToLoad, AboutToDisplay, Clicked, Dismissed, Closed, Completed)
    struct Notice {
        Kind kind;
        Happening what;
        std::string error;       ///< of `FailedToLoad`
        bool mayDisplay = false; ///< the listener's answer to `AboutToDisplay`
    };

    // Of the current App.
    static void SetAutoCache(bool on);
    static void SetCustomId(const std::string& id);
    static bool Has(Kind kind, const std::string& location);
    static void Cache(Kind kind, const std::string& location);
    static void Show(Kind kind, const std::string& location);
    static Event<Notice&>& Notified();

private:
    void Ask(const char* verb, Kind kind, const std::string& location, const Value::List& usualNotices);
    /// False when the listener refused the display.
    bool Notify(Notice notice, const std::string& location);

    std::vector<std::pair<Kind, std::string>> cached;
    Event<Notice&> notified;
};

} // namespace engine
