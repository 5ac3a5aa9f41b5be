/*
 * Applies the overrides of one chosen state to its listed objects. Initialization runs once, at
 * creation or at the first accepted state change, whichever comes first, so a state set early is
 * not overwritten later. Values that a state leaves out are not reset, so what an object looks
 * like can depend on the states before.
 */
#include "game/ui/state/ActivationScript.h"

#include "game/core/MiscTools.h"
#include "game/ui/InterfaceElement.h"

namespace game {

using namespace engine;

void ActivationScript::OnCreated() { Init(); }

void ActivationScript::Init() {
    if (std::exchange(isInited, true)) return;
    // With three states, 7 becomes 2 and -1 becomes 0. The inner maximum keeps the upper bound at
    // 0 for an empty list, since clamp needs bounds in order.
    initState = std::clamp(initState, 0, std::max(static_cast<int>(states.size()) - 1, 0));
    state = initState;
    UpdateStateObjects();
}

void ActivationScript::SetState(int newState) {
    if (newState < 0 || newState >= std::ssize(states)) return;
    // The initial state is applied before the new one, so its values remain wherever the new state
    // says nothing.
    Init();
    if (newState == State()) return;
    state = newState;
    UpdateStateObjects();
}

void ActivationScript::SetActivated(bool activated) {
    Init();
    SetState(activated ? activeState : inactiveState);
}

std::string ActivationScript::StateString() const {
    const auto place = static_cast<std::size_t>(state);
    const bool isDescribed = place < states.size() && !states[place].description.empty();
    return isDescribed ? states[place].description : std::to_string(state);
}

void ActivationScript::UpdateStateObjects() {
    // A negative number turns into a huge unsigned one, so the single comparison below covers both
    // ends as well as an empty list.
    const auto place = static_cast<std::size_t>(state);
    if (place >= states.size()) return;
    for (const ElementState& element : states[place].elementsArray) {
        if (!element.go) continue;
        const auto shown = MiscTools::GetSceneObjectInterfaceElement(*element.go);
        if (element.isActive) element.go->SetActive(*element.isActive);
        if (element.text) shown->SetText(*element.text);
        if (element.color) shown->SetColor(*element.color);
        if (element.size) shown->SetSize(*element.size);
        if (element.localPosition) shown->SetLocalPosition(*element.localPosition);
        if (element.localRotation) shown->SetLocalRotation(*element.localRotation);
        if (element.localScale) shown->SetLocalScale(*element.localScale);
    }
}

} // namespace game
