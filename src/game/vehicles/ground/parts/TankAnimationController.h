/*
 * Holds the three clips and the end time of the latest one, so that other components can ask
 * whether the body is being animated. Clips are started from bus events or directly through
 * PlayClip.
 */
#pragma once
#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "game/core/events/BusSubscriptions.h"
#include "game/vehicles/ground/EngineState.h"

namespace engine {
class ClipPlayer;
struct Clip;
} // namespace engine

namespace game {

class TankController;

/// Rocks a tank's body when it pulls away, brakes or fires.
class TankAnimationController : public engine::Component {
public:
    static constexpr float FADE_LENGTH = 0.1f; ///< seconds

    // A clip left unset is skipped by PlayClip, so that motion is not animated.
    engine::Asset<engine::Clip> shotClip, startClip, stopClip;

    bool IsPlaying() const;
    // Null for a state that has no clip of its own, which PlayClip accepts.
    engine::Asset<engine::Clip> ChooseAnimationClip(EngineState state) const;
    void PlayClip(const engine::Asset<engine::Clip>& clip);

    void OnCreated() override;
    // The handlers are bound to this object, so they must not outlive it.
    void OnDestroyed() override { bus.Clear(); }

    BOOST_DESCRIBE_CLASS(TankAnimationController, (engine::Component), (shotClip, startClip, stopClip), (), ())

private:
    void OnEngineStateChanged(EventId id, const EventInfo* info);
    void OnStartBurstFire(EventId id, const EventInfo* info);

    engine::Ref<TankController> tankController;
    engine::Ref<engine::ClipPlayer> animation;
    double lastClipEnds = 0; ///< game time
    BusSubscriptions bus;
};

} // namespace game
