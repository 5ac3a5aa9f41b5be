/*
 * Places one sector on a wheel and keeps chosen parts of it level while the wheel turns.
 * Initialize takes the sector's data and draws it through UpdateElements, and OnLateFrame then
 * corrects the rotation of the listed objects. Without data the id is empty, the angle is 0 and
 * nothing is drawn.
 */
#include "game/rewards/daily/RoulettItem.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/json/ParamDict.h"
#include "game/rewards/BgChanger.h"
#include "game/rewards/DailyBonusInfo.h"
#include "game/rewards/EntityPicture.h"

namespace game {

using namespace engine;

void RoulettItem::Initialize(const Value& info, const ParamDict&) {
    data = info.TryGet<std::shared_ptr<RoulettItemInfo>>().value();
    Object().name = fmt::format("Item_{:02}", data->sector);
    UpdateElements();
}

Vector2 RoulettItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

std::string RoulettItem::GetUniqId() const { return data ? std::to_string(data->sector) : ""; }

// Sectors lie 60 degrees apart: index 2 gives 120, and UpdateElements turns the item by -120.
float RoulettItem::AngleOffset() const { return data ? static_cast<float>(data->SectorIndex()) * 60 : 0; }

void RoulettItem::UpdateElements() {
    if (!data) return;
    Object().SetLocalRotation(FromEuler(0, 0, -AngleOffset()));
    if (bgChanger) bgChanger->SetBg(data->entity.bgType);
    lblCount->SetText(data->entity.Text());
    ShowEntityPicture(*sprite, data->entity, useConsumableSpriteWithFrame, Vector2(sprite->dimensions));
}

void RoulettItem::OnLateFrame() {
    Vector3 angles = ToEuler(Object().LocalRotation());
    // The negated world z cancels the turns of the wheel and the sector together: a world z of -90
    // gives 90. The x and y stay the item's local ones.
    angles.z = -ToEuler(Object().Rotation()).z;
    HelpTools::SetRotationToAllObjectsInCollection(objectsToRotateWhenRoulettRotates, FromEuler(angles));
}

} // namespace game
