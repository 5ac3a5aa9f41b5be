/*
 * Declares the payloads that travel with a spawned object: player, bot, bonus, consumable and
 * super weapon. A payload comes from its static Create or from the base's Parse template, and goes
 * back to a list through GetObjectArray. Bot and super weapon derive from player and consumable,
 * so code can hold the general type and step down with AsBot or AsSuperWeapon. The lists carry no
 * mark of their kind, so the caller must pick the right type to parse.
 */
#pragma once
#include <memory>

#include "game/battle/bonuses/BonusInfo.h"
#include "game/battle/net/TankData.h"
#include "game/data/BotBehaviours.h"

namespace game {

/// What the spawner of a networked object hands to the object's own set-up, as the instantiation data of its view.
class InstantiationDataBase {
public:
    virtual ~InstantiationDataBase() = default;

    // Must list the fields in the order in which Parse of the same class reads them; a class that
    // overrides one has to override the other.
    virtual engine::Value::List GetObjectArray() const = 0;
    /// Throws for a list of another length or with other types.
    virtual void Parse(const engine::Value::List& rawData) = 0;

    /// `InstantiationDataBase::Parse<InstantiationDataBot>(view.instantiationData)`
    template <class T>
    static std::shared_ptr<T> Parse(const engine::Value::List& rawData) {
        // T needs a default constructor, as the fields are filled only afterwards. If Parse
        // throws, the new object is destroyed and the caller gets no half-filled payload. Derived
        // classes must name the base to reach this template, because their own Parse hides it.
        auto payload = std::make_shared<T>();
        payload->Parse(rawData);
        return payload;
    }
};

// Declared ahead because the base payloads return references to types that are derived from them
// further down.
class InstantiationDataBot;
class InstantiationDataSuperWeapon;

class InstantiationDataPlayer : public InstantiationDataBase {
public:
    static std::shared_ptr<InstantiationDataPlayer> Create(const TankData& vehicleData, int superWeaponId,
                                                           int vehicleId);
    engine::Value::List GetObjectArray() const override;
    void Parse(const engine::Value::List& rawData) override;

    // Zero, the default, and negative ids both mean that there is none.
    bool HasSuperWeapon() const { return SuperWeaponId > 0; }
    InstantiationDataBot& AsBot(); ///< throws for a player's

    TankData VehicleData;
    int SuperWeaponId = 0;
    int VehicleId = 0; ///< of the catalogue
};

// Passes for a player's payload wherever one is expected, but its list has a layout of its own and
// is not the player's with items added at the end.
class InstantiationDataBot : public InstantiationDataPlayer {
public:
    static std::shared_ptr<InstantiationDataPlayer> Create(const TankData& vehicleData, BotBehaviours botBehaviour,
                                                           double kickBotAt, int superWeaponId, int vehicleId);
    engine::Value::List GetObjectArray() const override;
    void Parse(const engine::Value::List& rawData) override;

    BotBehaviours BotBehaviour = BotBehaviours::Target;
    double KickBotAt = 0; ///< network time after which the bot leaves
};

class InstantiationDataBonus : public InstantiationDataBase {
public:
    static std::shared_ptr<InstantiationDataBonus> Create(const game::BonusInfo& bonusInfo);
    engine::Value::List GetObjectArray() const override;
    void Parse(const engine::Value::List& rawData) override;

    // The member has the name of its type, so inside this class the type has to be written with
    // its namespace.
    game::BonusInfo BonusInfo;
};

class InstantiationDataConsumable : public InstantiationDataBase {
public:
    static std::shared_ptr<InstantiationDataConsumable> Create(int ownerId, int consumableId);
    engine::Value::List GetObjectArray() const override;
    void Parse(const engine::Value::List& rawData) override;

    InstantiationDataSuperWeapon& AsSuperWeapon(); ///< throws for that of another item

    int OwnerId = 0; ///< player id
    int ConsumableId = 0;
};

class InstantiationDataSuperWeapon : public InstantiationDataConsumable {
public:
    static std::shared_ptr<InstantiationDataSuperWeapon> Create(int ownerId, int consumableId, int targetId,
                                                                const glm::vec3& aimPointLocalToTarget);
    engine::Value::List GetObjectArray() const override;
    void Parse(const engine::Value::List& rawData) override;

    int TargetId = 0; ///< player id
    // The single zero sets all three components.
    glm::vec3 AimPointLocalToTarget{0};
};

} // namespace game
