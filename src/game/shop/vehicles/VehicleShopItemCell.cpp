/*
 * Draws a vehicle's cell from its catalogue data and the profile. UpdateElements redraws the whole
 * cell and calls the other methods, while UpdateDoubleExpMark can also be called alone when just
 * that mark has changed. References that a layout may leave out are tested before use; the two
 * marked as needed are not.
 */
#include "game/shop/vehicles/VehicleShopItemCell.h"

#include "engine/core/SceneObject.h"
#include "engine/text/Case.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/HelpTools.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/rewards/offers/OfferLooks.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/prices/SaleSticker.h"
#include "rules/RobotsForRealMoney.h"

namespace game {

using namespace engine;

void VehicleShopItemCell::UpdateElements() {
    if (!CanBeDrawn()) return;
    const VehicleInfo& info = *Info();
    DrawDescriptionAndLocks();
    UpdateDoubleExpMark();
    specialBuy->SetActive(rules::IsVehicleForReal(info.Id()));
    if (sprImage && !info.IsComingSoon()) sprImage->SetSprite(info.HangarShopItemSprite());
    if (sprLockedImage) sprLockedImage->SetSprite(info.HangarShopItemSprite());
    if (comingSoonActivationScript) comingSoonActivationScript->SetActivated(info.IsComingSoon());
    DrawTypeAndGroup(info);
    DrawDiscount(info.IsPurchased());
    // Runs after DrawDiscount, because for a vehicle sold for real money the special offer and not
    // the ordinary discount decides whether the sticker shows.
    if (saleSticker && specialBuy->IsSwitchedOn()) {
        constexpr int ROBOT_OFFER_PERCENT = 50;
        saleSticker->SetActive(info.Id() == OfferLooks::OFFERED_VEHICLE_ID && EntityData::HasActiveSpecialOfferRobot());
        saleSticker->SetTextWithFormatString(ROBOT_OFFER_PERCENT);
    }
}

void VehicleShopItemCell::UpdateDoubleExpMark() {
    sprDoubleExp->SetActive(std::ranges::count(*ProfileInfo::doubleExpVehicles, Info()->Id()) > 0);
}

void VehicleShopItemCell::DrawTypeAndGroup(const VehicleInfo& info) {
    HelpTools::SetSpriteToAllSpritesInCollection(vehicleTypeSprites, "vehicleTypeIcon_" + Lower(NameOf(info.tankType)));
    // Groups count from 1 and the lists from 0, so group 3 uses index 2. Group 0 gives -1, which
    // turns into the largest std::size_t, fails the bounds test and matches no object below.
    const auto group = static_cast<std::size_t>(info.vehicleGroup - 1);
    if (useColoringForVehicleTypeIcons && group < colorsForGroups.size()) {
        HelpTools::SetColorToAllSpritesInCollection(vehicleTypeSprites, colorsForGroups[group]);
    }
    for (std::size_t i = 0; i < objectsForTankGroups.size(); ++i) {
        // The others are switched off as well, so a cell redrawn for another group does not keep
        // the old mark.
        if (objectsForTankGroups[i]) objectsForTankGroups[i]->SetActive(i == group);
    }
}

} // namespace game
