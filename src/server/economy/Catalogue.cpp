/*
 * Looks up entries of the options' lists by id or by level, and ties a catalogue entry to the
 * offer with the same id.
 */
#include "server/economy/Catalogue.h"

#include <algorithm>

namespace server {

using engine::Value;

const Value& WithId(const Value& list, std::int64_t id) {
    static const Value none{};
    const Value::List& entries = list.AsList();
    const auto found = std::ranges::find(entries, id, [](const Value& entry) { return entry["id"].AsInt64(); });
    return found == entries.end() ? none : *found;
}

const Value& StepOf(const Value& list, int index) {
    const int last = static_cast<int>(list.AsList().size()) - 1;
    // The lower bound comes last, so an empty list, whose `last` is -1, still asks for index 0.
    return list[static_cast<std::size_t>(std::max(std::min(index, last), 0))];
}

CatalogueEntry::CatalogueEntry(Call& call, std::string_view list, std::int64_t id, std::string_view offers)
    : call(call),
      entries(call.Options("TanksData")[list]),
      entry(WithId(entries, id)),
      offer(WithId(call.Options("DiscountOfferItems")[offers], id)) {}

} // namespace server
