/*
 * Wears the game down in two ways. `RoughBattle` lets several players fight over a bad network,
 * strikes them with random mishaps and gathers complaints, with map, mode and events drawn from
 * the seed. It enters, lets each player suffer, awaits the end and judges, while a hook lets the
 * referee watch after each frame. `PlayInARow` repeats battles with one player in one process and
 * returns the heap after each, where a steady rise points to a leak.
 */
#include "app/playtest/Soak.h"

#include <malloc.h>

#include "app/playtest/Pictures.h"
#include "app/playtest/Pilot.h"
#include "app/playtest/Referee.h"
#include "engine/random/RandomStream.h"
#include "engine/rooms/Rooms.h"
#include "game/data/profile/ProfileInfo.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

constexpr int SHORT_BATTLE = 60; // seconds

// `none` has to stay at 0, which is what a lone player gets. `Befall` draws from all the values,
// and one without a case of its own ends in the restart.
ENUM(Mishap, int, none, lineBreaks, lineIsDownForAWhile, freezes, leaves, isKilled)

StageOptions WithShortBattles(StageOptions options) {
    // Replaces the server options as a whole, including any that the caller had set.
    options.serverOptions = Value::Table{{"GameData", Value::Table{{"battleDuration", SHORT_BATTLE}}}};
    return options;
}

class RoughBattle {
public:
    // Successive seeds go through the maps first and then change the mode. If there were five
    // maps, seed 7 would take the map at index 2 (7 % 5) as a deathmatch (7 / 5 is odd).
    explicit RoughBattle(const StageOptions& options)
        : stage(WithShortBattles(options)),
          random(options.seed),
          map(BATTLE_MAPS[options.seed % BATTLE_MAPS.size()]),
          isTeamMode(options.seed / BATTLE_MAPS.size() % 2 == 0) {}

    BattleVerdict Play() {
        verdict.lines.push_back(fmt::format("{} {}", map, isTeamMode ? "team" : "deathmatch"));
        // A step that gets stuck throws, which ends the play there. Its text becomes a complaint,
        // and the verdict keeps the lines collected so far.
        try {
            Enter();
            for (const auto& player : stage.Players()) Befall(*player);
            AwaitEnd();
            Judge();
        } catch (const std::runtime_error& stuck) {
            verdict.complaints.emplace_back(stuck.what());
        }
        return verdict;
    }

private:
    void Enter() {
        stage.network.conditions = BAD_NETWORK;
        stage.afterFrame = [this] { Watch(); };
        const int vehicle = random.Range(1, 13); // those of different groups would not meet
        // Everybody reaches the hangar before the first one joins; the random pauses below then
        // spread out the joining.
        for (int left = random.Range(2, 5); left > 0; --left) {
            stage.Add({.vehicle = vehicle, .isAtDesk = true}).AwaitHangar();
        }
        for (const auto& player : stage.Players()) {
            Join(*player);
            stage.RunFor(random.Range(0.0f, 3.0f));
        }
    }

    // Also used for coming back. The snapshot is then overwritten, so `Judge` measures the rewards
    // of the last battle alone.
    void Join(Player& player) {
        profilesBefore[player.place] = player.StoredProfile();
        player.ChooseBattle(map, isTeamMode);
        stage.Await(
            "his vehicle", [&] { return player.IsInBattle() || WasTurnedAway(player); }, 40);
        // Stored as a bare `Pilot`, because `Befall` gets it back with `target<Pilot>()`, which
        // gives null for any other type.
        if (player.IsInBattle()) player.beforeFrame = Pilot();
    }

    void Befall(Player& player) {
        stage.RunFor(random.Range(0.0f, 4.0f));
        // He may have been turned away, or the battle may have ended during the mishaps of others.
        if (!player.IsInBattle()) return;
        // Nobody keeps the room for one who is alone.
        const bool isAlone = player.In(Rooms::Players).size() < 2;
        const auto mishap = Mishap(isAlone ? 0 : random.Range(0, static_cast<int>(ValuesOf<Mishap>().size())));
        verdict.lines.emplace_back(NameOf(mishap));
        if (mishap == Mishap::none) return;
        referee.Excuse(stage.Seconds() + SILENCE_LIMIT + 12); // until the others know, and he is back
        // Cases that return leave him in his battle with his pilot still steering. The others go
        // on below the switch: out to the hangar, a look at his money, and into a battle again.
        switch (mishap) {
            case Mishap::lineBreaks: return player.CutLine();
            case Mishap::lineIsDownForAWhile:
                player.CutLine(true);
                stage.RunFor(SILENCE_LIMIT + random.Range(1.0f, 4.0f));
                player.line->isDown = false;
                return;
            case Mishap::freezes:
                player.isFrozen = true;
                stage.RunFor(random.Range(1.0f, 12.0f));
                player.isFrozen = false;
                // Gives the backlog time to produce its errors before they are removed.
                stage.RunFor(1);
                // He hears all the shots of that time at once, which is more than the pools of effects hold.
                std::erase_if(stage.errors, [&](const std::string& line) {
                    // The space after the number matters: without it player 1 would also match
                    // player 10. His other errors and those of the others stay.
                    return line.starts_with(fmt::format("player {} ", player.place)) &&
                           line.ends_with("Overflow effects stack");
                });
                return;
            case Mishap::leaves:
                // A key that stayed down would work against the pilot of his next battle.
                player.In([&] { player.beforeFrame.target<Pilot>()->Hold({}); });
                player.beforeFrame = nullptr;
                // Escape is pressed only if the exit button isn't there yet. It is looked for
                // again, as the battle may have ended in between.
                if (!player.Find("btnExit")) player.Press(Key::Escape);
                if (player.Find("btnExit")) player.Tap("btnExit");
                break;
            // The pilot goes first, so that he doesn't steer in the new game before `Join` puts
            // another in place.
            default: player.beforeFrame = nullptr; player.Restart();
        }
        stage.Await(
            "his way out", [&] { return player.IsInHangar(); }, SHORT_BATTLE + 30);
        player.GoToMainMenu();
        CheckPurse(player);
        Join(player);
    }

    void Watch() {
        referee.Watch(stage);
        // True about once a second: with steps of 0.02 s it holds at 12.00 and not at 12.02.
        // Killed and frozen players are left out, as their games can't react.
        if (std::fmod(stage.Seconds(), 1.0) >= Time::FIXED_DELTA) return;
        for (const auto& player : stage.Players()) {
            if (player->IsRunning() && !player->isFrozen) LeaveFinalScoreboard(*player);
        }
    }

    void AwaitEnd() {
        const auto isBack = [](const auto& player) { return player->IsInHangar(); };
        stage.Await(
            "the end of the battle", [&] { return std::ranges::all_of(stage.Players(), isBack); }, SHORT_BATTLE + 60);
        stage.RunFor(5); // the page counts its figures up
    }

    void Judge() {
        for (const auto& player : stage.Players()) {
            CheckPurse(*player);
            // Someone sent home has no battle to be rewarded for, but his money must still match.
            if (WasTurnedAway(*player)) {
                verdict.lines.emplace_back("turned away");
                continue;
            }
            const std::string wrong = CheckRewards(*player, profilesBefore[player->place]);
            if (!wrong.empty()) verdict.complaints.push_back(fmt::format("player {}: {}", player->place, wrong));
        }
        verdict.lines.push_back(fmt::format("kills {}", referee.Kills()));
        for (const auto& found : {referee.findings, stage.errors})
            verdict.complaints.insert(verdict.complaints.end(), found.begin(), found.end());
    }

    /// One who asks a master who is just going is sent home, and so is one whose room ends while he comes back to it.
    static bool WasTurnedAway(Player& player) {
        // The log keeps its lines as long as the App lives, so an old refusal would still be
        // found. Being in the hangar with a message open ties it to the present.
        const auto& log = player.Game().log;
        return player.IsInHangar() && !player.Message().empty() &&
               (log.Has("NoResponseFromMaster") || log.Has("can't be joined (NotFound)"));
    }

    void CheckPurse(Player& player) {
        const std::string wrong = player.DifferenceToAccount();
        if (!wrong.empty()) verdict.complaints.push_back(wrong);
    }

    // Stands before the stage so as to be destroyed after it, since the stage's frame hook uses
    // it.
    Referee referee;
    Stage stage;
    RandomStream random;
    const std::string map;
    const bool isTeamMode;
    std::map<int, Value> profilesBefore; ///< by place, at the start of his last battle
    BattleVerdict verdict;
};

} // namespace

BattleVerdict PlayRoughBattle(StageOptions options) { return RoughBattle(options).Play(); }

std::vector<double> PlayInARow(StageOptions options, int battles) {
    Stage stage(WithShortBattles(std::move(options)));
    Player& player = stage.Add({.isAtDesk = true});
    // Kept log lines would grow with every battle and be taken for a leak.
    player.Game().log.keepsLines = false;
    player.AwaitHangar();
    std::vector<double> heaps;
    for (int battle = 0; battle < battles; ++battle) {
        if (player.In(ProfileInfo::Fuel) < 3) player.TapEach({"btnFuel", "btnBuy"});
        // The maps take turns in their order, and the modes alternate, beginning with the team
        // mode.
        player.ChooseBattle(BATTLE_MAPS[battle % BATTLE_MAPS.size()], battle % 2 == 0);
        player.AwaitBattle();
        player.beforeFrame = Pilot();
        stage.Await(
            "the final scoreboard", [&] { return player.Find("btnEnd").has_value(); }, SHORT_BATTLE + 30);
        player.beforeFrame = nullptr;
        player.Tap("btnEnd");
        player.AwaitHangar();
        player.GoToMainMenu();
        if (!stage.errors.empty()) throw std::runtime_error(stage.errors.front());
        // Measured at the same point each time, back in the main menu, so that the figures can be
        // compared.
        heaps.push_back(HeapMegabytes());
    }
    return heaps;
}

double HeapMegabytes() {
    // Adds the bytes in use within the heap to those of large blocks mapped on their own, which
    // the first figure leaves out. 52,428,800 bytes give 50.
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20);
}

} // namespace playtest
