/*
 * Translates between the game's achievement ids and the names under which a service knows them.
 * The current product and service select one row of the table, and its prefix plus the id's name
 * gives the service's id. Init builds two maps from this for the way back, from a service's id and
 * from a plain name. It has to run before the two lookups, which otherwise find nothing and log a
 * warning.
 */
#include "game/rewards/AchievementsIds.h"

#include "engine/device/Device.h"
#include "engine/value/OrderedMap.h"
#include "game/data/options/GameFacts.h"
#include "game/social/SocialSettings.h"

namespace game {

using namespace engine;

namespace {

/// How a product is registered with a service: an achievement's id there is the prefix and its name.
struct Registration {
    Interface product;
    AchievementsIds::PlayServiceType service;
    const char* achievementPrefix;
    const char* leaderboardId;
};

// clang-format off
constexpr Registration REGISTRATIONS[] = {
    {Interface::Gathmor, AchievementsIds::PlayServiceType::GooglePlay,    "gathmor.android.", "gathmor.android.experience"},
    {Interface::Gathmor, AchievementsIds::PlayServiceType::IOSGameCenter, "gathmor.ios.",     "gathmor.ios.experience"},
    {Interface::Gathmor, AchievementsIds::PlayServiceType::MACGameCenter, "gathmor.mac.",     "gathmor.mac.experience"},
};
// clang-format on

const Registration* CurrentRegistration() {
    for (const Registration& one : REGISTRATIONS) {
        if (one.product == GameFacts::CurInterface() && one.service == AchievementsIds::CurrentPlayService())
            return &one;
    }
    // Reached, for instance, when the service is Disabled, as no row has that one; callers have to
    // expect null.
    return nullptr;
}

bool LookUp(const OrderedMap<std::string, AchievementsIds::Id>& ids, const std::string& key, AchievementsIds::Id& id) {
    const auto found = ids.find(key);
    // On a miss the caller's id keeps its old value, so only the returned bool tells whether it
    // counts.
    if (found != ids.end()) id = found->second;
    return found != ids.end();
}

} // namespace

AchievementsIds::PlayServiceType AchievementsIds::CurrentPlayService() {
    // Asked first, so a web build gets SocialNetworks whatever the device's platform is.
    if (SocialSettings::IsWebPlatform()) return PlayServiceType::SocialNetworks;
    const bool hasServices =
        Device::Facts().platform == "Android" && !GameFacts::IsGame(Game::AmazonBuild | Game::XiaomiBuild);
    return hasServices ? PlayServiceType::GooglePlay : PlayServiceType::Disabled;
}

void AchievementsIds::Init() {
    // Filled maps make a further call do nothing. After the error below they are still empty, so
    // the next call tries again.
    if (!storeIdToEnum->empty()) return;
    // Without a registration every id would become the same empty text, and the entries would
    // overwrite each other.
    if (!CurrentRegistration()) return Log::Error("!!! YOU MUST DEFINE ACHIEVEMENTS IDs !!!");
    for (const Id id : ValuesOf<Id>()) {
        (*storeIdToEnum)[GetAchievementIdFromDataDic(id)] = id;
        (*enumStringToEnum)[NameOf(id)] = id;
    }
}

bool AchievementsIds::GetAchievementIdFromStoreId(const std::string& storeId, Id& id) {
    if (LookUp(*storeIdToEnum, storeId, id)) return true;
    Log::Warning("!!! storeIdToEnum doesn't contain key {} !!!", storeId);
    return false;
}

bool AchievementsIds::GetAchieveIdFromEnumString(const std::string& name, Id& id) {
    if (LookUp(*enumStringToEnum, name, id)) return true;
    Log::Warning("!!! enumStringToEnum not contains key {} !!!", name);
    return false;
}

std::string AchievementsIds::GetLeaderboardId() {
    if (const Registration* registration = CurrentRegistration()) return registration->leaderboardId;
    Log::Error("!!! YOU MUST DEFINE LEADERBOARD ID !!!");
    return {};
}

std::string AchievementsIds::GetAchievementIdFromDataDic(Id id) {
    const Registration* registration = CurrentRegistration();
    // An id named "First" becomes "gathmor.android.First" with the Google Play row.
    return registration ? registration->achievementPrefix + NameOf(id) : std::string();
}

} // namespace game
