#pragma once
#include <cstdint>

#include "engine/core/Handler.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

namespace engine {

class App;
class Collider;
class SceneObject;
struct Contact;

/// Base of all behaviour. A class overrides the callbacks that it needs; only those are ever called.
class Component : public Referable {
public:
    /// Once, when its object first becomes active in the hierarchy.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    /// Once, before its first frame or physics step, after the `OnCreated` of everything made together.
    virtual void OnStarted() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnPhysicsStep() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnAppPaused(bool /*paused*/) {}
    virtual void OnAppFocus(bool /*focused*/) {}
    virtual void OnAppQuit() {}

    virtual void OnContactBegan(const Contact&) {}
    virtual void OnContactLasting(const Contact&) {}
    virtual void OnContactEnded(const Contact&) {}
    virtual void OnTriggerEntered(Collider& /*other*/) {}
    virtual void OnTriggerStaying(Collider& /*other*/) {}
    virtual void OnTriggerLeft(Collider& /*other*/) {}

    ~Component() override;

    SceneObject& Object() const { return *object; }
    App& HomeApp() const;

    /// A disabled component misses its frame and physics callbacks; handlers and timed calls go on.
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);
    /// Enabled, on an active object.
    bool IsRunning() const { return isRunning; }
    /// Marked for removal from its object.
    bool IsLeaving() const { return isMarked; }
    bool WasCreated() const { return wasCreated; }
    /// Whether its class overrides a contact callback.
    bool HearsContacts() const;

    /// The first part runs inside this call. On an inactive object nothing runs, with one log line.
    RoutineHandle Start(Routine routine);
    void StopRoutines();

    /// Game time; at most one call a frame; never inside this call. They go on while the object is inactive.
    void After(double seconds, const Handler<>& call);
    void Every(double delay, double interval, const Handler<>& call);
    void CancelTimed(const Handler<>& call);
    void CancelTimed();
    bool IsTimed(const Handler<>& call) const;

private:
    friend class SceneObject;
    friend class Lives;
    friend class Scheduler;
    friend class Pin;

    SceneObject* object = nullptr;
    const struct Callbacks* callbacks = nullptr;
    int pins = 0;
    int routines = 0;
    bool isEnabled = true;
    bool isRunning = false;
    bool wasCreated = false;
    bool wasStarted = false;
    bool wasEnded = false; ///< told that it is destroyed
    bool isWaitingToStart = false;
    bool isReady = false; ///< running and started: the frame calls it
    bool isMarked = false;
};

/// Which callbacks a class overrides, found out when it is compiled.
struct Callbacks {
    enum Kind : std::uint8_t { Frame, LateFrame, PhysicsStep, AppPaused, AppFocus, AppQuit, KindCount };

    std::uint32_t overridden = 0; ///< one bit for each kind
    int lateOrder = 0;            ///< lower ones get OnLateFrame first
    bool hasStarted = false;
    bool hasContacts = false;

    bool Has(Kind kind) const { return (overridden >> kind & 1) != 0; }
};

inline bool Component::HearsContacts() const { return callbacks->hasContacts; }

namespace detail {
template <class Inherited, class Method>
constexpr bool IsOverridden(Method) {
    return !std::is_same_v<Inherited, Method>;
}

template <class T>
constexpr Callbacks FindCallbacks() {
    using Plain = void (Component::*)();
    using Flag = void (Component::*)(bool);
    using Touch = void (Component::*)(const Contact&);
    using Trigger = void (Component::*)(Collider&);
    Callbacks found;
    auto set = [&](Callbacks::Kind kind, bool has) { found.overridden |= has ? 1u << kind : 0u; };
    set(Callbacks::Frame, IsOverridden<Plain>(&T::OnFrame));
    set(Callbacks::LateFrame, IsOverridden<Plain>(&T::OnLateFrame));
    set(Callbacks::PhysicsStep, IsOverridden<Plain>(&T::OnPhysicsStep));
    set(Callbacks::AppPaused, IsOverridden<Flag>(&T::OnAppPaused));
    set(Callbacks::AppFocus, IsOverridden<Flag>(&T::OnAppFocus));
    set(Callbacks::AppQuit, IsOverridden<Plain>(&T::OnAppQuit));
    found.hasStarted = IsOverridden<Plain>(&T::OnStarted);
    found.hasContacts = IsOverridden<Touch>(&T::OnContactBegan) || IsOverridden<Touch>(&T::OnContactLasting) ||
                        IsOverridden<Touch>(&T::OnContactEnded) || IsOverridden<Trigger>(&T::OnTriggerEntered) ||
                        IsOverridden<Trigger>(&T::OnTriggerStaying) || IsOverridden<Trigger>(&T::OnTriggerLeft);
    if constexpr (requires { T::LATE_ORDER; }) found.lateOrder = T::LATE_ORDER;
    return found;
}
} // namespace detail

template <class T>
inline constexpr Callbacks CALLBACKS_OF = detail::FindCallbacks<T>();

} // namespace engine
