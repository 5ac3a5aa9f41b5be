/*
 * Keeps a column of named entries, switches them on and off, and fits the background to the ones
 * left visible. Entries come from the menuItems list or from AddMenuItem and are found by object
 * name. SwitchMenuItem moves the later entries and resizes the background together, so both have
 * to follow the same itemHeight. Opening and closing set the wrapper and the multi-touch mode as a
 * pair. The player's menu also rebinds the click of one entry between adding and removing a
 * friend.
 */
#include "game/community/ContextMenu.h"

#include "engine/content/Content.h"

#include "engine/core/App.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dTouches.h"
#include "game/localization/Localizer.h"

namespace game {

using namespace engine;

void ContextMenu::OnCreated() {
    for (const Ref<ContextMenuItem>& item : menuItems) FollowHover(*item);
    // Besides closing the menu, this puts multi-touch on, the state that belongs to a closed menu.
    HideContextMenu();
}

void ContextMenu::FollowHover(ContextMenuItem& item) {
    item.uiItem->OnHoverOver.Add(On<&ContextMenu::OnHoverOver>(this));
    item.uiItem->OnHoverOut.Add(On<&ContextMenu::OnHoverOut>(this));
}

void ContextMenu::OnHoverOver(Ui2dItem& item) {
    // One hover sprite serves the whole menu. Keeping its local placement gives it the same offset
    // under whichever entry it moves to.
    sprHover->SetParent(item.Object().Parent(), Keep::Local);
    sprHover->SetActive(true);
}

void ContextMenu::OnHoverOut() {
    if (sprHover) sprHover->SetActive(false);
}

int ContextMenu::Count() const {
    // Must be right while the wrapper is off too, because MenuBehaviour asks for the count before
    // it opens the menu.
    return static_cast<int>(
        std::ranges::count_if(menuItems, [](const auto& item) { return item->Object().IsSwitchedOn(); }));
}

ContextMenuItem* ContextMenu::FindMenuItem(std::string_view name) const {
    // With duplicate names the entry nearest the top is found.
    const auto found = std::ranges::find_if(menuItems, [&](const auto& item) { return item->Object().name == name; });
    return found == menuItems.end() ? nullptr : found->Get();
}

void ContextMenu::ShowContextMenu() {
    wrapper->SetActive(true);
    Ui2dTouches::SetMultiTouch(false);
}

void ContextMenu::HideContextMenu() {
    wrapper->SetActive(false);
    Ui2dTouches::SetMultiTouch(true);
}

void ContextMenu::HideMenuItem(std::string_view name) {
    // An unknown or already hidden name changes nothing, so it does not close the menu either.
    if (SwitchMenuItem(name, false) && Count() == 0) HideContextMenu();
}

void ContextMenu::ShowMenuItem(std::string_view name) { SwitchMenuItem(name, true); }

bool ContextMenu::SwitchMenuItem(std::string_view name, bool isVisible) {
    ContextMenuItem* switched = FindMenuItem(name);
    // Leaving early when the state is already right keeps the positions and the background from
    // being shifted twice.
    if (!switched || switched->Object().IsSwitchedOn() == isVisible) return false;
    switched->Object().SetActive(isVisible);
    const float growth = isVisible ? 1 : -1;
    bool isLater = false;
    // With entries at y 0, -75 and -150, hiding the second lifts the third by 75 to -75, and
    // showing it again lowers the third to -150. Hidden later entries move as well, so they are in
    // place when shown.
    for (const Ref<ContextMenuItem>& item : menuItems) {
        if (isLater)
            item->Object().SetPosition(item->Object().Position() -
                                       Vector3(0, growth * static_cast<float>(itemHeight), 0));
        // Set after the move, so the switched entry itself stays where it is.
        isLater = isLater || item == switched;
    }
    AddToBgSize(growth * BgHeightOfItem());
    return true;
}

// The sprite's dimensions are multiplied by its scale, so the height is divided by it: 75 at a
// scale of 0.5 needs 150. A mirrored sprite has a negative scale, hence the absolute value.
float ContextMenu::BgHeightOfItem() const { return static_cast<float>(itemHeight) / std::abs(sprBg->scale.y); }

void ContextMenu::AddToBgSize(float height) {
    sprBg->dimensions.y = std::max(sprBg->dimensions.y + height, minSprBgHeight);
    // Derived afresh from the background, so the outline's margin does not add up over repeated
    // changes.
    if (sprBgOutline) sprBgOutline->dimensions = sprBg->dimensions + sprBgOutlineCorrect;
}

void ContextMenu::ResetMenu() {
    // The first entry goes where the background stands, and the height then grows from zero with
    // each added entry.
    firstMenuItemPos = Vector2(sprBg->Object().LocalPosition());
    sprBg->dimensions.y = 0;
}

void ContextMenu::AddMenuItem(const std::string& name, const std::string& labelName) {
    if (menuItems.empty()) ResetMenu();
    if (!menuItemTemplate) return;
    Vector3 place(firstMenuItemPos, 0);
    if (!menuItems.empty()) {
        // If the last entry is at y -75 and switched on, the new one goes to -150; if it is off,
        // to -75.
        const SceneObject& last = menuItems.back()->Object(); // a hidden one stands where the next would
        place = last.LocalPosition() - Vector3(0, last.IsSwitchedOn() ? itemHeight : 0, 0);
    }
    ContextMenuItem& item = Content::Instantiate(menuItemTemplate, wrapper.Get());
    item.Object().SetLocalPosition(place);
    item.Object().name = name;
    item.textMesh->Object().name = labelName;
    // Without a translation the entry is still added, with the text its template has.
    if (Localizer::ContainsKey(name)) {
        item.textMesh->SetText(Localizer::GetText(name));
    } else {
        Log::Error("localization key {} not found", labelName);
    }
    // OnCreated hooks up only the entries present at that time, so a later one needs this here.
    FollowHover(item);
    AddToBgSize(BgHeightOfItem());
    menuItems.emplace_back(&item);
}

void PlayerContextMenu::ToggleAddToFriendsBtnState(AddToFriendsBtnStates state) {
    ContextMenuItem* item = FindMenuItem("AddRemoveFriends");
    if (!item) return;
    const bool adds = state == AddToFriendsBtnStates::addToFriends;
    const char* label = adds ? "lblAddToFriends" : "lblRemoveFromFriends";
    item->textMesh->Object().name = label;
    item->textMesh->SetText(Localizer::GetText(label));

    Call& click = item->uiItem->clickHandler;
    // The operation is looked up in the controller's actual class, found through typeid. Without a
    // controller or a described class the label changes but the click keeps its operation.
    const Component* controller = click.target.Get();
    const ClassInfo* info = controller ? HomeApp().Use<Content>().types.Find(typeid(*controller)) : nullptr;
    if (info) click.operation = info->FindOperation(adds ? "OnAddToFriends" : "OnRemoveFromFriends");
}

void PlayerContextMenu::SetAddRemoveFriendsLabel(bool alreadyFriends) {
    ToggleAddToFriendsBtnState(alreadyFriends ? AddToFriendsBtnStates::removeFromFriends
                                              : AddToFriendsBtnStates::addToFriends);
}

} // namespace game
