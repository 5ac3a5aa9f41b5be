#include "server/Call.h"

#include <charconv>

#include <cstdlib>

#include "engine/text/Compare.h"

namespace server {

using engine::Value;

namespace {

const char* Balance(const Value& price) {
    return engine::EqualsIgnoreCase(price["currency"].AsText(), "gold") ? "Gold" : "Silver";
}

/// The game writes the amounts of its prices as texts.
int Amount(const Value& price) {
    int amount = price["value"].AsInt();
    const std::string& text = price["value"].AsText();
    std::from_chars(text.data(), text.data() + text.size(), amount);
    return std::max(0, amount);
}

} // namespace

Value Gold(std::int64_t amount) { return Value::Table{{"currency", "gold"}, {"value", amount}}; }
Value Silver(std::int64_t amount) { return Value::Table{{"currency", "silver"}, {"value", amount}}; }

std::string Call::Field(std::string_view name) const {
    const std::string* field = form.Find(name);
    return field ? *field : "";
}

std::int64_t Call::Number(std::string_view name) const { return std::atoll(Field(name).c_str()); }

const Value& Call::Profile(std::string_view key) const {
    static const Value none{};
    const auto found = account.profile.find(key);
    return found == account.profile.end() ? none : found->second;
}

void Call::Change(std::string_view key, Value value) {
    account.profile[key] = value;
    reply["profileChanges"].EditTable()[key] = std::move(value);
}

void Call::Tell(std::initializer_list<std::string_view> keys) {
    for (const std::string_view key : keys) Change(key, Profile(key));
}

bool Call::Pay(const Value& price) {
    const int amount = Amount(price), balance = Profile(Balance(price)).AsInt();
    if (amount > balance) return false;
    if (amount > 0) Change(Balance(price), balance - amount);
    return true;
}

void Call::Give(const Value& price) {
    const std::int64_t sum = Profile(Balance(price)).AsInt64() + Amount(price);
    Change(Balance(price), static_cast<int>(std::min<std::int64_t>(sum, INT32_MAX)));
}

} // namespace server
