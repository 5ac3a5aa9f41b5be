/*
 * Counts frames and turns the count into a rate at a fixed interval, then shows it on coloured
 * labels. FPSCounter schedules Calc, which hands each rate to the virtual Show, so FPSCalculatorUI
 * reuses the same timing and only changes what is drawn: the present, average and lowest rate.
 * FPSCalculator measures nothing; it hides its labels and can switch the interface's camera on a
 * timer.
 */
#include "game/tools/dev/FrameRateDisplays.h"

#include <numeric>

#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dCamera.h"

namespace game {

using namespace engine;

namespace {
// Scales, rounds and scales back: 59.946 becomes 5994.6, then 5995, then 59.95.
double ToHundredths(double rate) { return std::nearbyint(rate * 100) / 100; }
} // namespace

void FPSCounter::OnStarted() {
    text = Object().Get<Ui2dTextMesh>();
    if (text) return StartMeasuring();
    Log::Error("No Text component to show FPS.");
    Object().SetActive(false);
}

void FPSCounter::Calc() {
    const double seconds = Time::Now() - lastCalcTime;
    // Two calls at the same time would divide by zero; the frames counted so far stay for the next
    // call.
    if (seconds <= 0) return;
    lastCalcTime = Time::Now();
    Show(std::exchange(frameCount, 0) / seconds);
}

// Rounded before the colour is chosen, so colour and number agree: 24.6 is shown as 25 and is
// yellow, not red.
void FPSCounter::Show(double frameRate) { Draw(*text, "FPS", std::nearbyint(frameRate)); }

void FPSCounter::Draw(Ui2dTextMesh& label, const char* header, double frameRate) const {
    label.SetText(fmt::format("{}: {}", header, frameRate));
    if (frameRate < lowFPSThreshold) {
        label.color = Colors::RED;
    } else {
        label.color = frameRate < normalFPSThreshold ? Colors::YELLOW : Colors::GREEN;
    }
}

void FPSCalculatorUI::OnStarted() {
    if (!Device::Facts().isDevelopmentBuild) return Object().SetActive(false);
    // Without this label StartCountMin is never scheduled, so Show never reaches the missing
    // label.
    if (MinTextMesh) {
        MinTextMesh->Object().SetActive(false);
        After(minCountingCooldown, On<&FPSCalculatorUI::StartCountMin>(this));
    }
    StartMeasuring();
}

void FPSCalculatorUI::StartCountMin() {
    MinTextMesh->Object().SetActive(true);
    shouldDrawMin = true;
}

void FPSCalculatorUI::Show(double frameRate) {
    const double current = ToHundredths(frameRate);
    Draw(*MainTextMesh, CURRENT_FPS_HEADER, current);
    if (AverageTextMesh) {
        // The oldest measurement leaves before the new one enters, so at most averageCountnterval
        // stay, and at least one, which keeps the division below from meeting zero.
        if (std::ssize(forAverageFps) >= std::max(1, averageCountnterval)) forAverageFps.erase(forAverageFps.begin());
        forAverageFps.push_back(current);
        const double sum = std::accumulate(forAverageFps.begin(), forAverageFps.end(), 0.0);
        Draw(*AverageTextMesh, AVERAGE_FPS_HEADER, ToHundredths(sum / static_cast<double>(forAverageFps.size())));
    }
    if (shouldDrawMin) {
        minFrameRate = std::min(minFrameRate, current);
        Draw(*MinTextMesh, MIN_FPS_HEADER, minFrameRate);
    }
}

void FPSCalculator::OnStarted() {
    for (const Ref<Ui2dTextMesh>& label : {mainTextMesh, averageTextMesh, minTextMesh}) {
        if (label) label->Object().SetActive(false);
    }
    Object().SetActive(false);
}

void FPSCalculator::TurnCameraOff() { Every(0, 10, On<&FPSCalculator::TurnCamera>(this)); }

void FPSCalculator::TurnCamera() {
    // Looked up at each turn, so a camera from a later scene is found too.
    if (const Ui2dCamera* camera = App::Current().FindOne<Ui2dCamera>()) {
        camera->EngineCamera().SetEnabled(!camera->EngineCamera().IsEnabled());
    }
}

} // namespace game
