#pragma once
#include "game/world/scenery/CrashTriggerBase.h"

namespace game {

/// Set off by shots alone.
class CrashTriggerShot : public CrashTriggerBase {
public:
    void ReceiveShot() { CallCrash(nullptr); }

    BOOST_DESCRIBE_CLASS(CrashTriggerShot, (CrashTriggerBase), (ReceiveShot), (), ())
};

} // namespace game
