#pragma once
#include <string_view>

#include "server/Call.h"

namespace server {

/// The entry with this "id"; none when the list lacks it.
const engine::Value& WithId(const engine::Value& list, std::int64_t id);
/// Of a list of the options that goes by levels. Beyond its end the last one holds.
const engine::Value& StepOf(const engine::Value& list, int index);

/// One thing of the shops' catalogues, as it is offered to the player of a request.
class CatalogueEntry {
public:
    /// `list` is one of "TanksData" in the options ("tanks"), `offers` its list of "DiscountOfferItems" ("TankOffers").
    CatalogueEntry(Call& call, std::string_view list, std::int64_t id, std::string_view offers = {});

    /// The catalogue has it.
    explicit operator bool() const { return entry.IsTable(); }
    const engine::Value& operator[](std::string_view key) const { return entry[key]; }

    /// There, not hidden, and not only announced.
    bool IsOnSale() const;
    bool IsForVip() const;
    bool IsLockedByLevel() const;
    /// After the discount that runs now, rounded as the game shows it.
    engine::Value Discounted(const engine::Value& price) const;

    /// Checks sale, level and VIP, and takes the discounted price. False when it has failed the call.
    bool Buy() { return Buy(entry["price"]); }
    bool Buy(const engine::Value& fullPrice);

    bool vipLiftsLevelLock = false; ///< an entry for VIP players is open to them at any level

private:
    Call& call;
    const engine::Value& entries;
    const engine::Value& entry;
    const engine::Value& offer;
};

} // namespace server
