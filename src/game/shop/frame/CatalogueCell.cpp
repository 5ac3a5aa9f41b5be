/*
 * Draws what catalogue cells have in common: name, description, lock, VIP mark and sale sticker.
 */
#include "game/shop/frame/CatalogueCell.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/prices/SaleSticker.h"

namespace game {

using namespace engine;

void CatalogueCell::Init(std::shared_ptr<EntityData> entry, Ui2dScrollArea& strip) {
    // The id is read here because the entry is moved away in the next step.
    Object().name = fmt::format("{}_{}", ButtonNamePrefix(), entry->Id());
    ShopItemCell::Init(std::move(entry), strip);
    InitScrollableArea(strip);
}

void CatalogueCell::DrawDescriptionAndLocks() {
    const std::shared_ptr<EntityData> entry = Data();
    // An empty description leaves the labels with the text they have.
    if (const std::string description = entry->Description(); !description.empty()) {
        HelpTools::SetTextToAllLabelsInCollection(descriptionLabels, description);
    }
    // LockCondition is true for a locked entry, hence the negation.
    lockScript->SetActivated(!entry->LockCondition());
    if (lblLockedUntilLevel && entry->LockCondition()) {
        lblLockedUntilLevel->SetText(std::to_string(entry->AvailabilityLevel()));
    }
    icoVipObject->SetActive(entry->IsForVip());
}

void CatalogueCell::DrawDiscount(bool isOwned) {
    if (!saleSticker) return;
    // An owned entry hides the sticker even during a discount, though its text is still updated
    // below.
    saleSticker->SetActive(Data()->HasActiveDiscount() && !isOwned);
    if (Data()->HasActiveDiscount()) saleSticker->SetTextWithFormatString(Data()->DiscountVal());
}

} // namespace game
