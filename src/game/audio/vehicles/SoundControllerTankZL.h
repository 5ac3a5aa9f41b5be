#pragma once
#include "game/audio/vehicles/TankSoundController.h"
#include "game/vehicles/ground/EngineState.h"

namespace game {

class TankControllerZL;

/// The player's own tracked tank: it idles, revs, rattles and reverses by the states of its engine and its turning.
class SoundControllerTankZL : public TankSoundController {
public:
    void OnCreated() override;
    void OnFrame() override { SetPitch(); }

    BOOST_DESCRIBE_CLASS(SoundControllerTankZL, (TankSoundController), (), (), ())

protected:
    void SetAudioSources() override;

private:
    void OnEngineStateChanged(EventId id, const EventInfo* info);
    void OnRotationStateChanged(EventId id, const EventInfo* info);
    void SwitchEngineSound(EngineState state);
    void SwitchEngineSound(VehicleRotationState state);
    void FadeOutTracks();
    void SetPitch();

    engine::Ref<TankControllerZL> tankController;
    Audio idleAudio, accelerationAudio, caterpillarAudio, reverseAudio;
    EngineState currentEngineState = EngineState::None;
    VehicleRotationState currentRotationState = VehicleRotationState::None;
};

} // namespace game
