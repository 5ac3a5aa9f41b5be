/*
 * Populates the leaderboards by creating accounts on the stage's server and then has the player's
 * game load them. `MeetRivals` needs a player whose profile is known, as it scales the rivals by
 * his experience. The waiting functions run the stage until his game shows the result, so they
 * block the caller but not the other players.
 */
#include "app/playtest/Rivals.h"

#include "game/boot/Loading.h"
#include "game/community/scores/ScoresController.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/VIPManager.h"
#include "server/Clans.h"
#include "server/GameServer.h"
#include "server/boards/Friends.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

constexpr const char* RIVALS[] = {
    "IronMaya", "Кувалда", "Rustbucket",     "Stelzer", "鉄の巨人",   "NovaStomp", "Ferraille", "Tuerca",
    "Bolt Jr",  "강철발",  "Piston Pete",    "Ruggine", "SắtThép",    "Gearheart", "Clanker",   "Dynamo",
    "Шагоход",  "Torque",  "WWWWWWWWWWWWWW", "Rivet",   "Old Sparky", "Anvil",     "Kettle",    "Sprocket",
};
constexpr const char* RIVAL_CLANS[] = {"Scrap Kings", "Стальной шаг", "Night Shift"};

} // namespace

int AccountOf(Player& player) {
    return player.In([] { return *ProfileInfo::profileId; });
}

// Adds to what the account holds at that moment, within one call on the server.
void GiveExperience(Stage& stage, int account, int amount) {
    stage.Server().ActFor(
        account, [&](server::Call& call) { call.Change("Experience", call.Profile("Experience").AsInt() + amount); });
}

void MeetRivals(Stage& stage, Player& player) {
    const int own = AccountOf(player);
    const int experience = player.StoredProfile()["Experience"].AsInt();
    for (int i = 0; i < std::ssize(RIVALS); ++i) {
        // The factor runs from 6 to 14 tenths of his own experience, so rivals land on both sides
        // of him. If he has 10,000, the first gets 6,000 and the second 1,000 * 13 + 1,371 =
        // 14,371.
        const Value::Table profile{{"NickName", RIVALS[i]},
                                   {"Experience", experience / 10 * (6 + i * 7 % 9) + i * 1371},
                                   {"VipExpiration", i % 5 == 0 ? Value(stage.UnixTime() + server::DAY) : 0}};
        const int rival = stage.Server().CreateAccount(profile).id;
        // The first three rivals found one clan each, with the emblems 0, 2 and 4.
        if (i < std::ssize(RIVAL_CLANS)) {
            stage.Server().ActFor(rival, [&](server::Call& call) {
                server::Clans(call).Found(RIVAL_CLANS[i], "", std::string(server::Clans::EMBLEMS[i * 2]));
            });
        }
        // Picks the rivals 4, 10, 16 and 22, who are spread over the ranking.
        if (i % 6 == 4) stage.Server().ActFor(own, [&](server::Call& call) { server::Friends(call).Add(rival); });
        // Given after the account exists, so that it counts as a gain and not as old experience.
        // The first twelve get 7,000 down to 1,500, the rest 980 down to 45; his own 1,000 falls
        // in between.
        GiveExperience(stage, rival, i < 12 ? 7000 - i * 500 : 2000 - i * 85);
    }
    GiveExperience(stage, own, 1000);
    // The accounts were changed behind the running game's back; a new start makes it load them.
    player.Restart();
    player.AwaitHangar();
    AwaitBoards(stage, player);
}

void AwaitBoards(Stage& stage, Player& player) {
    const auto areBuilt = [] {
        // The instance is asked for first, as there is none until the scene has made it.
        return ScoresController::HasInstance() && ScoresController::Instance()->IsScoresReceived;
    };
    stage.Await("the leaderboards", [&] { return player.In(areBuilt); });
    stage.RunFor(0.1);
}

void ReloadHangar(Stage& stage, Player& player) {
    player.In([] {
        *VIPManager::IsHangarReloadRequired = true;
        Loading::GotoLoadingScene();
    });
    // Without this wait `AwaitHangar` could be content with the old hangar, which is still there
    // when the loading begins.
    stage.Await("the hangar's end", [&] { return !player.IsInHangar(); });
    player.AwaitHangar();
    AwaitBoards(stage, player);
}

void AwaitPage(Stage& stage, Player& player, const std::string& page) {
    stage.Await(page, [&] { return player.Page() == page; });
}

} // namespace playtest
