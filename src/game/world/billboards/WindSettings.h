#pragma once
#include "engine/core/Component.h"
#include "engine/render/Gizmos.h"
#include "engine/render/Material.h"

namespace game {

/// The wind of a scene, for all that bends in it. It blows along the forward of its object.
class WindSettings : public engine::Component, public engine::HasGizmos {
public:
    engine::Asset<engine::Texture> windMap; ///< gusts, in its red
    bool mainBending = true;
    float bigSpeed = 0.2f;
    float bigAmplitude = 0.2f;
    float bigFrequency = 0.02f;
    bool detailBending = true;
    float smallSpeed = 10;
    float smallAmplitude = 0.1f;
    float smallFrequency = 2;

    void SetWindParams();

    void OnEnabled() override { SetWindParams(); }
    void OnDisabled() override;
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(WindSettings, (engine::Component),
                         (windMap, mainBending, bigSpeed, bigAmplitude, bigFrequency, detailBending, smallSpeed,
                          smallAmplitude, smallFrequency),
                         (), ())
};

} // namespace game
