// What a player pays and gets. Nobody pays more than his page shows, nor for other goods than it shows.
#include <algorithm>

#include "engine/text/Compare.h"
#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "server/Call.h"

namespace server {

using engine::Value;

namespace {

// The result is the key of the balance in the profile. Whatever isn't gold, even a missing
// currency, counts as silver.
const char* Balance(const Value& price) {
    return engine::EqualsIgnoreCase(price["currency"].AsText(), "gold") ? "Gold" : "Silver";
}

// A negative price becomes 0, so paying can't add money and giving can't take it.
int Amount(const Value& price) { return std::max(0, WholeNumber(price["value"])); }

Value ReadShownPrice(const Call& call) { return engine::ReadJson(call.Field("price")).value; }

} // namespace

Value Gold(std::int64_t amount) { return Value::Table{{"currency", "gold"}, {"value", amount}}; }
Value Silver(std::int64_t amount) { return Value::Table{{"currency", "silver"}, {"value", amount}}; }

// The digest covers the options in their order, so the page must list the same parts in the same
// order. Without the field nothing is compared.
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
    // Shown 100 for a price of 80 passes and costs 80; shown 80 for 100 is refused, as is another
    // currency.
    const bool isAsShown = Amount(shown) >= amount && Balance(shown) == std::string_view(Balance(price));
    if (amount > 0 && shown.IsTable() && !isAsShown) Fail(ServerError::PriceChanged);
    // An earlier error is kept, so a changed price isn't reported as missing money.
    if (amount > balance && error == 0) Fail(ServerError::NotEnoughMoney);
    if (error != 0) return false;
    if (amount > 0) Change(Balance(price), balance - amount);
    return true;
}

void Call::Give(const Value& price) {
    // Summed in 64 bits: 2147483000 + 1000 would overflow an int and stops at 2147483647.
    const std::int64_t sum = Profile(Balance(price)).AsInt64() + Amount(price);
    Change(Balance(price), static_cast<int>(std::min<std::int64_t>(sum, INT32_MAX)));
}

} // namespace server
