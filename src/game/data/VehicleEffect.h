#pragma once
#include <string>

#include "engine/core/PerApp.h"
#include "engine/value/Enum.h"
#include "engine/value/Value.h"
#include "game/data/BonusType.h"
#include "game/data/IEIcon.h"

namespace game {

class VehicleController;

/// A change of one parameter of a battle vehicle, for a time or once.
class VehicleEffect {
public:
    ENUM_IN_CLASS(ModifierType, int, Sum = 0, Product = 1, Fixed = 2)
    ENUM_IN_CLASS(ParameterType, int, None = 0, Armor = 1, MaxArmor = 2, Attack = 3, Speed = 4, RoF = 5,
                  Regeneration = 6, RocketAttack = 7, IRCMRoF = 8, TakenDamageRatio = 9, Shield = 10)
    ENUM_IN_CLASS(PowerParameterType, int, None = 0, Armor = 1, Count = 2, Damage = 3, RoF = 4, Speed = 5,
                  RocketDamage = 6, IRCMRoF = 7, Magazine = 8, ReloadTime = 9)

    VehicleEffect() = default;
    /// An id below 1 is replaced by a new one.
    VehicleEffect(int id, ParameterType type, ModifierType modType, float modifierValue, float duration,
                  double startTime, BonusType source, IEIcon icon, int consumableId);

    /// A template of the catalogue: it starts when it is applied.
    VehicleEffect(const engine::Value::Table& dictionary, BonusType source, int consumableId);

    /// What a consumable's power raises; `None`, with an error line, for what no effect changes.
    static ParameterType ConvertToParameterType(PowerParameterType parameter);

    /// Unique among the effects that this client makes in a battle.
    static int GetNewId() { return ++*currentId; }
    /// At the start of a battle.
    static void Init() { *currentId = 0; }

    int Id() const { return id; }
    void SetId(int newId) { id = newId; }
    ParameterType Type() const { return type; }
    ModifierType ModType() const { return modType; }
    float ModValue() const { return modifierValue; }
    float Duration() const { return duration; } ///< seconds; 0 or less: applied once, never taken back
    void SetDuration(float seconds);
    double StartTime() const { return startTime; } ///< network time, seconds
    void SetStartTime(double time);
    double EndTime() const { return endTime; }
    void SetEndTime(double time) { endTime = time; }
    BonusType Source() const { return source; }
    void SetSource(BonusType newSource) { source = newSource; }
    IEIcon Icon() const { return icon; }
    std::string IconName() const; ///< the consumable's, else the name of `Icon`
    int ConsumableId() const { return consumableId; }
    /// Effects that share it share a cell of the effect panel: all of one consumable, others by their parameter.
    int UI_Id() const { return source == BonusType::Consumable ? consumableId + 1000 : static_cast<int>(type); }
    double Remain() const; ///< seconds
    bool MustBeReturned() const { return duration > 0; }

    /// What the effect makes of a value or, inverted, what it was before.
    float GetAffectedValue(float value, bool invertedEffect);
    void ApplyToVehicle(VehicleController& vehicle, bool invertedEffect);

    std::string BonusString() const;    ///< "Armor: +20%"
    std::string BonusStringNew() const; ///< "+20%"
    static const char* GetSignString(float value) { return value < 0 ? "-" : "+"; }
    std::string ToString() const;

    /// Below 0 when this one ends first.
    int CompareTo(const VehicleEffect& other) const { return (endTime > other.endTime) - (endTime < other.endTime); }
    bool operator==(const VehicleEffect&) const = default;

private:
    static inline engine::PerApp<int> currentId{0};

    int id = 0;
    ParameterType type = ParameterType::None;
    ModifierType modType = ModifierType::Sum;
    float modifierValue = 0;
    float duration = 0;
    double startTime = 0;
    double endTime = 0;
    BonusType source = BonusType::None;
    IEIcon icon = IEIcon::None;
    int consumableId = 0;
    float storedValue = 0; ///< the parameter before the effect; does not travel
};

} // namespace game
