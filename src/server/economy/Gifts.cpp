/*
 * Gives a player whatever an entity of the options describes: money, consumables, body kits, VIP
 * time, or a kit of these. GiveEntity has FaultOf check the entity against the table TYPES and the
 * catalogue, and only then calls the function in the type's row, so these functions can rely on
 * what was checked. GiveKit leads back into GiveEntity for each of its items. CheckGifts runs the
 * same check over the configured gifts without giving any, and logs what is wrong with them.
 */
#include "server/economy/Gifts.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/text/Compare.h"
#include "server/economy/Catalogue.h"
#include "server/economy/Garage.h"
#include "server/economy/OwnedConsumables.h"
#include "server/economy/Vip.h"

namespace server {

using engine::Value;

namespace {

/// A camouflage or decal goes to the installed vehicle, and is put on unless that wears one.
void GiveBodykit(Call& call, Garage::Bodykits kind, const Value& bodykit) {
    Garage garage(call);
    // Dereferenced without a test, because GiveEntity refuses every gift when the player does not
    // own his installed vehicle.
    Value::Table& vehicle = *garage.Find(call.Profile("CurrentTank").AsInt());
    // The entity counts in seconds, Rent in hours. The divisor is a floating-point number to keep
    // parts of an hour: 5400 seconds make 1.5.
    garage.Rent(vehicle, kind, bodykit["id"].AsInt(), WholeNumber(bodykit["lifetime"]) / 3600.0);
    if (vehicle[kind.installed].AsInt() == 0) vehicle[kind.installed] = bodykit["id"];
    garage.Save();
}

void GiveMoney(Call& call, const Value& money) { call.Give(money); }
void GivePieces(Call& call, const Value& consumable) {
    GiveConsumable(call, consumable["id"].AsInt(), RealNumber(consumable["amount"]));
}
void GiveCamouflage(Call& call, const Value& bodykit) { GiveBodykit(call, Garage::CAMOUFLAGES, bodykit); }
void GiveDecal(Call& call, const Value& bodykit) { GiveBodykit(call, Garage::DECALS, bodykit); }
void GiveVip(Call& call, const Value& vip) { GiveVipTime(call, WholeNumber(vip["lifetime"])); }
void GiveKit(Call& call, const Value& kit) {
    for (const Value& item : WithId(call.Options("TanksData")["kits"], kit["id"].AsInt())["items"].AsList())
        GiveEntity(call, item);
}

// One row for each type of gift. FaultOf reads from it which checks apply, so a new type needs a
// row here and a function that gives it.
struct Type {
    std::string_view name;
    const char* key;       ///< of the table in the entity
    const char* catalogue; ///< that must have its "id"; none: it needs no id
    const char* amount;    ///< must be above 0; none: there is no amount
    void (*give)(Call& call, const Value& what);
};

// clang-format off
constexpr Type TYPES[] = {
    {"money",         "money",         nullptr,       "value",    GiveMoney},
    {"consumable",    "consumable",    "consumables", "amount",   GivePieces},
    {"cam",           "camouflage",    "patterns",    "lifetime", GiveCamouflage},
    {"decal",         "decal",         "decals",      "lifetime", GiveDecal},
    {"vip",           "vip",           nullptr,       "lifetime", GiveVip},
    {"consumableKit", "consumableKit", "kits",        nullptr,    GiveKit},
};
// clang-format on

const Type* TypeOf(const Value& entity) {
    const auto isNamed = [&](const Type& type) { return engine::EqualsIgnoreCase(type.name, entity["type"].AsText()); };
    const auto* found = std::ranges::find_if(TYPES, isNamed);
    // Null for an unknown or missing type, which FaultOf reports as a fault.
    return found == std::end(TYPES) ? nullptr : found;
}

/// Empty when it can be given. A kit can't hold another one: that might hold the first.
std::string FaultOf(const ServerContent& content, const Value& entity, bool isInKit = false) {
    const Type* type = TypeOf(entity);
    // Refusing a kit within a kit also bounds the recursion below: it goes one level deep, even if
    // a kit lists itself.
    if (!type || (isInKit && type->give == GiveKit)) return fmt::format("the type \"{}\"", entity["type"].AsText());
    const Value& what = entity[type->key];
    if (type->amount && RealNumber(what[type->amount]) <= 0)
        return fmt::format("{} without \"{}\"", type->key, type->amount);
    if (!type->catalogue) return "";
    const Value& entry = WithId(content.options["options"]["TanksData"][type->catalogue], what["id"].AsInt());
    if (!entry.IsTable()) return fmt::format("{} {}", type->key, what["id"].AsInt());
    if (type->give != GiveKit) return "";
    // The first bad item condemns the whole kit, so a player does not get a part of it.
    for (const Value& item : entry["items"].AsList()) {
        if (std::string fault = FaultOf(content, item, true); !fault.empty()) return fault;
    }
    return "";
}

} // namespace

bool GiveEntity(Call& call, const Value& entity) {
    std::string fault = FaultOf(call.content, entity);
    // Holds for money and consumables too, though only body kits need the vehicle.
    if (fault.empty() && !call.Owns(call.Profile("CurrentTank").AsInt())) fault = "anything without a vehicle";
    if (!fault.empty()) {
        engine::Log::Error("Player {} can't be given {}", call.account.id, fault);
        // Nothing has been changed up to here; the caller decides whether the claim is used up all
        // the same.
        return false;
    }
    const Type* type = TypeOf(entity);
    type->give(call, entity[type->key]);
    return true;
}

void CheckGifts(const ServerContent& content) {
    const Value& options = content.options["options"];
    // Only logs, and goes on after a fault, so that one run shows the faulty entries of all lists.
    // Entries are counted from 1 in the message.
    const auto check = [&](const char* place, const Value& entities, bool isInKit = false) {
        for (std::size_t i = 0; i < entities.Size(); ++i) {
            const std::string fault = FaultOf(content, entities[i], isInKit);
            if (!fault.empty()) engine::Log::Error("{}, entry {}: nobody can be given {}", place, i + 1, fault);
        }
    };
    check("DailyBattleBonus", options["DailyBattleBonus"]["days"]);
    check("WheelOfFortune", options["WheelOfFortune"]["sectors"]);
    // Each kit is checked by itself as well, since a kit that no ladder step or sector names would
    // otherwise go unnoticed.
    for (const Value& kit : options["TanksData"]["kits"].AsList())
        check(fmt::format("Kit {}", kit["id"].AsInt()).c_str(), kit["items"], true);
}

Value EntityNumbered(const Value& list, std::string_view key, int number) {
    const auto found = std::ranges::find(list.AsList(), number, [&](const Value& entry) { return entry[key].AsInt(); });
    // A copy, or none when no entry has the number. GiveEntity refuses none, as it has no type.
    return found == list.AsList().end() ? Value() : *found;
}

void TellHoldings(Call& call) {
    call.Tell({"Gold", "Silver", "Consumables"});
    // Building the Garage delivers modules and ends rents that are due, so the game is sent the
    // vehicles as they stand now.
    Garage(call).Save();
}

} // namespace server
