/*
 * Finds interface items by the end of their path in the scene and presses them with scripted mouse
 * or touch input, depending on whether the player sits at a desk. A tap looks up the pixel, waits
 * until the item may be pressed, plays the script and then runs the stage, so that the game has
 * time to react before the caller goes on.
 */
#include "app/playtest/Player.h"
#include "app/playtest/Stage.h"
#include "engine/input/Devices.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTouches.h"

namespace playtest {

using namespace engine;

namespace {

constexpr double PRESS_SECONDS = 0.1;

// The slash in front makes whole names match: "Team" fits "/Menu/Modes/Team" but not
// "/Menu/RedTeam".
bool PathEndsWith(const SceneObject& object, const std::string& end) {
    std::string path;
    for (const SceneObject* each = &object; each; each = each->Parent()) path = "/" + each->name + path;
    return path.ends_with("/" + end);
}

} // namespace

std::optional<Vector2> Player::Find(const std::string& item) {
    const std::vector<Vector2> pixels = FindAll(item);
    return pixels.empty() ? std::nullopt : std::optional(pixels.front());
}

// An empty name matches all items. An item shown by two cameras gives two pixels, and one outside
// the screen gives none.
std::vector<Vector2> Player::FindAll(const std::string& item) {
    const App::Scope scope(*app);
    std::vector<Vector2> pixels;
    for (const Ui2dItem* found : app->FindAll<Ui2dItem>()) {
        SceneObject& object = found->Object();
        if (!item.empty() && !PathEndsWith(object, item)) continue;
        const Collider* area = object.Get<Collider>();
        for (const Camera* camera : Camera::All()) {
            if (!camera->layerMask.Has(object.Layer())) continue;
            // The middle of the collider is preferred, as the object's own position may lie
            // outside the area that takes the press.
            const Vector2 pixel = camera->WorldToScreen(area ? area->Bounds().center : object.Position());
            const Vector2 size(options.screenWidth, options.screenHeight);
            if (pixel.x >= 0 && pixel.y >= 0 && pixel.x <= size.x && pixel.y <= size.y) pixels.push_back(pixel);
        }
    }
    return pixels;
}

void Player::Tap(const std::string& item) {
    const std::optional<Vector2> pixel = Find(item);
    if (!pixel) throw std::runtime_error(fmt::format("Player {} sees no {}: {}", place, item, Whereabouts()));
    TapAt(*pixel);
}

void Player::TapEach(const std::vector<std::string>& items) {
    for (const std::string& item : items) Tap(item);
}

void Player::TapAt(const Vector2& pixel) {
    // He looks at what has appeared before he presses it.
    while (In([&] { return app->Use<Ui2dTouches>().IsTooSoonFor(pixel); })) stage.Frame();
    Play(options.isAtDesk ? Script().MouseMove(pixel).Wait().MouseDown().Wait(2).MouseUp()
                          : Script().TouchDown(pixel).Wait(2).TouchUp(pixel));
    stage.RunFor(PRESS_SECONDS);
}

void Player::Swipe(const Vector2& from, const Vector2& to) {
    constexpr int STEPS = 10;
    Script script = options.isAtDesk ? Script().MouseMove(from).Wait().MouseDown() : Script().TouchDown(from);
    for (int step = 1; step <= STEPS; ++step) {
        // Starts at step 1, since `from` is already sent, and ends exactly on `to`. From x 840 to
        // 440 it moves 40 pixels a step.
        const Vector2 pixel = glm::mix(from, to, static_cast<float>(step) / STEPS);
        options.isAtDesk ? script.Wait().MouseMove(pixel) : script.Wait().TouchMove(pixel);
    }
    Play(options.isAtDesk ? script.Wait().MouseUp() : script.Wait().TouchUp(to));
    // The time grows with the number of steps, so the stage does not stop in the middle of the
    // swipe.
    stage.RunFor(STEPS * Time::FIXED_DELTA + PRESS_SECONDS);
}

void Player::Press(Key key) {
    Play(Script().KeyDown(key).Wait(2).KeyUp(key));
    stage.RunFor(PRESS_SECONDS);
}

// This hands the script over without running the stage; the callers do that afterwards.
void Player::Play(Script script) { app->Use<Devices>().Play(std::move(script)); }

} // namespace playtest
