#pragma once
#include <map>
#include <string>

#include "engine/value/Value.h"

namespace engine {

/// Own property sets that the server has not confirmed. Until it has, what others set under the same keys came before
/// ours and is not applied; so all clients end with the server's last value.
class PendingSets {
public:
    void Add(const Value::Table& changes);
    /// Brings `values` up to date with what the server says; gives what changed by it.
    Value::Table Accept(Value::Table& values, const Value::Table& said, bool isOwn);
    void Clear() { pending.clear(); }
    bool IsEmpty() const { return pending.empty(); }

private:
    std::map<std::string, int, std::less<>> pending;
};

} // namespace engine
