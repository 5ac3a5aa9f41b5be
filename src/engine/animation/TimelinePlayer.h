#pragma once
#include "engine/animation/Clip.h"
#include "engine/content/Asset.h"
#include "engine/core/Component.h"

namespace engine {

/// Plays one prepared movement of its object and those below it, such as the flight of a camera.
class TimelinePlayer : public Component {
public:
    Asset<Clip> timeline;

    /// Seconds; 0 without a timeline.
    double Duration() const { return timeline ? timeline->length : 0; }
    /// From the beginning. What it has moved stays as it was at the end.
    void Play();
    void Stop();

    BOOST_DESCRIBE_CLASS(TimelinePlayer, (Component), (timeline), (), ())
};

} // namespace engine
