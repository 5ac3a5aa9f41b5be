/*
 * Moves, resizes and fades a frame sprite so that it encloses one of two marked areas. A change of
 * state only sets targets for centre, dimensions and visibility. The frame callback then puts the
 * sprite on the centre at once, while size and alpha approach their targets at limited speeds.
 */
#include "game/tutorial/battle/AimingFrameForTutorialAutoResize.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dSizedSprites.h"

namespace game {

using namespace engine;

void AimingFrameForTutorialAutoResize::OnCreated() {
    // The renderer stays off until an area is enclosed; after that, hiding works through the alpha
    // alone.
    meshRenderer->SetEnabled(false);
    Place();
    frameSprite->dimensions = needDimensions;
}

void AimingFrameForTutorialAutoResize::SetFrameState(AimingFrameState newState) {
    // The other states leave centre and dimensions as they were, so the frame fades out around its
    // last area.
    needVisible = false;
    if (newState == AimingFrameState::ShowOffFrame) {
        Enclose(offBottomLeftFramePoint, offBottomRightFramePoint, offTopLeftFramePoint);
    } else if (newState == AimingFrameState::ShowOnFrame) {
        Enclose(onBottomLeftFramePoint, onBottomRightFramePoint, onTopLeftFramePoint);
    }
}

void AimingFrameForTutorialAutoResize::Enclose(const Corner& bottomLeft, const Corner& bottomRight,
                                               const Corner& topLeft) {
    const Vector3 origin = bottomLeft->Position();
    // Three corners are enough for an upright rectangle. A bottom left of (100, 50), a right edge
    // at 400 and a top at 250 give 300 by 200 and a centre of (250, 150), at the depth of the
    // bottom left corner.
    needDimensions = {bottomRight->Position().x - origin.x, topLeft->Position().y - origin.y};
    needCenter = origin + Vector3(needDimensions / 2.0f, 0);
    needVisible = true;
    meshRenderer->SetEnabled(true);
}

void AimingFrameForTutorialAutoResize::Place() {
    Object().SetPosition(needCenter);
    frameSprite->Object().SetLocalPosition(Vector3(0));
}

void AimingFrameForTutorialAutoResize::OnFrame() {
    Place();
    const float seconds = Time::Delta();
    Vector2& size = frameSprite->dimensions;
    size = {MoveTowards(size.x, needDimensions.x, speedForResizeX * seconds),
            MoveTowards(size.y, needDimensions.y, speedForResizeY * seconds)};
    currentColorAlpha = MoveTowards(currentColorAlpha, needVisible ? ALPHA_DEFAULT : 0, speedForColorChange * seconds);
    frameSprite->color = baseColor;
    frameSprite->color.a = currentColorAlpha;
}

} // namespace game
