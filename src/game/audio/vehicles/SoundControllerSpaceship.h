#pragma once
#include "game/audio/vehicles/SoundControllerBase.h"
#include "game/core/events/BusSubscriptions.h"

namespace game {

class SpaceshipController;

/// The player's own spaceship: a hum that rises with its speed, and the knocks and scraping of its hull.
class SoundControllerSpaceship : public SoundControllerBase {
public:
    static constexpr float COLLISION_SENSITIVITY = 6;           ///< metres a second; a softer contact begins silently
    static constexpr double MIN_COLLISION_EXIT_SOUND_GAP = 0.5; ///< seconds; a shorter one ends silently

    void OnCreated() override;
    void OnFrame() override;
    void OnContactBegan(const engine::Contact& contact) override;
    void OnContactEnded(const engine::Contact& contact) override;
    void OnDestroyed() override { bus.Clear(); }

    BOOST_DESCRIBE_CLASS(SoundControllerSpaceship, (SoundControllerBase), (), (), ())

private:
    void SetAudioSources();
    /// The sources exist, and they are this player's.
    bool Sounds(int playerId) const;
    void PlayImpact(const std::vector<Clip>& clips) const;
    void OnTankJoinedBattle(EventId id, const EventInfo* info);
    void OnTankKilled(EventId id, const EventInfo* info);
    void OnTankRespawned(EventId id, const EventInfo* info);
    void OnTankAvailabilityChanged(EventId id, const EventInfo* info);

    BusSubscriptions bus;
    engine::Ref<SpaceshipController> spaceshipController;
    Audio engineAudio, frictionAudio; ///< none on the ships of others
    double lastCollisionEnterTime = 0;
};

} // namespace game
