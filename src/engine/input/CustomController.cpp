/*
 * Keeps the values of on-screen controls in one list, buttons first and axes behind them, as the
 * configuration numbers them. The setters turn a name or number into a place in this list, and
 * `Write` alone checks and stores it.
 */
#include "engine/input/CustomController.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/input/InputConfiguration.h"
#include "engine/math/Numbers.h"

namespace engine {

void CustomController::SetAxis(std::string_view name, float value) {
    Write(configuration.FindControl(name), true, name, value);
}
void CustomController::SetAxis(int number, float value) {
    // Axes are counted from 0 behind the buttons: with 4 buttons, axis 2 is control 6.
    Write(number < 0 ? -1 : WrapAdd(configuration.buttonCount, number), true, fmt::format("{}", number), value);
}
void CustomController::SetButton(std::string_view name, bool isPressed) {
    Write(configuration.FindControl(name), false, name, isPressed ? 1.0f : 0.0f);
}
void CustomController::SetButton(int number, bool isPressed) {
    Write(number, false, fmt::format("{}", number), isPressed ? 1.0f : 0.0f);
}

void CustomController::Write(int control, bool isAxis, std::string_view name, float value) {
    const int first = isAxis ? configuration.buttonCount : 0;
    const int end = isAxis ? static_cast<int>(configuration.controls.size()) : configuration.buttonCount;
    if (control < first || control >= end) {
        // The set accepts a name once, which keeps a control written in each update from filling
        // the log.
        if (reported.emplace(name).second)
            Log::Warning("Input: the on-screen controls have no {} \"{}\"", isAxis ? "axis" : "button", name);
        return;
    }
    const auto place = static_cast<std::size_t>(control);
    if (place >= values.size()) values.resize(place + 1);
    // NaN would pass through clamp unchanged, so it is turned into 0 first.
    values[place] = std::isnan(value) ? 0 : std::clamp(value, -1.0f, 1.0f);
}

float CustomController::Value(int control) const {
    // A negative number becomes a huge index here and so reads as 0.
    const auto place = static_cast<std::size_t>(control);
    return place < values.size() ? values[place] : 0;
}

bool CustomController::IsActive() const {
    return std::any_of(values.begin(), values.end(), [](float value) { return value != 0; });
}

} // namespace engine
