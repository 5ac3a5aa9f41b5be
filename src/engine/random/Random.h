#pragma once
#include "engine/random/RandomStream.h"

namespace engine {

/// A stream that starts with the seed of the current App. Each number gives an independent one.
template <int NUMBER>
class AppRandomStream : public RandomStream {
public:
    AppRandomStream();
    AppRandomStream(const AppRandomStream&) = delete; // made anew for each App
};

/// The layer's own stream of random numbers, one for each App.
struct Random {
    static RandomStream& Stream();

    static float Float() { return Stream().Float(); }
    static float Range(float from, float to) { return Stream().Range(from, to); }
    static int Range(int from, int end) { return Stream().Range(from, end); }
    static double Double() { return Stream().Double(); }
    static Vector3 UnitVector() { return Stream().UnitVector(); }
    static void Seed(uint64_t seed) { Stream().Seed(seed); }
    static RandomStream Fresh() { return Stream().Fresh(); }
};

extern template class AppRandomStream<0>;
extern template class AppRandomStream<1>;

} // namespace engine
