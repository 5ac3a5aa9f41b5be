#include "engine/core/PerApp.h"

#include <atomic>

#include "engine/core/App.h"

namespace engine {

PerAppValues& PerAppValues::Current() { return App::Current().values; }

std::size_t PerAppValues::NextNumber() {
    static std::atomic<std::size_t> next{0}; // the same for every App, drawn before main begins
    return next++;
}

PerAppValues::~PerAppValues() { Clear(); }

void PerAppValues::Clear() {
    while (!order.empty()) {
        const std::size_t number = order.back();
        order.pop_back();
        const std::shared_ptr<void> value = std::move(values[number]);
    }
}

void* PerAppValues::Keep(std::size_t number, std::shared_ptr<void> value) {
    if (number >= values.size()) values.resize(number + 1);
    values[number] = std::move(value);
    order.push_back(number);
    return values[number].get();
}

} // namespace engine
