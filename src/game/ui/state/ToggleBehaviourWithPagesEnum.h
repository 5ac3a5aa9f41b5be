/*
 * Ties a row of tabs to exactly one page object for each value of the enumeration.
 */
#pragma once
#include "engine/core/Log.h"
#include "engine/value/Enum.h"
#include "game/ui/state/ToggleBehaviourWithPagesBase.h"

namespace game {

/// Tabs with pages, named by an enumeration that counts them from 0.
template <class T>
class ToggleBehaviourWithPagesEnum : public ToggleBehaviourWithPagesBase<T> {
public:
    using Base = ToggleBehaviourWithPagesBase<T>;

    // The base constructor runs its own setup with an empty list, so the pages come from a later
    // call of SetupTogglablePageControllers.
    ToggleBehaviourWithPagesEnum(engine::Ui2dToggleGroup& group, typename Base::OnChangeCallback onChange)
        : Base(group, {}, std::move(onChange)) {}

    void SetupTogglablePageControllers(const typename Base::Objects& controllerObjects) override {
        if (controllerObjects.size() == engine::ValuesOf<T>().size()) {
            Base::SetupTogglablePageControllers(controllerObjects);
        } else {
            // The pages set before stay in place.
            engine::Log::Error("controllerObjects array must be the same size as enumType!");
        }
    }
};

} // namespace game
