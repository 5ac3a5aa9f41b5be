#include "engine/rooms/PendingSets.h"

#include "engine/rooms/WireTable.h"

namespace engine {

void PendingSets::Add(const Value::Table& changes) {
    for (const auto& [key, value] : changes) ++pending[key];
}

Value::Table PendingSets::Accept(Value::Table& values, const Value::Table& said, bool isOwn) {
    Value::Table changed;
    for (const auto& [key, value] : said) {
        const auto own = pending.find(key);
        if (own != pending.end()) {
            if (!isOwn || --own->second > 0) continue;
            pending.erase(own);
        }
        const auto old = values.find(key);
        // An own set was announced when it was made, unless the server refused it.
        if (!isOwn || !(value == (old == values.end() ? Value() : old->second))) changed.insert_or_assign(key, value);
    }
    Merge(values, changed);
    return changed;
}

} // namespace engine
