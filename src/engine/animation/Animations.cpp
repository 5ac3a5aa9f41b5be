#include "engine/animation/Animations.h"

#include "engine/core/App.h"

namespace engine {

void Animations::Remove(Animated& animated) {
    std::replace(running.begin(), running.end(), Ref(&animated), Ref<Animated>());
}

void Animations::OnAnimate() {
    std::erase(running, nullptr);
    const std::size_t count = running.size(); // those that a clip event adds begin in the next frame
    for (std::size_t i = 0; i < count; ++i) {
        const Ref<Animated> each = running[i];
        if (each) each->Animate(Time::Delta());
    }
}

} // namespace engine
