#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class EventInfo;
class VehicleController;
enum class EventId : int;

/// An arrow that follows one attacker for a moment after each of his hits, with the damage of the last ones.
class AttackDirectionIndicatorMulti : public engine::Component {
public:
    static constexpr float INDICATOR_WITH_MISS_TARGET_FADE_SPEED_COEFF = 3; ///< once the attacker is gone or dead
    static constexpr float INITIAL_FADE_VALUE = 1;

    engine::Ref<engine::Ui2dSprite> sprIndicator = engine::needed;
    std::vector<engine::Ref<engine::Ui2dTextMesh>> damageLbls;
    engine::Ref<engine::SceneObject> wrapper = engine::needed; ///< turns arrow and labels
    float duration = 1.5f;                                     ///< before it fades, in units of `fadeOutDuration`
    float fadeOutDuration = 0.5f;                              ///< seconds

    // On the screen, as the player's vehicle looks. Damage that it did to itself comes from ahead.
    static engine::Vector3 CalcShotDirection(const VehicleController& attacker);
    static engine::Vector3 CalcShotDirection(const engine::Vector3& attackerPosition);

    void Indicate(VehicleController& newAttacker, int damage);
    VehicleController* GetAttacker() const { return attacker.Get(); }
    /// It shows nobody.
    bool CheckAvailability() const { return !attacker; }

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { Clear(); }

    BOOST_DESCRIBE_CLASS(AttackDirectionIndicatorMulti, (engine::Component),
                         (sprIndicator, damageLbls, wrapper, duration, fadeOutDuration), (), ())

private:
    engine::Ref<engine::Ui2dTextMesh> GetNextDamageLbl();
    void PositionLabels();
    void FadingStep(float fadeSpeed);
    void Clear();
    void OnReconnect() { attacker = nullptr; }

    engine::Ref<VehicleController> attacker;
    engine::Ref<engine::Ui2dTextMesh> newDamageLbl;
    int actualDamageLabelSortingOrder = 0; ///< of the newest label; older ones sink
    float fadeDelay = 0;
};

/// Gives each attacker of the player an arrow of his own, as long as there is a free one.
class AttackDirectionIndicatorMultiManager : public engine::Component {
public:
    std::vector<engine::Ref<AttackDirectionIndicatorMulti>> indicators;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(AttackDirectionIndicatorMultiManager, (engine::Component), (indicators), (), ())

private:
    void DetermineAtackDirectrion(EventId, const EventInfo* info);
};

} // namespace game
