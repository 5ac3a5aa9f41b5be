/*
 * Starts each numbered stream from the App's seed; a new number needs its own instantiation here
 * to link.
 */
#include "engine/random/Random.h"

#include "engine/core/App.h"

namespace engine {

template <int NUMBER>
AppRandomStream<NUMBER>::AppRandomStream() : RandomStream(App::Current().options.seed, NUMBER) {}

template class AppRandomStream<0>;
template class AppRandomStream<1>;

RandomStream& Random::Stream() {
    static PerApp<AppRandomStream<0>> stream;
    return *stream;
}

} // namespace engine
