/*
 * Turns the tables of the profile and the options into typed models of the daily tasks.
 * QuestsModel reads the values for the whole day and then builds one Quest for each entry of the
 * task list. Prices pass through PriceOrNone, except the day's own reward, which is built from a
 * value and a currency.
 */
#include "game/rewards/daily/QuestsModel.h"

#include "game/core/collections/CollectionExtensions.h"
#include "game/data/options/GameFacts.h"

namespace game {

using namespace engine;

namespace BQ::Models {

using CollectionExtensions::ExtractOrDefault;

namespace {

std::optional<Price> PriceOrNone(const Value& price) {
    return price.IsTable() ? std::optional(Price::FromDictionary(price)) : std::nullopt;
}

} // namespace

Quest::Quest(const Value::Table& dictionary, int slotId)
    : SlotId(slotId),
      Action(ExtractOrDefault<QuestAction>(dictionary, "action")),
      ExpirationTime(ExtractOrDefault<std::int64_t>(dictionary, "expirationTime")),
      IsRewardReceived(ExtractOrDefault<bool>(dictionary, "isRewardReceived")),
      Amount(ExtractOrDefault<int>(dictionary, "amount")),
      Progress(ExtractOrDefault<float>(dictionary, "progress")) {
    const Value reward = Value(dictionary)["reward"];
    // A reward table without price tables still sets Reward, with both prices empty, so Base and
    // VIP each need their own check.
    if (reward.IsTable()) Reward = {PriceOrNone(reward["base"]), PriceOrNone(reward["vip"])};
}

// The expiration second itself already counts as expired.
bool Quest::IsExpired() const { return GameFacts::CorrectedCurrentTimeStamp() >= UnixSecond(ExpirationTime); }

QuestsModel::QuestsModel(const Value::Table& dictionary)
    : ExpirationTime(ExtractOrDefault<std::int64_t>(dictionary, "expirationTime")),
      Reward{ExtractOrDefault<int>(dictionary, "value"),
             ExtractOrDefault(dictionary, "currency", PriceCurrency::Silver)},
      IsRewardReceived(ExtractOrDefault<bool>(dictionary, "isRewardReceived")) {
    const Value tasks = Value(dictionary)["tasks"];
    // Quests then stays without a value, which differs from an empty list: QuestsPage regards all
    // rewards as received only if there is a list.
    if (!tasks.IsList()) return;
    Quests.emplace();
    // The size before the append becomes the slot, so slots run 0, 1, 2. The page sends this
    // number with a claim and uses it as the index of the saved hashes.
    for (const Value& task : tasks.AsList()) Quests->emplace_back(task.AsTable(), static_cast<int>(Quests->size()));
}

QuestsOptionsModel::QuestsOptionsModel(const Value::Table& dictionary)
    : Reward(PriceOrNone(Value(dictionary)["Reward"])) {}

} // namespace BQ::Models

} // namespace game
