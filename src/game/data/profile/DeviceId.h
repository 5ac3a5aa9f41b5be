#pragma once
#include <string>
#include <vector>

#include "engine/storage/Folder.h"

namespace game {

/// The id by which the chosen region's server knows this device. It alone opens the account, so it is kept twice, in
/// the preferences and in a file of its own, together with those that it replaced.
struct DeviceId {
    static std::string Current(); ///< empty before the first start
    static std::string Previous();
    static std::vector<std::string> Earlier(); ///< than the previous one, the latest first
    static void Store(const std::string& id);
    /// All that another data folder keeps.
    static std::vector<std::string> KeptIn(const engine::Folder& folder);
};

} // namespace game
