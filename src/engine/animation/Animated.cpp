/*
 * Shares what clip-playing components need: a pose, event delivery, warnings and a check of clips.
 * Enabling enters the component in the App's `Animations`, which then calls `Animate` each frame;
 * disabling takes it out.
 */
#include "engine/animation/Animated.h"

#include "engine/animation/Animations.h"
#include "engine/content/Content.h"
#include "engine/core/App.h"

namespace engine {

void Animated::OnEnabled() { HomeApp().Use<Animations>().Add(*this); }
void Animated::OnDisabled() { HomeApp().Use<Animations>().Remove(*this); }

// Made on first use and kept from then on.
Pose& Animated::OwnPose() {
    if (!pose) pose = std::make_unique<Pose>(Object());
    return *pose;
}

void Animated::Tell(const std::vector<ClipEvent>& events) {
    const Types& types = HomeApp().Use<Content>().types;
    for (const ClipEvent& event : events) {
        // Caught event by event, so that one failing answer doesn't cost the later ones.
        try {
            if (types.CallByName(Object(), event.call, event.with) > 0) continue;
            Warn(fmt::format("no component answers the clip event \"{}\"", event.call));
        } catch (...) {
            LogCaught("clip event");
        }
    }
}

void Animated::Warn(const std::string& cause) {
    // `insert` tells whether the cause is new, so a fault that recurs in each frame is logged
    // once.
    if (warned.insert(cause).second) Log::Warning("{}: {}", Object().name, cause);
}

// Looks for the operations without calling them, unlike `Tell`, so nothing has to be played.
void Animated::FindFaultsOf(const Clip& clip, std::vector<std::string>& faults) const {
    const Types& types = HomeApp().Use<Content>().types;
    const std::vector<Component*> beside = Object().GetAll<Component>();
    for (const ClipEvent& event : clip.events) {
        const bool isAnswered = std::any_of(beside.begin(), beside.end(), [&](const Component* component) {
            // `typeid` of the dereferenced pointer gives the component's actual class, not
            // `Component`.
            const ClassInfo* info = types.Find(typeid(*component));
            return info && info->FindOperation(event.call);
        });
        if (!isAnswered) faults.push_back(fmt::format("no component answers the clip event \"{}\"", event.call));
    }
    for (const ClipTrack& track : clip.tracks) {
        const std::string fault = Pose::FaultOf(track, Object());
        if (!fault.empty()) faults.push_back(fault);
    }
}

} // namespace engine
