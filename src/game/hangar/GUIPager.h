#pragma once
#include <set>
#include <string>

#include "engine/core/PerApp.h"

namespace game {

/// Shows one hangar page at a time. For now only the pages that the server switches off.
class GUIPager {
public:
    static inline engine::PerApp<std::set<std::string>> disabledDynamicPages;
};

} // namespace game
