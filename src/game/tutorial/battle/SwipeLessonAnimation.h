#pragma once
#include "engine/content/Describe.h"
#include "engine/core/Routine.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

/// The hint of the turret lesson on a touch screen: between two arrows a hand presses and swipes, again and again.
class SwipeLessonAnimation : public engine::Component {
public:
    static constexpr float THRESHOLD = 0.99f; ///< an alpha that counts as shown
    static constexpr float HAND_MOVE_LENGTH = 400;

    engine::Ref<engine::Ui2dSprite> sprArrowLeft = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprArrowRight = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprHand = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprCircle = engine::needed;
    engine::Ref<engine::SceneObject> handWrapper = engine::needed;
    engine::Ref<engine::SceneObject> wrapper = engine::needed;
    float fadingSpeed = 0.1f; ///< share of the remaining way in each frame
    float handFadingRatio = 0.5f;
    float circleFadingRatio = 2;
    float moveSpeed = 1.25f; ///< units in each frame

    void Play();
    void Stop();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(SwipeLessonAnimation, (engine::Component),
                         (sprArrowLeft, sprArrowRight, sprHand, sprCircle, handWrapper, wrapper, fadingSpeed,
                          handFadingRatio, circleFadingRatio, moveSpeed),
                         (), ())

private:
    engine::Routine Animation();
    /// One frame's step; false, and no step, when the sprite is there.
    bool Fade(engine::Ui2dSprite& sprite, float goal, float ratio) const;

    engine::RoutineHandle animationRoutine;
};

} // namespace game
