/*
 * Moves and switches the two marks of each sight: the static mark is placed right on its point,
 * while the target mark trails through Follow. Showing a target only moves its mark; making it
 * visible is left to OnAimChanged. The second sight also turns its rings each frame and hides its
 * static mark from death to respawn.
 */
#include "game/battle/ui/sights/siblings/FlightGunSights.h"

#include "engine/core/Time.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void Module_GunSightZY::ShowTargetGunSight(const Vector3& position, float /*distance*/) {
    Follow(*targetGunSightWrapper, wrapper->Object(), position);
}

void Module_GunSightZY::HideTargetGunSight() {
    targetGunSightWrapper->SetActive(false);
    targetLockedBar->OnHideGunSight();
}

void Module_GunSightZY::ShowStaticGunSight(const Vector3& position) {
    // Switched on with every call, which also brings the mark back after OnKilled has hidden it.
    staticGunSightWrapper->SetActive(true);
    Place(*staticGunSightWrapper, position);
}

void Module_GunSightZN::OnCreated() {
    GunSightModule::OnCreated();
    Dispatcher::Subscribe(EventId::MyTankRespawned, On<&Module_GunSightZN::OnMyTankRespawned>(this));
    // Hidden until OnMainTankAppeared, as there is no vehicle to point for yet.
    staticGunsight->SetActive(false);
}

void Module_GunSightZN::OnFrame() {
    if (BattleController::MyVehicle() && state == States::Target && targetGunsight->IsActive()) {
        // The angle follows the frame time: at 0.02 s the default speeds give 1 degree for the
        // inner ring and -1 for the outer.
        innerSprite->Object().Rotate({0, 0, innerRotationSpeed * Time::Delta()});
        outerSprite->Object().Rotate({0, 0, outerRotationSpeed * Time::Delta()});
    }
    GunSightModule::OnFrame();
}

void Module_GunSightZN::ShowTargetGunSight(const Vector3& position, float /*distance*/) {
    Follow(*targetGunsight, *targetGunsight, position);
}

void Module_GunSightZN::ShowStaticGunSight(const Vector3& position) {
    // Moves the mark but never wakes it, so calls after a death leave it hidden.
    if (staticGunsight->IsActive()) Place(*staticGunsight, position);
}

void Module_GunSightZN::OnMainTankAppeared() {
    GunSightModule::OnMainTankAppeared();
    staticGunsight->SetActive(true);
}

void Module_GunSightZN::OnAimChanged(States newState) {
    state = newState;
    targetGunsight->SetActive(state == States::Target);
}

void Module_GunSightZN::OnKilled() {
    staticGunsight->SetActive(false);
    targetGunsight->SetActive(false);
}

} // namespace game
