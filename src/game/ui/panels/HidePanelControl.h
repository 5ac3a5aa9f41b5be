#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace game {

/// Shows what is meant for fingers, or what is meant for keyboard and mouse.
class HidePanelControl : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> objectsForTouchInterface;
    std::vector<engine::Ref<engine::SceneObject>> objectsForPCInterface;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(HidePanelControl, (engine::Component), (objectsForTouchInterface, objectsForPCInterface), (),
                         ())
};

} // namespace game
