/*
 * Holds the settings and the state of a highlight frame whose two areas are given by corner
 * objects in the scene. Callers pick a state through one method; the targets derived from it are
 * private and kept apart from the displayed size, which lives in the sprite itself.
 */
#pragma once
#include "engine/content/Describe.h"
#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"

namespace engine {
class Renderer;
class Ui2dSlicedSprite;
} // namespace engine

namespace game {

// None and Hide act alike: a state other than the two Show values makes the frame fade out.
enum class AimingFrameState { None = 0, Hide = 1, ShowOffFrame = 2, ShowOnFrame = 3 };

/// The frame of the auto-aiming lesson: it grows and shrinks between the areas of the setting when off and when on.
class AimingFrameForTutorialAutoResize : public engine::Component {
public:
    using Corner = engine::Ref<engine::SceneObject>;
    // The alpha of the visible frame. At the default speed of 1.5 a second, a full fade takes 0.35
    // / 1.5, about 0.23 seconds.
    static constexpr float ALPHA_DEFAULT = 0.35f;

    engine::Ref<engine::Ui2dSlicedSprite> frameSprite = engine::needed;
    engine::Ref<engine::Renderer> meshRenderer = engine::needed;
    Corner onBottomLeftFramePoint = engine::needed;
    Corner onBottomRightFramePoint = engine::needed;
    Corner onTopLeftFramePoint = engine::needed;
    Corner onTopRightFramePoint; ///< not read
    Corner offBottomLeftFramePoint = engine::needed;
    Corner offBottomRightFramePoint = engine::needed;
    Corner offTopLeftFramePoint = engine::needed;
    Corner offTopRightFramePoint; ///< not read
    float speedForResizeX = 250;  ///< units in a second
    float speedForResizeY = 150;
    float speedForColorChange = 1.5f; ///< alpha in a second
    // Only red, green and blue have an effect, because the alpha is overwritten by
    // currentColorAlpha every frame.
    engine::Color baseColor = engine::Colors::WHITE;

    void SetFrameState(AimingFrameState newState);

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(AimingFrameForTutorialAutoResize, (engine::Component),
                         (frameSprite, meshRenderer, onBottomLeftFramePoint, onBottomRightFramePoint,
                          onTopLeftFramePoint, onTopRightFramePoint, offBottomLeftFramePoint, offBottomRightFramePoint,
                          offTopLeftFramePoint, offTopRightFramePoint, speedForResizeX, speedForResizeY,
                          speedForColorChange, baseColor),
                         (), ())

private:
    void Enclose(const Corner& bottomLeft, const Corner& bottomRight, const Corner& topLeft);
    void Place();

    engine::Vector3 needCenter{0};
    // Until an area is enclosed the target is 30 by 30, and the sprite takes the target as its
    // size on creation without any transition.
    engine::Vector2 needDimensions{30};
    bool needVisible = false;
    float currentColorAlpha = 0;
};

} // namespace game
