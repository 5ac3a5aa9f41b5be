#pragma once
#include "engine/content/Describe.h"
#include "engine/core/Routine.h"
#include "game/core/events/Dispatcher.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
class Ui2dUpDownButton;
} // namespace engine

namespace game {

/// Fades the battle tutorial's skip button in when the fight begins, and out when it was used.
class SkipLessonButton : public engine::Component {
public:
    static constexpr float APPEARANCE_SPEED = 1.33f; ///< alpha in a second
    static constexpr float DISAPPEARING_SPEED = 2;
    static constexpr float SHOW_DELAY = 0.5f; ///< seconds
    static constexpr float HIDE_DELAY = 0.33f;

    engine::Ref<engine::Ui2dUpDownButton> btnSkipLesson = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprButtonUp = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblSkipLesson = engine::needed;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(SkipLessonButton, (engine::Component), (btnSkipLesson, sprButtonUp, lblSkipLesson), (), ())

private:
    void OnLessonStarted(EventId id, const EventInfo* info);
    void OnSkipping();
    engine::Routine Showing();
    engine::Routine Hiding();

    engine::RoutineHandle showingRoutine;
    engine::RoutineHandle hidingRoutine;
};

} // namespace game
