/*
 * Shows a sprite on the target, scales it by distance and hides it when the aim turns static or
 * the vehicle is killed. The shared code reaches the sprite through Sprite(), and zoom events
 * reach the subclasses through the virtual SetState. One variant swaps its picture in the zoom and
 * holds its scale there.
 */
#include "game/battle/ui/sights/siblings/ScaledGunSights.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void ScaledGunSight::OnCreated() {
    GunSightModule::OnCreated();
    Dispatcher::Subscribe(EventId::ZoomStateChanged, On<&ScaledGunSight::OnZoomStateChanged>(this));
    SetState(States::Standart);
}

void ScaledGunSight::ShowTargetGunSight(const Vector3& position, float distance) {
    SceneObject& mark = Sprite().Object();
    mark.SetActive(true);
    ScaleFor(distance);
    Follow(mark, mark, position);
}

void ScaledGunSight::HideTargetGunSight() { Sprite().Object().SetActive(false); }

void ScaledGunSight::OnAimChanged(GunSightModule::States aim) {
    if (aim == GunSightModule::States::Static) HideTargetGunSight();
}

void ScaledGunSight::ScaleFor(float distance) const {
    constexpr float FULL_SIZE_DISTANCE = 25; // metres
    // With the default limits, 25 m gives 1, 30 m gives 0.83, and 100 m gives 0.25, raised to 0.8.
    // A distance of zero or less takes the maximum and avoids the division.
    SetScale(distance > 0 ? std::min(std::max(FULL_SIZE_DISTANCE / distance, minGunsightScale), maxGunsightScale)
                          : maxGunsightScale);
}

void ScaledGunSight::SetScale(float scale) const { Sprite().scale = {2 * scale, 2 * scale, 1}; }

void ScaledGunSight::OnZoomStateChanged(EventId /*id*/, const EventInfo* info) {
    SetState(As<EventInfo_B>(info).bool1 ? States::Zoomed : States::Standart);
}

Ui2dSprite& Module_GunSightZB::Sprite() const { return *targetGunSight; }
Ui2dSprite& Module_GunSightZK::Sprite() const { return *gunsightWrapper; }

void Module_GunSightZP::OnCreated() {
    // Runs this class's SetState through the virtual call, so the picture is chosen before the
    // sprite is hidden.
    ScaledGunSight::OnCreated();
    HideTargetGunSight();
}

void Module_GunSightZP::ShowTargetGunSight(const Vector3& position, float distance) {
    targetGunSight->Object().SetActive(true);
    // In the zoom the scale set by SetState stays; back in Standart, the next call here computes
    // it anew.
    if (State() == States::Standart) ScaleFor(distance);
    Follow(targetGunSight->Object(), wrapper->Object(), position);
}

void Module_GunSightZP::SetState(States newState) {
    ScaledGunSight::SetState(newState);
    targetGunSight->SetSprite(newState == States::Zoomed ? "gunsight_zoomed" : "gunsight_standart");
    if (newState == States::Zoomed) SetScale(1);
}

} // namespace game
