#pragma once
#include <stdexcept>

#include "engine/value/Value.h"

namespace game {

/// A field of another player's message. A missing or mistyped one throws, which drops the message as a whole.
template <class T>
T Required(const engine::Value& field) {
    if (auto read = field.TryGet<T>()) return *std::move(read);
    throw std::invalid_argument("a field of a message is missing or of another type");
}

} // namespace game
