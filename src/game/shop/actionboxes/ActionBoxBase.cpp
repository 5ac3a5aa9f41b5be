#include "game/shop/actionboxes/ActionBoxBase.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

namespace {

Ui2dSizedSprite* SizedBackground(const ActionBoxBase& box) {
    auto* sized = dynamic_cast<Ui2dSizedSprite*>(box.Bg());
    if (!sized) {
        Log::Error("The background of {} must be a sliced or a tiled sprite",
                   MiscTools::GetFullTransformName(&box.Object()));
    }
    return sized;
}

} // namespace

void ActionBoxBase::SetActive(bool en) {
    Object().SetActive(false);
    if (en) Object().SetActive(true);
}

bool ActionBoxBase::IsActive() const { return Object().IsSwitchedOn(); }

void ActionBoxBase::SetActiveVipIcon(bool en) {
    if (VipIcon()) VipIcon()->Object().SetActive(en);
}

Vector3 ActionBoxBase::LocalPosVipIcon() const { return VipIcon() ? VipIcon()->Object().LocalPosition() : Vector3(0); }

void ActionBoxBase::SetLocalPosVipIcon(const Vector3& position) {
    if (VipIcon()) VipIcon()->Object().SetLocalPosition(position);
}

Vector2 ActionBoxBase::BgDimmensions() const {
    const Ui2dSizedSprite* background = SizedBackground(*this);
    return background ? background->dimensions : Vector2(0);
}

void ActionBoxBase::SetBgDimmensions(const Vector2& size) {
    if (Ui2dSizedSprite* background = Bg() ? SizedBackground(*this) : nullptr) background->dimensions = size;
}

} // namespace game
