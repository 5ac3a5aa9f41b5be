/*
 * Switches the sounds of a tracked tank by two states, that of the engine and that of its turning.
 * Each event stores its new state and then calls the SwitchEngineSound overload for that type,
 * which also reads the other state. So the tracks go on sounding while the tank turns on the spot,
 * and fade once it neither drives nor turns. Idle and acceleration switch at once; tracks and
 * reverse fade.
 */
#include "game/audio/vehicles/SoundControllerTankZL.h"

#include "engine/math/Scalars.h"
#include "game/vehicles/ground/TankControllerZL.h"

namespace game {

using namespace engine;

namespace {

constexpr float TRACKS_FADE_IN_SPEED = 5;
constexpr float TRACKS_FADE_OUT_SPEED = 1;

// Braking counts as idling, so the idle loop returns as soon as the brakes are on.
bool IsIdling(EngineState state) {
    return state == EngineState::Idle || state == EngineState::ForwardBrake || state == EngineState::BackwardBrake;
}

void FadeIn(SoundControllerBase::AudioWrapper& audio) {
    // A source that is fading out still plays, so it is resumed first; only a silent one is
    // started afresh.
    audio.ResumeIfStopping();
    if (!audio.IsPlaying()) audio.Play(TRACKS_FADE_IN_SPEED);
}

void FadeOut(SoundControllerBase::AudioWrapper& audio) {
    // The second test keeps repeated events from starting another fade-out over the running one.
    if (audio.IsPlaying() && !audio.IsStopping()) audio.Stop(TRACKS_FADE_OUT_SPEED);
}

} // namespace

void SoundControllerTankZL::OnCreated() {
    tankController = Object().Get<TankControllerZL>();
    ListenTo(*tankController);
    bus.Add(EventId::EngineStateChanged, On<&SoundControllerTankZL::OnEngineStateChanged>(this));
    bus.Add(EventId::VehicleRotationStateChanged, On<&SoundControllerTankZL::OnRotationStateChanged>(this));
}

void SoundControllerTankZL::SetAudioSources() {
    // Other players' tanks get none of these sources, so the handlers must ask Sounds before they
    // touch one.
    if (!tankController->IsMain()) return;
    idleAudio = SetAudioSource(tankController->idleSound, true, IDLE_VOLUME);
    accelerationAudio = SetAudioSource(tankController->accelerationSound, false, ACCELERATION_VOLUME);
    caterpillarAudio = SetAudioSource(tankController->trackSound, true, CATERPILLAR_VOLUME);
    reverseAudio = SetAudioSource(tankController->reverseSound, false, REVERSE_VOLUME);
    TankSoundController::SetAudioSources();
}

void SoundControllerTankZL::OnEngineStateChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    if (!Sounds(change.int1)) return;
    currentEngineState = static_cast<EngineState>(change.int2);
    SwitchEngineSound(currentEngineState);
}

void SoundControllerTankZL::OnRotationStateChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    if (!Sounds(change.int1)) return;
    currentRotationState = static_cast<VehicleRotationState>(change.int2);
    SwitchEngineSound(currentRotationState);
}

void SoundControllerTankZL::SwitchEngineSound(EngineState state) {
    if (IsIdling(state)) {
        // While the tank still turns, the tracks are left for the rotation handler to fade.
        if (currentRotationState == VehicleRotationState::Idle) FadeOutTracks();
        accelerationAudio->Stop();
        idleAudio->PlayUnlessPlaying();
    } else if (state == EngineState::ForwardAcceleration || state == EngineState::BackwardAcceleration) {
        idleAudio->Stop();
        // Only the sound of the opposite direction fades; the one for this direction is faded in
        // when movement begins.
        FadeOut(state == EngineState::ForwardAcceleration ? *reverseAudio : *caterpillarAudio);
        // Stopped first so that each new acceleration plays the clip from its start.
        accelerationAudio->Stop();
        accelerationAudio->Play();
    } else if (state == EngineState::Movement) {
        FadeIn(*caterpillarAudio);
    } else if (state == EngineState::ReverseMovement) {
        FadeIn(*reverseAudio);
    }
}

void SoundControllerTankZL::SwitchEngineSound(VehicleRotationState state) {
    const bool isTurning = state == VehicleRotationState::Left || state == VehicleRotationState::Right;
    // Turning matters only while the engine idles; when the tank drives, its tracks are already
    // heard.
    if (isTurning && IsIdling(currentEngineState)) {
        FadeIn(*caterpillarAudio);
        reverseAudio->ResumeIfStopping();
    } else if (state == VehicleRotationState::Idle && currentEngineState == EngineState::Idle) {
        FadeOutTracks();
    }
}

void SoundControllerTankZL::FadeOutTracks() {
    FadeOut(*caterpillarAudio);
    FadeOut(*reverseAudio);
}

void SoundControllerTankZL::SetPitch() {
    if (!IsAudioSourcesSet()) return;
    // The sign is dropped, so left and right sound alike: -0.5 gives a pitch of 1.05.
    const float turning = std::abs(tankController->XAxisAcceleration());
    const float pitch = Lerp(DYNAMIC_ENGINE_PITCH_MIN_ZL, DYNAMIC_ENGINE_PITCH_MAX_ZL, turning);
    caterpillarAudio->SetPitch(pitch);
    reverseAudio->SetPitch(pitch);
}

} // namespace game
