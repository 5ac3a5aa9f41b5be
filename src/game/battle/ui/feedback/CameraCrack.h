#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/math/Colors.h"

namespace engine {
class Material;
class ParticleSystem;
} // namespace engine

namespace game {

class EventInfo;
enum class EventId : int;

/// Cracked glass over the view while the player's vehicle is badly damaged: the particle system beside it.
class CameraCrack : public engine::Component {
public:
    static constexpr float HEALTH_RATIO_THRESHOLD = 0.4f;
    static constexpr float DISAPPEAING_SPEED = 1; ///< opacity a second
    static constexpr const char* DISTORTION_SHADER_NAME = "Additive_Distort";
    static constexpr const char* COLOR_PROPERTY_KEY = "_TintColor";
    static constexpr const char* DISTORTION_PROPERTY_KEY = "_BumpAmt";

    bool IsPlaying() const { return isPlaying; } ///< also while it fades

    void OnCreated() override;
    void OnDisabled() override { StopDisappearing(); }

    BOOST_DESCRIBE_CLASS(CameraCrack, (engine::Component), (), (), ())

private:
    void OnTankDamageApplied(EventId, const EventInfo* info);
    void OnTankHealthChanged(EventId, const EventInfo* info);
    void OnTankRespawned(EventId, const EventInfo* info);
    void OnMainTankAppeared();
    void Play();
    engine::Routine Disappearing();
    /// Removes the crack at once, fading or not.
    void StopDisappearing();
    void SetOpacity(float value);

    engine::Ref<engine::ParticleSystem> particleSystem;
    std::vector<engine::Asset<engine::Material>> materials; ///< those that fade: own copies
    float initialDistortion = 0;
    engine::Color initialColor{};
    bool isPlaying = false;
    bool isDisappearingSmoothly = false;
};

} // namespace game
