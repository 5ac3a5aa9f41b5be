#pragma once
#include <optional>

#include "engine/input/DeviceEvent.h"

namespace engine {

/// Device events by frame: written by a test or taken from a run, fed by `Devices::Play`.
///
///     Script().TouchDown({640, 360}).Wait(5).TouchUp({640, 360})
class Script {
public:
    std::vector<DeviceRecord> frames;

    /// What follows comes that many frames later.
    Script& Wait(int count = 1);
    Script& TouchDown(const Vector2& place, int finger = 0) { return Add({Kind::TouchDown, finger, At(place), {}}); }
    Script& TouchMove(const Vector2& place, int finger = 0) { return Add({Kind::TouchMove, finger, At(place), {}}); }
    Script& TouchUp(const Vector2& place, int finger = 0) { return Add({Kind::TouchUp, finger, At(place), {}}); }
    Script& MouseMove(const Vector2& place) { return Add({Kind::MouseMove, 0, At(place), {}}); }
    Script& MouseShift(const Vector2& way) { return Add({Kind::MouseShift, 0, At(way), {}}); }
    Script& MouseDown(int button = 0) { return Add({Kind::MouseDown, button, {}, {}}); }
    Script& MouseUp(int button = 0) { return Add({Kind::MouseUp, button, {}, {}}); }
    Script& KeyDown(Key key) { return Add({Kind::KeyDown, static_cast<int>(key), {}, {}}); }
    Script& KeyUp(Key key) { return Add({Kind::KeyUp, static_cast<int>(key), {}, {}}); }
    Script& Type(std::string text) { return Add({Kind::Type, 0, {}, std::move(text)}); }
    Script& Add(DeviceEvent event);

    /// One line for each frame with events.
    std::string Write() const;
    /// None when the text is damaged.
    static std::optional<Script> Read(std::string_view text);

private:
    using Kind = DeviceEvent::Kind;
    static Vector3 At(const Vector2& place) { return {place, 0}; }
};

} // namespace engine
