#include "server/Call.h"

#include <charconv>

#include <cstdlib>

#include "engine/math/Numbers.h"
#include "engine/text/Compare.h"
#include "engine/text/Digest.h"
#include "engine/value/Json.h"

namespace server {

using engine::Value;

namespace {

const char* Balance(const Value& price) {
    return engine::EqualsIgnoreCase(price["currency"].AsText(), "gold") ? "Gold" : "Silver";
}

int Amount(const Value& price) { return std::max(0, WholeNumber(price["value"])); }

Value ReadShownPrice(const Call& call) { return engine::ReadJson(call.Field("price")).value; }

} // namespace

double RealNumber(const Value& value, double otherwise) {
    double number = value.AsDouble(otherwise);
    const std::string& text = value.AsText();
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

int WholeNumber(const Value& value, int otherwise) { return engine::Nearest(RealNumber(value, otherwise)); }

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

void Call::MakeUpForMissed() {
    if (reply.contains("profile")) return;
    for (const std::string& key : missedChanges) Tell({key});
}

void Call::NumberChanges() {
    if (!reply.contains("profileChanges")) return;
    // By the clock, so that a backup that was put back doesn't count lower.
    Change("ChangeNumber", std::max(Profile("ChangeNumber").AsInt64() + 1, now * 1000));
}

bool Call::AreTerms(std::initializer_list<Value> options) {
    const std::string* told = form.Find("terms");
    if (told && *told != engine::Sha256Hex(WriteJson(Value::List(options)))) Fail(ServerError::PriceChanged);
    return error == 0;
}

int Call::ShownAmount(int otherwise) const {
    const Value shown = ReadShownPrice(*this);
    return shown.IsTable() ? Amount(shown) : otherwise;
}

bool Call::Pay(const Value& price) {
    const int amount = Amount(price), balance = Profile(Balance(price)).AsInt();
    const Value shown = ReadShownPrice(*this);
    const bool isAsShown = Amount(shown) >= amount && Balance(shown) == std::string_view(Balance(price));
    if (amount > 0 && shown.IsTable() && !isAsShown) Fail(ServerError::PriceChanged);
    if (amount > balance && error == 0) Fail(ServerError::NotEnoughMoney);
    if (error != 0) return false;
    if (amount > 0) Change(Balance(price), balance - amount);
    return true;
}

void Call::Give(const Value& price) {
    const std::int64_t sum = Profile(Balance(price)).AsInt64() + Amount(price);
    Change(Balance(price), static_cast<int>(std::min<std::int64_t>(sum, INT32_MAX)));
}

} // namespace server
