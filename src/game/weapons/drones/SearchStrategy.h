/*
 * Gives each enemy a score by which a drone compares those it can catch. Every strategy returns a
 * number where higher is better, so those that prefer a small value negate it. The scales differ,
 * and scores of two strategies cannot be compared.
 */
#pragma once
#include "game/vehicles/VehicleController.h"

namespace game {

/// How a drone picks among the enemies that it can catch.
class SearchStrategy {
public:
    explicit SearchStrategy(const engine::Component& owner) : owner(owner) {}
    virtual ~SearchStrategy() = default;
    /// The highest wins.
    virtual float GetSuitability(const VehicleController& vehicle) const = 0;

protected:
    // Held by reference, so the component must outlive the strategy.
    const engine::Component& owner; ///< the drone
};

class NearestEnemy : public SearchStrategy {
public:
    using SearchStrategy::SearchStrategy;
    float GetSuitability(const VehicleController& vehicle) const override {
        const glm::vec3 way = vehicle.Object().Position() - owner.Object().Position();
        // The squared distance keeps the order and saves a root: an enemy 5 m away scores -25 and
        // beats one at 10 m with -100.
        return -glm::dot(way, way);
    }
};

class StrongestEnemy : public SearchStrategy {
public:
    using SearchStrategy::SearchStrategy;
    float GetSuitability(const VehicleController& vehicle) const override {
        return static_cast<float>(vehicle.Attack());
    }
};

class LeastDamagedEnemy : public SearchStrategy {
public:
    using SearchStrategy::SearchStrategy;
    // Compares plain armor, not the share that is left: 500 beats 400, whatever either began with.
    float GetSuitability(const VehicleController& vehicle) const override {
        return static_cast<float>(vehicle.Armor());
    }
};

class MostDamagedEnemy : public SearchStrategy {
public:
    using SearchStrategy::SearchStrategy;
    float GetSuitability(const VehicleController& vehicle) const override {
        return -static_cast<float>(vehicle.Armor());
    }
};

} // namespace game
