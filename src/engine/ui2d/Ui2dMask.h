#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace engine {

class Renderer;

/// Lifts a button over the dark overlay of a page while active.
class Ui2dMask : public Component {
public:
    Ref<SceneObject> lifted; ///< with all below it; the parent when none
    int lift = 1000;         ///< added to the sorting orders

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(Ui2dMask, (Component), (lifted, lift), (), ())

private:
    std::vector<Ref<Renderer>> renderers;
    int usedLift = 0;
};

} // namespace engine
