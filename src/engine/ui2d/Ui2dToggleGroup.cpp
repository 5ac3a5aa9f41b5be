/*
 * Keeps one toggle of a list on by listening to their click events. A clicked toggle flips itself
 * first; its event then leads to its place in the list, which is stored, shown on all toggles and
 * told to the handler and the event. Showing goes through `SetIsOn`, which raises nothing, so it
 * can't loop back here.
 */
#include "engine/ui2d/Ui2dToggleGroup.h"

#include "engine/core/SceneObject.h"

namespace engine {

void Ui2dToggleGroup::OnCreated() { Connect(); }

void Ui2dToggleGroup::Connect() {
    const Handler<Ui2dToggle&> handler = On<&Ui2dToggleGroup::OnToggled>(this);
    for (const Ref<Ui2dToggle>& toggle : toggles) {
        if (!toggle) continue;
        toggle->isOneOfGroup = true;
        // Keeps a toggle that stands in the list twice, or is connected again, from reporting one
        // click twice.
        if (!toggle->OnToggled.Has(handler)) toggle->OnToggled.Add(handler);
    }
    ShowSelection();
}

void Ui2dToggleGroup::SetToggles(std::vector<Ref<Ui2dToggle>> newToggles) {
    for (const Ref<Ui2dToggle>& toggle : toggles) {
        if (!toggle) continue;
        toggle->isOneOfGroup = false;
        toggle->OnToggled.Remove(On<&Ui2dToggleGroup::OnToggled>(this));
    }
    toggles = std::move(newToggles);
    // With three toggles left an index of 5 becomes 2. An empty list gives 0, for which
    // `SelectedToggle` returns null.
    selectedIndex = std::clamp(selectedIndex, 0, std::max(static_cast<int>(toggles.size()) - 1, 0));
    Connect();
}

void Ui2dToggleGroup::SetSelectedIndex(int index) {
    if (index == selectedIndex) return;
    if (index < 0 || index >= static_cast<int>(toggles.size())) {
        Log::Warning("'{}' has {} toggles and can't select number {}", Object().name, toggles.size(), index);
        return;
    }
    selectedIndex = index;
    ShowSelection();
    changeHandler(*this);
    OnChanged.Raise(*this);
}

Ui2dToggle* Ui2dToggleGroup::SelectedToggle() const {
    const auto place = static_cast<std::size_t>(selectedIndex);
    return selectedIndex >= 0 && place < toggles.size() ? toggles[place].Get() : nullptr;
}

void Ui2dToggleGroup::ShowSelection() {
    for (std::size_t i = 0; i < toggles.size(); ++i) {
        if (toggles[i]) toggles[i]->SetIsOn(static_cast<int>(i) == selectedIndex);
    }
}

void Ui2dToggleGroup::OnToggled(Ui2dToggle& toggle) {
    const auto found = std::find(toggles.begin(), toggles.end(), &toggle);
    if (found != toggles.end()) SetSelectedIndex(static_cast<int>(found - toggles.begin()));
}

} // namespace engine
