/*
 * Plays the battle tutorial by turning each lesson into keys and holding them frame by frame until
 * its message goes. A caller takes turns with `AwaitLesson` and `Pass`, until the first returns
 * none. At a desk the keys go to the pilot; on a touch screen `FingersFor` translates them into
 * pixels, and `Use` compares these with the fingers of the frame before to feed the right touch
 * events.
 */
#include "app/playtest/Recruit.h"

#include "app/playtest/Newcomer.h"
#include "app/playtest/Stage.h"
#include "engine/input/Devices.h"
#include "game/battle/flow/BattleController.h"
#include "game/tutorial/kinds/BattleTutorialFlights.h"
#include "game/vehicles/VehicleController.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

constexpr double LONGEST_LESSON = 180; // seconds
// Fixed numbers let `Use` recognise a finger from one frame to the next. The buttons follow in the
// order of their table, from 2 for "btnFire" to 6 for "btnLevel".
constexpr int STICK_FINGER = 0;
constexpr int SWIPING_FINGER = 1;
/// Each has a finger of its own, after those two.
constexpr std::pair<Key, const char*> BUTTONS_FOR_KEYS[] = {{Key::Space, "btnFire"},
                                                            {Key::X, "btnFlares"},
                                                            {Key::LeftShift, "btnHigher"},
                                                            {Key::LeftControl, "btnLower"},
                                                            {Key::F, "btnLevel"}};

} // namespace

Recruit::Recruit(Stage& stage, Player& player) : stage(stage), player(player) {
    Newcomer(stage, player).GoOnTo(FirstSteps::greetings);
}

bool Recruit::IsMessageShown() { return player.In(BattleTutorial::Instance)->TutorMessageVisible; }

// The lesson of killing enemies is the last one with something to do. After it this waits up to 20
// seconds for the battle's end, instead of taking the closing message for a lesson.
std::optional<BattleLessons> Recruit::AwaitLesson() {
    if (hasFought) { // the reminder asks for nothing
        stage.Await(
            "the end of the tutorial", [&] { return player.In(BattleController::IsBattleFinished); }, 20);
        return std::nullopt;
    }
    stage.Await("the next lesson", [&] { return IsMessageShown(); });
    return player.In(BattleTutorial::CurrentBattleLesson);
}

// The keys are chosen anew in each frame, as the vehicle and its targets move on. The limit counts
// the stage's time, not real time.
void Recruit::Pass(BattleLessons lesson) {
    for (const double limit = stage.Seconds() + LONGEST_LESSON; IsMessageShown(); stage.Frame()) {
        if (stage.Seconds() > limit) throw std::runtime_error(fmt::format("Stuck at the lesson {}", NameOf(lesson)));
        player.In([&] { Use(KeysFor(lesson)); });
    }
    // Lets go of everything; keys or fingers left down would go on acting in the next lesson.
    player.In([&] { Use({}); });
    hasFought = lesson == BattleLessons::killEnemies;
}

Recruit::Keys Recruit::KeysFor(BattleLessons lesson) {
    const VehicleController& vehicle = *BattleController::MyVehicle();
    // Without a usable vehicle no key is wanted, which makes `Use` release what was held.
    if (!vehicle.IsAvailable()) return {};
    // Some guns fire once for a press.
    const bool isLettingGo = std::fmod(stage.Seconds(), 0.5) < 0.05;
    Keys keys;
    switch (lesson) {
        case BattleLessons::move:
            keys = {dynamic_cast<BattleTutorialFlights*>(BattleTutorial::Instance()) ? Key::D : Key::W};
            break;
        case BattleLessons::turret: keys = {Key::E}; break;
        case BattleLessons::throttle:
        case BattleLessons::upDown: keys = {Key::LeftShift}; break;
        case BattleLessons::fire: keys = {Key::Space}; break;
        case BattleLessons::useDefense: keys = {Key::X}; break;
        case BattleLessons::killEnemies: keys = pilot.KeysFor(vehicle); break;
        case BattleLessons::pickUpBonus:
            // `KeysToReach` wants a place, and the way to the bonus is relative, so his own
            // position is added.
            keys = pilot.KeysToReach(vehicle, vehicle.Object().Position() + Newcomer::WayToNearestBonus());
            break;
        default: break;
    }
    // Fire and flares are released for the first 0.05 s of each half second and then pressed
    // afresh: at 12.02 s they are up, at 12.30 s down.
    if (isLettingGo) std::erase_if(keys, [](Key key) { return key == Key::Space || key == Key::X; });
    return keys;
}

void Recruit::Use(const Keys& keys) {
    if (player.options.isAtDesk) return pilot.Hold(keys);
    const auto feed = [](DeviceEvent::Kind kind, int finger, const Vector2& pixel) {
        App::Current().Use<Devices>().Feed({kind, finger, Vector3(pixel, 0)});
    };
    const Fingers wanted = FingersFor(keys);
    // Fingers no longer wanted are lifted where they last were. This has to precede the assignment
    // to `fingers`, which forgets those pixels.
    for (const auto& [finger, pixel] : fingers) {
        if (!wanted.contains(finger)) feed(DeviceEvent::Kind::TouchUp, finger, pixel);
    }
    for (const auto& [finger, pixel] : wanted)
        feed(fingers.contains(finger) ? DeviceEvent::Kind::TouchMove : DeviceEvent::Kind::TouchDown, finger, pixel);
    fingers = wanted;
}

Recruit::Fingers Recruit::FingersFor(const Keys& keys) {
    // Gives -1, 0 or 1; opposite keys held together cancel out.
    const auto axis = [&](Key negative, Key positive) { return keys.contains(positive) - keys.contains(negative); };
    Fingers wanted;
    const Vector2 push(axis(Key::A, Key::D), axis(Key::S, Key::W));
    // W alone puts the finger at the stick's middle plus (0, 60) pixels. If the stick isn't on the
    // screen there is no such finger, and one already down gets lifted.
    if (const auto stick = push != Vector2(0) ? player.Find("sprStick") : std::nullopt)
        wanted[STICK_FINGER] = *stick + push * 60.0f;
    // A swipe needs two frames: the finger first lands in the middle and then jumps 200 pixels
    // aside. On 1280 by 720, E goes from (640, 360) to (840, 360), and Q to (440, 360). It stays
    // there until the key is let go.
    if (const int swipe = axis(Key::Q, Key::E); swipe != 0) {
        const Vector2 middle = Vector2(player.options.screenWidth, player.options.screenHeight) / 2.0f;
        wanted[SWIPING_FINGER] = middle + Vector2(fingers.contains(SWIPING_FINGER) ? swipe * 200 : 0, 0);
    }
    int finger = SWIPING_FINGER;
    for (const auto& [key, name] : BUTTONS_FOR_KEYS) {
        // Counted before the test, so a button's finger depends on its row in the table and not on
        // which other keys are held.
        ++finger;
        if (const auto button = keys.contains(key) ? player.Find(name) : std::nullopt) wanted[finger] = *button;
    }
    return wanted;
}

} // namespace playtest
