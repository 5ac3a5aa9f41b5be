#pragma once
#include "engine/core/Component.h"

namespace game {

/// The badge that says that a module of the installed vehicle can be bought.
class IndicatorModuleUpgrade : public engine::Component {
public:
    engine::Ref<engine::SceneObject> _upgradeIndicator = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(IndicatorModuleUpgrade, (engine::Component), (_upgradeIndicator), (), ())

private:
    void Update();
};

} // namespace game
