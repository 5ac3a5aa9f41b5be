// What makes trees, lamps and fences break: a trigger, which those of content/gathmor/scenery/breakable have. All other
// scenery stands for ever.
#pragma once
#include <vector>

#include "engine/content/Template.h"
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

/// Set off by whatever enters the trigger on its object.
class CrashTriggerCollision : public CrashTriggerBase {
public:
    void OnTriggerEntered(engine::Collider& other) override { CallCrash(&other); }

    BOOST_DESCRIBE_CLASS(CrashTriggerCollision, (CrashTriggerBase), (), (), ())
};

/// Set off by shots alone.
class CrashTriggerShot : public CrashTriggerBase {
public:
    void ReceiveShot() { CallCrash(nullptr); }

    BOOST_DESCRIBE_CLASS(CrashTriggerShot, (CrashTriggerBase), (ReceiveShot), (), ())
};

/// Names what belongs to the end of a thing. It does nothing by itself.
class Breakable : public engine::Component {
public:
    engine::Template<engine::SceneObject> destroyedVersion;
    engine::Template<engine::SceneObject> explosion;
    engine::Template<engine::SceneObject> blastMark;

    BOOST_DESCRIBE_CLASS(Breakable, (engine::Component), (destroyedVersion, explosion, blastMark), (), ())
};

} // namespace game
