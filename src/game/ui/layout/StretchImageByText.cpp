/*
 * Sizes a frame, and optionally a collider, to the text of the label on the same object. OnCreated
 * finds the parts, subscribes StretchImage to text changes and records the authored sizes.
 * StretchImage then measures the text and sets the frame, and StretchCollider scales the collider
 * by how much the frame grew. The recorded sizes must be taken before the first stretch, which
 * overwrites the frame's dimensions.
 */
#include "game/ui/layout/StretchImageByText.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/device/Device.h"
#include "engine/math/Scalars.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/DT.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

namespace {
constexpr float NOTHING = 1e-6f;
} // namespace

void StretchImageByText::OnCreated() {
    textMesh = Object().Get<Ui2dTextMesh>();
    if (const SceneObject* child = Object().Child("sprFrame")) frame = child->Get<Ui2dSlicedSprite>();
    if (textMesh) textMesh->OnTextChange.Add(On<&StretchImageByText::StretchImage>(this));
    if (textMesh && frame && textMesh->anchor != frame->Anchor() && Device::Facts().isDevelopmentBuild) {
        DT::LogError(
            "You must setup the same anchor on the text and frame! Cur values: text.anchor = {0}, frame.anchor = {1}",
            NameOf(textMesh->anchor), NameOf(frame->Anchor()));
    }
    // Without both parts there is nothing to scale the collider by, so no authored sizes are kept.
    if (!boxCollider || !frame) return;
    frameInitialSize = frame->dimensions;
    colliderCenter = boxCollider->Center();
    colliderSize = boxCollider->Size();
}

void StretchImageByText::StretchImage() {
    const std::string name = MiscTools::GetFullTransformName(&Object());
    if (!textMesh) return Log::Error("Object {}. TextMesh not found on this object! ", name);
    if (!frame) return Log::Error("Label {}. Image to stretch not found! ", name);
    if (!Object().IsActive()) return;
    // Empty text switches the frame off, and the collider then keeps its last size.
    frame->Object().SetActive(!textMesh->text.empty());
    const Vector2 scale = glm::abs(Vector2(frame->scale));
    if (scale.x < NOTHING || scale.y < NOTHING) {
        frame->dimensions = Vector2(0);
        Log::Error("StretchImageByText. Some scale is 0 in object {}. Hiding frame...",
                   MiscTools::GetFullTransformName(&frame->Object()));
    } else {
        const Vector2 text(textMesh->EstimateBounds(textMesh->text).Size());
        // The text is measured with its scale, the frame without it: a text 100.4 wide at scale 2
        // gives 50.2, plus 15 makes 65.2, rounded up to 66.
        frame->dimensions.x = std::ceil(text.x / scale.x + addToTextLength);
        if (!dontStretchHeight) frame->dimensions.y = std::ceil(text.y / scale.y + addToTextHeight);
    }
    if (boxCollider && frame->Object().IsActive()) StretchCollider();
}

// Starts from the authored size each time, so repeated text changes don't add up. A frame going
// from 100 to 150 turns a collider 40 wide with its centre at 20 into one 60 wide with its centre
// at 30, its near edge still at 0.
void StretchImageByText::StretchCollider() {
    Vector3 size = colliderSize;
    Vector3 center = colliderCenter;
    for (int axis = 0; axis < 2; ++axis) {
        // An axis with no frame size now or at the start keeps the authored collider size, which
        // also avoids a division by zero.
        const bool isStretched = frame->dimensions[axis] > NOTHING && frameInitialSize[axis] > NOTHING;
        if (isStretched) size[axis] *= frame->dimensions[axis] / frameInitialSize[axis];
        // Beside the middle it holds on to the side on which it was authored.
        center[axis] = std::abs(center[axis]) < NOTHING ? 0 : size[axis] * Sign(center[axis]) * 0.5f;
    }
    boxCollider->SetSize(size);
    boxCollider->SetCenter(center);
}

} // namespace game
