#pragma once
#include "engine/animation/Clip.h"
#include "engine/animation/Pose.h"
#include "engine/content/Asset.h"

namespace engine {

/// One clip while it is played.
class ClipRun {
public:
    ClipRun() = default;
    ClipRun(Asset<Clip> clip, bool loops, Pose& pose);

    double time = 0; ///< seconds, with all loops

    /// Adds the events that were passed, in the order in which the clip came by. Negative seconds lead backwards.
    void Advance(double seconds, std::vector<ClipEvent>& passed);
    /// Adds its share to the pose.
    void Show(Pose& pose, float weight) const;

    const Asset<Clip>& GetClip() const { return clip; }
    /// A clip that does not loop has reached its end, or its start when played backwards.
    bool IsOver() const { return isOver; }
    /// It may go on from its present time.
    void Renew() { isOver = false; }

private:
    void Pass(double from, double to, std::vector<ClipEvent>& passed) const;

    Asset<Clip> clip;
    Pose::Binding binding;
    bool loops = false;
    bool isOver = false;
};

} // namespace engine
