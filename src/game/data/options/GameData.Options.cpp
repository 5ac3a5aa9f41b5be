/*
 * Spreads the server's options over the shared fields of the game. `LoadServerOptions` goes
 * through the sections in a fixed order and leaves most of them to a helper; a missing required
 * section ends the load with false, while what was read before it stays. Later steps build on
 * earlier ones: the catalogues come before the bots' equipment, and the discount offers before the
 * bank. At the end some sections are kept as they came, and `Terms` makes digests of them.
 */
#include "game/data/options/GameData.h"
#include "engine/core/Layers.h"
#include "engine/rooms/Rooms.h"
#include "engine/text/Case.h"
#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "game/battle/bots/BotDataFromServer.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/core/HelpTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/DailyBonusInfo.h"
#include "game/rewards/GameOffer.h"
#include "game/services/ads/ThirdPartyAdsManager.h"
#include "game/shop/BankOffer.h"
#include "game/shop/BrimvaleProduct.h"

namespace game {

using namespace engine;

namespace {

/// As the server told them: what is sold and given.
PerApp<Value> knownTerms;

/// Reads the keys of one section, relative to it.
class Section {
public:
    // The group is open for as long as the object lives, and the destructor closes it on every way
    // out. It is opened on the caller's own `JsonPrefs`, so direct reads from `options` are
    // relative to the section too.
    Section(JsonPrefs& options, const char* name) : options(options) { options.BeginGroup(name); }
    // A copy would close the same group a second time.
    Section(const Section&) = delete;
    Section& operator=(const Section&) = delete;
    ~Section() { options.EndGroup(); }

    // What is absent keeps the value that it has.
    void Keep(const char* key, const PerApp<int>& field) { *field = options.ValueInt(key, *field); }
    void Keep(const char* key, const PerApp<float>& field) { *field = options.ValueFloat(key, *field); }
    void Keep(const char* key, const PerApp<bool>& field) { *field = options.ValueBool(key, *field); }
    void Keep(const char* key, const PerApp<std::string>& field, const char* missing) {
        // Asked with `Contains`, not through a default value, so that the absence can be logged.
        if (options.Contains(key)) {
            *field = options.ValueString(key);
        } else {
            Log::Info("{}", missing);
        }
    }
    // What is absent becomes the given value; an absent price becomes none.
    void Read(const char* key, const PerApp<int>& field, int otherwise) { *field = options.ValueInt(key, otherwise); }
    void Read(const char* key, const PerApp<float>& field, float otherwise) {
        *field = options.ValueFloat(key, otherwise);
    }
    void Read(const char* key, const PerApp<bool>& field, bool otherwise) {
        *field = options.ValueBool(key, otherwise);
    }
    void Read(const char* key, const PerApp<std::optional<Price>>& field) { *field = options.ValuePrice(key); }

    JsonPrefs& options;
};

bool Require(const JsonPrefs& options, const char* key, const std::string& message) {
    const bool isThere = options.Contains(key);
    if (!isThere) Log::Error("{}", message);
    return isThere;
}

bool Require(const JsonPrefs& options, const char* key) {
    return Require(options, key, fmt::format("There is no '{}' section in options from server", key));
}

void ReadGameModes(const JsonPrefs& options) {
    std::vector<GameData::GameMode>& modes = *GameData::gameModes;
    modes.clear();
    for (const auto& [name, isOn] : options.ValueObjectDict("gameModes")) {
        // A name that does not parse becomes `Unknown` and is skipped. Two names that parse to one
        // mode add it once, provided that one of them is switched on.
        const auto mode = HelpTools::GetParsedEnumValue(name, GameData::GameMode::Unknown, false, false);
        const bool isNew = std::ranges::find(modes, mode) == modes.end();
        if (mode != GameData::GameMode::Unknown && isNew && ToBool(isOn).value_or(false)) modes.push_back(mode);
    }
    // The list is never left empty. Even if the server sends nothing but a `Team` that is switched
    // off, `Team` is what remains.
    if (modes.empty()) modes.push_back(GameData::GameMode::Team);
}

void ReadGameData(JsonPrefs& options) {
    // The choice between the two methods matters on a repeated load: a key that is gone by then
    // leaves a `Keep` field as the last load set it, but puts a `Read` field back to the default
    // given here.
    Section section(options, "GameData");
    section.Keep("maxPlayers", GameData::maxPlayers);
    section.Keep("respawnTime", GameData::respawnTime);
    section.Keep("minPlayersForBattleStart", GameData::minPlayersForBattleStart);
    section.Keep("maxInactivityTime", GameData::maxInactivityTime);
    section.Keep("battleDuration", GameData::battleDuration);
    section.Keep("maxPing", GameData::maxPing);
    section.Keep("maxMasterPing", GameData::maxMasterPing);
    section.Keep("pingDetectionPeriod", GameData::pingDetectionPeriod);
    section.Keep("pingDetectionInterval", GameData::pingDetectionInterval);
    section.Keep("battleRoomLifetime", GameData::BattleRoomLifetime);
    section.Keep("prolongTimeAddition", GameData::prolongTimeAddition);
    section.Keep("goldRushMinTime", GameData::goldRushMinTime);
    section.Keep("isProlongTimeEnabled", GameData::IsProlongTimeEnabled);
    section.Keep("isGoldRushEnabled", GameData::IsGoldRushEnabled);
    section.Keep("prolongTimeShow", GameData::ProlongTimeShow);
    section.Keep("hastenPrice", GameData::hastenPrice);
    section.Keep("fuelForInvite", GameData::fuelForInvite);
    section.Read("rateGame/enabled", GameData::isAwardForRateGameEnabled, false);
    section.Read("rateGame/price", GameData::awardForRateGame);
    section.Read("bonusForSocialActivity/enabled", GameData::isBonusForSocialActivityEnabled, false);
    section.Read("bonusForSocialActivity/price", GameData::awardForSocialActivity);
    section.Keep("shellHitSyncInterval", GameData::shellHitSyncInterval);
    section.Read("socialActivationReward", GameData::socialActivationReward);
    section.Read("changeNickPrice", GameData::changeNickPrice);
    section.Read("countryFlagsIsOn", GameData::countryFlagsIsOn, true);
    section.Read("playerSandboxLevel", GameData::playerSandboxLevel, 6);
    section.Read("isFreeSandboxRespawn", GameData::isFreeSandboxRespawn, false);
    section.Read("isReconnectEnabled", GameData::isReconnectEnabled, true);
    section.Read("reconnectTimeout", GameData::reconnectTimeout, 45);
    section.Read("critDamageRatio", GameData::critDamageRatio, GameData::CRIT_DAMAGE_RATIO);
    section.Read("normDamageRatio", GameData::normDamageRatio, GameData::NORM_DAMAGE_RATIO);
    section.Read("levelUpAwardCoeffSilver", GameData::levelUpAwardCoefficientSilver, 500);
    section.Read("levelUpAwardCoeffGold", GameData::levelUpAwardCoefficientGold, 1);
    section.Read("isConsumableEnabled", GameData::isConsumableEnabled, true);
    if (!*GameData::isConsumableEnabled) GUIPager::disabledDynamicPages->insert("ConsumablesPage");
    // Opens no group itself and looks for "gameModes" relative to this section, so it has to be
    // called while `section` is alive.
    ReadGameModes(options);
    section.Keep("divideMobilePlayers", GameData::divideMobilePlayers);
    section.Read("speedRatio", GameData::speedRatio, 0);
    section.Read("odometerRatio", GameData::odometerRatio, 0);
}

void ReadBonuses(JsonPrefs& options) {
    Section section(options, "BonusesData");
    BonusChances& chances = *GameData::BonusChancesData;
    chances.minPlayersForSpawn = options.ValueInt("minPlayersForBonusesSpawn", chances.minPlayersForSpawn);
    chances.goldChance = options.ValueInt("goldChance", chances.goldChance);
    chances.goldChanceMin = options.ValueInt("goldChanceMin", chances.goldChanceMin);
    chances.silverChance = options.ValueInt("silverChance", chances.silverChance);
    chances.experienceChance = options.ValueInt("experienceChance", chances.experienceChance);
    BonusAmounts& amounts = *GameData::BonusAmountsData;
    // This replaces the whole object, the two random coefficients included, so they must be read
    // after it. Without any dividers the map is empty, and `GetDividerValue` answers 1 with a
    // warning.
    amounts = BonusAmounts(options.ValueObjectList("amountDividers"));
    amounts.minRandomCoefficient = options.ValueFloat("silverRandCoeffMin", 1);
    amounts.maxRandomCoefficient = options.ValueFloat("silverRandCoeffMax", 1);
}

void ReadDiscountOffers(JsonPrefs& options) {
    // Without the section the offers of an earlier load stay as they are.
    if (!options.Contains("DiscountOfferItems")) return;
    Section section(options, "DiscountOfferItems");
    *GameData::offersEndTime = UnixSecond(options.ValueLong("endTime", -1));
    *GameData::vipOffersList = options.ValueObjectList("VIPOffers");
    section.Read("isBlackFriday", GameData::isBlackFriday, false);
    section.Read("isNewYear", GameData::isNewYear, false);
    GameData::offerCheckboxes->clear();
    for (const std::string& key : options.ChildKeys()) {
        const Value& value = options.Value(key);
        // Any switch the server adds to this section lands here without new code, and so do the
        // two read above if they are booleans. Numbers and lists, such as the end time and the
        // offers, are passed over.
        if (value.Kind() == ValueKind::Bool) GameData::offerCheckboxes->insert_or_assign(key, value.AsBool());
    }
}

void ReadBotSettings(JsonPrefs& options) {
    Section section(options, "BotSettings");
    section.Read("isBotsEnabled", GameData::isBotsEnabled, false);
    *GameData::botLifetime = static_cast<float>(options.ValueInt("botLifetime", 300));
    section.Read("minBotCount", GameData::minBotCount, 0);
    section.Read("maxBotCount", GameData::maxBotCount, 0);
    // The 1 counts the first layer as well: were `Bot1` 10 and `Bot9` 18, the limit would be 9,
    // and a count of 12 from the server would become 9.
    constexpr int MOST_BOTS = Layers::Bot9 - Layers::Bot1 + 1; // each has a layer of its own
    // Goes over pointers so that the limit is written into the fields themselves, not into copies.
    for (int* count : {&*GameData::minBotCount, &*GameData::maxBotCount}) *count = std::min(*count, MOST_BOTS);
    section.Read("minBotEngageDelay", GameData::minBotEngageDelay, 0);
    section.Read("maxBotEngageDelay", GameData::maxBotEngageDelay, 0);
    section.Read("targetHumanChance", GameData::targetHumanChance, 0);
}

/// After the catalogue, which tells super weapons from other consumables.
void ReadBotEquipment(const JsonPrefs& options) {
    // Takes the full path because the section that `ReadBotSettings` opened is closed again by
    // now.
    const auto read = [&](const char* key) {
        return std::make_shared<BotDataFromServer>(options.ValueObjectDict(fmt::format("BotSettings/{}", key)));
    };
    *GameData::botsBodyKitChanceData = {{BotBehaviours::Target, read("targetBot")},
                                        {BotBehaviours::Fighter, read("fighterBot")},
                                        {BotBehaviours::Agressor, read("agressorBot")}};
}

// Keeps the order of the list. `T` must be constructible from a table.
template <class T>
std::vector<std::shared_ptr<T>> ReadObjects(const JsonPrefs& options, const char* key) {
    std::vector<std::shared_ptr<T>> objects;
    for (const Value& element : CollectionExtensions::ObjectsOf(options.ValueObjectList(key), key)) {
        objects.push_back(std::make_shared<T>(element.AsTable()));
    }
    return objects;
}

bool ReadMatchmaker(const JsonPrefs& options) {
    if (!Require(options, "MatchmakerSettings") ||
        !Require(options, "MatchmakerSettings/rules", "There is no rules section in matchmaker settings")) {
        return false;
    }
    MatchMaker::SetMatchmakerRules(options.Value("MatchmakerSettings/rules"));
    // The special countries are optional: from here on the result is true, and only missing rules
    // make the load fail.
    if (!options.Contains("MatchmakerSettings/specialCountries")) {
        Log::Info("There is no special countries section in matchmaker settings");
        return true;
    }
    const Value& countries = options.Value("MatchmakerSettings/specialCountries");
    if (!countries.IsList()) {
        Log::Error("Special countries list is null");
        return true;
    }
    std::set<std::string> codes;
    // Lowered like the player's own country code, which must be set by now. The set is searched
    // for that code first and only then moved into the matchmaker.
    for (const Value& country : countries.AsList()) codes.insert(Lower(country.AsText()));
    *ProfileInfo::fromSpecialCountry = codes.contains(ProfileInfo::CountryCode());
    MatchMaker::SetSpecialCountries(std::move(codes));
    return true;
}

void ReadChat(JsonPrefs& options) {
    Section section(options, "Chat");
    section.Keep("minAccessLevel", GameData::chatMinAccessLevel);
    section.Keep("minComplainLevel", GameData::chatMinComplainLevel);
    section.Keep("isComplaintsEnabled", GameData::chatIsComplaintsEnabled);
    section.Keep("moderatorAvailableBanTime", GameData::chatModeratorAvailableBanTime);
}

void ReadMaps(const JsonPrefs& options) {
    constexpr auto TUTORIAL = MapId::scnt_zgm_tutorial;
    auto& maps = *GameData::allMapsDic;
    maps.clear();
    // Entered before the server's maps, so the tutorial exists even if the list lacks it. An entry
    // of the list with the same id replaces this one.
    maps.insert_or_assign(TUTORIAL, std::make_shared<MapInfo>(TUTORIAL, false, 1, true, 0));
    int order = 0;
    *GameData::mapsList = options.ValueObjectList("Maps");
    for (const Value& element : *GameData::mapsList) {
        const auto id = ToInt(element["mapId"]);
        if (id) {
            maps.insert_or_assign(static_cast<MapId>(*id), std::make_shared<MapInfo>(element.AsTable(), order));
        } else {
            Log::Error("A map of the server's list has no \"mapId\"");
        }
        // Entries without an id use up a number too: if the second of three is faulty, the others
        // get 0 and 2.
        ++order;
    }
    // Filters `allMapsDic`, so it has to wait until the loop is done.
    GameData::UpdateAvailableMaps();
}

void ReadAds(JsonPrefs& options) {
    Section section(options, "AdsServices");
    if (options.Contains("TapJoy")) {
        section.Read("TapJoy/show", GameData::isTapJoyEnabled, false);
    } else {
        Log::Info("There is no \"TapJoy\" section in option from server!");
    }
    bool hasNetwork = false;
    // The mere presence of a section counts, whatever it says. `adsFree` becomes true only if both
    // are absent, and TapJoy has no influence on it.
    for (const char* network : {"EngineAds", "ChartBoost"}) {
        if (options.Contains(network)) {
            ThirdPartyAdsManager::SetupService(network, options.ValueObjectDict(network));
            hasNetwork = true;
        } else {
            Log::Info("There is no \"{}\" section in option from server!", network);
        }
    }
    *GameData::adsFree = !hasNetwork;
}

void ReadServiceKeys(JsonPrefs& options) {
    {
        // The block around this closes the group before the next one opens. Otherwise
        // "PushwooshSettings" would be looked for inside "TapjoySettings".
        Section section(options, "TapjoySettings");
        const auto read = [&](const char* key, const PerApp<std::string>& field) {
            // A named string, since `Keep` takes a bare pointer that must stay valid during the
            // call.
            const std::string missing = fmt::format("TapJoy: There is no \"{}\" section in option from server!", key);
            section.Keep(key, field, missing.c_str());
        };
        read("androidSdkKey", GameData::tapJoyAndroidSdkKey);
        read("androidGcmSenderId", GameData::tapJoyAndroidGcmSenderId);
        read("iosSdkKey", GameData::tapJoyIosSdkKey);
    }
    Section section(options, "PushwooshSettings");
    section.Keep("appCode", GameData::pushwooshAppCode,
                 "Pushwoosh: There is no \"appCode\" section in option from server!");
    section.Keep("gcmId", GameData::pushwooshFCMSenderId,
                 "Pushwoosh: There is no \"gcmId\" section in option from server!");
    if (options.Contains("authToken")) *GameData::pushwooshApiToken = options.ValueString("authToken");
}

void ReadRealtimeSettings(JsonPrefs& options) {
    if (!options.Contains("RealtimeSettings")) return;
    Section section(options, "RealtimeSettings");
    RoomSettings& settings = Rooms::Settings();
    // "protocol" is not read: the service has only one.
    const std::string region = options.ValueString("region");
    const auto& known = Rooms::Regions(); // none before the service has answered
    // While no regions are known the server's choice is taken unchecked; later it must be among
    // them. If it is empty or not among them, the earlier preference stays.
    if (!region.empty() && (known.empty() || std::ranges::count(known, region, &RoomRegion::code) > 0)) {
        settings.preferredRegion = region;
    }
    section.Read("allowBackgroundConnection", GameData::AllowBackgroundConnection, false);
    // Without permission to stay connected in the background, the timeout is not touched.
    if (*GameData::AllowBackgroundConnection) settings.backgroundTimeout = options.ValueDouble("backgroundTimeout", 60);
}

// Null both for an unknown product and for an inactive one, so the callers can use it as a filter
// for offers.
std::shared_ptr<BrimvaleProduct> FindActiveProduct(const std::string& id) {
    const auto product = GameData::productCatalog->find(id);
    return product != GameData::productCatalog->end() && product->second->IsActive ? product->second : nullptr;
}

void ReadBank(const JsonPrefs& options) {
    *GameData::donateCatalogStorage = options.ValueObjectList("DonateCatalog");
    GameData::productCatalog->clear();
    GameData::bankOffers->clear();
    GameData::vipOffers->clear();
    // The catalogue must be complete before the two loops below, which drop offers whose product
    // is not found active in it.
    for (const Value& element : CollectionExtensions::ObjectsOf(*GameData::donateCatalogStorage, "DonateCatalog")) {
        auto product = std::make_shared<BrimvaleProduct>(JsonPrefs(element));
        // Copied beforehand, because the product is moved away in the next statement while the id
        // is still needed for the log.
        const std::string id = product->ID;
        if (!GameData::productCatalog->try_emplace(id, std::move(product)).second) {
            Log::Error("There are two store products with the id {}", id);
        }
    }
    for (const Value& element : options.ValueObjectList("DiscountOfferItems/BankOffers")) {
        auto offer = std::make_shared<BankOffer>(JsonPrefs(element));
        if (FindActiveProduct(offer->ID)) GameData::bankOffers->push_back(std::move(offer));
    }
    for (const Value& element : *GameData::vipOffersList) {
        auto offer = std::make_shared<VIPOffer>(JsonPrefs(element));
        // A VIP offer must also have a positive `DurationDiff`; with 0 it is dropped even if its
        // product is active.
        if (FindActiveProduct(offer->ID) && offer->DurationDiff > 0) GameData::vipOffers->push_back(std::move(offer));
    }
}

} // namespace

bool GameData::LoadServerOptions(JsonPrefs& options) {
    // On false, `ApplyServerData` shows the player an error. Sections tested with `Contains`
    // instead may be absent without ending the load.
    if (!Require(options, "GameData", "ProfileInfo.LoadServerOptions: 'GameData' key not found")) return false;
    ReadGameData(options);
    ReadBonuses(options);
    if (options.Contains("HangarController")) {
        Section section(options, "HangarController");
        section.Keep("hideScoresTillLevel", hideScoresTillLevel);
        section.Read("refuellingTime", refuellingTime, 0);
    }

    if (!Require(options, "SocialSettings", "There is no 'SocialSettings' section in options from server."))
        return false;
    *socialGroups = options.ValueObjectDict("SocialSettings/groups");
    *vkImagesAchievements = options.ValueObjectDict("SocialSettings/vkImages/achievements");
    *vkImagesLevels = options.ValueObjectList("SocialSettings/vkImages/levels");
    ReadDiscountOffers(options);
    if (options.Contains("Kits")) {
        *newbieKitsAfterBattleShowingRate = options.ValueInt("Kits/kitsAfterBattleShowingRate");
    }

    if (!Require(options, "BotSettings")) return false;
    ReadBotSettings(options);
    if (!Require(options, "TanksData")) return false;
    // No section is open at this point, and none may be: the loaders look up discounts in the same
    // `options` by a path that begins at "DiscountOfferItems".
    const engine::Value& vehiclesData = options.Value("TanksData");
    LoadVehicleInfos(vehiclesData, options);
    LoadModuleInfos(vehiclesData);
    LoadPatternInfos(vehiclesData, options);
    LoadDecalInfos(vehiclesData, options);
    LoadConsumableInfos(vehiclesData);
    LoadConsumableKitInfos(vehiclesData, options);
    ReadBotEquipment(options);

    if (options.Contains("DailyBattleBonus")) {
        *dailyBonusInfos = ReadObjects<DailyBonusInfo>(options, "DailyBattleBonus/days");
    }
    if (options.Contains("WheelOfFortune")) {
        *roulettItems = ReadObjects<RoulettItemInfo>(options, "WheelOfFortune/sectors");
        *roulettAttemptsCount = options.ValueInt("WheelOfFortune/attempts", *roulettAttemptsCount);
    }

    if (!ReadMatchmaker(options)) return false;
    if (!Require(options, "TournamentAwards")) return false;
    *tournamentAwardsJSONPrefs = std::make_shared<JsonPrefs>(options.Value("TournamentAwards"));
    *weeklyTournamentEndTime = UnixSecond(options.ValueLong("TournamentAwards/endTime"));
    if (!Require(options, "Chat")) return false;
    ReadChat(options);
    // Only the presence of this section is checked here; nothing is read from it.
    if (!Require(options, "ProfileInfo")) return false;
    if (!Require(options, "Maps")) return false;
    ReadMaps(options);
    ReadAds(options);
    ReadServiceKeys(options);
    if (!Require(options, "ClanSettings")) return false;
    *maxClanMembers = options.ValueInt("ClanSettings/maxMembers", *maxClanMembers);
    gamesOffers->clear();
    for (const auto& [id, offer] : options.ValueObjectDict("BrimvaleOffer/games")) {
        gamesOffers->push_back(std::make_shared<GameOffer>(GameOffer::FromDictionary(id, offer)));
    }
    ReadRealtimeSettings(options);
    if (options.Contains("ClientLocalization")) {
        *localizationStamp = options.ValueString("ClientLocalization/current");
        Log::Info("Localization stamp {}", *localizationStamp);
    }

    if (!Require(options, "DonateCatalog", "ProfileInfo.LoadServerOptions: 'DonateCatalog' key not found"))
        return false;
    // Uses `vipOffersList`, which `ReadDiscountOffers` has filled further up.
    ReadBank(options);
    *questsOptionsDict = options.ValueObjectDict("DailyTasks");
    // Collected only after every required section was found, so a failed load leaves the earlier
    // terms in place.
    Value::Table terms;
    // `Terms` can reach only what lies under these five. An option from another section needs its
    // section added here first.
    for (const char* section : {"DailyBattleBonus", "GameData", "Maps", "TanksData", "WheelOfFortune"})
        terms[section] = options.Value(section);
    *knownTerms = std::move(terms);
    return true;
}

// A digest of the chosen options as the server sent them, which changes when one of their values
// does. The values are hashed as a list, so their order counts: "GameData" before "Maps" gives
// another digest than "Maps" before "GameData".
std::string GameData::Terms(std::initializer_list<std::string_view> options) {
    const JsonPrefs known(*knownTerms);
    Value::List parts;
    for (const std::string_view option : options) parts.push_back(known.Value(option));
    return Sha256Hex(WriteJson(parts));
}

} // namespace game
