#pragma once
#include <vector>

#include "engine/animation/Animated.h"
#include "engine/core/Service.h"

namespace engine {

/// Moves all animators and clip players of one App.
class Animations : public Service {
public:
    void Add(Animated& animated) { running.push_back(&animated); }
    void Remove(Animated& animated);

    void OnAnimate() override;

private:
    std::vector<Ref<Animated>> running; ///< in the order in which they were enabled; none: gone since the last frame
};

} // namespace engine
