#pragma once
#include "engine/render/Renderer.h"

namespace engine {

/// Which renderers show an object near and far. Only its values are kept: the display draws all of them.
class LodGroup : public Component {
public:
    struct Level {
        float screenHeight = 0.5f; ///< fraction of the screen down to which it is shown
        float fadeWidth = 0;
        std::vector<Ref<Renderer>> renderers;

        BOOST_DESCRIBE_CLASS(Level, (), (screenHeight, fadeWidth, renderers), (), ())
    };

    float size = 1; ///< metres
    std::vector<Level> levels;

    BOOST_DESCRIBE_CLASS(LodGroup, (Component), (size, levels), (), ())
};

} // namespace engine
