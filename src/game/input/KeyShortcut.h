#pragma once
#include <string>

#include "engine/content/Call.h"
#include "engine/core/Component.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Does by an action what a button does by a click, since a captured pointer reaches no button. Who holds the key only
/// for a look lets it go to end that.
class KeyShortcut : public engine::Component {
public:
    std::string action;
    engine::Call handler;
    engine::Call afterHold;                          ///< none: it makes no difference how long the key is held
    engine::Ref<engine::SceneObject> onlyWhileShown; ///< none: always
    engine::Ref<engine::Ui2dTextMesh> hint;          ///< gets the name of the action's key

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(KeyShortcut, (engine::Component), (action, handler, afterHold, onlyWhileShown, hint), (), ())

private:
    float secondsHeld = 0;
};

} // namespace game
