/*
 * Lends each object a counter cell with its current value, and raises the counter when the object
 * ends.
 */
#include "engine/core/LifeCells.h"

namespace engine {

void LifeCells::Begin(Referable& object) {
    std::uint32_t* cell = nullptr;
    if (unused.empty()) {
        // A deque that grows at its end leaves the older cells at their addresses.
        cell = &cells.emplace_back(1);
    } else {
        cell = unused.back();
        unused.pop_back();
    }
    object.life = {cell, *cell};
}

void LifeCells::End(Referable& object) {
    // Ending twice would list the cell twice and lend it to two objects.
    if (object.IsGone()) return;
    auto* cell = const_cast<std::uint32_t*>(object.life.cell);
    ++*cell;
    unused.push_back(cell);
}

} // namespace engine
