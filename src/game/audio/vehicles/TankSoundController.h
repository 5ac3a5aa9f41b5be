#pragma once
#include "game/audio/vehicles/SoundControllerBase.h"
#include "game/core/events/BusSubscriptions.h"

namespace game {

class ShellTankController;

/// What the tanks of the ZL and the ZR line sound alike: the turret, the own gun's reload, and silence at death.
class TankSoundController : public SoundControllerBase {
public:
    void OnDestroyed() override { bus.Clear(); }

    BOOST_DESCRIBE_CLASS(TankSoundController, (SoundControllerBase), (), (), ())

protected:
    void ListenTo(ShellTankController& vehicle);
    /// When the tank has joined the battle.
    virtual void SetAudioSources();
    virtual void Silence() { StopAudioSources(); }
    bool IsAudioSourcesSet() const { return turretAudio != nullptr; }
    /// The sources exist, and they are this player's.
    bool Sounds(int playerId) const;

    BusSubscriptions bus;

private:
    void OnTankJoinedBattle(EventId id, const EventInfo* info);
    void OnWeaponReloaded(EventId id, const EventInfo* info);
    void OnTurretRotation(EventId id, const EventInfo* info);
    void OnTankKilled(EventId id, const EventInfo* info);
    void OnSoundVolumeChanged();

    engine::Ref<ShellTankController> tank;
    Audio turretAudio;
};

} // namespace game
