#pragma once
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/time/FPSCalculatorBase.h"

namespace game {

/// The frame rate as a whole number, on the label of its own object.
class FPSCounter : public engine::Component {
public:
    float normalFPSThreshold = 30; ///< yellow below
    float lowFPSThreshold = 25;    ///< red below
    float refreshInterval = 1;     ///< seconds

    void OnStarted() override;
    void OnFrame() override { ++frameCount; }

    BOOST_DESCRIBE_CLASS(FPSCounter, (engine::Component), (normalFPSThreshold, lowFPSThreshold, refreshInterval), (),
                         ())

protected:
    void StartMeasuring() { Every(0, refreshInterval, engine::On<&FPSCounter::Calc>(this)); }
    virtual void Show(double frameRate);
    void Draw(engine::Ui2dTextMesh& label, const char* header, double frameRate) const;

private:
    void Calc();

    engine::Ref<engine::Ui2dTextMesh> text;
    double lastCalcTime = 0;
    int frameCount = 0;
};

/// The present, average and lowest frame rate, in development builds only.
class FPSCalculatorUI : public FPSCounter {
public:
    static constexpr const char* CURRENT_FPS_HEADER = "FPS";
    static constexpr const char* AVERAGE_FPS_HEADER = "AVR";
    static constexpr const char* MIN_FPS_HEADER = "MIN";

    int minCountingCooldown = 10; ///< seconds before the lowest rate is tracked
    int averageCountnterval = 20; ///< measurements in the average
    engine::Ref<engine::Ui2dTextMesh> MainTextMesh = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> AverageTextMesh;
    engine::Ref<engine::Ui2dTextMesh> MinTextMesh;

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(FPSCalculatorUI, (FPSCounter),
                         (minCountingCooldown, averageCountnterval, MainTextMesh, AverageTextMesh, MinTextMesh), (), ())

private:
    void Show(double frameRate) override;
    void StartCountMin();

    std::vector<double> forAverageFps; ///< the last measurements, the oldest first
    bool shouldDrawMin = false;
    double minFrameRate = std::numeric_limits<double>::max();
};

/// A frame-rate display that is switched off: it hides itself and its labels.
class FPSCalculator : public FPSCalculatorBase {
public:
    /// Switches the interface's camera off and on every ten seconds, to see what the interface costs.
    void TurnCameraOff();

    engine::Ref<engine::Ui2dTextMesh> mainTextMesh;
    engine::Ref<engine::Ui2dTextMesh> averageTextMesh;
    engine::Ref<engine::Ui2dTextMesh> minTextMesh;

    void OnStarted() override;
    void OnFrame() override {}

    BOOST_DESCRIBE_CLASS(FPSCalculator, (FPSCalculatorBase),
                         (mainTextMesh, averageTextMesh, minTextMesh, TurnCameraOff), (), ())

private:
    void TurnCamera();
};

} // namespace game
