#pragma once
#include <set>
#include <string>

#include "engine/core/PerApp.h"

namespace game {

/// Shows one hangar page at a time.
class GUIPager {
public:
    /// Activates the named page and deactivates the others.
    static void SetActivePage(const std::string& pageName, bool addToHistory = true, int voiceEventId = -1);
    /// Opens it when the pages asked for earlier were closed.
    static void EnqueuePage(const std::string& pageName, bool addToHistory = true, int voiceEventId = -1);
    static void ToMainMenu();

    /// Pages that the server switches off.
    static inline engine::PerApp<std::set<std::string>> disabledDynamicPages;
};

} // namespace game
