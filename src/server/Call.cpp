/*
 * Reads the fields of a request and the values of the profile, and records changes to it. `Change`
 * writes a value both into the account's copy and into the reply, and the methods that tell the
 * game something go through it. `NumberChanges` belongs after them, as it acts only on a reply
 * that already has changes.
 */
#include "server/Call.h"

#include <charconv>
#include <cstdlib>

#include "engine/math/Numbers.h"

namespace server {

using engine::Value;

double RealNumber(const Value& value, double otherwise) {
    double number = value.AsDouble(otherwise);
    const std::string& text = value.AsText();
    // A text that doesn't start with a number leaves `number` as it was; "12px" gives 12.
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

int WholeNumber(const Value& value, int otherwise) { return engine::Nearest(RealNumber(value, otherwise)); }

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

void Call::MakeUpForMissed() {
    if (reply.contains("profile")) return;
    for (const std::string& key : missedChanges) Tell({key});
}

// At second 1000 a stored 5 becomes 1000000, and another reply in that second gets 1000001.
void Call::NumberChanges() {
    if (!reply.contains("profileChanges")) return;
    // By the clock, so that a backup that was put back doesn't count lower.
    Change("ChangeNumber", std::max(Profile("ChangeNumber").AsInt64() + 1, now.Whole() * 1000));
}

} // namespace server
