#pragma once
#include <map>

#include "engine/core/SceneObject.h"
#include "engine/value/Enum.h"
#include "game/ui/state/ITogglablePageController.h"
#include "game/ui/state/ToggleBehaviourWithoutPagesBase.h"

namespace game {

/// Also shows the content of the selected tab and hides that of the others. `T` counts the tabs from 0.
template <class T>
class ToggleBehaviourWithPagesEnum : public ToggleBehaviourWithoutPagesBase<T> {
public:
    using Base = ToggleBehaviourWithoutPagesBase<T>;
    using Base::Base;

    /// One object for each tab; a tab without one shows nothing. Before the first change.
    void SetupTogglablePageControllers(const std::vector<engine::Ref<engine::SceneObject>>& controllerObjects) {
        if (controllerObjects.size() != engine::ValuesOf<T>().size()) {
            engine::Log::Error("controllerObjects array must be the same size as enumType!");
            return;
        }
        toggleControllers.clear();
        for (const T tab : engine::ValuesOf<T>()) {
            const auto& object = controllerObjects[static_cast<std::size_t>(tab)];
            toggleControllers[tab] = object ? object->template Get<ITogglablePageController>() : nullptr;
        }
    }
    /// Null when the tab has none.
    ITogglablePageController* GetTogglablePageController(T tab) const {
        const auto found = toggleControllers.find(tab);
        return found == toggleControllers.end() ? nullptr : found->second.Get();
    }
    ITogglablePageController* GetCurrentTogglablePageController() const {
        return GetTogglablePageController(this->CurrentToggle());
    }

    void OnChanged(engine::Ui2dToggleGroup& group) override {
        for (const auto& [tab, controller] : toggleControllers) {
            if (controller) controller->SetActive(tab == this->CurrentToggle());
        }
        Base::OnChanged(group);
    }

private:
    std::map<T, engine::Ref<ITogglablePageController>> toggleControllers;
};

} // namespace game
