#pragma once
#include "engine/core/Component.h"

namespace engine {

/// Muffles the sounds of its object.
class LowPass : public Component {
public:
    static constexpr float HIGHEST = 22'000;

    float cutoff = HIGHEST; ///< Hz, counts from 10 to 22,000; the highest changes nothing

    BOOST_DESCRIBE_CLASS(LowPass, (Component), (cutoff), (), ())
};

} // namespace engine
