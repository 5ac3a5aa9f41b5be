#pragma once
#include "engine/math/Curve.h"
#include "game/audio/vehicles/TankSoundController.h"

namespace game {

class EngineSound;
class TankControllerZR;

/// Every wheeled tank, the others' too: its speed and throttle drive the `EngineSound` beside it.
class SoundControllerTankZR : public TankSoundController {
public:
    engine::Curve enginePitch; ///< under throttle, by the share of the top speed
    float idlePitch = 0.7f;
    float fullAccelPitch = 1.4f;
    float fullReversePitch = 1.2f;
    float rateOfPitchChange = 0.12f; ///< at most, in a frame

    Clip SuperWeaponReloadingSound() const;

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(SoundControllerTankZR, (TankSoundController),
                         (enginePitch, idlePitch, fullAccelPitch, fullReversePitch, rateOfPitchChange), (), ())

protected:
    void Silence() override;

private:
    float TargetPitch() const;
    /// True once for each reload.
    bool CheckSuperWeaponReloading() const;
    void OnTankRespawned(EventId id, const EventInfo* info);

    engine::Ref<TankControllerZR> tankController;
    engine::Ref<EngineSound> engineSound;
};

} // namespace game
