#pragma once
#include <optional>
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/core/Ref.h"

namespace game {

class EventInfo;
class SpawnZGM;
enum class EventId : int;

/// Gives each spawner its bot, one after another, from the moment when the player's own vehicle is ready.
class SpawnDispatcher {
public:
    // Of the bot that is being requested.
    static inline engine::PerApp<int> IDSpawnVehicle{0};
    static inline engine::PerApp<int> BotLayer{0};

    static void AddSpawn(SpawnZGM& spawn);
    /// There are spawners, and each has its vehicle.
    static bool EndedSpawn() { return !spawns->empty() && *indexSpawner >= spawns->size(); }
    /// Whom an event about a vehicle names; none, with an error line, for another payload.
    static std::optional<int> PlayerIdOf(const EventInfo* info);

private:
    static void OnMainTankAppeared();
    static void OnTankJoinedBattle(EventId id, const EventInfo* info);
    static SpawnZGM* Waiting();
    static void RequestBot();

    static inline engine::PerApp<std::vector<engine::Ref<SpawnZGM>>> spawns;
    static inline engine::PerApp<std::size_t> indexSpawner{0};
    static inline engine::PerApp<bool> beginedSpawn{false};
};

} // namespace game
