#pragma once
#include <cstdint>
#include <deque>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

/// The generations behind all references of one App. A cell is used again for a later object, never freed before the
/// App's end, so an old reference can always ask.
class LifeCells {
public:
    void Begin(Referable& object);
    /// Every reference to it reads as none from now on.
    void End(Referable& object);

private:
    std::deque<std::uint32_t> cells;
    std::vector<std::uint32_t*> unused;
};

} // namespace engine
