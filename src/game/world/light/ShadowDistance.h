#pragma once
#include <string>

#include "engine/core/Component.h"

namespace game {

/// How far shadows reach in this scene at one quality level.
class ShadowDistance : public engine::Component {
public:
    std::string qualityName;  ///< one of `Quality::NAMES`
    float shadowDistance = 0; ///< metres
    bool restoreOnDestroy = false;

    void UpdateShadowDistance();

    void OnCreated() override;
    void OnStarted() override { UpdateShadowDistance(); }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ShadowDistance, (engine::Component), (qualityName, shadowDistance, restoreOnDestroy), (), ())

private:
    std::optional<float> oldDistance; ///< never its own
    bool isApplied = false;
};

} // namespace game
