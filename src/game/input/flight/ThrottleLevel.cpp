/*
 * Turns the finger, the step buttons and the vehicle's input axis into a thumb height, and that
 * height into the shared Value. Input changes only thumbPosition; OnFrame then moves the thumb,
 * reads Value from it and sizes the filler by Value and the speed reached so far. The centred
 * variant replaces the steps that depend on where the thumb rests, and keeps the order of the
 * frame.
 */
#include "game/input/flight/ThrottleLevel.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/state/ActivationScript.h"
#include "game/vehicles/flight/FlightController.h"

namespace game {

using namespace engine;

void ThrottleLevel::OnCreated() {
    thumbUIItem = thumb->Get<Ui2dItem>();
    fillerUIItem = filler->Get<Ui2dItem>();
    fillerSprite = filler->Get<Ui2dSlicedSprite>();
    fillerCollider = filler->Get<BoxCollider>();
    for (const auto& dragged : {thumbUIItem, fillerUIItem}) {
        if (dragged) dragged->keepsFinger = true;
    }
    const auto bind = [](Ui2dItem* item, const Handler<Ui2dItem&>& press, const Handler<Ui2dItem&>& release) {
        // The step buttons may be unset, and the thumb or filler may lack an item.
        if (!item) return;
        item->OnDown.Add(press);
        item->OnRelease.Add(release);
    };
    using Self = ThrottleLevel;
    bind(thumbUIItem.Get(), On<&Self::OnLevelPressed>(this), On<&Self::OnLevelReleased>(this));
    bind(fillerUIItem.Get(), On<&Self::OnLevelBarPressed>(this), On<&Self::OnLevelBarReleased>(this));
    bind(btnHigher.Get(), On<&Self::OnBtnHigherPressed>(this), On<&Self::OnBtnRelease>(this));
    bind(btnLower.Get(), On<&Self::OnBtnLowerPressed>(this), On<&Self::OnBtnRelease>(this));
    if (platformSpecificPositionChanger)
        platformSpecificPositionChanger->SetState(BattleGUI::IsTargetPlatformForShowingJoysticks() ? 0 : 1);
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&Self::Init>(this));
    Dispatcher::Subscribe(EventId::MyTankRespawned, On<&Self::OnMyTankRespawned>(this));
}

void ThrottleLevel::OnStarted() {
    wrapper->SetActive(true);
    ResetThumbPosition();
    SetupFiller();
    UpdateValue();
}

void ThrottleLevel::Init() {
    // The cast gives null for a vehicle that does not fly, and OnFrame then does nothing.
    flightController = dynamic_cast<FlightController*>(BattleController::MyVehicle());
    if (!flightController) Log::Error("The throttle stays idle: the player's vehicle does not fly");
}

void ThrottleLevel::OnMyTankRespawned() {
    ResetThumbPosition();
    UpdateValue();
    UpdateFiller();
}

// The order matters: the thumb is moved before Value is read from its position, and the filler
// needs the new Value. A pressed thumb takes precedence over the buttons, and a pressed bar
// overrides the height that either has set. The released case comes last, so what it changes is
// shown in the next frame.
void ThrottleLevel::OnFrame() {
    if (!flightController || !IsOn) return;
    if (isThumbPressed) {
        CalcThumbPressed();
    } else if (isThumbPressedHigher) {
        CalcThumbPressedHigher();
    } else if (isThumbPressedLower) {
        CalcThumbPressedLower();
    }
    if (isBarPressed) FollowFinger(*fillerUIItem);
    thumb->SetLocalPosition(thumbPosition);
    UpdateValue();
    UpdateFiller();
    if (!isBarPressed && !isThumbPressed) CalcThumbAndBarReleased();
}

// --- The thumb

float ThrottleLevel::MaxThumbPosition() const { return sprBackground->dimensions.y; }

// Starts from the thumb's present position so that only the height changes, and limits it to the
// track. The thumb itself does not move until OnFrame applies the result.
void ThrottleLevel::PlaceThumbAt(float height) {
    thumbPosition = thumb->LocalPosition();
    thumbPosition.y = std::clamp(height, MinThumbPosition(), MaxThumbPosition());
}

void ThrottleLevel::FollowFinger(const Ui2dItem& item) {
    // The touch point is converted to the track's own space, where y is the height that the thumb
    // uses.
    PlaceThumbAt(sprBackground->Object().PointToLocal(item.TouchPoint()).y);
}

void ThrottleLevel::CalcThumbPressed() { FollowFinger(*thumbUIItem); }

void ThrottleLevel::CalcThumbPressedHigher() {
    thumbPosition.y = MoveTowards(thumbPosition.y, MaxThumbPosition(), THUMB_SLIDING_SPEED * Time::FIXED_DELTA);
}

void ThrottleLevel::CalcThumbPressedLower() {
    thumbPosition.y = MoveTowards(thumbPosition.y, MinThumbPosition(), THUMB_SLIDING_SPEED * Time::FIXED_DELTA);
}

void ThrottleLevel::CalcThumbAndBarReleased() {
    // With a multiplier of 2 and the axis at 1, a thumb at 50 goes to 52; at the ends of the track
    // the limit in PlaceThumbAt stops it.
    PlaceThumbAt(thumbPosition.y + throttleMultiplier * flightController->ThrottleLevelInputAxis());
}

// On a track 200 high, a thumb at 150 gives 0.75.
void ThrottleLevel::UpdateValue() { *Value = Clamp01(Ratio(thumb->LocalPosition().y, MaxFillerSize())); }

// --- The filler

float ThrottleLevel::AccelerationProgress() const {
    // The respawn handler can get here without a flying vehicle; the progress is then 0.
    return flightController ? Ratio(flightController->CurrentSpeed(), flightController->TargetSpeed()) : 0;
}

float ThrottleLevel::FillerColliderHeight() const { return fillerCollider->Bounds().Size().y; }

void ThrottleLevel::SetFillerHeight(float height) {
    // A sliced sprite has no negative size: it is turned over instead.
    fillerSprite->dimensions.y = std::abs(height);
    // A height of -30 gives a size of 30 and a negative scale; a later positive height turns the
    // sprite back.
    fillerSprite->scale.y = std::copysign(fillerSprite->scale.y, height);
}

void ThrottleLevel::SetupFiller() { SetFillerHeight(thumb->LocalPosition().y); }

void ThrottleLevel::UpdateFiller() {
    constexpr float SHOWN_AT_REST = 5;
    // With a collider height of 200, Value 0.5 and half of the target speed reached, the filler
    // gets 200 * 0.5 * 0.5 = 50.
    float target = FillerColliderHeight() * *Value;
    // At Value 0 the product would always be 0, so a small target stands in and the filler still
    // follows the speed.
    if (std::abs(target - MinFillerSize()) < 1e-6f) target = SHOWN_AT_REST;
    SetFillerHeight(std::clamp(target * AccelerationProgress(), MinFillerSize(), MaxFillerSize()));
}

// --- The centred one

void CentredThrottleLevel::UpdateValue() {
    *Value = std::clamp(Ratio(thumb->LocalPosition().y - MinThumbPosition() - Half(), Half()), -1.0f, 1.0f);
}

void CentredThrottleLevel::SetupFiller() { SetFillerHeight(thumb->LocalPosition().y / FACTOR * Sign(*Value)); }

// On a track 200 high the middle is 100, so a thumb at 50 gives Value (50 - 100) / 100 = -0.5.
// With a collider height of 200 and full progress the filler gets -0.5 * 200 / 2 = -50 and is
// turned over. The limits are half the track either way.
void CentredThrottleLevel::UpdateFiller() {
    SetFillerHeight(std::clamp(*Value * FillerColliderHeight() / FACTOR * AccelerationProgress(), -Half(), Half()));
}

void CentredThrottleLevel::CalcThumbAndBarReleased() {
    thumbPosition.y = MoveTowards(thumbPosition.y, Half(), THUMB_SLIDING_SPEED * Time::Delta());
}

} // namespace game
