/*
 * Builds the ground for tests that need something solid.
 */
#include "support/AppFixture.h"

#include "engine/physics/BoxCollider.h"

engine::SceneObject& AppFixture::MakeFloor(float height) {
    engine::SceneObject& floor = engine::App::Current().Create("floor");
    // The box is 2 high around its centre, so its top lies at `height`.
    floor.SetPosition({0, height - 1, 0});
    floor.Add<engine::BoxCollider>().SetSize({200, 2, 200});
    return floor;
}
