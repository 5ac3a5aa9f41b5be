/*
 * Shows aim, reloading and a locked vehicle with separate parts of one sight. The aim state picks
 * the sprites and decides whether static positions are heeded. Each frame the braces are spread by
 * the reloading progress, and a frame is fitted around the locked target if there is one.
 * OnCreated must note the braces' resting place before the first OnFrame moves them.
 */
#include "game/battle/ui/sights/siblings/Module_GunSightZR.h"

#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void Module_GunSightZR::OnCreated() {
    GunSightModule::OnCreated();
    Dispatcher::Subscribe(EventId::TargetLockChanged, On<&Module_GunSightZR::OnTargetLockChanged>(this));
    initialPos = std::abs(leftBrace->Object().LocalPosition().x);
    // Called directly so that the sprites match the initial state before any aim event arrives.
    OnAimChanged(States::Static);
    targetLockGunsight->Object().SetActive(false);
}

void Module_GunSightZR::OnFrame() {
    if (const VehicleController* vehicle = BattleController::MyVehicle())
        PlaceBraces(vehicle->WeaponReloadingProgress());
    // The tutorial's check lives in the base, so overriding OnFrame must not drop it.
    GunSightModule::OnFrame();
    if (lockedTarget) FrameLockedTarget();
}

void Module_GunSightZR::ShowTargetGunSight(const Vector3& position, float /*distance*/) {
    gunsightWrapper->SetActive(true);
    Follow(*gunsightWrapper, *gunsightWrapper, position);
}

void Module_GunSightZR::ShowStaticGunSight(const Vector3& position) {
    if (state != States::Static) return;
    gunsightWrapper->SetActive(true);
    Place(*gunsightWrapper, position);
}

void Module_GunSightZR::OnAimChanged(States newState) {
    state = newState;
    // The name completes the sprite names below, as in gunsight_frame_target.
    const std::string name = state == States::Target ? "target" : "static";
    leftBrace->SetSprite("gunsight_frame_" + name);
    rightBrace->SetSprite("gunsight_frame_" + name);
    sprCrosshair->SetSprite("gunsight_crosshair_" + name);
}

/// Nobody sends this event.
void Module_GunSightZR::OnTargetLockChanged(EventId /*id*/, const EventInfo* info) {
    const auto& lock = As<EventInfo_IB>(info);
    lockedTarget = lock.bool1 ? BattleController::FindVehicle(lock.int1) : nullptr;
    targetLockGunsight->Object().SetActive(static_cast<bool>(lockedTarget));
}

void Module_GunSightZR::PlaceBraces(float reloadingProgress) {
    if (HelpTools::Approximately(reloadingProgress, 1, 0.0001f)) return;
    // The braces close in as the progress grows. With initialPos 40 and additiveX 20 they stand 60
    // from the middle at 0, 50 at one half, and 40 when loaded.
    const float x = Lerp(initialPos + additiveX, initialPos, reloadingProgress);
    const Vector3 left = leftBrace->Object().LocalPosition();
    leftBrace->Object().SetLocalPosition({-x, left.y, left.z});
    // Takes y and z from the left brace too, so the pair stays level.
    rightBrace->Object().SetLocalPosition({x, left.y, left.z});
}

void Module_GunSightZR::FrameLockedTarget() {
    const Bounds box = lockedTarget->GetEntireAimBounds();
    const auto middle = Project(box.center);
    if (!middle) return;
    // Starting from the middle keeps it inside the rectangle, which then only grows.
    Vector2 lowest = *middle, highest = *middle;
    for (int corner = 0; corner < 8; ++corner) {
        // The three low bits of the number choose the side on x, y and z, so 0 to 7 give every
        // corner once. Corner 5, binary 101, gives (1, -1, 1).
        const Vector3 signs((corner & 1) != 0 ? 1 : -1, (corner & 2) != 0 ? 1 : -1, (corner & 4) != 0 ? 1 : -1);
        const Vector2 seen = Project(box.center + box.extents * signs).value_or(*middle);
        lowest = glm::min(lowest, seen);
        highest = glm::max(highest, seen);
    }
    // Dimensions are set before scaling: 120 units on the screen at a scale of 2 need a dimension
    // of 60.
    const Vector2 size = (highest - lowest) / Vector2(targetLockGunsight->scale);
    // The lower limit keeps the frame visible around a distant vehicle.
    targetLockGunsight->dimensions = glm::max(size, minTargetLockGunsightSize);
    targetLockGunsightWrapper->SetPosition({*middle, targetLockGunsight->Object().Position().z});
}

} // namespace game
