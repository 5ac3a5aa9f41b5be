#pragma once
#include <vector>

#include "engine/core/SceneObject.h"

namespace game {

class HelicopterController;
class Rotor;

/// Spins the rotors of the helicopter on its object, the faster the faster it flies.
class HelicopterAnimationController : public engine::Component {
public:
    std::vector<engine::Ref<Rotor>> rotors;

    /// One physics step.
    void Receive();
    void SpinRotors(float value);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(HelicopterAnimationController, (engine::Component), (rotors), (), ())

private:
    engine::Ref<HelicopterController> helicopterController;
};

} // namespace game
