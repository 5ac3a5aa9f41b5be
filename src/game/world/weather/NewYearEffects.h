#pragma once
#include "engine/core/Component.h"

namespace game {

/// Decorations that are there only while the server says that it is New Year.
class NewYearEffects : public engine::Component {
public:
    engine::Ref<engine::SceneObject> objectsContainer = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(NewYearEffects, (engine::Component), (objectsContainer), (), ())
};

} // namespace game
