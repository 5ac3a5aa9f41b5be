#pragma once
#include "engine/core/Component.h"

namespace game {

/// How far shadows reach while its object lives, at any quality level.
class ShadowDistanceSwitcher : public engine::Component {
public:
    float shadowDistance = 400; ///< metres

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ShadowDistanceSwitcher, (engine::Component), (shadowDistance), (), ())

private:
    float storedShadowDistance = 0;
};

} // namespace game
