/*
 * Keeps the states and passes control to the current one. `InitiateStateMachine()` must come
 * before `SetState()`, which throws on an empty list.
 */
#include "game/weapons/drones/StateMachine.h"

#include <stdexcept>

#include "engine/core/Log.h"

namespace game {

void StateMachine::InitiateStateMachine(States newStates) {
    currentState = nullptr;
    states = std::move(newStates);
}

void StateMachine::SetState(int stateId) {
    if (states.empty()) throw std::logic_error("Empty states list");
    const auto found = states.find(stateId);
    if (found == states.end()) throw std::logic_error(fmt::format("Unknown state id ({})", stateId));
    IState* next = found->second.get();
    if (next == currentState) {
        return engine::Log::Error("Trying to change state from {} to same one ({})", currentState->Name(),
                                  next->Name());
    }
    if (currentState) currentState->OnExit(next);
    // The current state is replaced before `OnEnter` runs, so a state that moves on from there is
    // itself left properly through its `OnExit`.
    next->OnEnter(std::exchange(currentState, next));
}

void StateMachine::Update() {
    if (currentState) currentState->UpdateState();
}

} // namespace game
