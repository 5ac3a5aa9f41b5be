#pragma once
#include <vector>

#include "game/world/scenery/CrashableObjectBase.h"

namespace game {

/// Breaks pieces of scenery. Projectiles set it off and fly on.
class CrashTriggerBase : public engine::Component {
public:
    /// That of a breakable thing: anywhere below the parent of its collider. So such a thing needs a parent of its own.
    static CrashTriggerBase* Of(const engine::Collider& collider);
    void CallCrash(engine::Collider* collider);

    std::vector<engine::Ref<CrashableObjectBase>> crashableObjects;

    BOOST_DESCRIBE_CLASS(CrashTriggerBase, (engine::Component), (crashableObjects), (), ())
};

} // namespace game
