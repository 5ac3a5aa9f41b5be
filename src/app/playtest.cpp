// Whole games played by scripts: playtest --help
#include "app/playtest/BattleTrial.h"
#include "app/playtest/ClipRun.h"
#include "app/playtest/Customer.h"
#include "app/playtest/Kinds.h"
#include "app/playtest/Monkey.h"
#include "app/playtest/Pictures.h"
#include "app/playtest/Soak.h"
#include "app/playtest/SpeedTrial.h"
#include "engine/device/CommandLine.h"
#include "engine/device/Device.h"

namespace {

using engine::CommandLine;

// The defaults quoted here are written out by hand; change them together with the value_or calls
// in the functions below.
constexpr const char* HELP = R"(usage: playtest battle [OPTION]...
  Veterans play from the hangar through one battle and back. The status is 1 when a line of the result is bad.
  --map SCENE            scnb_zgm_canyon (default), _factory, _farm, _port or _chelyabinsk
  --mode team|deathmatch
  --players 1            up to 10; bots take the other places. No bot drives a car, so there it is 10
  --vehicle ID           of the catalogue
  --kind KIND            a sibling product's vehicle for everybody: tank, tank-zl, tank-zp, tank-zr, car,
                         aeroplane, helicopter or spaceship
  --window               you steer the first player
  --seconds 300          of the battle
  --bad-network          150 ms of delay, jitter and 5 % loss
  --drop-master SECONDS  the room's master is cut off then
  --screenshot FILE --at SECONDS
       playtest rough
  A short battle on a bad network whose players leave, lose their line and come back; the seed chooses all of it.
       playtest in-a-row [--battles 20]
  One copy of the game plays battle after battle. The status is 1 when its memory grows.
       playtest monkey [--minutes 60]
  Presses, swipes and types at random in the hangar, while the server misbehaves in each of its ways.
       playtest pictures FOLDER [OPTION]...
  A picture of each page of the hangar, of a fight on each map, of the touch controls and of the scoreboard,
  and of each step of the tutorials: first-day-desk, lessons-helicopter-touch and so on.
  --only TEXT            those with this in their name
  --width 1280           of 720 pixels high; 960 is 4:3
  --locale en-US         of the device: its language and region
       playtest clip FOLDER [--markers]
  Starts the game in clip mode, plays the scripted scenes to their end and takes a picture each second.
  --markers              with the spawners, points, paths and the robots' colliders
       playtest speeds
  Lets each robot walk a course at its slowest and its fastest pace. The status is 1 when the speed table disagrees.
       playtest customer FOLDER [--server HOST:PORT]
  Makes a veteran's device and account in the folder. With a server that runs on FOLDER/server he does what the
  standard input says (pack, gold or battle), and prints what he asks for and is confirmed: scripts/kill_purchases.sh.
For all:
  --seed 1               the same seed gives the same battle
)";

// The battle length for which the least kills are meant; Battle scales them by the asked seconds
// over this.
constexpr int FULL_SECONDS = 300;
// Takes the place of BattlePlan's own 15 when --kind is given.
constexpr int LEAST_KILLS_OF_SIBLINGS = 5;

// Overrides the battle's length alone, nested as the server options expect it: GameData, then
// battleDuration.
engine::Value BattlesOf(std::int64_t seconds) {
    return engine::Value::Table{{"GameData", engine::Value::Table{{"battleDuration", seconds}}}};
}

// Complaints go to stderr, apart from the results on stdout, and a single one is enough for status
// 1.
int Report(const std::vector<std::string>& complaints) {
    for (const std::string& line : complaints) fmt::print(stderr, "{}\n", line);
    return complaints.empty() ? 0 : 1;
}

// Takes its options by value because it fills in the kind and the server options before the stage
// is built from them.
int Battle(CommandLine& line, playtest::StageOptions options) {
    playtest::BattlePlan plan;
    plan.map = line.Choice("--map", playtest::BATTLE_MAPS).value_or(plan.map);
    // Without --mode the choice is empty, which also differs from "deathmatch", so team mode is
    // the default.
    plan.isTeamMode = line.Choice("--mode", {"team", "deathmatch"}) != "deathmatch";
    // The range starts at 1, which leaves 0 free to mean that no vehicle was asked for; the check
    // after End relies on that.
    plan.vehicle = static_cast<int>(line.Number("--vehicle", 1, 9999).value_or(0));
    options.kind = line.Choice("--kind", playtest::SIBLING_KINDS).value_or("");
    // Must come before --seconds is read, since that scales whichever least number is set by then.
    if (!options.kind.empty()) plan.leastKills = LEAST_KILLS_OF_SIBLINGS;
    // The default depends on the kind, so --kind has to be read first: one player where bots fill
    // the other places, ten where there are none.
    plan.players = static_cast<int>(line.Number("--players", 1, 10).value_or(playtest::HasBots(options.kind) ? 1 : 10));
    plan.hasWindow = line.Flag("--window");
    plan.hasBadNetwork = line.Flag("--bad-network");
    // Stays optional, because 0 is a valid moment and cannot stand for "not given".
    plan.dropMaster = line.Number("--drop-master", 0, 3600);
    plan.screenshot = line.Text("--screenshot").value_or("");
    plan.screenshotAt = static_cast<double>(line.Number("--at", 0, 3600).value_or(30));
    if (const auto seconds = line.Number("--seconds", 10, 3600)) {
        options.serverOptions = BattlesOf(*seconds);
        // Multiplies before it divides, and rounds down: 15 kills at 100 seconds give 15 * 100 /
        // 300 = 5, while 10 seconds give 0, so a very short battle may pass without a kill.
        plan.leastKills = static_cast<int>(plan.leastKills * *seconds / FULL_SECONDS);
    }
    line.End();
    if (plan.vehicle != 0 && !options.kind.empty()) throw CommandLine::Bad("a kind has only one vehicle");
    // The wait for the battle's end counts a player who was cut off as finished, so with one
    // player it would end at the cut.
    if (plan.dropMaster && plan.players < 2) throw CommandLine::Bad("--drop-master needs two players or more");

    playtest::Stage stage(options);
    const playtest::BattleVerdict verdict = playtest::PlayBattle(stage, plan);
    // The status is kept rather than returned here, so that the result lines are printed for a bad
    // battle as well.
    const int status = Report(verdict.complaints);
    for (const std::string& result : verdict.lines) fmt::print("{}\n", result);
    return status;
}

// Reads the device's width and locale into PlayerOptions, while the battle's length goes to the
// server through the stage options.
int Pictures(CommandLine& line, playtest::StageOptions options) {
    const auto folder = line.Word();
    if (!folder) throw CommandLine::Bad("pictures needs a folder");
    const std::string only = line.Text("--only").value_or("");
    playtest::PlayerOptions device{.screenWidth = static_cast<int>(line.Number("--width", 640, 2560).value_or(1280))};
    // The hook keeps its own copy of the locale and sets it when it is run; without the option no
    // hook is set.
    if (const auto locale = line.Text("--locale"))
        device.prepare = [locale] { engine::Device::Facts().locale = *locale; };
    line.End();
    // Half of FULL_SECONDS; no kills are counted here, so nothing else has to be scaled with it.
    options.serverOptions = BattlesOf(150);
    return Report(playtest::TakePictures(options, std::move(device), *folder, only));
}

int Clip(CommandLine& line, const playtest::StageOptions& options) {
    const bool showsMarkers = line.Flag("--markers");
    const auto folder = line.Word();
    if (!folder) throw CommandLine::Bad("clip needs a folder");
    line.End();
    playtest::Stage stage(options);
    playtest::Player& player = playtest::StartInClipMode(stage, {.canTakePictures = true});
    // Has to happen before the scenes are played, or their pictures would lack the markers.
    if (showsMarkers) playtest::ShowMarkers(player);
    for (const playtest::Cue& cue : playtest::PlayClips(stage, player, *folder)) {
        fmt::print("{:6.2f} s  {}\n", cue.seconds, cue.task);
    }
    // There is no verdict for clips: the status rests on the errors the stage has gathered by the
    // end of the scenes.
    return Report(stage.errors);
}

// One command with two halves: without --server it makes the customer in the folder, with it the
// customer plays against that server. Both halves need the folder.
int Customer(CommandLine& line, playtest::StageOptions options) {
    options.outsideServer = line.Address("--server").value_or("");
    options.lastingFolder = line.Word().value_or("");
    // A missing word was turned into an empty one above, so this refuses both.
    if (options.lastingFolder.empty()) throw CommandLine::Bad("customer needs a folder");
    line.End();
    options.outsideServer.empty() ? playtest::MakeCustomer(options) : playtest::PlayCustomer(options);
    return 0;
}

// Prints the whole table even when it is right; only the complaints decide the status.
int Speeds(CommandLine& line, const playtest::StageOptions& options) {
    line.End();
    const playtest::SpeedVerdict verdict = playtest::MeasureSpeeds(options.projectFolder);
    for (const std::string& row : verdict.table) fmt::print("{}\n", row);
    return Report(verdict.complaints);
}

int Rough(CommandLine& line, const playtest::StageOptions& options) {
    line.End();
    const playtest::BattleVerdict verdict = playtest::PlayRoughBattle(options);
    // Names the seed so that a bad battle can be played again, as in "bad seed 7: " followed by
    // the result lines.
    fmt::print("{} seed {}: {}\n", verdict.complaints.empty() ? "good" : "bad", options.seed,
               fmt::join(verdict.lines, ", "));
    return Report(verdict.complaints);
}

int InARow(CommandLine& line, const playtest::StageOptions& options) {
    // At least 2, because the verdict below reads heaps[1]. With exactly 2 the last heap is that
    // same one, so the comparison starts to tell something from 3 on.
    const auto battles = line.Number("--battles", 2, 1000).value_or(20);
    line.End();
    const std::vector<double> heaps = playtest::PlayInARow(options, static_cast<int>(battles));
    fmt::print("MB after each battle: {:.1f}\n", fmt::join(heaps, " "));
    // Compares only the last heap with the second: after 200 MB, 219 passes and 221 is bad. A peak
    // in between does not count, and the first battle is no part of the measure.
    return heaps.back() <= heaps[1] * 1.1 ? 0 : Report({"bad: more than a tenth above that after the second"});
}

int Monkey(CommandLine& line, const playtest::StageOptions& options) {
    const auto minutes = line.Number("--minutes", 1, 10'000).value_or(60);
    line.End();
    // PlayMonkey takes seconds: the default of 60 minutes becomes 3600.
    const playtest::BattleVerdict verdict = playtest::PlayMonkey(options, 60.0 * static_cast<double>(minutes));
    fmt::print("{}\n", fmt::join(verdict.lines, "\n"));
    return Report(verdict.complaints);
}

// Reads what all commands share, then hands the line on. Each command reads its own options and
// calls End before it starts a game; a new one should keep that order, so that a mistyped line
// costs no play.
int Run(CommandLine& line) {
    const auto command = line.Word();
    // Stays const: commands that change the options take a copy, the others a reference. The
    // default seed is fixed, so runs without --seed share one.
    const playtest::StageOptions options{
        .seed = static_cast<std::uint64_t>(line.Number("--seed", 0, INT32_MAX).value_or(1))};
    // An empty optional equals no string, so a missing word falls through to the throw at the end
    // just as an unknown one does.
    if (command == "battle") return Battle(line, options);
    if (command == "rough") return Rough(line, options);
    if (command == "in-a-row") return InARow(line, options);
    if (command == "monkey") return Monkey(line, options);
    if (command == "pictures") return Pictures(line, options);
    if (command == "clip") return Clip(line, options);
    if (command == "customer") return Customer(line, options);
    if (command == "speeds") return Speeds(line, options);
    throw CommandLine::Bad("the first word says what to play");
}

} // namespace

int main(int count, char** arguments) { return CommandLine::Main(count, arguments, HELP, Run); }
