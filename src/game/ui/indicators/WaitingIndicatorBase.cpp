/*
 * Moves a single spinner between parents instead of making one for each wait. Show hangs it under
 * the given parent and switches it on, Hide brings it back to the default parent and switches it
 * off, and the physics step turns it in between. No calls are counted, so one Hide ends several
 * Shows.
 */
#include "game/ui/indicators/WaitingIndicatorBase.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/ui/indicators/WaitingIndicatorWrapper.h"

namespace game {

using namespace engine;

SceneObject* WaitingIndicatorBase::GetParent(ParentType type) const {
    // The first entry of a type wins; later ones are not reached.
    const auto found = std::ranges::find(parents, type, &Parent::type);
    return found == parents.end() ? nullptr : found->transform.Get();
}

void WaitingIndicatorBase::MoveTo(SceneObject* parent) {
    if (!parent) parent = GetParent(ParentType::Default);
    wrapper->Object().SetParent(parent, Keep::Local);
    if (parent) wrapper->Object().SetLayer(parent->Layer(), true); // seen by the camera that shows the parent
}

void WaitingIndicatorBase::Show(SceneObject* parent, std::optional<Vector3> localPosition) {
    if (!wrapper) {
        Log::Error("WaitingIndicatorBase.wrapper == null!");
        return;
    }
    SceneObject& spinner = wrapper->Object();
    MoveTo(parent);
    // Set after the move, since it counts from the new parent; without it the earlier offset
    // stays.
    if (localPosition) spinner.SetLocalPosition(*localPosition);
    spinner.SetActive(true);
}

void WaitingIndicatorBase::Hide() {
    if (!wrapper) {
        Log::Error("WaitingIndicatorBase.Hide(). wrapper == null!");
        return;
    }
    // Leaves the window that waited, so the spinner doesn't end with it later.
    MoveTo(nullptr);
    wrapper->Object().SetActive(false);
}

void WaitingIndicatorBase::SetActive(bool shown) {
    if (shown) {
        Show();
    } else {
        Hide();
    }
}

bool WaitingIndicatorBase::IsShowed() const {
    if (!wrapper) Log::Error("IsShowed: wrapper == null");
    return wrapper && wrapper->Object().IsActive();
}

void WaitingIndicatorBase::OnStarted() {
    const BrimvaleSplashScreen* splash = BrimvaleSplashScreen::Instance();
    // Without a splash screen the anchors keep the camera they have.
    if (!splash) return;
    for (const auto& anchor : anchors) {
        if (anchor) anchor->SetCamera(splash->GuiCamera());
    }
}

void WaitingIndicatorBase::OnPhysicsStep() {
    if (wrapper && wrapper->Object().IsSwitchedOn() && wrapper->circle) Rotate(wrapper->circle->Object());
}

// At steps of 0.02 s the default of -1.5 makes 75 degrees a second.
void WaitingIndicatorBase::Rotate(SceneObject& circle) { circle.Rotate({0, 0, circleSpeed}); }

} // namespace game
