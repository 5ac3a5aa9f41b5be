/*
 * Reads the entry of a promoted game from a dictionary, decides whether the current platform can
 * offer it, and opens it on Android. FromDictionary fills the identifiers, IsReachable tests the
 * one that the platform needs, and OpenApp works through a chain of fallbacks from the installed
 * game to a plain store link. PackageOf serves both of the latter, so they agree on which store's
 * package counts.
 */
#include "game/rewards/promotion/GamePromo.h"

#include "engine/device/Device.h"
#include "engine/ports/AppLauncher.h"
#include "game/data/options/GameFacts.h"
#include "game/social/SocialSettings.h"

namespace game {

using namespace engine;

namespace {

const std::string& PackageOf(const GamePromo& promo) {
    return GameFacts::IsGame(Game::AmazonBuild) ? promo.AmazonBundleId : promo.GoogleBundleId;
}

// Turns an exception from the launcher into false, so that OpenApp can go on to its next way
// instead of ending there.
bool TryToStart(const AppLauncher::Intent& intent, const char* announcement) try {
    Log::Info("{}", announcement);
    AppLauncher::StartActivity(intent);
    return true;
} catch (const std::exception& error) {
    Log::Warning("Exception: {}", error.what());
    return false;
}

} // namespace

GamePromo GamePromo::FromDictionary(const Value& dictionary) {
    const auto text = [&](const char* key) { return dictionary[key].AsText(); };
    // The values are matched to the fields by position, so their order must follow the declaration
    // in GamePromo. The empty braces at the end stand for webUrls, filled below.
    GamePromo promo{
        text("id"),       text("texture"), text("googleBundleId"), text("amazonBundleId"), text("displayName"),
        text("wsaPdpId"), text("iosId"),   text("iosScheme"),      text("macId"),          {}};
    if (!dictionary["webUrls"].IsTable()) throw std::invalid_argument("A promoted game lacks \"webUrls\"");
    for (const auto& [name, url] : dictionary["webUrls"].AsTable()) {
        const auto network = ParseEnum<SocialPlatform>(name);
        if (!network) throw std::invalid_argument("A promoted game names the unknown network " + name);
        promo.webUrls[*network] = url.AsText();
    }
    return promo;
}

bool GamePromo::IsReachable() const {
    // The flags are cleared first, so that the name is compared with that of the plain game,
    // whatever build is running.
    if (GameIdString == NameOf(GameFacts::ClearGameFlags(GameFacts::CurrentGame()))) return false;
    if (SocialSettings::IsWebPlatform()) return !webUrls.empty();
    const std::string& platform = Device::Facts().platform;
    if (platform == "OSX") return !MacId.empty();
    if (platform == "iOS") return !IosId.empty();
    // A platform that is none of the three named here counts as reachable without a check of
    // identifiers.
    return platform != "Android" || !PackageOf(*this).empty();
}

void GamePromo::OpenApp() const {
    constexpr const char* STORE = "com.android.vending";
    const std::string& package = PackageOf(*this);
    const auto launch = AppLauncher::GetLaunchIntentForPackage(package);
    if (launch && TryToStart(*launch, "Intent was found, launching activity")) return;

    Log::Info("Launch Intent not found. Sending user to market");
    if (GameFacts::IsGame(Game::AmazonBuild) && Device::OpenUrl("amzn://apps/android?p=" + package)) return;
    const std::string link = "market://details?id=" + package;
    if (auto store = AppLauncher::GetLaunchIntentForPackage(STORE)) {
        // Naming the component directs the store's own launch intent to one activity, and the data
        // tells it which package to show.
        store->component = "com.google.android.finsky.activities.LaunchUrlHandlerActivity";
        store->data = link;
        if (TryToStart(*store, "Play Store Intent was found, opening Play Store activity")) return;
    }
    if (!TryToStart({.data = link}, "Play Store wasn't started, launching market Intent")) Device::OpenUrl(link);
}

} // namespace game
