/*
 * Counts frames between samples and divides them by the game time that has passed. Each sample
 * sets the current rate, feeds the average and the minimum if these are switched on, and raises
 * the event last, so listeners read finished values.
 */
#include "game/core/time/FPSCalculatorBase.h"

#include <numeric>

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"

namespace game {

using namespace engine;

namespace {
// 59.987 becomes 5998.7, then 5999, then 59.99.
double TwoDecimals(double value) { return static_cast<double>(Nearest<std::int64_t>(value * 100)) / 100; }
} // namespace

void FPSCalculatorBase::OnStarted() {
    // Off until `StartMinCounting` runs after the cooldown, so that the first seconds do not set
    // the minimum.
    shouldCalcMin = false;
    After(minCountingCooldown, On<&FPSCalculatorBase::StartMinCounting>(this));
    Every(0, refreshInterval, On<&FPSCalculatorBase::TakeSample>(this));
}

void FPSCalculatorBase::OnFrame() { ++frameCount; }

void FPSCalculatorBase::StartMinCounting() {
    shouldCalcMin = true;
    minFrameRate = NOT_MEASURED;
}

void FPSCalculatorBase::TakeSample() {
    currentFrameRate = TwoDecimals(Ratio(frameCount, Time::Now() - lastCalcTime));
    lastCalcTime = Time::Now();
    frameCount = 0;
    if (shouldCalcAvr) UpdateAverage();
    if (shouldCalcMin) minFrameRate = std::min(minFrameRate, currentFrameRate);
    onFrameRateDataUpdated.Raise();
}

void FPSCalculatorBase::UpdateAverage() {
    if (std::ssize(forAverageFps) < averageCountnterval) {
        forAverageFps.push_back(currentFrameRate);
    } else if (!forAverageFps.empty()) {
        // Once full, the list is a ring: with 20 places the 21st sample replaces the first. The
        // check for an empty list keeps the modulo from dividing by zero.
        forAverageFps[currentIndex] = currentFrameRate;
        currentIndex = (currentIndex + 1) % forAverageFps.size();
    }
    const double sum = std::accumulate(forAverageFps.begin(), forAverageFps.end(), 0.0);
    avrFrameRate = TwoDecimals(Ratio(sum, forAverageFps.size()));
}

} // namespace game
