#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Colors.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// Tints or fades all particle systems of one effect together.
class ParticleSystemWrapper : public engine::Component {
public:
    struct ParticleSystemChild {
        engine::Ref<engine::ParticleSystem> ParticleSystem;
        engine::Color InitialColor{};
    };

    void SetChildrenColor(const engine::Color& color);
    /// A factor on the alpha that each one began with.
    void SetChildrenAlpha(float value);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ParticleSystemWrapper, (engine::Component), (), (), ())

private:
    std::vector<ParticleSystemChild> children;
};

} // namespace game
