/*
 * Fills the profile's shared fields from defaults or from a stored document, and writes part of
 * them out as JSON. A document is checked first, then merged with newer changes by `NewestValues`,
 * and then applied: basic values, settings, rewards, vehicles and tutorials, followed by a notice
 * to listeners. A document that fails the checks leaves the present profile untouched. Key names
 * must agree between saving and loading.
 */
#include "game/data/profile/ProfileInfo.h"
#include "engine/core/Log.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/DeviceId.h"
#include "game/data/profile/NewestValues.h"
#include "game/data/profile/ProfileReader.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/settings/Settings.h"
#include "game/localization/Localizer.h"
#include "game/tools/dev/MocksAndTestsRoot.h"

namespace game {

using namespace engine;

namespace {

constexpr int START_VEHICLE = 1;

/// Nothing of a profile is taken over unless all of this can be read.
bool HasRequiredValues(const JsonPrefs& data) {
    // The default of -1 makes a missing number fail like a negative one, while 0 passes: an empty
    // purse or tank is valid. The name and the vehicles must not be empty.
    const auto isReadable = [&](std::string_view key) {
        if (key == "NickName") return !data.ValueString(key).empty();
        if (key == "Tanks") return !data.ValueObjectDict(key).empty();
        // These two may have fractions and are therefore read as doubles.
        if (key == "Fuel" || key == "LastVisit") return data.ValueDouble(key, -1) >= 0;
        return data.ValueInt(key, -1) >= 0;
    };
    for (const char* key :
         {"Gold", "Silver", "NickName", "Experience", "Fuel", "MaxFuel", "LastVisit", "CurrentTank", "Tanks"}) {
        if (isReadable(key)) continue;
        Log::Error("Can't read {} value", key);
        return false;
    }
    return true;
}

// Replaces the old list. A name that isn't a known action is logged and skipped, and the others
// still count.
void ReadSocialActivity(const Value::List& actions) {
    ProfileInfo::socialActivity->clear();
    for (const Value& element : actions) {
        if (const auto action = ParseEnum<SocialAction>(element.AsText())) {
            ProfileInfo::socialActivity->push_back(*action);
        } else {
            Log::Error("cant parse socialactivity: {}", WriteJson(element));
        }
    }
}

void ReadLanguage(const JsonPrefs& data) {
    using Language = Localizer::LocalizationLanguage;
    // The cast accepts any number, so the result is looked up among the known languages before
    // use. `Undefined` is refused separately.
    auto language = static_cast<Language>(data.ValueInt("LanguageIndex"));
    const auto& known = ValuesOf<Language>();
    if (language == Language::Undefined || std::ranges::find(known, language) == known.end()) {
        language = Localizer::GetDefaultLanguage();
    }
    *ProfileInfo::languageIndex = static_cast<int>(language);
    // The language actually chosen is both stored and set, so after a fallback the next save
    // carries the default language and not the unusable number.
    Localizer::SetLanguage(language);
}

template <class Map>
Value::Table ToTable(const Map& map) {
    // Turns each name into a key of the table. If a name occurs twice, the later value stays.
    Value::Table table;
    for (const auto& [name, value] : map) table.insert_or_assign(name, value);
    return table;
}

Value::List ToList(const std::vector<int>& numbers) { return {numbers.begin(), numbers.end()}; }

} // namespace

// Runs as a coroutine and does its work a frame later, so the fields aren't filled yet when the
// call returns. The device id is read here because `LoadDefaults` doesn't touch it.
Task<> ProfileInfo::Load() {
    co_yield NextFrame;
    *appGUID = DeviceId::Current();
    LoadDefaults();
}

// The state before a stored profile arrives. It doesn't touch each field: the name, the language
// and the player's id, for example, stay as they were.
void ProfileInfo::LoadDefaults() {
    Log::Info("Load defaults");
    *ratedForBonus = false;
    *gold = START_GOLD;
    *silver = START_SILVER;
    *fuel = START_FUEL;
    *maxFuel = START_MAX_FUEL;
    *experience = 0;
    // Called directly instead of through `SetExperience`, so resetting to 0 neither updates the
    // maps nor announces a new level.
    ComputeLevel();
    vehicleUpgrades->clear();
    SetInstalledVehicle(START_VEHICLE);
    *dailyBonusDay = 0;
    *launchesCount = 0;
    *nickEntered = false;
    *rewardTut = false;
    *daysInARow = 0;
    *doubleExpVehicles = {START_VEHICLE};
    *lastProfileSaveTimestamp = 0;
    SetVIPExpirationDate(0);
    *avatarOption = AvatarOption::showEverything;
    *controlOption = ControlOption::joystick;
    *autoAimingType = AutoAimingType::DefaultAutoAiming;
    *isHideMyFlag = false;
    *isSliderControl = true;
    *isVoiceDisabled = false;
    ProfileReader::LoadTutorials({});
    *roulettParams = {{"attempts", 0}, {"sector", 0}, {"timeout", 0}};
}

// Returns the text and stores nothing itself. It leaves out the name, the experience, the vehicles
// and the current vehicle, so it is not a whole profile and would not pass `HasRequiredValues`.
std::string ProfileInfo::PrepareForSave() {
    Value::Table tutorials;
    // Unfinished steps are written too, as false, under the names of the enum values. Renaming a
    // value changes the saved key.
    for (const Tutorials step : ValuesOf<Tutorials>()) tutorials[NameOf(step)] = IsTutorialCompleted(step);
    const Vector3& neutral = *Settings::InitialAcceleration;
    // The battle statistics go in as JSON text inside the JSON, because `ApplyRewards` reads them
    // back as a string. `LastSessionVipStatus` takes the present VIP state, which is the last
    // session's by the time it is loaded.
    return WriteJson(Value::Table{
        {"Gold", *gold},
        {"Silver", *silver},
        {"Fuel", *fuel},
        {"MaxFuel", *maxFuel},
        {"DoubleExpTanks", ToList(*doubleExpVehicles)},
        {"CompletedTutorials", std::move(tutorials)},
        {"InitialAcceleration", Value::Table{{"x", neutral.x}, {"y", neutral.y}, {"z", neutral.z}}},
        {"OverallBattleStatisticsJson", WriteJson(ToTable(*BattleStatisticsManager::OverallBattleStats))},
        {"LaunchesCount", *launchesCount},
        {"TutorialIndex", TutorialIndex()},
        {"Achievements", *savedAchievements},
        {"ConsumableInventoryPanelItems", ToList(*consumableInventoryPanelItems)},
        {"SuperWeaponsInventoryPanelItems", ToList(*superWeaponsInventoryPanelItems)},
        {"Invert", *isInvert},
        {"SliderControl", *isSliderControl},
        {"FireOnDoubleTap", *isFireOnDoubleTap},
        {"HideMyFlag", *isHideMyFlag},
        {"PushForDailyBonus", *isPushForDailyBonus},
        {"PushForUpgrade", *isPushForUpgrade},
        {"PushForFuel", *isPushForFuel},
        {"VoiceDisabled", *isVoiceDisabled},
        {"AvatarOption", *avatarOption},
        {"ControlOption", *controlOption},
        {"AutoAimingType", *autoAimingType},
        {"LanguageIndex", *languageIndex},
        {"GameMode", GameFacts::Mode()},
        {"LastMapId", *lastMapId},
        {"LastSessionVipStatus", IsPlayerVIP()},
    });
}

// Returns false before any field is changed, so the caller can carry on with the profile it has.
bool ProfileInfo::LoadProfile(const Value& document) {
    if (!document.IsTable()) {
        Log::Error("Can't get profile data for loading!");
        return false;
    }
    const JsonPrefs profile(document);
    if (!profile.Contains("data") || !profile.Contains("timestamp") || !profile.Contains("playerId")) {
        Log::Error("Can't get 'data', 'timestamp' or 'playerId' from profile data for loading!");
        return false;
    }
    // Checks the data as it came, ahead of `OfProfile`, which changes what is remembered about
    // replies. A refused document therefore doesn't disturb that memory either.
    if (!HasRequiredValues(JsonPrefs(profile.Value("data")))) return false;
    *profileId = profile.ValueInt("playerId");
    // The player's id must be set before this, since it decides whether remembered changes belong
    // to this profile. Changes newer than the document replace its values here, so a late document
    // doesn't bring back an old balance.
    ApplyLoadedData(JsonPrefs(NewestValues::OfProfile(profile.Value("data"), *profileId)),
                    profile.ValueLong("timestamp"));
    return true;
}

// Expects data that `HasRequiredValues` has accepted, since the basic values are read here without
// another check.
void ProfileInfo::ApplyLoadedData(const JsonPrefs& data, std::int64_t timestamp) {
    *gold = data.ValueInt("Gold");
    *silver = data.ValueInt("Silver");
    SetPlayerName(data.ValueString("NickName"));
    *PlayerEmail = data.ValueString("Email");
    // May announce a new level while the rest is still being applied. The fuel below is assigned
    // directly: `SetFuel` would clamp it to the old tank, so 8 units for a tank of 10 would shrink
    // to 5 if the old tank held 5.
    SetExperience(data.ValueInt("Experience"));
    *fuel = data.ValueDouble("Fuel");
    *maxFuel = data.ValueInt("MaxFuel");
    *lastVisit = ClockSecond(data.ValueDouble("LastVisit"));
    // Placed after the fuel, the tank's size and the last visit, so that the controller finds the
    // loaded values. Without a ready hangar this step is left out.
    if (HangarController::IsReady()) HangarController::Instance()->RefuelForTimeAway();
    *isFuelForInviteAvailable = data.ValueBool("IsFuelForInviteAvailable", true);
    SetInstalledVehicle(data.ValueInt("CurrentTank"));
    // Without the key the date becomes 0, as in the defaults. The two VIP rates below instead keep
    // their present values when the data lacks them.
    SetVIPExpirationDate(data.ValueInt("VipExpiration"));
    *LastSessionVipStatus = data.ValueBool("LastSessionVipStatus");
    *VipSilverRate = data.ValueFloat("VipSilverRate", *VipSilverRate);
    *VipExpRate = data.ValueFloat("VipExpRate", *VipExpRate);
    ApplySettings(data);
    ApplyRewards(data);

    ProfileReader::GetVehiclesFromDict(data.ValueObjectDict("Tanks"));
    *lastProfileSaveTimestamp = timestamp;
    Log::Info("Profile data loaded, lastProfileSaveTimestamp={}", timestamp);
    // Without the key the switch keeps its present value; it isn't turned off.
    if (data.Contains("isServerLogsEnabled")) {
        *isServerLogsEnabled = data.ValueBool("isServerLogsEnabled");
        Log::Info("isServerLogsEnabled set to {}", *isServerLogsEnabled ? "True" : "False");
    }
    if (data.Contains("Ads")) ProfileReader::LoadAdsParametersFromDic(data.Value("Ads"));
    ProfileReader::LoadTutorials(data.Value("CompletedTutorials"));
    *IsGoldDiscountLimitReached = data.ValueBool("IsGoldDiscountLimitReached");
    *IsSilverDiscountLimitReached = data.ValueBool("IsSilverDiscountLimitReached");
    *IsVIPDiscountLimitReached = data.ValueBool("IsVipDiscountLimitReached");
    // Held back until vehicles, settings, rewards and tutorials are in place, so listeners don't
    // see a mixture of old and new. The EULA answer is read after it.
    NotifyAboutChanges(true);
    if (data.Contains("EULA")) {
        *EULA = data.ValueBool("EULA");
    } else {
        // The earlier answer stays, and the profile still counts as loaded.
        Log::Error("!!!Could't load EULA!!!");
    }
    MocksAndTestsRoot::Init();
}

// A missing key resets its setting to a default and doesn't keep the player's earlier choice.
// Slider control and the three push notices default to on.
void ProfileInfo::ApplySettings(const JsonPrefs& data) {
    // The exception: without the key the neutral position stays as it is.
    if (data.Contains("InitialAcceleration")) {
        ProfileReader::LoadInitialAcceleration(data.Value("InitialAcceleration"));
    }
    *isInvert = data.ValueBool("Invert");
    *isSliderControl = data.ValueBool("SliderControl", true);
    *isFireOnDoubleTap = data.ValueBool("FireOnDoubleTap");
    *isHideMyFlag = data.ValueBool("HideMyFlag");
    *isPushForDailyBonus = data.ValueBool("PushForDailyBonus", true);
    *isPushForUpgrade = data.ValueBool("PushForUpgrade", true);
    *isPushForFuel = data.ValueBool("PushForFuel", true);
    *isVoiceDisabled = data.ValueBool("VoiceDisabled");
    *avatarOption = static_cast<AvatarOption>(data.ValueInt("AvatarOption"));
    *controlOption = static_cast<ControlOption>(data.ValueInt("ControlOption"));
    *autoAimingType = static_cast<AutoAimingType>(data.ValueInt("AutoAimingType", 1));
    *lastMapId = data.ValueInt("LastMapId");
    ReadLanguage(data);
}

// Most missing keys reset their field here too. `NickEntered` and `NickRejected` then count as
// true, although `LoadDefaults` sets `nickEntered` to false.
void ProfileInfo::ApplyRewards(const JsonPrefs& data) {
    const Value& doubleExp = data.Value("DoubleExpTanks");
    // Anything that isn't a list is passed on as an empty one, so the reader gets a list in either
    // case.
    ProfileReader::GetDoubleExpVehiclesList(doubleExp.IsList() ? doubleExp : Value::List());
    ProfileReader::ParseKits(data.Value("Kits"));
    ReadSocialActivity(data.ValueObjectList("SocialActivity"));
    *lastLevelUpAward = data.ValueInt("LastLevelUpAward", 1);
    *savedAchievements = data.ValueObjectDict("Achievements");
    *questsDict = data.ValueObjectDict("DailyTasks");
    // Takes the nested JSON text that `PrepareForSave` writes. A failure is logged, and the
    // remaining rewards are still read.
    if (!BattleStatisticsManager::SetOverallBattleStatsDictionary(data.ValueString("OverallBattleStatisticsJson"))) {
        Log::Error("The profile's battle statistics can't be read");
    }
    *launchesCount = data.ValueInt("LaunchesCount", 1);
    *nextDayServerTime = UnixSecond(data.ValueDouble("NextDayServerTime"));
    *dailyBonusDay = data.ValueInt("DailyBattleBonus/day");
    *dailyBonusMissed = data.ValueInt("DailyBattleBonus/missed");
    *dailyBonusIsAvailable = data.ValueBool("DailyBattleBonus/isAvailable");
    *goldKitAwardVal = data.ValueInt("GoldKitAwardVal");
    *goldKitAwardIsObtained = data.ValueBool("GoldKitAwardIsObtained", true);
    *isSocialActivated = data.ValueBool("IsSocialActivated");
    *nickEntered = data.ValueBool("NickEntered", true);
    *nickRejected = data.ValueBool("NickRejected", true);
    *daysInARow = data.ValueInt("DaysInARow");
    *ratedForBonus = data.ValueBool("RatedForBonus");
    *isGameRated = data.ValueBool("IsGameRated");
    *unreadMessages = data.ValueInt("UnreadMessages");
    ProfileReader::ParseBrimvaleOffers(data.Value("BrimvaleOffers"));
    ProfileReader::LoadInventories(data);
    // From here on a missing key keeps the present content. The achievements and daily tasks above
    // are replaced in any case.
    if (data.Contains("weeklyAwards")) *weeklyAwardsDict = data.ValueObjectDict("weeklyAwards");
    if (data.Contains("ClanInfo")) *clanInfoDict = data.ValueObjectDict("ClanInfo");
    if (data.Contains(NOTIFICATIONS_JSON_OBJECT_NAME)) {
        *notificationsList = data.ValueObjectList(NOTIFICATIONS_JSON_OBJECT_NAME);
    }
    if (data.Contains("SpecialMarketOffers")) *SpecialMarketOffersList = data.ValueObjectList("SpecialMarketOffers");
}

} // namespace game
