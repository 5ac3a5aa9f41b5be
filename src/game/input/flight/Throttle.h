/*
 * Turns presses of two buttons into one value that is shared across the app, so readers need no
 * reference to the component. The last event wins: pressing the higher button while the lower one
 * is held gives 1, and releasing either of them then gives 0.
 */
#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/ui2d/Ui2dItem.h"

namespace game {

/// Holds which of two step buttons is pressed.
class Throttle : public engine::Component {
public:
    static inline engine::PerApp<float> AccelerationValue{0}; ///< -1, 0 or 1

    engine::Ref<engine::Ui2dItem> btnHigher = engine::needed;
    engine::Ref<engine::Ui2dItem> btnLower = engine::needed;

    void OnLowerThrottle() { *AccelerationValue = -1; }
    void OnHigherThrottle() { *AccelerationValue = 1; }
    void OnThrottleBtnRelease() { *AccelerationValue = 0; }

    void OnCreated() override {
        // Both buttons are used without a check, so they must be set before the creation.
        btnHigher->OnDown.Add(engine::On<&Throttle::OnHigherThrottle>(this));
        btnLower->OnDown.Add(engine::On<&Throttle::OnLowerThrottle>(this));
        for (const auto& button : {btnHigher, btnLower})
            button->OnRelease.Add(engine::On<&Throttle::OnThrottleBtnRelease>(this));
    }

    BOOST_DESCRIBE_CLASS(Throttle, (engine::Component), (btnHigher, btnLower), (), ())
};

} // namespace game
