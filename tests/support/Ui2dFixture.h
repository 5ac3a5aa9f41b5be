/*
 * Builds a small interface scene and plays fingers on it. Tests give places in interface units;
 * Feed turns them into screen pixels through the camera, hands the event to the devices and runs a
 * frame, so its effects can be checked right after the call. Down, Move, Up and Click all go
 * through Feed.
 */
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/input/Devices.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dTouches.h"
#include "support/AppFixture.h"

/// An interface camera on a 16:9 screen, and a font whose characters are all 10 wide and 20 high.
class Ui2dFixture : public AppFixture {
protected:
    Ui2dFixture() { camera.EngineCamera().SetAspect(16.0f / 9); }

    engine::Ui2dItem& AddItem(const std::string& name, const engine::Vector3& place, const engine::Vector2& size,
                              engine::SceneObject* parent = nullptr) {
        engine::SceneObject& object = app.Create(name, parent);
        object.SetLocalPosition(place);
        // The collider gives the item its area for touches; the depth of 1 is only there to make
        // it a solid box.
        object.Add<engine::BoxCollider>().SetSize({size, 1});
        return object.Add<engine::Ui2dItem>();
    }

    engine::Ui2dTextMesh& AddLabel(const std::string& text) {
        auto& label = app.Create("label").Add<engine::Ui2dTextMesh>();
        // Each label gets a font of its own, so a test can change one without touching another
        // label.
        label.font = std::make_shared<engine::Ui2dFont>();
        label.font->pitch = 10;
        label.font->size = 20;
        label.text = text;
        return label;
    }

    // A finger at a place in interface units; each call takes one frame.
    void Down(const engine::Vector2& place, int finger = 0) {
        // The same conversion as in Feed, because the wait below compares places on the screen. It
        // may run several frames before the finger goes down, so a test must not count on exactly
        // one.
        const engine::Vector2 pixel(camera.EngineCamera().WorldToScreen({place, 0}));
        while (app.Use<engine::Ui2dTouches>().IsTooSoonFor(pixel)) app.Frame(); // no double click
        Feed(engine::DeviceEvent::Kind::TouchDown, place, finger);
    }
    void Move(const engine::Vector2& place, int finger = 0) {
        Feed(engine::DeviceEvent::Kind::TouchMove, place, finger);
    }
    void Up(const engine::Vector2& place, int finger = 0) { Feed(engine::DeviceEvent::Kind::TouchUp, place, finger); }
    // Takes a frame for the press and another for the release, besides any wait in Down.
    void Click(const engine::Vector2& place) {
        Down(place);
        Up(place);
    }
    void Feed(engine::DeviceEvent::Kind kind, const engine::Vector2& place, int finger) {
        const engine::Vector3 pixels = camera.EngineCamera().WorldToScreen({place, 0});
        app.Use<engine::Devices>().Feed({kind, finger, {pixels.x, pixels.y, 0}});
        app.Frame();
    }

    // The order of these two members matters: the camera's initializer uses cameraObject, and the
    // constructor's body, which sets the aspect, runs after both.
    engine::SceneObject& cameraObject = app.Create("camera");
    engine::Ui2dCamera& camera = [this]() -> engine::Ui2dCamera& {
        // Set back from depth 0, where Feed and Down place the fingers.
        cameraObject.SetLocalPosition({0, 0, -100});
        return cameraObject.Add<engine::Ui2dCamera>();
    }();
};
