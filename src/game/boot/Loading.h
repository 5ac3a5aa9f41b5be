#pragma once
#include <string>

#include "engine/core/Component.h"

namespace game {

/// The loading scene: the way from one scene to the next.
class Loading : public engine::Component {
public:
    static void LoadScene(const std::string& scene);
};

} // namespace game
