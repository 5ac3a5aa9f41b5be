#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "game/ui/state/ITogglablePageController.h"
#include "game/ui/state/ToggleBehaviourWithoutPagesBase.h"

namespace game {

/// Also shows the content of the selected tab and hides that of the others.
template <class T>
class ToggleBehaviourWithPagesBase : public ToggleBehaviourWithoutPagesBase<T> {
public:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;
    using OnChangeCallback = typename ToggleBehaviourWithoutPagesBase<T>::OnChangeCallback;

    ToggleBehaviourWithPagesBase(engine::Ui2dToggleGroup& group, const Objects& controllerObjects,
                                 OnChangeCallback onChange)
        : ToggleBehaviourWithoutPagesBase<T>(group, std::move(onChange)) {
        ToggleBehaviourWithPagesBase::SetupTogglablePageControllers(controllerObjects);
    }

    /// One object for each tab; a tab without one shows nothing. Before the first change.
    virtual void SetupTogglablePageControllers(const Objects& controllerObjects) {
        toggleControllers.clear();
        for (const auto& object : controllerObjects) {
            toggleControllers.emplace_back(object ? object->template Get<ITogglablePageController>() : nullptr);
        }
    }

    /// Null when the tab has none.
    ITogglablePageController* GetTogglablePageController(T tab) const {
        const auto place = static_cast<std::size_t>(tab);
        return place < toggleControllers.size() ? toggleControllers[place].Get() : nullptr;
    }
    ITogglablePageController* GetCurrentTogglablePageController() const {
        return GetTogglablePageController(this->CurrentToggle());
    }

    void OnChanged(engine::Ui2dToggleGroup& group) override {
        for (std::size_t i = 0; i < toggleControllers.size(); ++i) {
            if (toggleControllers[i]) toggleControllers[i]->SetActive(static_cast<T>(i) == this->CurrentToggle());
        }
        ToggleBehaviourWithoutPagesBase<T>::OnChanged(group);
    }

private:
    std::vector<engine::Ref<ITogglablePageController>> toggleControllers; ///< by tab
};

} // namespace game
