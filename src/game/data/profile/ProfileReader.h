#pragma once
#include "engine/value/Value.h"

namespace game {

class JsonPrefs;

/// Reads the parts of the server's profile that come with a whole profile and with changes alike. Each replaces what
/// the profile holds; a broken entry is logged and left out.
class ProfileReader {
public:
    /// Vehicles by their id; without any the owned ones stay. Also what follows from owning them.
    static void GetVehiclesFromDict(const engine::Value::Table& vehicles);
    static void GetDoubleExpVehiclesList(const engine::Value& list);
    /// The bank's kits for this player, and with them the special market offer.
    static void ParseKits(const engine::Value& kits);
    static void ParseBrimvaleOffers(const engine::Value& offers);
    /// Steps that are not listed count as done when the player has come further than they lead; so read the level and
    /// the vehicles first.
    static void LoadTutorials(const engine::Value& flags);
    static void LoadInitialAcceleration(const engine::Value& vector);
    static void LoadAdsParametersFromDic(const engine::Value& ads);
    /// Consumables, the battle panel's slots and the fortune wheel, each when it is there.
    static void LoadInventories(const JsonPrefs& data);

private:
    static void ParseSpecialMarketOffers(const engine::Value& offer);
    static void LoadInventory(const engine::Value& consumables);
};

} // namespace game
