#pragma once
#include "engine/core/PerApp.h"
#include "engine/core/SceneObject.h"

namespace game {

/// What happens when a singleton is created while an earlier one lives.
enum class SecondCopy { Replaces, LosesComponent, LosesObject, IsSwitchedOff, IsIgnored };

/// Further base of a component that is reached through `Instance()`:
/// `class Radar : public Component, public Singleton<Radar, SecondCopy::Replaces>`.
/// Its `OnCreated` calls `ClaimInstance`, its `OnDestroyed` calls `ReleaseInstance`.
template <class T, SecondCopy Policy>
class Singleton {
public:
    /// Null when there is none.
    static T* Instance() { return (*instance).Get(); }
    static bool HasInstance() { return static_cast<bool>(*instance); }

protected:
    /// False for a second copy that may not take over; the policy has then been applied to it.
    bool ClaimInstance() {
        T& self = static_cast<T&>(*this);
        if (Policy == SecondCopy::Replaces || !HasInstance()) {
            *instance = &self;
            return true;
        }
        if constexpr (Policy == SecondCopy::LosesComponent) engine::Destroy(self);
        if constexpr (Policy == SecondCopy::LosesObject) engine::Destroy(self.Object());
        if constexpr (Policy == SecondCopy::IsSwitchedOff) self.Object().SetActive(false);
        return false;
    }
    bool IsInstance() const { return Instance() == static_cast<const T*>(this); }
    /// Clears only its own registration.
    void ReleaseInstance() {
        if (IsInstance()) *instance = nullptr;
    }

    static inline engine::PerApp<engine::Ref<T>> instance;
};

} // namespace game
