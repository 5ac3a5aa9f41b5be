/*
 * Implements the activation interface with two independent values: setting the flag does not move
 * the state number, nor the reverse. Subclasses may override either pair.
 */
#pragma once
#include "engine/core/Component.h"
#include "game/ui/state/IActivated.h"

namespace game {

/// Only remembers what it is told.
class ActivationScriptBase : public engine::Component, public IActivated {
public:
    bool Activated() const override { return isActivated; }
    void SetActivated(bool activated) override { isActivated = activated; }
    int State() const override { return state; }
    void SetState(int newState) override { state = newState; }

    BOOST_DESCRIBE_CLASS(ActivationScriptBase, (engine::Component), (), (), ())

protected:
    // Protected so that ActivationScript can write it directly after its own checks.
    int state = 0;

private:
    bool isActivated = false;
};

} // namespace game
