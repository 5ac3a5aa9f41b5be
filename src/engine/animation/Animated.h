#pragma once
#include <set>
#include <string>

#include "engine/animation/Pose.h"
#include "engine/core/Component.h"

namespace engine {

/// Base of the components that play clips on their object and below it. A class that overrides `OnEnabled` or
/// `OnDisabled` calls the one here first.
class Animated : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    /// Once in each frame, after all `OnFrame` and routines.
    virtual void Animate(float seconds) = 0;

protected:
    Pose& OwnPose();
    /// Calls the operations on the components beside this one, in order.
    void Tell(const std::vector<ClipEvent>& events);
    /// One line for each cause.
    void Warn(const std::string& cause);
    /// Events that nobody answers and tracks that lead nowhere, for content's check of a template.
    void FindFaultsOf(const Clip& clip, std::vector<std::string>& faults) const;

private:
    std::unique_ptr<Pose> pose;
    std::set<std::string> warned;
};

} // namespace engine
