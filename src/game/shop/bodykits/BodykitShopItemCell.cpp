/*
 * Draws the cells of the bodykit shop. The base cell draws what the kinds share and asks the
 * subclass for the name of the sticker; the decal cell then adds its gains in percent.
 */
#include "game/shop/bodykits/BodykitShopItemCell.h"

#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/vehicles/cosmetics/BodykitController.h"

namespace game {

using namespace engine;

std::vector<int> GainsInPercent(const BodykitData& kit) {
    std::vector<int> percents;
    for (const auto& [parameter, gain] : kit.Gains()) {
        // Gains are fractions: 0.05 becomes 5, while 0.004 rounds to 0 and is left out, as is a
        // loss.
        if (const int percent = Nearest(gain * 100); percent > 0) percents.push_back(percent);
    }
    return percents;
}

void BodykitShopItemCell::UpdateElements() {
    if (!CanBeDrawn()) return;
    DrawDescriptionAndLocks();
    sprImage->SetSprite(GetStickerId());
    if (sprLockedImage) sprLockedImage->SetSprite(sprImage->sprite.asset, GetStickerId());
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    DrawDiscount(upgrades && upgrades->GetPurchasedBodykit(Data()->Type(), Data()->Id()));
}

std::string PatternShopItemCell::GetStickerId() const { return BodykitController::GetStickerNameById(Data()->Id()); }

void DecalShopItemCell::UpdateElements() {
    BodykitShopItemCell::UpdateElements();
    if (!param1 || !param2 || !param3 || !BodykitData()) return;
    const std::vector<int> gains = GainsInPercent(*BodykitData());
    const auto show = [&](Ui2dTextMesh& label, std::size_t count, std::size_t place) {
        label.Object().SetActive(gains.size() == count);
        // The place is read only when the count matches, which keeps the index in range.
        if (gains.size() == count) label.SetText(fmt::format("{}%", gains[place]));
    };
    // The first label serves a single gain, the other two a pair: gains of 5 and 10 hide the first
    // and show 5% and 10%. With none, or more than two, all three are hidden.
    show(*param1, 1, 0);
    show(*param2, 2, 0);
    show(*param3, 2, 1);
    // A single gain has the colour of its kind, as the cells with two gains show it.
    const bool isArmor =
        CollectionExtensions::GetValueOrDefault(BodykitData()->Gains(), VehicleInfo::VehicleParameter::Armor) > 0;
    // A kit without an armour entry counts as zero armour and takes the colour of the third label.
    param1->color = (isArmor ? param2 : param3)->color;
}

} // namespace game
