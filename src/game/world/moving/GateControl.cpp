/*
 * Slides two doors between their closed and open positions in a routine that runs over several
 * frames. OnStarted works out both positions, so it has to come before the first command. Triggers
 * and other callers go through Slide, which starts a routine only when none is under way.
 */
#include "game/world/moving/GateControl.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/physics/SphereCollider.h"

namespace game {

using namespace engine;

void GateControl::OnStarted() {
    const Vector3 travel = Object().DirectionToWorld(direction) * travelDistance;
    // The doors' places at the start count as closed, so the gate has to begin shut.
    if (leftDoor) closedLeft = leftDoor->Position();
    if (rightDoor) closedRight = rightDoor->Position();
    openLeft = closedLeft - travel;
    openRight = closedRight + travel;
    if (addTrigger) AddTrigger();
}

void GateControl::OnDisabled() {
    // A routine stopped halfway never reaches its last lines, so the flag is cleared here; left
    // set, it would block all later commands.
    StopRoutines();
    inTransition = false;
}

void GateControl::AddTrigger() {
    constexpr float RADIUS = 2;
    SceneObject& trigger = App::Current().Create("Trigger");
    trigger.SetParent(&Object());
    trigger.SetPosition(Object().Position() + UP);
    auto& ball = trigger.Add<SphereCollider>();
    ball.SetRadius(RADIUS);
    ball.SetTrigger(true);
    trigger.Add<GateTrigger>().gate = this;
}

void GateControl::Slide(bool opens) {
    // A command that comes during a movement is dropped, not queued.
    if (!inTransition) Start(Sliding(opens));
}

Routine GateControl::Sliding(bool opens) {
    inTransition = true;
    auto* source = Object().Get<AudioSource>();
    if (source && (opens ? soundfxOpen : soundfxClose)) source->PlayOneShot(opens ? soundfxOpen : soundfxClose);
    for (float t = 0; t <= 1;) {
        // With a time of 2 seconds, a frame of 0.1 seconds adds 0.05. A time of zero adds 2, which
        // ends the loop after one step.
        t += time > 0 ? Time::Delta() / time : 2;
        const float part = SmoothStep(0, 1, t);
        // Each step starts from where the door is now, not from where it began. The last one has t
        // above 1 and so a part of 1, which puts the door exactly on its target.
        if (leftDoor) leftDoor->SetPosition(Lerp(leftDoor->Position(), opens ? openLeft : closedLeft, part));
        if (rightDoor) rightDoor->SetPosition(Lerp(rightDoor->Position(), opens ? openRight : closedRight, part));
        co_yield NextFrame;
    }
    open = opens;
    inTransition = false;
}

void GateControl::Reset() {
    const std::vector<SceneObject*> children = Object().Children();
    if (!children.empty()) leftDoor = children[0];
    if (children.size() > 1) rightDoor = children[1];
}

void GateControl::RemoveChildren() {
    for (SceneObject* child : Object().Children()) DestroyNow(*child);
}

} // namespace game
