#pragma once
#include <vector>

#include "engine/ui2d/Ui2dToggleGroup.h"

namespace game {

/// Follows a row of tabs for the page that owns it: selects them by id and remembers which ones were visited. A tab's
/// id is its place in the row.
template <class T>
class ToggleBehaviourWithoutPagesBase {
public:
    using OnChangeCallback = engine::Callback<engine::Ui2dToggleGroup&>;

    /// Takes over the group's own notice of changes.
    ToggleBehaviourWithoutPagesBase(engine::Ui2dToggleGroup& group, OnChangeCallback onChange)
        : ToggleButtonGroup(&group), onChange(std::move(onChange)) {
        group.changeHandler = {};
        group.OnChanged.Add(engine::On<&ToggleBehaviourWithoutPagesBase::OnChanged>(this));
    }
    virtual ~ToggleBehaviourWithoutPagesBase() {
        if (!ToggleButtonGroup) return;
        ToggleButtonGroup->OnChanged.Remove(engine::On<&ToggleBehaviourWithoutPagesBase::OnChanged>(this));
    }
    ToggleBehaviourWithoutPagesBase(const ToggleBehaviourWithoutPagesBase&) = delete;
    ToggleBehaviourWithoutPagesBase& operator=(const ToggleBehaviourWithoutPagesBase&) = delete;

    const engine::Ref<engine::Ui2dToggleGroup> ToggleButtonGroup;
    std::vector<T> PreviousToggles; ///< the latest one last; cleared by the owner

    T CurrentToggle() const { return static_cast<T>(ToggleButtonGroup->selectedIndex); }
    /// `onSelected` comes behind the notice of a real change, but before that of selecting the same tab again.
    void SetCurrentToggleId(T tab, bool riseEventWithTheSameIndex, const engine::Callback<>& onSelected = {}) {
        const bool isSame = tab == CurrentToggle();
        ToggleButtonGroup->SetSelectedIndex(static_cast<int>(tab));
        onSelected();
        if (isSame && riseEventWithTheSameIndex) OnChanged(*ToggleButtonGroup);
    }
    bool ContainsIndex(int index) const { return index < static_cast<int>(ToggleButtonGroup->toggles.size()); }

    virtual void OnChanged(engine::Ui2dToggleGroup& group) {
        PreviousToggles.push_back(CurrentToggle());
        onChange(group);
    }

private:
    OnChangeCallback onChange;
};

} // namespace game
