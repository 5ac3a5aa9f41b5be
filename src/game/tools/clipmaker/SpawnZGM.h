#pragma once
#include "game/tools/clipmaker/BotLayer.h"
#include "game/tools/clipmaker/Spawn.h"

namespace game {

class EventInfo;
enum class EventId : int;

/// The spawner of a walking robot. At the robot's first respawn it puts it in its own place and binds its points.
class SpawnZGM : public Spawn {
public:
    game::BotLayer botLayer;

    int BotLayer() const { return botLayer.Layer(); }
    bool AttachedVehicle() const { return attachedVehicle; }
    /// False for a vehicle that is no bot of a scripted scene.
    bool AttachVehicle(int playerId);

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(SpawnZGM, (Spawn), (botLayer), (), ())

protected:
    void FillBindingParams() override;

private:
    void OnTankRespawned(EventId id, const EventInfo* info);

    bool attachedVehicle = false;
    bool firstRespawn = false; ///< is still to come
};

} // namespace game
