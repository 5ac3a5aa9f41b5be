/*
 * Starts one particle effect together with a long run of sines, either spread over frames by a
 * coroutine or finished within a single call, and mirrors the effect's playing state on an
 * indicator object every frame. Both ways run the same hundred units of work and differ only in
 * how these fall on frames.
 */
#include "game/tools/trials/IsPlayingIOndicator.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/input/DeviceInput.h"
#include "engine/random/Random.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

void IsPlayingIOndicator::OnFrame() {
    const bool isSpread = DeviceInput::KeyDown(Key::A);
    const bool isAtOnce = DeviceInput::KeyDown(Key::D);
    if (isSpread || isAtOnce) ParticleSystemForIndication->Play();
    if (isSpread) StartTask(Async(Param));
    if (isAtOnce) NoAsync(Param);
    if (isSpread || isAtOnce) Log::Error("key == true");
    IndicatorObj->SetActive(ParticleSystemForIndication->IsPlaying());
}

Task<> IsPlayingIOndicator::Async(int circles) {
    Log::Error("Do {} circles...", circles);
    for (int unit = 0; unit < UNITS_OF_WORK; ++unit) {
        HardWork(circles);
        co_yield NextFrame;
    }
    Log::Error("Done!");
}

void IsPlayingIOndicator::NoAsync(int circles) {
    Log::Error("Do {} circles...", circles);
    for (int unit = 0; unit < UNITS_OF_WORK; ++unit) HardWork(circles);
    Log::Error("Done!");
}

float IsPlayingIOndicator::HardWork(int circles) {
    const float delta = Time::Delta();
    float value = Random::Range(-12.5f, 12.5f);
    // The factor is widened before the multiplication, because the square of circles leaves the
    // range of int from 46341 on. The default of 1000 gives 1,000,000 sines a unit.
    for (std::int64_t left = std::int64_t{circles} * circles; left > 0; --left) value = std::sin(value * delta + delta);
    return lastResult = value;
}

} // namespace game
