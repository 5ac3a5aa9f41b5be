#include "game/shop/consumables/ConsumableKitInfoItem.h"

#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/rewards/BgChanger.h"
#include "game/ui/sprites/AtlasesManager.h"

namespace game {

using namespace engine;

void ConsumableKitInfoItem::OnCreated() {
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&ConsumableKitInfoItem::UpdateElements>(this));
}

void ConsumableKitInfoItem::Initialize(const Value& data, const ParamDict&) {
    entity = data[0].TryGet<Brimvale::Entity>();
    index = data[1].AsInt();
    UpdateElements();
}

Vector2 ConsumableKitInfoItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

void ConsumableKitInfoItem::UpdateElements() {
    if (!entity) return;
    if (bgChanger) bgChanger->SetBg(entity->bgType);
    lblText->SetText("x" + entity->Text());
    lblDesc->SetText(entity->GetDescription());
    sprite->SetSprite(AtlasesManager::GetAtlasDataByEntity(entity->type),
                      entity->GetSprite(useConsumableSpriteWithFrame));
    MiscTools::ResizeSlicedSpriteAccordingToTextureProportions(*sprite, false);
}

} // namespace game
