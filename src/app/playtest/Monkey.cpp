/*
 * Plays the hangar with random input while the staged server misbehaves, and collects what goes
 * wrong. Even rounds have no fault but late replies, other prices and a midnight; odd rounds go
 * through the faults in turn. A round ends with a comparison of the player's holdings with his
 * account, and a difference is thrown like a failure to get on. Play turns such exceptions into
 * error lines, starts the game anew and sifts the lines by the round's fault; what remains becomes
 * the verdict's complaints.
 */
#include "app/playtest/Monkey.h"

#include "engine/http/ScriptedTransport.h"
#include "engine/random/RandomStream.h"
#include "server/GameServer.h"
#include "server/economy/NewDay.h"

namespace playtest {

using namespace engine;
using Fault = server::StagedFault::Kind;

namespace {

constexpr double ROUND = 30; // seconds

/// Parts of the error lines by which the game tells of a server that fails.
constexpr std::string_view SERVERS_ERRORS[] = {
    "Request for http",
    "The server is being repaired",
    "Can't load chat data",
    "Result text: ",
    "Can't load server localization",
    "Can't send message to our server",
    "Failed to get weeklyTournamentEndTime",
};

class Monkey {
public:
    // An even seed puts him at a desk and an odd one at a touch screen, so two neighbouring seeds
    // cover both.
    explicit Monkey(const StageOptions& options)
        : stage(options),
          random(options.seed),
          player(stage.Add({.profile = {{"Silver", 60'000}, {"Gold", 300}, {"Kits", Value::Table()}},
                            .withOffers = true,
                            .isAtDesk = options.seed % 2 == 0})) {}

    BattleVerdict Play(double seconds) {
        player.AwaitHangar();
        // Odd rounds index this list from 1, which passes over the first entry. With five entries,
        // rounds 1, 3, 5 and 7 take entries 1 to 4, and round 9 takes entry 1 again.
        const auto faults = ValuesOf<Fault>();
        for (std::size_t round = 0; secondsActing < seconds; ++round) {
            // Every other round is a sound one, in which things get bought.
            const Fault fault = round % 2 == 0 ? Fault::None : faults[1 + round / 2 % (faults.size() - 1)];
            try {
                PlayRound(fault);
            } catch (const std::runtime_error& stuck) {
                stage.errors.emplace_back(stuck.what());
                // The fault is lifted first, or the new start would run into it as well.
                stage.Server().Misbehave({});
                StartAnew();
            }
            // The list is emptied here, so that the next round answers only for its own lines.
            for (const std::string& line : std::exchange(stage.errors, {})) {
                const auto isIn = [&](std::string_view part) { return line.find(part) != line.npos; };
                if (isIn("InvalidChatMessage")) continue; // he types such
                if (fault != Fault::None && std::ranges::any_of(SERVERS_ERRORS, isIn)) continue;
                verdict.complaints.push_back(fmt::format("round {}, {}: {}", round, NameOf(fault), line));
            }
        }
        verdict.lines = {fmt::format("actions {}", actions), fmt::format("pages {}", fmt::join(pages, " "))};
        return verdict;
    }

private:
    void PlayRound(Fault fault) {
        if (fault == Fault::None) {
            SleepUntilLate();
            RestartServerWithOtherPrices();
        }
        stage.Server().Misbehave({.kind = fault});
        const double start = stage.Seconds();
        while (stage.Seconds() < start + ROUND && IsInHangar()) {
            // Each reply is late in its own way, so that they cross.
            if (fault == Fault::None)
                stage.Server().Misbehave({.kind = Fault::Late, .seconds = random.Range(0.0f, 1.5f)});
            Act();
        }
        // At least one second is counted, so that a round in which he quits at once still brings
        // Play nearer to its end.
        secondsActing += std::max(stage.Seconds() - start, 1.0);
        stage.Server().Misbehave({});
        // Requests still under way get time to finish before the menu is looked for; after a
        // silent server that takes the longest silence there can be.
        if (IsInHangar()) stage.RunFor(fault == Fault::Silent ? ScriptedTransport::LONGEST_SILENCE : 6);
        if (IsInHangar()) player.GoToMainMenu();
        // Where a reply was spoilt, the next start tells what the server did.
        if (!IsInHangar() || fault == Fault::CutJson || fault == Fault::WrongSignature) StartAnew();
        stage.RunFor(1);
        const std::string wrong = player.DifferenceToAccount();
        if (!wrong.empty()) throw std::runtime_error(wrong);
    }

    /// With his game running, so that the new day's gifts and tasks come in the middle of the round.
    void SleepUntilLate() {
        const rules::UnixSecond now = stage.UnixTime();
        // One long frame that ends half a round before midnight: with 3600 seconds left of the day
        // it lasts 3585, and the day changes 15 seconds later.
        stage.Frame(server::NextDay(now) - now - ROUND / 2);
    }

    /// While his game runs.
    void RestartServerWithOtherPrices() {
        // Read from the file each time, so that factors do not pile up: a price of 200 tripled in
        // one round and doubled in the next is 600 and then 400, not 1200.
        Value shops =
            server::ReadSettings(stage.options.projectFolder + "/content/server/options.json")["options"]["TanksData"];
        // The upper bound is excluded, which gives 1, 2 or 3; with 1 the prices stay as in the
        // file.
        const int factor = random.Range(1, 4);
        for (const char* list : {"tanks", "consumables", "kits"}) {
            for (Value& entry : shops.EditTable()[list].EditList()) {
                Value& price = entry.EditTable()["price"].EditTable()["value"];
                price = price.AsInt() * factor;
            }
        }
        stage.serverOptions = Value::Table{{"TanksData", shops}};
        stage.RestartServer();
    }

    /// False once he has ended the game, or gone into a battle.
    bool IsInHangar() { return !player.Game().HasQuit() && player.Scene().starts_with("scnh_"); }

    void StartAnew() {
        player.Restart();
        player.AwaitHangar();
    }

    void Act() {
        constexpr const char* TEXTS[] = {"Bob", " ", "a@b.cd", "^cff0{0}%s", "\xff\xfe", "ロボット", "'; DROP--"};
        ++actions;
        pages.insert(player.Page());
        const std::vector<Vector2> items = player.FindAll();
        // From 0 to 99, so the bands below stand for 72, 8, 8, 8 and 4 in a hundred. On a page
        // without items the first band falls through to a tap anywhere.
        const int choice = random.Range(0, 100);
        if (choice < 72 && !items.empty()) {
            player.TapAt(OneOf(items));
        } else if (choice < 80) {
            player.TapAt(Anywhere());
        } else if (choice < 88) {
            // Drawn in a statement of its own, because the order in which arguments are evaluated
            // is not fixed, and a seed should always give the same swipe.
            const Vector2 from = Anywhere();
            player.Swipe(from, Anywhere());
        } else if (choice < 96) {
            player.Play(Script().Type(OneOf(TEXTS)));
        } else {
            player.Press(Key::Escape);
        }
        stage.RunFor(random.Range(0.02f, 0.3f));
    }

    template <class List>
    std::ranges::range_value_t<List> OneOf(const List& list) {
        // The list must not be empty; the excluded upper bound keeps the index inside it.
        return list[random.Range(0, static_cast<int>(std::size(list)))];
    }
    Vector2 Anywhere() {
        const int x = random.Range(0, player.options.screenWidth);
        return Vector2(x, random.Range(0, player.options.screenHeight));
    }

    Stage stage;
    RandomStream random;
    Player& player;
    double secondsActing = 0;
    int actions = 0;
    std::set<std::string> pages;
    BattleVerdict verdict;
};

} // namespace

BattleVerdict PlayMonkey(StageOptions options, double seconds) { return Monkey(options).Play(seconds); }

} // namespace playtest
