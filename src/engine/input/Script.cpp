/*
 * Collects device events by frame and carries them to text and back. Add puts an event into the
 * last frame and Wait opens later ones, so calls have to come in order of time. Write starts each
 * line with its frame number, from which Read restores the gaps; empty frames after the last event
 * are lost.
 */
#include "engine/input/Script.h"

#include "engine/value/Json.h"

namespace engine {

namespace {
constexpr std::size_t MOST_FRAMES = 10'000'000; ///< of a read script: over a day
}

Script& Script::Wait(int count) {
    // An empty script counts as standing in frame 0: Wait(5) makes 6 frames, and the next event
    // lands in frame 5, just as it does after a first event. A negative count waits for nothing.
    frames.resize(std::max<std::size_t>(frames.size(), 1) + static_cast<std::size_t>(std::max(count, 0)));
    return *this;
}

Script& Script::Add(DeviceEvent event) {
    if (frames.empty()) frames.emplace_back();
    frames.back().push_back(std::move(event));
    return *this;
}

std::string Script::Write() const {
    std::string text;
    for (std::size_t frame = 0; frame < frames.size(); ++frame) {
        if (frames[frame].empty()) continue;
        Value::List line{static_cast<std::int64_t>(frame)};
        for (const DeviceEvent& event : frames[frame])
            line.push_back(Value::List{NameOf(event.kind), event.number, event.place, event.text});
        text += WriteJson(line) + "\n";
    }
    return text;
}

std::optional<Script> Script::Read(std::string_view text) {
    Script script;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('\n'), text.size());
        const Json line = ReadJson(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
        const std::int64_t frame = line.value[std::size_t{0}].AsInt64(-1);
        // Tested before the list grows, so that a damaged number cannot ask for a huge one.
        if (frame < 0 || frame >= static_cast<std::int64_t>(MOST_FRAMES)) return std::nullopt;
        const auto place = static_cast<std::size_t>(frame);
        if (place >= script.frames.size()) script.frames.resize(place + 1);
        for (std::size_t i = 1; i < line.value.Size(); ++i) {
            const Value& event = line.value[i];
            const auto kind = ParseEnum<Kind>(event[std::size_t{0}].AsText());
            const Value& at = event[2];
            if (!kind || at.Size() != 3) return std::nullopt;
            script.frames[place].push_back({*kind,
                                            event[1].AsInt(),
                                            {at[std::size_t{0}].AsFloat(), at[1].AsFloat(), at[2].AsFloat()},
                                            event[3].AsText()});
        }
    }
    return script;
}

} // namespace engine
