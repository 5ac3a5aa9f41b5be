#pragma once
#include <limits>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

namespace game {

/// Measures the frame rate: now, on average over the last samples, and the lowest. A class that overrides a callback
/// without calling the one here switches the meter off.
class FPSCalculatorBase : public engine::Component {
public:
    double CurrentFrameRate() const { return currentFrameRate; }
    double AvrFrameRate() const { return avrFrameRate; }
    double MinFrameRate() const { return minFrameRate; } ///< the largest double until it is tracked

    engine::Event<> onFrameRateDataUpdated; ///< after every sample

    int minCountingCooldown = 10; ///< seconds after the start before the lowest rate is tracked
    int averageCountnterval = 20; ///< samples that the average is taken over
    int refreshInterval = 1;      ///< seconds between samples
    bool shouldCalcAvr = true;
    bool shouldCalcMin = true;

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(FPSCalculatorBase, (engine::Component),
                         (minCountingCooldown, averageCountnterval, refreshInterval, shouldCalcAvr, shouldCalcMin), (),
                         ())

private:
    static constexpr double NOT_MEASURED = std::numeric_limits<double>::max();

    void TakeSample();
    void UpdateAverage();
    void StartMinCounting();

    double currentFrameRate = 0;
    double avrFrameRate = 0;
    double minFrameRate = NOT_MEASURED;
    double lastCalcTime = 0;           ///< game time
    int frameCount = 0;                ///< since the last sample
    std::vector<double> forAverageFps; ///< the last samples, the oldest overwritten next
    std::size_t currentIndex = 0;
};

} // namespace game
