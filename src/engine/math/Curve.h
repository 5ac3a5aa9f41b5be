#pragma once
#include <optional>
#include <vector>

namespace engine {

/// A number that changes over time, or over any other number: a smooth line through keys.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        /// Slopes of the line as it arrives and leaves. Left out, the line runs smoothly and stays between the values
        /// of neighbouring keys.
        std::optional<float> slopeIn = std::nullopt;
        std::optional<float> slopeOut = std::nullopt;
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys);

    /// The first or last value outside the keys; 0 without keys.
    float operator()(float time) const;
    float LastTime() const; ///< 0 without keys
    const std::vector<Key>& Keys() const { return keys; }

private:
    std::vector<Key> keys; // by time, all slopes set
};

} // namespace engine
