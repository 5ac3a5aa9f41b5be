#pragma once
#include "engine/core/Component.h"

namespace game {

/// A piece of scenery that breaks once. Each client breaks its own copy; nothing is sent.
class CrashableObjectBase : public engine::Component {
public:
    /// `collider` is the cause, or null.
    void Crash(engine::Collider* collider) {
        if (!std::exchange(isCrashed, true)) CrashItself(collider);
    }
    void Restore() {
        isCrashed = false;
        RestoreItself();
    }
    bool IsCrashed() const { return isCrashed; }

    BOOST_DESCRIBE_CLASS(CrashableObjectBase, (engine::Component), (), (), ())

protected:
    virtual void CrashItself(engine::Collider* collider) = 0;
    virtual void RestoreItself() = 0;

private:
    bool isCrashed = false;
};

} // namespace game
