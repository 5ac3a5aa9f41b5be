#pragma once
#include <string>

#include "engine/content/Call.h"
#include "engine/core/Component.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Does by an action what a button does by a click, since a captured pointer reaches no button.
class KeyShortcut : public engine::Component {
public:
    std::string action;
    engine::Call handler;
    engine::Ref<engine::SceneObject> onlyWhileShown; ///< none: always
    engine::Ref<engine::Ui2dTextMesh> hint;          ///< gets the name of the action's key

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(KeyShortcut, (engine::Component), (action, handler, onlyWhileShown, hint), (), ())
};

} // namespace game
