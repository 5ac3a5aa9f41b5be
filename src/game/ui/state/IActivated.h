#pragma once

namespace game {

/// What can be switched on and off, and between numbered states.
class IActivated {
public:
    virtual ~IActivated() = default;
    virtual bool Activated() const = 0;
    virtual void SetActivated(bool activated) = 0;
    virtual int State() const = 0;
    virtual void SetState(int state) = 0;
};

} // namespace game
