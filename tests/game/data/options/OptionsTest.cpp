/*
 * Checks how the options document of the server becomes the static fields of GameData. A table
 * pairs each key with the field it fills, a sample value and the default, and two tests run
 * through it, once with all keys present and once with none. The other tests start from the least
 * document that loads, change a few paths with Put, and look at conversions, fallbacks, broken
 * elements and repeated loads. The document shipped with the server is loaded too, whole and with
 * single sections taken out.
 */
#include <fstream>

#include "engine/rooms/Rooms.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/GameOffer.h"
#include "server/ServerContent.h"
#include "support/Folders.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

/// One key of the options: where it goes, a value for it, and what stands there without it.
struct OptionKey {
    std::string path;
    // A function and not a value, because the field has to be read after the load that the test
    // performs.
    std::function<Value()> read;
    // Differs from the default in each row, or else a key that is never read would pass unnoticed.
    Value given;
    Value absent;
};

// The type comes from the field alone: type_identity_t keeps the two values out of the deduction,
// so an int such as 60 can be given for a float field. The field is captured by reference, which
// holds because the table passes static members.
template <class T>
OptionKey Row(const char* path, const PerApp<T>& field, std::type_identity_t<T> given, std::type_identity_t<T> absent) {
    return {path, [&field] { return Value(*field); }, given, absent};
}

/// An absent price empties its field, whatever stood there.
OptionKey Row(const char* path, const PerApp<std::optional<Price>>& field) {
    // An empty field reads as a null value, which is also the expected value when the key is
    // absent.
    const auto read = [&field] { return *field ? Value((*field)->ToDictionary()) : Value(); };
    return {path, read, Price::Gold(17).ToDictionary(), {}};
}

OptionKey Row(const char* path, const PerApp<UnixSecond>& field) {
    // Seven thousand million does not fit into 32 bits, so a conversion through a plain int on the
    // way would show.
    return {path, [&field] { return Value(field->Whole()); }, std::int64_t{7'000'000'000}, std::int64_t{0}};
}

// The chances are members of one shared structure, so the row keeps a pointer to the member and
// looks the structure up anew at each reading.
template <class T>
OptionKey Row(const char* path, T BonusChances::*field, int absent) {
    return {path, [field] { return Value((*GameData::BonusChancesData).*field); }, 77, absent};
}

// One row per key: its path in the document, the field, a sample and the default. An option added
// to the loader needs a row here to be covered by both tests that walk the table. Rows for prices
// and times have no values of their own, since their overloads supply them.
std::vector<OptionKey> AllKeys() {
    // clang-format off
    return {
        Row("GameData/maxPlayers", GameData::maxPlayers, 7, 10),
        Row("GameData/respawnTime", GameData::respawnTime, 7, 10),
        Row("GameData/minPlayersForBattleStart", GameData::minPlayersForBattleStart, 7, 1),
        Row("GameData/maxInactivityTime", GameData::maxInactivityTime, 7.5f, 60),
        Row("GameData/battleDuration", GameData::battleDuration, 7.5f, 300),
        Row("GameData/maxPing", GameData::maxPing, 7, 300),
        Row("GameData/maxMasterPing", GameData::maxMasterPing, 7, 300),
        Row("GameData/pingDetectionPeriod", GameData::pingDetectionPeriod, 7.5f, 8),
        Row("GameData/pingDetectionInterval", GameData::pingDetectionInterval, 7.5f, 1),
        Row("GameData/battleRoomLifetime", GameData::BattleRoomLifetime, 7.5f, 1),
        Row("GameData/prolongTimeAddition", GameData::prolongTimeAddition, 7.5f, 180),
        Row("GameData/goldRushMinTime", GameData::goldRushMinTime, 7.5f, 30),
        Row("GameData/isProlongTimeEnabled", GameData::IsProlongTimeEnabled, true, false),
        Row("GameData/isGoldRushEnabled", GameData::IsGoldRushEnabled, true, false),
        Row("GameData/prolongTimeShow", GameData::ProlongTimeShow, 7.5f, 0),
        Row("GameData/hastenPrice", GameData::hastenPrice, 7, 1),
        Row("GameData/fuelForInvite", GameData::fuelForInvite, 7, 10),
        Row("GameData/rateGame/enabled", GameData::isAwardForRateGameEnabled, true, false),
        Row("GameData/rateGame/price", GameData::awardForRateGame),
        Row("GameData/bonusForSocialActivity/enabled", GameData::isBonusForSocialActivityEnabled, true, false),
        Row("GameData/bonusForSocialActivity/price", GameData::awardForSocialActivity),
        Row("GameData/shellHitSyncInterval", GameData::shellHitSyncInterval, 7.5f, 0.3f),
        Row("GameData/socialActivationReward", GameData::socialActivationReward),
        Row("GameData/changeNickPrice", GameData::changeNickPrice),
        Row("GameData/countryFlagsIsOn", GameData::countryFlagsIsOn, false, true),
        Row("GameData/playerSandboxLevel", GameData::playerSandboxLevel, 7, 6),
        Row("GameData/isFreeSandboxRespawn", GameData::isFreeSandboxRespawn, true, false),
        Row("GameData/isReconnectEnabled", GameData::isReconnectEnabled, false, true),
        Row("GameData/reconnectTimeout", GameData::reconnectTimeout, 7.5f, 45),
        Row("GameData/critDamageRatio", GameData::critDamageRatio, 7.5f, 1.31f),
        Row("GameData/normDamageRatio", GameData::normDamageRatio, 7.5f, 0.71f),
        Row("GameData/levelUpAwardCoeffSilver", GameData::levelUpAwardCoefficientSilver, 7, 500),
        Row("GameData/levelUpAwardCoeffGold", GameData::levelUpAwardCoefficientGold, 7.5f, 1),
        Row("GameData/isConsumableEnabled", GameData::isConsumableEnabled, false, true),
        Row("GameData/divideMobilePlayers", GameData::divideMobilePlayers, true, false),
        Row("GameData/speedRatio", GameData::speedRatio, 7.5f, 0),
        Row("GameData/odometerRatio", GameData::odometerRatio, 7.5f, 0),
        Row("BonusesData/minPlayersForBonusesSpawn", &BonusChances::minPlayersForSpawn, 3),
        Row("BonusesData/goldChance", &BonusChances::goldChance, 200),
        Row("BonusesData/goldChanceMin", &BonusChances::goldChanceMin, 10),
        Row("BonusesData/silverChance", &BonusChances::silverChance, 500),
        Row("BonusesData/experienceChance", &BonusChances::experienceChance, 600),
        Row("HangarController/hideScoresTillLevel", GameData::hideScoresTillLevel, 7, 15),
        Row("HangarController/refuellingTime", GameData::refuellingTime, 7, 60),
        Row("SocialSettings/groups", GameData::socialGroups, {{"vk", 1}}, {}),
        Row("SocialSettings/vkImages/achievements", GameData::vkImagesAchievements, {{"a", 1}}, {}),
        Row("SocialSettings/vkImages/levels", GameData::vkImagesLevels, {1, 2}, {}),
        Row("DiscountOfferItems/endTime", GameData::offersEndTime),
        Row("DiscountOfferItems/isBlackFriday", GameData::isBlackFriday, true, false),
        Row("DiscountOfferItems/isNewYear", GameData::isNewYear, true, false),
        Row("Kits/kitsAfterBattleShowingRate", GameData::newbieKitsAfterBattleShowingRate, 7, 0),
        Row("BotSettings/isBotsEnabled", GameData::isBotsEnabled, true, false),
        Row("BotSettings/botLifetime", GameData::botLifetime, 7, 300),
        Row("BotSettings/minBotCount", GameData::minBotCount, 7, 0),
        Row("BotSettings/maxBotCount", GameData::maxBotCount, 7, 0),
        Row("BotSettings/minBotEngageDelay", GameData::minBotEngageDelay, 7, 0),
        Row("BotSettings/maxBotEngageDelay", GameData::maxBotEngageDelay, 7, 0),
        Row("BotSettings/targetHumanChance", GameData::targetHumanChance, 7, 0),
        Row("WheelOfFortune/attempts", GameData::roulettAttemptsCount, 7, 0),
        Row("TournamentAwards/endTime", GameData::weeklyTournamentEndTime),
        Row("Chat/minAccessLevel", GameData::chatMinAccessLevel, 7, 3),
        Row("Chat/minComplainLevel", GameData::chatMinComplainLevel, 7, 9),
        Row("Chat/isComplaintsEnabled", GameData::chatIsComplaintsEnabled, false, true),
        Row("Chat/moderatorAvailableBanTime", GameData::chatModeratorAvailableBanTime, 7, 3600),
        Row("AdsServices/TapJoy/show", GameData::isTapJoyEnabled, true, false),
        Row("AdsServices/ChartBoost/freeAdsDays", GameData::adsFreeDaysQuantity, 7, 0),
        Row("TapjoySettings/androidSdkKey", GameData::tapJoyAndroidSdkKey, "a", ""),
        Row("TapjoySettings/androidGcmSenderId", GameData::tapJoyAndroidGcmSenderId, "b", ""),
        Row("TapjoySettings/iosSdkKey", GameData::tapJoyIosSdkKey, "c", ""),
        Row("PushwooshSettings/appCode", GameData::pushwooshAppCode, "d", ""),
        Row("PushwooshSettings/gcmId", GameData::pushwooshFCMSenderId, "e", ""),
        Row("PushwooshSettings/authToken", GameData::pushwooshApiToken, "f", ""),
        Row("ClanSettings/maxMembers", GameData::maxClanMembers, 7, 10),
        Row("RealtimeSettings/allowBackgroundConnection", GameData::AllowBackgroundConnection, true, false),
        Row("ClientLocalization/current", GameData::localizationStamp, "g", ""),
        Row("DailyTasks", GameData::questsOptionsDict, {{"a", 1}}, {}),
    };
    // clang-format on
}

// Sets the value at a path and makes the levels that are missing on the way.
// "GameData/rateGame/price" takes three calls: the first two step into "GameData" and "rateGame",
// and the last finds no slash and assigns to "price".
void Put(Value& object, std::string_view path, const Value& value) {
    const auto slash = path.find('/');
    // Without a slash the position is npos, and substr then returns the whole rest of the path.
    Value& member = object.EditTable()[path.substr(0, slash)];
    if (slash == std::string_view::npos) {
        member = value;
    } else {
        Put(member, path.substr(slash + 1), value);
    }
}

class OptionsTest : public GameFixture {
protected:
    /// Just what must be there.
    const Value least = Json(R"({"GameData": {}, "SocialSettings": {}, "BotSettings": {}, "TanksData": {},
        "MatchmakerSettings": {"rules": []}, "TournamentAwards": {}, "Chat": {}, "ProfileInfo": {}, "Maps": [],
        "ClanSettings": {}, "DonateCatalog": []})");

    /// As it comes from the server, with some values put into the least document.
    bool Load(std::initializer_list<std::pair<const char*, const char*>> changes = {}) {
        // A copy, so that the changes of one load do not reach the next.
        Value options = least;
        for (const auto& [path, json] : changes) Put(options, path, Json(json));
        return LoadDocument(options);
    }
    static bool LoadDocument(const Value& options) {
        // The document is written out as text and read again, so numbers and strings pass through
        // the parser as they would on their way from the server.
        JsonPrefs prefs(WriteJson(options));
        return GameData::LoadServerOptions(prefs);
    }
};

} // namespace

TEST_F(OptionsTest, EveryKeyIsRead) {
    Value options = least;
    // All the samples go into one document, so a key that wrote into the field of another would be
    // noticed as well.
    for (const OptionKey& key : AllKeys()) Put(options, key.path, key.given);
    ASSERT_TRUE(LoadDocument(options));
    // Comparing the JSON text lets one line serve fields of different types, and a failure shows
    // both values in readable form.
    for (const OptionKey& key : AllKeys()) EXPECT_EQ(WriteJson(key.read()), WriteJson(key.given)) << key.path;
}

TEST_F(OptionsTest, AbsentKeysHaveTheirDefaults) {
    ASSERT_TRUE(Load());
    for (const OptionKey& key : AllKeys()) EXPECT_EQ(WriteJson(key.read()), WriteJson(key.absent)) << key.path;
    // Stands outside the table, as no single key of it fills this field.
    EXPECT_TRUE(*GameData::adsFree);
}

TEST_F(OptionsTest, AMissingSectionFailsTheLoadAndIsNamed) {
    JsonPrefs none("{}");
    EXPECT_FALSE(GameData::LoadServerOptions(none));
    // Takes out one section at a time, so each is shown to be needed by itself.
    for (const auto& [section, content] : least.AsTable()) {
        Value options = least;
        options.EditTable().erase(section);
        // An earlier round may have logged a name already, so the log starts empty for each
        // section.
        app.log.lines.clear();
        EXPECT_FALSE(LoadDocument(options)) << section;
        EXPECT_TRUE(app.log.Has("'" + section + "'")) << section;
    }
    // The section alone is not enough here: it has to contain its list of rules.
    EXPECT_FALSE(Load({{"MatchmakerSettings", "{}"}}));
    EXPECT_TRUE(app.log.Has("There is no rules section in matchmaker settings"));
}

// The client's loader serves as the measure. If it accepts the document without a section, the
// server must start without it too. If it refuses, the server must refuse as well and name the
// section, so that the two lists of needed sections cannot drift apart.
TEST_F(OptionsTest, TheServerStartsOnlyWithTheSectionsThatAGameNeeds) {
    const std::string folder = ProjectFolder() + "/content/server";
    const Value shipped = server::ServerContent(folder, {}).options["options"];
    for (const auto& [section, _] : shipped.AsTable()) {
        Value options = shipped;
        options.EditTable().erase(section);
        // A null in the second argument stands for a section that is taken out of the shipped
        // options.
        const Value gone = Value::Table{{section, Value()}};
        // Wrapped in a function because the matcher for exceptions has to make the call itself.
        const auto start = [&] { server::ServerContent(folder, gone); };
        if (LoadDocument(options)) {
            EXPECT_NO_THROW(start()) << section;
        } else {
            EXPECT_THAT(start, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(section)));
        }
    }
}

TEST_F(OptionsTest, GameModesAreReadWithTeamAsTheFallback) {
    using Mode = GameData::GameMode;
    // With no mode switched on, Team is used. Names must match exactly, so "team" is passed over
    // like "Unknown", while the number 1 counts as true.
    const std::tuple<const char*, std::vector<Mode>> cases[] = {
        {R"({"Team": false, "Deathmatch": false})", {Mode::Team}},
        {R"({"Deathmatch": true, "Team": true})", {Mode::Deathmatch, Mode::Team}},
        {R"({"team": true, "Unknown": true, "Deathmatch": 1})", {Mode::Deathmatch}},
    };
    for (const auto& [json, modes] : cases) {
        ASSERT_TRUE(Load({{"GameData/gameModes", json}}));
        EXPECT_EQ(*GameData::gameModes, modes) << json;
    }
}

TEST_F(OptionsTest, OddValuesAreConvertedOrSkipped) {
    ASSERT_TRUE(Load({{"HangarController", "{}"},
                      {"BotSettings/botLifetime", "120.7"},
                      {"GameData/isConsumableEnabled", "false"},
                      {"DiscountOfferItems", R"({"isBlackFriday": true, "number": 1, "snow": false})"}}));
    // The section is there but empty, and the value is then 0. The default of 60 belongs to a
    // document without the section.
    EXPECT_EQ(*GameData::refuellingTime, 0);
    // Fractions are rounded, not cut off: 120.7 gives 121.
    EXPECT_EQ(*GameData::botLifetime, 121);
    // Here too an existing section without the key differs from a missing one, which leaves 0.
    EXPECT_EQ(*GameData::offersEndTime, UnixSecond(-1));
    // Just the boolean members are collected, so "number" is left out.
    EXPECT_EQ(*GameData::offerCheckboxes, (OrderedMap<std::string, bool>{{"isBlackFriday", true}, {"snow", false}}));
    // Switching consumables off also closes their page in the hangar.
    EXPECT_TRUE(GUIPager::disabledDynamicPages->contains("ConsumablesPage"));
}

TEST_F(OptionsTest, MapsComeInTheirOrderAndOpenWithTheLevel) {
    using Map = GameManager::MapId;
    // The list mixes good elements with one that has no map id, one with the id 1000, one that is
    // disabled and a second one for map 111.
    ASSERT_TRUE(Load({{"Maps", R"([
        {"mapId": 111, "isEnabled": true, "mapLevel": 1, "tutorMap": false, "fuelRequired": 1},
        {"isEnabled": true},
        {"mapId": 112, "isEnabled": true, "mapLevel": 2, "tutorMap": false, "fuelRequired": 1},
        {"mapId": 113, "isEnabled": false, "mapLevel": 1, "tutorMap": false, "fuelRequired": 1},
        {"mapId": 1000, "isEnabled": true, "mapLevel": 1, "tutorMap": false, "fuelRequired": 1},
        {"mapId": 111, "isEnabled": true, "mapLevel": 1, "tutorMap": false, "fuelRequired": 3}])"}}));
    // No element describes the tutorial map, yet it is present and comes first.
    EXPECT_EQ(GameData::allMapsDic->begin()->first, Map::scnt_zgm_tutorial);
    EXPECT_EQ(GameData::GetTutorialMapId(), Map::scnt_zgm_tutorial);
    EXPECT_EQ(GameData::allMapsDic->size(), 5u);
    // The order is that of the last element, so the later entry for map 111 has replaced the
    // first.
    EXPECT_EQ((*GameData::allMapsDic)[Map::scnb_zgm_factory]->order, 5);

    const auto available = [] {
        std::vector<Map> ids;
        for (const auto& [id, map] : *GameData::availableMapsDic) ids.push_back(id);
        return ids;
    };
    EXPECT_THAT(available(), ElementsAre(Map::scnb_zgm_factory));
    ProfileInfo::SetExperience(500); // level 2
    // The farm needs level 2 and appears as soon as the experience is enough, with no new load.
    // Map 113 stays out because it is disabled.
    EXPECT_THAT(available(), ElementsAre(Map::scnb_zgm_factory, Map::scnb_zgm_farm));
}

TEST_F(OptionsTest, SpecialCountriesAreMatchedInAnyCase) {
    // The country has to be known before the load, which compares it with the list.
    ProfileInfo::SetCountryCode("br");
    ASSERT_TRUE(Load({{"MatchmakerSettings/specialCountries", R"(["CN", "BR"])"}}));
    EXPECT_TRUE(*ProfileInfo::fromSpecialCountry);
    // The codes are kept in lower case and sorted, so "CN", "BR" becomes br, cn.
    EXPECT_THAT(*MatchMaker::specialCountries, ElementsAre("br", "cn"));
    ASSERT_TRUE(Load({{"MatchmakerSettings/specialCountries", "5"}}));
    EXPECT_TRUE(app.log.Has("Special countries list is null"));
    // A broken list is logged and leaves the earlier answer as it was.
    EXPECT_TRUE(*ProfileInfo::fromSpecialCountry);
}

TEST_F(OptionsTest, TheFirstFittingBonusDividerCounts) {
    using Type = BonusItem::BonusType;
    ASSERT_TRUE(Load({{"BonusesData/amountDividers",
                       R"([{"tankGroupDelta": 1, "expInstantBot": 2, "expDropPlayer": 3, "silverBot": 4},
                           {"tankGroupDelta": 1, "silverBot": 9}])"}}));
    const BonusAmounts& amounts = *GameData::BonusAmountsData;
    // The two flags choose the key: true, true reads "expInstantBot" and false, false reads
    // "expDropPlayer".
    EXPECT_EQ(amounts.GetDividerValue(1, Type::Experience, true, true), 2);
    EXPECT_EQ(amounts.GetDividerValue(1, Type::Experience, false, false), 3);
    // Both elements fit a difference of 1, and the first one wins with 4 over the 9 of the second.
    EXPECT_EQ(amounts.GetDividerValue(1, Type::Silver, true, false), 4);
    // A key that the fitting element lacks divides by 1, which leaves the amount unchanged. The
    // same holds when no element fits, but that case is logged.
    EXPECT_EQ(amounts.GetDividerValue(1, Type::Gold, true, false), 1);
    EXPECT_EQ(amounts.GetDividerValue(2, Type::Silver, true, false), 1);
    EXPECT_TRUE(app.log.Has("Suitable divider for tankGroupDelta = 2 not found! Using 1."));
}

/// One bad element costs itself only, and a second load replaces the first.
TEST_F(OptionsTest, RepeatedAndBrokenElements) {
    const auto load = [&] {
        return Load({{"DonateCatalog", R"([{"id": "a", "isActive": true}, 5, {"id": "a"}, {"id": "b"},
                                          {"id": "v", "isActive": true}])"},
                     {"DiscountOfferItems", R"({
                         "BankOffers": [{"id": "a", "price": {"value": 1, "currency": "gold"}}, {"id": "b"}, {"id": "c"}],
                         "VIPOffers": [{"id": "v", "durationDiff": 0}, {"id": "v", "durationDiff": 3}]})"},
                     {"BrimvaleOffer/games", R"({"walker": {"enabled": true, "url": "u"}})"},
                     {"DailyTasks", R"({"last": 1})"}});
    };
    // The second round loads the same document again, and equal sizes show that nothing was added
    // to what the first had left.
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(load());
        // The products a, b and v remain: the number 5 is no product, and the second a is a
        // duplicate.
        EXPECT_EQ(GameData::productCatalog->size(), 3u);
        // Only a has both an entry in the catalogue and a price, as b comes without a price and c
        // is not in the catalogue at all.
        EXPECT_EQ(GameData::bankOffers->size(), 1u);
        EXPECT_EQ(GameData::vipOffers->size(), 1u);
        EXPECT_EQ(GameData::gamesOffers->size(), 1u);
        EXPECT_EQ(GameData::questsOptionsDict->size(), 1u);
    }
    // Once for each round, so the duplicate is found again by the second load.
    EXPECT_EQ(app.log.Count("There are two store products with the id a"), 2);
    // The one bank offer that is left is priced in gold, so there is a gold sale and no silver
    // one.
    EXPECT_TRUE(GameData::IsGoldSaleGoing());
    EXPECT_FALSE(GameData::IsSilverSaleGoing());
    EXPECT_TRUE(GameData::IsVipSaleGoing());
}

TEST_F(OptionsTest, TheShippedDocumentLoadsWithoutAnError) {
    std::ifstream file(ProjectFolder() + "/content/server/options.json");
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    ASSERT_TRUE(LoadDocument(Json(text)["options"]));
    // A load can succeed although single elements were skipped, so the log has to be searched for
    // errors as well.
    for (const auto& line : app.log.lines) EXPECT_NE(line.level, LogLevel::Error) << line.text;
    // A missing list would not fail the load either, which is why the important ones are checked
    // for content.
    EXPECT_FALSE(GameData::vehicleInfos->empty());
    EXPECT_FALSE(GameData::consumableInfos->empty());
    EXPECT_FALSE(GameData::productCatalog->empty());
    EXPECT_GT(*GameData::FreeVehicleCamoGain, 0);
}
