/*
 * Describes a breakable piece that vanishes whole in a crash and needs no settings beyond those of
 * its base.
 */
#pragma once
#include "game/world/scenery/CrashableObjectBase.h"

namespace game {

/// Leaves nothing behind.
class CrashableObjectDisappear : public CrashableObjectBase {
public:
    BOOST_DESCRIBE_CLASS(CrashableObjectDisappear, (CrashableObjectBase), (), (), ())

protected:
    void CrashItself(engine::Collider* collider) override;
    void RestoreItself() override;
};

} // namespace game
