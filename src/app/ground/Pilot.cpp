/*
 * Adds stick and keys into one direction each frame, turns it by the yaw of the camera and hands
 * it to the Walker.
 */
#include "app/ground/Pilot.h"

#include "engine/core/App.h"
#include "engine/input/DeviceInput.h"
#include "engine/math/Rotations.h"
#include "engine/ui2d/Ui2dTextInput.h"

using namespace engine;

namespace ground {

namespace {

float Pressed(Key one, Key other) { return DeviceInput::KeyHeld(one) || DeviceInput::KeyHeld(other) ? 1.0f : 0.0f; }

} // namespace

void Pilot::OnFrame() {
    Vector2 way = stick ? stick->Direction() : Vector2(0);
    const auto* input = HomeApp().FindOne<Ui2dTextInput>();
    // While a name is being typed, its letters must not walk the figure; the stick still does.
    if (!input || !input->HasFocus()) {
        // Opposite keys cancel out. The sum may be longer than 1, which Walker cuts.
        way.x += Pressed(Key::D, Key::RightArrow) - Pressed(Key::A, Key::LeftArrow);
        way.y += Pressed(Key::W, Key::UpArrow) - Pressed(Key::S, Key::DownArrow);
    }
    const Camera* camera = Camera::Main();
    const float yaw = camera ? camera->Object().Angles().y : 0;
    Object().Get<Walker>()->Go(FromEuler(0, yaw, 0) * Vector3(way.x, 0, way.y));
}

} // namespace ground
