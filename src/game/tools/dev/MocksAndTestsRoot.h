#pragma once

namespace game {

/// Where a developer lays test data over the profile, after each load and save. The shipped game lays none.
struct MocksAndTestsRoot {
    static void Init() {}
};

} // namespace game
