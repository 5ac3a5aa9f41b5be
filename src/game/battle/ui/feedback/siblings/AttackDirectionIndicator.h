#pragma once
#include "engine/core/Component.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class EventInfo;
enum class EventId : int;

/// One arrow around the middle of the screen, towards the last attacker as the camera sees him.
class AttackDirectionIndicator : public engine::Component {
public:
    engine::Ref<engine::Ui2dSprite> indicator = engine::needed;
    engine::Ref<engine::SceneObject> wrapper = engine::needed; ///< turns the arrow
    float fadeOutSpeed = 1.5f; ///< times the physics step: the share of its alpha that it loses in a frame

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(AttackDirectionIndicator, (engine::Component), (indicator, wrapper, fadeOutSpeed), (), ())

private:
    void DetermineAtackDirectrion(EventId, const EventInfo* info);
    engine::Routine IndicatorFadeOut();
};

} // namespace game
