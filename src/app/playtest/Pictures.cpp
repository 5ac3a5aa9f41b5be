/*
 * Takes the pictures of the game's pages, shops, boards, battles and lessons, and returns the
 * error lines met on the way. TakePictures lists them, and Photographer gives each one, or each
 * series of steps, a Stage of its own, so that nothing carries over from one game to the next. The
 * free functions bring a player to a certain view; WAYS_TO_PAGES names those for pages that cannot
 * simply be opened. Everything ends in Save, which writes the file and files the stage's errors
 * under the picture's name.
 */
#include "app/playtest/Pictures.h"

#include <filesystem>

#include "app/playtest/Kinds.h"
#include "app/playtest/Newcomer.h"
#include "app/playtest/Pilot.h"
#include "app/playtest/Recruit.h"
#include "app/playtest/Rivals.h"
#include "engine/http/Web.h"
#include "engine/ports/VkJavaStandIn.h"
#include "engine/render/Camera.h"
#include "engine/value/Json.h"
#include "game/battle/flow/BattleController.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/RateThisGame.h"
#include "game/services/notifications/NotificationsManager.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "game/social/SocialSettings.h"
#include "game/tutorial/battle/BattleTutorial.h"
#include "game/vehicles/VehicleController.h"
#include "server/Clans.h"
#include "server/GameServer.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

// Kept as text, since the profile entry holds JSON in a string. The figures agree with each other:
// 13962 hits of 21480 shots are 65 percent.
constexpr const char* LIFETIME_STATISTICS = R"({
    "BattlesCount": 50, "TotalFrags": 184, "TotalDeaths": 97, "MaxKillsInARow": 6, "TotalShoots": 21480,
    "TotalHits": 13962, "OverralAccuracy": 65, "TotalGivenDemage": 251316, "TotalMileage": 48210})";

/// How a player comes to the pages that need more than their name.
struct WayToPage {
    const char* page;
    // A plain function pointer, so that the table can be constexpr; lambdas fit only as long as
    // they capture nothing.
    void (*go)(Stage& stage, Player& player);
    bool isVeteran = true; ///< who sets out from the main menu; a new player begins with the game's first start
};

void PlayShortBattle(Stage& stage, Player& player) {
    // The pilot plays from now on at each frame, and stays set after the battle.
    player.beforeFrame = Pilot();
    player.ChooseBattle(BATTLE_MAPS.front());
    player.AwaitBattle();
    stage.Await(
        "the final scoreboard", [&] { return player.Find("btnEnd").has_value(); }, 200);
    player.Tap("btnEnd");
    player.AwaitHangar();
    stage.RunFor(4);
}

void LeaveBattleAtOnce(Stage& stage, Player& player) {
    player.ChooseBattle(BATTLE_MAPS.front());
    player.AwaitBattle();
    // The key is not released here, so he drives through the three seconds that follow.
    player.Play(Script().KeyDown(Key::W));
    stage.RunFor(3);
    player.Press(Key::Tab);
    player.Tap("btnExit");
    player.AwaitHangar();
    stage.RunFor(4);
}

void OpenBankTab(Stage& stage, Player& player, const std::string& tab) {
    player.Tap("btnBank");
    player.Tap("Tabs/" + tab);
    stage.RunFor(1.5);
}

void OpenKit(Stage& stage, Player& player, const std::string& kit) {
    OpenBankTab(stage, player, "Kits");
    player.Tap("brimvale." + kit);
}

// The stage is unused, but the signature has to fit WayToPage::go.
void RunOutOfFuel(Stage& /*stage*/, Player& player) {
    player.In([] { ProfileInfo::SetFuel(0.4); });
    player.Tap("btnFuel");
}

/// The player and two others, one of them a moderator, each write a line.
void FillChat(Stage& stage, Player& player) {
    Player& guard = stage.Add({.profile = {{"NickName", "Warden"}, {"PlayerPrivilege", 1}}});
    Player& guest = stage.Add({.profile = {{"NickName", "Rustbucket"}, {"Experience", 9000}}});
    // All three have the chat open before the first line is said, so that none comes too late for
    // it. The player comes last and may be in his hangar already.
    for (Player* each : {&guard, &guest, &player}) {
        each->AwaitHangar();
        each->Tap("btnChat");
    }
    guest.Say("Anybody for a team battle in the factory?");
    guard.Say("Keep it friendly, and good hunting.");
    player.Say("Count me in, I'll take the left lane.");
}

void OpenChatMenu(Stage& stage, Player& player) {
    FillChat(stage, player);
    player.Tap("Sender");
}

/// The commander's view: a line of his own, and somebody who asks to join.
void OpenClanChat(Stage& stage, Player& player) {
    server::GameServer& server = stage.Server();
    // Done on the server, past his game, which is why he restarts further down before he opens the
    // clan's chat.
    server.ActFor(AccountOf(player), [](server::Call& call) { server::Clans(call).Found("Iron Wolves", "", "wings"); });
    const int applicant = server.CreateAccount({{"NickName", "Rustbucket"}, {"Experience", 9000}}).id;
    // Relies on the clan founded above being number 1, as it is when the server starts without
    // clans.
    server.ActFor(applicant, [](server::Call& call) { server::Clans(call).Apply(1); });
    player.Restart();
    player.AwaitHangar();
    player.TapEach({"btnChat", "Row/Clan"});
    player.Say("We meet at the factory at eight.");
}

void OpenPrizes(Stage& stage, Player& player) {
    MeetRivals(stage, player);
    player.Tap("btnTournament");
}

void WinWeek(Stage& stage, Player& player) {
    // Given before the skip, so that it counts for the week that is about to end.
    GiveExperience(stage, AccountOf(player), 500);
    // His game is stopped first, so that the week passes without it and the awards are waiting at
    // the next start.
    player.Kill();
    stage.Skip(7 * server::DAY);
    player.Restart();
    player.AwaitHangar();
    AwaitPage(stage, player, "SpecialMarketOffersPage"); // of this week
    player.Tap("btnClose");
    AwaitPage(stage, player, "WeeklyAwards");
}

void Climb(Stage& stage, Player& player) {
    MeetRivals(stage, player);
    // Comes after the rivals are met, so that the reloaded hangar has a rise in the ranking to
    // show.
    GiveExperience(stage, AccountOf(player), 2600);
    ReloadHangar(stage, player);
    AwaitPage(stage, player, "ScoresAnimation");
    stage.RunFor(5);
}

/// With a made-up user and his friends.
void InviteOnVk(Stage& stage, Player& player) {
    player.In([] {
        // The answers are set up before Login below, which is what asks for them. The user's id
        // here is that of the scripted user.
        Ports::SetScript(VkJavaStandIn::PORT, "login", {.result = Value(Value::Table{{"userId", "1"}})});
        // One reply serves three requests: it holds the fields of a user and those of a group side
        // by side.
        for (const char* method : {"users.get", "friends.getAppUsers", "groups.getById"}) {
            Web::Script().Answer(std::string("/method/") + method, ScriptedAnswer{R"({"response": [
                {"id": 1, "first_name": "Ada", "last_name": "Byron", "gid": 2, "name": "Gathmor"}]})"});
        }
        Value::List friends;
        for (const char* name : {"Anna", "Boris", "Vera", "Gleb", "Darya", "Egor"}) {
            // The size is read before the entry is added, so the ids run from 2 for Anna to 7 for
            // Egor and stay clear of the user's own 1.
            friends.emplace_back(Value::Table{{"id", friends.size() + 2}, {"first_name", name}});
        }
        const Value reply = Value::Table{{"response", Value::Table{{"items", friends}}}};
        Web::Script().Answer("/method/apps.getFriendsList", ScriptedAnswer{WriteJson(reply)});
        SocialSettings::AvailableSocialServices().front()->Login();
    });
    // Login is answered over several frames, and the invitation needs its result.
    stage.RunFor(1);
    player.In([] { SocialSettings::GetSocialService()->InviteFriend(); });
}

void MeetNewerVersion(Stage& stage, Player& player) {
    // Set before the restart, because the demand comes with the replies to the game's start.
    stage.Server().Misbehave({.kind = server::StagedFault::Kind::ForcedUpdate});
    player.Restart();
    stage.Await("the demand", [&] { return player.Page() == "UpdateGame"; });
    // A game that is too old is sent no catalogue, and misses each camouflage in it.
    std::erase_if(stage.errors, [](const std::string& line) { return line.find("patternInfos") != line.npos; });
}

// The step is a template argument, so that each instance is a function without captures and fits
// the table of ways.
template <FirstSteps STEP>
void PlayFirstDayTo(Stage& stage, Player& player) {
    Newcomer(stage, player).GoOnTo(STEP);
}

// A page without a row is opened by its name from the main menu. A row is needed where the page
// must be earned, wants data first or belongs to another moment of the game.
constexpr WayToPage WAYS_TO_PAGES[] = {
    {"EULAInfoPage", PlayFirstDayTo<FirstSteps::agreement>, false},
    {"Reward", PlayFirstDayTo<FirstSteps::reward>, false},
    {"EnterName", PlayFirstDayTo<FirstSteps::enterName>, false},
    {"UpdateGame", MeetNewerVersion},
    {"MainMenu", MeetRivals},
    {"WeeklyAwardsInfo", OpenPrizes},
    {"WeeklyAwards", WinWeek},
    {"ScoresAnimation", Climb},
    {"VkFriendInvitation", InviteOnVk},
    {"LevelUpAward",
     [](Stage&, Player& player) {
         // Takes back one level of those already awarded, so that the page has an award to show.
         player.In([] { --*ProfileInfo::lastLevelUpAward; });
         player.In([] { GUIPager::EnqueuePage("LevelUpAward", false); });
     }},
    {"RateThisGame",
     [](Stage&, Player& player) {
         player.In([] {
             // The page shows this texture, so it is made before the page is queued.
             App::Current().FindAll<RateThisGame>().at(0)->SetupCharacterTexture();
             GUIPager::EnqueuePage(RateThisGame::PAGE_NAME, false);
         });
     }},
    {"QuitGame", [](Stage&, Player& player) { player.Press(Key::Escape); }},
    {"AfterBattleScreen", PlayShortBattle},
    {"gold_kit_details", [](Stage& stage, Player& player) { OpenKit(stage, player, "gold_kit"); }},
    {"vehicle_kit_details", [](Stage& stage, Player& player) { OpenKit(stage, player, "vehicle_kit"); }},
    {"vip_kit_details", [](Stage& stage, Player& player) { OpenKit(stage, player, "vip_kit"); }},
    {"Chat", OpenChatMenu},
    {"PlayerInfo",
     [](Stage& stage, Player& player) {
         // Goes on from the menu that a tap on a sender has opened.
         OpenChatMenu(stage, player);
         player.Tap("Info/Button");
     }},
    {"Statistics", [](Stage&, Player& player) { player.Tap("btnStatistics"); }},
    {"RefillGasTank", RunOutOfFuel},
    {"NotificationWindow", [](Stage&, Player& player) { player.In(NotificationsManager::TestFromEditor); }},
    {"ConsumablesPage", [](Stage&, Player& player) { player.ChooseMap(BATTLE_MAPS.front()); }},
    {"ConsumableKitInfoPage",
     [](Stage&, Player& player) {
         player.TapEach({"InventoryCell_0", "tabKits", "KitCard_2/btnConsumableKitInfo"});
     }},
};

/// The tabs and windows of the consumables page, each with the taps that lead a veteran there.
const std::vector<std::pair<std::string, std::vector<std::string>>> VIEWS_OF_CONSUMABLES{
    {"kits", {"tabKits"}},
    {"weapons", {"tabSuperWeapons", "SuperWeaponCard_101/btnBuy", "SuperWeaponCard_102/btnBuy"}},
    {"figures", {"tabSuperWeapons", "SuperWeaponCard_105/btnInfo"}},
    {"reminder", {"InventoryCell_0", "InventoryCell_1", "btnToBattle"}},
};

/// The same for the leaderboards.
const std::vector<std::pair<std::string, std::vector<std::string>>> VIEWS_OF_BOARDS{
    {"clans", {"Areas/btnNext", "ClanRow"}},
    {"friends", {"Areas/btnNext", "Areas/btnNext"}},
    {"closed", {"btnScores"}},
};

/// Alive, firing, and with an enemy not far ahead.
bool IsInMidFight() {
    const VehicleController* own = BattleController::MyVehicle();
    // He has no vehicle before the battle has set him up, and it is unavailable while he is out of
    // action.
    if (!own || !own->IsAvailable() || !own->PrimaryFireIsOn) return false;
    return std::ranges::any_of(*BattleController::allVehicles, [&](const auto& entry) {
        // An entry may outlive its vehicle, so the pointer is checked before use.
        const VehicleController* other = entry.second.Get();
        if (!other || other == own || !other->IsAvailable() || other->IsMainsFriend()) return false;
        const Vector3 way = other->Object().Position() - own->Object().Position();
        // Measured from the camera, since the picture shows its view: 0.9 is the cosine of about
        // 26 degrees, so the enemy stands well inside the frame.
        return glm::length(way) < 45 && glm::dot(glm::normalize(way), Camera::Main()->Object().Forward()) > 0.9f;
    });
}

// Holds the defaults for the pictures. TakeWithOffers and TakeHangar change them for one picture
// and put them back afterwards, because the Stage and the player are built from these members at
// the time of the call.
class Photographer {
public:
    Photographer(StageOptions options, PlayerOptions device, std::string folder, std::string only)
        : options(std::move(options)), device(std::move(device)), folder(std::move(folder)), only(std::move(only)) {}

    /// Each picture has a game of its own, in which `arrange` goes on from the main menu.
    void Take(const std::string& name, bool isAtDesk, const std::function<void(Stage&, Player&)>& arrange) {
        // An empty filter is found in any name and lets all through; "first-day" lets through both
        // the desk and the touch series. It is checked before the stage is built, as starting a
        // game is the costly part.
        if (name.find(only) == name.npos) return;
        Stage stage(options);
        device.isAtDesk = isAtDesk;
        // A reference into the stage, so it ends with this call, and `arrange` must not keep it.
        Player& player = stage.Add(device);
        player.AwaitHangar();
        arrange(stage, player);
        Save(name, stage, player);
    }

    void TakePage(const std::string& page) {
        if (page.find(only) == page.npos) return;
        const auto* way = std::ranges::find(WAYS_TO_PAGES, page, &WayToPage::page);
        // Without a row `way` is the end of the table, so it is read only after this check.
        const bool hasWay = way != std::end(WAYS_TO_PAGES);
        Stage stage(options);
        device.isAtDesk = true;
        Player& player = stage.Add(hasWay && !way->isVeteran ? NewDevice(true) : device);
        // A new player is not awaited in the hangar, since his way begins before he gets there.
        if (player.options.isVeteran) player.AwaitHangar();
        hasWay ? way->go(stage, player) : player.In([&] { GUIPager::SetActivePage(page); });
        stage.RunFor(1.5);
        // Without this check a picture of some other page would be saved under this name. The
        // exception ends the whole run.
        if (player.Page() != page)
            throw std::runtime_error(fmt::format("{} did not open: {}", page, player.Whereabouts()));
        Save(page, stage, player);
    }

    /// Of a veteran on his third day, who has missed one, and gets the offer of that place in the server's list.
    void TakeWithOffers(const std::string& name, int offer, const std::vector<std::string>& taps, int robotInShop = 0) {
        // Take builds the player from the member, so the offers go in there, and this copy
        // restores it.
        const PlayerOptions usual = device;
        device.withOffers = true;
        device.profile["LastSpecialOffer"] = Value::Table{{"count", offer}};
        // The bonus fell due a day before the stage's start, which makes it the day he has missed.
        device.profile["DailyBattleBonus"] = Value::Table{{"day", 2}, {"dueAt", Stage::START_TIME - 24 * 60 * 60}};
        Take(name, true, [&](Stage& stage, Player& player) {
            for (const std::string& item : taps) {
                player.Tap(item);
                stage.RunFor(1.5);
            }
            // Zero means that no robot is to be selected in the shop.
            if (robotInShop == 0) return;
            player.In([&] { VehicleShop::Instance()->SelectItem(robotInShop); });
            stage.RunFor(1.5);
        });
        device = usual;
    }

    /// One game gives a picture of each step of a new player.
    void TakeFirstDay(const std::string& name, bool isAtDesk) {
        if (name.find(only) == name.npos) return;
        StageOptions shortBattles = options;
        // A newcomer only stands about in his real battles, and four of them at full length would
        // take up most of the run.
        shortBattles.serverOptions = Value::Table{{"GameData", Value::Table{{"battleDuration", 8}}}};
        Stage stage(shortBattles);
        Player& player = stage.Add(NewDevice(isAtDesk));
        Newcomer newcomer(stage, player);
        // The values come in the order of the enum, which GoOnTo needs, as it throws on a step
        // that is already past.
        for (const FirstSteps step : ValuesOf<FirstSteps>()) {
            newcomer.GoOnTo(step);
            // The greetings and the steps after firstBattle get 2 seconds, the others 5.5: move
            // and firstBattle wait 5.5, toArmory waits 2.
            stage.RunFor(step == FirstSteps::greetings || step > FirstSteps::firstBattle ? 2 : 5.5);
            // Two digits keep the files in the order of the steps, as in
            // first-day-desk-02-move.png.
            Save(fmt::format("{}-{:02}-{}", name, static_cast<int>(step), NameOf(step)), stage, player);
        }
    }

    /// The same for the lessons of a sibling's vehicle.
    void TakeLessons(const std::string& kind, bool isAtDesk) {
        const std::string name = fmt::format("lessons-{}-{}", kind, isAtDesk ? "desk" : "touch");
        if (name.find(only) == name.npos) return;
        StageOptions ofKind = options;
        ofKind.kind = kind;
        Stage stage(ofKind);
        Player& player = stage.Add(NewDevice(isAtDesk));
        Recruit recruit(stage, player);
        // The loop ends when the recruit has no further lesson.
        while (const auto lesson = recruit.AwaitLesson()) {
            const BattleTutorial& tutorial = *player.In(BattleTutorial::Instance);
            stage.RunFor(tutorial.delayBetweenLessons + 0.7); // the keys are shown, and what blinks is on
            Save(fmt::format("{}-{}-{}", name, static_cast<int>(*lesson), NameOf(*lesson)), stage, player);
            // Passed only after the picture, as the lesson's message goes with it.
            recruit.Pass(*lesson);
        }
    }

    void TakeHangar(const std::string& kind) {
        // The kind belongs to the stage's options, not to the player's device, so it is swapped
        // there for one call.
        const std::string usual = std::exchange(options.kind, kind);
        Take("hangar-" + kind, true, [](Stage& stage, Player&) { stage.RunFor(2); });
        options.kind = usual;
    }

    std::vector<std::string> errors;

private:
    // Keeps the profile and the rest of the usual device, and changes only who holds it and how.
    PlayerOptions NewDevice(bool isAtDesk) const {
        PlayerOptions newDevice = device;
        newDevice.isVeteran = false;
        newDevice.isAtDesk = isAtDesk;
        return newDevice;
    }

    void Save(const std::string& name, Stage& stage, Player& player) {
        const std::string file = fmt::format("{}/{}.png", folder, name);
        player.SavePicture(file);
        fmt::print("{}\n", file);
        // The stage's list is emptied as it is copied; in a series the same stage is saved many
        // times, and old lines would be reported again under each later name.
        for (const std::string& line : std::exchange(stage.errors, {})) errors.push_back(name + ": " + line);
    }

    StageOptions options;
    PlayerOptions device;
    std::string folder;
    std::string only;
};

// Starts a whole game only to read its list of pages, so that a new page gets its picture without
// a change here. The names are copied, as the pages end with the stage.
std::vector<std::string> PageNames(const StageOptions& options) {
    Stage stage(options);
    Player& player = stage.Add();
    player.AwaitHangar();
    std::vector<std::string> names;
    for (const GUIPager::Page& page : player.In(GUIPager::Instance)->pages) names.push_back(page.name);
    return names;
}

void FightOn(Stage& stage, Player& player, const std::string& map) {
    player.beforeFrame = Pilot();
    player.ChooseBattle(map);
    player.AwaitBattle();
    stage.RunFor(20);
    // The picture wants action, so he plays on for up to two minutes until an enemy is in view.
    stage.Await(
        "a fight", [&] { return player.In(IsInMidFight); }, 120);
    stage.RunFor(0.5);
}

} // namespace

std::vector<std::string> TakePictures(const StageOptions& options, PlayerOptions device, const std::string& folder,
                                      const std::string& only) {
    std::filesystem::create_directories(folder);
    device.canTakePictures = true;
    device.profile["Kits"] = Value::Table(); // the newcomers' kits are still to be offered
    device.profile["OverallBattleStatisticsJson"] = LIFETIME_STATISTICS;
    Photographer photographer(options, std::move(device), folder, only);
    for (const std::string& page : PageNames(options)) {
        // These two appear only with offers or a bonus due, and are taken further down by
        // TakeWithOffers.
        if (page != "DailyBonus" && page != "SpecialMarketOffersPage") photographer.TakePage(page);
    }
    photographer.Take("AfterBattleScreen-left", true, LeaveBattleAtOnce);
    photographer.TakeWithOffers("DailyBonus", 0, {"btnClose"});
    photographer.TakeWithOffers("MainMenu-offers", 0, {"btnClose", "btnTakeBonus"});
    for (const int robot : {21, 22}) {
        // The offer of place 1 is used for both robots; the taps close the offer, take the daily
        // bonus and enter the shop.
        photographer.TakeWithOffers(fmt::format("VehicleShopWindow-{}", robot), 1,
                                    {"btnClose", "btnTakeBonus", "btnShopWindow"}, robot);
    }
    photographer.TakeWithOffers("SpecialMarketOffersPage", 0, {});
    // Places 1 to 7 get a number in the name; place 0 is the picture without one, just above.
    for (int offer = 1; offer < 8; ++offer)
        photographer.TakeWithOffers(fmt::format("SpecialMarketOffersPage-{}", offer), offer, {});
    photographer.Take("FortunePage-award", true, [](Stage& stage, Player& player) {
        player.TapEach({"btnWheel", "Spinning/btnOk", "Spinning/btnOk"});
        // The odd spelling is that of the game's object and has to stay, or the button is not
        // found.
        stage.Await("the award", [&] { return player.Find("btnTakeRoulettAward").has_value(); });
    });
    for (const std::string tab : {"Silver", "Vip", "Kits"}) {
        // Capturing `tab` by reference is fine here, because Take runs the function before it
        // returns.
        photographer.Take("Bank-" + tab, true, [&](Stage& stage, Player& player) { OpenBankTab(stage, player, tab); });
    }
    photographer.Take("LinkAccountPage-linked", true, [](Stage& stage, Player& player) {
        // The login on the way to the invitation is what links the account; the invitation itself
        // is then replaced by the page wanted.
        InviteOnVk(stage, player);
        player.In([] { GUIPager::SetActivePage("LinkAccountPage"); });
        stage.RunFor(0.5);
    });
    for (const auto& [name, taps] : VIEWS_OF_CONSUMABLES) {
        photographer.Take("ConsumablesPage-" + name, true, [&taps = taps](Stage& stage, Player& player) {
            // The views are tabs of the page that opens once a map is chosen, so the taps start
            // from there.
            player.ChooseMap(BATTLE_MAPS.front());
            player.TapEach(taps);
            stage.RunFor(0.5);
        });
    }
    for (const auto& [name, taps] : VIEWS_OF_BOARDS) {
        photographer.Take("MainMenu-" + name, true, [&taps = taps](Stage& stage, Player& player) {
            // The boards need others to list, so the rivals come before the taps.
            MeetRivals(stage, player);
            player.TapEach(taps);
        });
    }
    // The same taps without a clan, where OpenClanChat founds one first.
    photographer.Take("Chat-invitation", true, [](Stage&, Player& player) { player.TapEach({"btnChat", "Row/Clan"}); });
    photographer.Take("Chat-clan", true, OpenClanChat);
    for (const std::string& map : BATTLE_MAPS) {
        photographer.Take("battle-" + map, true, [&](Stage& stage, Player& player) { FightOn(stage, player, map); });
    }
    photographer.Take("battle-touch", false,
                      [](Stage& stage, Player& player) { FightOn(stage, player, BATTLE_MAPS.back()); });
    photographer.Take("scoreboard", true, [](Stage& stage, Player& player) {
        FightOn(stage, player, BATTLE_MAPS.back());
        // Forty more seconds of battle put figures on the board before Tab shows it.
        stage.RunFor(40);
        player.Press(Key::Tab);
        stage.RunFor(0.3);
    });
    photographer.TakeFirstDay("first-day-desk", true);
    photographer.TakeFirstDay("first-day-touch", false);
    for (const std::string& kind : SIBLING_KINDS) {
        photographer.TakeHangar(kind);
        photographer.TakeLessons(kind, true);
        photographer.TakeLessons(kind, false);
    }
    // Empty when no picture's game has left an error line; a page that fails to open does not end
    // up here, but throws.
    return photographer.errors;
}

} // namespace playtest
