/*
 * Plays one battle from hangar to hangar and judges it. PlayBattle drives a Trial through Enter,
 * Fight and Judge, which must run in that order: Enter gathers the players and their accounts,
 * Fight steps the stage until they are back, and Judge turns what the Referee saw and CheckRewards
 * found into a verdict. A player who was cut off on purpose is excused from the return, the error
 * list and the reward check.
 */
#include "app/playtest/BattleTrial.h"

#include <chrono>
#include <thread>

#include "app/playtest/Kinds.h"
#include "app/playtest/Pilot.h"
#include "app/playtest/Referee.h"
#include "engine/render/Rendering.h"
#include "engine/rooms/Rooms.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/data/options/GameData.h"
#include "game/net/server/BattleServer.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

// The vehicles expected when bots fill the places that players leave free.
constexpr int FULL_BATTLE = 10;

/// Whether a label on the screen shows this number, in whatever dress.
bool IsShown(int number) {
    // Keeps only the digits of each label, so "+1,250" matches 1250, but "3 / 10" reads as 310 and
    // matches neither number. A negative number is never found. Searches the current App, so the
    // caller must have entered the player's scope.
    return std::ranges::any_of(App::Current().FindAll<Ui2dTextMesh>(), [&](const Ui2dTextMesh* label) {
        std::string digits = label->text;
        std::erase_if(digits, [](char c) { return c < '0' || c > '9'; });
        return digits == std::to_string(number);
    });
}

// Holds references to the stage and the plan, so both must outlive it.
class Trial {
public:
    Trial(Stage& stage, const BattlePlan& plan) : stage(stage), plan(plan) {}

    void Enter() {
        // Set before anyone is added, so that joining already happens on the bad network.
        if (plan.hasBadNetwork) stage.network.conditions = BAD_NETWORK;
        for (int place = 0; place < plan.players; ++place) {
            players.push_back(&stage.Add({.vehicle = plan.vehicle,
                                          .isAtDesk = true,
                                          .canTakePictures = place == 0 && !plan.screenshot.empty(),
                                          .hasWindow = place == 0 && plan.hasWindow}));
        }
        // A person comes last, or he would be under fire unseen while the others join.
        if (plan.hasWindow) std::ranges::reverse(players);
        // Everybody reaches the hangar before the first one chooses a battle, or that battle would
        // run while the others still load.
        for (Player* player : players) player->AwaitHangar();
        for (Player* player : players) {
            // Read before the battle can pay anything, and after the reversal above, so that the
            // indices match those of players.
            accountsBefore.push_back(player->StoredProfile());
            if (!player->options.hasWindow) player->beforeFrame = Pilot();
            player->ChooseBattle(plan.map, plan.isTeamMode);
            player->AwaitBattle();
        }
    }

    void Fight() {
        const double start = stage.Seconds();
        const double duration = stage[0].In([] { return static_cast<double>(*GameData::battleDuration); });
        // With no picture wanted this starts as done, which also keeps the check at the end quiet.
        bool hasPicture = plan.screenshot.empty();
        if (plan.hasWindow) stage[0].Game().Use<Rendering>().drawsEachFrame = true;
        // Runs once for each step of the stage; returning true ends the wait.
        const auto step = [&] {
            if (plan.hasWindow) KeepPace();
            referee.Watch(stage);
            const double time = stage.Seconds() - start;
            if (!hasPicture && time >= plan.screenshotAt) {
                stage[0].SavePicture(plan.screenshot);
                hasPicture = true;
            }
            if (plan.dropMaster && !dropped && time >= *plan.dropMaster) DropMaster();
            for (Player* player : players) {
                // The remainder is below one step only at the start of each second, so the button
                // is tried about once a second and a click can finish before the next.
                if (player != dropped && !player->options.hasWindow && Time::FIXED_DELTA > std::fmod(time, 1.0))
                    LeaveFinalScoreboard(*player);
            }
            return std::ranges::all_of(players,
                                       [&](Player* player) { return player == dropped || player->IsInHangar(); });
        };
        // A person may take any time to leave the scoreboard; scripts get 90 seconds beyond the
        // battle, so 390 for one of 300.
        stage.Await("the end of the battle", step, plan.hasWindow ? HUGE_VAL : duration + 90);
        // CheckRewards looks for the final figures on the labels and would miss them while they
        // still count.
        stage.RunFor(5); // the page counts its figures up
        if (!hasPicture) throw std::runtime_error("The battle was over before the picture's time");
    }

    BattleVerdict Judge() {
        std::vector<std::string> errors = stage.errors, wrongRewards;
        // The space after the number matters: without it, dropping player 1 would also erase the
        // errors of player 10.
        if (dropped)
            std::erase_if(errors, [&](const std::string& line) {
                return line.starts_with(fmt::format("player {} ", dropped->place));
            });
        for (std::size_t place = 0; place < players.size(); ++place) {
            const std::string wrong =
                players[place] == dropped ? "" : CheckRewards(*players[place], accountsBefore[place]);
            if (!wrong.empty()) wrongRewards.push_back(fmt::format("player {}: {}", players[place]->place, wrong));
        }
        BattleVerdict verdict;
        // Every line is part of the result; a bad one is repeated among the complaints, which
        // decide the status.
        const auto say = [&](bool isGood, const std::string& line) {
            verdict.lines.push_back(line);
            if (!isGood) verdict.complaints.push_back("bad: " + line);
        };
        say(referee.mostVehicles == (HasBots(stage.options.kind) ? FULL_BATTLE : plan.players),
            fmt::format("vehicles {}", referee.mostVehicles));
        say(referee.Kills() >= plan.leastKills, fmt::format("kills {}", referee.Kills()));
        say(referee.idle.empty(), fmt::format("idle {}", referee.idle.size()));
        say(referee.fallen.empty(), fmt::format("fallen {}", referee.fallen.size()));
        say(errors.empty(), fmt::format("errors {}", errors.size()));
        say(referee.doBoardsAgree, referee.doBoardsAgree ? "boards agree" : "boards differ");
        say(wrongRewards.empty(), wrongRewards.empty() ? "rewards paid" : "rewards wrong");
        // Cannot fail; it is there to compare runs.
        say(true, fmt::format("hash {:016x}", referee.hash));
        // Shortened only after the count was reported, so "errors 57" stays true while 20 are
        // listed.
        errors.resize(std::min<std::size_t>(errors.size(), 20));
        // These are added whatever the lines above said, so one finding of the referee is enough
        // to make the battle bad.
        for (const auto& details : {referee.findings, errors, wrongRewards})
            verdict.complaints.insert(verdict.complaints.end(), details.begin(), details.end());
        return verdict;
    }

private:
    using WallClock = std::chrono::steady_clock;

    /// A machine that is too slow plays slowly; it never hurries to catch up.
    void KeepPace() {
        if (stage[0].Game().HasQuit()) throw std::runtime_error("The window was closed");
        std::this_thread::sleep_until(nextFrame);
        const auto frame =
            std::chrono::duration_cast<WallClock::duration>(std::chrono::duration<double>(Time::FIXED_DELTA));
        // With frames of 20 ms, one due at 100 and reached at 105 puts the next at 120; reached at
        // 150, it puts it at 150. Lateness beyond one frame is dropped.
        nextFrame = std::max(nextFrame, WallClock::now() - frame) + frame;
    }

    void DropMaster() {
        // Each player is asked inside his own game, as each runs a separate one.
        const auto master = std::ranges::find_if(players, [](Player* player) { return player->In(Rooms::IsMaster); });
        if (master == players.end()) throw std::runtime_error("There is no master to cut off");
        // Also keeps Fight from cutting off a second master, who may take over later.
        dropped = *master;
        dropped->CutLine(true);
    }

    Stage& stage;
    const BattlePlan& plan;
    std::vector<Player*> players;
    // Parallel to players: the same index belongs to the same player.
    std::vector<Value> accountsBefore;
    Player* dropped = nullptr;
    Referee referee;
    // Starts at the clock's epoch, so the first frame does not wait.
    WallClock::time_point nextFrame;
};

} // namespace

// Reports the first difference only, in the order of the table below.
std::string CheckRewards(Player& player, const Value& before) {
    const Value after = player.StoredProfile();
    // The result and the labels are looked up in the current App, which must be this player's.
    const App::Scope scope(player.Game());
    const Http::BattleResult& result = BattleServer::Instance().result;
    // The award for the place has one currency and counts as 0 for the other: 1200 silver and an
    // award of 300 silver must raise Silver by 1500 and leave Gold to its own figure.
    const auto award = [&](PriceCurrency currency) {
        return result.award.currency == currency ? result.award.value : 0;
    };
    const std::tuple<const char*, int, int> earnings[] = {
        {"Silver", result.silverBase, award(PriceCurrency::Silver)},
        {"Gold", result.gold, award(PriceCurrency::Gold)},
        {"Experience", result.experienceBase, 0},
    };
    if (!result.isProperBattleEnd) return "the battle did not count";
    for (const auto& [name, earned, forPlace] : earnings) {
        const int gained = after[name].AsInt() - before[name].AsInt();
        if (gained != earned + forPlace)
            return fmt::format("{}: told {} + {}, gained {}", name, earned, forPlace, gained);
        // Only the base figure is sought on the page, without the award, and a zero need not be
        // shown.
        if (earned != 0 && !IsShown(earned))
            return fmt::format("{}: {} is not shown, {}", name, earned, player.Whereabouts());
    }
    return "";
}

void LeaveFinalScoreboard(Player& player) {
    // Without the button nothing happens, so Fight can call this all through the battle.
    const auto button = player.Find("btnEnd");
    if (button) player.Play(Script().MouseMove(*button).Wait().MouseDown().Wait(2).MouseUp());
}

BattleVerdict PlayBattle(Stage& stage, const BattlePlan& plan) {
    Trial trial(stage, plan);
    trial.Enter();
    trial.Fight();
    return trial.Judge();
}

} // namespace playtest
