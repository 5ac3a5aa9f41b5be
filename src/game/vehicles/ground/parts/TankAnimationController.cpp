/*
 * Plays body clips in answer to two bus events, a change of engine state and the start of a burst.
 * Both handlers compare the player's number in the event with that of their own tank, then go
 * through PlayClip. PlayClip also notes when the clip will end, which is what IsPlaying reports.
 */
#include "game/vehicles/ground/parts/TankAnimationController.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Time.h"
#include "game/data/GraphicsLevel.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/ground/TankController.h"

namespace game {

using namespace engine;

void TankAnimationController::OnCreated() {
    tankController = Object().Get<TankController>();
    animation = Object().Get<ClipPlayer>();
    bus.Add(EventId::EngineStateChanged, On<&TankAnimationController::OnEngineStateChanged>(this));
    bus.Add(EventId::StartBurstFire, On<&TankAnimationController::OnStartBurstFire>(this));
}

bool TankAnimationController::IsPlaying() const { return Time::Now() < lastClipEnds; }

void TankAnimationController::OnEngineStateChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    if (tankController->IsMain() && change.int1 == tankController->PlayerId()) {
        PlayClip(ChooseAnimationClip(static_cast<EngineState>(change.int2)));
    }
}

void TankAnimationController::OnStartBurstFire(EventId, const EventInfo* info) {
    if (As<EventInfo_II>(info).int1 != tankController->PlayerId()) return;
    // Shots of other tanks are animated above low quality; the main tank's are at any level.
    if (tankController->IsMain() || Settings::GraphicsLevel() > GraphicsLevel::lowQuality) PlayClip(shotClip);
}

Asset<Clip> TankAnimationController::ChooseAnimationClip(EngineState state) const {
    // Accelerating forwards and braking in reverse both push the tank forwards, so they share a
    // clip; the other two push it backwards.
    switch (state) {
        case EngineState::ForwardAcceleration:
        case EngineState::BackwardBrake: return startClip;
        case EngineState::BackwardAcceleration:
        case EngineState::ForwardBrake: return stopClip;
        default: return nullptr;
    }
}

void TankAnimationController::PlayClip(const Asset<Clip>& clip) {
    if (!clip || !animation) return;
    if (!animation->Has(clip->name)) animation->Add(clip->name, clip);
    // A clip that is still running is not restarted, and its end time stays as it was.
    if (animation->IsPlaying(clip->name)) return;
    animation->CrossFade(clip->name, FADE_LENGTH);
    lastClipEnds = Time::Now() + clip->length;
}

} // namespace game
