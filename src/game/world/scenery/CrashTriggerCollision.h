#pragma once
#include "game/world/scenery/CrashTriggerBase.h"

namespace game {

/// Set off by whatever enters the trigger on its object.
class CrashTriggerCollision : public CrashTriggerBase {
public:
    void OnTriggerEntered(engine::Collider& other) override { CallCrash(&other); }

    BOOST_DESCRIBE_CLASS(CrashTriggerCollision, (CrashTriggerBase), (), (), ())
};

} // namespace game
