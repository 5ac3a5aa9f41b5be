#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "game/core/scene/Singleton.h"
#include "game/data/BotBehaviours.h"

namespace game {

/// A range that each use draws from anew.
struct DelayRange {
    float min = 0;
    float max = 0;

    float Min() const { return min; }
    float Max() const { return max; }
    /// In tenths, below the upper end. Only the whole parts of the ends count: 0.5 to 1.5 gives 0 to 0.9.
    float RandWithinRange() const;

    BOOST_DESCRIBE_CLASS(DelayRange, (), (min, max), (), ())
};

/// How bots think, in metres and seconds. Lies on a template of the vehicles' bundle, which is read where it is.
class BotSettings : public engine::Component, public Singleton<BotSettings, SecondCopy::Replaces> {
public:
    // --- When a corner of a path counts as reached: within the ball or within the box
    float clearWaypointSqrDistance = 1;
    float clearWaypointDistanceXZ = 1;
    float clearWaypointDistanceY = 4.5f;
    DelayRange pathUpdateDelays; ///< only the lower end counts

    // --- Stuck is who has moved and turned less than this in one of `timesToStuck`
    float stuckVelocitySqrMagnitude = 2;         ///< a squared distance
    float stuckAngle = 0;                        ///< degrees
    float stuckMinSqrDistanceToOtherVehicle = 5; ///< not read
    DelayRange timesToStuck;
    DelayRange timesToMoveBack;
    DelayRange moveBackSpeeds;

    // --- Where to go
    DelayRange findingPosDelaysTarget;
    DelayRange findingPosDelaysFighter;
    DelayRange findingPosDelaysAgressor;
    DelayRange findingPosDelaysTutorial;
    DelayRange seekingBonusDelays;
    float bonusSeekingRadius = 20;

    // --- Whom to fight
    DelayRange stopSqrDistanceToOtherVehicles; ///< an enemy nearer than this becomes the target
    DelayRange findingTargetDelaysTarget;
    DelayRange findingTargetDelaysFighter;
    DelayRange findingTargetDelaysAgressor;
    DelayRange revengeDelays;
    DelayRange revengeTimes;
    float targetBotRevengeChance = 85;   ///< percent
    float agressorBotRevengeChance = 35; ///< percent
    float oneShotTargetCheckDistance = 20;
    float broForgivenessTimeout = 40;
    float setTargetPreferenceDelay = 15;

    // --- Share of the shots that it could fire and does
    float targetBotShootingChance = 0.98f;
    float fighterBotShootingChance = 0.95f;
    float agressorBotShootingChance = 0.9f;

    // --- Pairs of a consumable's id and its cool-down
    std::vector<engine::Vector2> targetBotSettings;
    std::vector<engine::Vector2> fighterBotSetting;
    std::vector<engine::Vector2> agressorBotSetting;

    static engine::Task<> AssetLoading();
    /// Throws when none is loaded: no bot can run then.
    static const BotSettings& Loaded() { return **instance; }
    /// Null when there is none; throws when it is of another class.
    template <class T>
    static T* GetInstanceOfType() {
        return HasInstance() ? &dynamic_cast<T&>(*Instance()) : nullptr;
    }
    /// Cool-downs by consumable id. None, with an error line, for a tutorial bot.
    std::optional<std::map<int, int>> GetBotSettings(BotBehaviours botType) const;

    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(BotSettings, (engine::Component),
                         (clearWaypointSqrDistance, clearWaypointDistanceXZ, clearWaypointDistanceY, pathUpdateDelays,
                          stuckVelocitySqrMagnitude, stuckAngle, stuckMinSqrDistanceToOtherVehicle, timesToStuck,
                          timesToMoveBack, moveBackSpeeds, findingPosDelaysTarget, findingPosDelaysFighter,
                          findingPosDelaysAgressor, findingPosDelaysTutorial, seekingBonusDelays, bonusSeekingRadius,
                          stopSqrDistanceToOtherVehicles, findingTargetDelaysTarget, findingTargetDelaysFighter,
                          findingTargetDelaysAgressor, revengeDelays, revengeTimes, targetBotRevengeChance,
                          agressorBotRevengeChance, oneShotTargetCheckDistance, broForgivenessTimeout,
                          setTargetPreferenceDelay, targetBotShootingChance, fighterBotShootingChance,
                          agressorBotShootingChance, targetBotSettings, fighterBotSetting, agressorBotSetting),
                         (), ())
};

/// With the steering of wheeled bots.
class BotSettingsZR : public BotSettings {
public:
    float groundAngleMax = 5; ///< degrees of slope from which it drives at full throttle
    // Throttle, by where the next corner lies.
    float yAxisControlWaypointBack = 0.75f;
    float yAxisControlWaypointFarX = 0;
    float yAxisControlWaypointCloseX = 0.75f;
    float yAxisControlObstacle = 0; ///< behind, with something in the way ahead
    // From which sine of its bearing a corner lies far, or a little, to the side.
    float dotProdRightFar = 0.4f;
    float dotProdRightClose = 0.05f;
    float xAxisControlMultiplier = 1.65f;

    BOOST_DESCRIBE_CLASS(BotSettingsZR, (BotSettings),
                         (groundAngleMax, yAxisControlWaypointBack, yAxisControlWaypointFarX,
                          yAxisControlWaypointCloseX, yAxisControlObstacle, dotProdRightFar, dotProdRightClose,
                          xAxisControlMultiplier),
                         (), ())
};

} // namespace game
