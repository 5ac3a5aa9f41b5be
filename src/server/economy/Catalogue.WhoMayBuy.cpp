// What keeps a player with enough money from buying a thing of any shop: his level, VIP, or that it is not on sale.
// The locks that he sees are the game's own: EntityData.cpp.
#include "server/economy/Catalogue.h"
#include "server/economy/PlayerLevel.h"

namespace server {

using engine::Value;

namespace {

/// Older entries say it with a number, newer ones with a truth; the number wins.
bool HasFlag(const Value& entry, std::string_view number, std::string_view truth) {
    return entry[number].IsNone() ? entry[truth].AsBool() : entry[number].AsInt() > 0;
}

} // namespace

bool CatalogueEntry::IsOnSale() const {
    return *this && !HasFlag(entry, "hidden", "isHidden") && entry["comingSoon"].AsInt() <= 0;
}

bool CatalogueEntry::IsForVip() const { return HasFlag(entry, "vip", "isVip"); }
bool CatalogueEntry::IsLockedByLevel() const { return PlayerLevel(call) < entry["availabilityLevel"].AsInt(); }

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
