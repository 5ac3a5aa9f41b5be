#pragma once
#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace engine {
class AudioClip;
} // namespace engine

namespace game {

/// Two doors that slide apart. While they move, the gate takes no command.
class GateControl : public engine::Component {
public:
    bool addTrigger = true; ///< a small ball at its foot; a larger gate brings a `GateTrigger` of its own
    engine::Ref<engine::SceneObject> leftDoor;
    engine::Ref<engine::SceneObject> rightDoor;
    float travelDistance = 2.7f;            ///< metres, of each door
    float time = 1;                         ///< seconds
    engine::Vector3 direction = engine::UP; ///< in which the right door opens, in the gate's axes
    engine::Asset<engine::AudioClip> soundfxOpen;
    engine::Asset<engine::AudioClip> soundfxClose;

    void Open() { Slide(true); }
    void Close() { Slide(false); }
    bool IsOpen() const { return open; }
    bool InTransition() const { return inTransition; }

    // For setting up a gate.
    /// The first two children become the doors.
    void Reset();
    void RemoveChildren();

    void OnStarted() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(GateControl, (engine::Component),
                         (addTrigger, leftDoor, rightDoor, travelDistance, time, direction, soundfxOpen, soundfxClose,
                          Open, Close),
                         (), ())

private:
    void AddTrigger();
    void Slide(bool opens);
    engine::Routine Sliding(bool opens);

    engine::Vector3 closedLeft{};
    engine::Vector3 closedRight{};
    engine::Vector3 openLeft{};
    engine::Vector3 openRight{};
    bool open = false;
    bool inTransition = false;
};

/// Opens a gate for whatever enters the trigger on its object, and closes it behind whatever leaves.
class GateTrigger : public engine::Component {
public:
    engine::Ref<GateControl> gate = engine::needed;

    void OnTriggerEntered(engine::Collider&) override { gate->Open(); }
    void OnTriggerLeft(engine::Collider&) override { gate->Close(); }

    BOOST_DESCRIBE_CLASS(GateTrigger, (engine::Component), (gate), (), ())
};

} // namespace game
