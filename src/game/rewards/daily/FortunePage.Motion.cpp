/*
 * Turns the wheel frame by frame. OnFrame moves it according to the page's state: at a constant
 * random speed in Rotate, after the swipe in Drag, and through Brake in Deceleration. Brake plans
 * the stop when the server has answered, runs distanceLeft down to zero and, after a pause, sets
 * the state to Stop. Angles are in degrees.
 */
#include "game/rewards/daily/FortunePage.h"

#include "engine/core/Time.h"
#include "engine/device/Screen.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/random/Random.h"
#include "engine/ui2d/Ui2dItem.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/data/options/GameData.h"
#include "game/rewards/daily/RoulettItem.h"

namespace game {

using namespace engine;

namespace {
// Scales the angle to a sector and cuts the fraction: with 12 sectors, 95 degrees gives 3.17, so
// sector 3.
int SectorAt(float angle) { return static_cast<int>(angle * static_cast<float>(GameData::roulettItems->size()) / 360); }
} // namespace

float FortunePage::WheelAngle() const { return Repeat(ToEuler(roulettSprite->LocalRotation()).z, 360); }

void FortunePage::RotateRoulett(float angle, bool addToCurrentAngle) {
    Vector3 angles = ToEuler(roulettSprite->LocalRotation());
    // A positive angle lowers z: from z = 30, an angle of 10 leads to 20 when added and to -10
    // when not.
    angles.z = (addToCurrentAngle ? angles.z : 0) - angle;
    roulettSprite->SetLocalRotation(FromEuler(angles));
}

float FortunePage::TargetItemAngle() const {
    const Ref<RoulettItem> target = TargetItem();
    return target ? target->CirclePos() : 0;
}

bool FortunePage::IsNeededItemChoosed() const {
    const Ref<RoulettItem> target = TargetItem();
    return target && Repeat(ToEuler(target->Object().Rotation()).z, 360) < 3;
}

bool FortunePage::RotatesForAMinTime() const { return minRotationTime <= Time::RealNow() - endTime; }

float FortunePage::AnglePerPixel() { return 360 / static_cast<float>(Screen::Width()); }

void FortunePage::GenerateRandomMaxVelocity() {
    randomGeneratedMaxVelocity = Random::Range(minStartCircularVelocity, maxStartCircularVelocity);
}

void FortunePage::OnFrame() {
    if (state == RoulettState::Stop) return;
    // Read before the move and compared after it, so the sound plays at most once a frame, however
    // many sectors went by.
    const int sector = SectorAt(WheelAngle());
    if (state == RoulettState::Rotate) RotateRoulett(randomGeneratedMaxVelocity * Time::Delta(), true);
    if (state == RoulettState::Deceleration) Brake(Time::Delta());
    if (state == RoulettState::Drag && swipeUIItem) {
        endPos = swipeUIItem->TouchPosition();
        RotateRoulett(SwipeDistance() * AnglePerPixel(), false);
    }
    if (SectorAt(WheelAngle()) != sector) SoundsUILibrary::PlayInHangar(SoundUIType::Next);
}

void FortunePage::StartAcceleration() {
    accelerationSpeed = randomGeneratedMaxVelocity;
    distanceLeft = TargetItemAngle() - CurRoulettRotationProgress();
    if (distanceLeft < 0) distanceLeft += 360;
    // A target already reached gets a whole turn more, which also keeps the division by
    // distanceLeft below away from zero.
    if (distanceLeft < 0.0001f) distanceLeft += 360;
    if (maxDeceleration <= 0) {
        Log::Error("Wrong parameter maxDeceleration! The Value must be > 0. Set value to default!");
        maxDeceleration = 100;
    }
    const float speedSquares =
        std::abs(stopCircularVelocity * stopCircularVelocity - accelerationSpeed * accelerationSpeed);
    const float shortest = speedSquares / (2 * maxDeceleration);
    // Adds whole turns until the limit holds. At speed 400, stop speed 20 and limit 100, braking
    // needs 159600 / 200 = 798 degrees; a target 90 away gets 2 turns, 810, and the deceleration
    // comes to 98.5.
    if (distanceLeft < shortest) distanceLeft += std::ceil((shortest - distanceLeft) / 360) * 360;
    acceleration = speedSquares / (2 * distanceLeft);
}

void FortunePage::Brake(float deltaTime) {
    // The plan needs the target sector, so it waits for the answer to the roll.
    if (needStartAcceleration && isWaitingServerAnswer) return;
    if (std::exchange(needStartAcceleration, false)) StartAcceleration();
    if (distanceLeft <= 0) return RoulettCanBeStoped(deltaTime);

    // By the frame's mean speed: with its last one a slow device would halt sectors short of the target, and jump.
    const float before = std::exchange(accelerationSpeed, accelerationSpeed - acceleration * deltaTime);
    const bool isSlow = accelerationSpeed <= stopCircularVelocity;
    // Once slow, the wheel covers all that is left in one step, so it lands on the target whatever
    // the frames summed up to.
    const float step = isSlow ? distanceLeft : std::min((before + accelerationSpeed) / 2 * deltaTime, distanceLeft);
    distanceLeft -= step;
    RotateRoulett(step, true);
}

void FortunePage::RoulettCanBeStoped(float deltaTime) {
    delayBeforeAwardTimer += deltaTime;
    if (delayBeforeAwardTimer >= delayBeforeAward) SetState(RoulettState::Stop);
}

} // namespace game
