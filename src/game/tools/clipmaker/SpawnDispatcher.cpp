/*
 * Fills the spawners in the order in which they were added, one bot at a time. The main tank's
 * appearance requests the first bot; each vehicle that the waiting spawner accepts moves
 * indexSpawner on and requests the next.
 */
#include "game/tools/clipmaker/SpawnDispatcher.h"

#include "engine/core/Log.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/core/events/Dispatcher.h"
#include "game/tools/clipmaker/SpawnZGM.h"

namespace game {

using namespace engine;

void SpawnDispatcher::AddSpawn(SpawnZGM& spawn) {
    // Only the first spawner subscribes, or each event would be handled once per spawner.
    if (spawns->empty()) {
        Dispatcher::Subscribe(EventId::MainTankAppeared, On<&SpawnDispatcher::OnMainTankAppeared>());
        Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&SpawnDispatcher::OnTankJoinedBattle>());
    }
    spawns->emplace_back(&spawn);
}

std::optional<int> SpawnDispatcher::PlayerIdOf(const EventInfo* info) {
    if (const auto* payload = dynamic_cast<const EventInfo_I*>(info)) return payload->int1;
    Log::Error("Не корректно переданны данные события");
    return std::nullopt;
}

void SpawnDispatcher::OnMainTankAppeared() {
    if (!std::exchange(*beginedSpawn, true)) RequestBot();
}

void SpawnDispatcher::OnTankJoinedBattle(EventId, const EventInfo* info) {
    const std::optional<int> playerId = PlayerIdOf(info);
    // A refused vehicle leaves the index alone, so the same spawner goes on waiting.
    if (!playerId || !Waiting() || !Waiting()->AttachVehicle(*playerId)) return;
    ++*indexSpawner;
    RequestBot();
}

SpawnZGM* SpawnDispatcher::Waiting() {
    return *indexSpawner < spawns->size() ? (*spawns)[*indexSpawner].Get() : nullptr;
}

void SpawnDispatcher::RequestBot() {
    const SpawnZGM* spawn = Waiting();
    if (!spawn || !BotDispatcher::HasInstance()) return;
    *IDSpawnVehicle = spawn->VehicleID;
    *BotLayer = spawn->BotLayer();
    // The ID and layer above must be stored first, as they describe the bot being requested.
    StartTask(BotDispatcher::Instance()->CreateBotForCurrentProject());
}

} // namespace game
