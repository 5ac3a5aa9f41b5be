#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace game {

/// Moves the pictures of characters down a little on 5:4 screens.
class SpriteHelper : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> ladies;

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(SpriteHelper, (engine::Component), (ladies), (), ())
};

} // namespace game
