#pragma once
#include <cstdint>
#include <memory>

#include "engine/value/Value.h"
#include "game/core/time/Clock.h"

namespace game {

/// A camouflage that the player owns on one vehicle, for a time that the server sets by `Garage::Rent`.
class PurchasedPattern {
public:
    /// From now on.
    PurchasedPattern(int id, double lifetimeHours);
    virtual ~PurchasedPattern() = default;

    int Id() const { return id; }
    double Lifetime() const { return lifetime; } ///< hours
    ClockSecond Deathtime() const { return deathTime; }
    float RemainingTimeInSecondsFloat() const; ///< negative once it is over
    bool IsDead() const { return RemainingTimeInSecondsFloat() <= 0; }
    UnixSecond CorrectedDeathTimeLong() const; ///< whole

    engine::Value::Table ToDictionary() const;
    /// Without "deathTime" it is over already.
    template <class T>
    static std::shared_ptr<T> FromDictionary(const engine::Value& dictionary) {
        auto record = std::make_shared<T>(0, 0.0);
        record->Read(dictionary);
        return record;
    }

private:
    void Read(const engine::Value& dictionary);

    int id;
    double lifetime;
    ClockSecond deathTime;
};

/// The same for a decal.
class PurchasedDecal : public PurchasedPattern {
public:
    using PurchasedPattern::PurchasedPattern;
};

} // namespace game
