/*
 * Gives access to the scene's one map and fades its outline grid in as the player's vehicle moves
 * away from the grid's centre. Creation claims the instance and subscribes, the start measures the
 * grid and finds the boundary zones by their tags, and the fading runs from the main vehicle's
 * appearance until a reconnect or the loss of the vehicle. The static getters also work without a
 * map and then return null, the origin or false.
 */
#include "game/battle/map/Map.h"

#include "engine/core/App.h"
#include "engine/math/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Tags.h"
#include "engine/random/Random.h"
#include "engine/render/MeshRenderer.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/GOExtensions.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

SceneObject* Map::MapCenter() { return Instance() ? Instance()->mapCenter.Get() : nullptr; }
Collider* Map::OutOfMapWarningCol() { return Instance() ? Instance()->outOfMapWarningCol.Get() : nullptr; }
Collider* Map::OutOfMapCol() { return Instance() ? Instance()->outOfMapCol.Get() : nullptr; }
Vector3 Map::MapCenterPos() { return Instance() ? Instance()->mapCenterPos : Vector3(0); }
bool Map::IsDark() { return Instance() && Instance()->isDark; }

void Map::OnCreated() {
    if (!ClaimInstance()) {
        return Log::Error("Awaking Map '{}', found another instance on scene: '{}'!", GOExtensions::GetPath(Object()),
                          GOExtensions::GetPath(Instance()->Object()));
    }
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&Map::OnMainTankAppeared>(this));
    Dispatcher::Subscribe(EventId::BeforeReconnecting, On<&Map::StopFading>(this));
}

void Map::OnStarted() {
    // A second copy has claimed nothing and must not set up anything either.
    if (!IsInstance()) return;
    if (outlineGrid) SetUpGrid();
    if (const SceneObject* zone = App::Current().FindByTag(Tags::OUT_OF_MAP_WARNING))
        outOfMapWarningCol = zone->Get<Collider>();
    if (const SceneObject* limit = App::Current().FindByTag(Tags::OUT_OF_MAP)) {
        outOfMapCol = limit->Get<Collider>();
        // The centre is the position of the limit zone, not of mapCenter. Without that zone it
        // stays at the origin.
        mapCenterPos = limit->Position();
    }
}

void Map::OnDestroyed() { ReleaseInstance(); }

void Map::SetUpGrid() {
    outlineGridColor = outlineGrid->Material()->MainColor();
    const Vector3 extents = outlineGrid->WorldBounds().extents;
    const float reach = std::min(extents.x - 80, extents.z);
    // With extents of 580 in x and 600 in z, reach is 500 and offset 175000, which is a distance
    // of about 418.
    offset = 0.7f * reach * reach;
}

void Map::OnMainTankAppeared() {
    // The handle is kept so that a reconnect can stop the fading. The next appearance starts a new
    // one.
    outOfMapGridFadingTask = StartTask(FadeGrid());
    Settings::SetQuality();
}

Task<> Map::FadeGrid() {
    // The loop ends for good when the grid or the vehicle is gone. It waits in real time, so the
    // pace doesn't depend on the game's clock.
    for (; outlineGrid && BattleController::MyVehicle(); co_yield RealSeconds(0.1)) {
        const Vector3 away = outlineGrid->Object().Position() - BattleController::MyVehicle()->Object().Position();
        // Alpha is 0 up to the squared distance offset and reaches 1 at twice that: for 175000, at
        // about 418 and 592 metres. Height plays no part.
        outlineGridColor.a = std::clamp(Ratio(away.x * away.x + away.z * away.z - offset, offset), 0.f, 1.f);
        SetActiveOutlineGrid(outlineGridColor.a > 0);
        outlineGrid->Material()->SetMainColor(outlineGridColor);
    }
}

void Map::SetActiveOutlineGrid(bool active) {
    if (outlineGrid) outlineGrid->SetEnabled(active);
}

// Needs both mapCollider and mapCenter, which are used without a test for null.
Vector3 Map::FindRandomPointOnMap() const {
    const Bounds bounds = mapCollider->Bounds();
    const float forward = Random::Range(bounds.Min().z, bounds.Max().z);
    const float left = Random::Range(bounds.Min().x, bounds.Max().x);
    const auto ground =
        Physics::RayCast(mapCenter->Position() + Vector3(-left, bounds.Max().y - 10, forward), {0, -1, 0});
    return ground ? ground->point : Vector3(0);
}

} // namespace game
