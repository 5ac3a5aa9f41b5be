#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/core/Component.h"

namespace game {

class BotAI;
class EventInfo;
class VehicleController;
enum class EventId : int;

/// A bot's character: whom it picks, how quick it is, how it answers a hit. Outside team battles it leaves vehicles of
/// its own country alone, its bros, until one of them attacks it. Its routines run on its AI and end with that.
class BotBehaviour : public std::enable_shared_from_this<BotBehaviour> {
public:
    explicit BotBehaviour(BotAI& botAI);
    virtual ~BotBehaviour() = default;

    // Seconds, drawn anew each time.
    virtual float FindingTargetDelay() const = 0;
    virtual float FindingPosDelay() const = 0;
    virtual float FireDelay() const = 0; ///< from the decision to the trigger

    /// Whether it keeps its distance instead of closing in.
    virtual bool WantRunAwayFromTarget() const { return true; }
    virtual void FindTarget() = 0;
    virtual void ReactOnEnemyInAimingZone(VehicleController& /*enemy*/) {}
    virtual void OnDamage(int attackerId) { CheckAttacker(attackerId); }
    /// One attempt.
    virtual engine::Routine Shoot();

    void OnBotTakesDamage(EventId id, const EventInfo* info);
    virtual void OnVehicleKilled(EventId id, const EventInfo* info);
    virtual void OnVehicleLeftTheGame(EventId id, const EventInfo* info);
    void OnBonusDestroyed(EventId id, const EventInfo* info);
    void OnCritHit(VehicleController& attacker) { TakeRevenge(&attacker); }

    bool CheckIfBro(const VehicleController& potentialTarget) const;
    /// Outside team battles it decides anew every few seconds whether it hunts people only.
    void StartSettingHumanTargetPreference();

    std::vector<int> BroAttackers; ///< player ids of countrymen who have hit it and are not yet forgiven
    bool HumanTargetPreference = false;
    const float MainWeaponReloadTime; ///< seconds

protected:
    static bool Roll(float percent);
    /// On nobody it does nothing.
    void TakeRevenge(VehicleController* enemy);
    void TakeRevenge(int attackerId);
    engine::Routine ShootWithMiss(float shootChance);

    BotAI& botAI;

private:
    void CheckAttacker(int attackerId);
    engine::Routine BroForgivenessRoutine(int broId);
    void ForgiveBro(int broId);
    engine::Routine SetTargetPreference();
    void DropTargetIfItIs(int playerId);

    std::map<int, engine::RoutineHandle> broForgivenessRoutines;
};

/// Easy prey: picks no fight, keeps its distance, and mostly hits back.
class TargetBehaviour : public BotBehaviour {
public:
    using BotBehaviour::BotBehaviour;
    float FindingTargetDelay() const override;
    float FindingPosDelay() const override;
    float FireDelay() const override;
    void FindTarget() override {}
    void OnDamage(int attackerId) override;
    engine::Routine Shoot() override;
};

/// Hunts the weakest and answers every hit.
class FighterBehaviour : public BotBehaviour {
public:
    using BotBehaviour::BotBehaviour;
    float FindingTargetDelay() const override;
    float FindingPosDelay() const override;
    float FireDelay() const override;
    bool WantRunAwayFromTarget() const override { return false; }
    void FindTarget() override;
    void OnDamage(int attackerId) override;
    engine::Routine Shoot() override;
};

/// Goes for the nearest, and for whoever crosses its sight.
class AgressorBehaviour : public BotBehaviour {
public:
    using BotBehaviour::BotBehaviour;
    float FindingTargetDelay() const override;
    float FindingPosDelay() const override;
    float FireDelay() const override;
    bool WantRunAwayFromTarget() const override { return false; }
    void FindTarget() override;
    void ReactOnEnemyInAimingZone(VehicleController& enemy) override;
    void OnDamage(int attackerId) override;
    engine::Routine Shoot() override;
};

} // namespace game
