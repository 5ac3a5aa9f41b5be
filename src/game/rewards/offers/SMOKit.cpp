/*
 * Writes the goods of a special offer into the labels of a kit. SMOKit::UpdateElements goes
 * through the stored items, finds the manager for each type and passes the item to its ChangeInfo.
 * What Param means depends on that manager: an amount for silver and gold, a catalogue id for
 * decals, patterns and vehicles, and a number put before the timer text for VIP.
 */
#include "game/rewards/offers/SMOKit.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/rewards/ISpecialMarketOfferData.h"

namespace game {

using namespace engine;

using CollectionExtensions::GetValueOrDefault;

void SMOItemBunkOfferManager::ChangeInfo(const SpecialMarketOfferItemData& itemData) {
    if (itemData.Type == SpecialMarketOfferItemType::Silver) lblType->SetText(Localizer::GetText("lblSilverMode"));
    // For a type other than these two, lblType keeps its text, while the amount is still written.
    if (itemData.Type == SpecialMarketOfferItemType::Gold) lblType->SetText(Localizer::GetText("lblGoldMode"));
    lblValue->SetText(MiscTools::GetCultureSpecificFormatOfNumberSpace(itemData.Param));
}

void SMOItemDecalManager::ChangeInfo(const SpecialMarketOfferItemData& itemData) {
    const auto decal = GetValueOrDefault(*GameData::decalInfos, itemData.Param);
    // An unknown id leaves the labels as they were.
    if (!decal) return;
    const auto show = [](Ui2dTextMesh& label, float gain, const char* key) {
        // Gains are fractions, and {:g} drops trailing zeros: 0.125 gives "+12.5%" and the
        // translated word. A gain of zero or less empties the label, so no old text stays.
        label.SetText(gain > 0 ? fmt::format("+{:g}% {}", gain * 100, Localizer::GetText(key)) : "");
    };
    lblType->SetText(Localizer::GetText("lblDecal"));
    show(*lblValueArmor, decal->Armor(), "ForArmorGain");
    show(*lblValueSpeed, decal->Speed(), "ForSpeedGain");
}

void SMOItemPatternManager::ChangeInfo(const SpecialMarketOfferItemData& itemData) {
    lblType->SetText(Localizer::GetText("lblPattern"));
    // With an unknown id the type label is already set, and only the bonuses are left out.
    if (const auto pattern = GetValueOrDefault(*GameData::patternInfos, itemData.Param))
        lblValue->SetText(pattern->GetBonusesText());
}

void SMOItemVehicleManager::ChangeInfo(const SpecialMarketOfferItemData& itemData) {
    if (const auto vehicle = GetValueOrDefault(*GameData::vehicleInfos, itemData.Param))
        lblType->SetText(vehicle->vehicleName);
}

void SMOItemVipManager::ChangeInfo(const SpecialMarketOfferItemData& itemData) {
    lblValue->SetText(fmt::format("{} {}", itemData.Param, Localizer::GetText("lblSMOTVipTimer")));
}

SMOItemManagerBase* SMOKit::GetItemManager(SpecialMarketOfferItemType type) const {
    const auto item = std::ranges::find(items, type, &SMODataItem::type);
    return item == items.end() ? nullptr : item->itemManager.Get();
}

void SMOKit::UpdateElements() {
    for (const SpecialMarketOfferItemData& item : itemDatas) {
        // Items the kit has no manager for are skipped. Two items of one type reach the same
        // manager, so the later one's texts remain.
        if (SMOItemManagerBase* manager = GetItemManager(item.Type)) manager->ChangeInfo(item);
    }
}

} // namespace game
