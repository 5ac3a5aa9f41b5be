/*
 * Lists the VIP products by duration and, for a player without VIP, makes the VIP elements blink
 * while the tab is open. SetActive drives this: StartBlinking collects the elements with their
 * colours, the Blink routine switches them each second, and StopBlinking restores the colours. The
 * list of saved colours is shared by all three, so it must be emptied before it is filled again.
 */
#include "game/shop/bank/VIPBankTab.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/FuelBarManager.h"
#include "game/shop/bank/Bank.h"
#include "game/ui/InterfaceElement.h"
#include "game/ui/layout/UniAlignerBase.h"
#include "game/ui/panels/Factory.h"

namespace game {

using namespace engine;

void VIPBankTab::OnCreated() {
    BankTab::OnCreated();
    Dispatcher::Subscribe(EventId::VipStatusUpdated, On<&VIPBankTab::OnVipStatusUpdated>(this));
}

void VIPBankTab::CreateOrUpdateItems() {
    auto products = ActiveProducts(BrimvaleProduct::ProductType::Vip);
    // Stable, so products of equal duration keep their order from the catalogue's list.
    std::ranges::stable_sort(products, {}, &BrimvaleProduct::VIPSeconds);
    Value::List allData;
    for (const auto& product : products) allData.push_back(Value::Box(product));
    factory->CreateAll(allData, {}, true);
}

void VIPBankTab::SetActive(bool en) {
    BankTab::SetActive(en);
    if (const Bank* bank = Bank::Instance()) MiscTools::SetObjectsActivity(!en, {bank->buttons});
    *isOnScreen = en;
    // Also before a start: if the tab is activated twice, the second start would otherwise save a
    // colour that blinking had made transparent.
    StopBlinking();
    if (!en) return;
    UpdateHeader();
    if (!ProfileInfo::IsPlayerVIP()) StartBlinking();
}

void VIPBankTab::UpdateHeader() {
    if (lblVipTimer) lblVipTimer->Object().SetActive(ProfileInfo::IsPlayerVIP());
    if (headerAligner) headerAligner->Align();
}

void VIPBankTab::OnVipStatusUpdated() {
    UpdateHeader();
    if (ProfileInfo::IsPlayerVIP()) StopBlinking();
}

void VIPBankTab::StartBlinking() {
    std::vector<Ref<Ui2dSprite>> sprites;
    if (fuelBarManagerFromTopPanel) sprites = fuelBarManagerFromTopPanel->GetFuelBonusBars();
    sprites.insert(sprites.end(), {icoVipFuelBar, icoVipUserLevel});
    // A copy, so the sprites' objects added below do not pile up in the member.
    std::vector<Ref<SceneObject>> objects = otherBlinkingElementsSceneObjects;
    for (const Ref<Ui2dSprite>& sprite : sprites) {
        if (sprite) objects.emplace_back(&sprite->Object());
    }
    for (const Ref<SceneObject>& object : objects) {
        if (!object) continue;
        const std::shared_ptr<InterfaceElementBase> element = MiscTools::GetSceneObjectInterfaceElement(*object);
        blinking.push_back({element, element->GetColor()});
    }
    Start(Blink());
}

Routine VIPBankTab::Blink() {
    // Begins with a hidden second, then a shown one. Only the alpha changes, to 0 or 1; an
    // original alpha of 0.5 returns when the blinking stops.
    for (bool isShown = false;; isShown = !isShown) {
        for (const auto& [element, color] : blinking) element->SetColor(Color(glm::vec3(color), isShown ? 1 : 0));
        co_yield Seconds(1);
    }
}

void VIPBankTab::StopBlinking() {
    // The routine goes first, as it walks the list that is emptied next.
    StopRoutines();
    for (const auto& [element, color] : std::exchange(blinking, {})) {
        // An element's object may be gone by now, and then has no colour to restore.
        if (element->GetSceneObject()) element->SetColor(color);
    }
}

} // namespace game
