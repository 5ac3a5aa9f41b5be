#pragma once
#include "engine/core/Component.h"
#include "engine/core/Time.h"
#include "engine/render/Atmosphere.h"

namespace game {

/// Lets the clouds of the scene's sky go round. Stands after the scene's `Air`.
class SkyboxRotator : public engine::Component {
public:
    float rotationSpeed = 1; ///< degrees a second

    void OnCreated() override { skyboxMaterial = engine::Atmosphere::Current().sky; }
    void OnPhysicsStep() override {
        rotationAmount += engine::Time::FixedDelta() * rotationSpeed;
        if (rotationAmount > 360) rotationAmount = 0;
        if (skyboxMaterial) skyboxMaterial->SetFloat("_Rotation", rotationAmount);
    }

    BOOST_DESCRIBE_CLASS(SkyboxRotator, (engine::Component), (rotationSpeed), (), ())

private:
    float rotationAmount = 0;
    engine::Asset<engine::Material> skyboxMaterial;
};

} // namespace game
