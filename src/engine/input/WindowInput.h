#pragma once
#include <optional>

#include "engine/math/Vectors.h"

namespace engine {

class Devices;

/// The end of the text that is being typed, over the height of its line. Pixels from the lower left of the screen.
struct TypingPlace {
    Vector2 from{};
    Vector2 to{};

    bool operator==(const TypingPlace&) const = default;
};

/// Hands on the touches, mouse and keys that the window gets.
class WindowInput {
public:
    /// Those since the last call.
    void Feed(Devices& devices);

private:
    void TellInputMethod(const std::optional<TypingPlace>& place);

    bool knowsKeyLabels = false;
    std::optional<TypingPlace> typingPlace; ///< as the input method knows it
    int framesToFinish = 0;                 ///< in which it still hands over what it had composed
};

} // namespace engine
