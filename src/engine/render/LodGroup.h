#pragma once
#include "engine/render/Renderer.h"

namespace engine {

class Camera;

/// Which renderers show an object near and far. Below the height of the last level none does.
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

    /// The count of levels when it is too small for all of them.
    std::size_t LevelFor(const Camera& camera) const;

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(LodGroup, (Component), (size, levels), (), ())

private:
    friend class Rendering;
    void Show(std::size_t level);
    void HideAll(bool isHidden);
};

} // namespace engine
