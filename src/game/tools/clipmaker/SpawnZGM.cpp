/*
 * Claims a bot for this spawner and sets it up at its first respawn. SpawnDispatcher calls
 * AttachVehicle, which stores the unit and paints it; the respawn event then moves the unit here
 * and binds the points. The order matters: a respawn before the unit is attached is ignored and
 * does not use up firstRespawn.
 */
#include "game/tools/clipmaker/SpawnZGM.h"

#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/tools/clipmaker/ClipMakerBotAI.h"
#include "game/tools/clipmaker/SpawnDispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/BodykitController.h"

namespace game {

using namespace engine;

void SpawnZGM::OnStarted() {
    SpawnDispatcher::AddSpawn(*this);
    attachedVehicle = false;
    Dispatcher::Subscribe(EventId::TankRespawned, On<&SpawnZGM::OnTankRespawned>(this));
    firstRespawn = true;
}

bool SpawnZGM::AttachVehicle(int playerId) {
    VehicleController* vehicle = BattleController::FindVehicle(playerId);
    if (!vehicle || !vehicle->IsBot()) return false;
    auto* botAI = dynamic_cast<ClipMakerBotAI*>(vehicle->BotAI());
    if (!botAI) {
        Log::Error("_botAI == null");
        return false;
    }
    unit = vehicle;
    botAI->Spawner = this;
    attachedVehicle = true;
    vehicle->BodykitController()->DrawCamouflage(CamouflageID);
    vehicle->BodykitController()->DrawDecal(StickerID);
    return true;
}

void SpawnZGM::OnTankRespawned(EventId, const EventInfo* info) {
    const std::optional<int> playerId = SpawnDispatcher::PlayerIdOf(info);
    // A missing playerId compares unequal to any number, so a faulty payload ends here too.
    if (!firstRespawn || !unit || playerId != unit->PlayerId()) return;
    firstRespawn = false;
    unit->Object().SetPosition(Object().Position());
    unit->Object().SetRotation(Object().Rotation());
    BindPointsToVehicle();
}

// Needs unit to be set, which OnTankRespawned checks before binding. With true, the object lands
// on the part's origin; with false, it keeps its local offset.
void SpawnZGM::FillBindingParams() {
    // clang-format off
    bindingsParams = {
        {"BodyCustom",     {unit->Body(),      false}},
        {"CannonCustom",   {unit->Turret(),    false}},
        {"ToBodyCenter",   {unit->Body(),      true}},
        {"ToTurretCenter", {unit->Turret(),    true}},
        {"ToCannonEnd",    {unit->CannonEnd(), true}},
        {"ToCannonStart",  {unit->ShotPoint(), true}},
    };
    // clang-format on
}

} // namespace game
