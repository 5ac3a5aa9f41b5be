#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/math/Vectors.h"

/// A group AI in which a side gives tasks to its units.
namespace game::BotGroupAI {

/// A unit as the group AI sees it.
class ICombatPotential {
public:
    virtual ~ICombatPotential() = default;
    virtual std::string Name() const = 0;
    virtual engine::Vector3 Position() const = 0;
    virtual int TeamID() const = 0;
    virtual bool IsDestroyed() const = 0;
};

/// One that tasks can drive.
class IUnitAI : public ICombatPotential {};

/// What one side knows.
class SituationAI {
public:
    using Bases = std::shared_ptr<std::vector<engine::Vector3>>;
    using Units = std::vector<engine::Ref<ICombatPotential>>;

    /// Without a list of the enemy's bases it knows no base at all, with an error line.
    SituationAI(int teamIDArg, Bases basesEnemyArg, const engine::Vector3& baseFriendsArg);
    /// From the bases of all teams.
    SituationAI(int teamIDArg, const std::map<int, engine::Vector3>& basesArg);
    virtual ~SituationAI() = default;

    virtual int TeamID() const { return teamID; }
    virtual const Bases& BasesEnemy() const { return basesEnemy; }
    virtual engine::Vector3 BaseFriends() const { return baseFriends; }
    virtual const Units& Enemies() const { return enemies; }
    virtual void SetEnemies(Units value) { enemies = std::move(value); }
    /// Shares the list of bases, and knows no enemies.
    virtual std::unique_ptr<SituationAI> Clone() const;
    std::string ToString() const;

private:
    int teamID;
    Bases basesEnemy;
    engine::Vector3 baseFriends{};
    Units enemies;
};

} // namespace game::BotGroupAI
