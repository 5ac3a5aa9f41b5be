/*
 * Ties a sight to the battle's events and gives the derived sights their means of moving on the
 * screen. The handlers filter events down to the player's own id and pass them on to the virtual
 * OnAimChanged and OnKilled. Project turns a world point into an interface point, and Place and
 * Follow build on it. A derived class that overrides OnCreated or OnFrame has to call the version
 * here, or it loses the subscriptions or the tutorial's start.
 */
#include "game/battle/ui/sights/GunSightModule.h"

#include "engine/render/Camera.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/ui/InterfaceCamera.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void GunSightModule::OnCreated() {
    InterfaceModuleBase::OnCreated();
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&GunSightModule::OnMainTankAppeared>(this));
    Dispatcher::Subscribe(EventId::BattleEnd, On<&GunSightModule::Hide>(this));
    Dispatcher::Subscribe(EventId::TargetAimed, On<&GunSightModule::OnTargetAimed>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&GunSightModule::OnTankKilled>(this));
}

void GunSightModule::OnFrame() {
    // In the tutorial the sight waits for the primary fire to be switched on. The flag makes this
    // happen once, so a later Hide is not undone on the next frame.
    if (wasGunSightEnabledForTutorialLesson || ProfileInfo::IsBattleTutorialCompleted()) return;
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle || !vehicle->PrimaryFireIsOn) return;
    wasGunSightEnabledForTutorialLesson = true;
    Show();
}

void GunSightModule::OnMainTankAppeared() {
    // During the tutorial OnFrame does the showing instead.
    if (ProfileInfo::IsBattleTutorialCompleted()) Show();
}

void GunSightModule::OnTargetAimed(EventId /*id*/, const EventInfo* info) {
    const auto& aim = As<EventInfo_IIB>(info);
    if (aim.int1 == BattleController::MyPlayerId()) OnAimChanged(aim.bool1 ? States::Target : States::Static);
}

void GunSightModule::OnTankKilled(EventId /*id*/, const EventInfo* info) {
    if (As<EventInfo_III>(info).int1 == BattleController::MyPlayerId()) OnKilled();
}

std::optional<Vector2> GunSightModule::Project(const Vector3& point) {
    const Camera* view = Camera::Main();
    const Camera* screen = CurSceneGuiCamera();
    if (!view || !screen) return std::nullopt;
    // Viewport coordinates are the common ground of the two cameras: the main one yields them, the
    // interface one turns them into a place of its own.
    return Vector2(screen->ViewportToWorld({Vector2(view->WorldToViewport(point)), 0}));
}

void GunSightModule::Place(SceneObject& sight, const Vector3& point, float share) {
    const Vector3 from = sight.Position();
    // Both ends of the Lerp have the same z, so no share changes the depth.
    if (const auto to = Project(point)) sight.SetPosition(Lerp(from, Vector3(*to, from.z), share));
}

void GunSightModule::Follow(SceneObject& sight, const SceneObject& reference, const Vector3& point) {
    constexpr float LONGEST_GLIDE = 200; // interface units
    constexpr float SHARE_OF_A_CALL = 0.1f;
    const auto to = Project(point);
    if (!to) return;
    const Vector2 from(reference.Position());
    // The step is per call and not scaled by time. With 100 units to go it covers 10 and leaves
    // 90; with 250 to go it lands on the point at once. The distance is taken from the reference,
    // and the sight itself only lends its depth.
    const Vector2 place = glm::distance(from, *to) > LONGEST_GLIDE ? *to : glm::mix(from, *to, SHARE_OF_A_CALL);
    sight.SetPosition({place, sight.Position().z});
}

} // namespace game
