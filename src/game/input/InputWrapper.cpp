/*
 * Counts presses of each action by name and starts the count anew after too long a gap.
 */
#include "game/input/InputWrapper.h"

#include "engine/core/Time.h"
#include "game/input/Input.h"

namespace game {

void InputWrapper::ButtonInteraction::RegisterInteraction() {
    const double now = engine::Time::Now();
    const auto gap = static_cast<float>(now - std::exchange(lastInteractedTime, now));
    // Presses at 1.0, 1.2 and 1.6 s count 1, 2 and 1.
    MultipleClicksCount = gap <= MULTIPLE_CLICK_RATE ? MultipleClicksCount + 1 : 1;
}

bool InputWrapper::GetButtonDown(std::string_view buttonName, int times) {
    // The order matters: GetInteraction registers a press, so it must follow the check, and an
    // action should be asked for once a frame.
    return HasInstance() && Brimvale::Input::GetButtonDown(buttonName) &&
           Instance()->GetInteraction(buttonName).MultipleClicksCount >= times;
}

const InputWrapper::ButtonInteraction& InputWrapper::GetInteraction(std::string_view buttonName) {
    ButtonInteraction& interaction = buttonInteractions[std::string(buttonName)];
    interaction.RegisterInteraction();
    return interaction;
}

} // namespace game
