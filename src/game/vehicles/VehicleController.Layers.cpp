// What the vehicle is to the local player: the layers by which shots, aim and cameras find it, and whether it is seen.
#include "game/vehicles/VehicleController.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Tags.h"
#include "engine/render/Renderer.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/tools/clipmaker/SpawnDispatcher.h"
#include "game/vehicles/cosmetics/VehicleMarker.h"
#include "game/weapons/aiming/AimingControllerForBot.h"
#include "game/weapons/aiming/AimingControllerForMainPlayer.h"

namespace game {

using namespace engine;

void VehicleController::SetMembership() {
    // Friend or enemy can be told just against the player's own vehicle. While there is none,
    // nothing is set, and OnMainTankAppeared calls again once it has come.
    if (!BattleController::MyVehicle()) return;
    if (IsMain()) {
        ownLayer = Layers::Player;
    } else if (IsBot()) {
        ownLayer = 0; // so that the layer which it had counts as free
        ownLayer =
            ClipMakerData::TempData->ActiveClipMode ? *SpawnDispatcher::BotLayer : BotDispatcher::GetNewBotLayer();
        // Zero means that no layer was free. The bot is handed back for removal, and its tags and
        // masks are left unset.
        if (ownLayer == 0) {
            if (auto* dispatcher = BotDispatcher::Instance()) dispatcher->RemoveBot(this, false);
            return;
        }
    } else {
        ownLayer = IsMainsFriend() ? Layers::Friend : Layers::Enemy;
    }
    if (SceneObject* zones = CritZones()) zones->tag = Tags::CRIT_ZONE;
    if (!IsMain()) Object().tag = IsMainsFriend() ? Tags::FRIEND : Tags::ENEMY;
    StartTask(ResetMasksAsync());
}

void VehicleController::OnMainTankAppeared() {
    SetMembership();
    // SetMembership picks ownLayer without moving any part to it; this call does that, or puts a
    // dead vehicle in the parallel world.
    SetIsInParallelWorld(!isAvailable); // some are dead when he comes
}

Task<> VehicleController::ResetMasksAsync() {
    co_yield NextFrame;
    ResetMasks();
}

void VehicleController::ResetMasks() {
    // With 0100 as the own layer's bit and 1110 as the hit mask, 1010 remains, so whatever lies on
    // the vehicle's own layer is left out.
    const std::uint32_t notOwn = ~Layers::Bit(ownLayer);
    HitExceptSelfLayer = BattleController::HitMask() & notOwn;
    // Other players share their layer with those whom they may hit.
    hitMask = IsMain() || IsBot() ? HitExceptSelfLayer : LayerMask(BattleController::HitMask());
    othersLayerMask = BattleController::CommonVehicleMask() & notOwn;
    InitAimingController();
}

void VehicleController::InitAimingController() {
    if (IsMain()) {
        aimingController = std::make_shared<AimingControllerForMainPlayer>(*this);
    } else {
        aimingController = std::make_shared<AimingControllerForBot>(*this);
    }
}

bool VehicleController::IsInParallelWorld() const { return Object().Layer() == Layers::ParallelWorld; }

void VehicleController::SetIsInParallelWorld(bool value) {
    SetLayerForObjectAndChildrens(value ? Layers::ParallelWorld : ownLayer);
}

void VehicleController::SetLayerForObjectAndChildrens(int newLayer) {
    const SceneObject* bumper = Bumper();
    // The bumper follows isAvailable and not newLayer, so the availability has to be up to date
    // before this is called. Otherwise a revived vehicle's bumper would stay in the parallel
    // world.
    const int bumperLayer = isAvailable ? Layers::TankBumper : Layers::ParallelWorld;
    Object().ForTree([&](SceneObject& part) { part.SetLayer(&part == bumper ? bumperLayer : newLayer); });
}

void VehicleController::CollectBoundColliders() {
    boundColliders.clear();
    for (const SceneObject* part : {Body(), Turret()}) {
        if (!part) continue;
        for (Collider* collider : part->GetAllBelow<Collider>()) {
            // A turret that hangs below the body is found twice, once from each root; the count
            // keeps its colliders from being listed again.
            if (collider->IsRunning() && std::ranges::count(boundColliders, collider, &Ref<Collider>::Get) == 0) {
                boundColliders.emplace_back(collider);
            }
        }
    }
}

Bounds VehicleController::GetEntireAimBounds() const {
    if (boundColliders.empty()) return {Object().Position()};
    Bounds all = boundColliders.front()->Bounds();
    // The list isn't empty here, so the first box can be the start and the span of the rest is
    // valid, even with a length of zero.
    for (const Ref<Collider>& collider : std::span(boundColliders).subspan(1)) all.Encapsulate(collider->Bounds());
    return all;
}

void VehicleController::RefreshRenderers() {
    const std::vector<Renderer*> found = Object().GetAllBelow<Renderer>(true);
    renderers.assign(found.begin(), found.end());
    if (wasVisibilitySet && !visible) ShowRenderers(); // what was added to a hidden vehicle is hidden too
}

void VehicleController::SetIsVisible(bool value) {
    // The first call goes through even if the value equals the one that visible starts with,
    // because the renderers have not been set to it yet.
    if (std::exchange(wasVisibilitySet, true) && visible == value) return;
    visible = value;
    ShowRenderers();
}

void VehicleController::ShowRenderers() {
    // Renderers destroyed since the last collection leave null references, which the loop below
    // would follow.
    std::erase(renderers, nullptr);
    for (const Ref<Renderer>& renderer : renderers) renderer->SetEnabled(visible);
}

bool VehicleController::IsMarked() const { return vehicleMarker && vehicleMarker->IsMarked; }

void VehicleController::SetIsMarked(bool value) {
    if (vehicleMarker) vehicleMarker->SetMarked(value);
}

} // namespace game
