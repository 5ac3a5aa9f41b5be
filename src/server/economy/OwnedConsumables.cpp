/*
 * Keeps the stock of consumables in the profile: ordinary ones are counted in pieces, super
 * weapons run until their "deathTime". Gifts and packs go to AddPieces or AddTime by the
 * catalogue's "isSuperWeapon", and both write through SetHeld.
 */
#include "server/economy/OwnedConsumables.h"

#include "engine/math/Numbers.h"
#include "server/economy/Catalogue.h"
#include "server/economy/DailyTasks.h"

namespace server {

using engine::Value;

namespace {

bool IsSuperWeapon(Call& call, int id) { return CatalogueEntry(call, "consumables", id)["isSuperWeapon"].AsBool(); }

const Value& Held(const Call& call, int id) { return call.Profile("Consumables")[std::to_string(id)]; }

void SetHeld(Call& call, int id, std::int64_t count, ClockSecond deathTime) {
    // Sums arrive in 64 bits and are clamped only here, so a full stock stays at INT32_MAX and a
    // use at 0 leaves 0.
    const auto asInt = [](std::int64_t number) {
        return static_cast<int>(std::clamp<std::int64_t>(number, 0, INT32_MAX));
    };
    Value::Table stock = call.Profile("Consumables").AsTable();
    stock[std::to_string(id)] =
        Value::Table{{"id", id}, {"count", asInt(count)}, {"deathTime", asInt(deathTime.Whole())}};
    call.Change("Consumables", stock);
}

void AddPieces(Call& call, int id, int pieces) {
    SetHeld(call, id, Held(call, id)["count"].AsInt64() + pieces, ClockSecond(Held(call, id)["deathTime"]));
}

void AddTime(Call& call, int id, std::int64_t seconds) {
    // Time is added to the later of the old end and now: at 1000, 3600 seconds turn an end of 1500
    // into 5100, and one of 400 into 4600.
    SetHeld(call, id, 1, std::max(ClockSecond(Held(call, id)["deathTime"]), ToClock(call.now)) + seconds);
}

} // namespace

void GiveConsumable(Call& call, int id, double amount) {
    constexpr int HOUR = 3600;
    IsSuperWeapon(call, id) ? AddTime(call, id, engine::Nearest<std::int64_t>(amount * HOUR))
                            : AddPieces(call, id, engine::Nearest(amount));
}

void GivePack(Call& call, int id) {
    const CatalogueEntry entry(call, "consumables", id);
    IsSuperWeapon(call, id) ? AddTime(call, id, WholeNumber(entry["lifetime"]))
                            : AddPieces(call, id, WholeNumber(entry["countToBuy"]));
}

void UseConsumable(Call& call, int id) {
    if (Held(call, id).IsTable() && !IsSuperWeapon(call, id)) AddPieces(call, id, -1);
    // The task advances for a super weapon too, and for a piece that the stock doesn't hold.
    AdvanceDailyTask(call, "UseConsumable");
}

} // namespace server
