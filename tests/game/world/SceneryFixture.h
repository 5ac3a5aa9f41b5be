/*
 * Gives tests of scenery a small world made of a floor, a camera, the effect pools and the shipped
 * content. Place loads a piece of scenery, AddVehicle sends a box against it, and Effects tells
 * how many copies the pools have made. Types are registered before any content is loaded, since
 * loading has to create them.
 */
#pragma once
#include "engine/content/Content.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Camera.h"
#include "game/RegisterGame.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "support/Folders.h"
#include "support/GameFixture.h"

/// Shipped scenery on a level floor, with a box in place of a robot.
class SceneryFixture : public GameFixture {
protected:
    using Vector3 = engine::Vector3;
    using SceneObject = engine::SceneObject;

    SceneryFixture() {
        game::RegisterGame(app.Use<engine::Content>().types);
        app.Use<engine::Content>().files.AddFolder(ProjectFolder() + "/content");
        SceneObject& floor = app.Create("Floor");
        floor.SetLayer(engine::Layers::Terrain);
        // The floor is 1 thick and centred at -0.5, so its upper side lies at height 0.
        floor.SetPosition({0, -0.5f, 0});
        floor.Add<engine::BoxCollider>().SetSize({200, 1, 200});
        camera.tag = "MainCamera";
        camera.Add<engine::Camera>();
    }

    SceneObject& Place(const std::string& name) {
        SceneObject& thing = engine::Content::Instantiate(engine::Content::Load<SceneObject>("gathmor/" + name));
        // One frame lets the new components start before a test touches them.
        app.Frame();
        return thing;
    }
    SceneObject& AddVehicle(const Vector3& from, const Vector3& velocity = {}) {
        SceneObject& vehicle = app.Create("Vehicle");
        vehicle.SetLayer(engine::Layers::Player);
        // The box is 2 high and its middle is lifted by 1.2, so it hovers 0.2 above the floor.
        // Without gravity it keeps that height and does not rub on the ground.
        vehicle.SetPosition(from + Vector3(0, 1.2f, 0));
        vehicle.Add<engine::BoxCollider>().SetSize(Vector3(2));
        auto& body = vehicle.Add<engine::RigidBody>();
        body.mass = 1000;
        body.hasGravity = false;
        body.SetVelocity(velocity);
        return vehicle;
    }
    /// Copies in the pools; one that has ended is used again.
    int Effects() const { return pools.ChildCount(); }

    // Declared after the constructor but created before its body runs, as is the camera that the
    // body sets up.
    SceneObject& pools = app.Create("Effects").Add<game::EffectPoolDispatcher>().Object();
    SceneObject& camera = app.Create("Camera");
};
