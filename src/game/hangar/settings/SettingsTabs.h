#pragma once
#include <span>

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dToggleGroup.h"

namespace game {

/// Shows the page of the selected tab and hides the others. Missing ones are skipped.
inline void ShowSelectedTab(const engine::Ui2dToggleGroup& tabs,
                            std::span<const engine::Ref<engine::SceneObject>> pages) {
    for (std::size_t i = 0; i < pages.size(); ++i) {
        if (pages[i]) pages[i]->SetActive(std::cmp_equal(i, tabs.selectedIndex));
    }
}

} // namespace game
