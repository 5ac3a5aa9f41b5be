#pragma once
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"

namespace game {

/// Swaps a whole thing for a broken one when it is told to.
class CrashObject : public engine::Component {
public:
    engine::Ref<engine::SceneObject> defaultVersion = engine::needed;
    engine::Ref<engine::SceneObject> crashVersion = engine::needed;

    void Crash() {
        crashVersion->SetActive(true);
        defaultVersion->SetActive(false);
    }

    BOOST_DESCRIBE_CLASS(CrashObject, (engine::Component), (defaultVersion, crashVersion, Crash), (), ())
};

} // namespace game
