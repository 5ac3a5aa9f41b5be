/*
 * Keeps the tabs, the toggle group and the scrolled row in step. Adding or removing a tab updates
 * the map and toggleBtns, hands the toggles to the group, then changes the container and measures
 * the row again. The player's choice and SwitchTo both end in OnTabSelect, which raises
 * OnTabChanged. OnCreated has to run before any tab is added, since it finds the scroll area.
 */
#include "game/community/chat/TabControl.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dContainer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/community/chat/Tab.h"
#include "game/core/DT.h"

namespace game {

using namespace engine;

void TabControl::OnCreated() {
    scrollableArea = Object().Get<Ui2dScrollArea>();
    toggleButtonGroup->OnChanged.Add(On<&TabControl::OnTabSelect>(this));
}

void TabControl::AddTab(int index, const Models::Room& room) {
    Tab& tab = Tab::Create(room, tabsContainer->Object(), tabsTemplate);
    // A second tab of the same type would replace this entry but leave the first one's toggle in
    // toggleBtns.
    tabs[room.type] = &tab;
    toggleBtns.push_back(tab.toggleButton);
    AddNewToggleButtons();
    AddTabToContainer(tab, index);
}

void TabControl::RemoveTab(ChatRoom type) {
    const auto found = tabs.find(type);
    if (found == tabs.end()) return DT::LogWarning("Cant delete {0} tab, it doesn't exist!", NameOf(type));
    // Copied before the erase, which makes the iterator invalid.
    const Ref<Tab> tab = found->second;
    tabs.erase(found);
    std::erase(toggleBtns, tab->toggleButton);
    AddNewToggleButtons();
    tabsContainer->Remove(tab->Object());
    Destroy(tab->Object());
    SetupTabsContainerPosition();
}

/// The group knows its selection by number, and that must stay with the same tab.
void TabControl::AddNewToggleButtons() {
    // Read while the group still has its old toggles. With A, B, C and C selected, removing A
    // moves the number from 2 to 1; if the selected tab itself is gone, the first one takes over.
    const auto selected = std::find(toggleBtns.begin(), toggleBtns.end(), toggleButtonGroup->SelectedToggle());
    toggleButtonGroup->selectedIndex =
        selected == toggleBtns.end() ? 0 : static_cast<int>(selected - toggleBtns.begin());
    toggleButtonGroup->SetToggles(toggleBtns);
}

void TabControl::AddTabToContainer(Tab& tab, int index) {
    tabsContainer->Add(*tab.layout, index);
    SetupTabsContainerPosition();
}

void TabControl::SetupTabsContainerPosition() {
    tabsContainer->Refresh();
    scrollableArea->SetContentLength(tabsContainer->Length());
    // A visible length of 600 and tabs of 400 leave 200, so the row starts at 100. A negative rest
    // means that the row scrolls and keeps its place.
    const float room = scrollableArea->VisibleLength() - scrollableArea->ContentLength();
    if (!alignTabsByCenter || room < 0) return;
    const Vector3 place = tabsContainer->Object().LocalPosition();
    tabsContainer->Object().SetLocalPosition({room * 0.5f, place.y, place.z});
}

void TabControl::SwitchTo(ChatRoom type) {
    const auto tab = tabs.find(type);
    if (tab == tabs.end()) return;
    // The group counts in the order of adding, which may differ from the index given to AddTab for
    // the container.
    const int index = static_cast<int>(std::ranges::find(toggleBtns, tab->second->toggleButton) - toggleBtns.begin());
    if (index == toggleButtonGroup->selectedIndex) return OnTabSelect(*toggleButtonGroup); // the group sees no change
    toggleButtonGroup->SetSelectedIndex(index);
}

void TabControl::OnTabSelect(Ui2dToggleGroup& group) {
    // Without a selected toggle nothing is raised.
    if (const Ui2dToggle* toggle = group.SelectedToggle()) OnTabChanged.Raise(toggle->Object().name);
}

} // namespace game
