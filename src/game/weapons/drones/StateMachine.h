#pragma once
#include <map>
#include <memory>
#include <string>

namespace game {

class IState {
public:
    virtual ~IState() = default;
    virtual std::string Name() const = 0;
    /// May go on to another state at once. The first state has no predecessor.
    virtual void OnEnter(IState* prevState) = 0;
    virtual void OnExit(IState* nextState) = 0;
    virtual void UpdateState() = 0;
};

class IStateMachine {
public:
    using States = std::map<int, std::unique_ptr<IState>>;

    virtual ~IStateMachine() = default;
    virtual IState* CurrentState() const = 0;
    virtual void InitiateStateMachine(States states) = 0;
    virtual void SetState(int stateId) = 0;
    virtual void Update() = 0;
};

/// What the states of a machine and its user talk to; T names the states.
template <class T>
class IStateMachineController {
public:
    virtual ~IStateMachineController() = default;
    virtual void SetState(T stateId) = 0;
    virtual void UpdateState() = 0;
    virtual void SwitchOff() = 0;
};

class StateMachine : public IStateMachine {
public:
    IState* CurrentState() const override { return currentState; }
    void InitiateStateMachine(States newStates) override;
    /// Throws for an unknown id; the current one is an error line.
    void SetState(int stateId) override;
    void Update() override;

private:
    States states;
    IState* currentState = nullptr;
};

} // namespace game
