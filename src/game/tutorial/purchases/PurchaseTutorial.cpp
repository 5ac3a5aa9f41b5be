/*
 * Supplies the parts from which the purchase steps are built: the guide with a menu arrow, the
 * arrows at the Buy and battle buttons, and an arrow that hangs on a shop cell. Most are started
 * as tasks and not awaited, so a step goes on while they are being made. The cell's arrow is the
 * one part kept in a field here, since it is replaced and switched on and off separately.
 */
#include "game/tutorial/purchases/PurchaseTutorial.h"
#include "engine/core/App.h"
#include "game/shop/modules/HangarModuleWindow.h"

#include "engine/ui2d/Ui2dToggle.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/frame/ShopItemCell.h"
#include "game/shop/inventory/BarController.h"
#include "game/ui/buttons/MainMenuButtons.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

bool PurchaseTutorial::IsJustCompleted() const {
    return ProfileInfo::RecentlyFinishedTutorialIndex() == index && GUIPager::ActivePageName() == page;
}

Tutorial::PartTask PurchaseTutorial::InstantiateInvitation(std::string messageKey, Ref<SceneObject> shopButton,
                                                           std::optional<Vector3> point) {
    const auto tutor = StartTask(InstantiateTutor(std::move(messageKey), point));
    co_yield Until(tutor);
    // The menu arrow is not awaited, so the caller learns of the guide without waiting for it.
    if (tutor.Result()) StartTask(InstantiateMenuArrow(shopButton));
    co_return tutor.Result();
}

// The window has no instance until its page was shown.
Ref<SceneObject> PurchaseTutorial::ModuleBuyButton() const {
    const auto* window = HomeApp().FindOne<HangarModuleWindow>(true);
    // A null from here is accepted by InstantiateBuyArrow, which then makes nothing.
    return window ? window->BtnBuy() : nullptr;
}

Task<> PurchaseTutorial::InstantiateBuyArrow(Ref<SceneObject> button) {
    if (!button) co_return;
    // The horizontal offset is negated to put the arrow left of the button: for a button at x 500
    // and an offset of 80 it stands at 420.
    const Vector3 offset(-BuyBtnArrowXOffset(), BuyBtnArrowYOffset(), 0);
    StartTask(InstantiateTutorialPart(
        {.anchor = CamAnchors::lowerLeft, .eulerAngles = {0, 0, 90}, .position = button->Position() + offset}));
}

Task<> PurchaseTutorial::InstantiateBattleArrow() {
    StartTask(InstantiateMenuArrow(MenuButtons().goToBattleBtn));
    co_return;
}

Task<> PurchaseTutorial::TryInstantiateArrow(Ref<ShopItemCell> cell) {
    // Clears the field along with the old arrow, so RefreshArrows does not touch a destroyed
    // object while the new one is being made. With a null cell it stays empty.
    Destroy(std::exchange(arrow, nullptr));
    if (!cell) co_return;
    const auto making = StartTask(InstantiateTutorialPart({.anchor = CamAnchors::lowerLeft,
                                                           .position = UP * ArrowYOffset(),
                                                           .partName = "ArrowPointerWrapper",
                                                           .parent = &cell->toggle->Object(),
                                                           .isPositionLocal = true}));
    // Other calls may run during this wait. If two overlap, the one that finishes last destroys
    // the other's arrow and keeps its own, so a single arrow remains.
    co_yield Until(making);
    Destroy(std::exchange(arrow, making.Result())); // of another cell, while this one was made
    // The new arrow missed any refresh made during the wait, and its visibility has yet to follow
    // IsActive.
    Refresh();
}

Routine PurchaseTutorial::RefreshArrows() {
    // Done at the call itself, since this is no coroutine: the arrow is switched before the
    // returned routine is run.
    if (arrow) arrow->SetActive(IsActive());
    return Tutorial::RefreshingRoutine();
}

Routine PurchaseTutorial::RefreshBattleArrow() { return RefreshOver({typeid(RightPanel), typeid(BarController)}); }

} // namespace game
