#pragma once
#include <set>
#include <typeindex>
#include <vector>

#include "engine/core/Ref.h"

namespace game {

/// Asks parts of the interface to hide, or to show themselves again as far as the sender is concerned. The payload of
/// `EventId::ChangeElementStateRequest`.
struct ChangeElementStateRequestInfo {
    engine::Ref<engine::Referable> sender;
    std::set<std::type_index> recipients; ///< exact classes
    bool state = false;                   ///< shown

    bool ForMe(const std::type_info& type) const { return recipients.contains(type); }
    /// Enters the sender among those who hide a recipient, or takes him out; whether that was news.
    bool ChangeHiders(std::vector<engine::Ref<engine::Referable>>& hiders) const {
        std::erase_if(hiders, [](const auto& hider) { return !hider; });
        const bool wasHider = std::erase(hiders, sender) > 0;
        if (!state) hiders.push_back(sender);
        return wasHider == state;
    }
};

} // namespace game
