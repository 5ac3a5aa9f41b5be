#pragma once
#include <set>
#include <typeindex>

#include "engine/core/Ref.h"

namespace game {

/// Asks parts of the interface to hide, or to show themselves again as far as the sender is concerned. The payload of
/// `EventId::ChangeElementStateRequest`.
struct ChangeElementStateRequestInfo {
    engine::Ref<engine::Referable> sender;
    std::set<std::type_index> recipients; ///< exact classes
    bool state = false;                   ///< shown

    bool ForMe(const std::type_info& type) const { return recipients.contains(type); }
};

} // namespace game
