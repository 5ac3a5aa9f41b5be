#include "server/economy/Catalogue.h"

#include <algorithm>

namespace server {

using engine::Value;

namespace {

const Value& WithId(const Value& list, std::int64_t id) {
    static const Value none{};
    const Value::List& entries = list.AsList();
    const auto found = std::ranges::find(entries, id, [](const Value& entry) { return entry["id"].AsInt64(); });
    return found == entries.end() ? none : *found;
}

/// Older entries say it with a number, newer ones with a truth; the number wins.
bool HasFlag(const Value& entry, std::string_view number, std::string_view truth) {
    return entry[number].IsNone() ? entry[truth].AsBool() : entry[number].AsInt() > 0;
}

} // namespace

const Value& StepOf(const Value& list, int index) {
    const int last = static_cast<int>(list.AsList().size()) - 1;
    return list[static_cast<std::size_t>(std::max(std::min(index, last), 0))];
}

CatalogueEntry::CatalogueEntry(Call& call, std::string_view list, std::int64_t id, std::string_view offers)
    : call(call),
      entries(call.Options("TanksData")[list]),
      entry(WithId(entries, id)),
      offer(WithId(call.Options("DiscountOfferItems")[offers], id)) {}

bool CatalogueEntry::IsOnSale() const {
    return *this && !HasFlag(entry, "hidden", "isHidden") && entry["comingSoon"].AsInt() <= 0;
}

bool CatalogueEntry::IsForVip() const { return HasFlag(entry, "vip", "isVip"); }

bool CatalogueEntry::Buy(const Value& fullPrice) {
    if (!call.AreTerms({entries})) return false; // first: only so does his page learn what is no longer sold
    const bool isLocked = IsLockedByLevel() && !(vipLiftsLevelLock && IsForVip());
    if (!IsOnSale() || !fullPrice.IsTable() || isLocked || (IsForVip() && !call.IsVip())) {
        call.Fail(ServerError::InvalidParameters);
    } else {
        call.Pay(Discounted(fullPrice));
    }
    return call.error == 0;
}

} // namespace server
