#pragma once
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// Runs routines that must outlive their scene or have no component of their own. It stands on an object of the loading
/// scene and stays for the whole run.
class RoutineHelper : public engine::Component, public Singleton<RoutineHelper, SecondCopy::LosesObject> {
public:
    /// Nothing runs when there is no runner.
    static engine::RoutineHandle Play(engine::Routine routine);
    static void Stop(const engine::RoutineHandle& routine) { routine.Stop(); }

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(RoutineHelper, (engine::Component), (), (), ())
};

} // namespace game
