#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colors.h"

namespace engine {
class Ui2dSlicedSprite;
} // namespace engine

namespace game {

class EventInfo;
struct OwnDamage;
enum class EventId : int;

/// Tints the view for a moment when the player is hit. A battle screen carries one of the three kinds.
class DamageEffectScreenBase : public engine::Component {
public:
    engine::Ref<engine::Ui2dSlicedSprite> sprDamageEffectScreen = engine::needed;
    engine::Color startColor = engine::Colors::CLEAR;

    void OnCreated() override;
    void OnDisabled() override { Finish(); }

    BOOST_DESCRIBE_CLASS(DamageEffectScreenBase, (engine::Component), (sprDamageEffectScreen, startColor), (), ())

protected:
    /// The overlay is shown by then.
    virtual void OnOwnDamage(const OwnDamage& hit) = 0;
    /// Hides the overlay and forgets the damage.
    virtual void Finish();
    void Tint(const engine::Color& towards, float share);

    bool isFading = false;

private:
    void OnVehicleTakesDamage(EventId, const EventInfo* info);
};

/// Flashes by the hit's share of the attacker's attack, and clears the more slowly the more hits have come.
class DamageEffectScreen : public DamageEffectScreenBase {
public:
    static constexpr double DISACTIVATION_TIME = 1.5; ///< seconds for which the overlay waits for the next hit

    engine::Color minEndColor = engine::Colors::CLEAR;
    engine::Color maxEndColor = engine::Colors::CLEAR;
    // Shares a second.
    float fadingInSpeedRatio = 40;
    float minFadingOutSpeedRatio = 0.6f;
    float maxFadingOutSpeedRatio = 10;
    float damageProgressDecreasingSpeed = 0.1f;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(DamageEffectScreen, (DamageEffectScreenBase),
                         (minEndColor, maxEndColor, fadingInSpeedRatio, minFadingOutSpeedRatio, maxFadingOutSpeedRatio,
                          damageProgressDecreasingSpeed),
                         (), ())

private:
    void OnOwnDamage(const OwnDamage& hit) override;
    engine::Routine Fading();

    engine::Color endColor{};
    float damageProgress = 0; ///< the shares of the recent hits
    double lastFadingTime = 0;
};

/// Follows the sum of the recent damage, which drains steadily.
class DamageEffectScreenAlt : public DamageEffectScreenBase {
public:
    engine::Color endColor = engine::Colors::CLEAR;
    float maxDamageToArmorRatio = 0; ///< the share of full health that tints fully
    float damageDecreasingSpeed = 0; ///< damage a second

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(DamageEffectScreenAlt, (DamageEffectScreenBase),
                         (endColor, maxDamageToArmorRatio, damageDecreasingSpeed), (), ())

private:
    void OnOwnDamage(const OwnDamage& hit) override;
    void Finish() override;

    float maxAccumulatedDamage = 0;
    float accumulatedDamage = 0;
};

/// Each hit sets the tint anew: a floor, and the rest by its share of full health.
class DamageEffectScreenAltFixed : public DamageEffectScreenBase {
public:
    engine::Color endColor = engine::Colors::CLEAR;
    float PercentColorForMinDamage = 0.4f; ///< 0 to 1
    float duration = 2;                    ///< seconds in which a full tint drains

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(DamageEffectScreenAltFixed, (DamageEffectScreenBase),
                         (endColor, PercentColorForMinDamage, duration), (), ())

private:
    void OnOwnDamage(const OwnDamage& hit) override;

    float accumulatedDamageRatio = 0;
};

} // namespace game
