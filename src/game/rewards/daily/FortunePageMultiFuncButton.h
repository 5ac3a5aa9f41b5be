/*
 * Keeps one of three labels visible on the wheel's button: the caller passes the page's state and
 * whether the player may act, and the label follows from those two alone.
 */
#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "game/rewards/daily/FortunePage.h"

namespace game {

/// The wheel's one button says what it would do now: spin, stop or leave.
class FortunePageMultiFuncButton : public engine::Component {
public:
    void SetCurrentFortunePageState(FortunePage::RoulettState state, bool isActiveForActions) {
        const bool spins = state == FortunePage::RoulettState::Stop && isActiveForActions;
        // Drag, Deceleration and a Stop in which the player may not act all fall through to
        // okLabel. Rotate shows stopLabel even when isActiveForActions is false.
        ChangeActiveLabel(spins ? spinLabel : state == FortunePage::RoulettState::Rotate ? stopLabel : okLabel);
    }
    std::vector<engine::Ref<engine::SceneObject>> Labels() const { return {okLabel, spinLabel, stopLabel}; }
    void ChangeActiveLabel(const engine::Ref<engine::SceneObject>& shown) const {
        for (const auto& label : Labels()) label->SetActive(label == shown);
    }

    engine::Ref<engine::SceneObject> okLabel = engine::needed;
    engine::Ref<engine::SceneObject> spinLabel = engine::needed;
    engine::Ref<engine::SceneObject> stopLabel = engine::needed;

    BOOST_DESCRIBE_CLASS(FortunePageMultiFuncButton, (engine::Component), (okLabel, spinLabel, stopLabel), (), ())
};

} // namespace game
